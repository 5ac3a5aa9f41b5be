#pragma once
#include "engine/content/Asset.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Colors.h"
#include "game/data/ModuleType.h"

namespace engine {
class Material;
class Renderer;
} // namespace engine

namespace game {

/// One part of a vehicle's model that appears as a module's level rises: a plate, a longer barrel.
class Module {
public:
    static constexpr int VISUAL_MODULES_AMOUNT = 5; ///< parts of one type
    static constexpr float OUTLINE_WIDTH = 0.025f;
    static constexpr const char* OUTLINE_SHADER = "Mobile/Diffuse - ColoredMask AlphaMaskNoAlpha Outline";
    static constexpr engine::Color OUTLINE_COLOR{0.92f, 0.54f, 0.16f, 1};

    /// From a name like "ZGM_armour_01_B".
    static Module Parse(engine::SceneObject& object);

    /// From which it is shown; by the highest level of the installed vehicle, whichever it belongs to.
    int Level() const;
    bool CheckOwnship(int vehicleId) const;
    void SetActive(bool active) const { sceneObject->SetActive(active); }
    void SetOutline(bool enabled);
    void SetOutlineAlpha(float value) const;
    const engine::Asset<engine::Material>& GetOutlineMaterial(const engine::Renderer& renderer);

    ModuleType type = ModuleType::None;
    int id = 0; ///< its step, 1 to 5
    engine::Ref<engine::SceneObject> sceneObject = engine::needed;

    BOOST_DESCRIBE_CLASS(Module, (), (type, id, sceneObject), (), ())

private:
    engine::Asset<engine::Material> cachedDefaultMaterial;
    engine::Asset<engine::Material> cachedOutlineMaterial;
};

} // namespace game
