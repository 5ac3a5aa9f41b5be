#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/App.h"
#include "engine/render/Atmosphere.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawRequest.h"
#include "engine/render/Frustum.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"

namespace engine {

class Display;
class Light;
class LodGroup;

/// The window of an App that has ended. The next one in its place gets it before its first use of `Rendering`, which
/// opens a new one otherwise.
struct FormerDisplay : Service {
    std::shared_ptr<Display> display;
};

/// What one App shows: its cameras, everything that they can see, and what materials share.
class Rendering : public Service {
public:
    Rendering();
    ~Rendering() override;

    /// For this frame only, like everything that is drawn by request. Without a camera: for all of them.
    static void Draw(const Asset<Mesh>& mesh, const Matrix4& matrix, const Asset<Material>& material, int layer = 0,
                     Camera* camera = nullptr);
    static void DrawInstanced(DrawRequest request);

    // Values and keywords that all materials share.
    static Material::Table<Vector4>& GlobalValues();
    static Material::Table<Asset<Texture>>& GlobalTextures();
    static std::set<std::string, std::less<>>& GlobalKeywords();

    void OnDeliver() override;
    void OnDraw() override;
    void OnAppPaused(bool paused) override;

    /// None when nobody watches.
    Display* GetDisplay() const { return display.get(); }
    const std::shared_ptr<Display>& SharedDisplay() const { return display; }
    bool drawsEachFrame = true; ///< otherwise the display draws only the pictures that are asked for
    /// What is visible for this camera now.
    /// In another frustum than its own: those that throw shadows into its view, at its own levels of detail.
    std::vector<Renderer*> Cull(const Camera& camera, const Frustum& frustum);
    /// Whether a camera did in the last frame.
    bool HasSeen(const Renderer& renderer);

    std::vector<Renderer*> renderers;  ///< running ones
    std::vector<Camera*> cameras;      ///< running ones
    std::vector<Light*> lights;        ///< running ones
    std::vector<LodGroup*> lodGroups;  ///< running ones
    std::vector<DrawRequest> requests; ///< of this frame; of the last one between frames
    Atmosphere atmosphere;
    Quality quality;
    Material::Table<Vector4> globalValues;
    Material::Table<Asset<Texture>> globalTextures;
    std::set<std::string, std::less<>> globalKeywords;

    Event<Camera&> beforeCull;
    Event<Camera&> beforeRender;
    Event<Camera&> afterRender;
    Camera* camera = nullptr; ///< whose notices or drawing run
    std::int64_t drawnFrame = 0;

private:
    struct Look {
        Ref<Camera> camera;
        Frustum frustum;
    };

    std::vector<DrawRequest>& OpenRequests();
    template <class Visit>
    void ForEachSeen(const Camera& camera, const Frustum& frustum, Visit visit);

    std::shared_ptr<Display> display;
    std::vector<Look> looks; ///< of the last frame. What they met is worked out only when somebody asks
    bool areRequestsOver = false;
};

} // namespace engine
