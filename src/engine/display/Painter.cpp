#include "engine/display/Painter.h"

#include <tuple>

#include "engine/math/Numbers.h"
#include "engine/render/Rendering.h"

namespace engine {

void Painter::Draw(const Camera& camera, Rendering& scene, int width, int height) {
    const Camera::Rect& part = camera.viewport;
    const int left = Nearest(part.x * float(width));
    const int bottom = Nearest(part.y * float(height));
    const int partWidth = Nearest(part.width * float(width));
    const int partHeight = Nearest(part.height * float(height));
    if (partWidth <= 0 || partHeight <= 0) return;
    glViewport(left, bottom, partWidth, partHeight);
    glEnable(GL_SCISSOR_TEST);
    glScissor(left, bottom, partWidth, partHeight);
    glDepthMask(GL_TRUE);
    glClearColor(camera.background.r, camera.background.g, camera.background.b, camera.background.a);
    glClear(GL_DEPTH_BUFFER_BIT | (camera.clearsColor ? GL_COLOR_BUFFER_BIT : 0));

    toView = camera.ToView();
    DrawList list{camera, {}, {}, {}};
    Collect(camera, scene, list);
    AddRequests(camera, scene);

    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_DEPTH_TEST);
    meshes.Begin(camera, scene);
    quads.Begin(camera.Projection() * toView);
    DrawSolids();
    glDepthMask(GL_FALSE);
    DrawTransparent(list);
    glDisable(GL_DEPTH_TEST);
    DrawSprites(list);
}

void Painter::Collect(const Camera& camera, Rendering& scene, DrawList& list) {
    opaque.clear();
    transparent.clear();
    sprites.clear();
    for (Renderer* renderer : scene.Cull(camera)) {
        const std::size_t first = list.quads.size();
        renderer->Draw(list);
        if (list.quads.size() == first) continue;
        const float distance = TransformPoint(toView, renderer->WorldBounds().center).z;
        sprites.push_back({renderer->sortingOrder, distance, first, list.quads.size()});
    }
    for (const MeshUse& use : list.meshes) AddSolid(use, Colors::WHITE);
}

void Painter::AddRequests(const Camera& camera, const Rendering& scene) {
    for (const DrawRequest& request : scene.requests) {
        const bool isMeant = !request.hasCamera || request.camera == &camera;
        if (!isMeant || !camera.layerMask.Has(request.layer)) continue;
        const auto colors = request.properties.find("_Color");
        for (std::size_t i = 0; i < request.matrices.size(); ++i) {
            const bool hasColor = colors != request.properties.end() && i < colors->second.size();
            AddSolid({request.mesh, request.submesh, request.material, request.matrices[i]},
                     hasColor ? colors->second[i] : Colors::WHITE);
        }
    }
}

void Painter::AddSolid(const MeshUse& use, const Color& tint) {
    const Color color = use.material ? use.material->MainColor() * tint : tint;
    const bool isTransparent =
        color.a < 1 || (use.material && use.material->RenderQueue() >= RenderQueues::TRANSPARENT);
    const float distance = TransformPoint(toView, TransformPoint(use.matrix, use.mesh->bounds.center)).z;
    (isTransparent ? transparent : opaque).push_back({use, color, distance});
}

void Painter::DrawSolids() {
    // Neighbours with the same mesh and material are drawn together.
    const auto key = [](const Solid& solid) {
        return std::tuple(solid.use.mesh.Get(), solid.use.material.Get(), solid.use.submesh);
    };
    std::stable_sort(opaque.begin(), opaque.end(), [&](const auto& a, const auto& b) { return key(a) < key(b); });
    for (const Solid& solid : opaque) meshes.Add(solid.use, solid.color);
    meshes.Flush();
}

void Painter::DrawTransparent(const DrawList& list) {
    struct Item {
        float distance;
        const Solid* solid;
        const Quad* particle;
    };
    std::vector<Item> items;
    for (const Solid& solid : transparent) items.push_back({solid.distance, &solid, nullptr});
    for (const Quad& particle : list.particles) {
        const Vector3 middle = (particle.corners[0] + particle.corners[2]) * 0.5f;
        items.push_back({TransformPoint(toView, middle).z, nullptr, &particle});
    }
    std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) { return a.distance > b.distance; });
    for (const Item& item : items) {
        if (item.solid) {
            quads.Flush();
            meshes.Add(item.solid->use, item.solid->color);
        } else {
            meshes.Flush();
            quads.Add(*item.particle);
        }
    }
    meshes.Flush();
    quads.Flush();
}

void Painter::DrawSprites(const DrawList& list) {
    std::stable_sort(sprites.begin(), sprites.end(), [](const Sprite& a, const Sprite& b) {
        return std::pair(a.sortingOrder, -a.distance) < std::pair(b.sortingOrder, -b.distance);
    });
    for (const Sprite& sprite : sprites) {
        for (std::size_t i = sprite.first; i < sprite.end; ++i) quads.Add(list.quads[i]);
    }
    quads.Flush();
}

} // namespace engine
