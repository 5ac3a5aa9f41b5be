/*
 * Draws and logs what a developer wants to see in a scene: a collider, a point, bot paths, a
 * minimap corner, short-lived lines and changes of state. The `DrawGizmos` methods set the colour
 * on the `Gizmos` object before they draw, since the shapes that follow take it from there. The
 * `DebugLineDrawer` functions all end in `DrawRandInDirection`, which hands one line to
 * `DebugLines` for the given duration.
 */
#include "game/tools/editor/SceneMarkers.h"

#include "engine/core/App.h"
#include "engine/markers/DebugLines.h"
#include "engine/physics/BoxCollider.h"
#include "engine/random/Random.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/ai/TankBotAI.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

void BoxColliderGizmoDrawer::OnCreated() {
    // The flag is cleared even if a collider is already assigned, and that one is kept. The type
    // needs its `engine::`, because the member of the same name hides it.
    if (std::exchange(NeedCheck, false) && !BoxCollider) BoxCollider = Object().Get<engine::BoxCollider>();
}

void BoxColliderGizmoDrawer::DrawGizmos(Gizmos& gizmos, bool /*isSelected*/) {
    if (!BoxCollider) return;
    gizmos.color = Color;
    // The box is given by half its size: a collider of size 2 at a local scale of 3 reaches 2 * 3
    // / 2 = 3 to either side.
    gizmos.Box({Object().Position() + BoxCollider->Center(), BoxCollider->Size() * Object().LocalScale() / 2.0f});
}

void GizmoWrapper::SetColorAndSize(const Color& newColor, float newSize) {
    color = newColor;
    size = newSize;
}

void GizmoWrapper::DrawGizmos(Gizmos& gizmos, bool /*isSelected*/) {
    gizmos.color = color;
    gizmos.Sphere(Object().Position(), size);
}

void BotPathMarkers::DrawGizmos(Gizmos& gizmos, bool /*isSelected*/) {
    if (!BotDispatcher::DrawBotPaths()) return;
    gizmos.color = Colors::MAGENTA;
    for (const TankBotAI* bot : HomeApp().FindAll<TankBotAI>()) {
        std::vector<Vector3> corners = bot->Path.corners;
        // Works on a copy, so the bot's own path stays whole. With 5 corners and waypoint 2, the
        // first two go and the line runs from the bot over the last three. The `min` keeps the
        // erase in range when the waypoint lies past the end; then only the bot's position is
        // left.
        corners.erase(corners.begin(),
                      corners.begin() + std::min<std::ptrdiff_t>(bot->CurrentWaypoint, std::ssize(corners)));
        corners.insert(corners.begin(), bot->Object().Position());
        gizmos.Path(corners);
    }
}

void DebugLineDrawer::DrawRandInDirection(const Vector3& position, const Vector3& direction, const Color& lineColor,
                                          float length, float duration) {
    // A length of 20 lets the end stray by up to 2 along x and along z; its height is not
    // jittered.
    const float reach = length / 10;
    const Vector3 jitter{Random::Range(-reach, reach), 0, Random::Range(-reach, reach)};
    DebugLines::Add({position, position + direction * length + jitter, lineColor}, duration);
}

void DebugLineDrawer::DrawRandUp(const Vector3& position, const Color& lineColor, float length, float duration) {
    DrawRandInDirection(position, UP, lineColor, length, duration);
}

void DebugLineDrawer::DrawRandDown(const Vector3& position, const Color& lineColor, float length, float duration) {
    DrawRandInDirection(position, -UP, lineColor, length, duration);
}

void DebugLineDrawer::DrawRandUp(const SceneObject& object, const Color& lineColor, float length, float duration) {
    DrawRandUp(object.Position(), lineColor, length, duration);
}

void DebugLineDrawer::DrawRandDown(const SceneObject& object, const Color& lineColor, float length, float duration) {
    DrawRandDown(object.Position(), lineColor, length, duration);
}

void LogSceneObjectStateChange::OnEnabled() { Log::Error("{} OnEnabled", MiscTools::GetFullTransformName(&Object())); }
void LogSceneObjectStateChange::OnDisabled() {
    Log::Error("{} OnDisabled", MiscTools::GetFullTransformName(&Object()));
}

void NetworkHandlerFinder::OnFrame() {
    // The service is looked up once, as later frames find both pointers set.
    if (!NetworkHandlerInstance) NetworkHandlerInstance = &HomeApp().Use<Rooms>();
    if (!NetworkHandlerFind) NetworkHandlerFind = NetworkHandlerInstance;
}

void MinimapCornerHighlight::DrawGizmos(Gizmos& gizmos, bool isSelected) {
    constexpr float RAY_LENGTH = 250; // metres: across a map
    const Vector3 place = Object().Position();
    gizmos.color = isSelected ? selectedColor : normalColor;
    // `size` is the ball's radius but half the box's side, so 1 gives a cube 2 wide.
    drawSphereNotCube ? gizmos.Sphere(place, size) : gizmos.Box({place, Vector3(size)});
    if (!isSelected || !drawRaysOnSelected) return;
    for (const auto& [axis, color] :
         {std::pair(RIGHT, xRayColor), std::pair(UP, yRayColor), std::pair(FORWARD, zRayColor)}) {
        gizmos.color = color;
        gizmos.Line(place, place + axis * (revertRays ? -RAY_LENGTH : RAY_LENGTH));
    }
}

} // namespace game
