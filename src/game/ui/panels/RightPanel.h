#pragma once
#include <vector>

#include "game/core/events/EventInfo.h"
#include "game/core/scene/Singleton.h"
#include "game/ui/panels/ScrollableVerticalPanel.h"

namespace game {

/// The hangar's column of buttons at the right. It hides under a message window and while anybody asks it to.
class RightPanel : public engine::Component, public Singleton<RightPanel, SecondCopy::Replaces> {
public:
    /// A tap on one of its buttons is then no click.
    static bool IsSwiping();

    engine::Ref<ScrollableVerticalPanel> rightPanel = engine::needed;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(RightPanel, (engine::Component), (rightPanel), (), ())

private:
    void OnHideRequest(EventId id, const EventInfo* info);
    void UpdateVisibility();

    std::vector<engine::Ref<engine::Referable>> panelHiders;
};

} // namespace game
