#pragma once
#include "game/battle/ui/InterfaceModuleBase.h"

namespace game {

/// What lies over the view while the camera is zoomed.
class ZoomScreen : public InterfaceModuleBase {
public:
    void HideScreen() { Hide(); }

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ZoomScreen, (InterfaceModuleBase), (), (), ())

private:
    void OnZoomStateChanged();
    void OnTankKilled(EventId id, const EventInfo* info);
    void OnStatTableChangeVisibility(EventId id, const EventInfo* info);
};

} // namespace game
