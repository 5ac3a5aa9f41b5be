/*
 * Loads interface objects from content held in memory, from the JSON through to drawn sprites and
 * heard clicks. Each test registers the engine's types first, then adds a bundle of assets and
 * loads from it by path, since an asset can be read only once its type is known. The page test
 * follows handlers named in the text to the methods they call, and the collection test follows a
 * texture as it is freed and loaded again.
 */
#include "engine/RegisterEngine.h"
#include "engine/content/ContentFixture.h"
#include "engine/content/Describe.h"
#include "engine/render/DrawList.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "engine/ui2d/Ui2dTouches.h"
#include "support/Ui2dFixture.h"

using namespace engine;

namespace {

class TabPage : public Component {
public:
    void OnButton(Ui2dItem& item) { heard += item.Object().name + " "; }
    void OnTab(Ui2dToggleGroup& group) { heard += fmt::format("tab {} ", group.selectedIndex); }
    std::string heard;

    // Makes the two methods known by name, so that content can refer to them as "TabPage.OnButton"
    // and "TabPage.OnTab".
    BOOST_DESCRIBE_CLASS(TabPage, (Component), (OnButton, OnTab), (), ())
};

class PageTest : public Ui2dFixture {};

TEST_F(PageTest, IsWrittenInContent) {
    auto& content = app.Use<Content>();
    RegisterEngine(content.types);
    content.types.Add<TabPage>();
    auto bundle = std::make_shared<BundleFile>();
    bundle->assets.push_back({"atlas", "json", R"({ "Ui2dCollection": {
        "textureSize": [64, 64], "sprites": [{ "name": "button", "size": [60, 30], "anchor": "LowerLeft" }],
    } })"});
    bundle->assets.push_back({"fntSmall", "json", R"({ "Ui2dFont": { "pitch": 6, "size": 12 } })"});
    // The raw string needs a delimiter of its own: the name "/Anchor (LowerRight)" contains a
    // bracket followed by a quote, which would end a plain one.
    bundle->assets.push_back({"Page", "json", R"json({
        "TabPage": {},
        "/Anchor (LowerRight)": {
            "Ui2dAnchor": "LowerRight",
            "/btnOk": {
                "at": [-100, 50],
                "Ui2dItem": "TabPage.OnButton",
                "BoxCollider": [80, 40, 1],
                "Ui2dSlicedSprite": { "sprite": "atlas:button", "dimensions": [80, 40], "color": "#FF0000" },
                "/Label": { "Ui2dTextMesh": { "text": "OK", "font": "fntSmall", "anchor": "MiddleLeft" } },
            },
            "/Tabs": {
                "Ui2dToggleGroup": { "toggles": ["tab0", "tab1"], "changeHandler": "TabPage.OnTab" },
                "/tab0": { "Ui2dItem": {}, "Ui2dToggle": {} },
                "/tab1": { "at": [-300, 50], "BoxCollider": [80, 40], "Ui2dItem": {}, "Ui2dToggle": {} },
            },
        },
    })json"});
    content.files.AddBundle("ui", std::move(bundle));

    TabPage& page = Content::Instantiate(Content::Load<TabPage>("ui/Page"));
    // Checked first and fatal, because a mistake in the content would make the lines below fail
    // for less obvious reasons.
    ASSERT_EQ(content.Errors(), std::vector<std::string>{});
    page.Object().GetBelow<Ui2dAnchor>()->SetCamera(&camera.EngineCamera());
    // The lower right corner is at 1280, so the button stands at 1280 - 100 = 1180. Its sprite
    // starts right there, as it takes the LowerLeft anchor of the collection.
    EXPECT_EQ(page.Object().GetBelow<Ui2dSprite>()->WorldBounds().Min(), Vector3(1180, 50, 0));
    // Two letters with a pitch of 6 are 12 wide, which gives 1192. The text is 12 high and centred
    // on y = 50, so it ends at 56.
    EXPECT_EQ(page.Object().GetBelow<Ui2dTextMesh>()->WorldBounds().Max(), Vector3(1192, 56, 0));
    Click({1190, 60});
    // Hits tab1 at 1280 - 300 = 980. The group starts with tab0, so this is a change and is told.
    Click({980, 50});
    EXPECT_EQ(page.heard, "btnOk tab 1 ");
}

TEST_F(PageTest, ACollectionFreesItsTextureAndLoadsItAgain) {
    auto& content = app.Use<Content>();
    RegisterEngine(content.types);
    content.types.AddFile<&Texture::Decode>("png");
    auto bundle = std::make_shared<BundleFile>();
    bundle->assets.push_back({"flags", "png", Texture(32, 16).EncodePng()});
    bundle->assets.push_back({"atlas", "json", R"({ "Ui2dCollection": {
        "texture": "flags", "sprites": [{ "name": "xx", "size": [16, 16] }],
    } })"});
    content.files.AddBundle("ui", std::move(bundle));
    auto& sprite = app.Create("flag").Add<Ui2dSprite>();
    sprite.SetSprite(Content::Load<Ui2dCollection>("ui/atlas"), "xx");
    Ui2dCollection& atlas = *sprite.sprite.asset;
    // A weak pointer watches the texture without keeping it alive, so it shows whether unloading
    // really frees it.
    const std::weak_ptr<Texture> texture = atlas.texture.Share();
    // Draws into a new list each time, so the quads of earlier calls are not counted.
    const auto count = [&] {
        DrawList list{camera.EngineCamera(), {}, {}, {}};
        sprite.Draw(list);
        return list.quads.size();
    };
    ASSERT_EQ(count(), 1u);
    atlas.UnloadTextures();
    EXPECT_TRUE(texture.expired());
    EXPECT_EQ(count(), 0u);
    // The size comes from the collection's own data and stays known without the texture.
    EXPECT_EQ(sprite.WorldBounds().Size().x, 16);
    // Unloading twice does no harm, and a single reload still brings the texture back.
    atlas.UnloadTextures();
    atlas.ReloadTextures();
    EXPECT_EQ(count(), 1u);
    EXPECT_EQ(atlas.texture->Width(), 32);
    EXPECT_EQ(content.Errors(), std::vector<std::string>{});
}

} // namespace
