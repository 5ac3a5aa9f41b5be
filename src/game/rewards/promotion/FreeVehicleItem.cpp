/*
 * Shows the free vehicle's camouflage gain on a card and opens the details page on a click.
 */
#include "game/rewards/promotion/FreeVehicleItem.h"

#include "engine/math/Numbers.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/json/ParamDict.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/promotion/FreeVehicleDetailsPage.h"

namespace game {

using namespace engine;

void FreeVehicleItem::Initialize(const Value&, const ParamDict&) {
    // Takes nothing from the arguments, as the gain is a global setting. The fraction is cut off,
    // not rounded: 12.9 reads +12%.
    lblGain->SetText(fmt::format("+{}%", Truncate(*GameData::FreeVehicleCamoGain)));
}

// The card's object must carry a box collider, since its size is the layout size too.
Vector2 FreeVehicleItem::GetSize() const { return Vector2(Object().Get<BoxCollider>()->Size()); }

void FreeVehicleItem::OnItemClickHandler() {
    // Outside a scroll area there is no swipe to mistake for a click, so the page opens at once.
    if (!ScrollableArea() || !ScrollableArea()->IsSwiping())
        GUIPager::SetActivePage(FreeVehicleDetailsPage::PAGE_NAME, false);
}

} // namespace game
