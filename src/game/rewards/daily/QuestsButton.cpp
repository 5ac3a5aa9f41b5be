/*
 * Mirrors the badge number of the daily tasks on the hangar's button and opens their page on a
 * click.
 */
#include "game/rewards/daily/QuestsButton.h"

#include "engine/ui2d/Ui2dItem.h"
#include "game/audio/VoiceEventKey.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/daily/QuestsPage.h"
#include "game/ui/indicators/Indicator.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

void QuestsButton::OnCreated() {
    QuestsPage::BadgeNumberUpdated->Add(On<&QuestsButton::ShowBadge>(this));
    // The event reports only later changes, so a number counted before this button existed has to
    // come from the cache.
    ShowBadge(*QuestsPage::CachedBadgeNumber);
    if (auto* item = Object().Get<Ui2dItem>()) item->OnClick.Add(On<&QuestsButton::OnClick>(this));
}

void QuestsButton::ShowBadge(int number) { questsIndicator->SetValue(number >= 1 ? std::to_string(number) : ""); }

void QuestsButton::OnClick() {
    // A swipe of the panel must not open the page.
    if (RightPanel::IsSwiping()) return;
    GUIPager::SetActivePage(QuestsPage::PAGE_NAME, true, static_cast<int>(VoiceEventKey::CurrentQuests));
}

} // namespace game
