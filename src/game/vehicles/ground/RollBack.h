#pragma once

namespace engine {
class RigidBody;
} // namespace engine

namespace game {

/// A step of the way back from its side or its roof onto its wheels; false for a vehicle that stands.
bool RollBack(engine::RigidBody& vehicle);

} // namespace game
