/*
 * Filters the turret's control, keeps the static sight on the line of the gun, and chooses the
 * point from which an extra weapon fires. `GetShotPoint` goes by the weapon's class and finds the
 * points on first use through `ExtraShotPoint`.
 */
#include "game/vehicles/ground/TankControllerZR.h"

#include "engine/core/Log.h"
#include "engine/math/Scalars.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/sights/IGunSight.h"
#include "game/weapons/super/ATGWMissile.h"
#include "game/weapons/super/GrenadeLauncher.h"
#include "game/weapons/super/MachineGun.h"

namespace game {

using namespace engine;

float TankControllerZR::TurretAxisControl() const {
    const float axis = ShellTankController::TurretAxisControl();
    // With an aiming controller, a tiny leftover of the axis becomes exactly 0, unless the turret
    // is being centred.
    return aimingController && Approximately(axis, 0) && !TurretCentering ? 0 : axis;
}

void TankControllerZR::OnLateFrame() {
    constexpr float SIGHT_DISTANCE = 2000;
    const BattleGUI* screen = BattleGUI::Instance();
    if (!IsMain() || !isAvailable || !screen || !screen->iGunSight) return;
    // The sight gets a point 2000 units ahead of the turret, not the place where a ray would hit.
    screen->iGunSight->ShowStaticGunSight(Turret()->Position() + Turret()->Forward() * SIGHT_DISTANCE);
}

SceneObject* TankControllerZR::GetShotPoint(const BattleItem& weapon) const {
    if (dynamic_cast<const MachineGun*>(&weapon))
        return ExtraShotPoint(shotPointMachineGun, "Body/Turret/ShotPoint_GUN");
    if (dynamic_cast<const GrenadeLauncher*>(&weapon)) return ExtraShotPoint(shotPointAGS, "Body/Turret/ShotPoint_AGS");
    if (dynamic_cast<const ATGWMissile*>(&weapon)) {
        // The flag flips before it is read, so the first missile leaves from the left, the second
        // from the right. Asking has this side effect: an extra call for the same missile would
        // change the side.
        useLeftATGWShotPoint = !useLeftATGWShotPoint;
        return useLeftATGWShotPoint ? ExtraShotPoint(shotPointATGWLeft, "Body/Turret/ShotPoint_ptur_L")
                                    : ExtraShotPoint(shotPointATGWRight, "Body/Turret/ShotPoint_ptur_R");
    }
    Log::Error("Unknown {} for shot points!", "BattleItem");
    return ShotPoint();
}

SceneObject* TankControllerZR::ExtraShotPoint(Ref<SceneObject>& cache, std::string_view path) const {
    // The search is repeated as long as the reference is empty, so a failed one isn't remembered.
    if (!cache) cache = FindShotPoint(path);
    return cache.Get();
}

} // namespace game
