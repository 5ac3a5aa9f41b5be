/*
 * Keeps one icon, and for the player's own vehicle the view cone, in step with a vehicle on the
 * minimap. `Setup` binds the vehicle and may be called again for the same icon; until then chat
 * messages and frames have no effect.
 */
#include "game/battle/ui/minimap/MinimapTankIcon.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/minimap/Minimap.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void MinimapTankIcon::Setup(int playerId) {
    constexpr const char* SPRITES[] = {"minimap_me", "minimap_friend", "minimap_enemy"};
    // The icon may be in its second use, with a mark left from before.
    chatMark.Hide(chatMessageWrapper);
    player = BattleController::FindVehicle(playerId);
    const int side = player->IsMain() ? 0 : player->IsMainsFriend() ? 1 : 2;
    radar->SetActive(player->IsMain());
    image->sortingOrder = player->IsMain() ? myIconOrder : otherPlayerIconOrder;
    Object().name = player->data->playerName;
    image->SetSprite(SPRITES[side]);
    if (chatMessageCustomWrappers) chatMessageCustomWrappers->SetSelectedIndex(side);
    // Places the icon at once instead of leaving it at its old spot until the next frame.
    OnFrame();
}

void MinimapTankIcon::SetupChatMessage(const BattleChatPanelItemData& data) {
    if (player) chatMark.Show(chatMessageWrapper, data);
}

void MinimapTankIcon::OnFrame() {
    const Minimap* map = Minimap::Instance();
    if (!BattleController::MyVehicle() || !player || !map || !map->IsMeasured()) return;
    // The image keeps its own depth; only x and y come from the map.
    const Vector3 place{map->PlaceOf(player->Object().Position()), image->Object().LocalPosition().z};
    image->Object().SetLocalPosition(place);
    radar->SetLocalPosition(place);
    if (player->IsMain()) {
        const auto headingOf = [&](const SceneObject* part) { return map->HeadingOf(part ? *part : player->Object()); };
        image->Object().SetLocalAngles({0, 0, headingOf(player->Body())});
        // The shot point turns with the turret, and a robot's spine has axes of its own.
        radar->SetLocalAngles({0, 0, headingOf(player->ShotPoint()) + 45});
    }
    chatMark.Update(chatMessageWrapper);
}

} // namespace game
