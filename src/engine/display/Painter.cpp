/*
 * Turns one camera's view of the scene into ordered draws, changing depth, blend and scissor state
 * between the stages. `Collect` asks the visible renderers for their meshes and quads and sorts
 * these into the member lists, which the `Draw...` methods then order and hand to the batches. The
 * sun's view and the camera's view fill the same lists, so the shadow pass must be finished before
 * the camera's collecting starts. `toView` must be set before either, because distances are
 * measured with it.
 */
#include "engine/display/Painter.h"

#include <tuple>

#include "engine/display/Canvas.h"
#include "engine/math/Numbers.h"
#include "engine/render/Rendering.h"

namespace engine {

void Painter::Draw(const Camera& camera, Rendering& scene, const Canvas& canvas) {
    const Camera::Rect& part = camera.viewport;
    const int left = Nearest(part.x * float(canvas.width));
    const int bottom = Nearest(part.y * float(canvas.height));
    const int partWidth = Nearest(part.width * float(canvas.width));
    const int partHeight = Nearest(part.height * float(canvas.height));
    if (partWidth <= 0 || partHeight <= 0) return;

    toView = camera.ToView();
    Lighting lighting(camera, scene);
    // An earlier call leaves depth writes and the depth test off. With writes off, `glClear` would
    // not touch the depth buffer.
    glDepthMask(GL_TRUE);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_BLEND);
    // The scissor of an earlier camera would otherwise cut off part of the shadow map.
    glDisable(GL_SCISSOR_TEST);
    if (lighting.sunCastsShadows && camera.clearsColor && Quality::ShadowDistance() > 0)
        DrawShadows(camera, scene, lighting);

    canvas.Bind();
    glViewport(left, bottom, partWidth, partHeight);
    // `glClear` ignores the viewport but obeys the scissor, which keeps the clearing inside this
    // camera's part of the canvas.
    glEnable(GL_SCISSOR_TEST);
    glScissor(left, bottom, partWidth, partHeight);
    glClearColor(camera.background.r, camera.background.g, camera.background.b, camera.background.a);
    // With a sky the colour is not cleared, as the sky is drawn wherever the solids leave room.
    const bool hasSky = camera.clearsColor && !camera.isOrthographic && scene.atmosphere.sky;
    glClear(GL_DEPTH_BUFFER_BIT | (camera.clearsColor && !hasSky ? GL_COLOR_BUFFER_BIT : 0));

    DrawList list{camera, {}, {}, {}};
    Collect(View::OfCamera(lighting, partHeight), scene, list);
    DrawSolids(MeshBatch::Pass::Color, lighting);
    // From here on, drawing is still tested against the depth of the solids but no longer changes
    // it.
    glDepthMask(GL_FALSE);
    if (hasSky) sky.Draw(*scene.atmosphere.sky, lighting);

    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); // premultiplied: covering and adding need no change of state
    // The solids are already drawn, so the list can be cut down in place to those with an outline
    // and used for a second pass.
    std::erase_if(opaque, [](const Solid& solid) {
        return !solid.use.material || solid.use.material->GetFloat("_Outline") <= 0;
    });
    DrawSolids(MeshBatch::Pass::Outline, lighting);
    quads.Begin(lighting.toClip);
    DrawTransparent(list, lighting);
    // The 2D kit ignores depth: it lies over everything before it, and its own sorting decides
    // what covers what.
    glDisable(GL_DEPTH_TEST);
    DrawSprites(list);
}

void Painter::Collect(const View& view, Rendering& scene, DrawList& list) {
    opaque.clear();
    transparent.clear();
    sprites.clear();
    for (Renderer* renderer : scene.Cull(list.camera, view.Space())) {
        if (view.IsOfSun() && !renderer->castsShadows) continue;
        // Quads of all renderers share one list, and a sprite remembers its range: with 8 quads
        // before and 3 added, it holds 8 up to but not including 11.
        const std::size_t first = list.quads.size();
        renderer->Draw(list);
        // Opacity is ignored for the sun, so a renderer's fading does not thin out its shadow.
        const Color tint(Vector3(1), view.IsOfSun() ? 1 : renderer->opacity);
        for (MeshUse& use : list.meshes) {
            use.receivesShadows = use.receivesShadows && renderer->receivesShadows;
            if (use.castsShadows || !view.IsOfSun()) AddSolid(view, use, tint);
        }
        // `meshes` is refilled by each renderer, whereas quads and particles pile up until they
        // are drawn.
        list.meshes.clear();
        if (list.quads.size() == first) continue;
        const float distance = TransformPoint(toView, renderer->WorldBounds().center).z;
        sprites.push_back({renderer->sortingOrder, distance, first, list.quads.size()});
    }
    AddRequests(view, list.camera, scene);
}

void Painter::AddRequests(const View& view, const Camera& camera, const Rendering& scene) {
    for (const DrawRequest& request : scene.requests) {
        // A request that names no camera is meant for all of them.
        const bool isMeant = !request.hasCamera || request.camera == &camera;
        if (!isMeant || !camera.layerMask.Has(request.layer) || (view.IsOfSun() && !request.castsShadows)) continue;
        const auto colors = request.properties.find("_Color");
        MeshUse use{request.mesh, request.submesh, request.material, {}, true, request.receivesShadows};
        for (std::size_t i = 0; i < request.matrices.size(); ++i) {
            // There may be fewer colours than matrices: with 3 colours for 5 matrices, the last
            // two are drawn white.
            const bool hasColor = colors != request.properties.end() && i < colors->second.size();
            use.matrix = request.matrices[i];
            AddSolid(view, use, hasColor ? colors->second[i] : Colors::WHITE);
        }
    }
}

void Painter::AddSolid(const View& view, MeshUse use, const Color& tint) {
    using Surface = Shader::Surface;
    const Surface surface = use.material ? use.material->UsedShader().surface : Surface::Plain;
    const Bounds bounds = use.mesh->bounds.Transformed(use.matrix);
    // Domes skip the visibility test.
    if (surface != Surface::Dome && !view.Shows(bounds)) return;
    if (view.IsCoarseEnough(bounds, use.matrix, surface)) {
        // If the mesh has no coarse form, the full one stays in use.
        if (auto coarse = view.IsOfSun() ? use.mesh->CoarseOutline() : use.mesh->Coarse()) use.mesh = std::move(coarse);
    }

    const Color color = use.material ? use.material->Tint() * tint : tint;
    // This and the comparisons below depend on the order of `Shader::Surface`: up to `Plain` a
    // surface can fade, from `Dome` on it is always transparent, and `DrawSolids` sorts from
    // `Cliff` on by distance. A new surface must be placed with that in mind.
    const bool fades = color.a < 1 && surface <= Surface::Plain; // the others have no use for an alpha
    const bool isTransparent =
        fades || surface >= Surface::Dome || (use.material && use.material->RenderQueue() >= RenderQueues::TRANSPARENT);
    // Infinitely far, so that domes come first when transparent things are drawn from far to near.
    const float distance = surface == Surface::Dome ? INFINITY : TransformPoint(toView, bounds.center).z;
    // The material is dropped only after colour, surface and transparency were read from it, but
    // before `LookOf`, which then gives equal looks for equal meshes.
    if (view.IsOfSun() && surface <= Surface::Plain) use.material = nullptr; // all throw the same shadow: one draw
    (isTransparent ? transparent : opaque).push_back({use, color, distance, surface, MeshBatch::LookOf(use)});
}

void Painter::DrawShadows(const Camera& camera, Rendering& scene, Lighting& lighting) {
    shadowMap.Begin(camera, lighting);
    DrawList list{camera, {}, {}, {}};
    // Only the opaque list is drawn into the map, so what counts as transparent throws no shadow.
    Collect(View::OfSun(lighting), scene, list);
    DrawSolids(MeshBatch::Pass::Depth, lighting);
    shadowMap.End();
}

void Painter::DrawSolids(MeshBatch::Pass pass, const Lighting& lighting) {
    // Equal looks are drawn together. The tiles of the ground all differ: near ones first, they hide the far ones.
    const auto key = [](const Solid* solid) {
        // Takes distance out of the first comparison for surfaces before `Cliff`. Looks A, B, A at
        // distances 5, 1, 3 become A3, A5, B1, two draws if A sorts before B; from `Cliff` on they
        // become B1, A3, A5.
        const float distance = solid->surface >= Shader::Surface::Cliff ? solid->distance : 0;
        return std::tuple(solid->surface, distance, solid->look, solid->distance);
    };
    std::vector<const Solid*> order;
    for (const Solid& solid : opaque) order.push_back(&solid);
    std::ranges::stable_sort(order, {}, key);
    meshes.Begin(pass, lighting);
    for (const Solid* solid : order) meshes.Add(solid->use, solid->color);
    meshes.Flush();
}

void Painter::DrawTransparent(const DrawList& list, const Lighting& lighting) {
    struct Item {
        float distance;
        const Solid* solid;
        const Quad* particle;
    };
    std::vector<Item> items;
    for (const Solid& solid : transparent) items.push_back({solid.distance, &solid, nullptr});
    for (const Quad& particle : list.particles) {
        // The middle of the diagonal stands for the whole particle. A fully additive one at
        // distance 10 is then sorted as if at 7.
        const Vector3 middle = (particle.corners[0] + particle.corners[2]) * 0.5f;
        // Glows lie over the smoke that they stand in.
        items.push_back({TransformPoint(toView, middle).z - 3 * particle.additive, nullptr, &particle});
    }
    // Stable, so several materials on one mesh, which have equal distances, keep the order in
    // which they were added.
    std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) { return a.distance > b.distance; });
    meshes.Begin(MeshBatch::Pass::Color, lighting);
    glEnable(GL_POLYGON_OFFSET_FILL); // a further material lies exactly on the first one
    // Pulls these surfaces slightly towards the eye, so they pass the depth test against the solid
    // they lie on.
    glPolygonOffset(-1, -1);
    for (const Item& item : items) {
        if (item.solid) {
            // Each batch holds back its draws, so the other one must be emptied before switching,
            // or the far-to-near order would be lost.
            quads.Flush();
            meshes.Add(item.solid->use, item.solid->color);
        } else {
            meshes.Flush();
            quads.Add(*item.particle);
        }
    }
    meshes.Flush();
    quads.Flush();
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void Painter::DrawSprites(const DrawList& list) {
    std::stable_sort(sprites.begin(), sprites.end(), [](const Sprite& a, const Sprite& b) {
        // Lower sorting orders come first, and within one order the farthest, because the distance
        // is negated: order 1 at 9, order 1 at 4, then order 2.
        return std::pair(a.sortingOrder, -a.distance) < std::pair(b.sortingOrder, -b.distance);
    });
    for (const Sprite& sprite : sprites) {
        // The ranges point into the list that the last `Collect` filled, so this must be that same
        // list.
        for (std::size_t i = sprite.first; i < sprite.end; ++i) quads.Add(list.quads[i]);
    }
    quads.Flush();
}

} // namespace engine
