#pragma once
#include <boost/describe/class.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/math/Colors.h"

namespace engine {

/// Order of drawing; everything from Transparent on is blended and drawn from far to near.
struct RenderQueues {
    static constexpr int GEOMETRY = 2000;
    static constexpr int TRANSPARENT = 3000;
};

/// What a material can set. The display draws them all alike; the rules ask which properties exist.
class Shader {
public:
    std::string name;
    std::vector<std::string> properties;
    std::map<std::string, Color, std::less<>> defaults; ///< a number is the first component; left out: white or 0
    int renderQueue = RenderQueues::GEOMETRY;

    bool Has(std::string_view property) const;

    /// By name, or none.
    static Asset<Shader> Find(std::string_view name);
    /// Makes it known by its name, in place of an earlier one.
    static void Add(const Asset<Shader>& shader);
    /// Of materials without a shader: main colour and main texture.
    static const Shader& Standard();

    BOOST_DESCRIBE_CLASS(Shader, (), (name, properties, defaults, renderQueue), (), ())
};

} // namespace engine
