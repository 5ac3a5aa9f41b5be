#pragma once
#include <vector>

#include "game/core/events/Dispatcher.h"

namespace game {

/// A button that switches one of the battle's on/off states. It redraws itself only when the state tells of a change,
/// so it stays true whoever switches it.
class BoolStateControllButtonBase : public engine::Component {
public:
    engine::Ref<engine::SceneObject> sprDown = engine::needed; ///< shown while the item of its object is held

    void OnClick() { ReactOnClick(); }
    void OnDown();
    void OnUp();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(BoolStateControllButtonBase, (engine::Component), (sprDown, OnClick), (), ())

protected:
    virtual EventId StateUpdateEventId() const { return EventId::None; }
    virtual void ApplyState() = 0;
    virtual void ReactOnClick() = 0;

    bool actualState = false;

private:
    void OnStateUpdateEventId(EventId id, const EventInfo* info);
};

/// Shows one group of objects while the state is on, and another while it is off.
class BoolStateControllButtonGOGroupsSwap : public BoolStateControllButtonBase {
public:
    std::vector<engine::Ref<engine::SceneObject>> onGroup;
    std::vector<engine::Ref<engine::SceneObject>> offGroup;

    BOOST_DESCRIBE_CLASS(BoolStateControllButtonGOGroupsSwap, (BoolStateControllButtonBase), (onGroup, offGroup), (),
                         ())

protected:
    void ApplyState() override;
};

/// Hidden in the battle tutorial, where a robot does not walk by itself.
class AutoWalkStateControllButton : public BoolStateControllButtonGOGroupsSwap {
public:
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(AutoWalkStateControllButton, (BoolStateControllButtonGOGroupsSwap), (), (), ())

protected:
    EventId StateUpdateEventId() const override { return EventId::AutoWalkStateChanged; }
    void ReactOnClick() override;
};

/// Hidden for a player without automatic aiming.
class AimingKeepTargetStateControllButton : public BoolStateControllButtonGOGroupsSwap {
public:
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(AimingKeepTargetStateControllButton, (BoolStateControllButtonGOGroupsSwap), (), (), ())

protected:
    EventId StateUpdateEventId() const override { return EventId::AimingKeepTargetStateChanged; }
    void ReactOnClick() override;
};

} // namespace game
