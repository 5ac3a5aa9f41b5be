/*
 * Checks which atlases stay in memory as scenes come and go, and how a scene's name is mapped to a
 * part of the game. The manager gets its list of atlases, each with the locations that use it,
 * before it wakes; the tests then raise the scene events by hand and ask the atlases whether they
 * are unloaded.
 */
#include "game/ui/sprites/AtlasesManager.h"

#include "engine/content/ContentFixture.h"
#include "engine/content/Scenes.h"
#include "engine/ui2d/Ui2dCollection.h"

using namespace engine;
using namespace game;

namespace {

// Any png gives a 2 by 2 texture, so MakeAtlas can write empty files and still load them by path.
std::shared_ptr<Texture> ReadPicture(const std::string&) { return std::make_shared<Texture>(2, 2); }

class AtlasesManagerTest : public ContentFixture {
protected:
    AtlasesManagerTest() { content.types.AddFile<&ReadPicture>("png"); }

    Asset<Ui2dCollection> MakeAtlas(const std::string& name) {
        Write(name + "/picture", "", "png");
        return Ui2dCollection::Make(Content::Load<Texture>(name + "/picture"), {{"one", {}, {}}});
    }
};

TEST_F(AtlasesManagerTest, AtlasesAreLoadedWhereTheyAreUsed) {
    SceneObject& object = app.CreateAsleep("AtlasesManager");
    auto& manager = object.Add<AtlasesManager>();
    manager.atlasesList = {{AtlasId::HangarGui, {GameLocation::Hangar}, MakeAtlas("hangar")},
                           {AtlasId::Bank, {GameLocation::Hangar, GameLocation::Battle}, MakeAtlas("bank")}};
    app.Wake(object);
    // A second manager gives way to the first: after one frame a single root object is left.
    app.Create("second").Add<AtlasesManager>();
    app.Frame();
    EXPECT_EQ(AtlasesManager::Instance(), &manager);
    EXPECT_EQ(app.Roots().size(), 1u);

    const auto hangarGui = AtlasesManager::GetAtlasDataByEntity(Brimvale::EntityTypes::vip);
    // HangarGui is used in the hangar alone and goes with its scene. Bank is listed for the battle
    // as well and stays.
    Scenes::Current().unloaded.Raise("scnh_gathmor");
    EXPECT_TRUE(hangarGui->IsUnloaded());
    EXPECT_FALSE(AtlasesManager::GetAtlasDataById(AtlasId::Bank)->IsUnloaded());
    // A battle scene does not bring the hangar's atlas back; only the next hangar scene does.
    Scenes::Current().loaded.Raise("scnb_desert");
    EXPECT_TRUE(hangarGui->IsUnloaded());
    Scenes::Current().loaded.Raise("scnh_gathmor");
    EXPECT_FALSE(hangarGui->IsUnloaded());
    EXPECT_FALSE(AtlasesManager::GetAtlasDataById(AtlasId::Universal));
}

TEST_F(AtlasesManagerTest, ScenesBelongToParts) {
    const std::pair<const char*, GameLocation> cases[] = {
        {"LoadingScene", GameLocation::Loading},  {"scnh_gathmor_standart_lvl5", GameLocation::Hangar},
        {"Hangar_Gathmor", GameLocation::Hangar}, {"scnb_desert", GameLocation::Battle},
        {"Battle_Desert", GameLocation::Battle},  {"scnt_first", GameLocation::Tutorial},
        {"Preview Scene", GameLocation::Loading}};
    for (const auto& [scene, location] : cases) EXPECT_EQ(AtlasesManager::GetSceneLocation(scene), location) << scene;
    EXPECT_EQ(app.log.Count("Unknown structure"), 0);
    // An unknown prefix also yields Loading, but with a message. "Preview Scene" above gives the
    // same location silently, hence the count of zero before this call.
    EXPECT_EQ(AtlasesManager::GetSceneLocation("scn_clip_make"), GameLocation::Loading);
    EXPECT_TRUE(app.log.Has("Unknown structure of scene name scn_clip_make"));
}

} // namespace
