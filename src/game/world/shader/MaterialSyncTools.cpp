/*
 * Copies chosen properties from one material to another, going by a list that gives the shader
 * name and type of each. The type picks the matching getter and setter. Entries are handled in
 * order, so when an unknown type throws, those before it have already been copied.
 */
#include "game/world/shader/MaterialSyncTools.h"

#include <stdexcept>

#include "engine/render/Material.h"

namespace game {

using namespace engine;

void MaterialSyncTools::SyncMats(Material& forChange, const Material& origin,
                                 std::span<const MaterialPropertyInfo> infos) {
    for (const MaterialPropertyInfo& info : infos) {
        const std::string& name = info.InShaderName;
        switch (info.Type) {
            case ShaderPropertyType::Color: forChange.SetColor(name, origin.GetColor(name)); break;
            case ShaderPropertyType::Vector: forChange.SetVector(name, origin.GetVector(name)); break;
            case ShaderPropertyType::Float:
            case ShaderPropertyType::Range: forChange.SetFloat(name, origin.GetFloat(name)); break;
            case ShaderPropertyType::TexEnv: {
                const Material::TextureUse use = origin.GetTextureUse(name);
                forChange.SetTexture(name, use.texture);
                // Offset and scale are set apart from the texture, so it takes all three calls to
                // match the origin.
                forChange.SetTextureOffset(name, use.offset);
                forChange.SetTextureScale(name, use.scale);
                break;
            }
            default: throw std::out_of_range("the property " + name + " has no known type");
        }
    }
}

} // namespace game
