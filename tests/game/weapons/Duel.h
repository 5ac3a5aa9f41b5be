#pragma once
#include "engine/content/Content.h"
#include "engine/math/Rotations.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/camera/ObstacleMoveAlongAxis.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"
#include "support/WholeGameFixture.h"

/// Players in a deathmatch without bots, on a level floor high above the map, where nothing stands that a test did not
/// put there.
class Duel : public WholeGameFixture {
protected:
    using Vector3 = engine::Vector3;
    using Vehicle = game::VehicleController;
    using ShellType = game::GunShellInfo::ShellType;

    static constexpr Vector3 FLOOR{0, 80, 0};

    struct Gear {
        int robot = 1;
        int consumable = -1;
        int superWeapon = -1;
    };

    /// The damage that a client's own vehicle was told of.
    struct Wounds : engine::Component {
        void OnCreated() override {
            game::Dispatcher::Subscribe(game::EventId::TankTakesDamage, engine::On<&Wounds::OnDamage>(this));
        }
        void OnDamage(game::EventId, const game::EventInfo* info) {
            const auto message = game::DamageMessage::FromPayload(info);
            if (message.victimId == game::BattleController::MyPlayerId()) all.push_back(message);
        }
        std::vector<game::DamageMessage> all;
    };

    Duel() : WholeGameFixture(R"({"BotSettings": {"isBotsEnabled": false}, "MatchmakerSettings": {"rules": []}})") {}

    /// He stands at this place of the floor and looks along z, or back along it from beyond the middle.
    Player& Join(const Vector3& place, const Gear& gear) {
        using engine::Value;
        Value::Table owned;
        for (const int id : {gear.consumable, gear.superWeapon}) {
            if (id > 0)
                owned[std::to_string(id)] = Value::Table{{"id", id}, {"count", 3}, {"deathTime", 2'000'000'000}};
        }
        Player& player = AddInHangar({.vehicle = gear.robot,
                                      .profile = {{"Consumables", owned},
                                                  {"ConsumableInventoryPanelItems", Value::List{gear.consumable}},
                                                  {"SuperWeaponsInventoryPanelItems", Value::List{gear.superWeapon}}},
                                      .isAtDesk = true});
        // Robots of different groups would be sent to different rooms.
        player.In([&] { game::GameData::vehicleInfos[gear.robot]->vehicleGroup = 1; });
        player.ChooseBattle("scnb_zgm_farm", false);
        player.AwaitBattle();
        player.In(AddFloor);
        if (!looksOverShoulder) player.In(CenterCamera);
        player.In([] { engine::App::Current().Create("Wounds").Add<Wounds>(); });
        stage.RunFor(0.5);
        Put(player, place);
        return player;
    }
    Player& Join(const Vector3& place) { return Join(place, Gear()); }

    void Put(Player& player, const Vector3& place) {
        player.In(
            [&] { Own(player).MakeRespawn(FLOOR + place, engine::FromEuler(0, place.z > 0 ? 180 : 0, 0), false); });
        stage.RunFor(1.5);
    }

    /// Behind the robot in place of over its shoulder, so that whoever stands straight ahead is in the sight.
    static void CenterCamera() {
        const auto* mover = game::BattleCamera::Instance()->Object().GetAbove<game::ObstacleMoveAlongAxis>();
        engine::SceneObject& place = *mover->standartPointOnAxis;
        place.SetLocalPosition(place.LocalPosition() * Vector3(0, 1, 1));
    }
    bool looksOverShoulder = false; ///< as in the game; for those who join from now on

    /// Of triangles, as the ground of the maps.
    static void AddFloor() {
        engine::SceneObject& floor = engine::App::Current().Create("Floor");
        floor.SetPosition(FLOOR);
        floor.SetLayer(engine::Layers::Terrain);
        const std::vector<Vector3> corners{{-100, 0, -100}, {-100, 0, 100}, {100, 0, 100}, {100, 0, -100}};
        floor.Add<engine::MeshCollider>().SetTriangles(
            std::make_shared<engine::CollisionMesh>(corners, std::vector<std::uint32_t>{0, 1, 2, 0, 2, 3}));
    }
    static engine::SceneObject& AddBox(Player& player, const Vector3& place, const Vector3& size) {
        return *player.In([&] {
            engine::SceneObject& box = engine::App::Current().Create("Box");
            box.SetPosition(FLOOR + place);
            box.SetLocalScale(size);
            box.Add<engine::BoxCollider>();
            return &box;
        });
    }
    void AddWall(const Vector3& place, const Vector3& size) {
        for (const auto& player : stage.Players()) AddBox(*player, place, size);
    }

    static Vehicle& Own(Player& player) { return *player.In(game::BattleController::MyVehicle); }
    static int IdOf(Player& player) { return player.In(game::BattleController::MyPlayerId); }
    /// The vehicle of `other` as the client of `viewer` has it.
    static Vehicle& Seen(Player& viewer, Player& other) {
        const int id = IdOf(other);
        return *engine::Ref(viewer.In([&] { return game::BattleController::FindVehicle(id); }));
    }
    static int Lost(const Vehicle& vehicle) { return vehicle.MaxArmor() - vehicle.Armor(); }
    static Vehicle* TargetOf(Player& player) { return Own(player).Target(); }
    static const std::vector<game::DamageMessage>& WoundsOf(Player& player) { return One<Wounds>(player)->all; }

    /// Of the active ones.
    template <class T>
    static T* One(Player& player) {
        return player.In([] { return engine::App::Current().FindOne<T>(); });
    }
    template <class T>
    static std::size_t Count(Player& player, bool inactiveToo = true) {
        return player.In([&] { return engine::App::Current().FindAll<T>(inactiveToo).size(); });
    }

    static void Leave(Player& player) {
        player.In([] { game::BattleController::EndBattle(game::BattleController::EndBattleCause::Manually); });
    }
    /// By himself.
    static void Kill(Player& player) {
        player.In([&] { game::DamageMessage{IdOf(player), 1'000'000, IdOf(player)}.SendAtOnce(Own(player)); });
    }
    /// One shot.
    void Fire(Player& player) { player.Press(FIRE_KEY); }
    /// As soon as its first delay allows.
    void Use(Player& player, int consumableId) {
        stage.Await("the consumable",
                    [&] { return player.In([&] { return Own(player).UseConsumable(consumableId); }); });
    }

    /// The damage of one hit of what it places.
    static int PowerOf(Player& player, int consumableId) {
        return player.In([&] { return static_cast<int>(game::ConsumableInfo::GetInfo(consumableId)->CalcPower()); });
    }

    static constexpr engine::Key FIRE_KEY = engine::Key::Space;
};
