#pragma once
#include <vector>

#include "game/ui/tweens/TweenBase.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

/// Lets the alpha of sprites rise and fall until it is stopped.
class TweenAlpha : public TweenBase {
public:
    float minAlpha = 0;
    float maxAlpha = 1;
    std::vector<engine::Ref<engine::Ui2dSprite>> objectsToAnimate;
    float alphaInSecond = 1; ///< change in a second

    BOOST_DESCRIBE_CLASS(TweenAlpha, (TweenBase), (minAlpha, maxAlpha, objectsToAnimate, alphaInSecond), (), ())

protected:
    void OnInit() override;
    void OnSetToInitialState() override;
    engine::Routine Animate() override;
    bool IsParametersValid() const override;

private:
    std::vector<float> objectsInitialAlpha;
};

} // namespace game
