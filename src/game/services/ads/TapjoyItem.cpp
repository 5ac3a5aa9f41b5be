/*
 * Gives the bank's list a size and an id for the card, and opens the offer wall on a click.
 */
#include "game/services/ads/TapjoyItem.h"

#include "engine/physics/BoxCollider.h"
#include "engine/ports/OfferWall.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/services/ads/TapjoyHangar.h"

namespace game {

using namespace engine;

Vector2 TapjoyItem::GetSize() const {
    const auto* box = Object().Get<BoxCollider>();
    return box ? Vector2(box->Size()) : Vector2(0);
}

std::string TapjoyItem::GetUniqId() const { return Object().name; }

void TapjoyItem::OnItemClickHandler() {
    // A click made while the list is swiped is dropped. The readiness check also ensures the
    // instance and placement that the next line uses.
    if ((ScrollableArea() && ScrollableArea()->IsSwiping()) || !TapjoyHangar::IsTapjoyInitialized()) return;
    OfferWall::Current().ShowContent(TapjoyHangar::Instance()->BankPlacement.value());
}

} // namespace game
