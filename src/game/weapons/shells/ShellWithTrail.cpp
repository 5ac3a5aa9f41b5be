/*
 * Trails are collected once at creation and cleared on each activation, because a pooled shell is
 * used again.
 */
#include "game/weapons/shells/ShellWithTrail.h"

#include "engine/render/Trail.h"

namespace game {

using namespace engine;

void ShellWithTrail::OnCreated() {
    Shell::OnCreated();
    for (Trail* trail : Object().GetAllBelow<Trail>(true)) trails.emplace_back(trail);
}

void ShellWithTrail::Activate(VehicleController& owner, int damage, std::uint32_t newHitMask, int newVictimId,
                              GunShellInfo::ShellType newShellType) {
    // Clearing comes before the base class shows the shell, so old points are never visible.
    for (const Ref<Trail>& trail : trails) trail->Clear();
    Shell::Activate(owner, damage, newHitMask, newVictimId, newShellType);
}

} // namespace game
