/*
 * Checks three bars by what they do to their sprites: a share sets the length or clip of a filler,
 * two values are drawn as a filler with a gain or loss piece, and a count is drawn in whole tiles.
 * The tests build the sprites and labels, hand them to the bar's fields, and read them back after
 * a setter or Repaint. The quantized bar is handed no sprites and works with its children Filled
 * and Empty instead, so those must exist before it wakes.
 */
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/ui/indicators/DeltaProgressBar.h"
#include "game/ui/indicators/ProgressBarQuantized.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;

namespace {

class ProgressBarTest : public Ui2dFixture {
protected:
    template <class Sprite>
    Sprite& AddSprite(const std::string& name, SceneObject* parent = nullptr) {
        auto& sprite = app.Create(name, parent).Add<Sprite>();
        sprite.anchor = Ui2dPoint::MiddleLeft;
        return sprite;
    }
};

TEST_F(ProgressBarTest, TheFillerFollowsTheShare) {
    auto& bar = app.Create("bar").Add<ProgressBar>();
    auto& filler = AddSprite<Ui2dSlicedSprite>("filler", &bar.Object());
    filler.dimensions = {200, 8};
    bar.fillerSliced = &filler;
    bar.fullSize = 200;
    bar.leftGradientBorder = bar.rightGradientBorder = 10;
    bar.minFillerLength = 30;
    app.Frame();
    EXPECT_EQ(filler.dimensions.x, 200); // as authored until the first share
    // A share of 0 hides the filler instead of leaving it at the minimum of 30; the next positive
    // share shows it again.
    bar.SetPercentage(0);
    EXPECT_FALSE(filler.Object().IsActive());
    // The two borders take 20 of the 200 and the share scales the other 180: 0.5 gives 20 + 90 =
    // 110. 1.7 is cut to the full 200, and 0.01 would give 21.8, which minFillerLength raises to
    // 30.
    for (const auto& [share, length] : {std::pair{0.5f, 110.0f}, {1.7f, 200.0f}, {0.01f, 30.0f}}) {
        bar.SetPercentage(share);
        EXPECT_TRUE(filler.Object().IsActive());
        EXPECT_EQ(filler.dimensions, Vector2(length, 8)) << share;
    }
    bar.SetPercentage(std::nanf(""));
    EXPECT_EQ(bar.Percentage(), 0);
}

TEST_F(ProgressBarTest, AClippedFillerGrowsAsItWasAuthored) {
    auto& bar = app.Create("bar").Add<ProgressBar>();
    auto& filler = AddSprite<Ui2dClippedSprite>("filler");
    // The share must scale the authored width without losing its sign: 0.3 of -1 is -0.3, while
    // the height stays 1.
    filler.clipRect = {1, 0, -1, 1};
    bar.fillerClipped = &filler;
    bar.SetPercentage(0.3f);
    EXPECT_EQ(filler.clipRect.w, -0.3f);
    EXPECT_EQ(filler.clipRect.h, 1);
}

TEST_F(ProgressBarTest, ComparesTwoValues) {
    auto& bar = app.Create("bar").Add<DeltaProgressBar>();
    auto& filler = AddSprite<Ui2dSlicedSprite>("filler", &bar.Object());
    auto& gain = AddSprite<Ui2dSlicedSprite>("gain", &bar.Object());
    auto& loss = AddSprite<Ui2dSlicedSprite>("loss", &bar.Object());
    Ui2dTextMesh& value = AddLabel("");
    Ui2dTextMesh& delta = AddLabel("");
    bar.fillerSliced = &filler;
    bar.fullSize = 240;
    bar.deltaSpritePos = &gain;
    bar.deltaSpriteNeg = &loss;
    bar.valueLabel = &value;
    bar.deltaLabel = &delta;
    bar.positiveColor = Colors::GREEN;
    bar.negativeColor = Colors::RED;
    // Both values share one scale, set by the larger maximum: 240 / 120 = 2 units per point. The
    // filler is therefore primary * 2 long, not 2.4 per point as the primary maximum alone would
    // give.
    bar.SetPrimaryMax(100);
    bar.SetSecondaryMax(120);
    const struct {
        float primary;
        float secondary;
        int digits;
        bool sign;
        const char* value;
        const char* delta; ///< none: no difference is shown
        float place;       ///< right end of the gain or loss
        float length;
    } cases[] = {
        {50, 60, 0, false, "60%", "▲  10", 120, 20},       {60, 50, 0, true, "50%", "▼  -10", 120, 20},
        {10, 11.25f, 2, true, "11.25%", "▲  +1.3", 23, 3}, {70, 70, 0, true, "70%", nullptr, 0, 0},
        {100, 300, 0, false, "300%", "▲  200", 240, 240},  {0, 30, 0, false, "30%", "▲  30", 60, 60},
    };
    bar.valueSuffix = "%";
    // From 50 to 60 the gain ends at 60 * 2 = 120 and is 20 long; a loss from 60 to 50 ends at 120
    // too, at the old value. 300 lies beyond the maximum, so its gain covers the whole 240. The
    // 1.25 points between 10 and 11.25 make 2.5 units, drawn as 3, and that difference is written
    // with one decimal although the value has two.
    for (const auto& [primary, secondary, digits, sign, valueText, deltaText, place, length] : cases) {
        bar.PrimaryValue = primary;
        bar.SecondaryValue = secondary;
        bar.decimalDigits = digits;
        bar.showDeltaSign = sign;
        bar.Repaint();
        // A primary value of 0 hides the filler, and its dimensions then say nothing, so a hidden
        // one counts as length 0.
        EXPECT_FLOAT_EQ(filler.Object().IsActive() ? filler.dimensions.x : 0, primary * 2);
        EXPECT_EQ(value.text, valueText);
        EXPECT_EQ(delta.Object().IsActive(), deltaText != nullptr) << valueText;
        EXPECT_EQ(gain.Object().IsActive(), secondary > primary) << valueText;
        EXPECT_EQ(loss.Object().IsActive(), secondary < primary) << valueText;
        if (!deltaText) continue;
        EXPECT_EQ(delta.text, deltaText);
        EXPECT_EQ(delta.color, secondary > primary ? Colors::GREEN : Colors::RED);
        const Ui2dSlicedSprite& shown = secondary > primary ? gain : loss;
        EXPECT_NEAR(shown.Object().LocalPosition().x, place, 0.6f) << valueText;
        EXPECT_EQ(shown.dimensions.x, length) << valueText;
        EXPECT_EQ(delta.Object().LocalPosition().x, -(value.EstimateBounds(value.text).Size().x + 15));
    }
}

TEST_F(ProgressBarTest, AQuantizedBarShowsWholeCells) {
    const auto cells = Ui2dCollection::Make(std::make_shared<Texture>(8, 8), {{"cell", {}, {8, 6}}});
    SceneObject& object = app.CreateAsleep("bar");
    auto& bar = object.Add<ProgressBarQuantized>();
    for (const char* name : {"Filled", "Empty"}) {
        AddSprite<Ui2dTiledSprite>(name, &object).SetSprite(cells, "cell");
    }
    app.Wake(object);
    bar.SetSize(4);
    // A position beyond the size is cut to it: 4 cells of 8 make 32, and nothing is left for the
    // empty tile.
    bar.SetPosition(6);
    EXPECT_EQ(object.Child("Filled")->Get<Ui2dTiledSprite>()->dimensions, Vector2(32, 6));
    EXPECT_EQ(object.Child("Empty")->Get<Ui2dTiledSprite>()->dimensions, Vector2(0, 6));
    EXPECT_EQ(object.LocalPosition(), Vector3(24, 0, 0));
    // One filled cell is 8 wide, so the empty tile has to start at 8.
    bar.SetPosition(1);
    EXPECT_EQ(object.Child("Empty")->LocalPosition(), Vector3(8, 0, 0));

    // Without its two children the bar switches its object off, and SetSize must still be callable
    // on it.
    auto& broken = app.Create("broken").Add<ProgressBarQuantized>();
    EXPECT_FALSE(broken.Object().IsActive());
    broken.SetSize(3);
}

} // namespace
