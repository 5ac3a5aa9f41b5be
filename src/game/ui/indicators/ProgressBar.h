#pragma once
#include <optional>
#include <string_view>

#include "engine/core/Component.h"
#include "engine/math/Colors.h"

namespace engine {
class Renderer;
class Ui2dClippedSprite;
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTiledSprite;
} // namespace engine

namespace game {

class IProgressBar {
public:
    virtual ~IProgressBar() = default;
    virtual float Percentage() const = 0; ///< 0 to 1
    virtual void SetPercentage(float percentage) = 0;
};

/// Draws a share by one of three kinds of filler. It keeps its authored look until the first share is set.
class ProgressBar : public engine::Component, public IProgressBar {
public:
    engine::Ref<engine::Ui2dSprite> bg;
    // Exactly one is set.
    engine::Ref<engine::Ui2dSlicedSprite> fillerSliced;
    engine::Ref<engine::Ui2dTiledSprite> fillerTiled;
    engine::Ref<engine::Ui2dClippedSprite> fillerClipped;
    // Lengths in units of the filler, before its scale.
    float minFillerLength = 0;
    float fullSize = 0;
    float leftGradientBorder = 0;  ///< end cap, always drawn
    float rightGradientBorder = 0; ///< end cap, always drawn
    float rightBorder = 0;         ///< extra length of a gain
    bool isVertical = false;

    float Percentage() const override { return percentage.value_or(0); }
    void SetPercentage(float newPercentage) override;
    void SetBarColor(const engine::Color& color);
    void SetBGColor(const engine::Color& color);
    void SetBarSprite(std::string_view name);
    /// Null when the filler is of another kind.
    template <class Sprite>
    Sprite* GetTypedFiller() {
        Init();
        return dynamic_cast<Sprite*>(usedFillerSprite.Get());
    }

    void OnStarted() override { Init(); }

    BOOST_DESCRIBE_CLASS(ProgressBar, (engine::Component),
                         (bg, fillerSliced, fillerTiled, fillerClipped, minFillerLength, fullSize, leftGradientBorder,
                          rightGradientBorder, rightBorder, isVertical),
                         (), ())

protected:
    virtual void Init();
    /// Where the drawn filler ends, beside the bar.
    float FillerEdge() const;

    engine::Ref<engine::Ui2dSprite> usedFillerSprite;
    float scaledSize = 0; ///< `fullSize` as it is seen
    float clearSize = 0;  ///< what 0 to 1 stands for, as it is seen

private:
    void Refill(float part);

    std::optional<float> percentage; ///< none before the first was set
    bool isInited = false;
    bool revert = false; ///< the clipped filler grows the other way
};

} // namespace game
