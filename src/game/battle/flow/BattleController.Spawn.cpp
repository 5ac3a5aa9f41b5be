// Every client makes its own copy of each vehicle and item, from a template and under the announced view id.
#include "game/battle/flow/BattleController.h"

#include "engine/content/Content.h"
#include "engine/core/Time.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/net/InstantiationData.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/consumables/BattleItem.h"

namespace game {

using namespace engine;

namespace {

// Battle items are loaded from this bundle too.
constexpr const char* VEHICLES_BUNDLE = "vehicles";
constexpr double ITEM_OWNER_WAITING = 2; ///< seconds; a mine may have outlived the bot that laid it

// The player's vehicle goes in unconditionally and under its battle template name. Each bot goes
// in under its bot template name and is left out when vehicleInfos has no entry for its id.
std::vector<std::string> TutorialTemplateNames() {
    auto& infos = *GameData::vehicleInfos;
    std::vector<std::string> names{Asset(infos[GameData::CurrentTutorialVehicleId()])->TemplateNameBattle()};
    for (const int id : {GameData::TUTORIAL_STANDART_BOT_VEHICLE_ID, GameData::TUTORIAL_FAT_BOT_VEHICLE_ID}) {
        if (infos.contains(id)) names.push_back(infos[id]->TemplateNameBot());
    }
    return names;
}

} // namespace

// Fills the table in which MakeVehicle looks up announced template names. The tutorial loads its
// few templates one after another; any other battle takes the whole bundle at once.
Task<> BattleController::LoadAllVehicles() {
    if (ProfileInfo::IsBattleTutorial() && !ClipMakerData::TempData->ActiveClipMode) {
        const std::vector<std::string> names = TutorialTemplateNames();
        for (const std::string& name : names) {
            const auto load =
                StartTask(AssetBundleManager::LoadGameAssetAsync<VehicleController>(VEHICLES_BUNDLE, name));
            co_yield Until(load);
            // One failed load ends the task with isReady still false, even if earlier templates
            // are already in the table.
            if (!load.Result()) co_return;
            vehicleTemplates[name] = load.Result();
        }
    } else {
        const auto load = StartTask(AssetBundleManager::LoadAllGameAssetsAsync<VehicleController>(VEHICLES_BUNDLE));
        co_yield Until(load);
        // The key is the template object's own name, so an announcement has to carry exactly that
        // name.
        for (const auto& vehicle : load.Result()) vehicleTemplates[vehicle->Object().name] = vehicle;
    }
    isReady = !vehicleTemplates.empty();
}

/// Null when the template is unknown, or the vehicle has gone already.
VehicleController* BattleController::MakeVehicle(const Announcement& announced, const std::string& name) {
    const auto original = vehicleTemplates.find(announced.templateName);
    if (original == vehicleTemplates.end()) {
        Log::Error("Template '{}' is not present in the table of vehicle templates", announced.templateName);
        return nullptr;
    }
    if (Rooms::WasDestroyed(announced.viewId)) return nullptr;
    // A replayed announcement tells of an earlier spawn, so the spawn points are not told of it.
    if (!announced.isReplay) SpawnPoints::OnSpawnAnnounced(announced.position);
    VehicleController& vehicle = Content::Instantiate(*original->second, announced.position, announced.rotation);
    vehicle.Object().name = name;
    return &vehicle;
}

void BattleController::VehicleSpawn(const std::string& templateName, const Vector3& position,
                                    const Quaternion& rotation, int viewId, const TankData& data, int superWeaponId,
                                    int vehicleId) {
    const int sender = Rooms::Current().sender;
    // The player id in the data and the owner of the view must both be the sender. A call from
    // player 3 is refused if it carries playerId 5, and also if its view belongs to player 5.
    if (data.playerId != sender || OwnerOfView(viewId) != sender) {
        return Log::Warning("BattleController: VehicleSpawn from player {} was refused", sender);
    }
    const auto payload = InstantiationDataPlayer::Create(data, superWeaponId, vehicleId);
    // The replay flag is read while the call is being handled and travels in the announcement, so
    // the task needs nothing from Rooms::Current() later.
    StartTask(VehicleSpawnAsync(
        {templateName, position, rotation, viewId, payload->GetObjectArray(), Rooms::Current().isReplay}));
}

// The announcement is taken by value because the coroutine outlives the call that started it. All
// clients run this for each player's vehicle, but only the owner of the view goes on to make it
// the main one.
Task<> BattleController::VehicleSpawnAsync(Announcement announced) {
    const Ref vehicle(MakeVehicle(announced, fmt::format("Vehicle_{}", announced.viewId)));
    if (!vehicle) co_return;
    const MessageInfo message = BattleEvents::Adopt(vehicle->Object(), announced.viewId, announced.payload);
    const auto setUp = StartTask(vehicle->OnNetworkInstantiate(message));
    co_yield Until(setUp);
    // The vehicle may have been destroyed or doomed during the wait. A client that already has its
    // own vehicle keeps that one.
    if (!vehicle || vehicle->Object().IsDoomed() || myVehicle || !message.view->IsMine()) co_return;
    SetMainVehicle(*vehicle);
    // Sent after SetMainVehicle, so that listeners, OnMainTankAppeared among them, find the
    // player's vehicle and ids in place.
    Dispatcher::Send(EventId::MainTankAppeared, EventInfo_SimpleEvent());
}

// Takes the same path as a player's vehicle, but never touches myVehicle. Only the client that
// owns the view puts the bot into play, and only if its setup succeeded.
Task<> BattleController::BotSpawnAsync(Announcement announced, std::string name) {
    const Ref bot(MakeVehicle(announced, name));
    if (!bot) co_return;
    const MessageInfo message = BattleEvents::Adopt(bot->Object(), announced.viewId, announced.payload);
    const auto setUp = StartTask(bot->OnNetworkInstantiate(message));
    co_yield Until(setUp);
    if (bot && message.view->IsMine() && bot->IsInitialized()) {
        bot->MakeRespawn(announced.position, announced.rotation, true);
    }
}

void BattleController::BattleItemSpawn(const std::string& templateName, const Vector3& position,
                                       const Quaternion& rotation, int viewId, const Value::List& payload) {
    Start(BattleItemSpawnRoutine({templateName, position, rotation, viewId, payload, Rooms::Current().isReplay}));
}

Routine BattleController::BattleItemSpawnRoutine(Announcement announced) {
    const auto load =
        StartTask(AssetBundleManager::LoadGameAssetAsync<BattleItem>(VEHICLES_BUNDLE, announced.templateName));
    co_yield Until(load);
    if (!load.Result()) co_return Log::Error("There is no battle item named '{}'", announced.templateName);

    // A joiner hears of the items that lie about before any vehicle has been set up.
    while (!myVehicle && Rooms::InRoom()) co_yield NextFrame;
    // Read after the wait above, because an empty payload means the local player, and myPlayerId
    // is -1 until SetMainVehicle has run.
    const int ownerId = announced.payload.empty() ? myPlayerId : announced.payload.front().AsInt();
    // Checks once a frame and gives up after the limit: a wait begun at 10.0 ends at 12.0, and the
    // item is then made without its owner. An owner that is ready at once costs no frame.
    for (const double limit = Time::Now() + ITEM_OWNER_WAITING; Time::Now() < limit; co_yield NextFrame) {
        const VehicleController* owner = FindVehicle(ownerId);
        if (owner && owner->IsInitialized()) break;
    }
    // During the waits the player may have left the room, the battle may have ended or the item
    // may have been destroyed. The item is instantiated only after this, so there is nothing to
    // clean up.
    if (!myVehicle || isBattleFinished || Rooms::WasDestroyed(announced.viewId)) co_return;

    const Ref item(&Content::Instantiate(*load.Result(), announced.position, announced.rotation));
    MessageInfo message = BattleEvents::Adopt(item->Object(), announced.viewId, announced.payload);
    // Restores the flag from the time of the announcement, since the waits have long outlasted
    // that message.
    message.isReplay = announced.isReplay;
    while (item && !message.view->IsReady()) co_yield NextFrame;
    if (item) item->OnNetworkInstantiate(message);
}

} // namespace game
