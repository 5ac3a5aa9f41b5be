/*
 * Carries the aim of a weapon from the network message to its shot. The message names a target and
 * a point in that target's local space; turning the point back into the world on each call lets
 * the aim follow a target that moves. `PlayShotEffect` hands on the shot point that
 * `MountOnShotPoint` stored, so mounting comes first.
 */
#include "game/weapons/super/SuperWeapon.h"

#include "engine/rooms/NetworkView.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/InstantiationData.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void SuperWeapon::OnNetworkInstantiate(const MessageInfo& info) {
    BattleItem::OnNetworkInstantiate(info);
    const auto data = InstantiationDataBase::Parse<InstantiationDataSuperWeapon>(view->instantiationData);
    target = BattleController::FindVehicle(data->TargetId);
    aimPointLocalToTarget = data->AimPointLocalToTarget;
}

Vector3 SuperWeapon::AimPoint() const { return target->Object().PointToWorld(aimPointLocalToTarget); }

void SuperWeapon::MountOnShotPoint() {
    shotPoint = owner->GetShotPoint(*this);
    // Without a shot point for this item, the owner's own object serves as one.
    if (!shotPoint) shotPoint = &owner->Object();
    MountOn(*shotPoint);
}

std::uint32_t SuperWeapon::HitMask() const { return owner->HitMask() & ~Layers::Bit(owner->OwnLayer()); }

void SuperWeapon::PlayShotEffect(const Template<SceneObject>& effect) const {
    EffectPoolDispatcher::GetFromPool(effect, Object().Position(), Object().Rotation(), true, shotPoint.Get());
}

void SuperWeapon::AnnounceShot(GunShellInfo::ShellType shellType) const {
    if (owner && owner->IsMain()) Dispatcher::Send(EventId::MyTankShots, EventInfo_I(static_cast<int>(shellType)));
}

} // namespace game
