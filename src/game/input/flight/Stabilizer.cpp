/*
 * Starts the spaceship's stabilization from a button or from the "Stabilization" axis, both
 * through the same press handler. The ship is looked up when the player's vehicle appears; until
 * then, or with another kind of vehicle, a press only changes the sprite.
 */
#include "game/input/flight/Stabilizer.h"

#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/input/Input.h"
#include "game/vehicles/flight/SpaceshipController.h"

namespace game {

using namespace engine;

void Stabilizer::OnCreated() {
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&Stabilizer::Init>(this));
    // The button is optional: the subscription above comes first, so that the axis works without
    // it.
    if (!button) return;
    button->OnDown.Add(On<&Stabilizer::OnStabilizerBtnDown>(this));
    button->OnRelease.Add(On<&Stabilizer::OnStabilizerBtnUp>(this));
}

void Stabilizer::Init() {
    // Remembered here because a press overwrites the alpha with 1, and the release has to bring it
    // back.
    initialSprStabilizeAlpha = sprStabilize->color.a;
    myShip = dynamic_cast<SpaceshipController*>(BattleController::MyVehicle());
    if (!myShip) Log::Error("The stabiliser stays idle: the player's vehicle is no spaceship");
}

void Stabilizer::OnPhysicsStep() {
    if (Brimvale::Input::GetAxis("Stabilization") > 0) OnStabilizerBtnDown();
}

void Stabilizer::OnStabilizerBtnDown() {
    if (myShip) myShip->Start(myShip->Stabilization());
    sprStabilize->color.a = 1;
}

void Stabilizer::OnStabilizerBtnUp() { sprStabilize->color.a = initialSprStabilizeAlpha; }

} // namespace game
