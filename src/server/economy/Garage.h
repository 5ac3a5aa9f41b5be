#pragma once
#include <string>

#include "server/Call.h"

namespace server {

/// The vehicles that a player owns, with their modules, camouflages and decals. It works on a copy in which all that
/// was due has happened: modules have arrived, rents have ended.
class Garage {
public:
    /// Where a vehicle's record keeps one kind of body kit.
    struct Bodykits {
        const char* installed;
        const char* owned;
    };
    static constexpr Bodykits CAMOUFLAGES{"camouflageId", "ownedCamouflages"};
    static constexpr Bodykits DECALS{"decalId", "ownedDecals"};
    /// Seconds by which a game's clock may differ. A module that has arrived there must have arrived here.
    static constexpr int CLOCK_TOLERANCE = 2;

    explicit Garage(Call& call);

    /// The vehicle's record; null when the player does not own it.
    engine::Value::Table* Find(std::int64_t id);
    /// Without any upgrade. One that is owned stays as it is.
    void Add(int id);

    // --- Modules (endpoints/ModulePurchasesAndDelivery.cpp)
    /// Until its awaited module arrives; 0 without one.
    std::int64_t SecondsToDelivery(engine::Value::Table& vehicle) const;
    static void DeliverModule(engine::Value::Table& vehicle);

    // --- Camouflages and decals (endpoints/CamouflageRents.cpp)
    static bool Rents(engine::Value::Table& vehicle, Bodykits kind, int id);
    /// False when it is not rented for this vehicle.
    static bool Wear(engine::Value::Table& vehicle, Bodykits kind, int id);
    /// A rent that runs gets longer.
    void Rent(engine::Value::Table& vehicle, Bodykits kind, int id, double hours) const;

    // --- Saving
    /// Something was due.
    bool HasMovedOn() const { return hasMovedOn; }
    /// Into the profile, and to the game with the reply.
    void Save() const { call.Change("Tanks", vehicles); }
    /// And the player's money with it: after a purchase, and when the game has missed the reply to one.
    void SaveWithMoney() const {
        Save();
        call.Tell({"Gold", "Silver"});
    }
    /// For what the game does to its own copy by itself.
    void SaveUntold() const { call.account.profile["Tanks"] = vehicles; }

private:
    void DeliverWhatIsDue(engine::Value::Table& vehicle);
    void EndRents(engine::Value::Table& vehicle, Bodykits kind);

    Call& call;
    engine::Value::Table vehicles;
    bool hasMovedOn = false;
};

/// When the catalogue no longer has the installed vehicle, another one of the player's takes its place, or a new
/// player's first one.
void InstallKnownVehicle(Call& call);

} // namespace server
