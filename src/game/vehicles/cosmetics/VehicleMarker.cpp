/*
 * Prepares an outlined copy of each suitable material on a vehicle and swaps the copies in while
 * it is marked. The pooled materials event starts `InitAsync`, which runs two tasks in turn: one
 * collects the renderers, the other builds the outlines, both spread over frames. `SetMarked` and
 * the zoom handler then work on the finished `outlines` list. Each entry there keeps the source
 * material beside the marked one, so that unmarking can put it back.
 */
#include "game/vehicles/cosmetics/VehicleMarker.h"

#include <algorithm>
#include <cctype>

#include "engine/core/Log.h"
#include "engine/render/MeshRenderer.h"
#include "engine/value/Json.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/cosmetics/StickerKit.h"
#include "game/vehicles/death/siblings/CrashTransformVehicle.h"

namespace game {

using namespace engine;

namespace {

// `lowerCase` must already be in lower case, since only the name is converted: "Shadow_01" matches
// "shadow". A name shorter than the pattern never matches, because the lengths differ. The letter
// is taken as unsigned because `std::tolower` is undefined for negative values.
bool BeginsInAnyCase(std::string_view name, std::string_view lowerCase) {
    return std::ranges::equal(name.substr(0, lowerCase.size()), lowerCase, {},
                              [](unsigned char letter) { return std::tolower(letter); });
}

// True while the renderer wears an animated material, which must not become the source of an
// outline.
bool WearsEffect(const Ref<Renderer>& renderer) {
    return renderer && renderer->SharedMaterial() && renderer->SharedMaterial()->isAnimated;
}

} // namespace

// The name of the source shader that gets the first outline shader in `MakeMarked`; it depends on
// the game.
const char* VehicleMarker::RegularShaderNameFirst() {
    return GameFacts::IsGame(Game::Lumisk | Game::Gathmor) ? SHADER_BUMPED_SPECULAR_EMISS_RGBMASK
                                                           : SHADER_BUMPED_SPECULAR_RGBMASK;
}

void VehicleMarker::OnCreated() {
    Dispatcher::Subscribe(EventId::ZoomStateChanged, On<&VehicleMarker::OnZoomStateChanged>(this));
    Dispatcher::Subscribe(EventId::BattleVehicleMaterialsPooled,
                          On<&VehicleMarker::OnBattleVehicleMaterialsPooled>(this));
    vehicleController = Object().GetBelow<VehicleController>();
}

void VehicleMarker::OnDestroyed() {
    Dispatcher::Unsubscribe(EventId::ZoomStateChanged, On<&VehicleMarker::OnZoomStateChanged>(this));
    Dispatcher::Unsubscribe(EventId::BattleVehicleMaterialsPooled,
                            On<&VehicleMarker::OnBattleVehicleMaterialsPooled>(this));
}

// The event names one player's vehicle, and others are ignored. Without a controller the call goes
// through, so that `InitAsync` can report it and remove this component.
void VehicleMarker::OnBattleVehicleMaterialsPooled(EventId, const EventInfo* info) {
    if (!vehicleController || As<EventInfo_I>(info).int1 == vehicleController->PlayerId()) InitAsync();
}

void VehicleMarker::InitAsync() {
    // Sets the flag and tests its old value in one step; `Initialize` clears it at the end.
    if (std::exchange(isInitializing, true)) return;
    if (vehicleController) {
        StartTask(Initialize());
    } else {
        Log::Error("VehicleMarker: There is no VehicleController to interact!");
        Destroy(*this);
    }
}

// The order matters: the materials are made from the collected renderers. `isInitialized` stays
// true during a later run, so `SetMarked` keeps working with the former outlines.
Task<> VehicleMarker::Initialize() {
    const auto collection = StartTask(CollectVehicleRenderers());
    co_yield Until(collection);
    vehicleRenderers = collection.Result();
    const auto creation = StartTask(CreateMarkedMaterials());
    co_yield Until(creation);
    isInitializing = false;
    isInitialized = true;
}

Task<VehicleMarker::Renderers> VehicleMarker::CollectVehicleRenderers() {
    Renderers found;
    // The size and the element are read anew on each pass, as the controller's list may change
    // during the waits.
    for (std::size_t i = 0; i < vehicleController->Renderers().size(); ++i) {
        const Ref<Renderer> renderer = vehicleController->Renderers()[i];
        // With 45 renderers it waits a frame before numbers 0, 20 and 40.
        if (i % RENDERERS_PER_FRAME_CHECK == 0) co_yield NextFrame;
        if (!CheckRendererIsNotForMarking(renderer.Get()) && !CheckRendererIsChildOfSpecialObject(*renderer))
            found.push_back(renderer);
    }
    co_return found;
}

// Leaves out whatever is not a mesh, shadows, stickers and the parts of a wreck. A null renderer
// fails the cast and is left out too, so the caller may dereference those that pass.
bool VehicleMarker::CheckRendererIsNotForMarking(const Renderer* renderer) {
    if (!dynamic_cast<const MeshRenderer*>(renderer)) return true;
    const SceneObject& object = renderer->Object();
    return BeginsInAnyCase(object.name, SHADOW_PATTERN) || BeginsInAnyCase(object.name, STICKER_PATTERN) ||
           object.Get<StickerKit>() || object.GetAbove<CrashTransformVehicle>();
}

// Matches a special object itself as well as anything below it. Without a bodykit there is nothing
// to leave out.
bool VehicleMarker::CheckRendererIsChildOfSpecialObject(const Renderer& renderer) const {
    const BodykitController* bodykit = vehicleController->BodykitController();
    return bodykit && std::ranges::any_of(bodykit->SpecialObjectTransforms(), [&](const Ref<SceneObject>& special) {
               return special && (special.Get() == &renderer.Object() || renderer.Object().IsBelow(*special));
           });
}

// The former outlines serve until the new ones are complete.
Task<> VehicleMarker::CreateMarkedMaterials() {
    // `MakeMarked` reads both shaders, so they are found before the first material is made.
    markedShaderFirst = Shader::Find(OutlineShaderNameFirst());
    markedShaderSecond = Shader::Find(OutlineShaderNameSecond());
    std::vector<Outline> made;
    for (std::size_t i = 0; i < vehicleRenderers.size(); ++i) {
        const Ref<Renderer> renderer = vehicleRenderers[i];
        while (WearsEffect(renderer)) co_yield NextFrame;
        // Checked after the wait above, since the renderer may have gone in the meantime.
        if (!renderer) continue;
        const Asset<Material> source = SourceOf(*renderer);
        if (!source) {
            Log::Warning("{}", WriteJson(Value::Table{{"name", renderer->Object().name}, {"sharedMaterial", Value()}}));
            continue;
        }
        made.push_back({renderer, source, MakeMarked(*source)});
        // Pauses after indices 0, 3, 6 and so on; renderers skipped above do not reach this.
        if (i % MATERIALS_PER_FRAME_CREATE == 0) co_yield NextFrame;
    }
    outlines = std::move(made);
    // A vehicle marked during the work still wears the former outlines, so the new ones are put on
    // at once.
    if (IsMarked) ShowMaterials();
}

// While marked, a renderer wears its outline as the shared material. Taking that as the source
// would make an outline of an outline, and unmarking would no longer bring back the paint. The
// former entry still holds the real source.
Asset<Material> VehicleMarker::SourceOf(const Renderer& renderer) const {
    const auto former =
        std::ranges::find_if(outlines, [&](const Outline& outline) { return outline.renderer.Get() == &renderer; });
    return IsMarked && former != outlines.end() ? former->sourceMaterial : renderer.SharedMaterial();
}

// Works on a copy, so the colour, width and shader do not reach other users of the source. The
// queue is one higher, so that the outline is drawn after materials in the source's queue.
Asset<Material> VehicleMarker::MakeMarked(const Material& source) const {
    const Asset<Material> marked = source.Copy();
    marked->name = "Outline of " + source.name; // the pool of materials goes by names
    marked->shader = source.UsedShader().name == RegularShaderNameFirst() ? markedShaderFirst : markedShaderSecond;
    marked->SetColor(COLOR_PROPERTY_KEY, OUTLINE_COLOR);
    marked->SetFloat(OUTLINE_PROPERTY_KEY, outlineKoef * NORM_OUTLINE_WIDTH);
    marked->renderQueue = source.RenderQueue() + 1;
    return marked;
}

// An unchanged value returns early, so the materials are swapped only on a real change.
void VehicleMarker::SetMarked(bool value) {
    if (!isInitialized || IsMarked == value) return;
    IsMarked = value;
    ShowMaterials();
}

// As shared ones: other vehicles wear the same source, so whoever paints must get a copy.
void VehicleMarker::ShowMaterials() const {
    for (const auto& [renderer, source, marked] : outlines) {
        if (renderer) renderer->SetSharedMaterial(IsMarked ? marked : source);
    }
}

// Updates the outlines even when they are not shown, so the width is right at the next marking.
// With a factor of 1 it is 0.01 zoomed and 0.04 otherwise; no camera counts as not zoomed.
void VehicleMarker::OnZoomStateChanged() {
    const bool isZoomed = BattleCamera::HasInstance() && BattleCamera::Instance()->IsZoomed();
    for (const Outline& outline : outlines)
        outline.markedMaterial->SetFloat(OUTLINE_PROPERTY_KEY,
                                         outlineKoef * (isZoomed ? ZOOMED_OUTLINE_WIDTH : NORM_OUTLINE_WIDTH));
}

} // namespace game
