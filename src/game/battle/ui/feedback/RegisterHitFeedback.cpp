/*
 * Adds the hit feedback components to the engine's types. `DamageEffectScreenBase` is abstract and
 * is not in the list; only its three concrete kinds are.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/ui/feedback/AttackDirectionIndicatorMulti.h"
#include "game/battle/ui/feedback/CameraCrack.h"
#include "game/battle/ui/feedback/DamageEffectScreen.h"
#include "game/battle/ui/feedback/siblings/AttackDirectionIndicator.h"

namespace game {

void RegisterHitFeedback(engine::Types& types) {
    types.Add<AttackDirectionIndicator, AttackDirectionIndicatorMulti, AttackDirectionIndicatorMultiManager,
              CameraCrack, DamageEffectScreen, DamageEffectScreenAlt, DamageEffectScreenAltFixed>();
}

} // namespace game
