#pragma once
#include "game/ui/panels/VerticalPanel.h"

namespace engine {
class Ui2dLayout;
class Ui2dScrollArea;
} // namespace engine

namespace game {

/// The hangar's column of buttons: sorted by priority, scrolled when it is too long, down to the bar of the main menu.
class ScrollableVerticalPanel : public VerticalPanel {
public:
    engine::Ref<engine::Ui2dScrollArea> scrollableArea;
    engine::Ref<engine::SceneObject> bottomMask; ///< hides buttons behind the bar

    void Align() override;

    void OnStarted() override;
    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(ScrollableVerticalPanel, (VerticalPanel), (scrollableArea, bottomMask), (), ())

protected:
    void AlignByTop() override;

private:
    /// Those of one priority in a new random order each time.
    void SortButtons();
    void VerticalAlign();

    engine::Ref<engine::Ui2dLayout> mainLayout;
    float contentLength = 0;
    int lastCamHeight = 0;
};

} // namespace game
