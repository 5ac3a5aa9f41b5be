/*
 * Adds the developers' components and asset structs to the engine's type registry.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/tools/dev/BattleReadouts.h"
#include "game/tools/dev/DebugPanel.h"
#include "game/tools/dev/FrameRateDisplays.h"
#include "game/tools/dev/QualityChanger.h"
#include "game/tools/dev/ScreenShoot.h"
#include "game/tools/dev/SpecialDebugSettingsWrapper.h"
#include "game/tools/dev/SpecialMarketOfferDataTestMock.h"

namespace game {

// SettingsContainer and QualityName are plain structs, not components, but are added the same way.
// A new tool must be listed here as well to be in the registry.
void RegisterDevTools(engine::Types& types) {
    types.Add<DebugPanel, FPSCalculator, FPSCalculatorUI, FPSCounter, Odometer, PingShow, SettingsContainer,
              SpecialDebugSettingsWrapper, SpecialMarketOfferDataTestMock>();
    types.Add<ScreenShoot, HideGUI, QualityChanger, QualityName>();
}

} // namespace game
