/*
 * Covers pictures and frames on the screen: the path a texture is looked up by, frames that fit a
 * text or a picture, labels cut to a width, pulsing sprites and groups of sprites. Most tests set
 * up a few objects, call one helper and compare sizes, colours or texts; where a helper refuses
 * its input, the log is read instead. Labels here are 10 units wide per character, which the
 * expected numbers rest on.
 */
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/core/HelpTools.h"
#include "game/core/MiscTools.h"
#include "game/ui/layout/StretchImageByText.h"
#include "game/ui/sprites/SpriteFromRes.h"
#include "game/ui/sprites/SpriteGroup.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;

namespace {

class PicturesTest : public Ui2dFixture {};

TEST_F(PicturesTest, APictureIsFoundByProductVariantAndLanguage) {
    auto& picture = app.Create("picture").Add<SpriteFromRes>();
    picture.sprFromTex = &app.Create("sprite").Add<Ui2dTextureSprite>();
    // The folder is Common for a shared texture and Gathmor otherwise, "1x" is there only with
    // quality variants, and "_battle" only in battle. The textures are not found, so the path that
    // was tried can be read from the message in the log.
    const struct {
        bool isBattle;
        bool isCommon;
        bool hasVariants;
        const char* path;
    } cases[] = {{false, false, true, "Gathmor/Textures/1x/tutorCharacterMan"},
                 {true, true, true, "Common/Textures/1x/tutorCharacterMan_battle"},
                 {false, false, false, "Gathmor/Textures/tutorCharacterMan"}};
    for (const auto& [isBattle, isCommon, hasVariants, path] : cases) {
        picture.isCrossProjectTexture = isCommon;
        picture.useQualityDependentTextures = hasVariants;
        picture.SetupCharacterTexture(isBattle);
        EXPECT_TRUE(app.log.Has(fmt::format("SpriteFromRes. Cant find texture Assets/Resources/{}", path))) << path;
    }
}

TEST_F(PicturesTest, APictureIsThereWithItsWindow) {
    SceneObject& window = app.Create("window");
    window.SetActive(false);
    SceneObject& object = app.Create("picture", &window);
    const auto& sprite = object.Add<Ui2dSprite>();
    auto& fromTexture = object.Add<Ui2dTextureSprite>();
    object.Add<SpriteFromRes>().sprFromTex = &fromTexture;
    // The texture is set while the parent window is hidden. The size has to be right once the
    // window is shown, without a further call.
    fromTexture.SetTexture(std::make_shared<Texture>(60, 20), false);
    window.SetActive(true);
    EXPECT_EQ(sprite.Size(), Vector2(60, 20));
}

TEST_F(PicturesTest, AFrameFitsItsText) {
    Ui2dTextMesh& label = AddLabel("twelve chars");
    // The holder sleeps until frame, collider and stretcher are complete, so the stretcher wakes
    // with the sizes it starts from.
    SceneObject& object = app.CreateAsleep("holder");
    label.Object().SetParent(&object);
    auto& frame = app.Create("sprFrame", &label.Object()).Add<Ui2dSlicedSprite>();
    frame.dimensions = {200, 30};
    frame.scale = {2, 1, 1};
    auto& collider = label.Object().Add<BoxCollider>();
    collider.SetSize({100, 30, 1});
    collider.SetCenter({-20, 0, 0});
    auto& stretcher = label.Object().Add<StretchImageByText>();
    stretcher.boxCollider = &collider;
    app.Wake(object);
    // Twelve characters are 120 wide; with 30 of margin that is 150, and at a scale of 2 the frame
    // needs 75. For 57 characters it is (570 + 30) / 2 = 300.
    EXPECT_EQ(frame.dimensions, Vector2(75, 35));
    label.SetText(std::string(57, 'x'));
    EXPECT_EQ(frame.dimensions.x, 300);
    // The collider grows with the frame, and its centre lies half its width to the left: -150 / 2
    // = -75.
    EXPECT_EQ(collider.Size().x, 150);
    EXPECT_EQ(collider.Center().x, -75);
    label.SetText("");
    EXPECT_FALSE(frame.Object().IsActive());
    // The width is divided by the scale, so a scale of 0 has no answer: the frame gets no size and
    // the log names the object by its path.
    frame.scale = Vector3(0);
    label.SetText("a");
    EXPECT_EQ(frame.dimensions, Vector2(0));
    EXPECT_TRUE(app.log.Has("StretchImageByText. Some scale is 0 in object holder/label/sprFrame. Hiding frame..."));
}

TEST_F(PicturesTest, ALabelIsCutToItsWidth) {
    // Only whole characters that fit are kept: 49 has room for four of 10, and 25 for two. The
    // Cyrillic case shows that characters are counted, not bytes, as each of these takes two bytes
    // in UTF-8.
    const std::tuple<const char*, float, const char*> cases[] = {
        {"Gathmor", 70, "Gathmor"}, {"Gathmor", 49, "Gath"}, {"ёжик", 25, "ёж"}, {"Gathmor", 0, ""}};
    for (const auto& [text, width, cut] : cases) {
        Ui2dTextMesh& label = AddLabel(text);
        HelpTools::ClampLabelText(&label, width);
        EXPECT_EQ(label.text, cut);
    }
    HelpTools::ClampLabelText(nullptr, 10);
    EXPECT_TRUE(app.log.Has("ClampLabelText. lbl is NULL!"));
}

TEST_F(PicturesTest, AFrameKeepsThePicturesProportions) {
    // A picture smaller than its room keeps its size unless it may stretch; then it grows until
    // one side is full, here the height of 100. One that is too large shrinks in proportion: 400
    // by 200 in a width of 100 becomes 100 by 50.
    const std::tuple<Vector2, Vector2, bool, Vector2> cases[] = {
        {{200, 100}, {50, 50}, false, {50, 50}},
        {{200, 100}, {50, 50}, true, {100, 100}},
        {{100, 200}, {400, 200}, false, {100, 50}},
    };
    for (const auto& [room, size, stretchToMax, fitted] : cases) {
        auto& sprite = app.Create("sprite").Add<Ui2dSlicedSprite>();
        sprite.SetSprite(Ui2dCollection::Make({}, {{"picture", {}, size}}), "picture");
        // A border left from an earlier sprite has to be cleared by the resizing.
        sprite.borderLeft = 3;
        MiscTools::ResizeSlicedSpriteAccordingToTextureProportions(sprite, room, stretchToMax);
        EXPECT_EQ(sprite.dimensions, fitted);
        EXPECT_EQ(sprite.borderLeft, 0);
    }
}

TEST_F(PicturesTest, SpritesPulseAndBlinkUntilTheyAreStopped) {
    // The routines run on a separate object, so that they outlive the sprite when it is destroyed
    // at the end.
    class Page : public Component {};
    auto& page = app.Create("page").Add<Page>();
    auto& sprite = app.Create("sprite").Add<Ui2dSprite>();
    sprite.color = Colors::RED;
    const RoutineHandle blinking = page.Start(MiscTools::BlinkingRoutine(&sprite, 0.5f));
    // Start runs the routine up to its first wait, so the sprite is already transparent before any
    // frame. The 0.6 seconds then pass one change of 0.5.
    EXPECT_EQ(sprite.color, Color(1, 0, 0, 0));
    app.RunFor(0.6);
    EXPECT_EQ(sprite.color, Colors::RED);
    // Both routines write the sprite's alpha, so the first must stop before the second starts.
    blinking.Stop();
    page.Start(MiscTools::FadingRoutine(&sprite, 0.2f, 0.4f));
    float lowest = 1;
    float highest = 0;
    for (int i = 0; i < 50; ++i) {
        app.Frame();
        lowest = std::min(lowest, sprite.color.a);
        highest = std::max(highest, sprite.color.a);
    }
    EXPECT_NEAR(lowest, 0.4f, 0.01f);
    EXPECT_NEAR(highest, 1, 0.01f);
    // The fading still runs when its sprite goes and must end quietly. "rror" matches both "Error"
    // and "error".
    DestroyNow(sprite.Object());
    app.Frame();
    EXPECT_EQ(app.log.Count("rror"), 0);
}

TEST_F(PicturesTest, AGroupOfSprites) {
    SceneObject& sight = app.Create("sight");
    auto& one = app.Create("one", &sight).Add<Ui2dSprite>();
    auto& two = app.Create("two", &sight).Add<Ui2dSprite>();
    SpriteGroup group(sight);
    group.SetSpriteScale(Vector3(2));
    // The scale reaches the second child too, while the colour is given to the first one alone.
    group.SetSpriteColor(Colors::RED);
    group.SetSprite("any");
    EXPECT_EQ(two.scale, Vector3(2));
    EXPECT_EQ(one.color, Colors::RED);
    EXPECT_EQ(two.color, Colors::WHITE);
    EXPECT_EQ(group.CurrentSpriteName(), "");
    EXPECT_EQ(SpriteGroup(app.Create("nothing")).GO(), nullptr);
    EXPECT_TRUE(app.log.Has("There are no sprites for SpriteGroup"));
}

} // namespace
