#pragma once
#include <map>
#include <optional>

#include "app/playtest/Pilot.h"
#include "game/tutorial/BattleLessons.h"

namespace playtest {

class Player;
class Stage;

/// Takes a new player through the battle tutorial of a sibling's vehicle. He thinks in the default keys, as a `Pilot`
/// does; on a touch screen his fingers do what those keys would.
class Recruit {
public:
    /// Accepts the agreement, which leads into the tutorial.
    Recruit(Stage& stage, Player& player);

    /// Until a message asks for something; none when the battle has ended instead.
    std::optional<game::BattleLessons> AwaitLesson();
    /// Does what it asks until the message goes; throws when he is stuck.
    void Pass(game::BattleLessons lesson);

private:
    using Keys = Pilot::Keys;
    using Fingers = std::map<int, engine::Vector2>;

    bool IsMessageShown();
    Keys KeysFor(game::BattleLessons lesson);
    void Use(const Keys& keys);
    Fingers FingersFor(const Keys& keys);

    Stage& stage;
    Player& player;
    Pilot pilot;
    Fingers fingers;
    bool hasFought = false;
};

} // namespace playtest
