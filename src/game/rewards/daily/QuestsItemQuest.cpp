/*
 * Draws one daily task from a boxed quest and passes its claim on to the page. Initialize stores
 * the quest and UpdateElements derives the look from it, in three cases: open, paid, and expired
 * without being paid. A click hands the slot and this item's own button to
 * QuestsPage::ReceiveReward, which switches that button.
 */
#include "game/rewards/daily/QuestsItemQuest.h"

#include "engine/text/FormatText.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/json/ParamDict.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/rewards/daily/QuestsModel.h"
#include "game/rewards/daily/QuestsPage.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

using namespace engine;

void QuestsItemQuest::Initialize(const Value& data, const ParamDict&) {
    quest = data.TryGet<BQ::Models::Quest>();
    // Saved only once: UpdateElements may paint the filler with fillerRecivedColor, and a second
    // Initialize would then take that for the original.
    if (!fillerOriginalColor) fillerOriginalColor = progressBarFiller->color;
    btnReceiveReward->SetActivated(false);
    UpdateElements();
}

Vector2 QuestsItemQuest::GetSize() const { return Vector2(layout->upperRight - layout->lowerLeft); }

void QuestsItemQuest::UpdateElements() {
    if (!quest) return;
    info->SetText(
        Localizer::GetText("qst" + NameOf(quest->Action), FormatText("{0}/{1}", quest->Progress, quest->Amount)));
    if (quest->Reward) {
        // Neither price stands in for the other: if the chosen one is absent, the label keeps what
        // it showed before.
        const std::optional<Price>& price = ProfileInfo::IsPlayerVIP() ? quest->Reward->VIP : quest->Reward->Base;
        if (price) reward->SetPrice(*price);
    }
    // The bar gets a fraction: 3 of 4 gives 0.75. An amount of 0 would divide by zero, so the bar
    // is then left alone.
    if (quest->Amount > 0) progressBar->SetPercentage(quest->Progress / static_cast<float>(quest->Amount));

    const bool isPaid = quest->IsRewardReceived, isOpen = !isPaid && !quest->IsExpired();
    const Color color = isOpen ? activeQuestColor : inactiveQuestColor;
    btnReceiveReward->Object().SetActive(isOpen);
    btnReceiveReward->SetActivated(quest->IsClaimable());
    btnWasReceivedReward->SetActive(isPaid);
    if (isOpen || isPaid) progressBarBorder->color.a = color.a;
    progressBarFiller->color = isPaid ? fillerRecivedColor : *fillerOriginalColor;
    info->color = amount->color = color;
    bg->color.a = color.a;
    // Has to come after amount gets its full colour above, which would undo the zero alpha that
    // hides the coins and amount of a paid task.
    sprCoins->color.a = amount->color.a = isPaid ? 0 : color.a;
}

void QuestsItemQuest::OnClick() {
    if (quest) QuestsPage::ReceiveReward(quest->SlotId, *btnReceiveReward);
}

} // namespace game
