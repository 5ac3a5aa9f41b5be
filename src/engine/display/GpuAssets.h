#pragma once
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/display/DrawCounts.h"
#include "engine/display/Gl.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"

namespace engine {

/// A mesh on the graphics device.
struct GpuMesh {
    struct Part {
        std::size_t start; ///< in bytes
        int count;         ///< of indices
    };

    GLuint lists = 0;
    GLuint vertices = 0;
    GLuint indices = 0;
    std::vector<Part> submeshes;
};

/// One place of a mesh that is drawn many times.
struct Instance {
    Matrix4 matrix;
    Color color;
};

/// Copies of textures and meshes on the graphics device, renewed after `Apply` and dropped with the original.
class GpuAssets {
public:
    GpuAssets();

    /// White without a texture.
    GLuint Upload(const std::shared_ptr<Texture>& texture);
    const GpuMesh& Upload(const std::shared_ptr<Mesh>& mesh);
    void SetInstances(const std::vector<Instance>& instances);
    void DropUnused();
    /// Everything, at its next use.
    void UploadAgain();

    DrawCounts counts; ///< of this frame

private:
    template <class Copy>
    struct Entry {
        std::weak_ptr<void> original;
        int version = 0;
        Copy copy{};
    };
    template <class Copy>
    using Table = std::unordered_map<const void*, Entry<Copy>>;
    /// The entry of this original; true when its copy is out of date.
    template <class Copy, class Original>
    static std::pair<Entry<Copy>&, bool> Find(Table<Copy>& table, const std::shared_ptr<Original>& original);

    Table<GLuint> textures;
    Table<GpuMesh> meshes;
    std::shared_ptr<Texture> white;
    GLuint instanceBuffer = 0;
};

} // namespace engine
