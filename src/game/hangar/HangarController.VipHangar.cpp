// VIP players have a hangar of their own; `GameFacts::HangarSceneName` is which.
#include "game/hangar/HangarController.h"
#include "engine/content/Scenes.h"
#include "game/boot/Loading.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/VIPManager.h"

namespace game {

using namespace engine;

// Runs on each timer tick and page change. The scene name comparison ends the matter once the
// right hangar is loaded. The flag makes the next `RealStart` go to the main menu, without an ad
// or battle results.
void HangarController::CheckForVipHangar() {
    const bool isAtRest =
        GUIPager::ActivePageName() == GUIPager::MAIN_MENU && GUIPager::IsQueueEmpty() && !MessageBox::IsShown();
    if (!IsInitialized || isBattleEntering || !isAtRest || Scenes::ActiveName() == GameData::HangarSceneName()) return;
    *VIPManager::IsHangarReloadRequired = true;
    Loading::LoadScene(GameData::HangarSceneName());
}

} // namespace game
