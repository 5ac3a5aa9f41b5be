/*
 * Reports a battle to the server as a queue of numbered events and fetches its verdict.
 * StartBattle's answer brings the battle's id; Queue stores events as finished JSON, and OnFrame
 * sends them in batches until an answer confirms them. EndBattle adds the last event, keeps the
 * queue on the device and waits for the result. If the wait is given up, an end that wasn't
 * refused is still sent, after a restart through GoOnWithLastRun, and a new start waits behind it.
 * ForgetBattle raises battleNumber, which voids late answers.
 */
#include "game/net/server/BattleServer.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/flow/NewbieProtection.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// Keys of the wire that tell of the realtime service.
constexpr const char* REALTIME_VERSION_KEY = "realtimeVersion";
constexpr const char* REALTIME_TIME_KEY = "timeInBattleRealtime";
constexpr const char* REALTIME_DISCONNECT_KEY = "isRealtimeDisconnect";

/// In the preferences: the end of this account's last battle, and all that the server has not answered before it.
std::string OwedEndKey() { return "OwedBattleEnd_" + ProfileInfo::AppGuid(); }
// GoOnWithLastRun takes None as nothing owed.
Value OwedEnd() { return ReadJson(Prefs::Text(OwedEndKey())).value; }

/// This game may have started before they were changed.
void TakeTerms(const JsonPrefs& reply) {
    *GameData::hastenPrice = reply.ValueInt("options/hastenPrice", *GameData::hastenPrice);
    *GameData::battleDuration = reply.ValueFloat("options/battleDuration", *GameData::battleDuration);
    *GameData::prolongTimeAddition = reply.ValueFloat("options/prolongTimeAddition", *GameData::prolongTimeAddition);
}

std::string NowText() { return std::to_string(GameData::CurrentTimeStamp().Whole()); }

// `key` is the name on the wire, `counter` the one in BattleStatisticsManager::BattleStats. A
// misspelt counter goes unnoticed, as CollectStats sends 0 for a name it can't find.
struct StatRow {
    const char* key;
    const char* counter;
};

// clang-format off
constexpr StatRow STATS[] = {
    {"shoots",                  "Shoots"},
    {"shootsSaclos",            "Shoots_SACLOS"},
    {"shootsIrcm",              "Shoots_IRCM"},
    {"shootsAtgw",              "Shoots_ATGW"},
    {"shootsAgs",               "Shoots_AGS"},
    {"shootsMachinegun",        "Shoots_MachineGun"},
    {"shootsDrone",             "Shoots_Drone"},
    {"hits",                    "Hits"},
    {"hitsAOE",                 "Hits_AOE"},
    {"hitsSaclos",              "Hits_SACLOS"},
    {"hitsAtgw",                "Hits_ATGW"},
    {"hitsAgs",                 "Hits_AGS"},
    {"hitsMachinegun",          "Hits_MachineGun"},
    {"hitsDrone",               "Hits_Drone"},
    {"hitsLandmine",            "Hits_Landmine"},
    {"takenHits",               "TakenHits"},
    {"takenHitsSaclos",         "TakenHits_SACLOS"},
    {"takenHitsAtgw",           "TakenHits_ATGW"},
    {"takenHitsAgs",            "TakenHits_AGS"},
    {"takenHitsMachinegun",     "TakenHits_MachineGun"},
    {"takenHitsDrone",          "TakenHits_Drone"},
    {"takenHitsLandmine",       "TakenHits_Landmine"},
    {"givenDamage",             "GivenDamage"},
    {"takenDamage",             "TakenDamage"},
    {"givenDamageSaclos",       "GivenDamage_SACLOS"},
    {"givenDamageAOE",          "GivenDamage_AOE"},
    {"givenDamageAtgw",         "GivenDamage_ATGW"},
    {"givenDamageAgs",          "GivenDamage_AGS"},
    {"givenDamageMachinegun",   "GivenDamage_MachineGun"},
    {"givenDamageDrone",        "GivenDamage_Drone"},
    {"givenDamageLandmine",     "GivenDamage_Landmine"},
    {"takenDamageSaclos",       "TakenDamage_SACLOS"},
    {"takenDamageAtgw",         "TakenDamage_ATGW"},
    {"takenDamageAgs",          "TakenDamage_AGS"},
    {"takenDamageMachinegun",   "TakenDamage_MachineGun"},
    {"takenDamageDrone",        "TakenDamage_Drone"},
    {"droneActivations",        "Drone_Activations"},
    {"aoeAllHitsDistance",      "AOE_AllHitsDistance"},
    {"landMineAllHitsDistance", "LandMine_AllHitsDistance"},
    {"droneAllHitsDistance",    "Drone_AllHitsDistance"},
    {"takenDamageLandmine",     "TakenDamage_Landmine"},
};
// clang-format on

} // namespace

// Lives on the HTTP manager's object and is added there on first use, so even a mere question such
// as IsWaitingForBattleEnd may create it.
BattleServer& BattleServer::Instance() { return Http::Manager::Instance().Object().GetOrAdd<BattleServer>(); }
bool BattleServer::IsWaitingForBattleEnd() { return Instance().isWaitingForEnd; }

void BattleServer::OnCreated() { Dispatcher::Subscribe(EventId::ItemTaken, On<&BattleServer::OnItemTaken>(this)); }
void BattleServer::OnDestroyed() { tracking.Stop(); }

// Clears the way for a new battle. A wait still open ends as failed, so that its caller gets an
// answer. An end the server hasn't answered keeps its id, events and number, and StartBattle will
// queue up behind it.
void BattleServer::PrepareToBattle() {
    if (isWaitingForEnd) FinishBattle(false);
    startRequest = nullptr;
    options = {};
    if (!isEndQueued) ForgetBattle(); // else it goes on until the server has answered
}

Value::Table BattleServer::DescribeStart(const Start& start) const {
    const RoomInfo& room = Rooms::Room();
    // A property the room lacks goes out as 0, so the keys for map, level and mode are there in
    // any case.
    const auto property = [&](const char* key) {
        const Value& value = room.properties[key];
        return value.IsNone() ? Value(0) : value;
    };
    Value::Table player{{"teamId", GameManager::MatchedTeam()},
                        {"isVip", ProfileInfo::IsPlayerVIP()},
                        {"isNewbie", NewbieProtection::IsNewbie()},
                        {"level", ProfileInfo::Level()}};
    using Parameter = VehicleInfo::VehicleParameter;
    constexpr std::pair<const char*, Parameter> PARAMETERS[] = {
        {"armor", Parameter::Armor},
        {"damage", Parameter::Damage},
        {"rocketDamage", Parameter::RocketDamage},
        {"rof", Parameter::RoF},
        {"ircmRof", Parameter::IRCMRoF},
        {"speed", Parameter::Speed},
        {"turretRotationSpeed", Parameter::TurretRotationSpeed}};
    for (const auto& [key, parameter] : PARAMETERS) {
        // A parameter the start doesn't carry is sent as zero; the values travel as text.
        const auto value = start.parameters.find(parameter);
        player[key] = fmt::format("{}", value == start.parameters.end() ? 0.f : value->second);
    }
    player["WeaponType"] = start.weaponType;
    Value::Table consumables;
    // The id has to be text to serve as a key, and the count is sent as text too: 3 pieces of id
    // 12 give "12": "3".
    for (const auto& [id, count] : start.consumables) consumables[std::to_string(id)] = std::to_string(count);
    return Value::Table{{"tank", start.vehicle ? start.vehicle->ToDictionary() : Value::Table()},
                        {"room", Value::Table{{"name", room.name},
                                              {"maxPlayers", room.maxPlayers},
                                              {"isOpen", room.isOpen},
                                              {"isVisible", room.isVisible},
                                              {"summary", room.ToText()}}},
                        {"map", NameOf(static_cast<GameManager::MapId>(property("mp").AsInt()))},
                        {"mapId", property("mp")},
                        {"player", std::move(player)},
                        {"level", property("lv")},
                        {"mode", property("gm")},
                        {"fuel", *ProfileInfo::FuelRequired},
                        {REALTIME_VERSION_KEY, "1"},
                        {"protocolVersion", GameManager::NetworkRoomVersion()},
                        {"isCreateRoom", start.isCreateRoom},
                        {"consumablesInBattle", std::move(consumables)},
                        {"timeStarted", start.roomWasFulled ? 0 : -1},
                        {"ping", Rooms::Ping()}};
}

void BattleServer::StartBattle(const Start& start, Callback<bool> finished) {
    // The last battle's end goes first, since id, events and counter have room for one battle
    // only. The callback looks at isEndQueued and not at the bool it gets: a refused end reports
    // false but is forgotten, so the start may go ahead, while a wait given up leaves the end
    // queued and the start fails.
    if (isEndQueued) {
        isEndMeant = false; // he is told of the start that fails
        return AwaitEnd(With(
            this, [this, start, finished](bool) { isEndQueued ? finished(false) : StartBattle(start, finished); }));
    }
    result = {}; // the last battle's may have come while the map was loading
    // With a full room the request itself says timeStarted 0 and StartTimer has nothing to add.
    // Otherwise it says -1, and StartTimer queues the begin event later.
    isBattleBegin = start.roomWasFulled;
    startRequest = Http::Manager::CreateRequest("/battle/start");
    startRequest->Form.Add("timestamp", NowText());
    startRequest->Form.Add("json", WriteJson(DescribeStart(start)));
    startRequest->Form.Add("terms", GameData::Terms({"Maps"})); // the fuel
    Http::Manager::StartAsyncRequest(startRequest,
                                     With(this,
                                          [this, finished, number = battleNumber](const Http::Response& reply) {
                                              // The battle was forgotten while the request was
                                              // under way, for example by TakeBackStart; its
                                              // answer must not set the id of whatever came after.
                                              if (number != battleNumber) return;
                                              // An answer without an id gives -1. OnFrame sends
                                              // nothing below 1, so events only gather.
                                              battleId = reply.Prefs().ValueInt("battleId", -1);
                                              botNames = BotNames(reply.Prefs());
                                              // Without this group `options` stays as
                                              // PrepareToBattle left it, with `loaded` false.
                                              if (reply.Prefs().Contains("options")) {
                                                  const Value& bonuses = reply.Prefs().Value("options/BonusDispatcher");
                                                  options = {true, Http::BonusDispatcher::Read(JsonPrefs(bonuses)),
                                                             reply.Prefs().ValueInt("options/mostStake", INT32_MAX)};
                                                  TakeTerms(reply.Prefs());
                                              }
                                              tracking.Start();
                                              finished(true);
                                              // ForgetBattle doesn't touch this timer and it
                                              // stands still without an id, so a value left from
                                              // the last battle would otherwise decide when the
                                              // first batch goes.
                                              untilNextBatch = SEND_INTERVAL;
                                          }),
                                     With(this, [this, finished, number = battleNumber](const Http::Response& reply) {
                                         if (number != battleNumber) return;
                                         // Set before `finished` runs, so that the callback can
                                         // already find the reason.
                                         if (reply.ServerError() == Http::Error::ShopPriceChanged)
                                             Ref(BattleConnectManager::Instance())->reasonKey = "serverErrCode_3001";
                                         finished(false);
                                     }));
}

void BattleServer::TakeBackStart() {
    endFinished = {}; // of a start that still waits for the last battle's end
    // After PrepareToBattle this is null until a request is really made. A start still waiting for
    // the last battle's end therefore skips the block, and that end is not forgotten along with
    // it.
    if (startRequest) {
        startRequest->CountAsMissed();
        tracking.Stop();
        ForgetBattle(); // there is nothing to report
    }
    PrepareToBattle();
}

void BattleServer::StartTimer(int secondsFromStart) {
    // The exchange marks the battle as begun and tells whether it already was, so repeated calls
    // queue the event once. After a start with a full room they queue nothing.
    if (!std::exchange(isBattleBegin, true)) Queue("/battle/begin", {{"timeStarted", secondsFromStart}});
}

void BattleServer::Kill(int victimId, int experience) {
    // Kills in the tutorial are not reported; OnItemTaken keeps the same rule.
    if (ProfileInfo::IsBattleTutorial()) return;
    Queue("/battle/kill", {{"victimId", victimId}, {"experience", experience}});
}

void BattleServer::Death(int killerId) { Queue("/battle/death", {{"killerId", killerId}}); }
void BattleServer::UseConsumable(int consumableId) { Queue("/battle/useConsumable", {{"consumableId", consumableId}}); }
void BattleServer::BuyRespawnBonus(BonusType type, int gold) {
    Queue("/battle/buyBonus", {{"type", NameOf(type)}, {"price", Price::Gold(gold).ToDictionary()}});
}
void BattleServer::BuyGameProlongation(int gold) {
    // TakeTerms may have replaced this duration with the one in the start's answer, so it has to
    // be read at the time of the purchase.
    Queue("/battle/buyProlongation",
          {{"duration", *GameData::prolongTimeAddition}, {"price", Price::Gold(gold).ToDictionary()}});
}
void BattleServer::BuyHastenRespawn() { Queue("/battle/buyHastenRespawn", {}); }

void BattleServer::WinGoldRush(int stake) {
    // Takes the same path as an item picked up, with the stake as its amount and isWon to mark the
    // win.
    Queue("/battle/takeItem", {{"item", NameOf(BonusType::GoldRush)}, {"amount", stake}, {"isWon", true}});
}

void BattleServer::OnItemTaken(EventId, const EventInfo* info) {
    const auto& taken = As<EventInfo_III>(info);
    // int3 is the player who took the item, int1 the bonus type and int2 the amount. Only this
    // player's own items are reported.
    if (ProfileInfo::IsBattleTutorial() || taken.int3 != BattleController::MyPlayerId()) return;
    Queue("/battle/takeItem", {{"item", NameOf(static_cast<BonusType>(taken.int1))}, {"amount", taken.int2}});
}

Value::Table BattleServer::CollectStats() {
    const auto count = [](const char* counter) {
        // Looked up with find, so that a counter not yet raised reads as 0 without being added to
        // the statistics.
        const auto entry = BattleStatisticsManager::BattleStats->find(counter);
        return entry == BattleStatisticsManager::BattleStats->end() ? 0 : entry->second;
    };
    const VehicleController* vehicle = BattleController::MyVehicle();
    // Without a vehicle the "Mileage" counter stands in for its odometer.
    Value::Table stats{{"odometer", vehicle ? Value(vehicle->Odometer()) : Value(count("Mileage"))}};
    for (const auto& [key, counter] : STATS) stats[key] = count(counter);
    stats["clientArmor "] = vehicle ? vehicle->Armor() : 0; // with the blank: the server knows it so
    return stats;
}

// The text is made once, when the event happens, so a repeat carries the same stats, times and
// eventId as the first try. The common keys are written over `data`, which therefore must not use
// them for anything else. Nothing is taken in after the end, which keeps the end last in the
// queue.
void BattleServer::Queue(const char* path, Value::Table data) {
    if (isEndQueued) return;
    data["stats"] = CollectStats();
    data["ping"] = Rooms::Ping();
    data["timestamp"] = GameData::CurrentTimeStamp().Whole();
    data["timeInBattle"] = Truncate(BattleController::TimeInBattleEngine());
    data[REALTIME_TIME_KEY] = Truncate(BattleController::TimeInBattleNetwork());
    data["path"] = path;
    data["eventId"] = eventsCounter++;
    events.push_back(WriteJson(data));
}

void BattleServer::OnFrame() {
    // There is no battle, or its start has no answer yet. The wait for an end isn't timed then
    // either.
    if (battleId < 1) return;
    // The time is added only while somebody waits. GiveUpWaiting clears the flag, so this happens
    // once for each wait.
    if (isWaitingForEnd && (endWaitedFor += Time::UnscaledDelta()) > LONGEST_WAIT_FOR_END) GiveUpWaiting();
    untilNextBatch -= Time::UnscaledDelta();
    // The end also goes beside a batch whose answer may be lost, or only slow: what both tell counts once.
    const bool isLineFree = openBatches == 0 || isWaitingForEnd;
    if (untilNextBatch < 0 && isLineFree && !events.empty()) SendBatch();
}

// Sends the whole queue, even events that a batch still open already carries, since only a good
// answer removes them. A lost answer thus costs a repeat and no event.
void BattleServer::SendBatch() {
    ++openBatches;
    untilNextBatch = isWaitingForEnd ? END_INTERVAL : SEND_INTERVAL;
    const auto request = Http::Manager::CreateRequest("/battle/events");
    if (!isEndQueued) request->longestWait = SEND_INTERVAL; // a lost answer doesn't hold back later events for long
    request->Form.Add("timestamp", NowText());
    request->Form.Add("battleId", std::to_string(battleId));
    for (const std::string& event : events) request->Form.Add("events[]", event);
    // Drops answers that belong to a forgotten battle. ForgetBattle has set openBatches to 0, and
    // an old answer would count it below that and could remove events of the next battle.
    const auto ifCurrent = [this, number = battleNumber](auto answer) {
        return With(this, [this, number, answer](const Http::Response& reply) {
            if (number == battleNumber) answer(reply);
        });
    };
    // Both values are taken at sending, because more events may be queued before the answer comes.
    // A batch sent before the end was queued must not close the battle.
    const auto sent = [this, next = eventsCounter, hasEnd = isEndQueued](const Http::Response& reply) {
        OnBatchSent(reply, next, hasEnd);
    };
    Http::Manager::StartAsyncRequest(request, ifCurrent(sent),
                                     ifCurrent([this](const Http::Response& reply) { OnBatchFailed(reply); }));
}

// The oldest event held has the number eventsCounter minus the queue's size. With a counter of 7
// and 4 events held, these are 3 to 6; the answer to a batch sent when the counter was 5 removes 3
// and 4 and leaves 5 and 6. When two batches overlap, the later answer finds the shared events
// gone and removes no more than its own.
void BattleServer::OnBatchSent(const Http::Response& reply, int nextEvent, bool hasEnd) {
    --openBatches;
    while (eventsCounter - std::ssize(events) < nextEvent) events.pop_front();
    if (!hasEnd) return;
    // The order matters: FinishBattle may run a start that was waiting, which must find
    // isEndQueued cleared, and a callback that reads `result` must find it filled.
    ForgetBattle();
    result = Http::BattleResult::Read(reply.Prefs());
    FinishBattle(true);
}

void BattleServer::OnBatchFailed(const Http::Response& reply) {
    --openBatches;
    // Replaces the interval SendBatch set, so a failure has its own pause before the next try.
    untilNextBatch = RETRY_INTERVAL;
    // Before the end is queued, failures cost no retries. Afterwards, were RETRIES 2, the first
    // two failures would return here and the third go on. The count then stays below zero, so
    // later failures go on as well.
    if (!isEndQueued || --retriesLeft >= 0) return;
    // His reward is not given up as long as only the line or the server is at fault.
    if (reply.IsRefusal() && reply.ServerError() != Http::Error::InternalServerError) ForgetBattle();
    // Unless it was refused, the end is still queued here, and OnFrame goes on sending it after
    // the wait is over.
    if (isWaitingForEnd) GiveUpWaiting();
}

/// The player goes home; the end is sent on behind his back.
void BattleServer::GiveUpWaiting() {
    Log::Error("Battle result load failed!");
    // Read before FinishBattle, whose callback may begin something that changes isEndMeant.
    const bool mustTell = isEndMeant;
    FinishBattle(false);
    if (mustTell) MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("NetworkDisconnect"));
}

void BattleServer::FinishBattle(bool succeeded) {
    isWaitingForEnd = false;
    // The callback is taken out before it runs, since it may call StartBattle, which can store a
    // new one through AwaitEnd. Clearing it afterwards would lose that one.
    std::exchange(endFinished, {})(succeeded);
}

// Without an open battle it does nothing, and `finished` is not called. Otherwise `finished` gets
// true once the server's result is there, and false if the wait is given up or broken off by
// PrepareToBattle.
void BattleServer::EndBattle(const std::string& disconnectCause, Callback<bool> finished) {
    if (!IsBattleOpen()) return;
    tracking.Stop();
    const auto& stats = *BattleStatisticsManager::BattleStats;
    const auto count = [&](const char* counter) { return stats.contains(counter) ? stats.find(counter)->second : 0; };
    Value::Table data{{"place", *StatTable::MyVehicleRank},
                      {"isProperBattleEnd", count("ProperEndBattle")},
                      {REALTIME_DISCONNECT_KEY, count(BattleStatisticsManager::NETWORK_DISCONNECT)},
                      {"isEnoughPlayers", *StatTable::IsEnoughPlayers},
                      {"disconnectCause", disconnectCause},
                      {"controllerStats", tracking.Stats()}};
    if (GameData::IsTeamMode()) {
        data["myTeamScore"] = ScoreCounter::FriendTeamScore();
        data["enemyTeamScore"] = ScoreCounter::EnemyTeamScore();
    }
    // Tells a battle that was played out or left on purpose from one that was cut off. Only for
    // the former does GiveUpWaiting show the player a message.
    isEndMeant = count("ProperEndBattle") == 1 || disconnectCause == BattleConnectManager::NORMAL_DISCONNECT_CAUSE;
    Queue("/battle/end", std::move(data));
    // Set after Queue, which would turn the end away otherwise, and before the wait. KeepEnd comes
    // after both, so that the stored list includes the end.
    isEndQueued = true;
    KeepEnd();
    AwaitEnd(std::move(finished));
}

// StartBattle uses this too, for an end already queued; the new callback takes the place of the
// old. The negative timer lets the next OnFrame send without delay, even beside an open batch.
void BattleServer::AwaitEnd(Callback<bool> finished) {
    isWaitingForEnd = true;
    endWaitedFor = 0;
    endFinished = std::move(finished);
    untilNextBatch = -1;
}

// Stores the id with all unanswered events, each still in its JSON text. The flush is there so
// that the end outlasts a game closed right afterwards. If storing fails, only an error line is
// written and sending goes on.
void BattleServer::KeepEnd() const {
    const Value::Table owed{{"battleId", battleId}, {"events", Value::List(events.begin(), events.end())}};
    if (Prefs::SetText(OwedEndKey(), WriteJson(owed)) != PrefsStatus::Ok || !Prefs::Flush())
        Log::Error("The battle's end can't be kept on the device");
}

// The one place where a battle's state is dropped. The stored copy goes only if an end was queued,
// since nothing is stored before that. The new number makes answers still under way void, which is
// what allows openBatches to start again from 0.
void BattleServer::ForgetBattle() {
    if (std::exchange(isEndQueued, false)) {
        Prefs::Delete(OwedEndKey());
        Prefs::Flush();
    }
    ++battleNumber;
    battleId = -1;
    eventsCounter = 0;
    events.clear();
    openBatches = 0;
    retriesLeft = RETRIES;
}

// Only looks; the stored end stays until ForgetBattle deletes it.
int BattleServer::OwedByLastRun() { return OwedEnd()["battleId"].AsInt(); }

// Takes up the stored end as if it had just been queued, but with nobody waiting, so the player
// sees nothing of it. An end already queued in this run has precedence. StartBattle finds
// isEndQueued set and waits for this one first.
void BattleServer::GoOnWithLastRun() {
    const Value owed = OwedEnd();
    if (owed.IsNone() || isEndQueued) return;
    battleId = owed["battleId"].AsInt();
    for (const Value& event : owed["events"].AsList()) events.push_back(event.AsText());
    // Makes the oldest event count as number 0 for OnBatchSent: with 3 events the counter is 3,
    // and the answer to a batch of all three empties the queue. The eventIds inside the texts stay
    // as they were first sent.
    eventsCounter = static_cast<int>(events.size());
    isEndQueued = true;
    untilNextBatch = -1;
}

} // namespace game
