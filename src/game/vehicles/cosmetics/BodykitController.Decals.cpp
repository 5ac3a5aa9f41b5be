/*
 * Shows a decal as energy blocks mounted at points of the model, and also holds the sticker
 * helpers. DrawDecal passes the id to DrawDecalBase, which clears the points, finds the decal's
 * kit and places its blocks in the centre and on both sides. The id is remembered only when that
 * succeeds, and asking for the remembered id again does nothing.
 */
#include "game/vehicles/cosmetics/BodykitController.h"
#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/EnergyBlockTemplatesLibrary.h"
#include "game/vehicles/cosmetics/EnergyBlocksKits.h"
#include "game/vehicles/cosmetics/StickerKit.h"

namespace game {

using namespace engine;

void BodykitController::DrawDecal(int decalId) {
    // An id that is unknown or has no kit also counts as drawn: it becomes the current one, and
    // asking again neither searches nor logs.
    if (DrawDecalBase(decalId)) currentDecalId = decalId;
}

bool BodykitController::DrawDecalBase(int decalId) {
    if (decalId == currentDecalId) return true;
    // Done before the id is looked up, so 0 or an unknown id leaves the points empty.
    ClearBlockPoints();
    if (decalId == 0) return true;
    if (!GameData::decalInfos->contains(decalId)) {
        Log::Error("decalInfos не содержит (decalId = {0})", decalId);
        return true;
    }
    const auto kit = BlocksKitContainer ? BlocksKitContainer->GetBlocksKitByDecalId(decalId) : std::nullopt;
    if (!kit) {
        Log::Error("BlocksKitContainer не содержит (decalId = {0})", decalId);
        return true;
    }

    using enum Bodykits::EnergyBlockType;
    // The special points are used only where the model has them: a kit with a centre block alone
    // goes to the solo point if there is one, otherwise to the usual centre point. The dual points
    // work likewise for a kit with side blocks alone.
    const bool isSolo = kit->blocksOnSides == None && PointForSoloBlock;
    const bool isDual = kit->blockInCenter == None && PointForRightBlockDual && PointForLeftBlockDual;
    // The usual points are dereferenced without a check, so a model must have all three unless its
    // solo or dual points take their place.
    const bool isMounted =
        DrawEnergyBlockInPoint(kit->blockInCenter, isSolo ? *PointForSoloBlock : *PointForCenterBlock) &&
        DrawEnergyBlockInPoint(kit->blocksOnSides, isDual ? *PointForRightBlockDual : *PointForRightBlock) &&
        DrawEnergyBlockInPoint(kit->blocksOnSides, isDual ? *PointForLeftBlockDual : *PointForLeftBlock);
    if (isMounted && vehicleController) {
        Dispatcher::Send(EventId::BattleStickerDrawn,
                         EventInfo_II(vehicleController->PlayerId(), vehicleController->data->decalId));
    }
    return isMounted;
}

std::array<BodykitController::Point, 6> BodykitController::BlockPoints() const {
    return {PointForCenterBlock,    PointForLeftBlock,     PointForRightBlock,
            PointForRightBlockDual, PointForLeftBlockDual, PointForSoloBlock};
}

// The optional points may be empty, hence the check; the points themselves stay and only their
// children go.
void BodykitController::ClearBlockPoints() const {
    for (const Point& point : BlockPoints()) {
        if (point) TransformExtensions::DestroyChildren(*point);
    }
}

bool BodykitController::DrawEnergyBlockInPoint(Bodykits::EnergyBlockType blockType, SceneObject& point) const {
    const Template<SceneObject> block = EnergyBlocksLibrary->GetTemplateByType(blockType);
    if (block) Content::Instantiate(*block, &point);
    return bool(block);
}

// Two digits are a minimum width, so 123 stays "123".
std::string BodykitController::GetStickerNameById(int id) {
    return id < 1000 ? fmt::format("{:02}", id) : fmt::format("{:02}_{:02}", id, ProfileInfo::InstalledVehicle());
}

// Works apart from DrawDecal: the current id is not changed and no event is sent.
void BodykitController::DrawDecalLegacy(int decalId) const {
    for (StickerKit* kit : Object().GetAllBelow<StickerKit>(true)) kit->TryActivate(decalId);
}

// A parent that the model lacks is left out of the map, so look a name up before using it.
std::map<std::string, BodykitController::Point> BodykitController::CacheStickersParents() const {
    std::map<std::string, Point> parents;
    for (const auto& [name, path] : STICKERS_PARENT_PAIRS) {
        Log::Error("Find {0}", path);
        if (SceneObject* parent = Object().Child(path)) parents[name] = parent;
    }
    Log::Error("CacheStickersParents found {0} ", parents.size());
    return parents;
}

} // namespace game
