#pragma once
#include <memory>

#include "engine/math/Colors.h"
#include "game/battle/ui/chat/BattleChatPanelItemData.h"
#include "game/data/catalogue/GunShellInfo.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class Layout;

/// One kill of the feed; the sender is the killer.
class BattleInfoPanelKillingItemData : public BattleChatPanelItemData {
public:
    BattleInfoPanelKillingItemData(int killerId, std::string killerName, double showingTime, int victimId,
                                   std::string victimName, GunShellInfo::ShellType shellType)
        : BattleChatPanelItemData(killerId, std::move(killerName), BattleChatCommands::Id::Killing, showingTime),
          victimId(victimId),
          shellType(shellType),
          VictimName(std::move(victimName)) {}

    int victimId;
    GunShellInfo::ShellType shellType;
    std::string VictimName;
};

/// One line of the kill feed: who said what, or who killed whom with what. Names have the colour of their side.
class BattleChatPanelItem : public engine::Component {
public:
    engine::Ref<engine::SceneObject> wrapper = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprFlag = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprIcon = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblPlayerNick = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblMessage = engine::needed;
    engine::Ref<Layout> layout; ///< closes the gaps after each change
    engine::Color myNickColor = engine::Colors::WHITE;
    engine::Color friendNickColor = engine::Colors::WHITE;
    engine::Color enemyNickColor = engine::Colors::WHITE;
    engine::Color normalChatMessageColor = engine::Colors::WHITE;

    void Setup(std::shared_ptr<const BattleChatPanelItemData> newData);
    void SetActive(bool en);

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(BattleChatPanelItem, (engine::Component),
                         (wrapper, sprFlag, sprIcon, lblPlayerNick, lblMessage, layout, myNickColor, friendNickColor,
                          enemyNickColor, normalChatMessageColor),
                         (), ())

private:
    const engine::Color& GetColorByPlayerId(int playerId) const;

    std::shared_ptr<const BattleChatPanelItemData> data;
};

} // namespace game
