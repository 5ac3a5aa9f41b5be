#pragma once
#include "engine/display/MeshBatch.h"
#include "engine/display/QuadBatch.h"

namespace engine {

class Renderer;
class Rendering;

/// Draws what one camera sees: opaque meshes, then what is transparent from far to near, then the 2D kit by sorting
/// order.
class Painter {
public:
    Painter() : quads(assets), meshes(assets) {}

    /// Into its part of a picture of this size.
    void Draw(const Camera& camera, Rendering& scene, int width, int height);
    void DropUnused() { assets.DropUnused(); }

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
    };

    void Collect(const Camera& camera, Rendering& scene, DrawList& list);
    void AddRequests(const Camera& camera, const Rendering& scene);
    void AddSolid(const MeshUse& use, const Color& tint);
    void DrawSolids();
    void DrawTransparent(const DrawList& list);
    void DrawSprites(const DrawList& list);

    GpuAssets assets;
    QuadBatch quads;
    MeshBatch meshes;
    Matrix4 toView{1};
    std::vector<Solid> opaque;
    std::vector<Solid> transparent;
    std::vector<Sprite> sprites;
};

} // namespace engine
