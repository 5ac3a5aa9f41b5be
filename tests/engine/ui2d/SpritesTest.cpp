/*
 * Checks the bounds and quads that sprites produce, for plain, sliced, tiled and clipped ones and
 * for one made from a texture. Most of them share one small collection, whose round sizes let the
 * expected numbers be worked out by hand. Bounds are asked for right after a change, without a
 * frame between, so they must not be out of date. Quads are collected by drawing straight into a
 * list.
 */
#include "engine/render/DrawList.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "support/Ui2dFixture.h"

using namespace engine;

namespace {

class SpritesTest : public Ui2dFixture {
protected:
    /// "window" is 40 by 20 in the upper left of a texture of 80 by 40; "dot", 10 by 10 below it, hangs by its corner.
    Asset<Ui2dCollection> atlas =
        Ui2dCollection::Make(std::make_shared<Texture>(80, 40),
                             {{"window", {0, 0}, {40, 20}}, {"dot", {0, 20}, {10, 10}, Ui2dPoint::LowerLeft}});

    template <class T>
    T& Add(std::string_view name = "window") {
        T& sprite = app.Create("sprite").Add<T>();
        sprite.SetSprite(atlas, name);
        return sprite;
    }
    std::vector<Quad> Draw(Renderer& renderer) const {
        DrawList list{camera.EngineCamera(), {}, {}, {}};
        renderer.Draw(list);
        return list.quads;
    }
};

/// "left lower right upper" in the world.
std::string Edges(Renderer& renderer) {
    const Bounds bounds = renderer.WorldBounds();
    return fmt::format("{} {} {} {}", bounds.Min().x, bounds.Min().y, bounds.Max().x, bounds.Max().y);
}

TEST_F(SpritesTest, BoundsAreRightOnTheNextLine) {
    auto& sprite = Add<Ui2dSprite>();
    EXPECT_EQ(Edges(sprite), "-20 -10 20 10");
    // The 40 by 20 sprite doubles in width around its middle, from 20 to 40 on each side.
    sprite.scale = {2, 1, 1};
    EXPECT_EQ(Edges(sprite), "-40 -10 40 10");
    sprite.anchor = Ui2dPoint::LowerLeft;
    EXPECT_EQ(Edges(sprite), "0 0 80 20");
    sprite.Object().SetLocalPosition({100, 50, 0});
    EXPECT_EQ(Edges(sprite), "100 50 180 70");
    SceneObject& parent = app.Create("parent");
    parent.SetLocalScale({0.5f, 0.5f, 1});
    // Keeping the local values lets the parent's scale of one half act on both place and size:
    // (100, 50) becomes (50, 25), and 80 by 20 becomes 40 by 10.
    sprite.Object().SetParent(&parent, Keep::Local);
    EXPECT_EQ(Edges(sprite), "50 25 90 35");
    // Without an anchor set on the sprite, the one from the collection applies.
    sprite.anchor.reset();
    sprite.SetSprite("dot"); // which has an anchor of its own
    EXPECT_EQ(Edges(sprite), "50 25 60 30");
}

TEST_F(SpritesTest, AnUnknownSpriteChangesNothingButTheLog) {
    auto& sprite = Add<Ui2dSprite>();
    for (int i = 0; i < 3; ++i) sprite.SetSprite("windw");
    EXPECT_EQ(sprite.SpriteName(), "window");
    // Asked for three times but logged once, so a wrong name used each frame does not flood the
    // log.
    EXPECT_EQ(app.log.Count("there is no sprite 'windw'"), 1);
    sprite.SetSprite(7);
    EXPECT_EQ(sprite.SpriteNumber(), 0);
    sprite.SetSprite(1);
    EXPECT_EQ(sprite.SpriteName(), "dot");
    EXPECT_EQ(atlas->Names(), (std::vector<std::string>{"window", "dot"}));
}

TEST_F(SpritesTest, ASlicedSpriteKeepsItsBordersAndTurnsOver) {
    auto& frame = Add<Ui2dSlicedSprite>();
    frame.dimensions = {100, 60};
    frame.borderLeft = frame.borderRight = 10;
    frame.borderTop = 5;
    frame.anchor = Ui2dPoint::LowerLeft;
    // Turned over around its lower left corner, the frame reaches down to -60 instead of up to 60.
    frame.scale = {1, -1, 1};
    EXPECT_EQ(Edges(frame), "0 -60 100 0");
    const std::vector<Quad> quads = Draw(frame);
    ASSERT_EQ(quads.size(), 6u); // no lower border
    // The first quad is the left border of the middle row. Its height is 60 - 5 = 55, which the
    // negative scale turns into -55.
    EXPECT_EQ(quads[0].corners[2], Vector3(10, -55, 0));
    EXPECT_EQ(quads[0].uvs[1].x, 10 / 80.0f);
    // The window takes the upper half of the texture, and v counts from below, so its lower edge
    // is at 0.5.
    EXPECT_EQ(quads[0].uvs[0].y, 0.5f);

    frame.dimensions = {-5, 60};
    EXPECT_EQ(Draw(frame).size(), 0u);
    EXPECT_EQ(frame.UntrimmedSize(), Vector2(40, 20));
}

TEST_F(SpritesTest, ATiledSpriteRepeatsAndCutsTheLast) {
    auto& bar = Add<Ui2dTiledSprite>("dot");
    bar.dimensions = {25, 10};
    const std::vector<Quad> quads = Draw(bar);
    // A length of 25 takes two whole dots of 10 and one cut to 5, whose texture part is cut to 5
    // pixels as well rather than squeezed.
    ASSERT_EQ(quads.size(), 3u);
    EXPECT_EQ(quads[2].corners[1].x, 25);
    EXPECT_FLOAT_EQ(quads[2].uvs[1].x, 5 / 80.0f);
}

TEST_F(SpritesTest, AClipGrowsToTheOtherSideWhenNegative) {
    auto& bar = Add<Ui2dClippedSprite>();
    bar.anchor = Ui2dPoint::LowerLeft;
    // The rect is in shares of the sprite. A width of -0.25 from the right edge covers 30 to 40,
    // and a width of 2 from the middle stops at the edge, giving 20 to 40.
    const struct {
        Ui2dClippedSprite::Rect rect;
        const char* edges;
    } cases[] = {
        {{0, 0, 0.5f, 1}, "0 0 20 20"},  {{1, 0, -0.25f, 1}, "30 0 40 20"}, {{0, 1, 1, -0.5f}, "0 10 40 20"},
        {{0.5f, 0, 2, 1}, "20 0 40 20"}, {{0, 0, 0, 1}, "0 0 0 20"},
    };
    for (const auto& [rect, edges] : cases) {
        bar.clipRect = rect;
        EXPECT_EQ(Edges(bar), edges);
        EXPECT_EQ(Draw(bar).size(), rect.w == 0 ? 0u : 1u);
    }
}

TEST_F(SpritesTest, ATextureSpriteBuildsItsOwnCollection) {
    auto& sprite = Add<Ui2dSprite>();
    auto& fromTexture = sprite.Object().Add<Ui2dTextureSprite>();
    fromTexture.pixelsPerUnit = 2;
    // Made inside a lambda so that the test keeps no owning pointer, which would hold the texture
    // alive to the end.
    const std::weak_ptr<Texture> texture = [&] {
        const auto made = std::make_shared<Texture>(60, 20);
        fromTexture.SetTexture(made, false);
        return made;
    }();
    // With false as the second argument the sprite stays as it was until Build. Then 60 by 20
    // pixels at 2 per unit give 30 by 10.
    EXPECT_EQ(Edges(sprite), "-20 -10 20 10");
    fromTexture.Build();
    EXPECT_EQ(Edges(sprite), "-15 -5 15 5");
    EXPECT_EQ(Draw(sprite)[0].uvs[2], Vector2(1, 1));
    Destroy(sprite.Object());
    app.Frame();
    app.Frame();
    // The collection built for this sprite must go with it and let go of the texture.
    EXPECT_TRUE(texture.expired());
}

} // namespace
