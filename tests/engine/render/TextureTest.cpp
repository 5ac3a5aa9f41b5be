#include "engine/render/Texture.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

/// Every pixel tells where it is.
Texture MakeChart(int width, int height) {
    Texture texture(width, height);
    for (int y = 0; y < height; ++y) {
        // The products must fit a byte: the widest chart here has 20 columns and ends at 190,
        // while column 26 would wrap to 4.
        for (int x = 0; x < width; ++x) texture.Set(x, y, {std::uint8_t(x * 10), std::uint8_t(y * 10), 7, 255});
    }
    return texture;
}

bool IsStandIn(const Texture& texture) {
    return texture.name.empty() && texture.Width() == 8 && texture.Height() == 8 && texture.anisotropicLevel == 1 &&
           texture.filter == Texture::Filter::Bilinear && texture.wrap == Texture::Wrap::Repeat && texture.mipBias == 0;
}

TEST(TextureTest, PicturesComeBackFromTheirFiles) {
    const Texture chart = MakeChart(5, 3);
    EXPECT_EQ(Texture::Decode(chart.EncodePng())->Pixels(), chart.Pixels());

    const auto jpeg = Texture::Decode(chart.EncodeJpg(100));
    ASSERT_EQ(jpeg->Width(), 5);
    ASSERT_EQ(jpeg->Height(), 3);
    // JPEG loses detail even at quality 100, so the test compares no exact colours, just that
    // green still grows downwards (0 in row 0, 20 in row 2).
    EXPECT_LT(jpeg->At(0, 0).green, jpeg->At(0, 2).green);
}

TEST(TextureTest, BadPicturesGiveTheStandIn) {
    const std::string png = MakeChart(20, 10).EncodePng();
    std::string tooWide = png;
    // A PNG keeps its width in bytes 16 to 19, highest first, so byte 18 counts in steps of 256.
    tooWide[18] = 0x10; // 4096 + 20 pixels
    const std::string tooHigh = Texture(2, Texture::LONGEST_SIDE + 1).EncodeJpg();
    // An encoder that failed would return an empty string, and the loop would then test the empty
    // case twice instead of the height.
    ASSERT_FALSE(tooHigh.empty());
    for (const std::string& bytes : {std::string(), std::string("GIF89a"), png.substr(0, 40), tooWide, tooHigh,
                                     png + std::string(Texture::MOST_BYTES, '\0')}) {
        EXPECT_TRUE(IsStandIn(*Texture::Decode(bytes))) << bytes.size();
    }
    EXPECT_EQ(Texture::Decode(Texture(2, Texture::LONGEST_SIDE).EncodePng())->Height(), Texture::LONGEST_SIDE);
}

TEST(TextureTest, BlocksAreCopiedWithinBothPictures) {
    const Texture chart = MakeChart(4, 4);
    Texture atlas(6, 6, Texture::Format::RGB24);
    // The 4 by 4 block starts at (2, 2) of the chart and lands at (4, -1). Its first row falls
    // above the atlas, so atlas (4, 0) gets chart (2, 3), and (4, 1) would need chart row 4, which
    // does not exist, and stays black.
    atlas.Copy(chart, 2, 2, 4, 4, 4, -1);
    EXPECT_EQ(atlas.At(4, 0), chart.At(2, 3));
    EXPECT_EQ(atlas.At(4, 1), (Texture::Pixel{0, 0, 0, 255}));
    EXPECT_EQ(atlas.At(6, 0), Texture::Pixel{});
}

TEST(TextureTest, ResizingKeepsTheMean) {
    Texture texture(4, 2);
    texture.SetPixels(std::vector<Color>(8, Colors::CLEAR));
    for (int x = 0; x < 2; ++x) texture.Set(x, 0, {200, 0, 0, 100});
    texture.Resize(2, 1);
    // The left 2 by 2 pixels hold two of (200, 0, 0, 100) and two clear ones, so each channel is
    // halved.
    EXPECT_EQ(texture.At(0, 0), (Texture::Pixel{100, 0, 0, 50}));
    EXPECT_EQ(texture.At(1, 0), Texture::Pixel{});
    texture.Resize(6, 3);
    // Each of the two pixels now covers three columns, so column 2 still shows the left one
    // unmixed.
    EXPECT_EQ(texture.At(2, 2), (Texture::Pixel{100, 0, 0, 50}));
}

} // namespace
} // namespace engine
