/*
 * Keeps a radar point for each joined vehicle other than the player's own, keyed by player id, and
 * steers the points by battle events. Joining creates a point under the screen sprite; later
 * events find it again by id to toggle it, mark it, hand it a chat message or destroy it. The
 * points place themselves, and for that they ask the static functions here for the radar's radius
 * and scale. These read the claimed instance and fall back to fixed values while there is none.
 */
#include "game/battle/ui/minimap/siblings/RadarController.h"

#include "engine/content/Content.h"
#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/ui/minimap/siblings/MainEnemy.h"
#include "game/battle/ui/minimap/siblings/RadarPoint.h"
#include "game/core/DT.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

float RadarController::MaxPointDistance() {
    return HasInstance() ? Instance()->sprRadarScreen->LocalBounds().extents.x : 0;
}

// With a radius of 100 units and a range of 500 metres this is 0.2, so a vehicle 200 metres away
// stands 40 units from the middle.
float RadarController::DisplayRatio() { return Ratio(MaxPointDistance(), MaxVisibleDistance()); }

void RadarController::OnCreated() {
    // The claim comes before the subscriptions, so a second copy handles no events and adds no
    // second set of points.
    if (!ClaimInstance()) return DT::LogError("There is more than one RadarController on the scene. Disabling.");
    using Self = RadarController;
    Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&Self::OnTankConnected>(this));
    Dispatcher::Subscribe(EventId::TankLeftTheGame, On<&Self::OnTankLeftTheGame>(this));
    Dispatcher::Subscribe(EventId::TankAvailabilityChanged, On<&Self::OnTankAvailabilityChanged>(this));
    Dispatcher::Subscribe(EventId::SecondaryWeaponUsed, On<&Self::OnSecondaryWeaponUsed>(this));
    if (radarPointTemplate->chatMessageWrapper) {
        Dispatcher::Subscribe(EventId::BattleChatCommand, On<&Self::OnBattleChatCommand>(this));
    }
}

RadarPoint* RadarController::GetItem(int networkPlayerId) const {
    const auto found = radarPoints.find(networkPlayerId);
    return found == radarPoints.end() ? nullptr : found->second.Get();
}

void RadarController::OnTankConnected(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    VehicleController* vehicle = BattleController::FindVehicle(playerId);
    // The player's own vehicle is the middle of the screen and gets no point.
    if (!vehicle || vehicle->IsMain()) return;
    if (GetItem(playerId)) return DT::LogError("Player {0} is on the radar already", playerId);
    RadarPoint& point = Content::Instantiate(*radarPointTemplate, &sprRadarScreen->Object());
    point.SetTarget(vehicle);
    radarPoints[playerId] = &point;
}

void RadarController::OnTankLeftTheGame(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    if (RadarPoint* point = GetItem(playerId)) Destroy(point->Object());
    // The entry goes even if its point is already gone.
    radarPoints.erase(playerId);
}

void RadarController::OnTankAvailabilityChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    if (RadarPoint* point = GetItem(change.int1)) point->Object().SetActive(change.int2 == 1);
}

void RadarController::OnSecondaryWeaponUsed(EventId, const EventInfo* info) {
    MarkMainEnemy(radarPoints, As<EventInfo_IIIV>(info));
}

void RadarController::OnBattleChatCommand(EventId, const EventInfo* info) {
    const auto message = BattleChatPanelItemData::FromEvent(info);
    RadarPoint* point = message ? GetItem(message->networkPlayerId) : nullptr;
    // A point that is switched off drops the message instead of keeping it for later.
    if (point && point->Object().IsActive()) point->SetupChatMessage(*message);
}

} // namespace game
