/*
 * Puts one player into the hangar, works its shops by taps or by direct selection and reads back
 * what the shop shows. Enter has to come first, since it sets the pointer that the other helpers
 * dereference. Tap and Select then run the stage for 0.3 seconds, so the box and the model can be
 * read right after them.
 */
#pragma once
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/HangarVehicle.h"
#include "game/shop/actionboxes/ActionBoxModule.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "server/GameServer.h"
#include "support/WholeGameFixture.h"

/// One player in the hangar, of level 20, with 1,000,000 silver and 5,000 gold unless he is given others.
class ShopsFixture : public WholeGameFixture {
protected:
    using WholeGameFixture::WholeGameFixture;

    void Enter(const char* button, PlayerOptions options = {}) {
        player = &AddInHangar(std::move(options));
        Tap(button);
    }
    /// With the time for the server's reply.
    void Tap(const std::string& item) {
        player->Tap(item);
        stage.RunFor(0.3);
    }
    void Select(int vehicle) {
        player->In([&] { game::VehicleShop::Instance()->SelectItem(vehicle); });
        stage.RunFor(0.3);
    }
    game::ActionBoxType Box() { return player->In(game::ActionBoxModule::Instance)->CurrentType(); }
    std::shared_ptr<game::VehicleUpgrades> Upgrades() {
        return player->In(game::ProfileInfo::InstalledVehicleUpgrades);
    }
    game::HangarVehicle& Model() { return *player->In(game::VehicleShop::HangarVehicleInView); }
    // Comes from the stored profile and not from the running game's ProfileInfo, so a test can
    // compare the two.
    int StoredSilver() { return player->StoredProfile()["Silver"].AsInt(); }

    Player* player = nullptr;
};
