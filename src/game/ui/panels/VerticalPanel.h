#pragma once
#include <vector>

#include "engine/value/Enum.h"
#include "game/ui/panels/PanelButton.h"

namespace game {

/// A column of buttons that closes the gap when one is hidden.
class VerticalPanel : public engine::Component {
public:
    using PanelButton = Brimvale::ButtonsPanel::PanelButton;
    ENUM_IN_CLASS(AlignType, int, Top = 0, Center = 1, Bottom = 2)

    float startYPos = 0;
    float endOffset = 0; ///< room below the last button, where the panel scrolls
    float spaceBetweenButtons = 10;
    AlignType alignBy = AlignType::Top;
    std::vector<engine::Ref<PanelButton>> buttons;

    /// -1 appends.
    void AddButton(PanelButton& button, int index = -1);
    /// On an inactive panel it waits until that is shown.
    virtual void Align();
    int GetActiveButtonsCount() const;

    void OnStarted() override;
    void OnEnabled() override;

    BOOST_DESCRIBE_CLASS(VerticalPanel, (engine::Component),
                         (startYPos, endOffset, spaceBetweenButtons, alignBy, buttons), (), ())

protected:
    virtual void AlignByTop();
    virtual void AlignByBottom();
    virtual void AlignByCenter();
    std::vector<PanelButton*> ShownButtons() const;
    /// False when the panel can't be aligned now.
    bool IsReadyToAlign();

private:
    void Follow(PanelButton& button);
    void OnButtonStateChanged();

    bool doAlignOnEnable = false;
};

} // namespace game
