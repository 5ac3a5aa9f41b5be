/*
 * Starts whole games whose rooms fill with bots, and gives tests the means to list, await and hit
 * them. Bots are looked up in the game of the player who is asked, so the same call on two players
 * compares their views. The first player to enter becomes the master, and AddMaster returns him
 * only once his bots are all alive.
 */
#pragma once
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/battle/bots/ai/TankBotAI.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"
#include "support/WholeGameFixture.h"

/// Whole games with bots.
class BotBattleFixture : public WholeGameFixture {
protected:
    /// `botSettings`: members that are laid over that section of the server's options.
    explicit BotBattleFixture(const std::string& botSettings = "", std::string kind = "")
        : WholeGameFixture(R"({"GameData": {"maxInactivityTime": 1000}, "BotSettings": {)" + botSettings + "}}", 1,
                           std::move(kind)) {}

    using Vehicles = std::vector<engine::Ref<game::VehicleController>>;

    /// Those that have joined, as this player sees them.
    static Vehicles Bots(Player& player) {
        // A bot whose data has not arrived is in the list of vehicles but is left out here.
        // CountVehicles does count it, and the players too.
        return player.In([] {
            Vehicles bots;
            for (const auto& [id, vehicle] : *game::BattleController::allVehicles) {
                if (vehicle && vehicle->IsBot() && vehicle->IsInitialized()) bots.push_back(vehicle);
            }
            return bots;
        });
    }
    static std::set<int> BotIds(Player& player) {
        std::set<int> ids;
        for (const auto& bot : Bots(player)) ids.insert(bot->PlayerId());
        return ids;
    }
    static std::size_t CountVehicles(Player& player) {
        return player.In([] { return game::BattleController::allVehicles->size(); });
    }

    /// A master whose room has so many bots, all in play.
    Player& AddMaster(std::size_t bots, bool isTeamMode = true) {
        Player& master = AddInBattle({}, "scnb_zgm_factory", isTeamMode);
        AwaitBots(master, bots);
        return master;
    }
    void AwaitBots(Player& player, std::size_t count) {
        // Both counts must fit, that of the bots not exploded and that of all. With nine wanted,
        // nine alive and one wreck it goes on waiting, and so it does with eight alive and one
        // wreck.
        stage.Await(fmt::format("{} bots", count), [&] {
            return std::ranges::count_if(Bots(player), [](const auto& bot) { return !bot->IsExploded(); }) ==
                       static_cast<int>(count) &&
                   Bots(player).size() == count;
        });
    }

    /// On the master, as a shell would.
    static void Hit(const game::VehicleController& bot, int attackerId, int damage) {
        // Goes to the dispatcher of the game that is running, so callers wrap it in the master's
        // In. Tests pass 0 as the attacker when nobody is to get the points.
        game::Dispatcher::Send(game::EventId::TankTakesDamage,
                               game::DamageMessage{bot.PlayerId(), damage, attackerId}.ToPayload());
    }
};
