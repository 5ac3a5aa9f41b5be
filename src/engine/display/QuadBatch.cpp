/*
 * Gathers quads as triangles in memory and draws them together when the texture changes or `Flush`
 * is called. The matrix from `Begin` is read only in `Flush`, so flush before beginning with
 * another one. Colours come out premultiplied; the caller must set a matching blend function.
 */
#include "engine/display/QuadBatch.h"

namespace engine {
namespace {

// Alpha decides how much of the background is kept. At colour alpha 0.5, `additive` 0 gives alpha
// 0.5 and covers half, while `additive` 1 gives alpha 0 and only adds light.
constexpr const char* QUAD_VERTEX_TEXT = R"(#version 330 core
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in float additive;
uniform mat4 toClip;
out vec2 uvOut;
flat out vec4 colorOut;
void main() {
    gl_Position = toClip * vec4(place, 1);
    uvOut = uv;
    colorOut = vec4(color.rgb, 1.0 - additive) * clamp(color.a, 0.0, 1.0);
})";

// Texels are not premultiplied, so their alpha is multiplied in here.
constexpr const char* QUAD_FRAGMENT_TEXT = R"(#version 330 core
in vec2 uvOut;
flat in vec4 colorOut;
uniform sampler2D picture;
out vec4 result;
void main() {
    vec4 texel = texture(picture, uvOut);
    result = vec4(texel.rgb, 1) * texel.a * colorOut;
})";

// Plain cards are few, but may darken the whole screen.
constexpr const char* PLAIN_QUAD_FRAGMENT_TEXT = R"(#version 330 core
flat in vec4 colorOut;
out vec4 result;
void main() { result = colorOut; })";

} // namespace

QuadBatch::QuadBatch(GpuAssets& assets)
    : assets(assets),
      pictured(QUAD_VERTEX_TEXT, QUAD_FRAGMENT_TEXT),
      plain(QUAD_VERTEX_TEXT, PLAIN_QUAD_FRAGMENT_TEXT) {
    glGenVertexArrays(1, &lists);
    glGenBuffers(1, &buffer);
    // The array and the buffer must be bound before the attributes are set, since the array
    // remembers the buffer.
    glBindVertexArray(lists);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    const auto attribute = [](GLuint number, int count, std::size_t offset) {
        glEnableVertexAttribArray(number);
        glVertexAttribPointer(number, count, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 3, offsetof(Vertex, place));
    attribute(1, 2, offsetof(Vertex, uv));
    attribute(2, 4, offsetof(Vertex, color));
    attribute(3, 1, offsetof(Vertex, additive));
}

void QuadBatch::Add(const Quad& quad) {
    // Invisible quads leave before the texture is compared, so they do not split a run.
    if (quad.color.a <= 0) return;
    // Must come before the new texture is stored, because `Flush` draws with the old one.
    if (!(quad.texture == texture)) Flush();
    texture = quad.texture;
    // Splits the quad along the diagonal from corner 0 to 2, so corners must go round the edge in
    // order; 4 corners become 6 vertices.
    for (const int corner : {0, 1, 2, 0, 2, 3}) {
        vertices.push_back({quad.corners[corner], quad.uvs[corner], quad.color, quad.additive});
    }
}

void QuadBatch::Flush() {
    if (vertices.empty()) return;
    const ShaderProgram& program = texture ? pictured : plain;
    program.Use();
    program.Set("toClip", toClip);
    glBindTexture(GL_TEXTURE_2D, assets.Upload(texture.Share()));
    glBindVertexArray(lists);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STREAM_DRAW);
    glDrawArrays(GL_TRIANGLES, 0, GLsizei(vertices.size()));
    assets.counts.Add(int(vertices.size()) / 3);
    vertices.clear();
}

} // namespace engine
