/*
 * Tests the map page inside the shipped hangar scene, from the tiles it shows to the tap that
 * starts a battle. Offer fills GameData with maps, OpenScene loads the scene, and MapFramesCreator
 * makes a tile for each map to be shown, while MapSelectionScrollbar holds the selected one. Taps
 * go in as touches at the tile's place on the screen, so the camera, the layout and the input all
 * take part. A change of level makes new tiles, so a tile must be looked up afresh after it.
 */
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/input/Devices.h"
#include "engine/physics/RegisterPhysics.h"
#include "engine/render/Camera.h"
#include "engine/render/RegisterRender.h"
#include "engine/ui2d/RegisterUi2d.h"
#include "game/boot/RegisterBoot.h"
#include "game/hangar/HangarFixture.h"
#include "game/hangar/MapFramesCreator.h"
#include "game/hangar/MapSelectionScrollbar.h"
#include "game/hangar/RegisterHangar.h"
#include "game/hangar/RegisterPages.h"
#include "game/ui/RegisterUi.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

/// The hangar's own scene. The player has level 4.
class MapSelectionTest : public HangarFixture {
protected:
    MapSelectionTest() {
        auto& content = app.Use<Content>();
        // The scene can only be loaded once the types of its components are known, so they are
        // registered before a test opens it.
        for (const auto registerTypes :
             {RegisterPhysics, RegisterRender, RegisterUi2d, RegisterBoot, RegisterUi, RegisterHangar, RegisterPages}) {
            registerTypes(content.types);
        }
        content.files.AddFolder(PROJECT_FOLDER "/content");
    }

    void OpenScene() {
        Scenes::Load("gathmor/scnh_zgm_standart_lvl5/scnh_zgm_standart_lvl5");
        app.RunFor(1);
        ASSERT_TRUE(HangarController::IsReady());
    }
    static void Offer(MapId id, int order, int level, bool isEnabled = true) {
        // The price follows from the place: a map of order 0 costs 1 unit, one of order 2 costs 3.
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
            // A locked tile must also refuse taps, which is checked each time the tiles are
            // listed.
            EXPECT_EQ(tile->UiItem()->IsEnabled(), !isLocked);
            tiles.push_back((isLocked ? "!" : "") + tile->Object().name);
        }
        return tiles;
    }
    // The reference is good only until the tiles are made again.
    static MapSelector& Tile(std::size_t place) { return *MapFramesCreator::MapSelectionFrames().at(place); }
    /// With a finger, on its middle.
    void Tap(const SceneObject& object) {
        const Vector3 place = HangarController::Instance()->GuiCamera()->WorldToScreen(object.Position());
        // Pressing and releasing get a frame each, so the interface sees them as two steps of one
        // tap.
        for (const auto kind : {DeviceEvent::Kind::TouchDown, DeviceEvent::Kind::TouchUp}) {
            app.Use<Devices>().Feed({kind, 0, place});
            app.Frame();
        }
    }
};

} // namespace

TEST_F(MapSelectionTest, TilesFollowTheMapsAndTheLevel) {
    // The random map stays hidden while the farm is the only open map, and appears when level 6
    // opens the port as well. The canyon needs no level but is disabled, so it stays locked. The
    // tutorial map gets no tile.
    Offer(MapId::random_map, 3, 0);
    Offer(MapId::scnb_zgm_port, 2, 6);
    Offer(MapId::scnb_zgm_canyon, 1, 0, false);
    Offer(MapId::scnb_zgm_farm, 0, 4);
    (*GameData::allMapsDic)[MapId::scnt_zgm_tutorial] =
        std::make_shared<MapInfo>(MapId::scnt_zgm_tutorial, false, 0, true, 0);
    OpenScene();
    EXPECT_THAT(Tiles(), ElementsAre("scnb_zgm_farm", "!scnb_zgm_canyon", "!scnb_zgm_port")) << "no choice yet";
    EXPECT_EQ(Tile(0).lblFuelRequired->text, "1");
    // The first tile is at 640 and the others follow at steps of 560, so the third is at 1760.
    EXPECT_EQ(Tile(2).Object().LocalPosition(), Vector3(640 + 2 * 560, 0, 0));

    ProfileInfo::SetExperience(ProfileInfo::ExperienceForLevel(6));
    // The list of open maps has to be renewed before the event, since the tiles are rebuilt from
    // it.
    GameData::UpdateAvailableMaps();
    Dispatcher::Send(EventId::PlayerLevelChanged);
    EXPECT_THAT(Tiles(), ElementsAre("scnb_zgm_farm", "!scnb_zgm_canyon", "scnb_zgm_port", "random_map"));
}

TEST_F(MapSelectionTest, TheSecondTapGoesToBattle) {
    // The first tile is locked for this player, so the selection has to pass over it.
    Offer(MapId::scnb_zgm_port, 0, 6);
    Offer(MapId::scnb_zgm_farm, 1, 0);
    Offer(MapId::scnb_zgm_factory, 2, 0);
    OpenScene();
    ASSERT_TRUE(MapSelectionScrollbar::SelectedMap());
    EXPECT_EQ(MapSelectionScrollbar::SelectedMap()->MapId, MapId::scnb_zgm_farm) << "the first open one";

    Tap(*app.Find("btnToBattle"));
    EXPECT_EQ(GUIPager::ActivePageName(), "MapSelection");
    const auto isCentered = [] { return MapSelectionScrollbar::Instance()->IsCentered(); };
    // The page opens away from the selected tile and scrolls to it, which may take up to five
    // seconds here.
    EXPECT_FALSE(isCentered());
    EXPECT_TRUE(app.RunUntil(isCentered, 5));
    app.RunFor(0.1);
    EXPECT_TRUE(Tile(1).UiToggleButton()->isOn);

    // The first tap on another tile selects it and scrolls there. It must not start the battle
    // yet.
    Tap(Tile(2).Object());
    EXPECT_FALSE(isCentered());
    EXPECT_TRUE(app.RunUntil(isCentered, 5));
    EXPECT_FALSE(app.log.Has("Go to map"));

    ProfileInfo::SetExperience(ProfileInfo::ExperienceForLevel(6));
    Dispatcher::Send(EventId::PlayerLevelChanged);
    EXPECT_EQ(MapSelectionScrollbar::SelectedMap()->MapId, MapId::scnb_zgm_factory) << "the new tile of the same map";
    app.RunFor(1);
    // Repeated language changes must not make one tap count several times, hence the single log
    // line expected below.
    for (int i = 0; i < 3; ++i) Dispatcher::Send(EventId::OnLanguageChange);
    *GameData::isConsumableEnabled = false;
    // More than the factory's price of 3, so the battle is not refused for lack of fuel.
    ProfileInfo::SetFuel(10);
    Tap(Tile(2).Object());
    EXPECT_EQ(app.log.Count("Go to map scnb_zgm_factory"), 1);
    EXPECT_EQ(*ProfileInfo::lastMapId, static_cast<int>(MapId::scnb_zgm_factory));
}

TEST_F(MapSelectionTest, OffersTheModesOfTheServer) {
    *GameData::gameModes = {GameData::GameMode::Deathmatch, GameData::GameMode::Team};
    OpenScene();
    // No map has been offered, so nothing can be selected, and the mode buttons have to work all
    // the same.
    EXPECT_EQ(MapSelectionScrollbar::SelectedMap(), nullptr);
    Ui2dToggleGroup& modes = *MapFramesCreator::Instance()->modeButtonGroup;
    EXPECT_EQ(modes.selectedIndex, 1);
    // The way from the button to the data; setting the mode below checks the opposite way.
    modes.SetSelectedIndex(0);
    EXPECT_EQ(GameData::Mode(), GameData::GameMode::Deathmatch);
    EXPECT_TRUE(modes.Object().IsSwitchedOn());
    *GameData::gameModes = {GameData::GameMode::Team};
    GameData::SetMode(GameData::GameMode::Team);
    // The index belongs to the button and not to the place in the server's list: Team is still 1
    // although it is now the only entry.
    EXPECT_EQ(modes.selectedIndex, 1);
    EXPECT_FALSE(modes.Object().IsSwitchedOn()) << "there is no choice";
}
