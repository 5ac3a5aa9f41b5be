#pragma once
#include <string>

#include "app/playtest/Stage.h"

// Other players on the leaderboards, who have accounts on the stage's server but no game.
namespace playtest {

/// Fills the boards with two dozen players in three clans, makes some of them the player's friends, and starts his game
/// again. This week he is 13th with 1,000 points, and those above him are 500 apart.
void MeetRivals(Stage& stage, Player& player);

int AccountOf(Player& player);
/// As a battle would, now.
void GiveExperience(Stage& stage, int account, int amount);

/// Until the leaderboards are built.
void AwaitBoards(Stage& stage, Player& player);
/// As the game does when he has become a VIP: a second look at the boards without a battle.
void ReloadHangar(Stage& stage, Player& player);
void AwaitPage(Stage& stage, Player& player, const std::string& page);

} // namespace playtest
