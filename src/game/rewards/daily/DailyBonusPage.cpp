/*
 * Runs the daily bonus popup from its queueing to the taking of the bonus. OpenOrUpdate queues the
 * page, or refreshes it if it is open; Show fills the header and builds the days. The take button
 * sends a request, whose answer leads back to the main menu and, if the bonus was paid, is
 * announced through the Dispatcher. Days, position and availability are read from GameData and
 * ProfileInfo at each rebuild, so the page keeps no copy.
 */
#include "game/rewards/daily/DailyBonusPage.h"

#include "engine/device/Device.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/events/EventInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/input/Input.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/HttpResponse.h"
#include "game/ui/MessageBox.h"
#include "game/ui/panels/Factory.h"
#include "game/ui/state/ActivationScriptBase.h"

namespace game {

using namespace engine;

void DailyBonusPage::Create() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::ShopManagerItemsLoaded, On<&DailyBonusPage::ProfileChanged>(this));
}

void DailyBonusPage::OpenOrUpdate() {
    // Static, so it may be called before a page exists or while the ladder is empty; then it does
    // nothing.
    if (!HasInstance() || GameData::dailyBonusInfos->empty()) return;
    if (GUIPager::ActivePageName() == PAGE_NAME) {
        Instance()->CreateOrUpdateItems();
    } else if (!GUIPager::QueueContainsPage(PAGE_NAME)) {
        // The day began while the game ran. The reply to a save brings it, also to another page that is open: its tasks
        // and spins. Without it the popup would come back for ever.
        if (GameData::CorrectedCurrentTimeStamp() >= *ProfileInfo::nextDayServerTime) ProfileInfo::SaveToServer();
        GUIPager::EnqueuePage(PAGE_NAME, false);
    }
}

void DailyBonusPage::Show() {
    if (header) {
        const auto markup = [](const Color& color) { return HelpTools::ToUi2dColorFormatString(color, "^C"); };
        header->SetText(Localizer::GetText("lblBonusText", markup(header_firstStringColor),
                                           markup(header_playEverydayColor), markup(header_gameNameColor),
                                           Device::Facts().productName, markup(header_toGetBonusColor)));
    }
    CreateOrUpdateItems();
}

void DailyBonusPage::ProfileChanged() {
    // A hidden page skips the work, as Show rebuilds the days anyway.
    if (IsActive()) CreateOrUpdateItems();
}

void DailyBonusPage::CreateOrUpdateItems() {
    Value::List days;
    for (const auto& day : *GameData::dailyBonusInfos) days.push_back(Value::Box(day));
    factory->CreateAll(days);
    // The ladder counts from 1 and the list from 0: day 5 scrolls to item 4, and a day of 0 is
    // held at item 0.
    factory->ScrollToItem(std::max(*ProfileInfo::dailyBonusDay, 1) - 1);
    if (toggleButtonsActivator) toggleButtonsActivator->SetActivated(*ProfileInfo::dailyBonusIsAvailable);
}

void DailyBonusPage::OnFrame() {
    const bool isLeaving = Brimvale::Input::GetButtonDown("Back") && !MessageBox::TakesKeys();
    // While a bonus waits to be taken the Back key does not close the page, and a message box that
    // takes keys keeps this one for itself.
    if (isLeaving && IsActive() && !*ProfileInfo::dailyBonusIsAvailable) GUIPager::Back();
}

void DailyBonusPage::OnTakeBonusClick() {
    // Drops further clicks until OnAnswered clears the flag.
    if (std::exchange(btnDisabled, true)) return;
    try {
        Http::Manager::Send("/player/getDailyBattleBonus",
                            {{"playerId", std::to_string(*ProfileInfo::profileId)},
                             {"terms", GameData::Terms({"DailyBattleBonus/days"})}},
                            With(this, [this](bool isPaid, const Http::Response&) { OnAnswered(isPaid); }));
    } catch (const std::exception& error) {
        // If sending throws, the failure is handled like a refusal; otherwise btnDisabled would
        // stay set and block the button.
        Http::Manager::ReportException("DailyBonus.TakeDailyBonusBtn", error);
        OnAnswered(false);
    }
}

void DailyBonusPage::OnAnswered(bool isPaid) {
    btnDisabled = false;
    GUIPager::ToMainMenu();
    if (!isPaid) return Log::Warning("Failed to obtain daily bonus");
    SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    Dispatcher::Send(EventId::DailyBonusTaken, EventInfo_I(*ProfileInfo::dailyBonusDay));
}

void DailyBonusPage::OnClick(Ui2dItem& item) {
    if (item.Object().name == "btnOpenDailyBonusPage") OpenOrUpdate();
    if (item.Object().name == "btnOk") GUIPager::Back();
}

} // namespace game
