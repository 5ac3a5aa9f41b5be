#pragma once
#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/Service.h"
#include "engine/navigation/NavTiles.h"
#include "engine/navigation/Navigation.h"

namespace engine {

class NavGround;
class NavObstacle;

/// The ground and the obstacles of one App. Both are taken over when somebody asks for a way, never in between.
class NavWorld : public Service {
public:
    /// The newest one counts.
    void SetGround(NavGround* newGround);
    void RemoveGround(const NavGround& oldGround);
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
        bool isKnown = false; ///< `block` is set
    };

    /// False when there is no ground.
    bool Refresh();
    void Build();
    static NavTiles::Block BlockOf(const NavObstacle& obstacle);

    Ref<NavGround> ground;
    std::unique_ptr<NavTiles> tiles; ///< made at the first search
    bool mustBuild = false;
    bool hasWarned = false;
    std::vector<Carved> obstacles;
};

} // namespace engine
