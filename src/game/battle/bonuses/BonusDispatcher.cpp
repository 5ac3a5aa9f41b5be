// Announcing and making bonuses of every kind.
#include "game/battle/bonuses/BonusDispatcher.h"

#include "engine/content/Content.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/net/InstantiationData.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/events/Subscriptions.h"
#include "game/net/server/BattleServer.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

// A second dispatcher is reported but still takes over as the instance.
void BonusDispatcher::OnCreated() {
    if (HasInstance()) Log::Error("There are more than one BonusDispatcher on the scene");
    ClaimInstance();
    Listen(true);
}

void BonusDispatcher::OnDestroyed() {
    Listen(false);
    ReleaseInstance();
}

// One table serves both subscribing and unsubscribing, so a handler added here is also taken off
// when the dispatcher goes.
void BonusDispatcher::Listen(bool isListening) {
    // clang-format off
    SetSubscribed(isListening, {
        {EventId::TankKilled,         On<&BonusDispatcher::OnTankKilled>(this)},
        {EventId::HelicopterKilled,   On<&BonusDispatcher::OnHelicopterKilled>(this)},
        {EventId::TryingTakeItem,     On<&BonusDispatcher::OnItemTakenTry>(this)},
        {EventId::NowImMaster,        On<&BonusDispatcher::OnImMaster>(this)},
        {EventId::BeforeReconnecting, On<&BonusDispatcher::OnDisconnect>(this)},
        {EventId::TroubleDisconnect,  On<&BonusDispatcher::OnDisconnect>(this)},
    });
    // clang-format on
}

const Http::BonusDispatcher& BonusDispatcher::Options() { return BattleServer::Instance().options.bonusDispatcher; }

void BonusDispatcher::RegisterBonusItem(BonusItem& item) {
    if (Instance()) Instance()->bonusItems.emplace_back(&item);
}

// Called as the item is destroyed, so that the list keeps no entry for it.
void BonusDispatcher::UnRegisterBonusItem(BonusItem& item) {
    if (Instance()) std::erase(Instance()->bonusItems, &item);
}

// Ends the round routine and whatever is timed; the list of existing bonuses is left as it is.
void BonusDispatcher::OnDisconnect() {
    StopRoutines();
    CancelTimed();
}

// The view id is allocated once, here, and travels with the announcement, so the bonus has the
// same id on every client. The order within the list is template name, position, map flag, info.
void BonusDispatcher::Announce(const std::string& templateName, const Vector3& position, bool isMapBonus,
                               const BonusInfo& info) {
    const Value::List data{GameManager::TemplateNamePrefix() + templateName, position, isMapBonus, Value::Box(info)};
    BattleEvents::Announce(
        BattleEvent::BonusSpawn,
        {{BattleEvents::ViewIdKey(BattleEvent::BonusSpawn), Rooms::AllocateRoomViewId()}, {"data", data}});
}

// The map flag goes unused: the item finds out by itself, from whether its template carries a
// MapBonus.
void BonusDispatcher::BonusSpawn(const std::string& templateName, const Vector3& position, int viewId, bool,
                                 const BonusInfo& info) {
    if (Instance()) StartTask(Instance()->BonusSpawnRoutine(templateName, position, viewId, info));
}

// The parameters are taken by value because the routine goes on after its caller has returned,
// when references could be dangling.
Task<> BonusDispatcher::BonusSpawnRoutine(std::string templateName, Vector3 position, int viewId, BonusInfo info) {
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<BonusItem>("vehicles", templateName));
    co_yield Until(load);
    if (!load.Result()) co_return Log::Error("There is no bonus named '{}'", templateName);
    // Checked only after the loading, during which the player may have left the room or the bonus
    // may have been taken and destroyed. Without this a bonus would appear here that no longer
    // exists for the others.
    if (!Rooms::InRoom() || Rooms::WasDestroyed(viewId)) co_return;
    BonusItem& item = Content::Instantiate(*load.Result(), position, Quaternion(1, 0, 0, 0));
    // Adopt comes first: it ties the object to the announced id and the packed info, and the item
    // reads both from the view it is handed.
    item.OnNetworkInstantiate(
        BattleEvents::Adopt(item.Object(), viewId, InstantiationDataBonus::Create(info)->GetObjectArray()));
}

} // namespace game
