/*
 * Lets the button rest after each quick command of the player. His own chat event deactivates it,
 * then the frames count up the interval, fill the bar and activate it again.
 */
#include "game/battle/ui/modules/Module_ButtonOpenBattleCommands.h"

#include "engine/core/Time.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/ProgressBar.h"

namespace game {

using namespace engine;

void Module_ButtonOpenBattleCommands::OnCreated() {
    // Leaves before the subscriptions, so no event reaches the button during the tutorial.
    if (!ProfileInfo::IsBattleTutorialCompleted()) {
        Hide();
        return;
    }
    InterfaceModuleBase::OnCreated();
    MirrorStatTable();
    Dispatcher::Subscribe(EventId::BattleChatCommand, On<&Module_ButtonOpenBattleCommands::OnBattleChatCommand>(this));
    ShowDelay();
}

void Module_ButtonOpenBattleCommands::OnBattleChatCommand(EventId /*id*/, const EventInfo* info) {
    // Commands of other players come by the same event and must not start the rest.
    if (As<EventInfo_U>(info)[0].AsInt() == BattleController::MyPlayerId()) activationScript->SetActivated(false);
}

void Module_ButtonOpenBattleCommands::OnFrame() {
    if (activationScript->Activated()) return;
    counter += Time::Delta();
    if (counter >= BattleChatCommands::BATTLE_CHAT_MESSAGE_SEND_INTERVAL) {
        activationScript->SetActivated(true);
        // Back to 0 at once, so the next rest starts in full and the bar is drawn empty.
        counter = 0;
    }
    ShowDelay();
}

void Module_ButtonOpenBattleCommands::ShowDelay() {
    if (delayProgressBar)
        delayProgressBar->SetPercentage(counter / BattleChatCommands::BATTLE_CHAT_MESSAGE_SEND_INTERVAL);
}

} // namespace game
