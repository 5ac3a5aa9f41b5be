#pragma once
#include <vector>

#include "engine/core/PerApp.h"
#include "game/core/EventInfo.h"
#include "game/ui/ScrollableVerticalPanel.h"

namespace game {

/// The hangar's column of buttons at the right. It hides under a message window and while anybody asks it to.
class RightPanel : public engine::Component {
public:
    static RightPanel* Instance() { return (*instance).Get(); }

    engine::Ref<ScrollableVerticalPanel> rightPanel = engine::needed;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(RightPanel, (engine::Component), (rightPanel), (), ())

private:
    void OnHideRequest(EventId id, const EventInfo* info);
    void UpdateVisibility();

    static inline engine::PerApp<engine::Ref<RightPanel>> instance;
    std::vector<engine::Ref<engine::Referable>> panelHiders;
};

} // namespace game
