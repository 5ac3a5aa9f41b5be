#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/navigation/Navigation.h"

class dtNavMesh;

namespace engine {

struct NavAgent;

/// Ground cut into square tiles, so that an obstacle costs only the few that it touches.
class NavTiles {
public:
    /// From triangles, three corners each, clockwise seen from above. None when nobody can walk there.
    /// Only what lies between `min` and `max`, in x and z, counts.
    static std::unique_ptr<NavTiles> Build(const std::vector<Vector3>& corners, const NavAgent& agent,
                                           const Vector2& min = Vector2(-INFINITY),
                                           const Vector2& max = Vector2(INFINITY));
    ~NavTiles();

    /// Something in the way: an upright box, or a cylinder.
    struct Block {
        Vector3 center{};
        Vector3 extents{}; ///< half of the size
        float yaw = 0;     ///< degrees
        bool isRound = false;
    };
    /// A part of a block as the library knows it.
    struct Piece {
        std::uint32_t number = 0;
        int tileCount = 0;
    };
    // Both count after the next `Update`.
    std::vector<Piece> Add(const Block& block);
    void Remove(std::vector<Piece>& pieces);
    void Update();

    NavPath FindPath(const Vector3& from, const Vector3& to, std::uint32_t areas);
    std::optional<Vector3> NearestPoint(const Vector3& point, float radius, std::uint32_t areas);
    int ObstacleCount() const;            ///< pieces that the library still holds
    const dtNavMesh& LibraryMesh() const; ///< for drawing and measuring

private:
    struct Parts;
    explicit NavTiles(std::unique_ptr<Parts> parts);

    void Add(const Block& block, std::vector<Piece>& pieces);
    /// Makes room for a request that changes so many tiles.
    void Reserve(int tileCount);

    std::unique_ptr<Parts> parts;
};

} // namespace engine
