#include "game/ui/RegisterUi.h"

#include "engine/content/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/boot/LabelLocalizationAgent.h"
#include "game/ui/ActivatedUpDownButton.h"
#include "game/ui/ActivationScript.h"
#include "game/ui/AnimatedIndicator.h"
#include "game/ui/AtlasesManager.h"
#include "game/ui/ButtonOff.h"
#include "game/ui/DeltaProgressBar.h"
#include "game/ui/DiscountRenderer.h"
#include "game/ui/Factory.h"
#include "game/ui/HidePanelControl.h"
#include "game/ui/HorizontalLayout.h"
#include "game/ui/IndicatorModuleUpgrade.h"
#include "game/ui/LumiskUpDownButton.h"
#include "game/ui/MainMenuButtons.h"
#include "game/ui/MessageBox.h"
#include "game/ui/MoneyIcon.h"
#include "game/ui/MoneyUpdater.h"
#include "game/ui/OldPriceRenderer.h"
#include "game/ui/PanelBtnsSwitcher.h"
#include "game/ui/PanelSwitch.h"
#include "game/ui/PriceRendererEx.h"
#include "game/ui/ProgressBarQuantized.h"
#include "game/ui/RightPanel.h"
#include "game/ui/ScaleTween.h"
#include "game/ui/SpriteFromRes.h"
#include "game/ui/SpriteHelper.h"
#include "game/ui/StretchImageByText.h"
#include "game/ui/TweenAlpha.h"
#include "game/ui/TweenBlink.h"
#include "game/ui/TweenScale.h"
#include "game/ui/TweenShake.h"
#include "game/ui/UniAligner.h"
#include "game/ui/UpDownBtnContent.h"
#include "game/ui/VerticalExpander.h"
#include "game/ui/VerticalLayout.h"
#include "game/ui/WaitingIndicatorCommon.h"
#include "game/ui/WaitingIndicatorWrapper.h"

namespace game {

void RegisterUi(engine::Types& types) {
    using Brimvale::ButtonsPanel::PanelButton;
    types.Add<AtlasesManager, Factory, MessageBox, PanelSwitch, PanelBtnsSwitcher, RightPanel, MainMenuButtons>();
    types.Add<ActivatedUpDownButton, LumiskUpDownButton, UpDownBtnContent, UIButton, UIField, ButtonOff>();
    types.Add<ActivationScriptBase, ActivationScript, StateEventSender, HidePanelControl>();
    types.Add<Indicator, AnimatedIndicator, IndicatorModuleUpgrade, MoneyIcon, MoneyUpdater>();
    types.Add<UniAligner, HorizontalLayout, VerticalLayout, VerticalExpander>();
    types.Add<VerticalPanel, ScrollableVerticalPanel, PanelButton>();
    types.Add<TweenAlpha, TweenBlink, TweenScale, TweenShake, ScaleTween>();
    types.Add<ProgressBar, DeltaProgressBar, ProgressBarQuantized>();
    types.Add<PriceRenderer, PriceRendererEx, OldPriceRenderer, DiscountRenderer>();
    types.Add<SpriteFromRes, SpriteHelper, StretchImageByText>();
    types.Add<WaitingIndicatorBase, WaitingIndicatorZU, WaitingIndicatorCommon, WaitingIndicatorWrapper>();
}

} // namespace game
