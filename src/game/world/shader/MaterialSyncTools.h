#pragma once
#include <boost/describe/class.hpp>
#include <span>
#include <string>

#include "engine/value/Enum.h"

namespace engine {
class Material;
} // namespace engine

namespace game {

ENUM(ShaderPropertyType, int, Color = 0, Vector = 1, Float = 2, Range = 3, TexEnv = 4)

struct MaterialPropertyInfo {
    std::string InShaderName;
    int InShaderId = 0; ///< not read
    ShaderPropertyType Type = ShaderPropertyType::Color;

    BOOST_DESCRIBE_CLASS(MaterialPropertyInfo, (), (InShaderName, InShaderId, Type), (), ())
};

struct MaterialSyncTools {
    /// Copies the listed properties, a texture with its offset and scale. Throws for an unknown type.
    static void SyncMats(engine::Material& forChange, const engine::Material& origin,
                         std::span<const MaterialPropertyInfo> infos);
};

} // namespace game
