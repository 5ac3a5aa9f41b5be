/*
 * Loads each shipped map and checks by casts and paths that robots can start on it fairly and
 * reach its bonuses. SetUp wakes the ground alone; the tests read the marker objects for positions
 * and ask the physics and the navigation about the terrain around them. The tests run once for
 * each name in the list at the end, and a name that begins with scnt_ is a lesson, which some of
 * the rules spare.
 */
#include "engine/content/Content.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Texture.h"
#include "game/RegisterGame.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/world/scenery/Breakable.h"
#include "support/AppFixture.h"
#include "support/Folders.h"

using namespace engine;

namespace {

/// The ground of a map with its points, and none of the battle's managers.
class MapsTest : public AppFixture, public ::testing::WithParamInterface<std::string> {
protected:
    void SetUp() override {
        // The types must be known before the scene is loaded, since its components are built from
        // them.
        game::RegisterGame(app.Use<Content>().types);
        app.Use<Content>().files.AddFolder(ProjectFolder() + "/content");
        const auto file = Content::Load<SceneObject>(fmt::format("gathmor/{0}/{0}", GetParam()));
        ASSERT_TRUE(file);
        scene = &Content::CopyAsleep(*file);
        // Done while the copy is still asleep, so that nothing outside "Level" ever starts. The
        // markers for starts and bonuses stay inactive, but their positions can still be read.
        for (SceneObject* root : scene->Children()) root->SetActive(root->name == "Level");
        app.Wake(*scene);
        app.Frame();
    }

    std::vector<Vector3> Points(std::string_view path) const {
        std::vector<Vector3> points;
        for (const SceneObject* point : scene->Child(path)->Children()) points.push_back(point->Position());
        return points;
    }
    static std::string Text(const Vector3& point) { return fmt::format("[{}, {}]", point.x, point.z); }

    /// Ways lead both ways: what one point reaches, all others that it reaches do.
    void ExpectOpenAndReached(const Vector3& point, const Vector3& from) const {
        constexpr float ROBOT_RADIUS = 2.5f;
        SCOPED_TRACE(Text(point));
        // The ray starts 1 above the point and is 1.5 long, so the ground may lie at most 0.5
        // below it. A normal with y above 0.9 allows a slope of up to about 25 degrees.
        const auto ground = Physics::RayCast(point + UP, -UP, 1.5f, TERRAIN);
        EXPECT_TRUE(ground && ground->normal.y > 0.9f) << "not on level ground";
        // The capsule begins 3.2 above the point; with its radius of 2.5 it stays 0.7 clear of the
        // ground on which the robot stands.
        EXPECT_FALSE(Physics::CheckCapsule(point + UP * 3.2f, point + UP * 6.0f, ROBOT_RADIUS, TERRAIN)) << "no room";
        EXPECT_EQ(Navigation::FindPath(from, point).status, NavPath::Status::Complete);
        // The upper corner is a child of the lower one, but Position gives both in the world's
        // coordinates, so they can be compared with the point.
        const Vector3 lowest = scene->Child("MapCornerBL")->Position();
        const Vector3 highest = scene->Child("MapCornerBL/MapCornerTR")->Position();
        EXPECT_TRUE(point.x > lowest.x && point.z > lowest.z && point.x < highest.x && point.z < highest.z);
    }

    static constexpr std::uint32_t TERRAIN = Layers::Bit(Layers::Terrain);
    Ref<SceneObject> scene;
};

// Shells fly through whatever has a crash trigger anywhere below its parent.
TEST_P(MapsTest, NothingSolidPassesForBreakable) {
    for (const Collider* collider : scene->Child("Level/Ground")->GetAllBelow<Collider>()) {
        EXPECT_FALSE(game::CrashTriggerBase::Of(*collider)) << collider->Object().name;
    }
}

TEST_P(MapsTest, AllPointsAreReachedAndTeamsStartOutOfSight) {
    const std::vector<Vector3> team = Points("SpawnPoints_T/0");
    // Fatal, because the first point of this team is the origin of all the paths below.
    ASSERT_GE(team.size(), 2u);
    for (const char* path : {"SpawnPoints_T/0", "SpawnPoints_T/1", "SpawnPoints_D/0", "BonusPoints"}) {
        SCOPED_TRACE(path);
        for (const Vector3& point : Points(path)) ExpectOpenAndReached(point, team[0]);
    }
    EXPECT_GT(Points("BonusPoints").size(), 15u);
    EXPECT_TRUE(Content::Load<Texture>("gathmor/minimap/minimap_" + GetParam()));
    if (GetParam().starts_with("scnt_")) return; // a lesson shows its opponent

    const Vector3 head = UP * 6.0f;
    for (const Vector3& own : team) {
        for (const Vector3& enemy : Points("SpawnPoints_T/1")) {
            // LineCast is true when terrain lies between the two heads, so each pair of opposing
            // starts needs cover at a height of 6.
            EXPECT_TRUE(Physics::LineCast(own + head, enemy + head, TERRAIN)) << Text(own) << " sees " << Text(enemy);
        }
    }
}

TEST_P(MapsTest, NobodyHasANearStartOfTheEnemyBeforeHisGuns) {
    if (GetParam().starts_with("scnt_")) return;

    constexpr float NEAR = 95, HAND_HEIGHT = 4, HAND_SIDE = 1.8f, AIMED_HEIGHTS[] = {3, 5};
    const auto isBeforeGuns = [&](const Vector3& from, const Vector3& to) {
        // The cross product with UP is level and at a right angle to the line of fire. For an
        // enemy straight along z it gives 1.8 along x, and its negative is the other hand.
        const Vector3 hand = Normalized(glm::cross(UP, to - from)) * HAND_SIDE;
        return std::ranges::any_of(AIMED_HEIGHTS, [&](float height) {
            // Two hands and two heights make four lines, and one that meets no terrain is enough
            // for a shot.
            return !Physics::LineCast(from + hand + UP * HAND_HEIGHT, to + UP * height, TERRAIN) ||
                   !Physics::LineCast(from - hand + UP * HAND_HEIGHT, to + UP * height, TERRAIN);
        });
    };
    for (const Vector3& one : Points("SpawnPoints_T/0")) {
        for (const Vector3& other : Points("SpawnPoints_T/1")) {
            // Only near pairs matter here: starts more than 95 apart may have a free line at these
            // heights.
            if (glm::distance(one, other) > NEAR) continue;
            EXPECT_FALSE(isBeforeGuns(one, other)) << Text(one) << " aims at " << Text(other);
            // Checked in both directions, since the lines begin at the shooter's hands and end in
            // the middle of the target; one side can be covered while the other is not.
            EXPECT_FALSE(isBeforeGuns(other, one)) << Text(other) << " aims at " << Text(one);
        }
    }
}

TEST_P(MapsTest, AStartHasRoomForTheCameraAndForTheFirstSteps) {
    // The border of the map counts as a wall too, for the camera and for the robot.
    constexpr std::uint32_t SOLID = TERRAIN | Layers::Bit(Layers::OutOfMap);
    constexpr float BODY = 2.3f;
    const Vector3 head = UP * 8.0f, camera{4.5f, 10, -15}, chest = UP * 4.0f, ahead{0, 4, 12};
    for (const char* path : {"SpawnPoints_T/0", "SpawnPoints_T/1", "SpawnPoints_D/0"}) {
        for (const SceneObject* point : scene->Child(path)->Children()) {
            const auto isBarred = [&](const Vector3& from, const Vector3& to, float radius) {
                // The offsets are given as seen from the robot and turned with its start, so z is
                // ahead: the camera goes 15 back, the body 12 forward. The start of the cast is
                // not turned, as head and chest lie straight above the point.
                const Vector3 way = point->Rotation() * (to - from);
                return Physics::SphereCast(point->Position() + from, radius, way, glm::length(way), SOLID).has_value();
            };
            EXPECT_FALSE(isBarred(head, camera, 1)) << path << " behind " << Text(point->Position());
            EXPECT_FALSE(isBarred(chest, ahead, BODY)) << path << " before " << Text(point->Position());
        }
    }
}

TEST_P(MapsTest, NobodyStartsOnABonus) {
    if (GetParam().starts_with("scnt_")) return; // its small ground is full of them

    constexpr float REACH = 5; // a robot's body and the bonus
    for (const char* path : {"SpawnPoints_T/0", "SpawnPoints_T/1", "SpawnPoints_D/0"}) {
        for (const Vector3& start : Points(path)) {
            for (const Vector3& bonus : Points("BonusPoints")) {
                EXPECT_GT(glm::distance(start, bonus), REACH) << path << " " << Text(start) << " on " << Text(bonus);
            }
        }
    }
}

// Enemies take a team's points too, and so does the wreck of the one who is coming back.
TEST_P(MapsTest, AFullBattleCannotTakeAllSpawnPoints) {
    constexpr std::size_t FULL_BATTLE = 10, LESSON = 4;
    const bool isLesson = GetParam().starts_with("scnt_");
    for (const std::string path : {"SpawnPoints_T/0", "SpawnPoints_T/1", "SpawnPoints_D/0"}) {
        // A lesson is held only to the points of SpawnPoints_D.
        if (isLesson && path != "SpawnPoints_D/0") continue;
        const std::vector<Vector3> points = Points(path);
        // Strictly more than the number needed: at least 11 points for a battle of ten, and at
        // least 6 in a lesson.
        EXPECT_GT(points.size(), isLesson ? LESSON + 1 : FULL_BATTLE) << path; // a lesson keeps one for its start
        for (auto one = points.begin(); one != points.end(); ++one) {
            for (auto other = one + 1; other != points.end(); ++other) {
                // With a radius of 10 the points would have to be 20 apart; a robot halfway
                // between them is then 10 from each and not inside both circles.
                EXPECT_GE(glm::distance(*one, *other), 2 * game::SpawnPoints::CHECK_RADIUS)
                    << "one robot takes " << Text(*one) << " and " << Text(*other);
            }
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Shipped, MapsTest,
                         ::testing::Values("scnb_zgm_canyon", "scnb_zgm_chelyabinsk", "scnb_zgm_factory",
                                           "scnb_zgm_farm", "scnb_zgm_port", "scnt_zgm_tutorial"),
                         [](const auto& test) { return test.param; });

} // namespace
