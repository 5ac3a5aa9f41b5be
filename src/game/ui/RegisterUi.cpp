/*
 * Adds four interface components to the engine's types in a single call and keeps no state of its
 * own.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/Fullscreen.h"
#include "game/ui/GUIController.h"
#include "game/ui/MessageBox.h"
#include "game/ui/ScreenExtensions.h"

namespace game {

void RegisterUi(engine::Types& types) { types.Add<MessageBox, GUIController, ScreenExtensions, Fullscreen>(); }

} // namespace game
