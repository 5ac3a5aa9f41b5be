/*
 * Checks how a change of the quality level is announced and how two kinds of cutters switch
 * objects by it. The fixture adds a quality manager first, and each cutter then reacts as the
 * tests step through the levels 0 to 3. The results are collected into strings with one place per
 * level, which makes a wrong choice visible at its position.
 */
#include "game/world/quality/QualityCutter.h"

#include "game/world/quality/QualityCutter2.h"
#include "game/world/quality/QualityManager.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

class QualityCutterTest : public GameFixture {
protected:
    QualityCutterTest() { app.Create("QualityManager").Add<QualityManager>(); }

    /// The levels of the settings that a cutter chooses at the four quality levels.
    std::string Choices(const std::vector<int>& levels) {
        SceneObject& top = app.Create("Cutter");
        std::vector<Ref<SceneObject>> all;
        for (const int level : levels) all.emplace_back(&app.Create(std::to_string(level), &top));
        auto& cutter = top.Add<QualityCutter>();
        // Setting i shows only object i out of all of them. Two objects active at once would add
        // two digits for one level and make the string too long.
        for (std::size_t i = 0; i < levels.size(); ++i) cutter.settings.push_back({levels[i], {all[i]}, all});
        std::string chosen;
        for (int quality = 0; quality < 4; ++quality) {
            QualityManager::SetQualityLevel(quality);
            for (const auto& object : all) chosen += object->IsActive() ? object->name : "";
        }
        return chosen;
    }
};

TEST_F(QualityCutterTest, OnlyAChangeOfTheLevelIsAnnounced) {
    Listen({EventId::QualityLevelChanged});
    // Sets the level that already holds, which must not be heard.
    QualityManager::SetQualityLevel(QualityManager::CurrentQualityLevel());
    QualityManager::SetQualityLevel(3);
    EXPECT_EQ(QualityManager::QualitySuffix(), "_max");
    QualityManager::SetQualityLevel(1);
    EXPECT_EQ(QualityManager::QualitySuffix(), "_min");
    EXPECT_THAT(Heard(), ElementsAre("QualityLevelChanged 3", "QualityLevelChanged 1"));
}

TEST_F(QualityCutterTest, TheFirstSettingStandsForTheLowestLevel) {
    EXPECT_EQ(Choices({0, 1, 2}), "0122");
    // Level 2 takes setting 1, the highest that does not exceed it, although 3 comes earlier in
    // the list.
    EXPECT_EQ(Choices({0, 3, 1}), "0113");
    // The first setting counts as the lowest whatever its own number is. So 2 serves only level 0,
    // and from 1 on the setting 1 wins.
    EXPECT_EQ(Choices({2, 1}), "2111");
}

TEST_F(QualityCutterTest, AnObjectShowsWithinItsRange) {
    SceneObject& grass = app.Create("Grass");
    // Both ends of the range belong to it.
    app.Create("Cutter").Add<QualityCutter2>().objectsForQualityCheck = {{&grass, 1, 2}};
    std::string shown;
    for (int quality = 0; quality < 4; ++quality) {
        QualityManager::SetQualityLevel(quality);
        shown += grass.IsActive() ? '#' : '.';
    }
    EXPECT_EQ(shown, ".##.");
}

} // namespace
