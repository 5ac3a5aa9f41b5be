/*
 * Adds the pager, the page base and their two helper components to the given type registry in one
 * call.
 */
#include "engine/content/Describe.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/hangar/pages/HangarPage.h"
#include "game/hangar/pages/ShowHideGUIPage.h"
#include "game/hangar/pages/StateActiveChangeNotifier.h"

namespace game {

void RegisterPages(engine::Types& types) {
    types.Add<GUIPager, HangarPage, StateActiveChangeNotifier, ShowHideGUIPage>();
}

} // namespace game
