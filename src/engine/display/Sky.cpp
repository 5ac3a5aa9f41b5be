/*
 * Paints the sky with a single triangle whose corners come from the vertex number alone. `Draw`
 * hands over the light, the inverse camera matrix and the cloud settings; the vertex text turns
 * these into a view direction and flat colours, and the fragment text shades each pixel from them.
 * The triangle lies at depth 1, so it shows only where the depth test accepts a value equal to the
 * cleared depth. Solids drawn before it then keep their pixels.
 */
#include "engine/display/Sky.h"

namespace engine {
namespace {

// One triangle that covers the screen, as far away as can be. It hands on the uniforms: pixels read them dearly.
constexpr const char* SKY_VERTEX_TEXT = R"(#version 330 core
uniform mat4 fromClip;
uniform vec3 eye, toSun, sunColor, zenith;
uniform vec4 fogColor;
uniform vec2 turn;
uniform float cover;
out vec3 way; // turned with the clouds
flat out vec3 sunWay, sunLight, low, high, darkCloud, brightCloud;
flat out float density;
vec3 Turned(vec3 v) { return vec3(turn.x * v.x - turn.y * v.z, v.y, turn.y * v.x + turn.x * v.z); }
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
    gl_Position = vec4(corner, 1, 1);
    vec4 world = fromClip * vec4(corner, 0.99, 1);
    way = Turned(world.xyz / world.w - eye);
    sunWay = Turned(toSun);
    sunLight = sunColor;
    low = fogColor.rgb;
    high = zenith;
    darkCloud = mix(vec3(0.9), zenith, 0.35);
    brightCloud = mix(vec3(1, 0.98, 0.94), fogColor.rgb, 0.3);
    density = cover;
})";

// The gradient runs from `low` at the horizon to `high`: at `up` 0.5 about 12% of `low` is left,
// at 1 about 1.5%. Clouds are looked up as on a flat layer; the added 0.16 keeps the division
// finite at the horizon, where they fade out anyway. Red is how much a cloud covers, green how
// bright it is. The sun's disc has its soft edge between about 1.6 and 2.1 degrees from its
// centre. Direction and sun were turned alike, so the turn moves the clouds and not the sun.
constexpr const char* SKY_FRAGMENT_TEXT = R"(#version 330 core
in vec3 way;
flat in vec3 sunWay, sunLight, low, high, darkCloud, brightCloud;
flat in float density;
uniform sampler2D clouds;
out vec4 result;
void main() {
    vec3 look = normalize(way);
    float up = max(look.y, 0.0);
    vec3 color = mix(high, low, exp(-up * 4.2));

    vec2 cloud = texture(clouds, look.xz / (up + 0.16) * 0.13).rg;
    color = mix(color, mix(darkCloud, brightCloud, cloud.g), cloud.r * smoothstep(0.02, 0.16, up) * density);

    float toward = max(dot(look, sunWay), 0.0);
    float halo = exp((toward - 1.0) * 120.0);
    color += sunLight * (0.12 * toward * toward * toward + 0.3 * halo + smoothstep(0.9993, 0.9996, toward));
    result = vec4(color, 1);
})";

} // namespace

Sky::Sky(GpuAssets& assets) : assets(assets), program(SKY_VERTEX_TEXT, SKY_FRAGMENT_TEXT) {
    // A core profile refuses to draw without a vertex array, even if the shader reads no
    // attributes, so an empty one stands in.
    glGenVertexArrays(1, &noLists);
}

void Sky::Draw(const Material& sky, const Lighting& lighting) {
    const float angle = glm::radians(sky.GetFloat("_Rotation"));
    // Has to precede every `Set` and `Tell`, or the values would go to whichever program was in
    // use before.
    program.Use();
    lighting.Tell(program);
    program.Set("fromClip", glm::inverse(lighting.toClip));
    // Cosine and sine are worked out once here rather than in the shader. A rotation of 90 degrees
    // gives (0, 1), which turns the direction x into z.
    program.Set("turn", Vector2(std::cos(angle), std::sin(angle)));
    // Without a picture the cover of 0 cancels the clouds, whatever the sampler returns.
    program.Set("cover", sky.MainTexture() ? 0.92f : 0.0f);
    // Goes to the active texture unit. `clouds` isn't set here, and samplers start out at unit 0,
    // which `ShadowMap::End` leaves active.
    glBindTexture(GL_TEXTURE_2D, assets.Upload(sky.MainTexture().Share()));
    glBindVertexArray(noLists);
    // Numbers 0, 1 and 2 become the corners (-1, -1), (3, -1) and (-1, 3), whose triangle contains
    // the whole screen square.
    glDrawArrays(GL_TRIANGLES, 0, 3);
    assets.counts.Add(1);
}

} // namespace engine
