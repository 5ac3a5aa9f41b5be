#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"
#include "game/input/ControlPrefs.h"

namespace engine {
class Ui2dItem;
class Ui2dSlider;
class Ui2dTextInput;
class Ui2dTextMesh;
class Ui2dToggle;
class Ui2dToggleGroup;
} // namespace engine

namespace game::Http {
class Response;
} // namespace game::Http

namespace game::GAEvent {
enum class Action : int;
} // namespace game::GAEvent

namespace game {

class PriceRenderer;
class VerticalLayout;
enum class GraphicsLevel : int;

/// The hangar's settings page, and the settings that the rest of the game reads at any time. What the player changes on
/// the page is a preview until he confirms it.
class Settings : public HangarPage, public Singleton<Settings, SecondCopy::Replaces> {
public:
    ENUM_IN_CLASS(Tab, int, Main = 0, Configuration = 1, Notifications = 2, Graphics = 3, Hyroscope = 4)

    static constexpr const char* PAGE_NAME = "Settings";
    static const StoredSetting<float> MUSIC_VOLUME, SOUND_VOLUME; ///< before the scrollbars' scale
    static constexpr StoredSetting<int> GRAPHICS_LEVEL{"GraphicsLevel", 0};
    static constexpr float SOUND_VOLUME_SCROLLER_MULTIPLIER = 1;

    // --- For the whole run; first filled by the page
    static inline engine::PerApp<float> MusicVolume{0.0f}; ///< 0 to 1
    /// 0 to 1: the page's while there is one, else that of the battle's window, else 0.
    static float SoundVolume();
    /// Tells the bus of a change.
    static void ChangeSoundVolume(float volume);
    static game::GraphicsLevel GraphicsLevel() { return static_cast<game::GraphicsLevel>(*graphicsLevel); }
    /// The tilt of the device that counts as neutral.
    static inline engine::PerApp<engine::Vector3> InitialAcceleration{engine::Vector3(0)};
    static inline engine::PerApp<std::string> PlayerName; ///< as last confirmed on the page
    static inline engine::PerApp<int> languageIndex{0};   ///< chosen on the page: a `LocalizationLanguage`
    /// What other players see of the settings: "Name, False".
    static std::string SerializedTransferableSettings();

    // --- Quality (Settings.Quality.cpp)
    /// Swaps the scenery's materials over some frames, then applies the graphics level and tells the bus.
    static void SetQuality();
    /// Cuts a swap short that still runs.
    static engine::Task<> ChangeLevelMaterials();

    // --- Nickname (Settings.Nickname.cpp)
    /// Cuts what was typed to the longest name.
    static void OnNickChanged(engine::Ui2dTextInput& input);
    /// Asks the server, which may charge for it. While an earlier request is on its way the last other name waits.
    void SetNickName(const std::string& newNickname, engine::Callback<> successCallback = {});
    bool IsRenaming() const { return renaming.has_value(); } ///< waits for the server's answer

    /// Drops what was not confirmed.
    void ResetSettings() { Init(); }
    void SetTab(Tab tab);
    Tab CurrentTab() const;

    using Toggle = engine::Ref<engine::Ui2dToggle>;
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    engine::Ref<engine::Ui2dToggleGroup> tabs = engine::needed;
    Objects pages; ///< one for each tab
    Objects objectsOnlyForHandheldDevices;
    engine::Ref<engine::Ui2dTextMesh> lblLanguage = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblPlayerId;
    engine::Ref<engine::Ui2dSlider> musicVolumeScrollbar = engine::needed;
    engine::Ref<engine::Ui2dSlider> soundVolumeScrollbar = engine::needed;
    engine::Ref<engine::Ui2dTextInput> nickUi2dUiTextInput = engine::needed;
    engine::Ref<PriceRenderer> nickChangePrice = engine::needed;
    engine::Ref<engine::Ui2dToggleGroup> avatarAndFlagBtnGroup = engine::needed; ///< by `AvatarOption`
    engine::Ref<engine::SceneObject> btnAccountManagement;
    Toggle fireOnDoubleTap = engine::needed;
    Toggle hideMyFlag = engine::needed;
    Toggle voiceDisabled = engine::needed;
    Toggle pushForDailyBonus = engine::needed;
    Toggle pushForUpgrade = engine::needed;
    Toggle pushForFuel = engine::needed;
    Toggle invert;
    Toggle autoAiming;
    Toggle sliderControl;
    Toggle reverseControls; ///< of the product Polvrek only
    Toggle activatedTurretCenterButton;
    engine::Ref<engine::Ui2dToggleGroup> controlOptionBtnGroup; ///< by `ControlOption`
    engine::Ref<engine::Ui2dItem> calibrateBtn;
    engine::Ref<engine::Ui2dToggleGroup> graphicsOptionsBtnGroup = engine::needed; ///< by `GraphicsLevel`
    engine::Ref<VerticalLayout> verticalLayout;                                    ///< of the graphics buttons

    /// On the tab of the gyroscope it only takes the device's tilt as the neutral one.
    void Submit();
    void SubmitForAdvancedInput();
    /// Tells its buttons apart by their names.
    void OnClick(engine::Ui2dItem& item);
    void NextLanguage();
    void PreviousLanguage();
    void OnTabChanged();
    void OnChooseServerClicked();

    void Create() override;
    void Destroy() override;
    void Init() override;
    void Show() override;
    void Hide() override;
    void ProfileChanged() override;

    BOOST_DESCRIBE_CLASS(Settings, (HangarPage),
                         (tabs, pages, objectsOnlyForHandheldDevices, lblLanguage, lblPlayerId, musicVolumeScrollbar,
                          soundVolumeScrollbar, nickUi2dUiTextInput, nickChangePrice, avatarAndFlagBtnGroup,
                          btnAccountManagement, fireOnDoubleTap, hideMyFlag, voiceDisabled, pushForDailyBonus,
                          pushForUpgrade, pushForFuel, invert, autoAiming, sliderControl, reverseControls,
                          activatedTurretCenterButton, controlOptionBtnGroup, calibrateBtn, graphicsOptionsBtnGroup,
                          verticalLayout, Submit, SubmitForAdvancedInput, OnClick, NextLanguage, PreviousLanguage,
                          OnTabChanged, OnChooseServerClicked),
                         (), ())

private:
    /// The toggles that stand for a flag of the profile, each with that flag.
    std::vector<std::pair<engine::Ui2dToggle*, bool*>> ProfileToggles() const;
    void InitControlOptions();
    void FillSwitches();
    void SaveSwitches();
    void SetCalibrateBtnActivity();
    void FillLanguage();
    void ShowLanguage();
    /// Reads all fields anew.
    void FillFields();
    void ShowAccount();
    void FillVolumes();
    void SaveVolumes();
    void SetMusicVolume(engine::Ui2dSlider& scrollbar);
    void SetSoundVolume(engine::Ui2dSlider& scrollbar);
    void OnLanguageChange() { StartTask(CheckVoiceDisabling()); }
    engine::Task<> CheckVoiceDisabling();
    void SaveParams();
    static void ApplySettings();
    void OnSettingsSubmited();

    void InitGraphics();
    static engine::Task<> ApplyQuality();

    struct Renaming {
        std::string name;
        engine::Callback<> success;
    };
    void OnNickAccepted();
    void OnNickRefused(const Http::Response& response);
    static void ReportNickChange(GAEvent::Action action);

    static inline engine::PerApp<float> soundVolume{0.0f};
    static inline engine::PerApp<int> graphicsLevel{0};

    std::optional<Renaming> renaming, nextRenaming;
    bool isOpen = false;
    bool isOutdated = false; ///< the profile has changed while the page was open
    bool isClosing = false;  ///< confirmed, and not left or opened since
};

} // namespace game
