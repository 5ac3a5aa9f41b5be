/*
 * Adds the indicator components to the engine's types in a single call. The headers of sprites,
 * labels, anchor, layout and tween are here because the indicators' own headers only forward
 * declare those classes.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/ui/indicators/AnimatedIndicator.h"
#include "game/ui/indicators/DeltaProgressBar.h"
#include "game/ui/indicators/Indicator.h"
#include "game/ui/indicators/IndicatorModuleUpgrade.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/indicators/ProgressBarQuantized.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"
#include "game/ui/indicators/WaitingIndicatorCommon.h"
#include "game/ui/indicators/WaitingIndicatorWrapper.h"
#include "game/ui/indicators/WaitingIndicatorZU.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

void RegisterUiIndicators(engine::Types& types) {
    // Each base stands before what derives from it, as ProgressBar before DeltaProgressBar and
    // WaitingIndicatorBase before WaitingIndicatorZU.
    types.Add<Indicator, AnimatedIndicator, IndicatorModuleUpgrade, ProgressBar, DeltaProgressBar, ProgressBarQuantized,
              WaitingIndicatorBase, WaitingIndicatorZU, WaitingIndicatorCommon, WaitingIndicatorWrapper>();
}

} // namespace game
