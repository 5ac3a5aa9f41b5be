/*
 * Points the player towards near enemies that the camera doesn't show. `EnemyPointers` holds one
 * pointer per enemy, made when he joins and destroyed when he leaves, and a timer regularly picks
 * which are visible and how faint they are. Each `EnemyPointer` moves itself every frame, on a
 * circle whose size `EnemyPointers` shares with it. Before the player's own vehicle appears
 * pointers are made but kept hidden, because friend and enemy can't be told apart yet.
 */
#include "game/battle/ui/minimap/siblings/EnemyPointers.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/math/Angles.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/ui/feedback/ScreenDirection.h"
#include "game/battle/ui/minimap/siblings/MainEnemy.h"
#include "game/core/DT.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void EnemyPointer::OnCreated() {
    sprite = Object().GetBelow<Ui2dSprite>(true);
    regularScale = sprite->scale;
    regularColor = sprite->color;
}

void EnemyPointer::SetIsMain(bool value) {
    isMain = value;
    // Going back to regular also restores the alpha saved at creation; the next selection fades
    // the pointer by rank again.
    sprite->color = value ? MAIN_ENEMY_COLOR : regularColor;
    sprite->scale = regularScale * (value ? MAIN_ENEMY_SCALE_MULTIPLIER : 1);
}

void EnemyPointer::SetAlpha(float alpha) {
    // The main enemy keeps the alpha of its own colour, however far down the ranking it is.
    if (!isMain) sprite->color.a = alpha;
}

void EnemyPointer::OnFrame() {
    const VehicleController* myVehicle = BattleController::MyVehicle();
    if (!myVehicle || !Vehicle) return;
    const Vector2 seen = myVehicle->Object().PointToLocal(Vehicle->Object().Position());
    // Normalizing drops the distance and keeps the direction: (3, 4) with a field size of 100
    // gives (60, 80).
    const Vector3 place{Normalized(seen) * EnemyPointers::FieldSize(), 0};
    Object().SetLocalPosition(place);
    PointUpAlong(Object(), place);
}

void EnemyPointers::OnCreated() {
    constexpr double SELECTION_INTERVAL = 0.2;
    *currentFieldSize = fieldSize;
    using Self = EnemyPointers;
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&Self::OnMainTankAppeared>(this));
    Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&Self::OnTankConnected>(this));
    Dispatcher::Subscribe(EventId::TankAvailabilityChanged, On<&Self::OnTankAvailabilityChanged>(this));
    Dispatcher::Subscribe(EventId::TankLeftTheGame, On<&Self::OnTankLeftTheGame>(this));
    Dispatcher::Subscribe(EventId::SecondaryWeaponUsed, On<&Self::OnSecondaryWeaponUsed>(this));
    Every(0, SELECTION_INTERVAL, On<&Self::SelectEnemies>(this));
}

EnemyPointer* EnemyPointers::GetItem(int playerId) const {
    const auto found = pointers.find(playerId);
    return found == pointers.end() ? nullptr : found->second.Get();
}

bool EnemyPointers::EnemyInView(const Camera& camera, const VehicleController& enemy) const {
    const Vector3 direction = Normalized(enemy.Object().Position() - camera.Object().Position());
    // The view counts as a cone around the camera's axis. With a field of view of 60 degrees the
    // limit is cos 30, about 0.87; an enemy 20 degrees off gives 0.94 and is in view. Obstacles
    // play no part.
    return glm::dot(camera.Object().Forward(), direction) >= viewAngleCos.value_or(1);
}

void EnemyPointers::SelectEnemies() {
    const VehicleController* myVehicle = BattleController::MyVehicle();
    const Camera* camera = Camera::Main();
    // Computed once, from the first main camera found, and kept from then on.
    if (camera && !viewAngleCos) viewAngleCos = std::cos(camera->fieldOfView * RADIANS_PER_DEGREE / 2);
    if (!myVehicle || !camera) return;
    orderedEnemies.clear();
    for (const auto& [playerId, pointer] : pointers) {
        // Vehicles out of play take no rank; `OnTankAvailabilityChanged` has already hidden their
        // pointers.
        if (!pointer->Vehicle || !pointer->Vehicle->IsAvailable()) continue;
        const Vector3 way = pointer->Vehicle->Object().Position() - myVehicle->Object().Position();
        const EnemyInfo enemy{pointer.Get(), glm::dot(way, way)};
        // Inserting at the lower bound keeps the list sorted from nearest to farthest. Squared
        // distances give the same order as real ones, without a root.
        orderedEnemies.insert(std::ranges::lower_bound(orderedEnemies, enemy.SqrDistance, {}, &EnemyInfo::SqrDistance),
                              enemy);
    }
    float shown = 0;
    for (std::size_t rank = 0; rank < orderedEnemies.size(); ++rank) {
        EnemyPointer& pointer = *orderedEnemies[rank].pointer;
        // Enemies in view use up a rank as well. If the limit were 3 and the nearest enemy were on
        // screen, only the second and third could get a pointer.
        const bool isWanted = rank < ENEMIES_IN_VIEW && !EnemyInView(*camera, *pointer.Vehicle);
        pointer.Object().SetActive(isWanted);
        // `shown` counts visible pointers, not ranks, so the nearest visible one is opaque and
        // each further one is fainter by `ALPHA_RATIO`.
        if (isWanted) pointer.SetAlpha(1 - ALPHA_RATIO * shown++);
    }
}

void EnemyPointers::OnMainTankAppeared() {
    // Whoever came before the player counted as an enemy.
    for (const auto& [playerId, pointer] : decltype(pointers)(pointers)) {
        // The loop walks a copy of the map, because `RemovePointer` erases from the original.
        if (!pointer->Vehicle || pointer->Vehicle->IsMainsFriend()) {
            RemovePointer(playerId);
        } else {
            pointer->Object().SetActive(pointer->Vehicle->IsAvailable());
        }
    }
}

void EnemyPointers::OnTankConnected(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    VehicleController* vehicle = BattleController::FindVehicle(playerId);
    if (!vehicle || vehicle->IsMain() || vehicle->IsMainsFriend()) return;
    if (GetItem(playerId)) return DT::LogError("Player {0} has an enemy pointer already", playerId);
    EnemyPointer& pointer = Content::Instantiate(*pointerTemplate, &Object());
    pointer.Vehicle = vehicle;
    // Without the player's vehicle the pointer stays hidden until `OnMainTankAppeared` decides
    // about it.
    pointer.Object().SetActive(BattleController::MyVehicle() && vehicle->IsAvailable());
    pointers[playerId] = &pointer;
}

void EnemyPointers::OnTankAvailabilityChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    EnemyPointer* pointer = GetItem(change.int1);
    // Only the loss of availability acts at once; a vehicle that returns is shown by the next
    // selection if it qualifies.
    if (pointer && change.int2 == 0) pointer->Object().SetActive(false);
}

void EnemyPointers::OnTankLeftTheGame(EventId, const EventInfo* info) { RemovePointer(As<EventInfo_I>(info).int1); }

void EnemyPointers::RemovePointer(int playerId) {
    if (EnemyPointer* pointer = GetItem(playerId)) Destroy(pointer->Object());
    // Erasing an id without an entry does nothing, so friends, who have no pointer, may leave
    // through here too.
    pointers.erase(playerId);
}

void EnemyPointers::OnSecondaryWeaponUsed(EventId, const EventInfo* info) {
    MarkMainEnemy(pointers, As<EventInfo_IIIV>(info));
}

} // namespace game
