#pragma once
#include <string>
#include <vector>

#include "app/playtest/Stage.h"

namespace playtest {

/// The scenes of the maps that a player can choose.
inline const std::vector<std::string> BATTLE_MAPS = {"scnb_zgm_factory", "scnb_zgm_farm", "scnb_zgm_port",
                                                     "scnb_zgm_chelyabinsk", "scnb_zgm_canyon"};

/// Writes NAME.png for each page of the hangar as a veteran sees it, "battle-SCENE.png" for each map in mid-fight,
/// "battle-touch.png" and "scoreboard.png". Only those whose name contains `only`. Gives the error lines of the games.
std::vector<std::string> TakePictures(const StageOptions& options, PlayerOptions device, const std::string& folder,
                                      const std::string& only);

} // namespace playtest
