/*
 * Shows one day of the bonus ladder. Initialize takes the day's data and draws it; UpdateElements
 * redraws from that data and ends in ShowState, which compares the day with the player's place in
 * ProfileInfo and switches the matching group of objects on.
 */
#include "game/rewards/daily/DailyBonusItem.h"

#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/json/ParamDict.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/rewards/BgChanger.h"
#include "game/rewards/DailyBonusInfo.h"
#include "game/rewards/EntityPicture.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

void DailyBonusItem::Initialize(const Value& info, const ParamDict&) {
    data = info.TryGet<std::shared_ptr<DailyBonusInfo>>().value();
    // Two digits: day 3 becomes "day_03".
    Object().name = fmt::format("day_{:02}", data->day);
    UpdateElements();
}

// Counts from 0, and is -1 until Initialize has given the item its day.
int DailyBonusItem::DayIndex() const { return data ? data->day - 1 : -1; }

Vector2 DailyBonusItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

void DailyBonusItem::UpdateElements() {
    // ShowState relies on this check, as it reads the day without one of its own.
    if (!data) return;
    const Brimvale::Entity& entity = data->entity;
    if (bgChanger) bgChanger->SetBg(entity.bgType);
    HelpTools::SetTextToAllLabelsInCollection(dayNumLabels, std::to_string(data->day));
    lblCount->SetText(entity.Text());
    const bool isMoney = entity.type == Brimvale::EntityTypes::money;
    currencySprite->Object().SetActive(isMoney);
    if (isMoney) currencySprite->SetSprite(entity.price.SpriteName());
    ShowEntityPicture(*sprite, entity, useConsumableSpriteWithFrame, Vector2(sprite->dimensions),
                      useManualDimensionsSprite);
    ShowState();
}

void DailyBonusItem::ShowState() {
    const int today = *ProfileInfo::dailyBonusDay;
    // Missed days are taken off the ladder's end: with 30 days and 2 missed, indices 28 and 29,
    // that is days 29 and 30, count as missed, wherever today stands.
    const bool isMissed = DayIndex() >= std::ssize(*GameData::dailyBonusInfos) - *ProfileInfo::dailyBonusMissed;
    const struct {
        bool holds;
        ActivatedUpDownButton* group;
        bool isSpecial;
    } states[] = {
        {isMissed, objectsToActivateInMissedDays.Get(), specialActivator_missedDay},
        {!isMissed && data->day == today, objectsToActivateForCurrentDay.Get(), specialActivator_curDay},
        {!isMissed && data->day < today, objectsToChangeAlphaWhenDayPassed.Get(), specialActivator_passedDay},
        {!isMissed && data->day > today, objectsToActivateInFutureDays.Get(), specialActivator_futureDay},
    };
    for (const auto& state : states) {
        if (state.group) state.group->SetActivated(false); // first: groups may share objects
    }
    // Just one state holds, as a missed day is kept out of the other three and those cover below,
    // equal and above; so specialActivator is set once.
    for (const auto& [holds, group, isSpecial] : states) {
        if (holds && group) group->SetActivated(true);
        if (holds && specialActivator) specialActivator->SetActivated(isSpecial);
    }
    if (takenToday) takenToday->SetActive(!isMissed && data->day == today && !*ProfileInfo::dailyBonusIsAvailable);
}

} // namespace game
