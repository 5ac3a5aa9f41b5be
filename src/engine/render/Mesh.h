#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/math/Colors.h"
#include "engine/render/Shapes.h"

namespace engine {

/// A surface of triangles, clockwise seen from the front. Lists other than `vertices` are empty or as long as it.
class Mesh {
public:
    Mesh() = default;
    Mesh(const Mesh&) = default;
    Mesh(Mesh&&) = default;
    Mesh& operator=(const Mesh&) = default;
    Mesh& operator=(Mesh&&) = default;
    virtual ~Mesh() = default;

    /// A mesh from content has only its bounds until somebody needs more: call this before reading its lists.
    virtual void Build();
    /// A cheaper one that lacks only what is finer than `GRAIN`, for where that can't be made out; none if there is
    /// none.
    virtual std::shared_ptr<Mesh> Coarse() { return nullptr; }
    /// The same for throwing shadows, where only its outline counts.
    virtual std::shared_ptr<Mesh> CoarseOutline() { return Coarse(); }
    static constexpr float GRAIN = 0.16f; ///< metres
    /// Marks a mesh from content, whose `shape` stands for its triangles.
    void FinishLoading(std::vector<std::string>& /*faults*/) { isWaiting = true; }

    std::string name;
    std::vector<Vector3> vertices;
    std::vector<Vector3> normals;
    std::vector<Vector4> tangents; ///< w: the sign of the third axis
    std::vector<Color> colors;
    std::array<std::vector<Vector4>, 4> uvs;           ///< 2 to 4 of the numbers are used
    std::vector<std::vector<std::uint32_t>> submeshes; ///< three indices a triangle; one material slot each
    bool changesOften = false;
    Shape shape = Shape::Box; ///< drawn in place of one that has no triangles, as large as its bounds

    /// Worked out from the vertices by `RecalculateBounds`, or set by hand.
    Bounds bounds;

    void RecalculateBounds();
    void RecalculateNormals();
    void RecalculateTangents();
    void Clear();

    struct Part {
        Mesh* mesh = nullptr;
        int submesh = 0;
        Matrix4 matrix{1};
    };
    /// Becomes all parts together, in one submesh or in one for each part.
    void Combine(std::span<const Part> parts, bool inOneSubmesh = true);

    /// Shows changes made since the last call.
    void Apply() { ++version; }
    int Version() const { return version; }

    BOOST_DESCRIBE_CLASS(Mesh, (), (shape, bounds), (), ())

protected:
    bool isWaiting = false; ///< for `Build`

private:
    int version = 1;
};

} // namespace engine
