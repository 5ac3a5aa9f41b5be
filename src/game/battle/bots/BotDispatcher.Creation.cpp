/*
 * Creates one bot, from the choice of its character to the event that announces it.
 * CreateBotForCurrentProject picks the behaviour and starts CreateBot, which chooses a vehicle,
 * allocates a view id and enters the player id in `arriving`. Compose then fills the TankData and
 * Announce publishes it. CreateBot goes on waiting until OnNewVehConnected takes the id out of
 * `arriving`, or gives up after LONGEST_ARRIVAL. In team mode behaviours come from `botsStack`
 * first, then from `forTeamList`, and are drawn at random when both are empty.
 */
#include "game/battle/bots/BotDispatcher.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotRobotAndEquipment.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/NewbieProtection.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/core/MiscTools.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/UserVehicle.h"
#include "game/net/server/BattleServer.h"
#include "game/tools/dev/SpecialDebugSettingsWrapper.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

constexpr double TUTORIAL_BOT_LIFETIME = 100000; // seconds
constexpr double LONGEST_ARRIVAL = 5;            // seconds from the announcement until a bot is given up

} // namespace

BotBehaviours BotDispatcher::SelectRandomBotType() {
    if (botTypePriorities->empty()) return BotBehaviours::Target;
    std::vector<BotBehaviours> behaviours;
    std::vector<int> weights;
    // The two vectors run in parallel: a weight and its behaviour share one index.
    for (const auto& [behaviour, weight] : *botTypePriorities) {
        behaviours.push_back(behaviour);
        weights.push_back(weight);
    }
    return MiscTools::GetRandomFromSeveral<BotBehaviours>(weights, behaviours, 1)[0];
}

void BotDispatcher::GenerateBotsBehavioursForTeam() {
    if (!GameData::IsTeamMode()) return;
    // Half of the most bots, rounded up, because two bots share an entry: 5 gives (5 + 1) / 2 = 3
    // entries, a negative count none.
    forTeamList.resize(static_cast<std::size_t>(std::max(*GameData::maxBotCount + 1, 0) / 2));
    std::ranges::generate(forTeamList, SelectRandomBotType);
}

BotBehaviours BotDispatcher::ChooseBehaviour() {
    if (!GameData::IsTeamMode()) return SelectRandomBotType();
    std::vector<BotBehaviours>& stack = botsStack[MatchMaker::SmallerTeam()];
    // RemoveBot pushes the behaviour of a removed bot, so the newcomer takes over from the one
    // that left this team last.
    if (!stack.empty()) {
        const BotBehaviours top = stack.back();
        stack.pop_back();
        return top;
    }
    // Two bots in a row get the same entry. With 3 entries, 0 or 1 bots present lead to entry 0, 2
    // or 3 to entry 1, and 6 start again at entry 0.
    return forTeamList.empty() ? SelectRandomBotType() : forTeamList[allBots.size() / 2 % forTeamList.size()];
}

BotName BotDispatcher::ChooseName() {
    std::optional<BotName> name;
    // The lessons skip the server's names. The dummy names, loaded by StartFilling, serve there
    // and whenever the server's list yields nothing.
    if (!ProfileInfo::IsBattleTutorial()) name = BattleServer::Instance().botNames.GetName(true);
    if (!name) name = tutorialBotNames.GetName(true);
    return name.value_or(BotName{"Bot", "xx"});
}

int BotDispatcher::GetAveragePlayerLevel() {
    int sum = 0;
    int count = 0;
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (!vehicle || vehicle->IsBot()) continue;
        sum = WrapAdd(sum, vehicle->data->playerLevel);
        ++count;
    }
    // Players of levels 3, 4 and 6 give 13 / 3, so the bot gets level 4.
    return Nearest(Ratio(sum, count));
}

Task<> BotDispatcher::CreateBotForCurrentProject() {
    const SpecialDebugSettingsWrapper* switches = SpecialDebugSettingsWrapper::Instance();
    if (switches && switches->IsBotCreatingBlocked()) co_return;
    const bool isTutorial = ProfileInfo::IsBattleTutorial();
    const BotBehaviours behaviour = isTutorial ? BotBehaviours::Tutorial : ChooseBehaviour();
    const bool randomEquipment = !isTutorial && !NewbieProtection::IsNewbie();
    const auto creation = StartTask(CreateBot(behaviour, randomEquipment));
    co_yield Until(creation);
}

Task<> BotDispatcher::CreateBot(BotBehaviours botBehaviour, bool randomEquipment) {
    const std::shared_ptr<VehicleInfo> info = ChooseVehicle();
    if (!info || !BattleConnectManager::IsMasterClient()) co_return;
    const int botViewId = Rooms::AllocateRoomViewId();
    const int playerId = botViewId + DEFAULT_BOT_ID;
    arriving.push_back(playerId); // it holds its place from now on
    co_yield NextFrame;

    // Mastership may have passed to another client during the frame just waited, so it is asked
    // again before anything is published.
    if (BattleConnectManager::IsMasterClient() && Compose(botViewId, *info, botBehaviour, randomEquipment)) {
        const double givenUpAt = Time::Now() + LONGEST_ARRIVAL;
        while (std::ranges::count(arriving, playerId) > 0 && Time::Now() < givenUpAt) co_yield NextFrame;
    }
    // Does nothing for a bot that has joined. After a failed Compose or a timeout it frees the
    // place that CountFreePlaces reserves for the id.
    std::erase(arriving, playerId);
}

bool BotDispatcher::Compose(int botViewId, const VehicleInfo& info, BotBehaviours botBehaviour, bool randomEquipment) {
    const UserVehicle vehicle(info.Id(), nullptr, UsualWeaponTypes::None);
    const BotBehaviours modulesOf = ProfileInfo::IsBattleTutorial() ? BotBehaviours::Tutorial : botBehaviour;
    TankData data(BotEquipment::DrawParameters(vehicle, modulesOf, BotEquipment::MyModulesPercent()));
    // View id 12 gives player id 912 and profile id -912.
    data.playerId = botViewId + DEFAULT_BOT_ID;
    data.profileId = -data.playerId;
    data.playerLevel = GetAveragePlayerLevel();
    data.takenDamageRatio = 1;
    data.country = "xx"; // so that it claims no team for its country
    data.teamId = MatchMaker::GetTeamForNewPlayer(data);
    if (data.teamId < 0) return false;
    data.hideMyFlag = GameData::IsTeamMode();
    const BotName name = ChooseName();
    data.playerName = name.Name;
    // Set only after GetTeamForNewPlayer has seen the neutral country above; moving it up would
    // let the drawn country take part in the choice of team.
    data.country = name.Country;

    if (randomEquipment) BotEquipment::Equip(data, botBehaviour);
    Announce(botViewId, info, data, botBehaviour);
    return true;
}

void BotDispatcher::Announce(int botViewId, const VehicleInfo& vehicle, const TankData& data,
                             BotBehaviours behaviour) const {
    // Outside the lessons the draw spreads the ends of bots that come together: a setting of 300
    // gives 270 to 300. The sum with NetworkTime below makes it a point in time.
    const double lifetime =
        ProfileInfo::IsBattleTutorial() ? TUTORIAL_BOT_LIFETIME : *GameData::botLifetime * Random::Range(0.9f, 1.0f);
    const SceneObject& point = SpawnPoints::Instance()->GetRandomPoint(data.teamId, true);
    // The values carry no keys, so their order is all that tells a reader which is which.
    const Value::List fields{
        vehicle.TemplateNameBot(), Value::Box(data), behaviour, Rooms::NetworkTime() + lifetime, vehicle.Id(),
        point.Position(),          point.Rotation()};
    BattleEvents::Announce(BattleEvent::BotSpawn,
                           {{BattleEvents::ViewIdKey(BattleEvent::BotSpawn), botViewId}, {"data", fields}});
}

} // namespace game
