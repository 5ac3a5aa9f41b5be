/*
 * Checks how a text label measures, wraps, shrinks and draws its text. In the tables the fixture's
 * font gives 10 units a character and 20 a line, so sizes can be counted by hand: five letters
 * make 50x20. Tests that need real glyphs call SetFont(nullptr) first, and one sets a font whose
 * file can't be read. The last test does without the fixture and measures on eight threads at
 * once.
 */
#include <thread>

#include "engine/math/Numbers.h"
#include "engine/render/DrawList.h"
#include "engine/text/Utf8.h"
#include "support/Ui2dFixture.h"

using namespace engine;

namespace {

class TextTest : public Ui2dFixture {
protected:
    Ui2dTextMesh& label = AddLabel("");

    // Measures a text the label doesn't hold, under the label's present limit, styling, wrapping
    // and scale. Whole floats print without a fraction, hence "40x20".
    std::string Size(std::string_view text) const {
        const Vector3 size = label.EstimateBounds(text).Size();
        return fmt::format("{}x{}", size.x, size.y);
    }
};

TEST_F(TextTest, BoundsFollowEveryChangeAndShrinkToFit) {
    const auto size = [&] { return Vector2(label.LocalBounds().Size()); };
    label.SetText("walking");
    EXPECT_EQ(size(), Vector2(70, 20));
    label.characterLimit = 4;
    EXPECT_EQ(size(), Vector2(40, 20));
    // Four letters are 40 wide, so fitting them into 20 halves the height too. The single letter
    // below already fits and isn't enlarged.
    label.fitWidth = 20;
    EXPECT_EQ(size(), Vector2(20, 10));
    label.text = "a";
    EXPECT_EQ(size(), Vector2(10, 20));
}

TEST_F(TextTest, EveryTextHasASize) {
    // A complete code is ^C and eight hex digits, ten characters that take no room when styled:
    // 120 - 100 = 20. A cut or broken code keeps its full width, and each byte that isn't UTF-8
    // counts as one character.
    const struct {
        const char* text;
        const char* plain;
        const char* styled; ///< with colour codes
    } cases[] = {
        {"", "0x0", "0x0"},
        {"robot", "50x20", "50x20"},
        {"ёжик", "40x20", "40x20"},
        {"one\nthree", "50x40", "50x40"},
        {"a ", "20x20", "20x20"},
        {"a^CFF0000FFb", "120x20", "20x20"},
        {"^CFF0000F", "90x20", "90x20"},     // cut
        {"^CFF0000GGb", "110x20", "110x20"}, // broken
        {"^", "10x20", "10x20"},
        {"\xff\xfe", "20x20", "20x20"}, // no text at all
    };
    for (const auto& [text, plain, styled] : cases) {
        label.inlineStyling = false;
        EXPECT_EQ(Size(text), plain) << text;
        label.inlineStyling = true;
        EXPECT_EQ(Size(text), styled) << text;
    }
}

TEST_F(TextTest, BoundsFollowEveryChangeAtOnceAndTellOfThree) {
    class Counter : public Component {
    public:
        void Count() { ++count; }
        int count = 0;
    };
    auto& counter = app.Create("counter").Add<Counter>();
    for (auto* event : {&label.OnTextChange, &label.OnFontChange, &label.OnScaleChange})
        event->Add(On<&Counter::Count>(&counter));
    label.anchor = Ui2dPoint::LowerLeft;
    label.SetText("four");
    // The same text again raises no event: the three counted at the end are one each for text,
    // scale and font.
    label.SetText("four");
    EXPECT_EQ(label.WorldBounds().Max(), Vector3(40, 20, 0));
    label.SetScale({2, 0.5f, 1});
    EXPECT_EQ(label.WorldBounds().Max(), Vector3(80, 10, 0));
    auto wide = std::make_shared<Ui2dFont>();
    wide->pitch = 20;
    label.SetFont(wide);
    // 4 * 20 * 2 = 160 wide; the height is this font's line of 32 at a scale of 0.5.
    EXPECT_EQ(label.WorldBounds().Max(), Vector3(160, 16, 0));
    EXPECT_EQ(counter.count, 3);
}

TEST_F(TextTest, LinesBreakBetweenWords) {
    const struct {
        const char* text;
        const char* size; ///< at a width of 60
    } cases[] = {
        {"walk on", "40x40"},           {"a walk", "60x20"},
        {"walking robots", "60x60"},    {"机器人机器人机", "50x40"},
        {"robot     on", "50x40"},      {"a\nwalk on", "40x60"},
        {"a good !", "60x40"},          {"a good — on", "60x60"},
        {"机器人机器人。", "40x40"},    {"a « good", "60x40"},
        {"로봇로봇 로봇로봇", "40x40"}, {"新しいモジュール", "40x40"},
    };
    // Six characters fit in a line. "walking" is longer and gets cut, which makes three lines with
    // "robots"; the blanks at a break add no width, so "robot     on" is 50 wide; and « stays with
    // the word after it, as "a" and "« good".
    label.wrapWidth = 60;
    for (const auto& [text, size] : cases) EXPECT_EQ(Size(text), size) << text;
    label.SetScale({0.5f, 0.5f, 1}); // the width stays, so more fits
    EXPECT_EQ(Size("walk on"), "35x10");
}

TEST_F(TextTest, TheLimitCountsCharacters) {
    label.characterLimit = 3;
    label.inlineStyling = true;
    // Neither the colour code nor the second byte of a Cyrillic letter uses up the limit, so three
    // letters remain.
    EXPECT_EQ(Size("^CFF0000FFёжик"), "30x20");
}

TEST_F(TextTest, ARealFontHasWidthsWithoutKerning) {
    label.SetFont(nullptr);
    std::string text = "AVATAR Ёлка";
    float width = label.EstimateBounds(text).Size().x;
    float sum = 0;
    for (const Character character : Characters(text)) sum += label.EstimateBounds(character.bytes).Size().x;
    // Kerning would pull pairs such as "AV" together and make the whole narrower than its parts.
    EXPECT_FLOAT_EQ(width, sum);
    while (!text.empty()) {
        text = DropLast(text);
        const float shorter = label.EstimateBounds(text).Size().x;
        EXPECT_LT(shorter, width) << text;
        width = shorter;
    }
    Ui2dFont& font = label.UsedFont();
    EXPECT_TRUE(font.HasCharacter(U'Ж'));
    EXPECT_FALSE(font.HasCharacter(U'机'));
    EXPECT_GT(font.Advance(U'\U0010FFFD'), 0); // a box

    auto asian = std::make_shared<Ui2dFont>();
    asian->file = "wqy/wqy-microhei.ttc";
    EXPECT_TRUE(asian->HasCharacter(U'机'));
    EXPECT_EQ(font.Advance(U'机'), asian->Advance(U'机')); // which stands in
}

TEST_F(TextTest, LettersAreDrawnFromOneTextureInTheirColours) {
    label.SetFont(nullptr);
    label.inlineStyling = true;
    label.SetText("A ^C00FF0080\U0010FFFDA"); // no font has the second letter
    DrawList list{camera.EngineCamera(), {}, {}, {}};
    label.Draw(list);
    // Looks for a nearly opaque pixel in the part of the texture that the quad shows. It takes
    // uvs[0] as the smaller corner and uvs[2] as the larger; the other way round, the loops would
    // not run.
    const auto isInked = [&](const Quad& quad) {
        const Vector2 size(quad.texture->Width(), quad.texture->Height());
        for (int x = Nearest(quad.uvs[0].x * size.x); x < Nearest(quad.uvs[2].x * size.x); ++x) {
            for (int y = Nearest(quad.uvs[0].y * size.y); y < Nearest(quad.uvs[2].y * size.y); ++y) {
                if (quad.texture->At(x, y).alpha > 200) return true;
            }
        }
        return false;
    };
    std::erase_if(list.quads, [&](const Quad& quad) { return !isInked(quad); }); // the blank
    ASSERT_EQ(list.quads.size(), 3u);
    EXPECT_EQ(list.quads[0].color, Colors::WHITE);
    EXPECT_EQ(list.quads[1].color, Color(0, 1, 0, 128 / 255.0f));
    // Both letters A share one place in the texture, although their colours differ.
    EXPECT_EQ(list.quads[0].uvs, list.quads[2].uvs);
    EXPECT_EQ(list.quads[0].texture, list.quads[1].texture);
}

TEST_F(TextTest, AFontThatCantBeReadIsLoggedOnceAndHasAPitch) {
    auto font = std::make_shared<Ui2dFont>();
    font->file = "../../../etc/passwd";
    label.SetFont(font);
    EXPECT_EQ(Size("ab"), "32x32");
    // Each character is 16 wide here, 3 * 16 = 48. The second measuring must not log the failure
    // again.
    EXPECT_EQ(Size("abc"), "48x32");
    EXPECT_EQ(app.log.Count("Can't open the font"), 1);
}

TEST(Fonts, OpenOnSeveralThreadsWithTheSameWidths) {
    std::vector<float> widths(8);
    std::vector<std::thread> threads;
    for (float& width : widths) {
        // Each thread writes to its own element, and the vector never grows, so the references
        // stay valid until the joins below.
        threads.emplace_back([&width] {
            for (int i = 0; i < 20; ++i) {
                App app;
                App::Scope scope(app);
                width = app.Create("label").Add<Ui2dTextMesh>().EstimateBounds("Gathmor").Size().x;
            }
        });
    }
    for (std::thread& thread : threads) thread.join();
    EXPECT_EQ(widths, std::vector<float>(8, widths[0]));
    EXPECT_GT(widths[0], 0);
}

} // namespace
