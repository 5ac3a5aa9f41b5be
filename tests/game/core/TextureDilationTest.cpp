/*
 * Spreads the colour of an opaque pixel into its clear neighbours, one pixel per step, with and
 * without wrapping at the edges.
 */
#include "game/core/TextureDilation.h"

#include <gmock/gmock.h>

#include "engine/render/Texture.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

class TextureDilationTest : public AppFixture {};

TEST_F(TextureDilationTest, ColoursGrowIntoClearPixels) {
    Texture texture(5, 1);
    texture.wrap = Texture::Wrap::Clamp;
    texture.Set(0, 0, {200, 100, 0, 255});
    TextureDilation::Dilation(texture, 2);
    EXPECT_EQ(texture.At(1, 0), (Texture::Pixel{200, 100, 0, 255}));
    EXPECT_EQ(texture.At(2, 0), (Texture::Pixel{200, 100, 0, 255}));
    EXPECT_EQ(texture.At(3, 0).alpha, 0);
}

TEST_F(TextureDilationTest, ATileGrowsAcrossItsEdgeAndKeepsItsAlpha) {
    Texture texture(5, 1);
    texture.Set(0, 0, {200, 100, 0, 255});
    TextureDilation::Apply(texture, 1, true);
    // Here wrap keeps its default, so pixel 4 is the neighbour of pixel 0. It takes the colour,
    // but its alpha stays 0.
    EXPECT_EQ(texture.At(4, 0), (Texture::Pixel{200, 100, 0, 0}));
}
