#pragma once
#include <optional>
#include <string>

#include "game/battle/ui/chat/BattleChatCommands.h"

namespace game {

/// One received quick command, shown for some seconds by the chat panel and as a mark at its sender.
class BattleChatPanelItemData {
public:
    BattleChatPanelItemData(int networkPlayerId, BattleChatCommands::Id messageId, double showingTime)
        : networkPlayerId(networkPlayerId), messageId(messageId), showingTime(showingTime) {}
    BattleChatPanelItemData(int networkPlayerId, std::string nickname, BattleChatCommands::Id messageId,
                            double showingTime)
        : networkPlayerId(networkPlayerId),
          messageId(messageId),
          showingTime(showingTime),
          cachedPlayerNickname(std::move(nickname)) {}
    virtual ~BattleChatPanelItemData() = default;

    /// The record of a `BattleChatCommand`, made now. None for a payload that is no command, or that its sender wrote
    /// in another's name.
    static std::optional<BattleChatPanelItemData> FromEvent(const EventInfo* info);

    bool IsLive() const;
    std::string Country() const; ///< the name of the flag's sprite
    /// As it was at the first call; empty when the sender had left by then.
    const std::string& PlayerNickname() const;
    std::string ChatMessage() const;

    int networkPlayerId;
    BattleChatCommands::Id messageId;
    double showingTime; ///< `Time::RealNow` when it was made

private:
    mutable std::optional<std::string> cachedPlayerNickname;
};

} // namespace game
