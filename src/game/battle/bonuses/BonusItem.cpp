/*
 * Sets up a bonus on this client, stands it on the ground, shows or hides it and clears up after
 * it. OnNetworkInstantiate has to come first, as it fills in the view id and the info that the
 * other methods use. A map bonus then leaves its showing to MapBonus, while a dropped one is
 * visible at once. When it is taken it is only hidden; the object goes when the master calls
 * RemoveFromRoom, and OnDestroyed frees its point and corrects the room's number.
 */
#include "game/battle/bonuses/BonusItem.h"

#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusPoints.h"
#include "game/battle/bonuses/MapBonus.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/InstantiationData.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

int BonusItem::Id() const { return viewId; }
NetworkView* BonusItem::GetNetworkView() const { return Object().Get<NetworkView>(); }

void BonusItem::OnNetworkInstantiate(const MessageInfo& message) {
    viewId = message.view->Id();
    info = InstantiationDataBase::Parse<InstantiationDataBonus>(message.view->instantiationData)->BonusInfo;
    // Gathered before MapBonus::Show below, which hides the item by switching these off.
    for (Renderer* renderer : Object().GetAllBelow<Renderer>()) renderers.emplace_back(renderer);
    MapBonus* mapBonus = Object().Get<MapBonus>();
    isMapBonus = mapBonus != nullptr;
    BonusDispatcher::RegisterBonusItem(*this);
    // On the master the point is locked since the announcement; here the other clients learn of
    // it, in case one of them becomes master.
    if (isMapBonus) BonusPoints::LockPoint(info.pointIndex);
    Object().name = fmt::format("Bonus_{}", viewId);
    if (BonusDispatcher* dispatcher = BonusDispatcher::Instance()) Object().SetParent(&dispatcher->Object());
    // The height comes before the shadow, whose short ray starts from where the body stands.
    SetHeight();
    SetShadow();
    mapBonus ? mapBonus->Show() : PlayAppearanceSound();
}

// Looks from 4 metres above the announced place to 196 below it. Announced at height 10 over
// ground at 7, it ends up at 8 with the default levitation.
void BonusItem::SetHeight() {
    if (terrainMask == 0) return;
    const Vector3 up(0, 1, 0);
    const auto ground =
        Physics::RayCast(Object().Position() + up * RAYCAST_OFFSET, -up, RAYCAST_LENGHT, terrainMask, Triggers::Ignore);
    if (ground) {
        Object().SetPosition(ground->point + up * levitationHeight);
    } else if (Rooms::IsMaster()) {
        // Nothing to stand on: the master takes it away for everybody, and the others leave it
        // where it is until then.
        RemoveFromRoom();
    }
}

void BonusItem::SetShadow() {
    constexpr int HIGHEST_QUALITY_WITH_IT = 2;
    if (!shadow) return;
    if (Quality::Level() > HIGHEST_QUALITY_WITH_IT) return shadow->SetActive(false);
    const SceneObject& body = *shadow->Parent();
    const Vector3 up(0, 1, 0);
    // Reaches only one metre up and down from the body; with no ground that near, the shadow stays
    // as it was.
    const auto ground = Physics::LineCast(body.Position() + up, body.Position() - up, terrainMask, Triggers::Ignore);
    if (!ground) return;
    shadow->SetPosition(ground->point + up * shadowCorrectHeight);
    // Laid along the slope first, then turned to the body's heading.
    shadow->SetUp(ground->normal);
    shadow->Rotate({0, body.Angles().y, 0});
}

void BonusItem::SetTaken(bool taken) {
    // Only the change to taken plays the effect, so a repeated call stays quiet.
    if (taken && !isTaken) EffectPoolDispatcher::GetFromPool(pickUpEffect, Object().Position(), NO_ROTATION);
    isTaken = taken;
    SetVisible(!taken);
}

void BonusItem::SetVisible(bool visible) {
    Object().SetLayer(visible ? Layers::Bonus : Layers::ParallelWorld);
    if (effect) effect->SetActive(visible);
    if (shadow) shadow->SetActive(visible && Quality::Level() == 0);
    for (const Ref<Renderer>& renderer : renderers) {
        if (renderer) renderer->SetEnabled(visible);
    }
}

// For a time of 100, a client that shows it at 100.4 plays the sound, and one that finds it at 130
// doesn't.
void BonusItem::PlayAppearanceSound() const {
    constexpr double NEWS = 1; // seconds
    if (Rooms::NetworkTime() - info.appearanceTime < NEWS)
        AudioDispatcher::PlayClipAtPosition(appearanceSound, Object().Position());
}

// Scaled by the frame's length, so the speed doesn't hang on the frame rate: 60 degrees a second
// is 1.2 in a frame of 0.02 seconds.
void BonusItem::OnFrame() { Object().Rotate({0, rotationSpeed * Time::Delta(), 0}, Transform::Axes::World); }

void BonusItem::RemoveFromRoom() {
    BattleEvents::Withdraw(BattleEvent::BonusSpawn, viewId);
    Rooms::Destroy(Object());
}

// Runs on each client that has the item, but only the master lowers the room's number; otherwise
// one bonus would be subtracted once per client.
void BonusItem::OnDestroyed() {
    if (isMapBonus) BonusPoints::UnlockPoint(info.pointIndex);
    BonusDispatcher::UnRegisterBonusItem(*this);
    if (!Rooms::IsMaster()) return;
    if (isMapBonus) BonusDispatcher::CountMapBonuses(-1);
    Dispatcher::Send(EventId::BonusDestroyed, EventInfo_II(static_cast<int>(bonusType), viewId));
}

} // namespace game
