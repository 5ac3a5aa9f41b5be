/*
 * Releases the wreck where the vehicle died and plays its clip. OnFrame polls that clip while
 * isCrashStarted is set and ends the death once it is over.
 */
#include "game/vehicles/death/siblings/CrashableVehicleSpaceship.h"

#include "engine/animation/ClipPlayer.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/death/siblings/CrashTransformVehicle.h"

namespace game {

using namespace engine;

void CrashableVehicleSpaceship::Crash() {
    CrashableVehicleWithWreck::Crash();
    crashObject->Object().SetPosition(Object().Position());
    if (!animation->clips.empty()) animation->Play(animation->clips.begin()->first);
    isCrashStarted = true;
}

void CrashableVehicleSpaceship::OnFrame() {
    if (!isCrashStarted) return;
    if (vehicleController->IsMine()) Object().SetPosition(crashObject->Object().Position());
    if (!animation->IsPlaying()) EndDeath();
}

void CrashableVehicleSpaceship::Restore() {
    // A respawn can cut the clip short; with the flag cleared, OnFrame won't take the stopped clip
    // for a finished death.
    isCrashStarted = false;
    CrashableVehicleWithWreck::Restore();
    animation->Stop();
}

} // namespace game
