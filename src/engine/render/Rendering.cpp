/*
 * Holds what an App can draw and goes through its cameras once a frame. For each, OnDraw raises
 * beforeCull, notes the frustum in looks, raises beforeRender, lets the display draw and raises
 * afterRender. ForEachSeen decides what a camera sees, for Cull at once and for HasSeen later,
 * over the noted looks. Draw requests stay readable after their frame until the next request or
 * frame clears them.
 */
#include "engine/render/Rendering.h"

#include "engine/display/Display.h"
#include "engine/render/LodGroup.h"

namespace engine {
namespace {

Rendering& Current() { return App::Current().Use<Rendering>(); }

} // namespace

Rendering::Rendering() {
    if (!App::Current().options.hasDisplay) return;
    display = std::exchange(App::Current().Use<FormerDisplay>().display, nullptr);
    if (!display) display = Display::Open();
}
Rendering::~Rendering() = default;

Atmosphere& Atmosphere::Current() { return App::Current().Use<Rendering>().atmosphere; }

Material::Table<Vector4>& Rendering::GlobalValues() { return Current().globalValues; }
Material::Table<Asset<Texture>>& Rendering::GlobalTextures() { return Current().globalTextures; }
std::set<std::string, std::less<>>& Rendering::GlobalKeywords() { return Current().globalKeywords; }

void Rendering::Draw(const Asset<Mesh>& mesh, const Matrix4& matrix, const Asset<Material>& material, int layer,
                     Camera* camera) {
    DrawRequest request;
    request.mesh = mesh;
    request.material = material;
    request.matrices = {matrix};
    request.layer = layer;
    request.camera = camera;
    request.hasCamera = camera != nullptr;
    DrawInstanced(std::move(request));
}

void Rendering::DrawInstanced(DrawRequest request) {
    if (request.mesh) Current().OpenRequests().push_back(std::move(request));
}

std::vector<DrawRequest>& Rendering::OpenRequests() {
    if (std::exchange(areRequestsOver, false)) requests.clear();
    return requests;
}

template <class Visit>
void Rendering::ForEachSeen(const Camera& camera, const Frustum& frustum, Visit visit) {
    // This has to come first: it settles for this camera which renderers are isOtherLevel, and the
    // loop below tests that.
    for (LodGroup* group : lodGroups) group->Show(group->LevelFor(camera));
    for (Renderer* renderer : renderers) {
        const bool isMeant = !renderer->isOtherLevel && camera.layerMask.Has(renderer->Object().Layer());
        if (!isMeant || !frustum.Touches(renderer->WorldBounds())) continue;
        // What was destroyed in this frame lives to its end, but what replaces it may be there already.
        if (!renderer->IsLeaving() && !renderer->Object().IsDoomed()) visit(*renderer);
    }
}

std::vector<Renderer*> Rendering::Cull(const Camera& camera, const Frustum& frustum) {
    std::vector<Renderer*> seen;
    ForEachSeen(camera, frustum, [&](Renderer& renderer) { seen.push_back(&renderer); });
    return seen;
}

bool Rendering::HasSeen(const Renderer& renderer) {
    // The walks run at the first question after a frame; once looks is cleared, further questions
    // only compare frame numbers.
    for (const Look& look : looks) {
        if (look.camera) ForEachSeen(*look.camera, look.frustum, [&](Renderer& met) { met.seenInFrame = drawnFrame; });
    }
    looks.clear();
    // The walk may run late and meet a renderer enabled since frame 7 was drawn; its
    // enabledAfterFrame is 7, so it counts as unseen until frame 8 is drawn.
    return renderer.seenInFrame == drawnFrame && renderer.enabledAfterFrame < drawnFrame;
}

void Rendering::OnDeliver() {
    if (display) display->ReadWindow();
}

void Rendering::OnDraw() {
    // Called for its side effect: in a frame without requests, those of the last one would
    // otherwise be drawn again.
    OpenRequests();
    drawnFrame = Time::Frame();
    looks.clear();
    const std::vector<Camera*> all = Camera::All();
    Display* const shown = drawsEachFrame ? display.get() : nullptr;
    if (shown) shown->StartFrame();
    // Event handlers may destroy or stop cameras, so the list is copied into Ref and isThere is
    // asked again before each step that uses the camera.
    for (const Ref<Camera>& next : std::vector<Ref<Camera>>(all.begin(), all.end())) {
        const auto isThere = [&] { return next && next->IsRunning(); };
        camera = next.Get();
        if (isThere()) beforeCull.Raise(*next);
        if (!isThere()) continue;
        looks.push_back({next, Frustum(next->Projection() * next->ToView())});
        beforeRender.Raise(*next);
        if (!isThere()) continue;
        if (shown) shown->Draw(*next);
        afterRender.Raise(*next);
    }
    camera = nullptr;
    if (shown) shown->Show();
    areRequestsOver = true;
}

void Rendering::OnAppPaused(bool paused) {
    if (display && !paused) display->UploadAgain();
}

} // namespace engine
