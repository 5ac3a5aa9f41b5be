/*
 * Feeds a bare copy of a vehicle with states of chosen age and checks where MoveClone puts it and
 * what speed its body gets. The copy is shown as of 0.25 seconds ago: between two states it is
 * interpolated, and past the newest it is carried on for a limited time. States have to be
 * received from the oldest to the newest before MoveClone is called. The last test lets the
 * physics run in between, to see what the copy does to a body beside it.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/rooms/Rooms.h"
#include "game/vehicles/VehicleController.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;

namespace {

/// The copy of a vehicle that only moves.
class Copy : public VehicleController {
public:
    void OnCreated() override { rb = &Object().Add<RigidBody>(); }
    /// As if it was sent that many seconds ago.
    void Receive(double age, float x, float speed = 0) {
        BufferState(
            {.timestamp = Rooms::NetworkTime() - age, .pos = {x, 0, 0}, .vel = {speed, 0, 0}, .isAvailable = true});
    }

    void UpdateBotTemplates(VehicleController&) override {}
    void MovePlayerOrOurBot() override {}
    bool PrimaryFire() override { return false; }
    float MaxShootAngle() const override { return 0; }
    float OdometerRatioLegacy() const override { return 1; }
    float SpeedRatioLegacy() const override { return 1; }
    float CorrectionTime() const override { return 0; }
    bool NeedCorrectAimY() const override { return false; }
};

using VehicleCopies = GameFixture;

TEST_F(VehicleCopies, StandWhereTheOwnerWasAQuarterOfASecondAgo) {
    struct Case {
        const char* what;
        std::vector<std::pair<double, float>> states; ///< age and x, the oldest first
        float shown;
    };
    // At 0.25 seconds ago, "between two" lies halfway from 1 to 2. "Beyond the newest" is 0.15
    // past a state that moved 1 in 0.1, hence 1 + 1.5. "Three steps" would be 4.5 steps past, but
    // gets 3, hence 1 + 3. A last step of only 0.15 is not carried on, and a jump of 60 is neither
    // blended to 30 nor extended.
    const Case cases[] = {
        {"no state yet", {}, -7},
        {"one fresh state", {{0.1, 3}}, 3},
        {"one old state", {{2, 3}}, 3},
        {"between two", {{0.4, 0}, {0.3, 1}, {0.2, 2}}, 1.5f},
        {"before all", {{0.2, 1}, {0.1, 2}}, 1},
        {"beyond the newest", {{0.5, 0}, {0.4, 1}}, 2.5f},
        {"three steps beyond at most", {{0.8, 0}, {0.7, 1}}, 4},
        {"a short last step", {{0.5, 0}, {0.4, 0.15f}}, 0.15f},
        {"put elsewhere alive", {{0.3, 0}, {0.2, 60}}, 60},
        {"the same on a slow line", {{0.5, 0}, {0.4, 60}}, 60},
    };
    for (const Case& c : cases) {
        auto& copy = app.Create("copy").Add<Copy>();
        // No state has this place, so a copy that was not moved can be told from one that was.
        copy.Object().SetPosition({-7, 0, 0});
        for (const auto& [age, x] : c.states) copy.Receive(age, x);
        copy.MoveClone();
        EXPECT_NEAR(copy.Object().Position().x, c.shown, 0.001f) << c.what;
    }
}

TEST_F(VehicleCopies, HaveNoSpeedWhenTheyStandBecauseTheOwnerIsSilent) {
    // The states are 0.1 seconds apart. After 0.4 seconds of silence the shown moment is 1.5 steps
    // past the newest, and the copy still moves; after 0.7 it is 4.5 steps past, beyond the limit
    // of three, so the copy stands and must report no speed.
    for (const auto& [silence, speed] : {std::pair(0.4, 5.0f), {0.7, 0.0f}}) {
        auto& copy = app.Create("copy").Add<Copy>();
        copy.Receive(silence + 0.1, 0, 5);
        copy.Receive(silence, 0.5f, 5);
        copy.MoveClone();
        EXPECT_EQ(copy.Object().Get<RigidBody>()->Velocity().x, speed) << silence;
    }
}

TEST_F(VehicleCopies, ThrowNobodyWhenTheyCatchUp) {
    auto& copy = app.Create("copy").Add<Copy>();
    copy.Object().Add<BoxCollider>();
    // A kinematic body is not pushed back by the crate, so the crate alone takes the effect of the
    // contact.
    copy.Object().Get<RigidBody>()->isKinematic = true;
    SceneObject& crate = app.Create("crate");
    crate.SetPosition({1.05f, 0, 0});
    crate.Add<BoxCollider>();
    auto& pushed = crate.Add<RigidBody>();
    pushed.hasGravity = false;
    pushed.maxDepenetrationSpeed = 5;
    for (const float x : {0.f, 0.25f}) { // it stood still, and was pushed a little during the silence
        // The second state arrives 0.1 seconds after the first and is already older than the shown
        // moment, so one call has to make up the whole distance.
        copy.Receive(0.3, x);
        copy.MoveClone();
        app.RunFor(0.1);
    }
    EXPECT_LT(glm::length(pushed.Velocity()), 2);
}

} // namespace
