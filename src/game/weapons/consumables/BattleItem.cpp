/*
 * Carries a placed item from its spawn to its removal, for mines, shields and other kinds alike.
 * The spawn data yields the owner and the catalogue entry, from which strength is worked out on
 * demand. Ending runs through one path: `Abandon` stops timers and hides the item,
 * `RemoveFromBattle` announces the end, and the client that owns the view destroys it for
 * everyone. The announcement is repeated on destruction, so that the consumable that placed the
 * item hears of it either way.
 */
#include "game/weapons/consumables/BattleItem.h"

#include "engine/content/ClassInfo.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "engine/rooms/ViewIds.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/BattleEvents.h"
#include "game/battle/net/InstantiationData.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void BattleItem::OnNetworkInstantiate(const MessageInfo& info) {
    view = Object().Get<NetworkView>();
    instantiationTime = info.time;
    viewId = view->Id();
    Value::List common = view->instantiationData;
    common.resize(2); // a super weapon's goes on with its target
    const auto data = InstantiationDataBase::Parse<InstantiationDataConsumable>(common);
    ownerId = data->OwnerId;
    owner = BattleController::FindVehicle(ownerId);
    consumableInfo = ConsumableInfo::GetInfo(data->ConsumableId);
    // A missing entry or owner is only logged here; ending the item is left to the override, which
    // may manage without an owner as the mine does.
    if (!consumableInfo) {
        Log::Error("[BattleItem] Can't find consumable {} for {}", data->ConsumableId, ShortNameOf(typeid(*this)));
    } else if (!owner) {
        Log::Error("[BattleItem] Can't find owner '{}' for {}, {}", ownerId, ShortNameOf(typeid(*this)),
                   consumableInfo->name);
    }
}

int BattleItem::CalcPower(VehicleController* target) const {
    const ConsumableInfo& entry = *consumableInfo;
    if (entry.powerModifier == VehicleEffect::ModifierType::Fixed) return Truncate(entry.powerValue);
    // The parameter is read from the target or the owner, as the entry says. From a base of 200, a
    // sum with 50 gives 250, and any other modifier with 1.5 gives 300.
    const VehicleController* measure = entry.powerContext == DamageCalcContext::Target  ? target
                                       : entry.powerContext == DamageCalcContext::Owner ? owner.Get()
                                                                                        : nullptr;
    if (!measure) return 0;
    const float base = measure->GetParameterForCalc(entry.powerParameter);
    const bool isSum = entry.powerModifier == VehicleEffect::ModifierType::Sum;
    return Truncate(isSum ? base + entry.powerValue : base * entry.powerValue);
}

bool BattleItem::IsMine() const { return view && view->IsMine(); }

bool BattleItem::CanWork() {
    if (consumableInfo && owner) return true;
    Abandon();
    return false;
}

void BattleItem::Abandon() {
    // Pending timed calls go first, so that none of them acts on an item that has already ended.
    CancelTimed();
    // Hides it at once on this client, which may have to wait for the owning one to destroy it.
    Object().SetActive(false);
    RemoveFromBattle();
}

void BattleItem::RemoveFromBattle() {
    AnnounceDestroyed();
    if (IsMine()) return Rooms::Destroy(Object());
    // The master of a bot's item may have fallen silent before its end.
    if (OwnerOfView(viewId) == 0) Dispatcher::Subscribe(EventId::NowImMaster, On<&BattleItem::OnIamMaster>(this));
}

void BattleItem::OnIamMaster(EventId, const EventInfo*) {
    // Asked afresh, because the view may have come under this client's control since the item
    // ended.
    if (IsMine()) Rooms::Destroy(Object());
}

void BattleItem::OnDestroyed() {
    // Reached also when the item is destroyed without `RemoveFromBattle`. After an earlier
    // announcement this one finds the id already erased and changes nothing.
    AnnounceDestroyed();
    // An earlier master may have announced a bot's; then no consumable here knows of it.
    const bool isBots = OwnerOfView(viewId) == 0;
    if (isBots && IsMine() && IsEndWatched()) BattleEvents::Withdraw(BattleEvent::BattleItemSpawn, viewId);
}

void BattleItem::AnnounceDestroyed() const {
    if (Dispatcher::HasInstance()) Dispatcher::Send(EventId::CachedBattleConsumableDestroyed, EventInfo_I(viewId));
}

// Tells an end in battle from the closing of the room or scene: the room must still be joined, and
// the effect pool must neither be gone nor doomed.
bool BattleItem::IsEndWatched() const {
    return consumableInfo && Rooms::InRoom() && EffectPoolDispatcher::HasInstance() &&
           !EffectPoolDispatcher::Instance()->Object().IsDoomed();
}

// Call it only after `CanWork`, since the owner is dereferenced. A death before the subscription
// would send no further event, hence the check right after it.
void BattleItem::WatchOwnerDeath() {
    Dispatcher::Subscribe(EventId::TankKilled, On<&BattleItem::OnVehicleKilled>(this));
    if (IsMine() && !owner->IsAvailable()) OnOwnerKilled(); // it was still on its way
}

void BattleItem::OnVehicleKilled(EventId, const EventInfo* info) {
    // Compares ids and not vehicles, so it still matches when the owner's object is gone.
    if (As<EventInfo_III>(info).int1 == ownerId) OnOwnerKilled();
}

void BattleItem::MountOn(SceneObject& point) {
    Object().SetParent(&point, Keep::Local);
    Object().SetLocalPosition(Vector3(0));
    Object().SetLocalRotation(NO_ROTATION);
    Object().SetLocalScale(Vector3(1));
}

} // namespace game
