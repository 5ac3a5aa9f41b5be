/*
 * Keeps textures and meshes on the graphics device in step with shared originals. Both `Upload`
 * overloads look up an entry through `Find`, create the GL objects at first use and call `Fill`
 * when the entry is new, stands for another object or has an older version. Every mesh's vertex
 * array reads its per-instance data from one shared buffer, so `SetInstances` must run before each
 * instanced draw. `DropUnused` deletes the GL objects of expired originals, while `UploadAgain`
 * only marks entries as out of date.
 */
#include "engine/display/GpuAssets.h"

#include <map>
#include <tuple>

namespace engine {
namespace {

struct MeshVertex {
    Vector3 place;
    Vector3 normal;
    Vector4 uv;
    Color color;
    Vector3 swell; ///< the mean normal of all vertices at this place: an outline along it has no gaps at edges
    Vector2 flow;
};

// Lets a mesh leave out normals, uvs or colours, or have fewer of them than vertices: the rest get
// the fallback.
template <class T>
T At(const std::vector<T>& list, std::size_t place, const T& otherwise) {
    return place < list.size() ? list[place] : otherwise;
}

// GL stores the buffer bound to `GL_ARRAY_BUFFER` at this moment in the bound vertex array, so
// both must be bound before the call. A divisor of 1 moves the attribute on once per instance, not
// per vertex.
void Attribute(GLuint number, int count, std::size_t stride, std::size_t offset, bool isPerInstance = false) {
    glEnableVertexAttribArray(number);
    glVertexAttribPointer(number, count, GL_FLOAT, GL_FALSE, GLsizei(stride), reinterpret_cast<const void*>(offset));
    glVertexAttribDivisor(number, isPerInstance ? 1 : 0);
}

void Free(GLuint texture) { glDeleteTextures(1, &texture); }
void Free(const GpuMesh& mesh) {
    glDeleteVertexArrays(1, &mesh.lists);
    glDeleteBuffers(1, &mesh.vertices);
    glDeleteBuffers(1, &mesh.indices);
}

// Binds the texture to whichever unit is active and leaves it there, so callers bind what they
// need after an upload.
void Fill(GLuint id, const Texture& texture) {
    const bool isPoint = texture.filter == Texture::Filter::Point;
    const bool isTrilinear = texture.filter == Texture::Filter::Trilinear;
    const GLint wrap = texture.wrap == Texture::Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    const GLint smooth = isTrilinear ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR_MIPMAP_NEAREST;
    glBindTexture(GL_TEXTURE_2D, id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.Width(), texture.Height(), 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 texture.Pixels().data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, isPoint ? GL_NEAREST : GL_LINEAR);
    // A mipmap filter needs the lower levels to exist, or the texture counts as incomplete. They
    // are generated below after each refill, as they would otherwise still show the old pixels;
    // point filtering reads level 0 alone.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isPoint ? GL_NEAREST : smooth);
    glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_LOD_BIAS, texture.mipBias);
    if (!isPoint) glGenerateMipmap(GL_TEXTURE_2D);
}

void Fill(GpuMesh& copy, const Mesh& mesh) {
    const auto keyOf = [&](std::size_t i) {
        return std::tuple(mesh.vertices[i].x, mesh.vertices[i].y, mesh.vertices[i].z);
    };
    // Sums normals by exact position. Two vertices at a hard edge with normals (1,0,0) and (0,1,0)
    // both get (1,1,0), so an outline moves them together; the sum is not scaled to length one
    // here.
    std::map<std::tuple<float, float, float>, Vector3> swells;
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) swells[keyOf(i)] += At(mesh.normals, i, UP);
    std::vector<MeshVertex> vertices;
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
        vertices.push_back({mesh.vertices[i], At(mesh.normals, i, UP), At(mesh.uvs[0], i, Vector4(0)),
                            At(mesh.colors, i, Colors::WHITE), swells[keyOf(i)],
                            Vector2(At(mesh.uvs[1], i, Vector4(0)))});
    }
    std::vector<std::uint32_t> indices;
    copy.submeshes.clear();
    for (const auto& submesh : mesh.submeshes) {
        // The byte offset is taken before the indices are added: after a first submesh of 6
        // indices, the second one starts at 24.
        copy.submeshes.push_back({indices.size() * sizeof(std::uint32_t), int(submesh.size())});
        // An index past the last vertex becomes 0, which keeps the device from reading beyond the
        // vertex buffer.
        for (const std::uint32_t index : submesh) indices.push_back(index < vertices.size() ? index : 0);
    }
    glBindBuffer(GL_ARRAY_BUFFER, copy.vertices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(MeshVertex)), vertices.data(), GL_STATIC_DRAW);
    // The index buffer binding belongs to the vertex array, so the array is bound first; otherwise
    // the indices would be attached to whichever array was bound before.
    glBindVertexArray(copy.lists);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, copy.indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(std::uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
}

// Records only the layout; the buffers get their data later. Refilling a buffer under the same
// name keeps this layout valid, so it is made once per mesh. `instanceBuffer` must already exist.
GpuMesh MakeLists(GLuint instanceBuffer) {
    GpuMesh mesh;
    glGenVertexArrays(1, &mesh.lists);
    glGenBuffers(1, &mesh.vertices);
    glGenBuffers(1, &mesh.indices);
    glBindVertexArray(mesh.lists);
    glBindBuffer(GL_ARRAY_BUFFER, mesh.vertices);
    Attribute(0, 3, sizeof(MeshVertex), offsetof(MeshVertex, place));
    Attribute(1, 3, sizeof(MeshVertex), offsetof(MeshVertex, normal));
    Attribute(2, 4, sizeof(MeshVertex), offsetof(MeshVertex, uv));
    Attribute(3, 4, sizeof(MeshVertex), offsetof(MeshVertex, color));
    Attribute(9, 3, sizeof(MeshVertex), offsetof(MeshVertex, swell));
    Attribute(10, 2, sizeof(MeshVertex), offsetof(MeshVertex, flow));
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    // A matrix takes four attribute slots, one per column: column 2 goes to slot 6, two `Vector4`
    // past the start of the matrix.
    for (GLuint column = 0; column < 4; ++column) {
        Attribute(4 + column, 4, sizeof(Instance), offsetof(Instance, matrix) + column * sizeof(Vector4), true);
    }
    Attribute(8, 4, sizeof(Instance), offsetof(Instance, color), true);
    return mesh;
}

} // namespace

// Needs a current GL context. Holding `white` here keeps its entry from expiring.
GpuAssets::GpuAssets() : white(std::make_shared<Texture>(1, 1)) {
    white->Set(0, 0, {255, 255, 255, 255});
    glGenBuffers(1, &instanceBuffer);
}

template <class Copy, class Original>
std::pair<GpuAssets::Entry<Copy>&, bool> GpuAssets::Find(Table<Copy>& table,
                                                         const std::shared_ptr<Original>& original) {
    // A new entry has version 0 and no original, so it is reported as out of date. The entry is
    // marked as current before anything is copied: a caller that gets true must fill the copy at
    // once.
    Entry<Copy>& entry = table[original.get()];
    // A new original can lie where an earlier one was.
    const bool isSame = entry.original.lock() == original && entry.version == original->Version();
    entry.original = original;
    entry.version = original->Version();
    return {entry, !isSame};
}

GLuint GpuAssets::Upload(const std::shared_ptr<Texture>& texture) {
    if (!texture) return Upload(white);
    auto [entry, isOld] = Find(textures, texture);
    if (entry.copy == 0) glGenTextures(1, &entry.copy);
    if (isOld) Fill(entry.copy, *texture);
    return entry.copy;
}

const GpuMesh& GpuAssets::Upload(const std::shared_ptr<Mesh>& mesh) {
    // The mesh must not be null. `Build` runs first, so that `Find` records the version that holds
    // after it and `Fill` sees its results.
    mesh->Build();
    auto [entry, isOld] = Find(meshes, mesh);
    if (entry.copy.lists == 0) entry.copy = MakeLists(instanceBuffer);
    if (isOld) Fill(entry.copy, mesh->vertices.empty() ? MakeMesh(mesh->shape, mesh->bounds) : *mesh);
    return entry.copy;
}

void GpuAssets::SetInstances(const std::vector<Instance>& instances) {
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    // Replaces the whole storage, so draws already issued keep the instances they were given.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(instances.size() * sizeof(Instance)), instances.data(), GL_STREAM_DRAW);
}

void GpuAssets::DropUnused() {
    const auto drop = [](auto& table) {
        std::erase_if(table, [](const auto& item) {
            const auto& entry = item.second;
            // The entries do not delete GL objects when destroyed, so this must happen before the
            // erase.
            if (entry.original.expired()) Free(entry.copy);
            return entry.original.expired();
        });
    };
    drop(textures);
    drop(meshes);
}

// The GL names stay and are refilled, so the vertex arrays need not be made again.
void GpuAssets::UploadAgain() {
    constexpr int NEVER = 0; // versions begin with 1
    for (auto& [original, entry] : textures) entry.version = NEVER;
    for (auto& [original, entry] : meshes) entry.version = NEVER;
}

} // namespace engine
