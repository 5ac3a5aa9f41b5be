/*
 * Turns the game's respawn events into a single BeginPlay once SpawnDispatcher reports that
 * spawning has ended, and switches off the battle interface's object on request.
 */
#include "game/tools/clipmaker/ClipMakerStarterZGM.h"

#include "game/battle/ui/BattleGUI.h"
#include "game/core/events/Dispatcher.h"
#include "game/tools/clipmaker/SpawnDispatcher.h"

namespace game {

void ClipMakerStarterZGM::OnCreated() {
    Dispatcher::Subscribe(EventId::TankRespawned, engine::On<&ClipMakerStarterZGM::OnTankRespawned>(this));
}

void ClipMakerStarterZGM::OnTankRespawned() {
    if (beginned || !SpawnDispatcher::EndedSpawn()) return;
    // Set before the event is raised, so a respawn caused by a listener cannot begin the play
    // twice.
    beginned = true;
    BeginPlay.Raise();
}

void HidderUI_ZGM::HideUI() {
    if (BattleGUI::HasInstance()) BattleGUI::Instance()->Object().SetActive(false);
}

} // namespace game
