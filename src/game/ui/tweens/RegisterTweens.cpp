/*
 * Adds the interface tweens to the engine's types: four that build on TweenBase, and ScaleTween,
 * which runs by itself.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/ui/tweens/ScaleTween.h"
#include "game/ui/tweens/TweenAlpha.h"
#include "game/ui/tweens/TweenBlink.h"
#include "game/ui/tweens/TweenScale.h"
#include "game/ui/tweens/TweenShake.h"

namespace game {

void RegisterTweens(engine::Types& types) { types.Add<TweenAlpha, TweenBlink, TweenScale, TweenShake, ScaleTween>(); }

} // namespace game
