/*
 * Checks how the page of maps offers its tiles and how a choice becomes a battle. Each test fills
 * the dictionary of maps first and opens the scene after that, because the tiles are made from
 * what is offered then; later changes reach them through events. Taps and swipes go in as device
 * events, so they pass through the camera and the frames like real ones. The selected map and the
 * tile in the middle are different things: a battle starts when the selected one is centered.
 */
#include "engine/input/Devices.h"
#include "engine/render/Camera.h"
#include "game/hangar/HangarSceneFixture.h"
#include "game/hangar/maps/MapFramesCreator.h"
#include "game/hangar/maps/MapSelectionScrollbar.h"
#include "game/localization/LabelLocalizationAgent.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

class MapSelectionTest : public HangarSceneFixture {
protected:
    // The last argument of the map is its fuel, one more than its order, so a tile can be told by
    // its price: order 0 costs 1, order 2 costs 3. The available maps are worked out anew after
    // every offer.
    static void Offer(MapId id, int order, int level, bool isEnabled = true) {
        auto map = std::make_shared<MapInfo>(id, isEnabled, level, false, order + 1);
        map->order = order;
        (*GameData::allMapsDic)[id] = map;
        GameData::UpdateAvailableMaps();
    }
    /// The tiles in order, "!" before a locked one, with the text about its level.
    static std::vector<std::string> Tiles() {
        std::vector<std::string> tiles;
        for (const Ref<MapSelector>& tile : MapFramesCreator::MapSelectionFrames()) {
            const bool isLocked = tile->locker->IsSwitchedOn();
            // Checked in passing for every tile: a locked one can't be pressed.
            EXPECT_EQ(tile->UiItem()->IsEnabled(), !isLocked);
            tiles.push_back((isLocked ? "!" : "") + tile->Object().name);
        }
        return tiles;
    }
    // A place outside the list throws, which ends the test instead of reading past the end.
    static MapSelector& Tile(std::size_t place) { return *MapFramesCreator::MapSelectionFrames().at(place); }
    /// With a finger, on its middle.
    void Tap(const SceneObject& object) {
        // The tile's place in the world becomes a place on the screen through the camera that
        // draws the pages.
        const Vector3 place = HangarController::Instance()->GuiCamera()->WorldToScreen(object.Position());
        for (const auto kind : {DeviceEvent::Kind::TouchDown, DeviceEvent::Kind::TouchUp}) {
            // One event for each frame, so that the press and the release are seen one after the
            // other.
            app.Use<Devices>().Feed({kind, 0, place});
            app.Frame();
        }
    }
};

} // namespace

// The maps are offered out of order to show that the tiles are sorted. The disabled canyon stays
// locked at every level, and the tutorial's map gets no tile. The random map needs a choice: at
// first the farm alone is open, and when level 6 opens the port there are two, so its tile
// appears.
TEST_F(MapSelectionTest, TilesFollowTheMapsAndTheLevel) {
    Offer(MapId::random_map, 3, 0);
    Offer(MapId::scnb_zgm_port, 2, 6);
    Offer(MapId::scnb_zgm_canyon, 1, 0, false);
    Offer(MapId::scnb_zgm_farm, 0, 4);
    (*GameData::allMapsDic)[MapId::scnt_zgm_tutorial] =
        std::make_shared<MapInfo>(MapId::scnt_zgm_tutorial, false, 0, true, 0);
    OpenScene();
    EXPECT_THAT(Tiles(), ElementsAre("scnb_zgm_farm", "!scnb_zgm_canyon", "!scnb_zgm_port")) << "no choice yet";
    EXPECT_EQ(Tile(0).lblFuelRequired->text, "1");
    // The first tile lies at 640 and each further one 560 to the right, so the third is at 1760.
    EXPECT_EQ(Tile(2).Object().LocalPosition(), Vector3(640 + 2 * 560, 0, 0));

    ProfileInfo::SetExperience(ProfileInfo::ExperienceForLevel(6));
    GameData::UpdateAvailableMaps();
    Dispatcher::Send(EventId::PlayerLevelChanged);
    EXPECT_THAT(Tiles(), ElementsAre("scnb_zgm_farm", "!scnb_zgm_canyon", "scnb_zgm_port", "random_map"));
}

TEST_F(MapSelectionTest, TheSecondTapGoesToBattle) {
    Offer(MapId::scnb_zgm_port, 0, 6);
    Offer(MapId::scnb_zgm_farm, 1, 0);
    Offer(MapId::scnb_zgm_factory, 2, 0);
    OpenScene();
    ASSERT_TRUE(MapSelectionScrollbar::SelectedMap());
    EXPECT_EQ(MapSelectionScrollbar::SelectedMap()->MapId, MapId::scnb_zgm_farm) << "the first open one";

    // Ten frames of half a second each; the scrolling must cope with such long steps.
    app.RunFor(5, 0.5); // the device is much too slow
    Tap(*app.Find("btnToBattle"));
    EXPECT_EQ(GUIPager::ActivePageName(), "MapSelection");
    const auto isCentered = [] { return MapSelectionScrollbar::Instance()->IsCentered(); };
    EXPECT_FALSE(isCentered());
    EXPECT_TRUE(app.RunUntil(isCentered, 5, 0.5));
    app.RunFor(0.1);
    EXPECT_TRUE(Tile(1).UiToggleButton()->isOn);

    // The first tap on another tile just selects it and scrolls to it; the log must not yet show a
    // battle.
    Tap(Tile(2).Object());
    EXPECT_FALSE(isCentered());
    EXPECT_TRUE(app.RunUntil(isCentered, 5));
    EXPECT_FALSE(app.log.Has("Go to map"));

    // The event makes new tiles, so a reference taken before it would be stale. That is why each
    // use below asks for Tile(2) again.
    ProfileInfo::SetExperience(ProfileInfo::ExperienceForLevel(6));
    Dispatcher::Send(EventId::PlayerLevelChanged);
    EXPECT_EQ(MapSelectionScrollbar::SelectedMap()->MapId, MapId::scnb_zgm_factory) << "the new tile of the same map";
    EXPECT_EQ(Tile(2).mapNameLabels[0]->Object().Get<LabelLocalizationAgent>()->Key(), "scnb_zgm_factory");
    app.RunFor(1);
    // Repeated changes of the language must not multiply what a tap does; the count of one below
    // would show it.
    for (int i = 0; i < 3; ++i) Dispatcher::Send(EventId::OnLanguageChange);
    *GameData::isConsumableEnabled = false;
    // Enough for the factory, which costs 3 by its order of 2.
    ProfileInfo::SetFuel(10);
    Tap(Tile(2).Object());
    EXPECT_EQ(app.log.Count("Go to map scnb_zgm_factory"), 1);
    EXPECT_EQ(*ProfileInfo::lastMapId, static_cast<int>(MapId::scnb_zgm_factory));
}

TEST_F(MapSelectionTest, ASwipeSelectsTheMapThatItBringsToTheMiddle) {
    Offer(MapId::scnb_zgm_farm, 0, 0);
    Offer(MapId::scnb_zgm_factory, 1, 0);
    Offer(MapId::scnb_zgm_port, 2, 6);
    OpenScene();
    Tap(*app.Find("btnToBattle"));
    app.RunFor(1);
    // The same swipe twice, 450 to the left each time. The first goes from the farm to the
    // factory; the second brings the locked port to the middle, but the factory stays selected.
    for (const auto* stage : {"to the factory", "to the port, which is locked"}) {
        for (const auto& [kind, x] : {std::pair(DeviceEvent::Kind::TouchDown, 900),
                                      {DeviceEvent::Kind::TouchMove, 700},
                                      {DeviceEvent::Kind::TouchMove, 450},
                                      {DeviceEvent::Kind::TouchUp, 450}}) {
            app.Use<Devices>().Feed({kind, 0, Vector3(x, 300, 0)});
            app.Frame();
        }
        app.RunFor(2);
        EXPECT_EQ(MapSelectionScrollbar::SelectedMap()->MapId, MapId::scnb_zgm_factory) << stage;
        EXPECT_TRUE(Tile(1).UiToggleButton()->isOn) << stage;
    }
    EXPECT_FALSE(MapSelectionScrollbar::Instance()->IsCentered()) << "the locked one may be looked at";
    ProfileInfo::SetFuel(10);
    // The selected factory is out of the middle, so neither click starts a battle. They send the
    // list back to it, and the click after that is the one that counts.
    for (int click = 0; click < 2; ++click) Tap(*app.Find("btnFight"));
    EXPECT_FALSE(app.log.Has("Go to map")) << "one that he doesn't see";
    EXPECT_TRUE(app.RunUntil([] { return MapSelectionScrollbar::Instance()->IsCentered(); }, 5));
    Tap(*app.Find("btnFight"));
    EXPECT_TRUE(app.log.Has("Go to map scnb_zgm_factory"));
}

// No map is offered here, so there is no selected one either, and the page must bear that. The
// toggles stand in a fixed order, Deathmatch at 0 and Team at 1, whatever modes the server names.
TEST_F(MapSelectionTest, OffersTheModesOfTheServer) {
    *GameData::gameModes = {GameData::GameMode::Deathmatch, GameData::GameMode::Team};
    OpenScene();
    EXPECT_EQ(MapSelectionScrollbar::SelectedMap(), nullptr);
    Ui2dToggleGroup& modes = *MapFramesCreator::Instance()->modeButtonGroup;
    EXPECT_EQ(modes.selectedIndex, 1);
    modes.SetSelectedIndex(0);
    EXPECT_EQ(GameData::Mode(), GameData::GameMode::Deathmatch);
    EXPECT_TRUE(modes.Object().IsSwitchedOn());
    *GameData::gameModes = {GameData::GameMode::Team};
    // The mark must follow a mode that is set from outside, even while the group is hidden because
    // one mode is left.
    GameData::SetMode(GameData::GameMode::Team);
    EXPECT_EQ(modes.selectedIndex, 1);
    EXPECT_FALSE(modes.Object().IsSwitchedOn()) << "there is no choice";
}

TEST_F(MapSelectionTest, TheModeThatTheHangarBeginsWithIsMarked) {
    ProfileInfo::accomplishedTutorials->clear(); // a new player's is the one that is set from the start
    // Set before the scene exists, so the mark can't come from hearing the change; it has to be
    // read when the page is made.
    GameData::SetMode(GameData::GameMode::Deathmatch);
    OpenScene();
    GUIPager::SetActivePage("MapSelection");
    ASSERT_EQ(GameData::Mode(), GameData::GameMode::Deathmatch);
    EXPECT_EQ(MapFramesCreator::Instance()->modeButtonGroup->selectedIndex, 0);
}

TEST_F(MapSelectionTest, ATileThatWasNeverShownFollowsTheLanguage) {
    Offer(MapId::scnb_zgm_port, 0, 6);
    OpenScene();
    // A text that no language would give. The page was never opened, and still the event must
    // replace it.
    Tile(0).lblMapAvailabilityLevel->SetText("old language");
    Dispatcher::Send(EventId::OnLanguageChange);
    EXPECT_NE(Tile(0).lblMapAvailabilityLevel->text, "old language");
}
