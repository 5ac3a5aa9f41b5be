/*
 * Moves a dot to where its target lies as seen from the player's vehicle. The direction is scaled
 * from metres to radar units and becomes the local position under the radar screen. This repeats
 * each frame, but only while both the target and the player's vehicle exist.
 */
#include "game/battle/ui/minimap/siblings/RadarPoint.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/feedback/ScreenDirection.h"
#include "game/battle/ui/minimap/siblings/RadarController.h"
#include "game/core/DT.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void RadarPoint::OnCreated() {
    // With a screen radius of 100 and a dot of half width 8 the limit is 96, so a dot at the limit
    // reaches 4 units over the rim.
    maxPointDistance = RadarController::MaxPointDistance() - 0.5f * mainPoint->LocalBounds().extents.x;
    regularScale = mainPoint->scale;
    chatMark.Hide(chatMessageWrapper);
    // The target may be set before the player's vehicle exists, so its side is asked again once
    // that appears.
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&RadarPoint::Colorize>(this));
}

void RadarPoint::SetTarget(VehicleController* vehicle) {
    if (!vehicle) {
        DT::Log("<color=red>NULL as target disables Radar point</color>");
        return Object().SetActive(false);
    }
    target = vehicle;
    Colorize();
    // Placing needs the player's vehicle; without it the first placing is left to OnFrame.
    if (BattleController::MyVehicle()) Redraw();
}

void RadarPoint::SetIsMain(bool value) {
    isMain = value;
    // Computed from the regular scale, so that repeated calls don't add up; z stays as it is.
    mainPoint->scale =
        value ? Vector3(Vector2(regularScale) * MAIN_ENEMY_SCALE_MULTIPLIER, mainPoint->scale.z) : regularScale;
    HelpTools::SetScaleToAllSpritesInCollection(additionalSpritesToScale, mainPoint->scale);
}

void RadarPoint::SetupChatMessage(const BattleChatPanelItemData& data) {
    if (target) chatMark.Show(chatMessageWrapper, data);
}

void RadarPoint::Colorize() {
    if (target) mainPoint->color = target->IsMainsFriend() ? Colors::GREEN : Colors::RED;
}

Vector3 RadarPoint::PlaceOfTarget() const {
    return RadarController::DisplayRatio() *
           ScreenDirection(BattleController::MyVehicle()->Object(), target->Object().Position());
}

void RadarPoint::Redraw() {
    Object().SetLocalPosition(PlaceOfTarget());
    mainPoint->Object().SetActive(glm::length(Object().LocalPosition()) <= maxPointDistance);
}

void RadarPoint::RedrawForZEM() {
    Object().SetLocalPosition(ClampLength(PlaceOfTarget(), maxPointDistance));
    mainPoint->Object().SetActive(true);
}

void RadarPoint::OnFrame() {
    if (!target || !BattleController::MyVehicle()) return;
    Redraw();
    chatMark.Update(chatMessageWrapper);
}

} // namespace game
