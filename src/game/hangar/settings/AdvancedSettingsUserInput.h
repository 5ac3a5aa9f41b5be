#pragma once
#include <array>
#include <vector>

#include "game/hangar/pages/HangarPage.h"
#include "game/input/ControlPrefs.h"

namespace engine {
class Ui2dSlider;
class Ui2dToggleGroup;
} // namespace engine

namespace game {

class UserRemapKeyboard;

/// The page on which the player tunes the sticks and chooses his keys. Only confirming or resetting stores anything.
class AdvancedSettingsUserInput : public HangarPage {
public:
    enum class Tab { Touch = 0, KeyRemap = 1 };

    static constexpr const char* PAGE_NAME = "AdvancedInputSettings";

    engine::Ref<engine::Ui2dToggleGroup> tabs = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> pages; ///< one for each tab
    engine::Ref<engine::Ui2dSlider> TurretSensibility;
    engine::Ref<engine::Ui2dSlider> MoveXSensibility;
    engine::Ref<engine::Ui2dSlider> MoveYSensibility;
    engine::Ref<engine::Ui2dSlider> MoveXDeadZone;
    engine::Ref<engine::Ui2dSlider> MoveYDeadZone;
    engine::Ref<engine::Ui2dToggleGroup> typeTurret; ///< by `TypeJoystick`
    engine::Ref<UserRemapKeyboard> panelKeyRemap = engine::needed;

    void SetTab(Tab tab);
    void SaveParams();
    void SubmitForAdvancedInput();
    void ResetToDefault();
    void OnTabChanged();

    void Create() override { LoadKeys(); }
    void Show() override;
    void Hide() override { LoadKeys(); } ///< drops keys that were not saved, however the page is left
    void ProfileChanged() override;

    BOOST_DESCRIBE_CLASS(AdvancedSettingsUserInput, (HangarPage),
                         (tabs, pages, TurretSensibility, MoveXSensibility, MoveYSensibility, MoveXDeadZone,
                          MoveYDeadZone, typeTurret, panelKeyRemap, SubmitForAdvancedInput, ResetToDefault,
                          OnTabChanged),
                         (), ())

private:
    void LoadKeys();
    /// Each with what it sets; a missing slider is null.
    std::array<std::pair<engine::Ui2dSlider*, StoredSetting<float>>, 5> Sliders() const;
};

} // namespace game
