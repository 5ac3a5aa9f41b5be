/*
 * Drives the wheel of fortune: the roll, the award and the lock while no spin can be made. The OK
 * button moves the page from Stop to Rotate, which sends the roll, and then to Deceleration; when
 * the wheel has halted, SetState returns to Stop and opens the award tab if an award is due.
 * Taking the award sends the other request and leads back to the wheel's tab. Both requests share
 * isWaitingServerAnswer, and neither starts while it is set.
 */
#include "game/rewards/daily/FortunePage.h"

#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/events/EventInfo.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/SessionsCounter.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/HttpResponse.h"
#include "game/rewards/DailyBonusInfo.h"
#include "game/rewards/EntityPicture.h"
#include "game/rewards/daily/FortunePageMultiFuncButton.h"
#include "game/rewards/daily/RoulettItem.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/panels/Factory.h"

namespace game {

using namespace engine;

namespace {

int WheelParameter(const char* name) {
    return CollectionExtensions::GetValueOrDefault(*ProfileInfo::roulettParams, name);
}

} // namespace

int FortunePage::AttemptsLeft() { return WheelParameter("attempts"); }
int FortunePage::Sector() { return WheelParameter("sector"); }
int FortunePage::TimeToNextAttempt() {
    // The parameter is a second of the game's clock, not a span. Rounding up keeps the count at 1
    // until the moment is reached: 0.3 seconds left gives 1.
    return Ceil(ClockSecond(WheelParameter("timeout")) - GameData::CurrentTimeStamp());
}

int FortunePage::CurAttempt() {
    const int all = std::max(*GameData::roulettAttemptsCount, 0);
    // Number of the attempt at hand, from 1: of 3 attempts, 3 left gives 1 and 1 left gives 3;
    // with none left the sum is 4 and is held at 3. The 1.0 makes the sum a double, so that the
    // subtraction cannot overflow an int.
    return std::clamp(Truncate(1.0 + all - AttemptsLeft()), 0, all);
}

void FortunePage::Create() {
    ClaimInstance();
    roulettLockTime->SetText("");
    RotateRoulett(0, false);
    // Kept before an award is first shown, because OnTabChanged hands this same size to
    // ShowEntityPicture each time.
    awardSpriteInitialSize = awardWindowSprite->dimensions;
    roulettLock->Object().SetActive(true);
    for (const EventId id : {EventId::TimerTick, EventId::ProfileInfoLoadedFromServer}) {
        Dispatcher::Subscribe(id, On<&FortunePage::UpdateElements>(this));
    }
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&FortunePage::UpdateSectors>(this));
    Dispatcher::Subscribe(EventId::ShopManagerItemsLoaded, On<&FortunePage::OnOptionsChanged>(this));
}

void FortunePage::Init() {
    // Until the tutorial is done no sectors are built here, so TargetItem may find none and its
    // callers test for that.
    if (!ProfileInfo::IsBattleTutorialCompleted()) return;
    Value::List sectors;
    for (const auto& sector : *GameData::roulettItems) sectors.push_back(Value::Box(sector));
    roulettFactory->CreateAll(sectors, {}, true);
}

void FortunePage::OnOptionsChanged() {
    Init();
    if (IsActive()) OnTabChanged();
}

void FortunePage::UpdateSectors() {
    for (const Ref<IItem>& sector : roulettFactory->Items()) sector->UpdateElements();
}

void FortunePage::Show() {
    SetState(RoulettState::Stop);
    UpdateElements();
    SelectTab(IsAwardObtained() ? Tab::Roulett : Tab::Award);
}

Ref<RoulettItem> FortunePage::TargetItem() const {
    return dynamic_cast<RoulettItem*>(roulettFactory->GetItemByUniqId(std::to_string(Sector())).Get());
}

void FortunePage::SetState(RoulettState newState) {
    // The old state is needed further down, where a stop is treated as the end of a spin just when
    // it follows braking.
    const RoulettState previous = std::exchange(state, newState);
    UpdateMultiButtons();
    multiButtonRootObject->SetActive(state != RoulettState::Deceleration);
    needStartAcceleration = state == RoulettState::Deceleration;
    if (state == RoulettState::Rotate) {
        delayBeforeAwardTimer = 0;
        GenerateRandomMaxVelocity();
        SpinTheRoulett();
    } else if (state == RoulettState::Stop && previous == RoulettState::Deceleration) {
        // Sets the wheel straight to the target's angle, which removes what the frame steps left
        // over; the minus undoes the one in RotateRoulett.
        if (const Ref<RoulettItem> target = TargetItem()) RotateRoulett(-target->AngleOffset(), false);
        if (!IsAwardObtained()) SelectTab(Tab::Award);
        UpdateElements();
    }
}

void FortunePage::UpdateMultiButtons() {
    for (const auto& button : multiButtons) button->SetCurrentFortunePageState(state, CanSpinTheRoulett());
}

void FortunePage::UpdateElements() {
    // While the wheel moves, the counter and the lock keep their look; SetState calls this again
    // when braking has ended.
    if (!IsActive() || state != RoulettState::Stop) return;
    UpdateMultiButtons();
    const bool isOver = IsAllAttemptsUsed();
    lblUseNumber->SetText(isOver ? "" : fmt::format("{} / {}", CurAttempt(), *GameData::roulettAttemptsCount));
    roulettLock->SetActivated(!CanSpinTheRoulett());
    if (!roulettLock->Activated()) return;
    roulettLockText->SetText(Localizer::GetText(isOver ? "lblFortunePageAllAttemptsUsed" : "lblFortunePageLockedText"));
    roulettLockTime->SetText(isOver ? "" : Clock::GetTimerString(TimeToNextAttempt(), false));
}

void FortunePage::SelectTab(Tab tab) {
    // The group tells only of a change; the same tab may have another award to show.
    tabs->selectedIndex == static_cast<int>(tab) ? OnTabChanged() : tabs->SetSelectedIndex(static_cast<int>(tab));
}

void FortunePage::OnTabChanged() {
    for (std::size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(static_cast<int>(i) == tabs->selectedIndex);
    if (tabs->selectedIndex != static_cast<int>(Tab::Award) || IsAwardObtained()) return;
    btnTakeAward->SetActivated(true);
    const Ref<RoulettItem> target = TargetItem();
    if (!target) return;
    const Brimvale::Entity& entity = target->Data()->entity;
    ShowEntityPicture(*awardWindowSprite, entity, target->useConsumableSpriteWithFrame, awardSpriteInitialSize);
    awardWindowText->SetText("x" + entity.Text());
    awardWindowDesc->SetText(entity.GetDescription());
}

void FortunePage::OnClick(Ui2dItem& item) {
    if (item.Object().name == "btnOk") OnButtonOkClick();
    if (item.Object().name == "btnTakeRoulettAward") TakeAward();
}

void FortunePage::OnButtonOkClick() {
    // Comes before the lock test, which would otherwise swallow the click: with no spin to make,
    // OK leaves the page.
    if (state == RoulettState::Stop && !CanSpinTheRoulett()) return GUIPager::Back();
    if (roulettLock->Activated() || tabs->selectedIndex != static_cast<int>(Tab::Roulett)) return;
    // One button starts and stops: the first press spins, the next brakes, and during braking a
    // press does nothing.
    if (state == RoulettState::Rotate) {
        SetState(RoulettState::Deceleration);
    } else if (state == RoulettState::Stop) {
        SetState(RoulettState::Rotate);
    }
}

void FortunePage::Post(const char* path, void (FortunePage::*answered)(bool)) {
    isWaitingServerAnswer = true;
    const auto answer = [this, answered](bool isDone, const Http::Response&) {
        // Cleared before the handler runs, so that what it starts finds no request in flight.
        isWaitingServerAnswer = false;
        (this->*answered)(isDone);
    };
    Http::Manager::Send(path, {{"terms", GameData::Terms({"WheelOfFortune/sectors"})}}, With(this, answer));
}

void FortunePage::SpinTheRoulett() {
    if (!isWaitingServerAnswer) Post("/gamble/wheel/roll", &FortunePage::OnRolled);
}

void FortunePage::OnRolled(bool isDone) {
    // The wheel was set turning before the answer, so a failed roll has to put it back to zero and
    // halt it.
    if (!isDone) {
        RotateRoulett(0, false);
        SetState(RoulettState::Stop);
    } else if (const Ref<RoulettItem> target = TargetItem()) {
        Dispatcher::Send(EventId::FortuneWheelRolled, EventInfo_I(static_cast<int>(target->Data()->entity.type)));
    }
}

void FortunePage::TakeAward() {
    if (isWaitingServerAnswer) return;
    // Off until OnAwardTaken switches it on again, which it does after a failure too, so that the
    // request can be repeated.
    btnTakeAward->SetActivated(false);
    // Reports the spins used, 2 when 1 of 3 is left, and does so before the server has answered.
    DTDShortSender::CircleFortune(*GameData::roulettAttemptsCount - AttemptsLeft(), SessionsCounter::DailySessions());
    Post("/gamble/wheel/reward", &FortunePage::OnAwardTaken);
}

void FortunePage::OnAwardTaken(bool isDone) {
    btnTakeAward->SetActivated(true);
    if (!isDone) return;
    SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    SelectTab(Tab::Roulett);
}

} // namespace game
