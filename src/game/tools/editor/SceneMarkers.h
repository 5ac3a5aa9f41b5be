#pragma once
#include "engine/core/Component.h"
#include "engine/render/Gizmos.h"

namespace engine {
class BoxCollider;
class Rooms;
} // namespace engine

// What shows invisible things to a developer. Markers are seen where a scene holds an `engine::MarkerView`.
namespace game {

/// A filled box over a box collider, never turned.
class BoxColliderGizmoDrawer : public engine::Component, public engine::HasGizmos {
public:
    engine::Color Color = engine::Colors::WHITE;
    bool NeedDraw = true;  ///< not read
    bool NeedCheck = true; ///< without a collider it takes the one beside it, once
    engine::Ref<engine::BoxCollider> BoxCollider;

    void OnCreated() override;
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(BoxColliderGizmoDrawer, (engine::Component), (Color, NeedDraw, NeedCheck, BoxCollider), (), ())
};

/// A ball at its object.
class GizmoWrapper : public engine::Component, public engine::HasGizmos {
public:
    float size = 0; ///< the radius
    engine::Color color{};

    void SetColorAndSize(const engine::Color& newColor, float newSize);
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(GizmoWrapper, (engine::Component), (size, color), (), ())
};

/// What is left of each ground bot's path, while `BotDispatcher::DrawBotPaths` says so.
class BotPathMarkers : public engine::Component, public engine::HasGizmos {
public:
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(BotPathMarkers, (engine::Component), (), (), ())
};

/// Lines whose ends stray by up to a tenth of their length, so that several from one place can be told apart.
struct DebugLineDrawer {
    using Color = engine::Color;

    static void DrawRandInDirection(const glm::vec3& position, const glm::vec3& direction, const Color& lineColor,
                                    float length, float duration);
    static void DrawRandUp(const glm::vec3& position, const Color& lineColor, float length, float duration);
    static void DrawRandDown(const glm::vec3& position, const Color& lineColor, float length, float duration);
    static void DrawRandUp(const engine::SceneObject& object, const Color& lineColor, float length, float duration);
    static void DrawRandDown(const engine::SceneObject& object, const Color& lineColor, float length, float duration);
};

/// Writes an error line whenever its object is switched on or off.
class LogSceneObjectStateChange : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(LogSceneObjectStateChange, (engine::Component), (), (), ())
};

/// Keeps the realtime service at hand for a debugger. That is no object of a scene, so both ways lead to the same one.
class NetworkHandlerFinder : public engine::Component {
public:
    engine::Rooms* NetworkHandlerInstance = nullptr;
    engine::Rooms* NetworkHandlerFind = nullptr;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(NetworkHandlerFinder, (engine::Component), (), (), ())
};

/// A corner of the minimap's area, with its axes while it is selected.
class MinimapCornerHighlight : public engine::Component, public engine::HasGizmos {
public:
    bool drawRaysOnSelected = true;
    engine::Color selectedColor = engine::Colors::YELLOW;
    engine::Color normalColor = engine::Colors::CYAN;
    engine::Color xRayColor = engine::Colors::RED;
    engine::Color yRayColor = engine::Colors::GREEN;
    engine::Color zRayColor = engine::Colors::BLUE;
    bool revertRays = false;
    float size = 1;
    bool drawSphereNotCube = true;

    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(MinimapCornerHighlight, (engine::Component),
                         (drawRaysOnSelected, selectedColor, normalColor, xRayColor, yRayColor, zRayColor, revertRays,
                          size, drawSphereNotCube),
                         (), ())
};

} // namespace game
