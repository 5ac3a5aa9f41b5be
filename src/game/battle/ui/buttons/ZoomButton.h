#pragma once
#include "game/core/events/Dispatcher.h"

namespace engine {
class Ui2dItem;
} // namespace engine

namespace game {

class ActivatedUpDownButton;

/// Asks the camera to zoom in or out, and shows whether it is zoomed.
class ZoomButton : public engine::Component, public Singleton<ZoomButton, SecondCopy::Replaces> {
public:
    engine::Ref<engine::Ui2dItem> sprZoom = engine::needed;
    engine::Ref<ActivatedUpDownButton> activationScript;

    engine::Ui2dItem* UIItem() const { return sprZoom.Get(); }
    /// Not while the scoreboard is shown.
    static void ChangeZoomState();

    void OnCreated() override;
    void OnStarted() override { UpdateButton(); }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ZoomButton, (engine::Component), (sprZoom, activationScript), (), ())

protected:
    virtual void UpdateButton() {}

private:
    void OnZoomStateChanged();
    void OnTankKilled(EventId id, const EventInfo* info);
};

} // namespace game
