/*
 * Runs the vehicle's frame and turns the player's input into turret motion, fire and the use of
 * consumables. Each frame goes through the inactivity watch first, then moves a vehicle that
 * belongs to another client, or aims and ends timed effects for one of our own. Weapons follow if
 * the vehicle is available, and input comes last, just for the main vehicle while its controls are
 * on. The turret obeys its axis; without input it turns back to the middle once TurretCentering is
 * set.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/math/Angles.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "game/audio/robot/SuperWeaponReloadSoundPlayer.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/BattleDataRoot.h"
#include "game/input/Input.h"

namespace game {

using namespace engine;

namespace {

constexpr float NO_TURN = 0.000001f; ///< degrees

// Asks Input once and then hands out the stored value for as long as the cache counts as updated,
// so that whoever reads the axis meanwhile sees the same number.
float CachedAxis(CachedValueFrame<float>& cache, std::string_view action) {
    return cache.IsUpdated() ? cache.LastValue() : cache.GetUpdatedValue(Brimvale::Input::GetAxis(action));
}

} // namespace

void VehicleController::OnFrame() {
    if (!networkView || !isInitialized) return;
    UpdateForNoComponentComponents();
    // True means that the battle has just been ended for this player, so nothing more of the
    // vehicle runs in this frame.
    if (WatchInactivity()) return;
    lifeTime += Time::Delta();
    if (!IsMine()) {
        MoveClone();
        StoreCloneRotation();
    } else if (isAvailable) {
        if (!IsBot()) Aiming();
        UpdateEffects();
    }
    if (!isAvailable) return;
    UpdateWeapons();
    if (IsMain() && GlobalControlSystemIsOn) HandleInput();
}

void VehicleController::UpdateForNoComponentComponents() {
    if (superWeaponReloadSoundPlayer) superWeaponReloadSoundPlayer->CustomUpdate();
}

void VehicleController::HandleInput() {
    using Brimvale::Input;
    // A double tap either centres the turret or fires, as isFireOnDoubleTap decides;
    // FireButtonPressed tests the opposite case, so one tap can't do both.
    if (Input::GetButtonDown("Center Turret") ||
        (!*ProfileInfo::isFireOnDoubleTap && Input::GetButtonDown("Double Tap"))) {
        TurretCentering = true;
    }
    TurretRotation();

    if (IsRequirePrimaryFire() && PrimaryFire()) {
        if (!burst) StartBurst();
    } else if (burst) {
        StopBurst();
    }

    if (Input::GetButtonDown("Use Consumable 1")) UseConsumableByIndex(0);
    if (Input::GetButtonDown("Use Consumable 2")) UseConsumableByIndex(1);
    if (Input::GetButtonDown("Use Consumable 3")) UseConsumableByIndex(2);
    if (Input::GetButtonDown("Use Super Weapon")) UseSuperWeaponByIndex(0);
    if (Input::GetButtonDown("Auto Walk")) BattleDataRoot::AutoWalk().ChangeState();
}

float VehicleController::XAxisControl() const { return CachedAxis(cachedXAxisControl, "Turn Left/Right"); }
float VehicleController::YAxisControl() const { return CachedAxis(cachedYAxisControl, "Move Forward/Backward"); }
float VehicleController::XAxisAltControl() const { return CachedAxis(cachedXAxisAltControl, "Strafe Left/Right"); }
float VehicleController::YAxisAltControl() const { return CachedAxis(cachedYAxisAltControl, "Turn Up/Down"); }

bool VehicleController::FireButtonPressed() const {
    const auto isPressed = continuousFire ? Brimvale::Input::GetButton : Brimvale::Input::GetButtonDown;
    return isPressed("Fire Primary") || (*ProfileInfo::isFireOnDoubleTap && isPressed("Double Tap"));
}

bool VehicleController::IsRequirePrimaryFire() const {
    return GlobalControlSystemIsOn && PrimaryFireIsOn && FireButtonPressed() &&
           (IsBot() || !BattleGUI::IsWindowOnScreen());
}

// ---- Turret

float VehicleController::TurretAxisControl() const {
    return BattleGUI::IsWindowOnScreen() ? 0 : Brimvale::Input::GetAxis("Turret Rotation") * Time::Delta();
}

float VehicleController::TurretRotationSpeed() const {
    return MaxSpeed() * TurretRotationSpeedQualifier() * SpeedRatioLegacy();
}

float VehicleController::TurretRotationSpeedQualifier() const {
    const BattleCamera* camera = BattleCamera::Instance();
    return camera && camera->IsZoomed() ? TurretRotationZoomSpeedQualifier() : turretRotationSpeedQualifier;
}

/// The further the target, the finer the aim.
float VehicleController::TurretRotationZoomSpeedQualifier() const {
    const BattleCamera* camera = BattleCamera::Instance();
    if (!TargetAimed() || !camera) return turretRotationSpeedQualifier * 0.5f;
    const Vector3 way = TargetPosition() - Object().Position();
    const float reference = camera->TurretIndicationZoomSqrDist();
    // Both values are squares of distances. With a reference of 400, a target 40 m away gives 400
    // / 1600 = 0.25, one nearer than 20 m gives 1, and from about 45 m on the floor of 0.2 holds.
    const float share = Ratio(reference, std::max(glm::dot(way, way), reference));
    return turretRotationSpeedQualifier * std::max(share, 0.2f);
}

float VehicleController::GetCurrentTurretRotation() const { return Turret()->LocalAngles().y; }

void VehicleController::TurretRotation() {
    if (!Turret()) return;
    UpdateTurretSound();
    float step = TurretAxisControl();
    // The axis value already holds the frame time, so it just needs the speed; the centring step
    // below has to multiply by both.
    if (std::abs(step) >= NO_TURN) {
        TurretCentering = false;
        step *= TurretRotationSpeed();
    } else if (TurretCentering) {
        const float toCenter = DeltaAngle(Turret()->LocalAngles().y, 0);
        if (std::abs(toCenter) < 0.01f) {
            TurretCentering = false;
            return;
        }
        // The last step is cut to what remains: at 3 degrees from the middle and 5 degrees a frame
        // it turns by 3, so it can't swing past. The sign comes from toCenter.
        step = std::copysign(std::min(std::abs(toCenter), TurretRotationSpeed() * Time::Delta()), toCenter);
    }
    if (std::abs(step) >= NO_TURN) Turret()->Rotate({0, step, 0});
}

} // namespace game
