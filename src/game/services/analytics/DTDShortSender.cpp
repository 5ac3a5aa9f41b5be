#include "game/services/analytics/DTDShortSender.h"

#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "engine/storage/Prefs.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/data/GraphicsLevel.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/settings/Settings.h"
#include "game/services/analytics/ConnectionStatManager.h"
#include "game/services/analytics/DTDHelpTools.h"

namespace game {

using namespace engine;

namespace {

/// With the circumstances of the running battle.
void SendBattleEvent(const char* name, Value::Table parameters) {
    parameters["Map"] = NameOf(GameManager::CurrentMap());
    parameters["ClientRole"] = Rooms::IsMaster() ? "Master" : "NoMaster";
    parameters["GraphicsLevel"] = NameOf(Settings::GraphicsLevel());
    DTDHelpTools::SendEvent(name, std::move(parameters));
}

void SendOfferEvent(const char* name, const std::string& title) {
    DTDHelpTools::SendEvent(name, {{"SpecialMarketOffersName", title}});
}

const char* VipStatus() { return ProfileInfo::IsPlayerVIP() ? "Vip" : "NotVip"; }

} // namespace

bool CheckRecordingInMemory::CheckRecordingBegginerStepInMemory(BegginerStep step) {
    const std::string key = "BegginerSteps_" + NameOf(step);
    if (Prefs::Has(key)) return true;
    Prefs::SetInt(key, 1);
    Prefs::Flush();
    return false;
}

void DTDShortSender::BegginerStep(game::BegginerStep step) {
    if (CheckRecordingInMemory::CheckRecordingBegginerStepInMemory(step)) return;
    DTDHelpTools::SendEvent("BegginerStep", {{"Step", NameOf(step)}});
}

void DTDShortSender::LevelUp() {
    DTDHelpTools::LevelUp(ProfileInfo::Level(), {{NameOf(CurrencyType::Silver), ProfileInfo::Silver()},
                                                 {NameOf(CurrencyType::Gold), ProfileInfo::Gold()}});
}

void DTDShortSender::CurrencyEarned(CurrencyType type, int value) {
    DTDHelpTools::CurrencyAccrual(value, NameOf(type), CustomAnalytics::Accrual::Earned);
}

void DTDShortSender::CurrencyPurchased(CurrencyType type, int value) {
    DTDHelpTools::CurrencyAccrual(value, NameOf(type), CustomAnalytics::Accrual::Purchased);
}

void DTDShortSender::UserOpenPage(PageOrDirectoryName pageName) {
    DTDHelpTools::SendEvent("UserOpenPage", {{"PageName", NameOf(pageName)}});
}

void DTDShortSender::GoToBattle(MapId mapId) {
    using enum game::BegginerStep;
    const auto onMap = ProfileInfo::Level() < 2 ? GoToFirstBattleMap : GoToSecondBattleMap;
    BegginerStep(ProfileInfo::IsBattleTutorial() ? GoToBattleTutorial : onMap);
    DTDHelpTools::SendEvent(
        "GoToBattle",
        {{"Map", NameOf(mapId)}, {"VehicleId", ProfileInfo::InstalledVehicle()}, {"PlayerLvl", ProfileInfo::Level()}});
}

void DTDShortSender::FpsStat(double average, double minimal) {
    using enum game::BegginerStep;
    BegginerStep(ProfileInfo::Level() < 2 ? FirstBattleMid : SecondBattleMid);
    const auto whole = [](double rate) { return Ceil<int>(static_cast<float>(std::clamp(rate, 1.0, 1e30))); };
    SendBattleEvent("FpsStat", {{"Average", whole(average)}, {"Minimal", whole(minimal)}});
}

void DTDShortSender::ConnectionStat() {
    SendBattleEvent("ConnectionStat",
                    {{"Region", ConnectionStatManager::GetRegion()},
                     {"AveragePing", ConnectionStatManager::GetAveragePing()},
                     {"GoodConnectionPercentX100", ConnectionStatManager::GetGoodConnectionPercentX100()},
                     {"NormalConnectionPercentX100", ConnectionStatManager::GetNormalConnectionPercentX100()},
                     {"BadConnectionPercentX100", ConnectionStatManager::GetBadConnectionPercentX100()},
                     {"CriticalConnectionPercentX100", ConnectionStatManager::GetCriticalConnectionPercentX100()}});
}

void DTDShortSender::AfterBattleStatistic() {
    using enum game::BegginerStep;
    BegginerStep(BattleStatisticsManager::BattlesCount() < 2 ? HangarAfterFirstBattle : HangarAfterSecondBattle);
}

void DTDShortSender::CircleFortune(int fortuneCount, int session) {
    DTDHelpTools::SendEvent("CircleFortune", {{"CountRewardOnDay", std::to_string(fortuneCount)},
                                              {"CountRewardOnSession", std::to_string(session)}});
}

void DTDShortSender::StartSpecialMarketOffersPage(const std::string& title) {
    SendOfferEvent("StartSpecialMarketOffersPage", title);
}
void DTDShortSender::ShowSpecialMarketOffersPage(const std::string& title) {
    SendOfferEvent("ShowSpecialMarketOffersPage", title);
}
void DTDShortSender::ClickBuySpecialMarketOffersPage(const std::string& title) {
    SendOfferEvent("ClickBuySpecialMarketOffersPage", title);
}
void DTDShortSender::ClickNotificationSpecialMarketOffers(const std::string& title) {
    SendOfferEvent("ClickNotificationSpecialMarketOffers", title);
}

void DTDShortSender::UserSawNewQuest(const std::string& questAction, int amount) {
    DTDHelpTools::SendEvent("UserSawNewQuest",
                            {{"Action", questAction}, {"PlayerLvl", ProfileInfo::Level()}, {"Amount", amount}});
}

void DTDShortSender::RewardForQuestReceived(const std::string& questAction, int questsLeft, int amount) {
    DTDHelpTools::SendEvent("RewardForQuestReceived", {{"Action", questAction},
                                                       {"PlayerLvl", ProfileInfo::Level()},
                                                       {"VipStatus", VipStatus()},
                                                       {"QuestsLeft", questsLeft},
                                                       {"Amount", amount}});
}

void DTDShortSender::RewardForQuestStreakReceived() {
    DTDHelpTools::SendEvent("RewardForQuestStreakReceived",
                            {{"PlayerLvl", ProfileInfo::Level()}, {"VipStatus", VipStatus()}});
}

} // namespace game
