/*
 * Draws the primary value as the filler and its distance to the secondary value as a second sprite
 * beside or over the filler's end. Repaint leads the work: it sets the filler, writes the value,
 * picks gain, loss or neither, then places the sprite and writes the difference. The larger of the
 * two maxima is the scale for both.
 */
#include "game/ui/indicators/DeltaProgressBar.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/text/FormatText.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/ui/layout/HorizontalLayout.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* ARROW_UP_CODE = "\u25B2";
constexpr const char* ARROW_DOWN_CODE = "\u25BC";

/// Halves to the even neighbour.
double RoundTo(int decimals, double value) {
    // With 0 decimals 2.5 gives 2 and 3.5 gives 4; with 1 decimal 0.25 gives 0.2.
    const double factor = std::pow(10, decimals);
    return std::nearbyint(value * factor) / factor;
}

void MoveToX(SceneObject& object, float x) {
    Vector3 place = object.LocalPosition();
    place.x = x;
    object.SetLocalPosition(place);
}

} // namespace

void DeltaProgressBar::SetPrimaryMax(float value) {
    primaryMax = value;
    Repaint();
}

void DeltaProgressBar::SetSecondaryMax(float value) {
    secondaryMax = value;
    Repaint();
}

std::string DeltaProgressBar::Title() const { return titleLabel ? titleLabel->text : std::string(); }

void DeltaProgressBar::SetTitle(const std::string& title) {
    if (titleLabel) titleLabel->SetText(title);
}

void DeltaProgressBar::Repaint() {
    const float max = std::max(primaryMax, secondaryMax);
    // Has to run before PlaceDelta, which measures the filler that this call resizes. With both
    // maxima at zero the share is 0 instead of a division by zero.
    SetPercentage(Approximately(max, 0) ? 0 : PrimaryValue / max);
    valueLabel->SetText(Invariant(RoundTo(decimalDigits, SecondaryValue)) + valueSuffix);

    const float delta = SecondaryValue - PrimaryValue;
    const int direction = std::abs(delta) < 1e-6f ? 0 : delta > 0 ? 1 : -1;
    // Also called for 0, to hide what an earlier comparison left on show.
    ShowDirection(direction);
    if (direction == 0) return;
    PlaceDelta(direction > 0 ? *deltaSpritePos : *deltaSpriteNeg, delta, max);
    WriteDelta(delta);
}

void DeltaProgressBar::ShowDirection(int direction) {
    MiscTools::SetObjectsActivity(direction != 0, {&deltaLabel->Object(), deltaDelimiter});
    MiscTools::SetObjectsActivity(direction > 0, {&deltaSpritePos->Object(), arrowSpritePos});
    MiscTools::SetObjectsActivity(direction < 0, {&deltaSpriteNeg->Object(), arrowSpriteNeg});
}

void DeltaProgressBar::PlaceDelta(Ui2dSlicedSprite& sprite, float delta, float max) {
    if (!usedFillerSprite) return;
    // Values of 40 and 60 with a maximum of 100 and a clearSize of 200 give a length of 40.
    const float length = (Approximately(max, 0) ? 1 : Clamp01(std::abs(delta / max))) * clearSize;
    const float edge = FillerEdge();
    const float end = scaledSize + usedFillerSprite->Object().LocalPosition().x;
    // This is the right end of the sprite. A gain reaches past the filler but not past the bar's
    // end: edge 80 and length 40 give 120. A loss ends at the filler's edge and so covers its last
    // part.
    const float place = delta > 0 ? std::max(std::min(edge + length, end), edge) : edge;
    MoveToX(sprite.Object(), place);

    const float borders = delta > 0 ? deltaSpriteLeftBorder + rightBorder : leftGradientBorder + rightGradientBorder;
    const float width = std::ceil(Ratio(length, sprite.scale.x) + borders);
    sprite.dimensions.x = std::max(width, minDeltaSpriteLength);
    // Right end less the drawn width is the left end: 120 - 40 = 80 without borders at scale 1.
    if (deltaDelimiter) MoveToX(*deltaDelimiter, place - sprite.dimensions.x * sprite.scale.x);
}

void DeltaProgressBar::WriteDelta(float delta) {
    const char* arrow = !addArrowSymbolToDeltaLabel ? "" : delta > 0 ? ARROW_UP_CODE : ARROW_DOWN_CODE;
    const char* sign = !showDeltaSign ? "" : delta > 0 ? "+" : "-";
    deltaLabel->color = delta > 0 ? positiveColor : negativeColor;
    // The amount is made positive first, so a loss doesn't get a second minus from the number
    // itself.
    deltaLabel->SetText(FormatText("{1}  {2}{0:0.#}", RoundTo(decimalDigits, std::abs(delta)), arrow, sign));
    if (valueHorizontalLayout) {
        valueHorizontalLayout->Align();
    } else if (moveDeltaLabelForTheValueLabel) {
        // A value label at 100 with a text 40 wide and the default gap of 15 puts the other label
        // at 45.
        const float width = valueLabel->EstimateBounds(valueLabel->text).Size().x;
        MoveToX(deltaLabel->Object(),
                valueLabel->Object().LocalPosition().x - (width + spaceBetweenValueAndDeltaLabels));
    }
}

} // namespace game
