#pragma once
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/StatTable.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"
#include "support/WholeGameFixture.h"

/// Two players in a room that has no place for bots: nothing happens but what the test does.
class ScoresFixture : public WholeGameFixture {
protected:
    using Texts = std::vector<std::string>;
    using Shell = game::GunShellInfo::ShellType;
    static constexpr int GOLD = 20;
    static constexpr int DEADLY = 1'000'000;

    explicit ScoresFixture(int battleDuration = 300)
        : WholeGameFixture(fmt::format(
              R"({{"GameData": {{"maxPlayers": 2, "respawnTime": 4, "battleDuration": {}, "prolongTimeShow": 10}}}})",
              battleDuration)) {}

    /// "Ann" and "Bob", enemies in either mode; returns when both can be hurt.
    void Begin(bool isTeamMode = true) {
        for (const char* name : {"Ann", "Bob"}) {
            AddInBattle({.profile = {{"NickName", name}, {"Gold", GOLD}}}, "scnb_zgm_factory", isTeamMode);
        }
        stage.RunFor(2.5);
    }
    Player& Ann() { return stage[0]; }
    Player& Bob() { return stage[1]; }
    static int IdOf(Player& player) { return player.In(game::BattleController::MyPlayerId); }

    /// As a missile reports it.
    void Hit(Player& attacker, Player& victim, int damage, Shell shell = Shell::Usual) {
        const game::DamageMessage hit{IdOf(victim), damage, IdOf(attacker), shell, 1};
        attacker.In([&] { hit.SendAtOnce(*game::BattleController::FindVehicle(hit.victimId)); });
        stage.RunFor(0.3);
    }
    void AwaitTable(Player& player, game::StatTable::TableState state, double limit = 20) {
        const auto isShown = [state] { return game::StatTable::OnScreen() && game::StatTable::State() == state; };
        stage.Await(
            "the scoreboard in " + engine::NameOf(state), [&] { return player.In(isShown); }, limit);
        stage.RunFor(0.1);
    }
    void AwaitRespawn(Player& player) {
        stage.Await("the respawn",
                    [&] { return player.In([] { return game::BattleController::MyVehicle()->IsAvailable(); }); });
        stage.RunFor(0.1);
    }

    /// What the labels below the first shown object of that name say; nothing when there is no such object.
    static Texts Read(Player& player, std::string_view objectName) {
        return player.In([&] {
            Texts texts;
            const engine::SceneObject* object = player.Game().Find(objectName);
            if (!object) return texts;
            for (const engine::Ui2dTextMesh* label : object->GetAllBelow<engine::Ui2dTextMesh>()) {
                if (!label->text.empty()) texts.push_back(label->text);
            }
            return texts;
        });
    }
};
