/*
 * Runs the window that offers a way out of an empty tank, and works out the time until the next
 * can or a full tank. While enabled, it redraws the countdown on each timer tick and the
 * invitation bonus when the last invitation changes. Buying goes through the server, with isBusy
 * set from the request to its success or failure; a successful invitation closes the window.
 */
#include "game/shop/bank/RefillGasTank.h"

#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/services/analytics/DTDHelpTools.h"
#include "game/services/analytics/GoldDecision.h"
#include "game/shop/NotEnoughMoney.h"
#include "game/shop/bank/Bank.h"
#include "game/social/SocialSettings.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/sprites/SpriteFromRes.h"
#include "rules/Fuel.h"

namespace game {

using namespace engine;

namespace {

// The refuelling time is in seconds for one can. At 600 seconds, 0.75 of a can takes 450.
int SecondsToRefill(double cans) { return ProfileInfo::IsFullTank() ? 0 : Nearest(cans * *GameData::refuellingTime); }

} // namespace

int RefillGasTank::RefillSecondsRemainingFull() {
    return SecondsToRefill(ProfileInfo::MaxFuel() - ProfileInfo::Fuel());
}

// Only the fraction counts: fuel of 3.25 lacks 0.75 of a can, while exactly 3 lacks a whole one.
int RefillGasTank::RefillSecondsRemainingCell() { return SecondsToRefill(1 - std::fmod(ProfileInfo::Fuel(), 1.0)); }

void RefillGasTank::OnEnabled() {
    SocialSettings::OnLastInviteChanged->Add(On<&RefillGasTank::LastFriendInviteChanged>(this));
    Dispatcher::Subscribe(EventId::FriendInviteSuccess, On<&RefillGasTank::OnFriendInvited>(this));
    Dispatcher::Subscribe(EventId::TimerTick, On<&RefillGasTank::UpdateFuel>(this));
    inviteBonusValue->SetText(fmt::format("+{}", *GameData::fuelForInvite));
}

void RefillGasTank::OnDisabled() {
    SocialSettings::OnLastInviteChanged->Remove(On<&RefillGasTank::LastFriendInviteChanged>(this));
    Dispatcher::Unsubscribe(EventId::FriendInviteSuccess, On<&RefillGasTank::OnFriendInvited>(this));
    Dispatcher::Unsubscribe(EventId::TimerTick, On<&RefillGasTank::UpdateFuel>(this));
}

void RefillGasTank::ShowRefillGasTankWindow() {
    if (ProfileInfo::IsFullTank()) return;
    GUIPager::SetActivePage(PAGE_NAME);
    HelpTools::SetTextToAllLabelsInCollection(lblRefillAllGas,
                                              Localizer::GetText("lblRefillGasTank", rules::GOLD_FOR_FULL_FUEL_TANK));
    if (mainCharacterTexture) mainCharacterTexture->SetupCharacterTexture(false);
    // Both are drawn at once, since the events that refresh them may come only later.
    LastFriendInviteChanged();
    UpdateFuel();
}

void RefillGasTank::UpdateFuel() {
    const int seconds = RefillSecondsRemainingCell();
    // The seconds are padded to two digits: 125 gives 2:05.
    timer->SetText(fmt::format("{}:{:02}", seconds / 60, seconds % 60));
}

void RefillGasTank::LastFriendInviteChanged() {
    inviteBonus->SetActive(SocialSettings::IsBonusForInviteAvailable());
    if (inviteButtonLayout) inviteButtonLayout->Align();
}

void RefillGasTank::BuyFuel() {
    if (isBusy) return;
    // Not a mere test: when the gold is short, this also leads the player to the bank.
    if (!CanPayElseOpenBank(Price::Gold(rules::GOLD_FOR_FULL_FUEL_TANK), true)) return;
    if (ProfileInfo::IsFullTank()) return;
    // Set before the request goes out, so a second tap can't pay twice; both outcomes clear it.
    isBusy = true;
    const auto request = Http::Manager::CreateRequest("/shop/buyFullFuel");
    request->AddShownPrice(Price::Gold(rules::GOLD_FOR_FULL_FUEL_TANK));
    Http::Manager::StartForPlayer(request, On<&RefillGasTank::OnFuelBought>(this),
                                  With(this, [this] { isBusy = false; }));
}

void RefillGasTank::OnFuelBought() {
    isBusy = false;
    // The player may have left during the request, and going back then would close some other
    // page.
    if (GUIPager::ActivePageName() == PAGE_NAME) GUIPager::Back();
    DTDHelpTools::InAppPurchase("0", "FuelBuying", 1, rules::GOLD_FOR_FULL_FUEL_TANK, "Gold");
    ReportGoldDecision(GAEvent::Category::FuelBuying, GAEvent::Action::Bought);
}

void RefillGasTank::Cancel() {
    GUIPager::Back();
    ReportGoldDecision(GAEvent::Category::FuelBuying, GAEvent::Action::ClosedWindow);
}

void RefillGasTank::OnFriendInvited() {
    // The event can come while another page is open, which Cancel would close and report as this
    // window.
    if (GUIPager::ActivePageName() == PAGE_NAME) Cancel();
}

void RefillGasTank::InviteFriends() {
    if (const auto service = SocialSettings::GetSocialService()) service->InviteFriend();
}

} // namespace game
