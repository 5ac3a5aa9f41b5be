/*
 * Keeps the count of unread support answers on the button current and opens the support page on a
 * tap. The count is read afresh from the profile at creation and after each of two events.
 */
#include "game/hangar/account/SupportButton.h"

#include "engine/ui2d/Ui2dItem.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/indicators/Indicator.h"

namespace game {

using namespace engine;

void SupportButton::OnCreated() {
    for (const EventId id : {EventId::AfterHangarInit, EventId::ProfileInfoLoadedFromServer}) {
        Dispatcher::Subscribe(id, On<&SupportButton::ApplyUnreadMessages>(this));
    }
    if (Ui2dItem* item = Object().Get<Ui2dItem>()) item->OnClick.Add(On<&SupportButton::OnClick>());
    ApplyUnreadMessages(); // on a page, it is created when that is first shown
}

void SupportButton::ApplyUnreadMessages() {
    const int count = *ProfileInfo::unreadMessages;
    // A count of 3 is shown as "3"; zero or less gives an empty text instead of a figure.
    unreadIndicator->SetValue(count > 0 ? std::to_string(count) : "");
}

void SupportButton::OnClick() { Http::Manager::OpenURL(Http::Manager::ROUTE_SUPPORT); }

} // namespace game
