/*
 * Builds a bar of separate can sprites by copying the empty can, then shows the fuel by changing
 * each sprite. The base class drives this: its events and OnEnabled call the virtual
 * UpdateFuelCans, while PlaceCopy lets each kind of bar lay out its copies. The index in fuelBars
 * is the can's number from 0, so a can is full when its index is below the fuel.
 */
#include "game/hangar/FuelBarOfCans.h"

#include "engine/content/Content.h"
#include "engine/core/SceneObject.h"
#include "engine/text/FormatText.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "rules/Fuel.h"

namespace game {

using namespace engine;

void FuelBarOfCans::OnCreated() {
    if (emptyFuelCan) {
        fuelBars = {emptyFuelCan->Get<Ui2dSprite>()};
        // The empty can itself serves as index 0, so copying starts at 1.
        for (int i = 1; i < rules::MAX_GAME_FUEL_AMOUNT; ++i) {
            SceneObject& can = Content::Instantiate(emptyFuelCan, emptyFuelCan->Parent());
            can.name = fmt::format("Can_{:02}", i);
            PlaceCopy(can, i);
            fuelBars.emplace_back(can.Get<Ui2dSprite>());
        }
    }
    FuelBarManager::OnCreated();
}

std::vector<Ref<Ui2dSprite>> FuelBarOfCans::GetFuelBonusBars() const {
    // The min keeps the range inside the vector when there are fewer bars than bonus cans, for
    // example when no empty can was set.
    return {fuelBars.end() - std::min<std::ptrdiff_t>(std::ssize(fuelBars), rules::EXTRA_FUEL_CAN_AMOUNT),
            fuelBars.end()};
}

void FuelBarManagerZN::PlaceCopy(SceneObject& can, int index) const {
    const float step = fuelCanWidth + spaceBetweenCans;
    // Measured from the original can: with a width of 30 and no space between, index 3 lies 90 to
    // its right.
    can.SetLocalPosition(emptyFuelCan->LocalPosition() + Vector3(static_cast<float>(index) * step, 0, 0));
}

void FuelBarManagerZN::UpdateFuelCans() {
    const int usable = HasBonusCans() ? rules::MAX_GAME_FUEL_AMOUNT : rules::STANDART_FUEL_CAN_AMOUNT;
    for (int i = 0; i < static_cast<int>(fuelBars.size()); ++i) {
        const std::string& name = i < ShownFuel() ? filledCanSpriteName : emptyCanSpriteName;
        // Being disabled outranks the fuel: without the bonus, indices 10 and 11 look disabled
        // whatever the fuel is.
        fuelBars[static_cast<std::size_t>(i)]->SetSprite(i < usable ? name : disabledCanSpriteName);
    }
}

void FuelBarManagerZD::PlaceCopy(SceneObject& can, int index) const {
    can.SetLocalPosition(Vector3(0));
    // At 30 degrees a step, index 3 is turned by 90 and the twelve segments close the circle.
    can.SetLocalAngles({0, 0, static_cast<float>(index) * angle});
}

void FuelBarManagerZD::UpdateFuelCans() {
    if (lblCurFuel) {
        lblCurFuel->SetText(FormatText(lblCurFuelFormatString, ShownFuel(), rules::MAX_GAME_FUEL_AMOUNT));
    }
    for (int i = 0; i < static_cast<int>(fuelBars.size()); ++i) {
        fuelBars[static_cast<std::size_t>(i)]->color.a = i < ShownFuel() ? 1 : 0;
    }
}

} // namespace game
