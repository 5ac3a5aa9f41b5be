#pragma once
#include "engine/core/PerApp.h"
#include "engine/render/MeshRenderer.h"

namespace game {

/// While it runs, its object shows a copy of its mesh whose colours say how each vertex bends in the wind. All objects
/// of one mesh share one copy.
class Foliage : public engine::Component {
public:
    /// Red and alpha stay; green is the flutter, from the third uv; blue the height.
    static std::shared_ptr<engine::Mesh> ModifiedMesh(engine::Mesh& mesh);
    /// In place: blue grows with the square of the height, alpha is the distance from the origin.
    static engine::Mesh& CalculateBendFactor(engine::Mesh& mesh);
    void AdjustMesh();

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(Foliage, (engine::Component), (AdjustMesh), (), ())

private:
    struct Stored {
        engine::Asset<engine::Mesh> source;
        engine::Asset<engine::Mesh> copy;
        int users = 0;
    };
    static inline engine::PerApp<std::vector<Stored>> storedMeshes;

    engine::Asset<engine::Mesh> used; ///< the copy among whose users it counts
};

} // namespace game
