/*
 * Holds the GLSL for meshes in three pieces: declarations that both stages need, the corner stage
 * and the pixel stage. A corner is blown by the wind or otherwise moved, gets its fog, then
 * `PassPaint`, then `PassLight`. That order matters: `PassPaint` may replace the fog, and
 * `PassLight` multiplies paint and fog into `shaded` and `sunny`. Most lit pixels then just mix
 * these two by what `Sunlit` reads from the shadow map. With DEPTH the pixel stage is empty,
 * except that cards still discard their transparent parts so that their shadows keep the outline.
 */
#pragma once
// The source of all programs that draw meshes. Each is compiled with a few words defined before it, so that it stays
// as small as its kind of surface allows: the name of a `Shader::Surface` or OUTLINE; DEPTH for the shadow map;
// PICTURE and SECOND where those textures are set; TWO_PICTURES; NEAR_FADE; SHADOW_SAMPLES; PASSED as `out` or `in`.
//
// What can be worked out for the corners is not left to the pixels. Where the processor draws, a pixel pays for reading
// a uniform five times as much as for a passed value, and next to nothing for a flat one.

namespace engine {

// Has to stand before either stage's text, which uses its names. PATTERNED marks surfaces whose
// pixels multiply a texture into the colour: there `haze` must be added after that, or the texture
// would darken the fog too; elsewhere the corners add it already. `FogAt` squares the clearness,
// so fog thickens quickly at first: with a range of 100 to 500, a point at 300 has a clearness of
// 0.5 and is hidden by 0.75 times the fog's alpha. The two ends of the range must differ, as their
// difference divides.
inline constexpr const char* SURFACE_SHARED_TEXT = R"(
#if defined(PICTURE) || defined(Armor) || defined(Ground)
#define PATTERNED
#endif
uniform vec3 eye, toSun, sunColor, ambient, bounce, zenith;
uniform vec4 fogColor;
uniform vec2 fogRange, shadowTexel;
uniform float time;
uniform vec4 _Color1, secondWindow; // a window is scale and offset
uniform sampler2D second;

// Each program keeps only those that its pixels read.
PASSED vec2 inPicture, inSecond;
PASSED vec3 inWorld, inMesh, inShadow, facing;
PASSED vec4 paint, fog;
PASSED vec3 shaded, sunny; // the lit paint as far as the fog lets it through
PASSED vec3 haze, shine;   // added to it: always, and in the sun
PASSED vec3 softLight;
PASSED float blend;    // armour: towards its own paint; cliff: towards rock; card, dome: towards the next picture
PASSED float solidity; // below 1 it thins out
flat PASSED mat3 camouflage;
flat PASSED vec3 sunWay, sunLight;

vec2 Through(vec4 window, vec2 at) { return at * window.xy + window.zw; }

// Its colour, warmer towards the sun, and how much it hides.
vec4 FogAt(vec3 world) {
    vec3 look = world - eye;
    float clear = 1.0 - clamp((length(look) - fogRange.x) / (fogRange.y - fogRange.x), 0.0, 1.0);
    float toward = max(dot(normalize(look), toSun), 0.0);
    return vec4(fogColor.rgb + sunColor * 0.12 * toward * toward * toward, (1.0 - clear * clear) * fogColor.a);
}
)";

// Light adds up in linear space: colours are squared first, and the root is taken at the end.
inline constexpr const char* SURFACE_VERTEX_TEXT = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in mat4 toWorld;
layout(location = 8) in vec4 tint;
layout(location = 9) in vec3 swell;
layout(location = 10) in vec2 flow;
invariant gl_Position; // surfaces of several programs meet in one edge
uniform mat4 toClip, toShadow;
uniform vec3 windDirection, bigWind, smallWind; // speed, amplitude, frequency
uniform vec4 pictureWindow, _Color2, _Color3, _OutlineColor;
uniform float _Outline, _InstDist, _FadeDist, _NearFade, _Speed, _Exposure, _FogHeight, _FogCrease;

vec3 Blown(vec3 world, float height, float flutter) {
    vec2 field = toWorld[3].xz * bigWind.z - windDirection.xz * (time * bigWind.x * 0.1);
    float gust = textureLod(second, field, 0.0).r * (1.2 + 0.8 * sin(dot(field, windDirection.xz) * 63.0));
    float shiver = sin(time * smallWind.x * 0.5 + (world.x + world.y + world.z) * smallWind.z);
    return world + windDirection * (gust * bigWind.y * height) + vec3(0.3, 0.5, 0.3) * (shiver * smallWind.y * flutter);
}

void PassLight() {
    inShadow = (toShadow * vec4(inWorld + facing * (shadowTexel.x * 1.3), 1)).xyz * 0.5 + 0.5;
    // Walls in the shade differ a little by the way they face, or a house would lose its corners.
    softLight = mix(bounce * bounce, ambient * ambient, facing.y * 0.5 + 0.5) *
                (1.0 + 0.22 * dot(facing.xz, vec2(-toSun.z, toSun.x)));
    sunWay = toSun;
    sunLight = sunColor;
#if defined(Armor) || defined(Plain)
    float glow = uv.w;
#else
    float glow = 0.0;
#endif
    float sun = max(dot(facing, toSun), 0.0);
    float clear = 1.0 - fog.a;
    shaded = paint.rgb * mix(sqrt(softLight), vec3(1), glow) * clear;
    sunny = paint.rgb * mix(sqrt(softLight + sunColor * sun), vec3(1), glow) * clear;
    haze = fog.rgb * fog.a;
#if defined(Armor)
    vec3 toEye = normalize(eye - inWorld);
    float rim = 1.0 - max(dot(facing, toEye), 0.0), gloss = 0.2 * (1.0 - glow) * clear;
    haze += ambient * (rim * rim * rim * gloss);
    shine = sunColor * (pow(max(dot(facing, normalize(toEye + toSun)), 0.0), 20.0) * min(sun * 3.0, 1.0) * gloss);
#elif !defined(PATTERNED)
    shaded += haze;
    sunny += haze;
#endif
}

void PassPaint() {
    paint = color * vec4(mix(tint.rgb, vec3(1), uv.z), tint.a);
    inPicture = Through(pictureWindow, uv.xy);
    inSecond = Through(secondWindow, uv.xy);
    blend = uv.z;
#ifdef NEAR_FADE
    solidity = (distance(eye, inWorld) / _NearFade - 0.75) * 4.0;
#endif
#if defined(OUTLINE)
    paint = _OutlineColor;
#elif defined(Armor)
    camouflage = mat3(_Color1.rgb, _Color2.rgb, _Color3.rgb);
#elif defined(Foliage)
    paint = vec4(mix(tint.rgb, _Color1.rgb, uv.z) * color.r, 1);
#elif defined(Ground)
    paint = vec4(2); // the grain is a middle grey
#elif defined(Cliff)
    inSecond = Through(secondWindow, vec2(inWorld.x + inWorld.z, inWorld.y));
#elif defined(Card)
    paint = color * tint;
    inSecond = Through(pictureWindow, uv.xy + vec2(uv.z, 0));
    blend = uv.w;
#elif defined(Dome)
    // Two copies flow half a turn apart; each fades out before it jumps back.
    float phase = fract(time * _Speed * 0.1);
    paint = color * tint * vec4(vec3(_Exposure), 1);
    inPicture = Through(pictureWindow, uv.xy + flow * fract(phase + 0.5));
    inSecond = Through(pictureWindow, uv.xy + flow * phase);
    blend = 1.0 - abs(phase * 2.0 - 1.0);
    fog = vec4(fogColor.rgb, _FogCrease > 0.0 ? 1.0 - (normalize(inWorld - eye).y - _FogHeight) * _FogCrease * 10.0 : 0.0);
#elif defined(Effect) || defined(Rim)
    paint = color * tint;
#endif
}

void main() {
    vec3 own = place;
#ifdef Plant
    // It sinks into the ground towards the drawing distance.
    if (_InstDist > 0.0) own *= clamp((_InstDist - distance(eye, toWorld[3].xyz)) / max(_FadeDist * 0.3, 0.01), 0.0, 1.0);
#endif
    vec3 world = (toWorld * vec4(own, 1)).xyz;
#if defined(Plant)
    world = Blown(world, max(own.y, 0.0), clamp(own.y, 0.0, 1.0));
#elif defined(Foliage)
    world = Blown(world, max(color.b, 0.0), color.g);
#endif
    // Across a surface that the matrix stretches unevenly; cross products need no inverse.
    mat3 across = mat3(cross(toWorld[1].xyz, toWorld[2].xyz), cross(toWorld[2].xyz, toWorld[0].xyz),
                       cross(toWorld[0].xyz, toWorld[1].xyz));
    across *= sign(dot(across[0], toWorld[0].xyz));
#ifdef OUTLINE
    world += normalize(across * swell) * (_Outline * 0.1 * distance(eye, world));
#endif
    inMesh = place;
    inWorld = world;
    facing = normalize(across * normal);
    fog = FogAt(world);
    PassPaint();
    PassLight();

#ifdef DEPTH
    gl_Position = toShadow * vec4(world, 1);
#else
    gl_Position = toClip * vec4(world, 1);
#endif
#ifdef Dome
    gl_Position.z = gl_Position.w * 0.999999;
#endif
}
)";

// Results are premultiplied by their alpha.
inline constexpr const char* SURFACE_FRAGMENT_TEXT = R"(
uniform sampler2D picture;
uniform sampler2DShadow shadowMap;
uniform float _RimMult, _Slice, _NearFade, additive;
out vec4 result;

vec4 Picture(vec2 at) {
#ifdef PICTURE
    return texture(picture, at);
#else
    return vec4(1);
#endif
}

vec4 BlendedPicture() {
#ifdef TWO_PICTURES
    return mix(Picture(inPicture), Picture(inSecond), blend);
#else
    return Picture(inPicture);
#endif
}

vec4 Second(vec2 at, vec4 otherwise) {
#ifdef SECOND
    return texture(second, at);
#else
    return otherwise;
#endif
}

float Sunlit() {
#if SHADOW_SAMPLES == 0
    return 1.0;
#else
#if SHADOW_SAMPLES == 1
    float lit = texture(shadowMap, inShadow);
#else
    vec3 a = vec3(0.7, 0.3, 0) * shadowTexel.y, b = vec3(-0.3, 0.7, 0) * shadowTexel.y;
    float lit = (texture(shadowMap, inShadow + a) + texture(shadowMap, inShadow - a) +
                 texture(shadowMap, inShadow + b) + texture(shadowMap, inShadow - b)) * 0.25;
#endif
    vec2 away = abs(inShadow.xy - 0.5);
    return mix(lit, 1.0, clamp((max(away.x, away.y) - 0.43) / 0.07, 0.0, 1.0));
#endif
}

vec4 Fogged(vec3 color, vec4 by) { return vec4(mix(color, by.rgb, by.a), 1); }

#if defined(Card)
void main() {
    vec4 surface = BlendedPicture();
    if (surface.a < 0.5) discard;
#ifndef DEPTH
    result = Fogged(surface.rgb * paint.rgb, fog);
#endif
}

#elif defined(DEPTH)
void main() {}

#elif defined(OUTLINE)
void main() { result = vec4(paint.rgb, 1) * paint.a; }

#elif defined(Effect) || defined(Rim)
void main() {
    vec3 waves = sin(inMesh * 3.1 + inMesh.yzx * 1.7);
    float left = _Slice * 1.1 - (0.5 + (waves.x + waves.y + waves.z) / 6.0);
    vec4 surface = Picture(inPicture) * paint;
#ifdef Rim
    float rim = 1.0 - abs(dot(normalize(facing), normalize(eye - inWorld)));
    surface.a *= (0.2 + rim * rim) * _RimMult;
#endif
    float alpha = min(surface.a, 1.0) * smoothstep(0.0, 0.1, left) * (1.0 - fog.a);
#ifdef NEAR_FADE
    alpha *= smoothstep(0.5, 1.0, distance(eye, inWorld) / _NearFade); // its triangles are too large for their corners
#endif
    result = vec4(surface.rgb * max(surface.a, 1.0), 1.0 - additive) * alpha;
}

#elif defined(Dome)
void main() {
    vec4 surface = BlendedPicture() * paint;
    result = Fogged(surface.rgb, vec4(fog.rgb, clamp(fog.a, 0.0, 1.0))) * surface.a;
}

#elif defined(Water)
void main() {
    float first = Second(Through(secondWindow, inWorld.xz + time * vec2(0.7, 0.4)), vec4(0.5)).r - 0.5;
    float other = Second(Through(secondWindow, inWorld.zx * 1.6 - time * vec2(0.9, 0.3)), vec4(0.5)).r - 0.5;
    vec3 toEye = normalize(eye - inWorld);
    vec3 normal = normalize(vec3(first * 0.4, 1, other * 0.4));
    float mirror = max(1.0 - max(dot(normal, toEye), 0.0), 0.0), sun = Sunlit(); // a dot product can exceed 1
    vec3 color = mix(paint.rgb, _Color1.rgb, smoothstep(0.0, 0.12, first + other) * 0.5) * (0.75 + 0.25 * sun);
    color = mix(color, mix(zenith, fogColor.rgb, 0.6), pow(mirror, 6.0) * 0.55) + smoothstep(0.4, 0.46, first + other) * 0.4;
    color += sunColor * smoothstep(0.9975, 0.999, dot(normal, normalize(toEye + toSun))) * sun * 0.6;
    result = Fogged(color, FogAt(inWorld)); // its triangles are too large for the fog of their corners
}

#elif defined(Cliff)
void main() {
    float steep = smoothstep(0.3, 0.45, blend);
    vec3 facet = normalize(cross(dFdx(inWorld), dFdy(inWorld)));
    vec3 normal = mix(facing, facet * sign(dot(facet, facing)), steep * 0.8);
    vec3 surface = mix(Picture(inPicture), Second(inSecond, vec4(0.5)), steep).rgb;
    result = Fogged(surface * sqrt(softLight + sunLight * (Sunlit() * max(dot(normal, sunWay), 0.0))), fog);
}

#else
void main() {
#ifdef NEAR_FADE
    // A tree top between the camera and its robot thins out pixel by pixel, which needs no sorting.
    if (fract(dot(floor(gl_FragCoord.xy), vec2(0.7548777, 0.5698403))) > solidity) discard;
#endif
    float sun = Sunlit();
    vec4 pattern = Picture(inPicture);
    vec3 color = mix(shaded, sunny, sun);
#if defined(Armor)
    pattern.rgb *= camouflage * Second(inSecond, vec4(1, 0, 0, 1)).rgb;
    color = color * mix(pattern.rgb, vec3(1), blend) + haze + shine * sun;
#elif defined(Ground)
    color = color * pattern.rgb * Second(inSecond, vec4(0.5)).r + haze;
#elif defined(PATTERNED)
    color = color * pattern.rgb + haze;
#endif
    result = vec4(color, 1);
#if defined(Armor)
    result *= paint.a;
#elif defined(Plain)
    result *= paint.a * pattern.a;
#endif
}
#endif
)";

} // namespace engine
