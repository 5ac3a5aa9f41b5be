// What happens when an item is used in a battle. When it can't be: BattleConsumable.WhenUsable.cpp.
#include "game/weapons/consumables/BattleConsumable.h"

#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/rooms/Rooms.h"
#include "game/audio/ConsumableAudioContainer.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/BattleEvents.h"
#include "game/battle/net/InstantiationData.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/net/server/BattleServer.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"

namespace game {

using namespace engine;

namespace {
/// Items that stand long enough to matter to a player who joins later.
constexpr std::string_view CACHABLE_CONSUMABLES[] = {"Landmine", "Shield", "Drone_Gauss", "Drone_Guns", "Drone_Rocket"};
} // namespace

// `consumableInfo` is declared first in the class, so it is filled before the id, names and first
// delay are read through it; `info` must not be null. A new slot starts on cool-down: with a
// `firstDelay` of 5 at game time 100 it is ready at 105.
BattleConsumable::BattleConsumable(VehicleController& owner, std::shared_ptr<ConsumableInfo> info,
                                   ConsumableEffectType type)
    : consumableInfo(std::move(info)),
      id(consumableInfo->id),
      owner(&owner),
      name(consumableInfo->name),
      templateName(consumableInfo->templateName),
      Type(type),
      readyTime(Time::Now() + consumableInfo->firstDelay) {}

BattleConsumable::~BattleConsumable() {
    // The last vehicles are freed when their App, and with it the bus, is over.
    if (!cachedConsumablesViewId.empty() && App::CurrentOrNone()) StopWatchingItems();
}

int BattleConsumable::Amount() const {
    return CollectionExtensions::GetValueOrDefault(*BattleController::battleInventory, id);
}

void BattleConsumable::SetAmount(int amount) { BattleController::battleInventory[id] = amount; }

// The order matters: the owner is tested before it is dereferenced, and nothing is spent unless
// `CanBeUsed` agrees. The 0 is ignored, because a player's cool-down comes from the catalogue.
bool BattleConsumable::Use() { return owner && CanBeUsed(*owner) && Apply(false, 0); }

// Spends the item first, then lets it act: amount and cool-down change before effects, sound and
// placing. The first test is the only one that leaves everything untouched.
bool BattleConsumable::Apply(bool isBotConsumable, int cooldown) {
    if (!owner || !owner->IsAvailable()) return false;
    if (!isBotConsumable) BattleServer::Instance().UseConsumable(id);
    // Super weapons are not counted here. Both calls are virtual, so a subclass that keeps its
    // count elsewhere has to override the pair.
    if (!consumableInfo->isSuperWeapon) SetAmount(Amount() - 1);
    // A bot's use at time 300 with a cool-down of 20 makes the slot ready at 320; for a player
    // `reloadTime` takes the place of the 20.
    readyTime = Time::Now() + (isBotConsumable ? static_cast<float>(cooldown) : consumableInfo->reloadTime);
    firstReload = false;
    ApplyEffects();
    // The sound is heard at the player's own vehicle.
    if (const auto* sounds = isBotConsumable ? nullptr : ConsumableAudioContainer::Instance()) {
        sounds->GetAudio(*consumableInfo);
    }
    if (!templateName.empty()) {
        // A bot's super weapon stops here without an item or an event. Cool-down and effects have
        // already taken hold, so this false does not mean that nothing happened.
        if (consumableInfo->isSuperWeapon && isBotConsumable) return false;
        PlaceItem();
    }
    if (owner->IsMine()) {
        Dispatcher::Send(EventId::ConsumableUsed, EventInfo_II(owner->PlayerId(), id),
                         Dispatcher::EventTargetType::ToAll);
    }
    return true;
}

void BattleConsumable::ApplyEffects() {
    for (const VehicleEffect& effect : consumableInfo->effects) {
        // Without a target type the effect lands on the user himself. Otherwise it goes as a
        // request to the client that owns the targeted vehicle, and with no target nothing is
        // sent.
        if (consumableInfo->target == ConsumableTargetType::None) {
            owner->ApplyEffect(effect);
        } else if (const VehicleController* target = owner->Target()) {
            SendToOwnerOf(*target, EventId::TankEffectRequest, EventInfo_IE(target->PlayerId(), effect));
        }
    }
}

BattleConsumable::TargetInfo BattleConsumable::GetTargetInfoBySuperWeaponType() const {
    // A drone gets the defaults, target -1 and a zero aim point.
    if (consumableInfo->SuperWeaponType() == SuperWeaponType::Drone) return {};
    return {owner->TargetId(), owner->AimPointLocalToTarget()};
}

void BattleConsumable::PlaceItem() {
    auto payload = InstantiationDataConsumable::Create(owner->PlayerId(), id);
    // A super weapon's data replaces the plain one, as it also has to carry the target and the aim
    // point.
    if (consumableInfo->isSuperWeapon) {
        const auto [targetId, aimPoint] = GetTargetInfoBySuperWeaponType();
        payload = InstantiationDataSuperWeapon::Create(owner->PlayerId(), id, targetId, aimPoint);
    }
    // A bot's item stays when its master leaves.
    const int viewId = owner->IsBot() ? Rooms::AllocateRoomViewId() : Rooms::AllocateViewId();
    // The view id travels with the spawn, so that every client makes the item under the same one.
    const Value::Table content{{"templateName", templateName},
                               {"position", owner->GetConsumableInstantiatePosition(templateName)},
                               {"rotation", owner->Object().Rotation()},
                               {"networkId", viewId},
                               {"data", payload->GetObjectArray()}};
    const bool isCached = std::ranges::count(CACHABLE_CONSUMABLES, templateName) > 0;
    // The id is noted before the spawn goes out, so the item's end finds it in the set however
    // soon it comes.
    if (isCached) PrepareToHandleConsumableDestroyed(viewId);
    // An announced spawn can be withdrawn by its view id later, which `UnregistreCachedConsumable`
    // does. The other items are raised once and need no such care.
    if (isCached || Rooms::IsOffline()) {
        BattleEvents::Announce(BattleEvent::BattleItemSpawn, content);
    } else {
        Rooms::Raise(static_cast<std::uint8_t>(BattleEvent::BattleItemSpawn), content, {.receivers = Receivers::All});
    }
}

void BattleConsumable::PrepareToHandleConsumableDestroyed(int viewId) {
    if (!cachedConsumablesViewId.insert(viewId).second) {
        Log::Error("Ошибка: ID - {} уже зарегистрирован, возможно предыдущий объект не был корректно уничтожен",
                   viewId);
    } else if (cachedConsumablesViewId.size() == 1) {
        // Subscribes only when the set grows from none to one; a second living item shares that
        // subscription, and the last one to end cancels it.
        Dispatcher::Subscribe(EventId::CachedBattleConsumableDestroyed,
                              On<&BattleConsumable::UnregistreCachedConsumable>(this));
    }
}

void BattleConsumable::UnregistreCachedConsumable(EventId, const EventInfo* eventInfo) {
    const int viewId = As<EventInfo_I>(eventInfo).int1;
    // The event reaches every consumable that listens, whichever placed the item. Erasing is the
    // test for whose it is: 0 means another's, or an end that was already handled, since an item
    // may announce its end twice.
    if (!owner || !owner->IsMine() || cachedConsumablesViewId.erase(viewId) == 0) return;
    // Panel and catalogue entry are the player's, also on the client that drives the bots.
    if (owner->IsMain()) {
        IEPanel::RemoveCell(id);
        if (consumableInfo->isSuperWeapon) consumableInfo->SetActiveNow(false);
    }
    if (cachedConsumablesViewId.empty()) StopWatchingItems();
    // Without this, a player who joins later would still be given the item that has ended.
    BattleEvents::Withdraw(BattleEvent::BattleItemSpawn, viewId);
}

void BattleConsumable::StopWatchingItems() {
    Dispatcher::Unsubscribe(EventId::CachedBattleConsumableDestroyed,
                            On<&BattleConsumable::UnregistreCachedConsumable>(this));
}

} // namespace game
