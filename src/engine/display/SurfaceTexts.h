#pragma once
// The source of all programs that draw meshes. Each is compiled with a few words defined before it, so that it stays
// as small as its kind of surface allows: the name of a `Shader::Surface` or OUTLINE; DEPTH for the shadow map;
// PICTURE and SECOND where those textures are set; NEAR_FADE; SHADOW_SAMPLES.

namespace engine {

inline constexpr const char* SURFACE_SHARED_TEXT = R"(
#if defined(Effect) || defined(Rim) || defined(Dome) || defined(Card) || defined(OUTLINE)
#define UNLIT
#endif
uniform vec3 eye, toSun, sunColor, ambient, bounce, zenith;
uniform vec4 fogColor;
uniform vec2 fogRange, shadowTexel;
uniform float time;
uniform sampler2D second;

// Its colour, warmer towards the sun, and how much it hides.
vec4 FogAt(vec3 world) {
    vec3 look = world - eye;
    float clear = 1.0 - clamp((length(look) - fogRange.x) / (fogRange.y - fogRange.x), 0.0, 1.0);
    float toward = max(dot(normalize(look), toSun), 0.0);
    return vec4(fogColor.rgb + sunColor * 0.12 * toward * toward * toward, (1.0 - clear * clear) * fogColor.a);
}
)";

inline constexpr const char* SURFACE_VERTEX_TEXT = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in mat4 toWorld;
layout(location = 8) in vec4 tint;
layout(location = 9) in vec3 swell;
layout(location = 10) in vec2 flow;
uniform mat4 toClip, toShadow;
uniform vec3 windDirection, bigWind, smallWind; // speed, amplitude, frequency
uniform vec4 _Color1, _OutlineColor;
uniform float _Outline, _InstDist, _FadeDist;
out vec4 uvOut, colorOut, fog;
out vec3 placeOut, normalOut, softLight, inShadow;

vec3 Blown(vec3 world, float height, float flutter) {
    vec2 field = toWorld[3].xz * bigWind.z - windDirection.xz * (time * bigWind.x * 0.1);
    float gust = textureLod(second, field, 0.0).r * (1.2 + 0.8 * sin(dot(field, windDirection.xz) * 63.0));
    float shiver = sin(time * smallWind.x * 0.5 + (world.x + world.y + world.z) * smallWind.z);
    return world + windDirection * (gust * bigWind.y * height) + vec3(0.3, 0.5, 0.3) * (shiver * smallWind.y * flutter);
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
    uvOut = uv;

#ifdef DEPTH
    gl_Position = toShadow * vec4(world, 1);
#else
    gl_Position = toClip * vec4(world, 1);
    placeOut = world;
    normalOut = normalize(across * normal);
    fog = FogAt(world);
    inShadow = (toShadow * vec4(world + normalOut * (shadowTexel.x * 1.3), 1)).xyz * 0.5 + 0.5;
    // Walls in the shade differ a little by the way they face, or a house would lose its corners.
    softLight = mix(bounce * bounce, ambient * ambient, normalOut.y * 0.5 + 0.5) *
                (1.0 + 0.22 * dot(normalOut.xz, vec2(-toSun.z, toSun.x)));
#if defined(OUTLINE)
    colorOut = _OutlineColor;
#elif defined(Foliage)
    colorOut = vec4(mix(tint.rgb, _Color1.rgb, uv.z) * color.r, 1);
#elif defined(UNLIT)
    colorOut = color * tint;
#else
    colorOut = color * vec4(mix(tint.rgb, vec3(1), uv.z), tint.a);
#endif
#if defined(Dome)
    gl_Position.z = gl_Position.w * 0.999999;
    uvOut.zw = flow;
#elif defined(Effect) || defined(Rim)
    softLight = place; // for the pattern in which it dissolves
#endif
#endif
}
)";

// Light adds up in linear space: colours are squared first, and the root is taken at the end. The true curve makes a
// frame a third dearer where the processor draws. Results are premultiplied by their alpha.
inline constexpr const char* SURFACE_FRAGMENT_TEXT = R"(
in vec4 uvOut, colorOut, fog;
in vec3 placeOut, normalOut, softLight, inShadow;
uniform sampler2D picture;
uniform sampler2DShadow shadowMap;
uniform vec4 pictureWindow, secondWindow; // scale and offset
uniform vec4 _Color1, _Color2, _Color3;
uniform float _RimMult, _Slice, _FrameBlend, _Speed, _Exposure, _FogHeight, _FogCrease;
uniform float _NearFade, additive;
out vec4 result;

vec4 Picture(vec2 at) {
#ifdef PICTURE
    return texture(picture, at * pictureWindow.xy + pictureWindow.zw);
#else
    return vec4(1);
#endif
}

vec4 Second(vec2 at, vec4 otherwise) {
#ifdef SECOND
    return texture(second, at * secondWindow.xy + secondWindow.zw);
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
    return mix(lit, 1.0, smoothstep(0.42, 0.5, max(away.x, away.y)));
#endif
}

void Finish(vec3 color, float alpha) { result = vec4(mix(color, fog.rgb, fog.a) * alpha, alpha); }

#if defined(Card)
void main() {
    vec4 surface = Picture(uvOut.xy);
    if (_FrameBlend > 0.5) surface = mix(surface, Picture(uvOut.xy + vec2(uvOut.z, 0)), uvOut.w);
    if (surface.a < 0.5) discard;
#ifndef DEPTH
    Finish(surface.rgb * colorOut.rgb, 1.0);
#endif
}

#elif defined(DEPTH)
void main() {}

#elif defined(OUTLINE)
void main() { result = vec4(colorOut.rgb, 1) * colorOut.a; }

#elif defined(Effect) || defined(Rim)
void main() {
    vec3 waves = sin(softLight * 3.1 + softLight.yzx * 1.7);
    float left = _Slice * 1.1 - (0.5 + (waves.x + waves.y + waves.z) / 6.0);
    vec4 surface = Picture(uvOut.xy) * colorOut;
#ifdef Rim
    float rim = 1.0 - abs(dot(normalize(normalOut), normalize(eye - placeOut)));
    surface.a *= (0.2 + rim * rim) * _RimMult;
#endif
    float alpha = min(surface.a, 1.0) * smoothstep(0.0, 0.1, left) * (1.0 - fog.a);
    result = vec4(surface.rgb * max(surface.a, 1.0), 1.0 - additive) * alpha;
}

#elif defined(Dome)
void main() {
    // Two copies flow half a turn apart; each fades out before it jumps back.
    float phase = fract(time * _Speed * 0.1);
    vec4 surface = mix(Picture(uvOut.xy + uvOut.zw * phase), Picture(uvOut.xy + uvOut.zw * fract(phase + 0.5)),
                       abs(phase * 2.0 - 1.0)) * colorOut;
    float haze = _FogCrease > 0.0 ? 1.0 - clamp((normalize(placeOut - eye).y - _FogHeight) * _FogCrease * 10.0, 0.0, 1.0) : 0.0;
    result = vec4(mix(surface.rgb * _Exposure, fogColor.rgb, haze), 1) * surface.a;
}

#elif defined(Water)
void main() {
    float first = Second(placeOut.xz + time * vec2(0.7, 0.4), vec4(0.5)).r - 0.5;
    float other = Second(placeOut.zx * 1.6 - time * vec2(0.9, 0.3), vec4(0.5)).r - 0.5;
    vec3 toEye = normalize(eye - placeOut);
    vec3 normal = normalize(vec3(first * 0.4, 1, other * 0.4));
    float mirror = 1.0 - max(dot(normal, toEye), 0.0), sun = Sunlit();
    vec3 color = mix(colorOut.rgb, _Color1.rgb, smoothstep(0.0, 0.12, first + other) * 0.5) * (0.75 + 0.25 * sun);
    color = mix(color, mix(zenith, fogColor.rgb, 0.6), pow(mirror, 6.0) * 0.55) + smoothstep(0.4, 0.46, first + other) * 0.4;
    color += sunColor * smoothstep(0.9975, 0.999, dot(normal, normalize(toEye + toSun))) * sun * 0.6;
    vec4 haze = FogAt(placeOut); // its triangles are too large for that of their corners
    result = vec4(mix(color, haze.rgb, haze.a), 1);
}

#else
void main() {
#ifdef NEAR_FADE
    // A tree top between the camera and its robot thins out pixel by pixel, which needs no sorting.
    float grain = fract(dot(floor(gl_FragCoord.xy), vec2(0.7548777, 0.5698403)));
    if (grain > (distance(eye, placeOut) / _NearFade - 0.75) * 4.0) discard;
#endif
    vec3 normal = normalOut;
    vec4 surface = colorOut;
#if defined(Armor)
    vec3 mask = Second(uvOut.xy, vec4(1, 0, 0, 1)).rgb;
    vec3 pattern = (mask.r * _Color1.rgb + mask.g * _Color2.rgb + mask.b * _Color3.rgb) * Picture(uvOut.xy).rgb;
    surface.rgb *= mix(pattern, vec3(1), uvOut.z);
#elif defined(Ground)
    surface = vec4(Picture(uvOut.xy).rgb * Second(uvOut.xy, vec4(0.5)).r * 2.0, 1);
#elif defined(Cliff)
    float steep = smoothstep(0.3, 0.45, uvOut.z);
    vec3 facet = normalize(cross(dFdx(placeOut), dFdy(placeOut)));
    normal = mix(normal, facet * sign(dot(facet, normal)), steep * 0.8);
    surface = mix(Picture(uvOut.xy), Second(vec2(placeOut.x + placeOut.z, placeOut.y), vec4(0.5, 0.5, 0.5, 1)), steep);
#else
    surface *= Picture(uvOut.xy);
#endif
    float sun = Sunlit() * max(dot(normal, toSun), 0.0);
    vec3 lit = surface.rgb * sqrt(softLight + sunColor * sun);
#ifdef Armor
    vec3 toEye = normalize(eye - placeOut);
    float rim = 1.0 - max(dot(normal, toEye), 0.0);
    float shine = max(dot(normal, normalize(toEye + toSun)), 0.0);
    lit += (ambient * rim * rim * rim + sunColor * pow(shine, 20.0) * min(sun * 3.0, 1.0)) * 0.2;
#endif
#if defined(Armor) || defined(Plain)
    Finish(mix(lit, surface.rgb, uvOut.w), surface.a);
#else
    Finish(lit, 1.0);
#endif
}
#endif
)";

} // namespace engine
