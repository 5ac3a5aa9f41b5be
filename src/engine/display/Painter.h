#pragma once
#include "engine/display/MeshBatch.h"
#include "engine/display/QuadBatch.h"
#include "engine/display/ShadowMap.h"
#include "engine/display/Sky.h"
#include "engine/display/View.h"

namespace engine {

class Canvas;
class Renderer;
class Rendering;

/// Draws what one camera sees: the sun's shadow map, opaque meshes, the sky, outlines, then what is transparent from
/// far to near, then the 2D kit by sorting order.
class Painter {
public:
    Painter() : quads(assets), meshes(assets), sky(assets) {}

    /// Into its part of the picture.
    void Draw(const Camera& camera, Rendering& scene, const Canvas& canvas);
    void DropUnused() { assets.DropUnused(); }
    void UploadAgain() { assets.UploadAgain(); }
    DrawCounts& Counts() { return assets.counts; }

private:
    /// The quads of one renderer of the 2D kit.
    struct Sprite {
        int sortingOrder;
        float distance;
        std::size_t first;
        std::size_t end;
    };
    struct Solid {
        MeshUse use;
        Color color;
        float distance;
        Shader::Surface surface;
        MeshBatch::Look look;
    };

    /// Fills the lists with what this view shows.
    void Collect(const View& view, Rendering& scene, DrawList& list);
    void AddRequests(const View& view, const Camera& camera, const Rendering& scene);
    void AddSolid(const View& view, MeshUse use, const Color& tint);
    void DrawShadows(const Camera& camera, Rendering& scene, Lighting& lighting);
    void DrawSolids(MeshBatch::Pass pass, const Lighting& lighting);
    void DrawTransparent(const DrawList& list, const Lighting& lighting);
    void DrawSprites(const DrawList& list);

    GpuAssets assets;
    QuadBatch quads;
    MeshBatch meshes;
    Sky sky;
    ShadowMap shadowMap;
    Matrix4 toView{1};
    std::vector<Solid> opaque;
    std::vector<Solid> transparent;
    std::vector<Sprite> sprites;
};

} // namespace engine
