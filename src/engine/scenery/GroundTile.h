#pragma once
#include "engine/render/Mesh.h"

namespace engine {

/// A piece of a terrain: a mesh whose vertices lie in the rows of a grid.
class GroundTile : public Mesh {
public:
    /// `row`: the vertices in one.
    explicit GroundTile(std::uint32_t row) : row(row) {}

    /// Where the ground is even, each second row and column is joined to the one before. The rim stays as it is, so
    /// that tiles of both forms meet without a gap.
    std::shared_ptr<Mesh> Coarse() override;

private:
    /// The vertex that stands for this one in the coarse form.
    std::uint32_t Joined(std::uint32_t vertex) const;

    std::uint32_t row;
    std::shared_ptr<Mesh> coarse;
};

} // namespace engine
