/*
 * Decides for one picture which boxes are drawn and whether the coarse form of a mesh will do. A
 * view is made from the finished lighting, for the camera or for the sun, and copies what it
 * needs, so it has to be made anew when matrices or the quality level change. `Shows` tests
 * frusta, while `IsCoarseEnough` compares the detail a mesh would lose with the size of a pixel at
 * its box.
 */
#include "engine/display/View.h"

#include "engine/display/Lighting.h"
#include "engine/display/ShadowMap.h"
#include "engine/render/Quality.h"

namespace engine {
namespace {

/// By quality level: details up to this width may be left out of scenery.
constexpr std::array<float, Quality::NAMES.size()> MISSABLE_PIXELS{6, 5, 1.5f, 0.5f};
constexpr float OF_ARMOR = 0.6f; ///< the share of that for robots, at which players look more closely

} // namespace

View::View(const Lighting& lighting, bool isOfSun, float height)
    : isOfSun(isOfSun),
      cameraFrustum(lighting.toClip),
      sunFrustum(lighting.toShadow),
      longestShadow(lighting.sunRotation * FORWARD * ShadowMap::DEPTH),
      missablePixels(MISSABLE_PIXELS[Quality::Level()]) {
    // GLM stores columns; after transposing, `rows[3]` yields a point's w and `rows[1]` its height
    // in the picture before the division by w.
    const Matrix4 rows = glm::transpose(isOfSun ? lighting.toShadow : lighting.toClip);
    // The picture is 2 units high in clip space. With a vertical scale of 1.732, a height of 1080
    // and a w of 100, a pixel spans 200 / (1080 * 1.732), about 0.107 m. Without perspective w is
    // 1 everywhere, and so is the pixel the same everywhere.
    pixelSize = rows[3] * (2 / (height * glm::length(Vector3(rows[1]))));
}

View View::OfCamera(const Lighting& lighting, int height) { return {lighting, false, float(height)}; }
// The reciprocal of the texel in texture coordinates is the map's side: 1 / (1 / 1024) gives 1024
// pixels.
View View::OfSun(const Lighting& lighting) { return {lighting, true, 1 / lighting.shadowTexel.y}; }

// A caster outside the camera's view can still throw its shadow into it, so for the sun the box is
// swept along the longest shadow before the camera's frustum is asked.
bool View::Shows(const Bounds& box) const {
    return Space().Touches(box) && (!isOfSun || cameraFrustum.TouchesSwept(box, longestShadow));
}

bool View::IsCoarseEnough(const Bounds& box, const Matrix4& place, Shader::Surface surface) const {
    // The least value over the whole box, hence at its nearest corner. If the box reaches behind
    // the eye it can drop to 0 or below; a positive grain then fails the test and the fine form
    // stays.
    const float smallestPixel =
        glm::dot(pixelSize, Vector4(box.center, 1)) - glm::dot(glm::abs(Vector3(pixelSize)), box.extents);
    // An unevenly stretched mesh is judged by its longest axis, where its lost details appear
    // largest.
    const float scale = std::max({glm::length(place[0]), glm::length(place[1]), glm::length(place[2])});
    // With pixels of 0.1 m at the lowest level, scenery may lose details of 0.6 m, armour those of
    // 0.36 m.
    return Mesh::GRAIN * scale <= smallestPixel * missablePixels * (surface == Shader::Surface::Armor ? OF_ARMOR : 1);
}

} // namespace engine
