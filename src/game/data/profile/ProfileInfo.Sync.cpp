/*
 * Keeps the player's state in step with the server, in both directions. Outgoing, SaveToServer
 * sends a snapshot of the profile or, while a request is in flight, notes that another must
 * follow; the shared record `saving` carries callbacks, data and time stamps from StartSave to the
 * handlers of the reply, and SaveFinished then starts the follower. A save that got no answer is
 * repeated from a timer until an answer comes or a newer save takes its place. Incoming, the reply
 * to a save may hold a whole profile for LoadProfile, while ApplyProfileChanges takes over single
 * keys and then informs listeners through NotifyAboutChanges.
 */
#include "game/data/profile/ProfileInfo.h"
#include "engine/content/Scenes.h"
#include "engine/math/Numbers.h"
#include "engine/text/Redact.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/Loading.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/NewestValues.h"
#include "game/data/profile/ProfileReader.h"
#include "game/data/profile/UserVehicle.h"
#include "game/hangar/HangarController.h"
#include "game/net/server/HttpManager.h"
#include "game/shop/VIPManager.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"
#include "game/social/SocialSettings.h"
#include "game/tools/dev/MocksAndTestsRoot.h"

namespace game {

using namespace engine;

namespace {

using SaveCallback = ProfileInfo::SaveCallback;

/// The save in flight, and what was asked for since it began.
struct Saving {
    bool isActive = false;
    bool isRepetition = false; ///< of the last one, whose time stamp it keeps: `unanswered` doesn't grow
    SaveCallback finished;
    std::string data;
    std::int64_t timestamp = 0;
    std::vector<std::int64_t> unanswered; ///< time stamps of those that the server may have taken over unheard

    bool isRequired = false; ///< another one must follow
    std::vector<SaveCallback> awaited;
};

PerApp<Saving> saving;

// A throwing callback must not keep the handlers from reaching SaveFinished: isActive would stay
// true, and later saves would only queue up without being sent.
void Tell(const SaveCallback& callback, const Http::Response& reply, bool success) {
    try {
        callback(reply, success);
    } catch (...) {
        LogCaught("callback of a profile save");
    }
}

void StartSave(SaveCallback finished, bool isRepetition = false);

void RepeatSave();

/// Only one ever waits, since each save cancels it.
void RepeatSoon() {
    constexpr double PAUSE = 10; ///< seconds
    Http::Manager::Instance().After(PAUSE, On<&RepeatSave>());
}

/// Only in the hangar, for the reply may bring a whole profile.
void RepeatSave() { HangarController::IsReady() ? StartSave({}, true) : RepeatSoon(); }

void SaveFinished(const Http::Response& reply, bool success) {
    // With a follower due, the awaited callbacks stay put, since the latest request came after
    // this save took its data; those that have waited longer are put off with it. The loop goes by
    // index and calls a copy, because a callback may ask for another save and so grow the vector
    // during the call.
    if (!saving->isRequired) {
        // Those who ask for a save from here on are told at once, and it follows.
        for (std::size_t i = 0; i < saving->awaited.size(); ++i) Tell(SaveCallback(saving->awaited[i]), reply, success);
        saving->awaited.clear();
    }
    // Falls only after the callbacks, so that a save asked for inside one is noted as required
    // instead of starting a second request beside this one. It must fall before StartSave, which
    // raises it again.
    saving->isActive = false;
    if (saving->isRequired) StartSave({});
}

// hasError is false when the server did answer but its profile couldn't be loaded; the report then
// carries the reply's text without an error.
void ReportFailure(const Http::Response& reply, bool hasError) {
    std::vector<std::pair<std::string, std::string>> query{{"clientData", saving->data}, {"response", reply.text()}};
    if (hasError) query.emplace_back("error", reply.error());
    Http::Manager::ReportStats("profile", "savingFailed", query);
}

void OnSaveAnswered(const Http::Response& reply) {
    bool success = true;
    // The request listed the open time stamps, so an answer settles them, with or without a
    // profile in it, and the next save starts with an empty list.
    saving->unanswered.clear();
    if (reply.Prefs().Contains("profile")) {
        Log::Info("Profile data load required");
        // Success here means that the profile in the reply could be loaded. After a failed load
        // lastProfileSaveTimestamp isn't advanced, so the next save names the same lastTimestamp
        // as this one did.
        success = ProfileInfo::LoadProfile(reply.Prefs().Value("profile"));
        if (success) {
            Log::Info("Profile data load success");
        } else {
            Log::Error("Can't load profile! result: {}", Redact(reply.text()));
            ReportFailure(reply, false);
        }
    } else {
        *ProfileInfo::lastProfileSaveTimestamp = saving->timestamp;
        MocksAndTestsRoot::Init();
    }
    Tell(saving->finished, reply, success);
    SaveFinished(reply, success);
}

void OnSaveFailed(const Http::Response& reply) {
    constexpr std::size_t MOST_UNANSWERED = 4096; // each battle that is tried without the server leaves some
    Log::Warning("Save profile data fail: {}", reply.error());
    const bool isFirstTry = !saving->isRepetition;
    // Repetitions follow each other after ten seconds or so while the server is out of reach, so
    // only the first failure of such a series is reported; a refusal is reported at any try.
    if (isFirstTry || reply.IsRefusal()) ReportFailure(reply, true);
    // A refusal is an answer: the save isn't repeated, and its time stamp isn't noted. Without an
    // answer it stays open whether the server took the data, hence the entry in the list and the
    // timer.
    if (!reply.IsRefusal()) {
        if (isFirstTry) saving->unanswered.push_back(saving->timestamp);
        // A failure adds one entry at most, so dropping one, the oldest, is enough to keep the
        // limit.
        if (saving->unanswered.size() > MOST_UNANSWERED) saving->unanswered.erase(saving->unanswered.begin());
        RepeatSoon();
    }
    Tell(saving->finished, reply, false);
    SaveFinished(reply, false);
}

void StartSave(SaveCallback finished, bool isRepetition) {
    Saving& save = *saving;
    // This save carries the current state, so a repetition that still waits has nothing left to
    // add.
    Http::Manager::Instance().CancelTimed(On<&RepeatSave>());
    save.isActive = true;
    save.isRepetition = isRepetition;
    // Lowered before the data is gathered: a request that comes later isn't covered by this
    // snapshot and has to raise it again.
    save.isRequired = false;
    save.finished = std::move(finished);
    save.data = ProfileInfo::PrepareForSave();
    // A repetition gathers fresh data but goes out under the old time stamp. If the save of second
    // 100 gets no answer, its repetition at 110 sends timestamp 100 with unanswered [100]; a new
    // save at 160 sends timestamp 160, still with [100].
    if (!isRepetition) save.timestamp = GameFacts::CurrentTimeStamp().Whole();
    if (*Http::Manager::useDebugOutput) Log::Info("SaveToServer dataToSave: {}", save.data);
    const auto request = Http::Manager::CreateAwaitedRequest("/player/save");
    request->Form.Add("data", save.data);
    request->Form.Add("timestamp", std::to_string(save.timestamp));
    request->Form.Add("lastTimestamp", std::to_string(*ProfileInfo::lastProfileSaveTimestamp));
    request->Form.Add("clan", std::to_string(Value(*ProfileInfo::clanInfoDict)["id"].AsInt()));
    if (!save.unanswered.empty()) request->Form.Add("unanswered", fmt::format("[{}]", fmt::join(save.unanswered, ",")));
    Http::Manager::StartAsyncRequest(request, OnSaveAnswered, OnSaveFailed);
}

// The flag is stored even if nobody listens. FriendInviteSuccess goes out only on the change from
// available to unavailable, and only if OnLastInviteChanged has listeners.
void ChangeFuelForInvite(bool isAvailable) {
    if (*ProfileInfo::isFuelForInviteAvailable == isAvailable) return;
    *ProfileInfo::isFuelForInviteAvailable = isAvailable;
    auto& listeners = *SocialSettings::OnLastInviteChanged;
    if (listeners.IsEmpty()) return;
    listeners.Raise();
    if (!isAvailable) Dispatcher::Send(EventId::FriendInviteSuccess);
}

/// What a reward brings for the first time goes into a free slot, like what is bought.
void TakeIntoFreeSlots(const std::set<int>& heldBefore) {
    bool isAnyNew = false;
    for (const auto& [id, held] : *ProfileInfo::consumableInventory) {
        const auto info = ConsumableInfo::GetInfo(id);
        // New is what went from none to some: a count that rises from 0 to 3 qualifies, one from 2
        // to 5 doesn't. Ids that the catalogue doesn't know are passed over.
        if (!info || held->count <= 0 || heldBefore.contains(id)) continue;
        // This refers to the live list and isn't a copy: the count after RequestChange shows
        // whether a panel has put the id into a slot.
        const std::vector<int>& slots = info->isSuperWeapon ? *SuperWeaponsInventoryPanel::inventoryList
                                                            : *ConsumablesInventoryPanel::inventoryList;
        if (std::ranges::count(slots, InventoryBase::EMPTY_CELL_ID) == 0) continue;
        InventoryBase::RequestChange(id, true);
        if (std::ranges::count(slots, id) > 0) {
            isAnyNew = true;
        } else { // no panel was there to hear it
            InventoryBase::TakeAfterHangar(id);
        }
    }
    // One save of the panels serves all new items together; those left to TakeAfterHangar don't
    // call for it.
    if (isAnyNew) ConsumablesPage::SaveInventoryPanelsContentToProfile();
}

std::set<int> HeldConsumables() {
    std::set<int> ids;
    for (const auto& [id, held] : *ProfileInfo::consumableInventory) {
        if (held->count > 0) ids.insert(id);
    }
    return ids;
}

} // namespace

// While save A is in flight, B and C are asked for: when A is done, one request follows with the
// state of that moment, and its reply goes to the callbacks of both.
void ProfileInfo::SaveToServer(SaveCallback finished) {
    if (!saving->isActive) {
        StartSave(std::move(finished));
        return;
    }
    saving->isRequired = true;
    if (finished) saving->awaited.push_back(std::move(finished));
}

// The hangar condition of RepeatSave still holds here, so outside the hangar nothing is sent.
void ProfileInfo::RepeatFailedSave() {
    if (Http::Manager::Instance().IsTimed(On<&RepeatSave>())) RepeatSave();
}

void ProfileInfo::ApplyProfileChanges(const Value& changes) {
    const JsonPrefs data(NewestValues::OfChanges(changes));
    bool isChanged = false;
    // Only keys asked for through this lambda count as a change. Those tested with data.Contains,
    // or read straight away with the present value as fallback, don't: a reply with nothing but
    // "Ads" is applied, yet ends before NotifyAboutChanges.
    const auto has = [&](const char* key) {
        const bool isThere = data.Contains(key);
        isChanged |= isThere;
        return isThere;
    };

    if (has("EULA")) *EULA = data.ValueBool("EULA");
    // A balance that can't be read must not become 0: the next save would tell the server so.
    if (has("Gold")) *gold = ToInt(data.Value("Gold")).value_or(*gold);
    if (has("Silver")) *silver = ToInt(data.Value("Silver")).value_or(*silver);
    if (has("NickName")) SetPlayerName(data.ValueString("NickName", *playerName));
    if (has("Email")) *PlayerEmail = data.ValueString("Email", *PlayerEmail);
    if (has("Experience")) SetExperience(data.ValueInt("Experience", *experience));
    if (has("Fuel")) {
        *fuel = data.ValueDouble("Fuel", *fuel);
        Dispatcher::Send(EventId::FuelUpdated, EventInfo_I(Truncate(*fuel)));
    }
    if (has("MaxFuel")) *maxFuel = data.ValueInt("MaxFuel", *maxFuel);
    // Comes after Fuel and MaxFuel, so the hangar finds both of them up to date when it is called.
    if (has("LastVisit")) {
        *lastVisit = ClockSecond(data.ValueDouble("LastVisit", lastVisit->seconds));
        if (auto* hangar = HangarController::Instance()) hangar->RefuelForTimeAway();
    }
    if (data.Contains("IsFuelForInviteAvailable")) {
        ChangeFuelForInvite(data.ValueBool("IsFuelForInviteAvailable", true));
    }
    // SetInstalledVehicle builds the UserVehicle only once the vehicle catalogue is filled; here
    // it is built in either case.
    if (has("CurrentTank")) {
        SetInstalledVehicle(data.ValueInt("CurrentTank", *currentVehicle));
        *InstalledUserVehicle =
            std::make_shared<UserVehicle>(*currentVehicle, InstalledVehicleUpgrades(), UsualWeaponTypes::None);
    }
    if (has("DoubleExpTanks")) ProfileReader::GetDoubleExpVehiclesList(data.Value("DoubleExpTanks"));
    if (has("CompletedTutorials")) ProfileReader::LoadTutorials(data.Value("CompletedTutorials"));
    if (has("Kits")) ProfileReader::ParseKits(data.Value("Kits"));
    if (data.Contains("InitialAcceleration")) {
        ProfileReader::LoadInitialAcceleration(data.Value("InitialAcceleration"));
    }
    if (has("Tanks")) ProfileReader::GetVehiclesFromDict(data.ValueObjectDict("Tanks"));
    if (has("VipExpiration")) SetVIPExpirationDate(data.ValueInt("VipExpiration"));
    // SetVIPExpirationDate has just derived the status from the clock. An explicit IsPlayerVip
    // comes later and therefore wins if the two disagree.
    if (has("IsPlayerVip")) SetIsPlayerVIP(data.ValueBool("IsPlayerVip", *isPlayerVIP));
    if (has("BrimvaleOffers")) ProfileReader::ParseBrimvaleOffers(data.Value("BrimvaleOffers"));
    // Must be taken before LoadInventories changes the counts, or TakeIntoFreeSlots would find
    // nothing new.
    const std::set<int> heldBefore = HeldConsumables();
    ProfileReader::LoadInventories(data);
    TakeIntoFreeSlots(heldBefore);
    if (has("DailyTasks")) *questsDict = data.ValueObjectDict("DailyTasks");
    if (has("UnreadMessages")) *unreadMessages = data.ValueInt("UnreadMessages", *unreadMessages);
    if (has(NOTIFICATIONS_JSON_OBJECT_NAME)) *notificationsList = data.ValueObjectList(NOTIFICATIONS_JSON_OBJECT_NAME);
    if (has("SpecialMarketOffers")) *SpecialMarketOffersList = data.ValueObjectList("SpecialMarketOffers");
    if (data.Contains("Ads")) ProfileReader::LoadAdsParametersFromDic(data.Value("Ads"));
    if (has("NickEntered")) *nickEntered = data.ValueBool("NickEntered", *nickEntered);
    *nickRejected = data.ValueBool("NickRejected", *nickRejected);
    *daysInARow = data.ValueInt("DaysInARow", *daysInARow);
    *ratedForBonus = data.ValueBool("RatedForBonus", *ratedForBonus);
    *isGameRated = data.ValueBool("IsGameRated", *isGameRated);
    *nextDayServerTime = UnixSecond(data.ValueDouble("NextDayServerTime", nextDayServerTime->seconds));
    *dailyBonusDay = data.ValueInt("DailyBattleBonus/day", *dailyBonusDay);
    *dailyBonusMissed = data.ValueInt("DailyBattleBonus/missed", *dailyBonusMissed);
    *dailyBonusIsAvailable = data.ValueBool("DailyBattleBonus/isAvailable", *dailyBonusIsAvailable);
    *goldKitAwardVal = data.ValueInt("GoldKitAwardVal", *goldKitAwardVal);
    *goldKitAwardIsObtained = data.ValueBool("GoldKitAwardIsObtained", *goldKitAwardIsObtained);
    *lastLevelUpAward = data.ValueInt("LastLevelUpAward", *lastLevelUpAward);
    const auto readLimit = [&](const char* key, const PerApp<bool>& limit) {
        if (has(key)) *limit = data.ValueBool(key, *limit);
    };
    readLimit("IsGoldDiscountLimitReached", IsGoldDiscountLimitReached);
    readLimit("IsSilverDiscountLimitReached", IsSilverDiscountLimitReached);
    readLimit("IsVipDiscountLimitReached", IsVIPDiscountLimitReached);

    if (!isChanged) return;
    NotifyAboutChanges(data.Contains("Tanks") || data.Contains("CurrentTank") || data.Contains("DoubleExpTanks"));
}

// The level is computed before the events, so that listeners read the new one. The money event
// goes out whatever has changed, whereas ProfileInfoLoadedFromServer needs a hangar that is ready.
void ProfileInfo::NotifyAboutChanges(bool vehiclesChanged) {
    ComputeLevel();
    Dispatcher::Send(EventId::ProfileMoneyChange, EventInfo_II(*gold, *silver));
    if (vehiclesChanged) Dispatcher::Send(EventId::ShopInfoLoadedFromServer);
    if (HangarController::IsReady()) Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
}

} // namespace game
