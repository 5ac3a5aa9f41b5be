/*
 * Uncovers the scene by taking down the splash screen and its waiting indicator, then polls the
 * Back button to leave through the loading scene.
 */
#include "game/battle/flow/BattleStandIn.h"

#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/Loading.h"
#include "game/input/Input.h"

namespace game {

void BattleStandIn::OnStarted() {
    BrimvaleSplashScreen::SetActive(false);
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
}

void BattleStandIn::OnFrame() {
    if (Brimvale::Input::GetButtonDown("Back")) Leave();
}

void BattleStandIn::Leave() { Loading::GotoLoadingScene(); }

} // namespace game
