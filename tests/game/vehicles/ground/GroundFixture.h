/*
 * Sets the scene for tests of ground vehicles: each driver stands on a slab of terrain in his own
 * game, and his keys are held through a record of what is down. Drive joins a player and lets his
 * vehicle settle; Steer then changes the keys and runs the time, after which the small readers
 * look at the vehicle in its owner's game.
 */
#pragma once
#include <set>

#include "engine/math/Angles.h"
#include "engine/math/Rotations.h"
#include "engine/physics/BoxCollider.h"
#include "game/battle/DuelFixture.h"
#include "game/boot/VersionsBasedChangesManager.h"
#include "game/hangar/settings/Settings.h"

/// Drivers of one kind of ground vehicle on a level proving ground high above the map.
class GroundFixture : public DuelFixture {
protected:
    static constexpr float HEIGHT = 60;

    explicit GroundFixture(std::string kind) : DuelFixture("", 3, std::move(kind)) {}

    /// At high quality, looking along z.
    Player& Drive(float x = 0, float z = -60, bool isAtDesk = true) {
        Player& player = Join({.isAtDesk = isAtDesk,
                               .prepare =
                                   [] {
                                       game::VersionsBasedChangesManager::SetTypeAsChanged(
                                           game::VersionBasedChangeType::HiQualitySettingsToNormal);
                                       game::Settings::GRAPHICS_LEVEL.Write(2);
                                   }},
                              false);
        // 4 m thick with its centre 2 m down, so its top is exactly at HEIGHT. The vehicle drops
        // the last metre and has a second to settle.
        AddSlab(player, {210, 4, 210}).SetPosition({0, HEIGHT - 2, 0});
        MoveTo(player, {x, HEIGHT + 1, z});
        stage.RunFor(1);
        return player;
    }

    /// Of terrain, in his game alone.
    static engine::SceneObject& AddSlab(Player& player, const engine::Vector3& size) {
        // Makes the player's game the current one while the slab is put together.
        const engine::App::Scope scope(player.Game());
        engine::SceneObject& slab = player.Game().Create("Slab");
        slab.SetLayer(engine::Layers::Terrain);
        slab.SetLocalScale(size);
        slab.Add<engine::BoxCollider>();
        return slab;
    }

    /// Exactly these keys are down from now on.
    void Steer(Player& player, const std::set<std::string>& keys, double seconds) {
        engine::Script hands;
        // From {W} to {W, D} only D is pressed, and W stays down without a break. A player who
        // steers for the first time has an empty record. Keys that were pressed by other means are
        // not in it and stay as they are.
        for (const std::string& key : held[&player]) {
            if (!keys.contains(key)) hands.KeyUp(engine::FindKey(key));
        }
        for (const std::string& key : keys) {
            if (!held[&player].contains(key)) hands.KeyDown(engine::FindKey(key));
        }
        held[&player] = keys;
        player.Play(hands);
        stage.RunFor(seconds);
    }

    static float Speed(Player& player) {
        return player.In([&] { return Vehicle(player).LocalVelocity().z; });
    }
    static float TurnRate(Player& player) {
        return player.In([&] { return Vehicle(player).LocalAngularVelocity().y; });
    }
    static engine::SceneObject& Part(Player& player, std::string_view name) {
        return *engine::Ref(Vehicle(player).Object().FindBelow(name));
    }

private:
    std::map<Player*, std::set<std::string>> held;
};
