#pragma once
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "engine/math/Colors.h"
#include "engine/ui2d/Ui2dItem.h"

namespace engine {
class Ui2dLayout;
class Ui2dScrollArea;
class Ui2dSprite;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class LabelLocalizationAgent;

/// Shows one of several panels, which arrows and swipes change. Each has a title; while some are shown, a companion
/// panel takes the place of the title.
class PanelSwitch : public engine::Component {
public:
    struct PanelOpts {
        std::string key;
        std::string plainLabel;     ///< fixed title
        std::string localeLabelKey; ///< of the translated title
        std::string secondLabel;    ///< its parameter
        std::vector<engine::Ref<engine::SceneObject>> hideOnOpen;
        std::vector<engine::Ref<PanelSwitch>> hideAdvancedPanelsOnOpen; ///< others, whose companions are hidden
        bool isHided = false;
        std::string spriteName; ///< on the companion panel

        BOOST_DESCRIBE_CLASS(PanelOpts, (),
                             (key, plainLabel, localeLabelKey, secondLabel, hideOnOpen, hideAdvancedPanelsOnOpen,
                              isHided, spriteName),
                             (), ())
    };
    struct AdvancedPanelOpts {
        engine::Ref<engine::SceneObject> panel;
        engine::Ref<LabelLocalizationAgent> label;
        engine::Ref<engine::Ui2dSprite> sprite;

        BOOST_DESCRIBE_CLASS(AdvancedPanelOpts, (), (panel, label, sprite), (), ())
    };
    struct PanelButton {
        engine::Ref<engine::Ui2dItem> button = engine::needed;
        engine::Ref<engine::Ui2dSprite> sprite; ///< that of the button when none
        bool useColorsForStateControl = false;
        engine::Color colorEnabled = engine::Colors::WHITE;
        engine::Color colorDisabled{1, 1, 1, 50 / 255.0f};
        engine::Ref<ActivatedUpDownButton> activatedScript;

        void SetEnabled(bool enabled) const;

        BOOST_DESCRIBE_CLASS(PanelButton, (),
                             (button, sprite, useColorsForStateControl, colorEnabled, colorDisabled, activatedScript),
                             (), ())
    };

    PanelButton buttonNext;
    PanelButton buttonPrevious;
    engine::Ref<LabelLocalizationAgent> panelLabel = engine::needed;
    int initialPanelIndex = 0;
    std::vector<PanelOpts> panels;
    AdvancedPanelOpts advancedPanel;
    engine::Ref<engine::Ui2dScrollArea> areaForSwipeControl;
    bool inverseSwipe = false;
    engine::Asset<engine::AudioClip> clickSound; ///< when the player changes the panel

    /// After each change: its place among the panels that are not hidden, and its key.
    engine::Event<int, const std::string&> OnPanelChanged;

    const PanelOpts& CurrentPanel();
    // An unknown key does nothing.
    void switchTo(std::string_view key);
    /// The last one that is not hidden stays.
    void hide(std::string_view key);
    void SetLabelForKey(std::string_view key, const std::string& label);
    void SetSecondLabelForKey(std::string_view key, const std::string& label);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(PanelSwitch, (engine::Component),
                         (buttonNext, buttonPrevious, panelLabel, initialPanelIndex, panels, advancedPanel,
                          areaForSwipeControl, inverseSwipe, clickSound),
                         (), ())

private:
    void InitPanels();
    void Next();
    void Previous();
    void Open(int place);
    PanelOpts* Find(std::string_view key);
    bool IsCurrent(const PanelOpts& panel) { return &panel == &CurrentPanel(); }
    bool HasCompanion() const { return static_cast<bool>(advancedPanel.panel); }

    void BeforePanelChange(bool doPlaySound);
    void AfterPanelChanged();
    void WriteTitle(const PanelOpts& panel);

    void OnScroll() { wasSwipe = true; }
    void OnPress() { wasSwipe = false; }
    void OnRelease();
    void OnReshape();

    std::vector<int> showPanels; ///< places in `panels` of those not hidden
    int currentPanel = 0;        ///< a place in `showPanels`
    bool isPanelsInit = false;
    bool isAdvancedPanelHided = false; ///< by another switch
    bool wasSwipe = false;             ///< scrolled since the last press
};

} // namespace game
