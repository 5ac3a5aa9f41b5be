#pragma once
#include "game/tutorial/purchases/GoToVehicleShopTutorial.h"

namespace game {

/// Base of the two steps on the page of the vehicles: they follow the selection, until any vehicle is installed.
class InVehicleShopTutorial : public GoToVehicleShopTutorial {
public:
    bool JustBoughtVehicle = false;
    bool JustInstalledVehicle = false;

    bool IsNeededVehicleSelected() const { return selectedVehicleCellId == *NeededShopVehicleCellId; }

    bool IsActive() const override { return IsVehicleDue() && !JustInstalledVehicle; }
    void OnCreated() override;

protected:
    TutorialPages Page() const override { return TutorialPages::VehicleShopWindow; }
    engine::Routine RefreshingRoutine() override { return RefreshArrows(); }

private:
    void OnVehicleBought() { JustBoughtVehicle = true; }
    void OnVehicleInstall() { JustInstalledVehicle = true; }
    void OnShopItemSelected(EventId id, const EventInfo* info);

    int selectedVehicleCellId = 0;
};

} // namespace game
