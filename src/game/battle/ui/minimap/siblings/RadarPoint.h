#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "game/battle/ui/chat/ChatMark.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class VehicleController;

/// One vehicle on the radar: green a friend, red an enemy, larger the main enemy.
class RadarPoint : public engine::Component {
public:
    static constexpr float MAIN_ENEMY_SCALE_MULTIPLIER = 1.5f;

    engine::Ref<engine::Ui2dSprite> mainPoint = engine::needed;
    std::vector<engine::Ref<engine::Ui2dSprite>> additionalSpritesToScale;
    engine::Ref<engine::SceneObject> chatMessageWrapper;

    VehicleController* Target() const { return target.Get(); }
    /// None switches the point off.
    void SetTarget(VehicleController* vehicle);
    bool IsMain() const { return isMain; }
    void SetIsMain(bool value);
    void SetupChatMessage(const BattleChatPanelItemData& data);

    // Both need the own vehicle.
    /// A dot beyond the edge is hidden.
    void Redraw();
    /// A dot beyond the edge stays on it.
    void RedrawForZEM();

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(RadarPoint, (engine::Component), (mainPoint, additionalSpritesToScale, chatMessageWrapper), (),
                         ())

private:
    void Colorize();
    engine::Vector3 PlaceOfTarget() const;

    engine::Ref<VehicleController> target;
    ChatMark chatMark;
    float maxPointDistance = 0; ///< up to which the dot is on the screen
    engine::Vector3 regularScale{1};
    bool isMain = false;
};

} // namespace game
