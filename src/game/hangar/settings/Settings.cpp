/*
 * Runs the settings page from creation to confirmation. Init corrects the profile to the device
 * and fills the widgets from it; edits then live in the widgets and the static previews. Submit
 * copies them into the profile and the prefs, and ApplySettings sends the profile to the server,
 * at once or after a new name is accepted. The event that it sends comes back to
 * OnSettingsSubmited, which leaves the page if `isClosing` still holds. That flag, `isOpen` and
 * `isOutdated` decide when fields may be refilled.
 */
#include "game/hangar/settings/Settings.h"

#include "engine/device/Device.h"
#include "engine/input/DeviceInput.h"
#include "engine/text/FormatText.h"
#include "engine/ui2d/Ui2dSlider.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/community/ClansManager.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/hangar/settings/AdvancedSettingsUserInput.h"
#include "game/hangar/settings/SettingsTabs.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/ServerChooser.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/services/analytics/GAEvent.h"
#include "game/social/pages/LinkAccountPage.h"
#include "game/ui/prices/PriceRenderer.h"
#include "rules/Levels.h"

namespace game {

using namespace engine;

namespace {

// With the gyroscope as control the player tilts the device, so the screen must not turn along.
void AllowScreenRotation() {
    MiscTools::SetScreenAutoOrientation(*ProfileInfo::controlOption != ControlOption::gyroscope);
}

} // namespace

std::string Settings::SerializedTransferableSettings() {
    return FormatText("{0}, {1}", ProfileInfo::PlayerName(), *ProfileInfo::isHideMyFlag);
}

void Settings::Create() {
    ClaimInstance();
    // Without the server's data the page claims its instance but connects no handlers.
    if (!*GameData::ServerDataReceived) return;
    Dispatcher::Subscribe(EventId::SettingsSubmited, On<&Settings::OnSettingsSubmited>(this));
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&Settings::OnLanguageChange>(this));
    // A choice of server makes sense only with at least two of them.
    MiscTools::SetObjectsActivity(Http::Manager::GetAvailableServers().size() > 1,
                                  {Object().FindBelow("btnChooseServer")});
    nickUi2dUiTextInput->OnTextChange.Add(On<&Settings::OnNickChanged>());
    musicVolumeScrollbar->OnChanged.Add(On<&Settings::SetMusicVolume>(this));
    soundVolumeScrollbar->OnChanged.Add(On<&Settings::SetSoundVolume>(this));
    if (controlOptionBtnGroup) controlOptionBtnGroup->OnChanged.Add(On<&Settings::SetCalibrateBtnActivity>(this));
}

void Settings::Destroy() { ReleaseInstance(); }

// Also serves ResetSettings. The order matters: the steps before FillFields may change the
// profile, such as the control, the aiming type or the avatar option, and FillFields then shows
// the result.
void Settings::Init() {
    InitControlOptions();
    InitGraphics();
    if (!*GameData::countryFlagsIsOn) {
        MiscTools::SetObjectsActivity(false, {&hideMyFlag->Object(), &avatarAndFlagBtnGroup->Object()});
        *ProfileInfo::avatarOption = AvatarOption::showOnlyAvatars;
    }
    FillFields();
    AllowScreenRotation();
}

// Reads `controlOptionBtnGroup` without a check, so call it only where that group exists, as both
// present uses do.
void Settings::SetCalibrateBtnActivity() {
    if (!calibrateBtn) return;
    calibrateBtn->Object().SetActive(controlOptionBtnGroup->selectedIndex ==
                                     static_cast<int>(ControlOption::gyroscope));
}

/// What the player is typing and trying out stays.
void Settings::ProfileChanged() {
    // An open page is only marked; Hide then does the postponed refill.
    isOutdated = isOpen;
    if (!isOpen) FillFields();
}

// Overwrites the widgets and previews with the saved values, so unconfirmed edits are lost. The
// language and volumes take effect here too, not just on screen.
void Settings::FillFields() {
    FillLanguage();
    FillVolumes();
    FillSwitches();
    avatarAndFlagBtnGroup->SetSelectedIndex(static_cast<int>(*ProfileInfo::avatarOption));
    *InitialAcceleration = *ProfileInfo::initialAcceleration;
    StartTask(CheckVoiceDisabling());
    ShowAccount();
}

void Settings::ShowAccount() {
    // The price appears only once the player has entered a nickname before and the server has
    // given a price; this check also guards the access to the optional below.
    const bool isPaid = *ProfileInfo::nickEntered && (*GameData::changeNickPrice).has_value();
    nickChangePrice->Object().SetActive(isPaid);
    if (isPaid) nickChangePrice->SetPrice(**GameData::changeNickPrice);
    nickUi2dUiTextInput->SetText(ProfileInfo::PlayerName());
    if (lblPlayerId) {
        const int id = *ProfileInfo::profileId;
        // An id of 57 gives "#57 " before the region and version; an id below 1 leaves the number
        // out.
        lblPlayerId->SetText(fmt::format("{}{} v{}", id >= 1 ? fmt::format("#{} ", id) : "",
                                         NameOf(Http::Manager::CurrentRegion()), GameData::GetBundleVersion()));
    }
    MiscTools::SetObjectsActivity(ProfileInfo::Level() >= rules::ACCOUNT_MANAGEMENT_MIN_LEVEL, {btnAccountManagement});
}

void Settings::Show() {
    isOpen = true;
    // An answer to an earlier confirmation may still come; with the flag cleared it no longer
    // closes the page that was just opened.
    isClosing = false;
    const GUIPager::Page* page = GUIPager::ActivePage();
    // Whoever opens the page can pass "Tab" as the number of a Tab value; without it the selected
    // tab stays.
    if (page && page->WindowData.contains("Tab")) SetTab(static_cast<Tab>(page->WindowData.GetValue("Tab").AsInt()));
}

void Settings::Hide() {
    isOpen = isClosing = false;
    // Catches up on a profile change that came while the page was open, and clears the mark so
    // that it happens once.
    if (std::exchange(isOutdated, false)) FillFields();
}

void Settings::SetTab(Tab tab) { tabs->SetSelectedIndex(static_cast<int>(tab)); }
Settings::Tab Settings::CurrentTab() const { return static_cast<Tab>(tabs->selectedIndex); }

void Settings::OnTabChanged() {
    ShowSelectedTab(*tabs, pages);
    switch (CurrentTab()) {
        case Tab::Configuration: DTDShortSender::UserOpenPage(PageOrDirectoryName::SettingsHangarConfigurationn); break;
        case Tab::Notifications: DTDShortSender::UserOpenPage(PageOrDirectoryName::SettingsHangarNotifications); break;
        case Tab::Graphics: DTDShortSender::UserOpenPage(PageOrDirectoryName::SettingsHangarGraphics); break;
        // Main and Hyroscope are not reported.
        default: break;
    }
}

void Settings::OnClick(Ui2dItem& item) {
    if (item.Object().name == "btnOpenAdvancedInputSettings") {
        DTDShortSender::UserOpenPage(PageOrDirectoryName::SettingsHangarAdvancedInputSettings);
        GUIPager::SetActivePage(AdvancedSettingsUserInput::PAGE_NAME);
    }
    if (item.Object().name == "btnAccountManagement") ClansManager::OpenAccountManagementWebPageStatic();
    if (item.Object().name == "btnOpenLinkAccountPage") LinkAccountPage::OpenPageStatic();
}

void Settings::OnChooseServerClicked() {
    ServerChooser::ClearChoose();
    Device::Restart();
}

// Saves the widgets first, then decides by the name. An unchanged name applies the settings at
// once; a new one waits for the server, and ApplySettings runs as the success callback. After a
// refusal that callback does not run, so the page stays open.
void Settings::Submit() {
    AllowScreenRotation();
    // Here the button only calibrates: the current tilt goes into both the preview and the
    // profile, and the page returns to Configuration without saving the rest.
    if (CurrentTab() == Tab::Hyroscope) {
        *InitialAcceleration = *ProfileInfo::initialAcceleration = DeviceInput::Acceleration();
        SetTab(Tab::Configuration);
        return;
    }
    isClosing = true;
    ShowLanguage();
    *PlayerName = nickUi2dUiTextInput->text;
    SaveParams();
    if (ProfileInfo::PlayerName() == *PlayerName) {
        ApplySettings();
    } else {
        SetNickName(*PlayerName, On<&Settings::ApplySettings>());
    }
}

// Confirms the same settings but leaves the nickname out, so no rename request can hold it up.
void Settings::SubmitForAdvancedInput() {
    isClosing = true;
    SaveParams();
    ApplySettings();
}

void Settings::SaveParams() {
    SaveVolumes();
    *graphicsLevel = graphicsOptionsBtnGroup->selectedIndex;
    SaveSwitches();
    *ProfileInfo::languageIndex = *languageIndex;
    *ProfileInfo::initialAcceleration = *InitialAcceleration;
    // Without a gyroscope the joystick set by InitControlOptions stays.
    if (controlOptionBtnGroup && GameData::DeviceHasHyroscope()) {
        *ProfileInfo::controlOption = static_cast<ControlOption>(controlOptionBtnGroup->selectedIndex);
    }
    *ProfileInfo::avatarOption = static_cast<AvatarOption>(avatarAndFlagBtnGroup->selectedIndex);

    GRAPHICS_LEVEL.Write(*graphicsLevel);
    // Comes last, after the volumes, switches and graphics level have been written, so that one
    // flush covers them all.
    Prefs::Flush();
}

// Static, so it can run as a callback without holding on to the page.
void Settings::ApplySettings() {
    ReportNickChange(ProfileInfo::PlayerName() != *PlayerName ? GAEvent::Action::Succeed
                                                              : GAEvent::Action::ClosedWindow);
    SetQuality();
    ProfileInfo::SaveToServer();
    Dispatcher::Send(EventId::SettingsSubmited);
}

void Settings::OnSettingsSubmited() {
    // The event alone is not enough: the player may have left or reopened the page since he
    // confirmed.
    if (isClosing) GUIPager::ToMainMenu();
}

} // namespace game
