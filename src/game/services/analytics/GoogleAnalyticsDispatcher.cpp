#include "game/services/analytics/GoogleAnalyticsDispatcher.h"

#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GameManager.h"
#include "game/core/EnumExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/catalogue/Entity.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/HttpManager.h"
#include "game/services/ads/RewardedVideoController.h"
#include "game/services/analytics/DTDHelpTools.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/tutorial/battle/BattleTutorial.h"

namespace game {

using namespace engine;

namespace {
namespace reports {

using GAEvent::Action;
using GAEvent::Category;
using GAEvent::Label;
using GAEvent::Subject;

constexpr Category VIP_CHAIN = Category::VIPAccountBoughtAfterVIPConsumableClicked;

constexpr EventId EVENTS[] = {
    EventId::TutorialIndexChanged, EventId::BattleLessonAccomplished,
    EventId::PlayerFled,           EventId::BattleEnd,
    EventId::TroubleDisconnect,    EventId::NetworkDisconnectWithCause,
    EventId::ProfileServerChoosed, EventId::RewardedVideoClicked,
    EventId::ConsumableUsed,       EventId::ConsumableBought,
    EventId::VipConsumableClicked, EventId::VipAccountPurchased,
    EventId::DailyBonusTaken,      EventId::FortuneWheelRolled,
    EventId::ConsumableKitBought,
};

CustomEventHitBuilder Hit(Category category, Action action) {
    return CustomEventHitBuilder().SetParameter(category).SetParameter(action);
}

template <class Id>
CustomEventHitBuilder Hit(Category category, Subject action, const Id& id) {
    return CustomEventHitBuilder().SetParameter(category).SetParameter<Action>().SetSubject(action, id);
}

/// The player's level is the label.
void Send(CustomEventHitBuilder hit) {
    GoogleAnalyticsWrapper::LogEvent(hit.SetParameter<Label>().SetSubject(Subject::PlayerLevel, ProfileInfo::Level()));
}

/// The player's level is the value.
template <class Id>
void Send(CustomEventHitBuilder hit, Subject label, const Id& id) {
    GoogleAnalyticsWrapper::LogEvent(hit.SetParameter<Label>().SetSubject(label, id).SetValue(ProfileInfo::Level()));
}

template <class E>
std::string Friendly(int number) {
    return EnumExtensions::ToFriendlyString(static_cast<E>(number));
}

void Lesson(Action action, int lesson) {
    Send(Hit(Category::BattleLessons, action), Subject::BattleLesson, Friendly<BattleLessons>(lesson));
}

void LeftBattle(Action action) {
    Send(Hit(Category::LeaveBattle, action));
    if (BattleTutorial::HasInstance() && !BattleTutorial::IsCompleted()) {
        Lesson(action, static_cast<int>(BattleTutorial::CurrentBattleLesson()));
    }
}

Action WayOfLeaving(int cause) {
    using Cause = BattleController::EndBattleCause;
    switch (static_cast<Cause>(cause)) {
        case Cause::Timeouted: return Action::LeftBattleTimeouted;
        case Cause::Inactivity: return Action::LeftBattleInactive;
        case Cause::ApplicationPaused: return Action::LeftBattlePaused;
        case Cause::AlreadyInBattle: return Action::LeftBattleForSecondEnter;
        case Cause::FinishedTutorial:
        case Cause::SkippingTutorial: return Action::LeftBattleCompletedTutorial;
        default: return Action::LeftBattleUnknownCause; // also `Manually`, which `PlayerFled` reports
    }
}

void ConsumableUsed(const EventInfo_II& use) {
    if (use.int1 != BattleController::MyPlayerId()) return;
    const CustomEventHitBuilder hit = Hit(Category::ConsumableUsage, Subject::ConsumableID, use.int2);
    Send(hit, Subject::GameMode, GameData::Mode());
    Send(hit, Subject::MapName, GameManager::CurrentMap());
}

Price PriceOf(const ConsumableInfo& item) { return item.price; }
Price PriceOf(const ConsumableKitInfo& kit) { return kit.GetPrice().value_or(Price()); }

template <class Catalogue>
void Bought(Category category, Subject kind, int id, const Catalogue& catalogue) {
    const auto entry = catalogue.find(id);
    if (entry == catalogue.end()) return Log::Error("{}: {} is not in the catalogue", NameOf(category), id);
    const Price price = PriceOf(*entry->second);
    DTDHelpTools::InAppPurchase(std::to_string(id), NameOf(category), 1, price.value, NameOf(price.currency));
    Send(Hit(category, kind, id));
}

void OnEvent(EventId id, const EventInfo* info) {
    const auto number = [info] { return As<EventInfo_I>(info).int1; };
    switch (id) {
        case EventId::TutorialIndexChanged: // names the next tutorial
            return Send(Hit(Category::Tutorials, Action::Completed), Subject::Tutorial, Friendly<Tutorials>(number()));
        case EventId::BattleLessonAccomplished: return Lesson(Action::Completed, number());
        case EventId::PlayerFled: return LeftBattle(Action::LeftBattleManually);
        case EventId::BattleEnd: return LeftBattle(WayOfLeaving(number()));
        case EventId::TroubleDisconnect: return Send(Hit(Category::LeaveBattle, Action::LeftBattleDisconnected));
        case EventId::NetworkDisconnectWithCause:
            return Send(Hit(Category::NetworkDisconnect, Subject::NetworkDisconnectCause, As<EventInfo_S>(info).str1));
        case EventId::ProfileServerChoosed:
            return Send(Hit(Category::ChooseServer, Subject::Region, Http::Manager::CurrentRegion()));
        case EventId::RewardedVideoClicked:
            return Send(Hit(Category::RewardedVideo, Action::Clicked), Subject::State,
                        Friendly<RewardedVideoController::State>(number()));
        case EventId::ConsumableUsed: return ConsumableUsed(As<EventInfo_II>(info));
        case EventId::ConsumableBought:
            return Bought(Category::ConsumableBuying, Subject::ConsumableID, number(), *GameData::consumableInfos);
        case EventId::ConsumableKitBought:
            return Bought(Category::ConsumableKitBuying, Subject::KitID, number(), *GameData::consumableKitInfos);
        case EventId::VipConsumableClicked:
            return Send(Hit(Category::VIPConsumableClicked, Subject::ConsumableID, number()));
        case EventId::VipAccountPurchased:
            Send(Hit(Category::VIPAccountBuying, Action::Bought));
            return GoogleAnalyticsDispatcher::TryFinalizeEventChain(VIP_CHAIN);
        case EventId::DailyBonusTaken: return Send(Hit(Category::DailyBonus, Action::Taken), Subject::Day, number());
        case EventId::FortuneWheelRolled:
            return Send(Hit(Category::FortuneWheel, Action::Rolled), Subject::Reward,
                        static_cast<Brimvale::EntityTypes>(number()));
        default: return;
    }
}

void OnEventChainCompleted(const GoogleAnalyticsDispatcher::EventChain& chain) {
    if (chain.key.name != NameOf(VIP_CHAIN) || chain.args.empty()) return;
    Send(Hit(VIP_CHAIN, Subject::ConsumableID, chain.args.front().AsInt()));
}

void OnPageChanged(const std::string& fromPage, const std::string& /*toPage*/) {
    if (fromPage == "Bank" && !ProfileInfo::IsPlayerVIP()) GoogleAnalyticsDispatcher::BreakEventChain(VIP_CHAIN);
}

} // namespace reports
} // namespace

void GoogleAnalyticsDispatcher::OnCreated() {
    for (const EventId id : reports::EVENTS) Dispatcher::Subscribe(id, On<&reports::OnEvent>());
    EventChainCompleted->Add(On<&reports::OnEventChainCompleted>());
    GUIPager::OnPageChange->Add(On<&reports::OnPageChanged>());
}

void GoogleAnalyticsDispatcher::OnDestroyed() {
    for (const EventId id : reports::EVENTS) Dispatcher::Unsubscribe(id, On<&reports::OnEvent>());
    EventChainCompleted->Remove(On<&reports::OnEventChainCompleted>());
    GUIPager::OnPageChange->Remove(On<&reports::OnPageChanged>());
}

void GoogleAnalyticsDispatcher::StartEventChain(const Key& eventKey, Value::List args) {
    events->try_emplace(eventKey, std::move(args));
}

void GoogleAnalyticsDispatcher::BreakEventChain(const Key& eventKey) { events->erase(eventKey); }

void GoogleAnalyticsDispatcher::TryFinalizeEventChain(const Key& eventKey) {
    const auto chain = events->find(eventKey);
    if (chain == events->end()) return;
    EventChainCompleted->Raise(EventChain{eventKey, chain->second});
    BreakEventChain(eventKey);
}

} // namespace game
