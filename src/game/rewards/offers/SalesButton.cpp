/*
 * Keeps a hangar button for the running sale and removes it once the sale is over. Creation picks
 * one of two looks: the Black Friday sprite, or a countdown that each timer tick rewrites and
 * whose end time destroys the button. A click leads to the offers page, which also supplies the
 * countdown's text.
 */
#include "game/rewards/offers/SalesButton.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/VoiceEventKey.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/rewards/offers/SpecialOffersPage.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

void SalesButton::OnCreated() {
    if (!SpecialOffersPage::IsSaleOpen()) return SalesEndHandler();
    sprBlackFriday->Object().SetActive(*GameData::isBlackFriday);
    if (*GameData::isBlackFriday) {
        // The layout goes with the countdown, as no tick is subscribed in this branch.
        if (remainsLayout) remainsLayout->SetActive(false);
    } else if (lblRemains) {
        BrimvaleTimer::Subscribe(*GameData::offersEndTime, On<&SalesButton::SalesEndHandler>(this));
        Dispatcher::Subscribe(EventId::TimerTick, On<&SalesButton::OnTimerTick>(this));
        // Fills the label at once, so it doesn't wait for the first tick.
        OnTimerTick();
    }
    if (auto* item = Object().Get<Ui2dItem>()) item->OnClick.Add(On<&SalesButton::Clicked>(this));
}

void SalesButton::OnDestroyed() { BrimvaleTimer::Unsubscribe(On<&SalesButton::SalesEndHandler>(this)); }

void SalesButton::OnTimerTick() {
    // Before the texts are loaded the label stays as it is, and a later tick fills it.
    if (!Localizer::Loaded()) return;
    lblRemains->SetText(SpecialOffersPage::TimeLeftText());
    if (lblRemainsAligner) lblRemainsAligner->Align();
}

void SalesButton::Clicked() {
    // A swipe of the right panel that touches the button must not open the page.
    if (!RightPanel::IsSwiping()) SpecialOffersPage::Open(static_cast<int>(VoiceEventKey::OffersEnter));
}

void SalesButton::SalesEndHandler() {
    Object().SetActive(false);
    Destroy(Object());
}

} // namespace game
