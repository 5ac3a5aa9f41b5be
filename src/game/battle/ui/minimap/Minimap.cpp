/*
 * Keeps one icon per player id in `items` and converts world positions and headings into those of
 * the picture. Vehicle events create, hide or remove icons; each icon then asks `PlaceOf` and
 * `HeadingOf` where to stand, which makes sense only once `OnStarted` has found both corners and
 * set the scales. Icons wait for the player's own vehicle, whose arrival creates them for all
 * vehicles present. The picture loads separately, so icons don't depend on it.
 */
#include "game/battle/ui/minimap/Minimap.h"

#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/core/App.h"
#include "engine/math/Angles.h"
#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/ui/minimap/MinimapTankIcon.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/DT.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void Minimap::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&Minimap::OnVehicleAppeared>(this));
    Dispatcher::Subscribe(EventId::TankRespawned, On<&Minimap::OnVehicleAppeared>(this));
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&Minimap::OnMainVehicleAppeared>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&Minimap::OnVehicleKilled>(this));
    Dispatcher::Subscribe(EventId::TankLeftTheGame, On<&Minimap::OnVehicleLeftGame>(this));
    Dispatcher::Subscribe(EventId::PlayerKickout, On<&Minimap::OnVehicleLeftGame>(this));
    Dispatcher::Subscribe(EventId::OnStatTableChangeVisibility, On<&Minimap::OnStatTableChangeVisibility>(this));
    if (ourTeamCount && enemyTeamCount)
        Dispatcher::Subscribe(EventId::TeamScoreChanged, On<&Minimap::TeamScoreChanged>(this));
    // The template tells whether icons have a place for chat marks; without one the event is of no
    // use here.
    if (itemTemplate->chatMessageWrapper) {
        Dispatcher::Subscribe(EventId::BattleChatCommand, On<&Minimap::OnBattleChatCommand>(this));
    }
}

void Minimap::OnStarted() {
    // The corners are not looked up in a tutorial scene, so `IsMeasured` stays false there.
    if (Scenes::ActiveName().find("tutorial") != std::string::npos) return Object().SetActive(false);
    TeamScoreChanged();
    if (battleCountGO && BattleController::BattleMode() == GameMode::Deathmatch) battleCountGO->SetActive(false);

    realMapCornerBL = HomeApp().Find("MapCornerBL");
    realMapCornerTR = HomeApp().Find("MapCornerTR");
    if (!IsMeasured()) {
        DT::LogError("Cant find corner objects for minimap. Disabling it...");
        return Object().SetActive(false);
    }
    // The upper right corner is a child of the lower left one, so its local position is the extent
    // of the map. A picture 200 units wide over 400 metres gives 0.5.
    scaleKoefX = std::abs(Ratio(sprMap->dimensions.x, realMapCornerTR->LocalPosition().x));
    scaleKoefY = std::abs(Ratio(sprMap->dimensions.y, realMapCornerTR->LocalPosition().z));
    StartTask(LoadPicture());
}

Task<> Minimap::LoadPicture() {
    const std::string name = "minimap_" + Scenes::ActiveName();
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<Texture>("minimap", name));
    co_yield Until(load);
    if (!load.Result()) {
        DT::LogError("Minimap.OnStarted: Loaded from bundle '{1}' minimap '{0}' is null!", name,
                     HelpTools::GameBundle("minimap"));
        co_return;
    }
    sprMap->Object().SetActive(true);
    sprMap->Object().GetOrAdd<Ui2dTextureSprite>().SetTexture(load.Result());
}

// Offsets run left and down from the upper right corner, hence the minus signs. With the corner at
// x 200, z 150, a vehicle at x 100, z 50 and both scales 0.5, the result is (-50, -50).
Vector2 Minimap::PlaceOf(const Vector3& position) const {
    const Vector3 distance = glm::abs(realMapCornerTR->Position() - position);
    return {-distance.x * scaleKoefX, -distance.z * scaleKoefY};
}

float Minimap::HeadingOf(const SceneObject& object) const {
    // Height is ignored. A direction along the map's x axis gives 0 degrees, one along z gives 90.
    const Vector3 forward = realMapCornerBL->DirectionToLocal(object.Forward());
    return std::atan2(forward.z, forward.x) * DEGREES_PER_RADIAN;
}

MinimapTankIcon* Minimap::GetItem(int networkPlayerId) const {
    const auto found = items.find(networkPlayerId);
    return found == items.end() ? nullptr : found->second.Get();
}

void Minimap::ShowIcon(int playerId) {
    // `Setup` uses the vehicle without a check, so an unknown player must stop here. The log gives
    // his name if the statistics have it, otherwise his id.
    if (!BattleController::FindVehicle(playerId)) {
        const auto entry = BattleController::GameStat().find(playerId);
        DT::LogError(
            "CreateIcon. Player {0} was not found in BattleController.allVehicles!",
            entry == BattleController::GameStat().end() ? std::to_string(playerId) : entry->second->playerName);
        return;
    }
    // A missing entry is created empty and filled on the next line. After a respawn the icon
    // hidden at the kill is found here and used again.
    Ref<MinimapTankIcon>& icon = items[playerId];
    if (!icon) icon = &Content::Instantiate(*itemTemplate, itemsParent.Get());
    icon->Object().SetActive(true);
    icon->Setup(playerId);
}

void Minimap::HideIcon(int playerId, bool removeItem) {
    MinimapTankIcon* icon = GetItem(playerId);
    if (!icon) return;
    icon->Object().SetActive(false);
    // A killed vehicle may respawn, so its icon is only hidden; one that left the game loses icon
    // and entry.
    if (!removeItem) return;
    Destroy(icon->Object());
    items.erase(playerId);
}

void Minimap::TeamScoreChanged() {
    if (ourTeamCount) ourTeamCount->SetText(std::to_string(ScoreCounter::FriendTeamScore()));
    if (enemyTeamCount) enemyTeamCount->SetText(std::to_string(ScoreCounter::EnemyTeamScore()));
}

void Minimap::OnVehicleAppeared(EventId, const EventInfo* info) {
    // Vehicles that come before the player's own are skipped here and picked up by
    // `OnMainVehicleAppeared`.
    if (BattleController::MyVehicle()) ShowIcon(As<EventInfo_I>(info).int1);
}

void Minimap::OnMainVehicleAppeared() {
    for (const auto& [playerId, vehicle] : *BattleController::allVehicles) ShowIcon(playerId);
}

void Minimap::OnVehicleKilled(EventId, const EventInfo* info) { HideIcon(As<EventInfo_III>(info).int1, false); }

void Minimap::OnVehicleLeftGame(EventId, const EventInfo* info) { HideIcon(As<EventInfo_I>(info).int1, true); }

void Minimap::OnStatTableChangeVisibility(EventId, const EventInfo* info) {
    wrapper->SetActive(!As<EventInfo_B>(info).bool1);
}

void Minimap::OnBattleChatCommand(EventId, const EventInfo* info) {
    const auto message = BattleChatPanelItemData::FromEvent(info);
    MinimapTankIcon* icon = message ? GetItem(message->networkPlayerId) : nullptr;
    // A hidden icon, such as that of a killed vehicle, takes no chat mark.
    if (icon && icon->Object().IsActive()) icon->SetupChatMessage(*message);
}

} // namespace game
