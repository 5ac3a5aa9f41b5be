#pragma once
#include "engine/core/Component.h"

// A robot's model may keep the points of its energy blocks in one group, "EnergyBlockPoints_WithShadows", or in two,
// with "_Spine" and "_Body" after that name.
namespace game {

struct PairForCopy {
    engine::Ref<engine::SceneObject> Original = engine::needed;
    engine::Ref<engine::SceneObject> CloneForCopy = engine::needed;

    BOOST_DESCRIBE_CLASS(PairForCopy, (), (Original, CloneForCopy), (), ())
};

/// Copies the groups from one model to another, and points the other's `BodykitController` at the copies.
class EnergyBlocksAutoFill : public engine::Component {
public:
    std::vector<PairForCopy> PairsForCopy;
    bool MarkForWork = false; ///< set it: the work is done in the next frame

    static engine::SceneObject* FindInObjects(const std::vector<engine::SceneObject*>& transformsForFinding,
                                              std::string_view objName);
    static void DeleteOldPoints(engine::SceneObject& rootOfCopy);

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(EnergyBlocksAutoFill, (engine::Component), (PairsForCopy, MarkForWork), (), ())

private:
    static void Fill(engine::SceneObject& source, engine::SceneObject& target);
};

/// Strips the groups of colliders, meshes and placed blocks.
class EnergyBlockRendererOffer : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> TransfromsForClean;
    bool NeedRendererEnableState = false; ///< not read
    bool MarkForActive = false;           ///< set it: the work is done in the next frame

    /// Strips, whatever the state.
    static void SetEnableAllRenderers(engine::SceneObject& rootForSearching, bool needEnableState);

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(EnergyBlockRendererOffer, (engine::Component),
                         (TransfromsForClean, NeedRendererEnableState, MarkForActive), (), ())
};

} // namespace game
