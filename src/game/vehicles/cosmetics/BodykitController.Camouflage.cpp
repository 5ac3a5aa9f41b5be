/*
 * Paints a camouflage into the model's own material copies and can restore the unpainted look.
 * DrawCamouflage corrects and checks the id, then starts Paint, which waits for the mask texture
 * before it touches the materials. RefreshDefaultMaterials must have recorded the shared materials
 * before a reset, because ResetCamouflageTexture copies the look back from them. The counter of
 * drawings ties the two together: a drawing or reset that begins during the wait makes the older
 * Paint give up.
 */
#include <algorithm>

#include "engine/core/Log.h"
#include "engine/physics/Tags.h"
#include "engine/render/MeshRenderer.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/PatternEntity.h"
#include "game/data/catalogue/PatternTextureParams.h"
#include "game/data/options/GameData.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/BodykitController.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* MASK_PROPERTY = PatternTextureParams::MASK_TEXTURE;
constexpr const char* MAIN_PROPERTY = PatternTextureParams::MAIN_TEXTURE;

// A material counts as paintable only with both texture properties; an empty slot is passed over.
bool TakesPattern(const Asset<Material>& material) {
    return material && material->HasProperty(MASK_PROPERTY) && material->HasProperty(MAIN_PROPERTY);
}

// By name: "Hull_LOD2" is coarse, while "Hull_LOD0" and plain "Hull" are fine.
bool IsCoarse(const Renderer& renderer) {
    const std::string& name = renderer.Object().name;
    return name.find("_LOD") != name.npos && name.find("_LOD0") == name.npos;
}

BodykitController::Materials OwnPatternMaterials(const SceneObject& model, bool ofCoarseMeshes) {
    BodykitController::Materials found;
    for (MeshRenderer* renderer : model.GetAllBelow<MeshRenderer>(true)) {
        if (IsCoarse(*renderer) == ofCoarseMeshes)
            std::ranges::copy_if(renderer->Materials(), std::back_inserter(found), TakesPattern);
    }
    return found;
}

template <class T>
void AddOnce(std::vector<T>& list, const T& entry) {
    // Keeps the order of first appearance, on which the search for an original in
    // ResetCamouflageTexture relies.
    if (std::ranges::find(list, entry) == list.end()) list.push_back(entry);
}

std::shared_ptr<PatternTextureParams> ParamsOfPattern(int camoId) {
    const auto found = GameData::patternTextureParams->find(camoId);
    return found == GameData::patternTextureParams->end() ? nullptr : found->second;
}

} // namespace

// The division drops the last three digits, so a corrected id may be corrected again: 3007 on
// vehicle 7 becomes 3000 and then 3007. RefreshCurrentMaterials needs this, since it passes the
// corrected id back in.
int BodykitController::GetCorrectedCamoId(int serverCamoId, int vehicleId) {
    return IsItUniqueCamo(serverCamoId) ? serverCamoId / 1000 * 1000 + vehicleId : serverCamoId;
}

// An id listed with a null entry is invalid too, so Paint can dereference the entry of an id that
// passed this check.
bool BodykitController::CheckCamoIdIsValid(int id) {
    const auto found = GameData::patternEntities->find(id);
    return found != GameData::patternEntities->end() && found->second;
}

// Searched for on first use and then kept; RefreshDefaultMaterials replaces the list when the
// model's materials may have changed.
const BodykitController::Shaders& BodykitController::PatternShaders() {
    if (!patternShaders) patternShaders = FindPatternShaders();
    return *patternShaders;
}

BodykitController::Shaders BodykitController::FindPatternShaders() const {
    Shaders shaders;
    for (const Renderer* renderer : Object().GetAllBelow<Renderer>(true)) {
        for (const Asset<Material>& material : renderer->SharedMaterials()) {
            if (TakesPattern(material)) AddOnce(shaders, material->shader);
        }
    }
    return shaders;
}

BodykitController::Materials BodykitController::CollectPaintableMaterials(const Asset<Shader>& targetShader,
                                                                          bool searchInShared) const {
    const auto isTarget = [&](const Asset<Material>& material) { return material && material->shader == targetShader; };
    Materials found;
    for (Renderer* renderer : Object().GetAllBelow<Renderer>(true)) {
        // Asking for own copies makes them, which would cost particles their common draw.
        if (renderer->Object().tag == Tags::IGNORE_MATERIAL ||
            std::ranges::none_of(renderer->SharedMaterials(), isTarget))
            continue;
        // Shared materials are read to record the defaults; own copies are taken for painting, so
        // that the shared ones stay unpainted.
        for (const Asset<Material>& material : searchInShared ? renderer->SharedMaterials() : renderer->Materials()) {
            if (isTarget(material)) AddOnce(found, material);
        }
    }
    return found;
}

// What an earlier call recorded stays in front: a later one sees painted materials.
void BodykitController::RefreshDefaultMaterials() {
    // The model is searched anew instead of using the kept list, so that shaders which have come
    // since are painted and recorded too.
    patternShaders = FindPatternShaders();
    if (!defaultMaterials) defaultMaterials.emplace();
    for (const Asset<Shader>& shader : *patternShaders) {
        for (const Asset<Material>& material : CollectPaintableMaterials(shader, true))
            AddOnce((*defaultMaterials)[shader.Get()], material);
    }
    if (defaultMaterials->empty())
        Log::Warning("Check BodykitController.patternShader and actual vehicle material shader for matching!");
}

void BodykitController::DrawCamouflage(int camoId) {
    camoId = GetCorrectedCamoId(camoId, VehicleId);
    // Remembered before a possible reset, which overwrites the current id; Paint needs it to
    // unload the old texture.
    const int previousCamoId = currentCamoId;
    if (CheckCamoIdIsValid(camoId)) {
        // Changing between a unique and an ordinary camouflage starts from the default look;
        // within one kind the new pattern is painted over the old.
        if (IsItUniqueCamo(camoId) != IsItUniqueCamo(currentCamoId)) ResetCamouflageTexture();
        currentCamoId = camoId;
        StartTask(Paint(camoId, previousCamoId));
    } else if (CheckCamoIdIsValid(currentCamoId)) {
        ResetCamouflageTexture();
        // Comes after the reset so that the coarse meshes copy the restored look, not the pattern
        // just removed.
        FixLODsMaterial();
        // The reset leaves -1 behind; storing the requested id lets UpdateByInstalledBodykits see
        // that it is already shown.
        currentCamoId = camoId;
    }
}

Task<> BodykitController::Paint(int camoId, int previousCamoId) {
    // This drawing's number. If it is 4 and a reset raises the counter to 5 during the wait, the
    // comparison below fails and nothing is painted.
    const int drawing = ++drawings;
    const auto params = ParamsOfPattern(camoId);
    if (!params) {
        Log::Error("Pattern {} has no texture parameters", camoId);
        co_return;
    }
    const std::string maskProperty = (*GameData::patternEntities)[camoId]->maskPropertyKey;
    const auto mask = StartTask(params->GetTextureMask());
    co_yield Until(mask);
    if (drawing != drawings) co_return;

    for (const Asset<Shader>& shader : PatternShaders()) {
        for (const Asset<Material>& material : CollectPaintableMaterials(shader, false)) {
            material->SetTexture(maskProperty, mask.Result());
            material->SetTextureScale(maskProperty, params->GetScale(VehicleId));
            for (const auto& [property, color] : params->PropertyKeysToColors()) material->SetColor(property, color);
        }
    }
    FixLODsMaterial();
    // Unloaded only after the new mask is set. Repainting the same pattern, as
    // RefreshCurrentMaterials does, must not unload the texture just put on.
    if (const auto previous = ParamsOfPattern(previousCamoId); previous && previous != params)
        previous->UnloadTexture();
    AnnounceCamouflage(camoId);
}

void BodykitController::ResetCamouflageTexture() {
    if (!defaultMaterials) return Log::Error("Default materials not found!");
    // Makes a Paint that still waits for its mask give up, or it would paint over the restored
    // look.
    ++drawings;
    // Has to come before the current id is overwritten, since that id finds the texture to unload.
    if (const auto params = ParamsOfPattern(currentCamoId)) params->UnloadTexture();
    currentCamoId = DEFAULT_BODYKIT_ID;
    for (const Asset<Shader>& shader : PatternShaders()) {
        const Materials& defaults = (*defaultMaterials)[shader.Get()];
        for (const Asset<Material>& copy : CollectPaintableMaterials(shader, false)) {
            // An own copy is matched by name: "Hull (Instance)" takes its properties from the
            // recorded "Hull". A copy without a match keeps its look.
            const auto original = std::ranges::find_if(defaults, [&](const Asset<Material>& material) {
                return material->name + MATERIAL_INSTANCE_POSTFIX == copy->name;
            });
            if (original != defaults.end()) copy->CopyPropertiesFrom(**original);
        }
    }
    AnnounceCamouflage(0);
}

// Without a vehicle controller there is no player to name, so nothing is sent.
void BodykitController::AnnounceCamouflage(int camoId) const {
    if (vehicleController)
        Dispatcher::Send(EventId::BattleCamouflageDrawn, EventInfo_II(vehicleController->PlayerId(), camoId));
}

Asset<Material> BodykitController::GetPaintableMaterial() const {
    const Materials fine = OwnPatternMaterials(Object(), false);
    return fine.empty() ? nullptr : fine.front();
}

BodykitController::Materials BodykitController::GetLODPaintableMaterials() const {
    return OwnPatternMaterials(Object(), true);
}

void BodykitController::FixLODsMaterial() {
    if (!BattleController::HasInstance()) return;
    const Materials targets = GetLODPaintableMaterials();
    // The fine material is looked up only when there are coarse ones to change, because the lookup
    // asks renderers for their own copies.
    const Asset<Material> source = targets.empty() ? nullptr : GetPaintableMaterial();
    if (!source) return;
    for (const Asset<Material>& target : targets) {
        for (const char* color : PatternTextureParams::COLORS) target->SetColor(color, source->GetColor(color));
        for (const char* texture : {MASK_PROPERTY, MAIN_PROPERTY})
            target->SetTexture(texture, source->GetTexture(texture));
        // The mask's scale is not copied from the fine material: coarse meshes take a fixed one.
        target->SetTextureScale(MASK_PROPERTY, PATTERN_TEXTURE_SCALE_LOD_ZEM);
    }
}

} // namespace game
