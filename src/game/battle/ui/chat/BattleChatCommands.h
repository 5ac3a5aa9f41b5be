#pragma once
#include <optional>

#include "game/battle/ui/InterfaceModuleBase.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dItem;
} // namespace engine

namespace game {

/// The menu of quick commands, the only way to talk in a battle.
class BattleChatCommands : public InterfaceModuleBase, public Singleton<BattleChatCommands, SecondCopy::Replaces> {
public:
    /// `Killing` marks the kill entries of the chat panel and is never sent.
    ENUM_IN_CLASS(Id, int, Attack = 0, Affirmative = 1, HelpMe = 2, NotInterfere = 3, Negative = 4, Thanks = 5,
                  Killing = 6)

    static constexpr int BATTLE_CHAT_MESSAGE_SEND_INTERVAL = 15; ///< seconds

    static bool OnScreen() { return HasInstance() && Instance()->IsActive(); }

    /// The pause after the last command is over.
    bool CanSend() const;
    /// Or closes the menu.
    void OpenChatCommands();
    void OnCommandClick(engine::Ui2dItem& item);
    /// To each human player of the own team, the sender among them; to all of them in a deathmatch.
    void SendChatMessage(int networkPlayerId, Id messageId);

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BattleChatCommands, (InterfaceModuleBase), (OpenChatCommands, OnCommandClick), (), ())

protected:
    void AfterStateChange() override;

private:
    void OnWindowChangeVisibility(EventId id, const EventInfo* info);
    void CheckReceivedCommand(EventId id, const EventInfo* info);

    std::optional<double> lastCommandSendTime; ///< real seconds
};

/// Says which command a button of the menu sends.
class BattleChatCommandItem : public engine::Component {
public:
    BattleChatCommands::Id id = BattleChatCommands::Id::Attack;

    BOOST_DESCRIBE_CLASS(BattleChatCommandItem, (engine::Component), (id), (), ())
};

} // namespace game
