#pragma once
#include "engine/math/Rotations.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "game/vehicles/RobotFixture.h"
#include "game/vehicles/death/siblings/CrashTransformVehicle.h"
#include "game/vehicles/flight/FlightController.h"

/// Players with keys in a deathmatch of one flying kind.
template <class Flier>
class FlightFixture : public RobotFixture {
protected:
    static constexpr float HEIGHT = 120; ///< above all that stands on the map

    explicit FlightFixture(std::string kind) : RobotFixture("", 4, std::move(kind)) {}

    static Flier& Own(Player& player) { return Copy(player, player); }
    static Flier& Copy(Player& owner, Player& viewer) { return dynamic_cast<Flier&>(Seen(viewer, Id(owner))); }
    static engine::Vector3 PositionOf(Player& player) { return Own(player).Object().Position(); }

    /// By a respawn, so at its lowest speed.
    static void Put(Player& player, const engine::Vector3& position, const engine::Vector3& angles = {}) {
        player.In([&] { Own(player).MakeRespawn(position, engine::FromEuler(angles), true); });
    }
    /// One behind the other, both along z.
    void LineUp(Player& hunter, Player& prey, float distance, float sideways = 0) {
        // His copy glides there, and would ram a prey that lay on its way.
        Put(hunter, {0, HEIGHT, -300});
        stage.RunFor(0.5);
        Put(hunter, {0, HEIGHT, -300});
        Put(prey, {sideways, HEIGHT, distance - 300});
        stage.RunFor(0.5);
    }

    /// What a hit of its gun (`Attack`) or missile (`RocketAttack`) costs one of its like.
    static int HitOf(Player& player, int (game::VehicleController::*attack)() const) {
        return player.In([&] { return Own(player).CalcDamage((Own(player).*attack)(), false); });
    }

    /// Across z, with its face at that place.
    static void BuildWall(Player& player, float z) {
        player.In([&] {
            engine::SceneObject& wall = player.Game().Create("Wall");
            wall.SetLayer(engine::Layers::Terrain);
            wall.SetPosition({0, HEIGHT, z + 5});
            wall.Add<engine::BoxCollider>().SetSize({400, 100, 10});
        });
    }

    static void Down(Player& player, std::initializer_list<std::string_view> keys) {
        engine::Script script;
        for (const std::string_view key : keys) script.KeyDown(engine::FindKey(key));
        player.Play(script);
    }

    template <class T>
    static std::vector<T*> Active(Player& viewer) {
        return viewer.Game().FindAll<T>();
    }

    /// The farthest that the viewer's copy was in these seconds from where its owner had been when it is shown.
    float WorstLagOfCopy(Player& owner, Player& viewer, double seconds) {
        const auto delay = static_cast<std::size_t>(Flier::INTERPOLATION_BACK_TIME / engine::Time::FIXED_DELTA);
        std::vector<engine::Vector3> way;
        float worst = 0;
        for (const double end = stage.Seconds() + seconds; stage.Seconds() < end;) {
            stage.Frame();
            way.push_back(PositionOf(owner));
            if (way.size() <= delay) continue;
            const engine::Vector3 shown = Copy(owner, viewer).Object().Position();
            worst = std::max(worst, glm::distance(shown, way[way.size() - 1 - delay]));
        }
        return worst;
    }
};
