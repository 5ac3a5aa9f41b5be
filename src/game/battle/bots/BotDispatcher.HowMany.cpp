// How many bots a battle has: `minBotCount` of the server's options at once, then one after another,
// `minBotEngageDelay` to `maxBotEngageDelay` apart, up to `maxBotCount`. Together with the players never more than
// `maxPlayers`.
#include "game/battle/bots/BotDispatcher.h"

#include "engine/core/Time.h"
#include "engine/random/Random.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

bool IsMaster() { return BattleConnectManager::IsMasterClient(); }
bool AreBotsWanted() { return *GameData::isBotsEnabled && !ProfileInfo::IsBattleTutorial(); }

} // namespace

void BotDispatcher::StartFilling() {
    tutorialBotNames = BotNames::GetDummyNames();
    CheckIfBotsRequired(false);
    BotEnterRoutine();
}

int BotDispatcher::CountFreePlaces() const {
    const auto present =
        std::ranges::count_if(*BattleController::allVehicles, [](const auto& entry) { return Stays(entry.second); });
    const auto coming = std::ranges::count_if(arriving, [](int id) { return !BattleController::FindVehicle(id); });
    return *GameData::maxPlayers - static_cast<int>(present + coming) - MatchMaker::GetPlaceReserve(Rooms::Room());
}

/// Only while somebody is on his way: one who gives up never joins.
bool BotDispatcher::IsPlaceKept() {
    botGenerationDelayed = botGenerationDelayed && std::ranges::any_of(Rooms::Players(), [](const auto& player) {
                               return !BattleController::FindVehicle(player->id);
                           });
    return botGenerationDelayed;
}

void BotDispatcher::CheckIfBotsRequired(bool waitBeforeBotCreating) {
    if (filling.IsDone() && AreBotsWanted() && IsMaster()) filling = StartTask(Fill(waitBeforeBotCreating));
}

Task<> BotDispatcher::Fill(bool waitBeforeBotCreating) {
    if (CountFreePlaces() >= 0) {
        while (IsPlaceKept() && IsMaster()) co_yield NextFrame;
        if (waitBeforeBotCreating) co_yield NextFrame;
        // Players come and go meanwhile, so each bot is counted anew.
        for (int tries = *GameData::minBotCount; tries > 0; --tries) {
            co_yield NextPhysicsStep;
            if (!IsMaster()) co_return;
            if (CountFreePlaces() <= 0 || CountBots() >= *GameData::minBotCount || IsPlaceKept()) break;
            const auto creation = StartTask(CreateBotForCurrentProject());
            co_yield Until(creation);
        }
    }
    if (IsMaster()) RemoveUnnecessaryBots(-CountFreePlaces());
}

void BotDispatcher::BotEnterRoutine() { StartTask(LetBotsEnter()); }

Task<> BotDispatcher::LetBotsEnter() {
    co_yield NextPhysicsStep;
    if (!AreBotsWanted()) co_return;
    const auto drawNextEntry = [] {
        return Time::Now() + Random::Range(*GameData::minBotEngageDelay, *GameData::maxBotEngageDelay);
    };
    double nextEntry = drawNextEntry();
    while (IsMaster()) {
        while (!filling.IsDone()) co_yield NextFrame;
        if (IsMaster() && *GameData::isBotsEnabled && !IsPlaceKept() && Time::Now() >= nextEntry &&
            CountFreePlaces() > 0 && CountBots() < *GameData::maxBotCount) {
            const int before = CountBots();
            const auto creation = StartTask(CreateBotForCurrentProject());
            co_yield Until(creation);
            RemoveUnnecessaryBots(-CountFreePlaces()); // players may have taken its place meanwhile
            nextEntry = drawNextEntry();
            if (CountBots() > before && Time::Now() >= nextEntry) continue; // no delay is wanted
        }
        co_yield RealSeconds(1);
    }
}

void BotDispatcher::RefreshBotCounter() {
    if (!IsMaster()) return;
    // Also those that are still being set up: all of them, for one who became master as he joined.
    const auto bots = std::ranges::count_if(
        *BattleController::allVehicles, [](const auto& entry) { return Stays(entry.second) && entry.second->IsBot(); });
    Rooms::SetRoomProperties({{RoomKey::BOT_COUNT, static_cast<int>(bots)}});
}

} // namespace game
