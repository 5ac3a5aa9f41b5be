/*
 * Turns an event's payload into a chat record and supplies what a line shows of it. FromEvent is
 * the one test of a command, used both by the listener that drops bad ones and by the panel.
 * Country looks the sender up at each call, while the nickname is kept after the first.
 */
#include "game/battle/ui/chat/BattleChatPanelItemData.h"

#include "engine/core/Time.h"
#include "engine/text/Case.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/chat/BattleChatPanel.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

std::optional<BattleChatPanelItemData> BattleChatPanelItemData::FromEvent(const EventInfo* info) {
    using Id = BattleChatCommands::Id;
    const auto* message = dynamic_cast<const EventInfo_U*>(info);
    if (!message || message->objects.size() != 2) return {};
    const auto sender = (*message)[0].TryGet<int>();
    // The fallback of -1 lies below Attack, so a value that gives no number fails the range test.
    const auto command = static_cast<Id>((*message)[1].AsInt(-1));
    // Killing lies above Thanks, so a received command can't pass as a kill.
    if (!sender || command < Id::Attack || command > Id::Thanks) return {};
    // A sender id of 0 skips the comparison; any other must equal the id in the payload, so a
    // message from 7 that names 9 is refused.
    if (Dispatcher::SenderId() != 0 && Dispatcher::SenderId() != *sender) return {};
    return BattleChatPanelItemData(*sender, command, Time::RealNow());
}

// A record made at 100 s lives until just before 110 s.
bool BattleChatPanelItemData::IsLive() const { return Time::RealNow() < showingTime + BattleChatPanel::ITEM_LIVE_TIME; }

std::string BattleChatPanelItemData::Country() const {
    const VehicleController* sender = BattleController::FindVehicle(networkPlayerId);
    if (!sender) Log::Warning("There isn't player {} in BattleController.allVehicles!", networkPlayerId);
    return sender && !sender->data->hideMyFlag ? Lower(sender->data->country) : GameData::UNKNOWN_FLAG_NAME;
}

const std::string& BattleChatPanelItemData::PlayerNickname() const {
    // Kill records bring their name along and skip the lookup. An empty name is kept too and isn't
    // looked up again.
    if (!cachedPlayerNickname) {
        const VehicleController* sender = BattleController::FindVehicle(networkPlayerId);
        cachedPlayerNickname = sender ? sender->data->playerName : "";
    }
    return *cachedPlayerNickname;
}

std::string BattleChatPanelItemData::ChatMessage() const {
    // The number is part of the text key, HelpMe giving battleChatCommand_2, so renumbering the
    // commands would change their texts.
    return Localizer::GetText(fmt::format("battleChatCommand_{}", static_cast<int>(messageId)));
}

} // namespace game
