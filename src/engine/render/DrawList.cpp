/*
 * Takes a quad's picture and colour from a material and leaves its corners to the caller; without
 * a material it stays plain white.
 */
#include "engine/render/DrawList.h"

namespace engine {

Quad TileQuad(const Material* material, int tile) {
    Quad quad;
    if (!material) return quad;
    const Material::TextureUse picture = material->GetTextureUse("_MainTex");
    quad.texture = picture.texture;
    // With a scale of 0.25 across and no offset, tile 2 runs from 0.5 to 0.75.
    for (Vector2& uv : quad.uvs) uv = (uv + Vector2(tile, 0)) * picture.scale + picture.offset;
    quad.color = material->Tint();
    return quad;
}

} // namespace engine
