/*
 * Answers who a vehicle belongs to, holds the rules for changing its parameters and finds its
 * parts and motion. Roles come from the network view and are cached, so a new view must go through
 * SetNetworkView. Parameters live in the shared TankData; the setters keep them in range, and
 * effects reach them by type through SetParameter. Publish sends values to the room for bots and
 * to the player's properties otherwise.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RayHit.h"
#include "engine/physics/RigidBody.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/core/HelpTools.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

// A server ratio within 0.000001 of zero counts as not set: 0 gives the legacy value, while 1.2 is
// used as it is.
float ServerRatioOr(float serverRatio, float otherwise) {
    return HelpTools::Approximately(serverRatio, 0.f, 0.000001f) ? otherwise : serverRatio;
}

} // namespace

// ---- Identity and roles

void VehicleController::SetNetworkView(engine::NetworkView* view) {
    networkView = view;
    // Both answers depend on the view, so the ones found for the former view must be dropped.
    cachedIsMine = cachedIsMain = {};
}

bool VehicleController::IsMine() const {
    if (cachedIsMine.IsUpdated()) return cachedIsMine;
    return cachedIsMine.GetUpdatedValue(networkView && networkView->IsMine());
}

bool VehicleController::IsMain() const {
    if (cachedIsMain.IsUpdated()) return cachedIsMain;
    // This answer is not cached, so the role is worked out as soon as data exists.
    if (!data) return false;
    // Its player id keeps it the own one while the connection is lost.
    const bool isOwn = (Rooms::IsConnected() && IsMine()) || data->playerId == BattleController::MyPlayerId();
    // A bot on the master's client is also "mine", so it has to be excluded here.
    return cachedIsMain.GetUpdatedValue(isOwn && !IsBot());
}

// Without a view the answer is false, so it can be relied on only after SetNetworkView.
bool VehicleController::IsBot() const { return networkView && networkView->IsRoomOwned(); }
int VehicleController::PlayerId() const { return data ? data->playerId : 0; }
// Bots belong to whoever is master now, so their owner changes when the master does.
int VehicleController::OwnerId() const { return IsBot() ? Rooms::MasterId() : PlayerId(); }

const VehicleInfo* VehicleController::VehicleInfo() const {
    const auto found = GameData::vehicleInfos->find(id);
    // Null for an id missing from the catalogue; VehicleId then falls back to the raw id and
    // VehicleGroup to 0.
    return found == GameData::vehicleInfos->end() ? nullptr : found->second.get();
}

int VehicleController::VehicleId() const { return VehicleInfo() ? VehicleInfo()->Id() : id; }
int VehicleController::VehicleGroup() const { return VehicleInfo() ? VehicleInfo()->vehicleGroup : 0; }
bool VehicleController::HasCamouflage() const { return data->patternId != 0; }
bool VehicleController::HasSticker() const { return data->decalId != 0; }

bool VehicleController::DoubleExperience() const {
    return IsMain() && std::ranges::count(*ProfileInfo::doubleExpVehicles, ProfileInfo::InstalledVehicle()) > 0;
}

VehicleController* VehicleController::TryGetHitTarget(const RayHit& hit) {
    // Not the scene's root: vehicles may stand under the parent of an object group.
    auto* vehicle = hit.collider ? hit.collider->Object().GetAbove<VehicleController>() : nullptr;
    return vehicle && vehicle->data ? vehicle : nullptr; // one that never spawned, like a `FantomTarget`, is scenery
}

void VehicleController::Log(const std::string& message) const {
    const Vector3 at = Object().Position();
    Log::Info("[VehiclesController] {}{} ({:.1f}, {:.1f}, {:.1f}) | {}", IsBot() ? "bot" : "plr", PlayerId(), at.x,
              at.y, at.z, message);
}

// ---- Parameters

int VehicleController::Armor() const { return data->armor; }
int VehicleController::MaxArmor() const { return data->maxArmor; }
int VehicleController::Attack() const { return data->attack; }
int VehicleController::RocketAttack() const { return data->rocketAttack; }
float VehicleController::MaxSpeedPure() const { return data->speed; }
float VehicleController::MaxSpeed() const { return Ratio(data->speed, SpeedRatio()); }
float VehicleController::ROF() const { return data->rof; }
float VehicleController::IRCMROF() const { return data->ircmRof; }
int VehicleController::Shield() const { return data->shield; }
float VehicleController::TakenDamageRatio() const { return data->takenDamageRatio; }

// With a maximum of 100, 150 becomes 100 and -20 becomes 0. To raise both values, set the maximum
// first, or the new armour is cut to the old limit.
void VehicleController::SetArmor(int value) { data->armor = std::max(0, std::min(value, MaxArmor())); }
void VehicleController::SetAttack(int value) { data->attack = value; }
void VehicleController::SetRocketAttack(int value) { data->rocketAttack = value; }
void VehicleController::SetROF(float value) { data->rof = std::max(0.f, value); }
void VehicleController::SetIRCMROF(float value) { data->ircmRof = std::max(0.f, value); }
void VehicleController::SetShield(int value) { data->shield = value; }
void VehicleController::SetTakenDamageRatio(float value) { data->takenDamageRatio = value; }

void VehicleController::SetMaxArmor(int value) {
    // The absolute value is taken as a double, because the lowest int has no positive counterpart
    // and std::abs on it would be undefined.
    data->maxArmor = Truncate(std::abs(static_cast<double>(value)));
    // A lower maximum cuts the armour, a higher one does not heal: armour 80 becomes 50 at a
    // maximum of 50, but stays 80 at 200.
    data->armor = std::min(data->armor, data->maxArmor);
}

void VehicleController::SetMaxSpeedPure(float value) {
    data->speed = std::abs(value);
    OnMaxSpeedChanged();
}

// Effects deliver floats, so whole-number parameters are rounded to the nearest value instead of
// being cut. An unknown type changes nothing.
void VehicleController::SetParameter(VehicleEffect::ParameterType parameter, float value) {
    using Parameter = VehicleEffect::ParameterType;
    switch (parameter) {
        case Parameter::Armor: return SetArmor(Nearest(value));
        case Parameter::MaxArmor: return SetMaxArmor(Nearest(value));
        case Parameter::Attack: return SetAttack(Nearest(value));
        case Parameter::Speed: return SetMaxSpeedPure(value);
        case Parameter::RoF: return SetROF(value);
        case Parameter::Regeneration: return SetRegeneration(Nearest(value));
        case Parameter::RocketAttack: return SetRocketAttack(Nearest(value));
        case Parameter::IRCMRoF: return SetIRCMROF(value);
        case Parameter::TakenDamageRatio: return SetTakenDamageRatio(value);
        case Parameter::Shield: return SetShield(Nearest(value));
        default: return;
    }
}

// Gives the base value for working out an effect, which is not always the current one. Unknown
// types give 0.
float VehicleController::GetParameterForCalc(VehicleEffect::ParameterType parameter) const {
    using Parameter = VehicleEffect::ParameterType;
    switch (parameter) {
        case Parameter::Armor:
        // Armour is reckoned from its maximum: a vehicle with 40 of 200 gives 200, so a share of
        // armour does not shrink with damage.
        case Parameter::MaxArmor: return static_cast<float>(MaxArmor());
        case Parameter::Attack: return static_cast<float>(Attack());
        // The speed without SpeedRatio, matching what SetParameter stores; with the ratio included
        // it would be applied twice.
        case Parameter::Speed: return MaxSpeedPure();
        case Parameter::RoF: return ROF();
        case Parameter::Regeneration: return static_cast<float>(Regeneration());
        case Parameter::RocketAttack: return static_cast<float>(RocketAttack());
        case Parameter::IRCMRoF: return IRCMROF();
        case Parameter::TakenDamageRatio: return TakenDamageRatio();
        case Parameter::Shield: return static_cast<float>(Shield());
        default: return 0;
    }
}

void VehicleController::Publish(const std::string& key, const Value& value) const {
    if (!Rooms::InRoom()) return; // its values go on changing while the player reconnects
    // Must agree with SetPropertyKeys: bot keys carry an id for the room, player keys do not.
    IsBot() ? Rooms::SetRoomProperties({{key, value}}) : Rooms::SetPlayerProperties({{key, value}});
}

float VehicleController::SpeedRatio() const { return ServerRatioOr(*GameData::speedRatio, SpeedRatioLegacy()); }
float VehicleController::OdometerRatio() const {
    return ServerRatioOr(*GameData::odometerRatio, OdometerRatioLegacy());
}

// ---- Points and motion

SceneObject* VehicleController::CachedChild(Ref<SceneObject>& cache, std::string_view path) const {
    // A failed search is not remembered, so each later call looks again until the child is found.
    if (!cache) cache = Object().Child(path);
    return cache.Get();
}

SceneObject* VehicleController::FindShotPoint(std::string_view path) const {
    if (SceneObject* found = Object().Child(path)) return found;
    Log::Error("Suitable shot point transform not found at '{}'! Default {} returned.", path, "ShotPoint");
    return ShotPoint();
}

SceneObject* VehicleController::Body() const {
    // Both names share one cache. Once "Mesh" has been found, the first call already returns it
    // and "Body" is not searched again.
    return CachedChild(body, "Body") ? body.Get() : CachedChild(body, "Mesh");
}

SceneObject* VehicleController::BodyMeshTransform() const {
    // Vehicles without a separate body mesh use the whole body, which is then cached in its place.
    // The result may still be null.
    if (!CachedChild(bodyMeshTransform, "Mesh_Body")) bodyMeshTransform = Body();
    return bodyMeshTransform.Get();
}

SceneObject* VehicleController::ForCam() const {
    if (!forCam && Turret()) forCam = Turret()->Child("ForCamera");
    return forCam.Get();
}

Vector3 VehicleController::LookDirection() const { return (Turret() ? *Turret() : Object()).Forward(); }
Vector3 VehicleController::PositionForDrone() const { return Object().Position() + 5.f * UP; }
// A copy's body is kinematic, so its own velocity says nothing useful; the corrected one is used
// instead.
Vector3 VehicleController::Velocity() const { return IsMine() && rb ? rb->Velocity() : correctVelocity; }
Vector3 VehicleController::AngularVelocity() const { return IsMine() && rb ? rb->AngularVelocity() : Vector3(); }
Vector3 VehicleController::LocalVelocity() const { return Object().DirectionToLocal(Velocity()); }
Vector3 VehicleController::LocalAngularVelocity() const { return Object().DirectionToLocal(AngularVelocity()); }

void VehicleController::StoreVehiclePosition() {
    const Vector3 position = Object().Position();
    // Adds the straight line since the last call: 10 m at a ratio of 0.5 adds 5. Calls far apart
    // cut corners, and a teleport counts unless storedVehiclePosition is moved along, as Respawn
    // does.
    odometer += glm::distance(position, storedVehiclePosition) * OdometerRatio();
    storedVehiclePosition = position;
}

} // namespace game
