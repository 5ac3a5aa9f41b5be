/*
 * Makes the components of the daily rewards known to the engine's type registry in a single call.
 * Component headers may leave the types of their fields forward-declared, as RoulettItem.h does
 * with BgChanger and Ui2dTextMesh, so the full definitions are included here.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/rewards/BgChanger.h"
#include "game/rewards/daily/ButtonOpenFortunePage.h"
#include "game/rewards/daily/DailyBonusItem.h"
#include "game/rewards/daily/DailyBonusPage.h"
#include "game/rewards/daily/FortunePage.h"
#include "game/rewards/daily/FortunePageMultiFuncButton.h"
#include "game/rewards/daily/QuestsButton.h"
#include "game/rewards/daily/QuestsItemQuest.h"
#include "game/rewards/daily/QuestsPage.h"
#include "game/rewards/daily/RoulettItem.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/Indicator.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/sprites/SpriteFromRes.h"
#include "game/ui/state/ActivationScriptBase.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

void RegisterDailyRewards(engine::Types& types) {
    // A new component of the daily rewards needs its header above and its place in this list.
    types.Add<ButtonOpenFortunePage, DailyBonusItem, DailyBonusPage, FortunePage, FortunePageMultiFuncButton,
              QuestsButton, QuestsItemQuest, QuestsPage, RoulettItem>();
}

} // namespace game
