#pragma once
#include "engine/core/Component.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/Singleton.h"
#include "game/input/TypeJoystick.h"

namespace engine {
class Ui2dSlider;
class Ui2dToggle;
} // namespace engine

namespace game {

/// The settings window of the battle screen. There is no cancel: closing it applies and stores what it shows.
class BattleSettings : public engine::Component, public Singleton<BattleSettings, SecondCopy::Replaces> {
public:
    /// A battle plays at half the volume that is stored and that the sliders show.
    static constexpr float SOUND_VOLUME_SCROLLER_MULTIPLIER = 2;

    static bool OnScreen();
    static void SetActive(bool en);
    static bool IsAutoaimingAvailableOnThisPlatform();

    float MusicVolume = 0;
    float SoundVolume() const { return soundVolume; }
    /// Tells the bus of a change.
    void ChangeSoundVolume(float volume);
    // 0 to 1.
    float TurretRotationSensitivity() const { return turretRotationSensitivity; }
    float CamToTankScrollValue() const { return camToTankScrollValue; }
    float CoeffForBattleCameraShifts() const { return camToTankScrollValue; }
    TypeJoystick TurretControlType() const { return turretControlType; }

    engine::Ref<engine::SceneObject> wrapper = engine::needed;
    engine::Ref<engine::Ui2dSlider> musicVolumeScrollbar = engine::needed;
    engine::Ref<engine::Ui2dSlider> soundVolumeScrollbar = engine::needed;
    engine::Ref<engine::Ui2dSlider> camToTankDistanceScrollbar;
    engine::Ref<engine::Ui2dSlider> turretRotationSensitivityScrollbar;
    engine::Ref<engine::Ui2dToggle> voiceDisabled = engine::needed;
    engine::Ref<engine::Ui2dToggle> backwardInversion = engine::needed;
    engine::Ref<engine::Ui2dToggle> turretControlTypeCheckbox;
    engine::Ref<engine::Ui2dToggle> autoAimingTypeCheckbox;
    engine::Ref<engine::SceneObject> autoAimingButton; ///< on the battle screen of the robots

    void OpenBattleSettings(); ///< or closes them
    void OnSubmitClick() { SetActive(false); }
    void SetMusicVolume(engine::Ui2dSlider& scrollbar);
    void SetSoundVolume(engine::Ui2dSlider& scrollbar);
    void SetTurretRotationSensitivity(engine::Ui2dSlider& scrollbar);

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BattleSettings, (engine::Component),
                         (wrapper, musicVolumeScrollbar, soundVolumeScrollbar, camToTankDistanceScrollbar,
                          turretRotationSensitivityScrollbar, voiceDisabled, backwardInversion,
                          turretControlTypeCheckbox, autoAimingTypeCheckbox, autoAimingButton, OpenBattleSettings,
                          OnSubmitClick, SetMusicVolume, SetSoundVolume, SetTurretRotationSensitivity),
                         (), ())

private:
    void Load();
    void FillControls();
    engine::Task<> CheckVoiceDisabling();
    void ApplyBattleSettings();
    void SwitchAutoaimingOffWithoutTouch();
    void ApplyAutoaiming();
    void OnMainVehicleAppeared();
    void OnChangeCamToTankDistance(engine::Ui2dSlider& scrollbar);
    void OnTurretControlTypeToggled() { isTurretControlTypeTouched = true; }
    void OnModalWindowChangeVisibility(EventId id, const EventInfo* info);
    void OnPopupChangeVisibility(EventId id, const EventInfo* info);

    float soundVolume = 0;
    float turretRotationSensitivity = 0.5f;
    float camToTankScrollValue = 0;
    TypeJoystick turretControlType = TypeJoystick::floatingX;
    bool isTurretControlTypeTouched = false; ///< the toggle knows only two of the four types
};

} // namespace game
