#pragma once
#include <string>

#include "game/ui/indicators/ProgressBar.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

class HorizontalLayout;

/// Compares a value now (the filler) with another (a coloured gain or loss, with labels). Set the values and maxima,
/// then `Repaint`.
class DeltaProgressBar : public ProgressBar {
public:
    // Both hold on at their right end.
    engine::Ref<engine::Ui2dSlicedSprite> deltaSpritePos = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> deltaSpriteNeg = engine::needed;
    float minDeltaSpriteLength = 0;
    float deltaSpriteLeftBorder = 0;
    bool moveDeltaLabelForTheValueLabel = true;
    float spaceBetweenValueAndDeltaLabels = 15;
    bool showDeltaSign = false;
    bool addArrowSymbolToDeltaLabel = true;
    engine::Ref<HorizontalLayout> valueHorizontalLayout; ///< places the labels instead
    engine::Ref<engine::SceneObject> arrowSpritePos;
    engine::Ref<engine::SceneObject> arrowSpriteNeg;
    engine::Ref<engine::Ui2dTextMesh> titleLabel;
    engine::Ref<engine::Ui2dTextMesh> valueLabel = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> deltaLabel = engine::needed;
    int decimalDigits = 0;
    engine::Ref<engine::SceneObject> deltaDelimiter; ///< stands where the gain or loss begins
    engine::Color positiveColor = engine::Colors::WHITE;
    engine::Color negativeColor = engine::Colors::WHITE;
    std::string valueSuffix;

    // Setting a maximum repaints.
    float PrimaryMax() const { return primaryMax; }
    void SetPrimaryMax(float value);
    float SecondaryMax() const { return secondaryMax; }
    void SetSecondaryMax(float value);
    float PrimaryValue = 0;   ///< drawn as the filler
    float SecondaryValue = 0; ///< compared with it, and shown as a number

    std::string Title() const;
    void SetTitle(const std::string& title);
    void Repaint();

    BOOST_DESCRIBE_CLASS(DeltaProgressBar, (ProgressBar),
                         (deltaSpritePos, deltaSpriteNeg, minDeltaSpriteLength, deltaSpriteLeftBorder,
                          moveDeltaLabelForTheValueLabel, spaceBetweenValueAndDeltaLabels, showDeltaSign,
                          addArrowSymbolToDeltaLabel, valueHorizontalLayout, arrowSpritePos, arrowSpriteNeg, titleLabel,
                          valueLabel, deltaLabel, decimalDigits, deltaDelimiter, positiveColor, negativeColor,
                          valueSuffix),
                         (), ())

private:
    /// 1 a gain, -1 a loss, 0 none of them.
    void ShowDirection(int direction);
    void PlaceDelta(engine::Ui2dSlicedSprite& sprite, float delta, float max);
    void WriteDelta(float delta);

    float primaryMax = 0;
    float secondaryMax = 0;
};

} // namespace game
