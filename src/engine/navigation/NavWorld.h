#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/Service.h"
#include "engine/navigation/NavTiles.h"
#include "engine/navigation/Navigation.h"

namespace engine {

class NavGround;
class NavObstacle;

/// The ground and the obstacles of one App. Carving is dear and most obstacles drive about, so one is carved only when
/// an answer would lead through it, and stays so until it moves.
class NavWorld : public Service {
public:
    /// The newest one of the highest priority counts.
    void SetGround(NavGround* newGround);
    void RemoveGround(const NavGround& oldGround);
    /// Of a new ground; the next search does it otherwise.
    void Measure();
    void Add(NavObstacle& obstacle);
    void Remove(const NavObstacle& obstacle);

    NavPath FindPath(const Vector3& from, const Vector3& to, std::uint32_t areas);
    std::optional<Vector3> NearestPoint(const Vector3& point, float radius, std::uint32_t areas);

    void OnSceneEnded() override;

private:
    struct Carved {
        NavObstacle* obstacle = nullptr; ///< none: it left since the last search
        NavTiles::Block block;           ///< as it was carved last
        std::vector<NavTiles::Piece> pieces;
        bool isCarved = false;
    };

    /// Closes the holes of obstacles that have moved or left. False when there is no ground.
    bool Refresh();
    /// Carves those that touch this line. False when there was none.
    bool CarveAlong(std::span<const Vector3> corners);
    static NavTiles::Block BlockOf(const NavObstacle& obstacle);

    Ref<NavGround> ground;
    std::unique_ptr<NavTiles> tiles;
    bool mustBuild = false;
    bool hasWarned = false;
    std::vector<Carved> obstacles;
};

} // namespace engine
