#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Bounds.h"
#include "engine/render/Material.h"

namespace engine {

struct DrawList;

/// Base of all that is seen: meshes, particles, and the sprites and texts of the 2D kit. A class that overrides
/// `OnEnabled` or `OnDisabled` calls the one here first.
class Renderer : public Component {
public:
    using MaterialList = std::vector<Asset<engine::Material>>;

    int sortingOrder = 0; ///< of the 2D kit: higher ones lie in front
    bool castsShadows = true;
    bool receivesShadows = true;
    Ref<SceneObject> lightAnchor; ///< whose place gives the light; the own object when none
    float opacity = 1;            ///< below 1 what is behind its plain surfaces and armour shows through

    /// Right at once after any change.
    virtual Bounds WorldBounds();
    /// Some camera saw it in the last frame.
    bool IsVisible() const;

    // One list of material slots, empty ones allowed.
    const MaterialList& SharedMaterials() const { return materials; }
    void SetSharedMaterials(MaterialList list);
    /// The first access replaces each shared material by an own copy named + " (Instance)".
    const MaterialList& Materials();
    /// Keeps exactly these as own and copies nothing.
    void SetMaterials(MaterialList list);
    // The first slot of the above; reading from an empty list gives none.
    Asset<engine::Material> SharedMaterial() const;
    void SetSharedMaterial(const Asset<engine::Material>& material);
    Asset<engine::Material> Material();
    void SetMaterial(const Asset<engine::Material>& material);

    void OnEnabled() override;
    void OnDisabled() override;

    /// Size in its own axes.
    virtual Bounds LocalBounds() = 0;
    /// Adds what this camera sees of it now. Called only where there is a display.
    virtual void Draw(DrawList& /*list*/) {}

    MaterialList materials; ///< as content sets them: shared

    BOOST_DESCRIBE_CLASS(Renderer, (Component), (materials, sortingOrder, castsShadows, receivesShadows, lightAnchor),
                         (), ())

private:
    friend class LodGroup;
    friend class Rendering;
    bool isOtherLevel = false; ///< its `LodGroup` shows another one to the camera that is being served
    std::vector<bool> isOwn;   ///< by slot; missing ones are shared
    std::int64_t seenInFrame = 0;
    std::int64_t enabledAfterFrame = 0;
};

} // namespace engine
