/*
 * Draws the scene's depths as seen from the sun and offers them as a texture for shadow tests.
 * `Begin` fits a square to the camera, writes its matrix, texel sizes and sample count into
 * `lighting`, and leaves the map bound as the target; the caller then draws the casters and calls
 * `End`. Whatever reads `toShadow` or `shadowTexel`, such as `View::OfSun`, has to wait until
 * `Begin` has run.
 */
#include "engine/display/ShadowMap.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Quality.h"

namespace engine {
namespace {

struct ShadowLook {
    int side;
    int samples;
};
// Indexed by the quality level. The two highest share a side of 2048 and differ in samples. A
// level added to `NAMES` without an entry here would get zeros, and `Begin` would divide by a side
// of 0.
constexpr std::array<ShadowLook, Quality::NAMES.size()> SHADOW_LOOKS{{{512, 1}, {1024, 1}, {2048, 1}, {2048, 4}}};

} // namespace

void ShadowMap::Begin(const Camera& camera, Lighting& lighting) {
    const ShadowLook look = SHADOW_LOOKS[Quality::Level()];
    // `side` starts at 0, which no entry has, so the first call creates the texture and the
    // framebuffer; later ones do so again only when the level brings another side.
    if (look.side != side) Resize(look.side);

    // The square moves in whole texels, or the edges of shadows would crawl.
    const float half = Quality::ShadowDistance() * 0.6f;
    // World length of one texel. With a shadow distance of 100, `half` is 60, and a side of 1024
    // gives 120 / 1024, about 0.117.
    const float texel = 2 * half / float(side);
    // The centre lies 0.45 of the shadow distance ahead of the eye. With a distance of 100 and a
    // view along the square's plane and one of its sides, it reaches from 15 behind the eye to 105
    // ahead.
    const Vector3 ahead = lighting.eye + camera.Object().Forward() * (half * 0.75f);
    const Quaternion& turn = lighting.sunRotation;
    // Rounding has to happen in the sun's own axes, where the texels lie: turn in, floor, turn
    // back. With a texel of 0.117 a coordinate of 10 is 85.3 texels, becomes 85 and returns as
    // about 9.96.
    const Vector3 middle = turn * (glm::floor(glm::inverse(turn) * ahead / texel) * texel);
    lighting.toShadow = Orthographic(half, 1, -DEPTH, DEPTH) * ViewMatrix(middle, turn);
    // First the texel in world units, by which the vertex text lifts points off their surface,
    // then in texture coordinates, by which the pixels space their samples.
    lighting.shadowTexel = {texel, 1 / float(side)};
    lighting.shadowSamples = look.samples;

    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, side, side);
    glClear(GL_DEPTH_BUFFER_BIT);
    // Pushes stored depths away from the sun, more so on slanted faces, or lit surfaces would
    // speckle themselves with shadow. `End` turns it off again, so that it doesn't reach later
    // drawing.
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(2, 4);
}

void ShadowMap::End() const {
    glDisable(GL_POLYGON_OFFSET_FILL);
    glActiveTexture(GL_TEXTURE0 + TEXTURE_UNIT);
    glBindTexture(GL_TEXTURE_2D, depths);
    // Later code binds textures without naming a unit, as `Sky::Draw` does, so unit 0 has to be
    // active again or it would replace the map.
    glActiveTexture(GL_TEXTURE0);
}

void ShadowMap::Resize(int newSide) {
    side = newSide;
    if (!frame) {
        glGenFramebuffers(1, &frame);
        glGenTextures(1, &depths);
    }
    glBindTexture(GL_TEXTURE_2D, depths);
    // Gives the same texture name new storage, so the old depths are lost; `Begin` clears the map
    // right afterwards.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT16, side, side, 0, GL_DEPTH_COMPONENT, GL_FLOAT, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // Needed for `sampler2DShadow`: a lookup then returns the result of the depth comparison
    // instead of the depth, and linear filtering smooths those results.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depths, 0);
    // There is no colour attachment, so drawing and reading colours are switched off; otherwise
    // the framebuffer could count as incomplete.
    glDrawBuffer(GL_NONE);
    glReadBuffer(GL_NONE);
}

} // namespace engine
