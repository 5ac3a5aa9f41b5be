#pragma once
#include "../DuelFixture.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/stats/StatTable.h"
#include "game/data/profile/ProfileInfo.h"

/// A duel of Ann and Bob, and what their screens say.
class ScoresFixture : public DuelFixture {
protected:
    using Texts = std::vector<std::string>;
    static constexpr int GOLD = 20;

    explicit ScoresFixture(int battleDuration = 300, int respawnTime = 4)
        : DuelFixture(fmt::format(R"("maxPlayers": 4, "battleDuration": {}, "prolongTimeShow": 10,)", battleDuration),
                      respawnTime) {}

    /// They are enemies in either mode. Returns when both can be hurt.
    void Begin(bool isTeamMode = true) {
        for (const char* name : {"Ann", "Bob"}) Join({.profile = {{"NickName", name}, {"Gold", GOLD}}}, isTeamMode);
        stage.RunFor(1);
    }
    Player& Ann() { return stage[0]; }
    Player& Bob() { return stage[1]; }

    void AwaitTable(Player& player, game::StatTable::TableState state, double limit = 20) {
        const auto isShown = [state] { return game::StatTable::OnScreen() && game::StatTable::State() == state; };
        stage.Await(
            "the scoreboard in " + engine::NameOf(state), [&] { return player.In(isShown); }, limit);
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
