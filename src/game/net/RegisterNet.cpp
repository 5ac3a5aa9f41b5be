/*
 * Adds the server chooser, its button and the ping indicator to the engine's types. RegisterNet.h
 * only forward-declares engine::Types, so callers don't take in the headers below.
 */
#include "engine/content/Describe.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/net/server/ChooseServerButton.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/layout/UniAligner.h"
#include "game/ui/state/ActivationScript.h"

namespace game {

void RegisterNet(engine::Types& types) { types.Add<ServerChooser, ChooseServerButton, PingIndicator>(); }

} // namespace game
