/*
 * Adds the panel components to the engine's type registry in a single call. Some panel headers
 * only forward-declare the classes that their described fields refer to, so the full definitions
 * are included here beside the panels. A new panel component belongs in the same list.
 */
#include "engine/content/Describe.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/panels/Factory.h"
#include "game/ui/panels/HidePanelControl.h"
#include "game/ui/panels/PanelBtnsSwitcher.h"
#include "game/ui/panels/PanelButton.h"
#include "game/ui/panels/PanelSwitch.h"
#include "game/ui/panels/RightPanel.h"
#include "game/ui/panels/ScrollableVerticalPanel.h"
#include "game/ui/panels/VerticalPanel.h"

namespace game {

void RegisterPanels(engine::Types& types) {
    types.Add<Factory, PanelSwitch, PanelBtnsSwitcher, RightPanel, HidePanelControl, VerticalPanel,
              ScrollableVerticalPanel, Brimvale::ButtonsPanel::PanelButton>();
}

} // namespace game
