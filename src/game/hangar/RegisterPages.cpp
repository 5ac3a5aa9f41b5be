/*
 * Adds the components for paging, map selection and screen fitting to the engine's type registry,
 * grouped by use.
 */
#include "game/hangar/RegisterPages.h"

#include "engine/content/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "game/boot/LabelLocalizationAgent.h"
#include "game/hangar/GUIPager.h"
#include "game/hangar/HangarPage.h"
#include "game/hangar/MapFramesCreator.h"
#include "game/hangar/MapSelectionScrollbar.h"
#include "game/hangar/ShowHideGUIPage.h"
#include "game/ui/Fullscreen.h"
#include "game/ui/GUIController.h"
#include "game/ui/ScreenExtensions.h"

namespace game {

void RegisterPages(engine::Types& types) {
    types.Add<GUIPager, GUIController, HangarPage, StateActiveChangeNotifier, ShowHideGUIPage>();
    // MapSelector belongs with MapFramesCreator, whose mapSelectionFrameTemplate is a template of
    // that type and is copied for each tile.
    types.Add<MapFramesCreator, MapSelector, MapSelectionScrollbar>();
    types.Add<ScreenExtensions, Fullscreen>();
}

} // namespace game
