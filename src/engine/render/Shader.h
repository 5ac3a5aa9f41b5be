#pragma once
#include <boost/describe/class.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/math/Colors.h"
#include "engine/value/Enum.h"

namespace engine {

/// Order of drawing; everything from Transparent on is blended and drawn from far to near.
struct RenderQueues {
    static constexpr int GEOMETRY = 2000;
    static constexpr int TRANSPARENT = 3000;
};

/// What a material can set, and by which of its programs the display draws it. One that lists `_Outline` (width) and
/// `_OutlineColor` also gets a line around it.
class Shader {
public:
    /// Solid ones in the order in which they are drawn: what hides most comes first.
    ENUM_IN_CLASS(Surface, int, Armor, Plain, Plant, Foliage, Card, Cliff, Ground, Water, Dome, Effect, Rim)

    Surface surface = Surface::Plain;
    float additive = 0; ///< of effects: 0 covers what is behind, 1 only adds light
    std::string name;   ///< that of its file, unless content sets one with a path
    std::vector<std::string> properties;
    // Defaults of properties; left out: 0, white.
    std::map<std::string, float, std::less<>> numbers;
    std::map<std::string, Color, std::less<>> colors;
    int renderQueue = RenderQueues::GEOMETRY;

    bool Has(std::string_view property) const;

    /// The built-in file of that name below shaders/, or none.
    static Asset<Shader> Find(std::string_view name);
    /// Of materials without a shader: main colour and main texture.
    static const Shader& Standard();

    BOOST_DESCRIBE_CLASS(Shader, (), (properties, numbers, colors, renderQueue, name, surface, additive), (), ())
};

} // namespace engine
