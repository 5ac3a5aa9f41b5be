/*
 * Adds the activation scripts and StateEventSender to the engine's types in a single call.
 */
#include "engine/content/Describe.h"
#include "game/ui/state/ActivationScript.h"
#include "game/ui/state/ActivationScriptBase.h"
#include "game/ui/state/StateEventSender.h"

namespace game {

void RegisterUiState(engine::Types& types) { types.Add<ActivationScriptBase, ActivationScript, StateEventSender>(); }

} // namespace game
