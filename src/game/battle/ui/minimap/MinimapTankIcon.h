#pragma once
#include "engine/core/Component.h"
#include "game/battle/ui/chat/ChatMark.h"

namespace engine {
class Ui2dSprite;
class Ui2dToggleGroup;
} // namespace engine

namespace game {

class VehicleController;

/// One vehicle on the minimap. The player's own turns with its body and carries the cone of his view.
class MinimapTankIcon : public engine::Component {
public:
    engine::Ref<engine::Ui2dSprite> image = engine::needed;  ///< unturned, the own one points to the right
    engine::Ref<engine::SceneObject> radar = engine::needed; ///< the cone; unturned, it opens to the lower right
    int myIconOrder = 13;
    int otherPlayerIconOrder = 12;
    engine::Ref<engine::SceneObject> chatMessageWrapper;
    engine::Ref<engine::Ui2dToggleGroup> chatMessageCustomWrappers; ///< the mark's look: own, friend, enemy

    void Setup(int playerId);
    void SetupChatMessage(const BattleChatPanelItemData& data);

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(MinimapTankIcon, (engine::Component),
                         (image, radar, myIconOrder, otherPlayerIconOrder, chatMessageWrapper,
                          chatMessageCustomWrappers),
                         (), ())

private:
    engine::Ref<VehicleController> player;
    ChatMark chatMark;
};

} // namespace game
