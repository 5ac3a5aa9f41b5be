#pragma once
#include "engine/math/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"
#include "support/WholeGameFixture.h"

/// Battles of players alone, in which nothing happens that the test does not cause.
class DuelFixture : public WholeGameFixture {
protected:
    static constexpr int DEADLY = 1'000'000;

    /// `gameData`: members that are laid over that section of the server's options.
    explicit DuelFixture(const std::string& gameData = "", int respawnTime = 1, std::string kind = "")
        : WholeGameFixture(R"({"BotSettings": {"isBotsEnabled": false}, "BonusesData": {"minPlayersForBonusesSpawn": 2},
                               "GameData": {)" +
                               gameData + R"("maxInactivityTime": 1000, "respawnTime": )" +
                               std::to_string(respawnTime) + "}}",
                           1, std::move(kind)) {}

    /// And waits until everybody sees everybody.
    Player& Join(PlayerOptions options = {}, bool isTeamMode = true) {
        Player& player = AddInBattle(std::move(options), "scnb_zgm_factory", isTeamMode);
        player.Game().log.keepsLines = true;
        stage.RunFor(1.5); // the lobby's list is renewed once a second
        return player;
    }

    /// They press "To battle!" in the same moment.
    void StartTogether(const std::vector<Player*>& players) {
        for (Player* player : players) {
            player->ChooseBattle("scnb_zgm_factory");
            player->isFrozen = true;
        }
        for (Player* player : players) player->isFrozen = false;
    }
    static std::string RoomOf(Player& player) {
        return player.In([] { return engine::Rooms::Room().name; });
    }

    static int Id(Player& player) { return player.In(game::BattleController::MyPlayerId); }
    static game::VehicleController& Vehicle(Player& player) { return Seen(player, Id(player)); }
    /// The viewer's copy; only its plain values may be read from outside his game.
    static game::VehicleController& Seen(Player& viewer, int id) {
        return *engine::Ref(viewer.In([&] { return game::BattleController::FindVehicle(id); }));
    }
    static engine::Value RoomProperty(Player& viewer, const char* key) {
        return viewer.In([&] { return engine::Rooms::Room().properties[key]; });
    }
    /// Those that lie on the map of the viewer, hidden ones too.
    static std::vector<engine::Ref<game::BonusItem>> Bonuses(Player& viewer) {
        return viewer.In([] { return game::BonusDispatcher::Instance()->BonusItems(); });
    }

    void Hold(Player& player, std::string_view key, double seconds) {
        const engine::Key code = engine::FindKey(key);
        const int frames = engine::Nearest(seconds / engine::Time::FIXED_DELTA);
        player.Play(engine::Script().KeyDown(code).Wait(frames).KeyUp(code));
        stage.RunFor(seconds);
    }

    /// As a shell would.
    void Hit(Player& attacker, Player& victim, int damage) {
        const game::DamageMessage hit{.victimId = Id(victim), .damage = damage, .attackerId = Id(attacker)};
        attacker.In([&] { hit.SendAtOnce(Seen(attacker, hit.victimId)); });
        stage.RunFor(0.5);
    }
    void AwaitRespawn(Player& player) {
        stage.Await("the next life", [&] { return Vehicle(player).IsAvailable(); });
        stage.RunFor(0.5);
    }
    /// Puts his robot on the ground below a point.
    void MoveTo(Player& player, const engine::Vector3& point) {
        player.In([&] {
            const auto ground =
                engine::Physics::RayCast(point, {0, -1, 0}, 50, game::BattleController::TerrainLayerMask());
            Vehicle(player).MakeRespawn(ground.value().point + engine::Vector3(0, 0.1f, 0), {1, 0, 0, 0}, false);
        });
        stage.RunFor(0.6);
    }
};
