/*
 * Adds the remapping page and its row component to the engine's `Types`; both come in through the
 * page's header.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/input/remap/UserRemapKeyboard.h"
#include "game/ui/state/IActivated.h"
#include "game/ui/tweens/TweenBlink.h"

namespace game {

void RegisterRemap(engine::Types& types) { types.Add<UserRemapKeyboard, KeyRemapItem>(); }

} // namespace game
