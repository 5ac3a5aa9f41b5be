/*
 * Registers the component types of the server window, the chooser with its row button and ping
 * indicator, in the collection that the caller passes in.
 */
#include "game/net/server/RegisterServerChooser.h"

#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/net/server/ChooseServerButton.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/ActivatedUpDownButton.h"
#include "game/ui/ActivationScript.h"
#include "game/ui/UniAligner.h"

namespace game {

void RegisterServerChooser(engine::Types& types) { types.Add<ChooseServerButton, PingIndicator, ServerChooser>(); }

} // namespace game
