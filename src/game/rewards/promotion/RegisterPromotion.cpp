/*
 * Makes the component classes of the promotion pages known to the engine's type registry in a
 * single call. The headers of these classes only forward-declare some of the types they refer to,
 * and the includes here supply the definitions.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/rewards/promotion/BrimvaleOffersManager.h"
#include "game/rewards/promotion/FreeVehicleDetailsPage.h"
#include "game/rewards/promotion/FreeVehicleItem.h"
#include "game/rewards/promotion/GameOfferButton.h"
#include "game/rewards/promotion/MoreGamesController.h"
#include "game/ui/panels/VerticalPanel.h"
#include "game/ui/prices/MoneyIcon.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

void RegisterPromotion(engine::Types& types) {
    types.Add<BrimvaleOffersManager, FreeVehicleDetailsPage, FreeVehicleItem, GameOfferButton, MoreGamesController,
              OurGamePromoItem>();
}

} // namespace game
