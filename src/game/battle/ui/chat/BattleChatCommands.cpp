/*
 * Sends the player's quick commands to his team and screens those that come in. A click in the
 * menu ends in SendChatMessage, which sends one BattleChatCommand event per recipient and notes
 * the time; CanSend reads that time to hold the menu shut for the pause. A received command passes
 * CheckReceivedCommand before it reaches the chat panel.
 */
#include "game/battle/ui/chat/BattleChatCommands.h"

#include "engine/core/Time.h"
#include "engine/ui2d/Ui2dItem.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/chat/BattleChatPanelItemData.h"
#include "game/core/events/Dispatcher.h"
#include "game/services/analytics/DTDShortSender.h"

namespace game {

using namespace engine;

void BattleChatCommands::OnCreated() {
    ClaimInstance();
    InterfaceModuleBase::OnCreated();
    for (EventId id : {EventId::OnStatTableChangeVisibility, EventId::MessageBoxChangeVisibility,
                       EventId::OnNotifierChangeVisibility, EventId::OnBattleSettingsChangeVisibility}) {
        Dispatcher::Subscribe(id, On<&BattleChatCommands::OnWindowChangeVisibility>(this));
    }
    // The explicit 0 puts this listener ahead of those with a later priority, so that a cancelled
    // event never gets to them.
    Dispatcher::Subscribe(EventId::BattleChatCommand, On<&BattleChatCommands::CheckReceivedCommand>(this), 0);
}

void BattleChatCommands::OnDestroyed() {
    InterfaceModuleBase::OnDestroyed();
    ReleaseInstance();
}

void BattleChatCommands::AfterStateChange() {
    Dispatcher::Send(EventId::OnBattleChatCommandsChangeVisibility, EventInfo_B(IsActive()));
}

void BattleChatCommands::OnWindowChangeVisibility(EventId /*id*/, const EventInfo* info) {
    // Only a window that opens counts; when it closes again, the menu stays hidden.
    if (As<EventInfo_B>(info).bool1 && IsActive()) Hide();
}

/// Runs before all other listeners, none of which gets what is no command.
void BattleChatCommands::CheckReceivedCommand(EventId /*id*/, const EventInfo* info) {
    if (BattleChatPanelItemData::FromEvent(info)) return;
    Log::Warning("A chat command of player {} is dropped: it is none, or not his own", Dispatcher::SenderId());
    if (info) info->CancelForNextPriority();
}

bool BattleChatCommands::CanSend() const {
    // Before the first command there is no time to compare, so sending is allowed at once. After
    // one sent at 100 s this turns true only past 115 s.
    return !lastCommandSendTime || Time::RealNow() > *lastCommandSendTime + BATTLE_CHAT_MESSAGE_SEND_INTERVAL;
}

void BattleChatCommands::OpenChatCommands() {
    DTDShortSender::UserOpenPage(PageOrDirectoryName::BattleChatCommands);
    // The page is reported even when the pause keeps the menu from toggling.
    if (CanSend()) Toggle();
}

void BattleChatCommands::OnCommandClick(Ui2dItem& item) {
    const auto* command = item.Object().Get<BattleChatCommandItem>();
    if (!BattleController::MyVehicle() || !command) return;
    SendChatMessage(BattleController::MyPlayerId(), command->id);
    Hide();
}

void BattleChatCommands::SendChatMessage(int networkPlayerId, Id messageId) {
    const EventInfo_U message({networkPlayerId, static_cast<int>(messageId)});
    // The pause starts with the attempt, even if the list of recipients is empty.
    lastCommandSendTime = Time::RealNow();
    for (int recipient :
         BattleController::GetVehiclesIdList(BattleController::VehiclesSet::AllInDeathMatchOrYourTeamExcludeBots)) {
        Dispatcher::Send(EventId::BattleChatCommand, message, Dispatcher::EventTargetType::ToSpecific, recipient);
    }
}

} // namespace game
