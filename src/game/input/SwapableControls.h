#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace game {

/// Puts controls on the other side of the screen, once at its start, for a player who has chosen that. A second swap
/// puts them back.
class SwapableControls : public engine::Component {
public:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    virtual void Swap() = 0;

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(SwapableControls, (engine::Component), (), (), ())
};

/// Moves each object to its mirror image about the screen's middle.
class SwapControls : public SwapableControls {
public:
    Objects objectsToSwap;
    engine::Ref<engine::SceneObject> anchorMiddleCenter = engine::needed;

    void Swap() override;

    BOOST_DESCRIBE_CLASS(SwapControls, (SwapableControls), (objectsToSwap, anchorMiddleCenter), (), ())
};

/// Turns each object over where it stands.
class MirrorControls : public SwapableControls {
public:
    Objects objectsForMirror;

    void Swap() override;

    BOOST_DESCRIBE_CLASS(MirrorControls, (SwapableControls), (objectsForMirror), (), ())
};

/// Shows one prepared layout in place of the other.
class SwapControlsWithObjectGroups : public SwapableControls {
public:
    Objects baseSettingsObjectsGroup;
    Objects swappedSettingsObjectsGroup;

    void Swap() override;

    BOOST_DESCRIBE_CLASS(SwapControlsWithObjectGroups, (SwapableControls),
                         (baseSettingsObjectsGroup, swappedSettingsObjectsGroup), (), ())

private:
    bool swapped = false;
};

} // namespace game
