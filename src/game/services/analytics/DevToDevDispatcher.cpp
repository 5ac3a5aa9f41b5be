#include "game/services/analytics/DevToDevDispatcher.h"

#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/tutorial/BattleLessons.h"

namespace game {

using namespace engine;

namespace {

constexpr EventId STEP_EVENTS[] = {EventId::TutorialIndexChanged, EventId::BattleLessonAccomplished, EventId::BattleEnd,
                                   EventId::MainTankAppeared};

void ReportStep(BegginerStep step) { DTDShortSender::BegginerStep(step); }

void ReportLesson(BattleLessons lesson) {
    if (lesson == BattleLessons::move) ReportStep(BegginerStep::Move);
    if (lesson == BattleLessons::turret) ReportStep(BegginerStep::Rotation);
    if (lesson == BattleLessons::pickUpBonus) ReportStep(BegginerStep::Bonus);
    if (lesson == BattleLessons::fire) ReportStep(BegginerStep::Shoot);
}

void ReportBattleStart() {
    using enum BegginerStep;
    const BegginerStep onMap = ProfileInfo::Level() < 2 ? FirstBattleStart : SecondBattleStart;
    ReportStep(ProfileInfo::IsBattleTutorial() ? BattleTutorialStart : onMap);
}

void ReportBattleEnd(BattleController::EndBattleCause cause) {
    using enum BegginerStep;
    using Cause = BattleController::EndBattleCause;
    const bool isSecond = ProfileInfo::Level() > 1;
    if (cause == Cause::Timeouted) ReportStep(isSecond ? SecondBattleEndCorrect : FirstBattleEndCorrect);
    if (cause == Cause::Inactivity || cause == Cause::ApplicationPaused) {
        ReportStep(isSecond ? SecondBattleEndNotCorrect : FirstBattleEndNotCorrect);
    }
    if (cause == Cause::SkippingTutorial) return ReportStep(TutorialSkipButton);
    ReportStep(cause == Cause::FinishedTutorial ? TutorialCompleted : OtherExit);
}

} // namespace

void DevToDevDispatcher::OnCreated() {
    for (const EventId id : STEP_EVENTS) Dispatcher::Subscribe(id, On<&DevToDevDispatcher::OnEvent>(this));
}

void DevToDevDispatcher::OnEvent(EventId id, const EventInfo* info) {
    if (id == EventId::MainTankAppeared) return ReportBattleStart();
    const int number = As<EventInfo_I>(info).int1;
    if (id == EventId::BattleEnd) return ReportBattleEnd(static_cast<BattleController::EndBattleCause>(number));
    if (id == EventId::BattleLessonAccomplished) return ReportLesson(static_cast<BattleLessons>(number));
    if (number == static_cast<int>(Tutorials::buyCamouflage)) ReportStep(BegginerStep::PatternBuy);
}

} // namespace game
