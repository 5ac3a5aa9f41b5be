/*
 * Builds meshes from card shapes and turns cards about one axis for their renderers.
 */
#include "game/world/billboards/Cards.h"

namespace game {

using namespace engine;

std::shared_ptr<Mesh> CardShape::ToMesh(std::string name) const {
    auto mesh = std::make_shared<Mesh>();
    mesh->name = std::move(name);
    mesh->vertices = vertices;
    for (const Vector2& place : uv) mesh->uvs[0].emplace_back(place, 0, 0);
    mesh->submeshes = {indices};
    mesh->RecalculateBounds();
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    return mesh;
}

float TurnCardTowards(SceneObject& card, const Vector3& eye, const Vector3& up) {
    // Taking away the offset along `up` brings the eye to the card's own height, so the card turns
    // without tilting.
    card.LookAt(eye - up * glm::dot(up, eye - card.Position()), up);
    const float yaw = card.LocalAngles().y;
    card.SetLocalAngles({0, yaw, 0});
    return yaw;
}

} // namespace game
