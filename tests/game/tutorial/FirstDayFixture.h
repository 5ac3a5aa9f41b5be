#pragma once
#include "app/playtest/Newcomer.h"
#include "support/WholeGameFixture.h"

/// A device that the server has never seen, in the hands of one who does only what he is told.
class FirstDayFixture : public WholeGameFixture {
protected:
    using enum playtest::FirstSteps;

    explicit FirstDayFixture(PlayerOptions device = {})
        : WholeGameFixture(R"({"GameData": {"battleDuration": 3}})"), player(stage.Add(New(std::move(device)))) {}

    /// "1110000": a digit for each tutorial, as the server has them.
    std::string StoredTutorials() {
        const engine::Value flags = player.StoredProfile()["CompletedTutorials"];
        std::string done;
        for (const char* name :
             {"battleTutorial", "reward", "enterName", "goToBattle", "vehicleUpgrade", "buyCamouflage", "buyVehicle"}) {
            done += flags[name].AsBool() ? '1' : '0';
        }
        return done;
    }
    std::pair<int, int> StoredMoney() {
        const engine::Value profile = player.StoredProfile();
        return {profile["Silver"].AsInt(), profile["Gold"].AsInt()};
    }

    Player& player;
    playtest::Newcomer newcomer{stage, player};

private:
    static PlayerOptions New(PlayerOptions device) {
        device.isVeteran = false;
        return device;
    }
};
