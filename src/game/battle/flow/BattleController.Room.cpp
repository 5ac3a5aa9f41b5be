// What the room says: announced objects, and the properties of the room, its players and its bots.
#include "game/battle/flow/BattleController.h"

#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "engine/rooms/ViewIds.h"
#include "engine/text/Trim.h"
#include "engine/text/Utf8.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/InstantiationData.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/Required.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonNumbers.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// Bots, their items and bonuses are the master's, and take no player's id or view. Any other item is the sender's own.
bool MayAnnounce(BattleEvent event, const Value& content, const MessageInfo& message) {
    // Sender 0 is no player of the room, and is accepted only in an offline one.
    if (message.sender == 0) return Rooms::IsOffline();
    const int view = content[BattleEvents::ViewIdKey(event)].AsInt();
    if (event == BattleEvent::BattleItemSpawn) {
        // An item names its owner first in its data; if that is missing, the sender counts as
        // owner. A player's item must have both him as owner and a view of his own, so nobody can
        // place one in another's name.
        const int owner = content["data"][0].AsInt(message.sender);
        if (!BotDispatcher::IsBotId(owner)) return owner == message.sender && OwnerOfView(view) == message.sender;
    }
    // Only some announcements have a TankData here: a bonus has its position in this place, and
    // then there is no bot id to check.
    const auto* bot = content["data"][1].Unbox<TankData>();
    // wasMaster belongs to the message, so it still holds if another player has become master
    // since. The view must be made at run time and belong to no player.
    return message.wasMaster && IsMadeAtRunTime(view) && OwnerOfView(view) == 0 &&
           (!bot || BotDispatcher::IsBotId(bot->playerId));
}

void ApplyHealth(VehicleController& vehicle, const Value& value) {
    // Set before the event goes out, so that listeners who ask the vehicle find the new value.
    vehicle.SetArmor(value.AsInt());
    Dispatcher::Send(EventId::TankHealthChanged, EventInfo_II(vehicle.PlayerId(), value.AsInt()));
}

/// "Name, True": the name may have commas of its own.
void ApplySettings(VehicleController& vehicle, const Value& value) {
    constexpr int MAX_LENGTH = 80; // characters; labels shorten a name one character at a time
    const std::string_view text = Cut(value.AsText(), MAX_LENGTH);
    // The last comma divides, so "Ann, Lee, True" gives the name "Ann, Lee" and a hidden flag.
    // Text without a comma changes nothing.
    const std::size_t comma = text.rfind(',');
    if (comma == std::string_view::npos) return;
    vehicle.data->hideMyFlag = Trimmed(text.substr(comma + 1)) == "True";
    // The name is kept in two places, the vehicle's data and its scoreboard row, and both must
    // agree. The row is there because OnPlayerPropertiesChanged skips scoreboard properties
    // without one.
    vehicle.data->playerName = vehicle.Statistics()->playerName = text.substr(0, comma);
    Dispatcher::Send(EventId::FlagSettingsChanged, EventInfo_I(vehicle.PlayerId()));
}

// Only the owner's client takes the value; on the others the message has no effect.
void ApplyRegeneration(VehicleController& vehicle, const Value& value) {
    if (vehicle.IsMine()) vehicle.SetRegeneration(value.AsInt());
}

// One property that players and bots share: its key in the room and what to do with a new value.
// OnPlayerPropertiesChanged goes through the table in its written order.
struct PlayerProperty {
    std::string_view key;
    // Such a property needs the vehicle's statistics, and a change of it redraws the table.
    bool isOnScoreboard;
    // Called only with a vehicle that was found and a value that is not none, so the functions
    // need not test either.
    void (*apply)(VehicleController& vehicle, const Value& value);
};

/// The most armour before the health, which it limits.
// clang-format off
constexpr PlayerProperty PLAYER_PROPERTIES[] = {
    {PlayerKey::MAX_ARMOR,          false, [](VehicleController& to, const Value& v) { to.SetMaxArmor(v.AsInt()); }},
    {PlayerKey::HEALTH,             false, ApplyHealth},
    {PlayerKey::ATTACK,             false, [](VehicleController& to, const Value& v) { to.data->attack = v.AsInt(); }},
    {PlayerKey::ROCKET_ATTACK,      false, [](VehicleController& to, const Value& v) { to.data->rocketAttack = v.AsInt(); }},
    {PlayerKey::SPEED,              false, [](VehicleController& to, const Value& v) { to.SetMaxSpeedPure(v.AsFloat()); }},
    {PlayerKey::ROF,                false, [](VehicleController& to, const Value& v) { to.SetROF(v.AsFloat()); }},
    {PlayerKey::IRCM_ROF,           false, [](VehicleController& to, const Value& v) { to.SetIRCMROF(v.AsFloat()); }},
    {PlayerKey::SETTINGS,           true,  ApplySettings},
    {PlayerKey::REGENERATION,       false, ApplyRegeneration},
    {PlayerKey::SHIELD,             false, [](VehicleController& to, const Value& v) { to.SetShield(v.AsInt()); }},
    {PlayerKey::TAKEN_DAMAGE_RATIO, false, [](VehicleController& to, const Value& v) { to.SetTakenDamageRatio(v.AsFloat()); }},
};
// clang-format on

/// Files "btsc905" under bot 905 as "sc".
void CollectBotProperty(std::string_view key, const Value& value, OrderedMap<int, Value::Table>& bots) {
    // The caller has made sure that the key starts with this prefix.
    key.remove_prefix(std::string_view(RoomKey::BOT_PREFIX).size());
    // Without a digit the search gives npos, on which substr would throw. The size gives an empty
    // id instead.
    const std::size_t digit = std::min(key.find_first_of("0123456789"), key.size());
    const auto id = ParseInteger(key.substr(digit));
    // The range is tested before the cast, as a number too large for an int could otherwise wrap
    // into the id of a bot.
    if (!id || !std::in_range<int>(*id) || !BotDispatcher::IsBotId(static_cast<int>(*id)))
        return Log::Error("Incorrect bot playedId");
    bots[static_cast<int>(*id)][key.substr(0, digit)] = value;
}

} // namespace

// Takes the three kinds of announcement, for bots, bonuses and items. Each is checked by
// MayAnnounce before anything is created from it.
void BattleController::OnNetworkEvent(std::uint8_t code, const Value& content, const MessageInfo& message) {
    const auto event = static_cast<BattleEvent>(code);
    // Other codes are left alone without a warning. The comparison relies on the three events
    // standing next to each other in the enumeration.
    if (event < BattleEvent::BotSpawn || event > BattleEvent::BattleItemSpawn) return;
    if (!MayAnnounce(event, content, message)) {
        return Log::Warning("BattleController: {} from player {} was refused", NameOf(event), message.sender);
    }
    const int viewId = Required<int>(content[BattleEvents::ViewIdKey(event)]);
    const Value& data = content["data"];
    if (event == BattleEvent::BotSpawn) {
        OnBotSpawn(viewId, data);
    } else if (event == BattleEvent::BonusSpawn) {
        BonusDispatcher::BonusSpawn(Required<std::string>(data[0]), Required<Vector3>(data[1]), viewId,
                                    Required<bool>(data[2]), Required<BonusInfo>(data[3]));
    } else {
        // An item may come without data of its own and then gets an empty list; the name, position
        // and rotation are required.
        BattleItemSpawn(Required<std::string>(content["templateName"]), Required<Vector3>(content["position"]),
                        Required<Quaternion>(content["rotation"]), viewId,
                        data.IsNone() ? Value::List() : Required<Value::List>(data));
    }
}

// The data is read by position, so the sender must keep to this order: 0 is a text, 1 the
// TankData, 2 the behaviour, 3 and 4 numbers for the payload, 5 the position and 6 the rotation.
void BattleController::OnBotSpawn(int viewId, const Value& data) {
    const auto bot = Required<TankData>(data[1]);
    const auto behaviour = Required<BotBehaviours>(data[2]);
    const auto payload =
        InstantiationDataBot::Create(bot, behaviour, Required<double>(data[3]), 0, Required<int>(data[4]));
    // The spawn runs as a task, so code after this call must not count on finding the vehicle
    // already there.
    StartTask(BotSpawnAsync(
        {Required<std::string>(data[0]), Required<Vector3>(data[5]), Required<Quaternion>(data[6]), viewId,
         payload->GetObjectArray(), Rooms::Current().isReplay},
        fmt::format("{}_{}_{} (bot)", GameFacts::CurrentVehicleTypeString(), bot.playerId, NameOf(behaviour))));
}

void BattleController::OnNetworkJoinedRoom() {
    myPlayerId = -1; // a reconnect may lead into another room, where his old id is somebody else's
    // Back in the room he was in before, he keeps his counters and the list of players whose time
    // ran out. In a room of another name both would belong to strangers.
    if (Rooms::Room().name != Ref(BattleConnectManager::Instance())->LastRoomName()) {
        ScoreCounter::ForgetRoom();
        if (auto* statistics = BattleStatisticsManager::Instance()) statistics->OutOfTimeVehicles.clear();
    }
    // What was set before he came is not announced as a change.
    const Value properties = Rooms::Room().properties;
    // All properties go through the same handler as later changes, so a newcomer ends up with the
    // same state as the others.
    OnNetworkCustomRoomPropertiesChanged(properties.AsTable());
}

void BattleController::OnNetworkCustomRoomPropertiesChanged(const Value::Table& changes) {
    if (!IsInstance()) return;
    // Bots' properties are gathered first and applied after the loop. Each bot then gets all of
    // its changes in one call, where the table puts the most armour before the health, whatever
    // order the keys came in.
    OrderedMap<int, Value::Table> bots;
    for (const auto& [key, value] : changes) {
        // A property without a value is passed over, so what was set from it before stays.
        if (value.IsNone()) continue;
        if (key == RoomKey::STAKE) {
            // Kept within 0 and MAX_AWARD whatever the room says: -5 becomes 0.
            GoldRush::SetTotalStake(std::clamp(value.AsInt(), 0, GoldRush::MAX_AWARD));
        } else if (key == RoomKey::GOLD_LEADER) {
            GoldRush::SetLeader(value.AsInt());
            RefreshStatTable();
        } else if (key == RoomKey::AWARD_PERMISSION) {
            GoldRush::SetAwardPermission(value.AsBool());
        } else if (key == RoomKey::LAST_MASTER) {
            Ref(BattleConnectManager::Instance())->LastMasterId = value.AsInt();
        } else if (key.starts_with(RoomKey::BOT_PREFIX)) {
            CollectBotProperty(key, value, bots);
        }
    }
    for (const auto& [id, properties] : bots) OnPlayerPropertiesChanged(id, properties);
    // Sent last, when the stake, the leader and the bots all have their new values.
    Dispatcher::Send(EventId::NetworkRoomCustomPropertiesChanged, EventInfo_SimpleEvent());
}

void BattleController::OnNetworkPlayerPropertiesChanged(const NetworkPlayer& player, const Value::Table& changes) {
    if (IsInstance()) OnPlayerPropertiesChanged(player.id, changes);
}

// Common path for players and bots. It walks its own tables and looks each key up in the changes,
// which fixes the order and ignores unknown keys. Changes for a vehicle that is not there are
// dropped.
void BattleController::OnPlayerPropertiesChanged(int playerId, const Value::Table& properties) {
    VehicleController* vehicle = FindVehicle(playerId);
    if (!vehicle) return;
    bool mustRefresh = false;
    for (const auto& [key, isOnScoreboard, apply] : PLAYER_PROPERTIES) {
        const auto entry = properties.find(key);
        if (entry == properties.end() || entry->second.IsNone() || (isOnScoreboard && !vehicle->Statistics())) continue;
        apply(*vehicle, entry->second);
        mustRefresh |= isOnScoreboard;
    }
    // Each entry pairs a key with a pointer to the field of the statistics that it fills, so a new
    // counter needs only a new entry.
    for (const auto& [key, value] : SCOREBOARD_COUNTERS) {
        const auto entry = properties.find(key);
        if (entry == properties.end() || entry->second.IsNone() || !vehicle->Statistics()) continue;
        (*vehicle->Statistics()).*value = entry->second.AsInt();
        mustRefresh = true;
    }
    // Runs after both loops, so that it sees the new values.
    ScoreCounter::Count(*vehicle);
    // The table is redrawn once at the end, however many of its values have changed.
    if (mustRefresh) RefreshStatTable();
}

void BattleController::ShowRoomInfo() { Log::Info("{}", Rooms::Room().ToText()); }

void BattleController::ShowRoomCountryInfo() {
    Log::Info("Room COUNTRY INFO:");
    // A room that names no countries gets the match maker's own list.
    for (const auto& country : MatchMaker::CountriesOf(Rooms::Room()).value_or(MatchMaker::Countries())) {
        Log::Info("{}", country.ToString());
    }
}

} // namespace game
