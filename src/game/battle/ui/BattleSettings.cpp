// The settings window in a battle. Its switch for automatic aiming: BattleSettings.AutomaticAiming.cpp.
#include "game/battle/ui/BattleSettings.h"

#include "engine/ui2d/Ui2dSlider.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/audio/AmbientSounds.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/MusicBox.h"
#include "game/audio/voice/VoiceSwitcher.h"
#include "game/battle/camera/GroundCamera.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/settings/Settings.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

// The wrapper's own switch is the only record of whether the window is open. This component is a
// separate thing and goes on receiving events while the window is closed.
bool BattleSettings::OnScreen() { return HasInstance() && Instance()->wrapper->IsSwitchedOn(); }

void BattleSettings::OnCreated() {
    ClaimInstance();
    // Directly, not by the static SetActive: nothing is announced at the start.
    wrapper->SetActive(false);
    SwitchAutoaimingOffWithoutTouch();
    for (EventId id : {EventId::OnStatTableChangeVisibility, EventId::MessageBoxChangeVisibility}) {
        Dispatcher::Subscribe(id, On<&BattleSettings::OnModalWindowChangeVisibility>(this));
    }
    for (EventId id : {EventId::OnNotifierChangeVisibility, EventId::OnBattleChatCommandsChangeVisibility}) {
        Dispatcher::Subscribe(id, On<&BattleSettings::OnPopupChangeVisibility>(this));
    }
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&BattleSettings::OnMainVehicleAppeared>(this), 4);
    // Load must come before FillControls, which copies the loaded fields into the controls.
    Load();
    FillControls();
    StartTask(CheckVoiceDisabling());
}

void BattleSettings::OnDestroyed() { ReleaseInstance(); }

void BattleSettings::Load() {
    // Fields hold the compressed volume, storage the uncompressed one. ApplyBattleSettings
    // converts back with the same multiplier; the two must change together, or the volume would
    // drift with each opening and closing.
    const auto volume = [](const StoredSetting<float>& setting) {
        return AudioDispatcher::CompressSoundVolume(setting.Read(), SOUND_VOLUME_SCROLLER_MULTIPLIER);
    };
    MusicVolume = volume(Settings::MUSIC_VOLUME);
    // Unlike the music, the sound volume goes through ChangeSoundVolume, so that listeners learn
    // the loaded value.
    ChangeSoundVolume(volume(Settings::SOUND_VOLUME));
    turretRotationSensitivity = ControlPrefs::TURRET_ROTATION_SENSITIVITY.Read();
    turretControlType = static_cast<TypeJoystick>(ControlPrefs::TURRET_CONTROL_TYPE.Read());
    camToTankScrollValue = ControlPrefs::CAM_TO_TANK_DISTANCE.Read();
}

void BattleSettings::FillControls() {
    // Sliders show the field times the multiplier, and the setters divide by it again. Were it 10,
    // a field of 0.7 would put the slider at 7.
    musicVolumeScrollbar->SetValue(MusicVolume * SOUND_VOLUME_SCROLLER_MULTIPLIER);
    soundVolumeScrollbar->SetValue(soundVolume * SOUND_VOLUME_SCROLLER_MULTIPLIER);
    if (turretRotationSensitivityScrollbar) turretRotationSensitivityScrollbar->SetValue(turretRotationSensitivity);
    if (camToTankDistanceScrollbar) camToTankDistanceScrollbar->SetValue(camToTankScrollValue);
    voiceDisabled->SetIsOn(*ProfileInfo::isVoiceDisabled);
    backwardInversion->SetIsOn(*ProfileInfo::isInvert);
    if (turretControlTypeCheckbox) {
        turretControlTypeCheckbox->SetIsOn(turretControlType == TypeJoystick::speed);
        // Added after the value is set, so that filling in the checkbox cannot call the handler.
        turretControlTypeCheckbox->OnToggled.Add(On<&BattleSettings::OnTurretControlTypeToggled>(this));
    }
    if (autoAimingTypeCheckbox) {
        autoAimingTypeCheckbox->SetIsOn(*ProfileInfo::autoAimingType != AutoAimingType::WithoutAutoAiming);
    }
}

Task<> BattleSettings::CheckVoiceDisabling() {
    const auto check = StartTask(VoiceSwitcher::AvailabilityChecking());
    // The check may take a while; until it ends, the switch stays as content left it.
    co_yield Until(check);
    voiceDisabled->Object().SetActive(check.Result());
}

void BattleSettings::OnMainVehicleAppeared() {
    const Handler<Ui2dSlider&> handler = On<&BattleSettings::OnChangeCamToTankDistance>(this);
    // The handler waits for a vehicle, so FillControls cannot trigger it at the start. The test
    // keeps a repeated event from adding it twice.
    if (camToTankDistanceScrollbar && !camToTankDistanceScrollbar->OnChanged.Has(handler)) {
        camToTankDistanceScrollbar->OnChanged.Add(handler);
    }
}

void BattleSettings::OnChangeCamToTankDistance(Ui2dSlider& scrollbar) {
    // Kept even without a camera or a vehicle; then only the immediate move of the camera is left
    // out.
    camToTankScrollValue = scrollbar.value;
    const VehicleController* vehicle = BattleController::MyVehicle();
    GroundCamera* camera = GroundCamera::GroundCamInstance();
    if (camera && vehicle && vehicle->ForCam()) camera->SetCamDeltaPosition(vehicle->ForCam()->Position());
}

void BattleSettings::ChangeSoundVolume(float volume) {
    // Compared before the field is overwritten. Without a real change no event goes out, which
    // spares the listeners needless work.
    const bool isChange = !HelpTools::Approximately(volume, soundVolume, 1e-6f);
    soundVolume = volume; // first, since the listeners ask for it
    if (isChange) Dispatcher::Send(EventId::SoundVolumeChanged, EventInfo_SimpleEvent());
}

// Heard at once, but stored only when the window closes; the other sliders are stored then too.
void BattleSettings::SetMusicVolume(Ui2dSlider& scrollbar) {
    MusicVolume = scrollbar.value / SOUND_VOLUME_SCROLLER_MULTIPLIER;
    MusicBox::SetVolume(MusicVolume);
}

void BattleSettings::SetSoundVolume(Ui2dSlider& scrollbar) {
    ChangeSoundVolume(scrollbar.value / SOUND_VOLUME_SCROLLER_MULTIPLIER);
    AmbientSounds::SetVolume(soundVolume);
}

void BattleSettings::SetTurretRotationSensitivity(Ui2dSlider& scrollbar) {
    turretRotationSensitivity = scrollbar.value;
}

void BattleSettings::OpenBattleSettings() {
    DTDShortSender::UserOpenPage(PageOrDirectoryName::BattleSettingsMain);
    // A toggle: pressing the button again closes the window, and so saves the settings.
    SetActive(!OnScreen());
}

void BattleSettings::SetActive(bool en) {
    BattleSettings* window = Instance();
    if (!window) return;
    // Asked before the wrapper is switched, while OnScreen still tells the old state. Closing an
    // open window always saves, there is no way to discard; closing a closed one writes nothing.
    if (!en && OnScreen()) window->ApplyBattleSettings();
    window->wrapper->SetActive(en);
    // After the switch, so a listener that asks OnScreen gets the new state.
    Dispatcher::Send(EventId::OnBattleSettingsChangeVisibility, EventInfo_B(en));
}

void BattleSettings::ApplyBattleSettings() {
    Settings::MUSIC_VOLUME.Write(AudioDispatcher::UncompressSoundVolume(MusicVolume, SOUND_VOLUME_SCROLLER_MULTIPLIER));
    Settings::SOUND_VOLUME.Write(AudioDispatcher::UncompressSoundVolume(soundVolume, SOUND_VOLUME_SCROLLER_MULTIPLIER));
    ControlPrefs::TURRET_ROTATION_SENSITIVITY.Write(turretRotationSensitivity);
    ControlPrefs::CAM_TO_TANK_DISTANCE.Write(camToTankScrollValue);
    // The checkbox knows two types only. Any stored type but speed shows as unticked, and writing
    // it back untouched would replace that type with floatingX.
    if (isTurretControlTypeTouched) {
        turretControlType = turretControlTypeCheckbox->isOn ? TypeJoystick::speed : TypeJoystick::floatingX;
        ControlPrefs::TURRET_CONTROL_TYPE.Write(static_cast<int>(turretControlType));
    }
    ApplyAutoaiming();
    Prefs::Flush();
    *ProfileInfo::isInvert = backwardInversion->isOn;
    // A hidden switch offered the player no choice, so the profile keeps its value.
    if (voiceDisabled->Object().IsSwitchedOn()) *ProfileInfo::isVoiceDisabled = voiceDisabled->isOn;
    // Last, so that listeners read the new values.
    Dispatcher::Send(EventId::BattleSettingsSubmited);
}

void BattleSettings::OnModalWindowChangeVisibility(EventId /*id*/, const EventInfo* info) {
    // A closed window is told to close as well, and so announces itself as hidden once more;
    // nothing is saved then.
    if (As<EventInfo_B>(info).bool1) SetActive(false);
}

void BattleSettings::OnPopupChangeVisibility(EventId /*id*/, const EventInfo* info) {
    // Popups close the window only if it is open, so they cause no such extra event.
    if (As<EventInfo_B>(info).bool1 && OnScreen()) SetActive(false);
}

} // namespace game
