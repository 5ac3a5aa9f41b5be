#pragma once
#include <gmock/gmock.h>

#include "app/playtest/Stage.h"
#include "engine/value/Json.h"
#include "support/Folders.h"

/// Whole copies of the game against the real servers (see `playtest::Stage` and `playtest::Player`). The test fails on
/// any error line that it did not expect: the engine turns exceptions into such lines.
class WholeGameFixture : public ::testing::Test {
protected:
    using Player = playtest::Player;
    using PlayerOptions = playtest::PlayerOptions;

    /// `serverOptions` is JSON that is laid over the server's options: `{"GameData": {"battleDuration": 30}}`.
    /// `kind` is a vehicle of the sibling products, "tank-zl", in place of the robots.
    explicit WholeGameFixture(std::string_view serverOptions = "{}", std::uint64_t seed = 1, std::string kind = "")
        : stage({ProjectFolder(), BundlesFolder(), seed, engine::ReadJson(serverOptions).value, std::move(kind)}) {}

    void TearDown() override { EXPECT_THAT(stage.errors, testing::IsEmpty()); }

    /// The error lines so far that contain this text are excused; how many they were.
    std::size_t ExcuseErrors(std::string_view text) {
        return std::erase_if(stage.errors, [&](const std::string& line) { return line.find(text) != line.npos; });
    }

    Player& AddInHangar(PlayerOptions options = {}) {
        Player& player = stage.Add(std::move(options));
        player.AwaitHangar();
        return player;
    }
    /// With his vehicle on the map. The first one is the room's master; the next ones join him.
    Player& AddInBattle(PlayerOptions options = {}, const std::string& scene = "scnb_zgm_factory",
                        bool isTeamMode = true) {
        Player& player = AddInHangar(std::move(options));
        player.ChooseBattle(scene, isTeamMode);
        player.AwaitBattle();
        return player;
    }

    playtest::Stage stage;
};
