/*
 * Runs the life of the hangar scene, from start-up to the work done on each timer tick.
 * `OnCreated` claims the instance and subscribes to events, `OnStarted` launches `RealStart`, and
 * that fills the shops, binds the buttons, sets `IsInitialized` and ends in `AfterBattle` or the
 * main menu. From then on `HangarTimerTick` refuels and watches for discounts, a new day and the
 * VIP hangar. `OnDestroyed` stores the time of the visit, from which the next start works out the
 * fuel gained meanwhile.
 */
#include "game/hangar/HangarController.h"

#include "engine/core/App.h"
#include "engine/device/Screen.h"
#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/rooms/Rooms.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "game/audio/AmbientSounds.h"
#include "game/audio/MusicBox.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/stats/AfterBattleStatistic.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/Loading.h"
#include "game/community/scores/FriendsManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/CacheManager.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/account/EnterNickName.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/daily/DailyBonusPage.h"
#include "game/services/ads/ThirdPartyAdsManager.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/shop/VIPManager.h"
#include "game/shop/bodykits/DecalShop.h"
#include "game/shop/bodykits/PatternShop.h"
#include "game/shop/modules/ModuleShop.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "game/social/SocialSettings.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/tutorial/hangar/Reward.h"

namespace game {

using namespace engine;

void HangarController::OnCreated() {
    if (!ui2dGuiCamera) {
        if (const SceneObject* child = Object().Child("Hangar2D")) ui2dGuiCamera = child->Get<Ui2dCamera>();
    }
    // Leaves before `ClaimInstance`, so a hangar without server data does not become the instance,
    // and `OnStarted` and `OnDestroyed` then have nothing to do for it.
    if (!*GameData::ServerDataReceived) {
        Loading::GotoLoadingScene();
        return;
    }
    ClaimInstance();
    Screen::Current().sleepTimeout = Screen::NEVER_SLEEPS;
    // The first tick refuels from this moment; left at 0, it would credit the whole corrected time
    // as fuel.
    lastTick = GameData::GetCorrectedTime();
    if (doubleExpWrapper) doubleExpWrapper->SetActive(false);

    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&HangarController::ShowUserInfo>(this));
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&HangarController::OnLanguageChange>(this));
    Dispatcher::Subscribe(EventId::VehicleSelected, On<&HangarController::OnVehicleSelected>(this));
    for (const EventId id : {EventId::VehicleInstalled, EventId::ModuleBought, EventId::ModuleReceived}) {
        Dispatcher::Subscribe(id, On<&HangarController::UpdateBtnArmoryDeliverArrow>(this));
    }
    Dispatcher::Subscribe(EventId::PageChanged, On<&HangarController::OnPageChanged>(this));
    if (Rooms::State() != RoomState::Disconnected) Rooms::Disconnect();
}

void HangarController::OnStarted() {
    if (IsInstance()) StartTask(StartWithSound());
}

// Sound waits for the end of `RealStart`, whichever of its exits is taken.
Task<> HangarController::StartWithSound() {
    const auto start = StartTask(RealStart());
    co_yield Until(start);
    AmbientSounds::Play();
    MusicBox::Play();
}

// A copy that is not the instance must leave the shared visit time and network targets alone.
void HangarController::OnDestroyed() {
    if (!IsInstance()) return;
    // Without a reliable time the last visit is kept, since a wrong one would distort the
    // refuelling at the next start. `FirstEnter()` then stays as it is too.
    if (!*GameData::timeGettingError) {
        *ProfileInfo::lastVisit = GameData::CurrentTimeStamp();
        *firstHangarEnter = false;
    }
    BattleConnectManager::ClearNetworkMessageTargets();
    ReleaseInstance();
}

Camera* HangarController::GuiCamera() const { return ui2dGuiCamera ? &ui2dGuiCamera->EngineCamera() : nullptr; }

// The order matters: refuelling precedes the ticks, the shops are filled before the buttons work,
// and `IsInitialized` is set before `AfterHangarInit` is sent. The profile is shown twice, at once
// and again after the defaults and the fuel may have changed it.
Task<> HangarController::RealStart() {
    Log::Info("HangarController.RealStart()");
    ShowUserInfo();
    Dispatcher::Send(EventId::AfterLocalizationLoad, EventInfo_SimpleEvent());
    co_yield NextFrame;
    co_yield NextFrame;

    if (FirstEnter()) {
        GUIPager::ToMainMenu();
        // No installed vehicle and no silver together are taken for an empty profile.
        if (ProfileInfo::InstalledVehicle() == 0 && ProfileInfo::Silver() == 0) ProfileInfo::LoadDefaults();
        // The time is sent in whole milliseconds: 8.25 seconds become 8250.
        GoogleAnalyticsWrapper::LogTiming({"Loading", "", "", Nearest<std::int64_t>(Time::RealNow() * 1000)});
        // A required update ends the start-up here. `IsInitialized` stays false, no button is
        // bound and no tick arrives, so the hangar cannot be used.
        if (*ProfileInfo::ImportantUpdate) {
            Dispatcher::Send(EventId::GameUpdateRequired);
            co_yield RealSeconds(1);
            BrimvaleSplashScreen::SetActive(false);
            BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
            co_return;
        }
    }
    // Counts from the `lastVisit` that the previous hangar stored; the time since `OnCreated` is
    // left to `RefuelSinceLastTick`.
    RefuelForTimeAway();
    for (Shop* shop : std::initializer_list<Shop*>{VehicleShop::Instance(), PatternShop::Instance(),
                                                   DecalShop::Instance(), ModuleShop::Instance()}) {
        if (shop) shop->FillPanel();
    }
    ChooseGameMode();
    Dispatcher::Subscribe(EventId::TimerTick, On<&HangarController::HangarTimerTick>(this));
    ListenButtons();
    ShowUserInfo();
    UpdateBtnArmoryDeliverArrow();

    // Set before the event so that its listeners already find `IsReady()` true. It also allows
    // `CheckForVipHangar` to change the scene from now on.
    IsInitialized = true;
    Log::Info("AfterHangarInit");
    Dispatcher::Send(EventId::AfterHangarInit, EventInfo_SimpleEvent());
    if (!FirstEnter()) ProfileInfo::SaveToServer();

    co_yield Anyway(RealSeconds(0.5));
    // The scene may have been left during the wait, so this test must come before any member is
    // used again.
    if (IsGone()) {
        Log::Error("1.HangarController.Instance is null!!! exit RealStart()");
        co_return;
    }
    BrimvaleSplashScreen::SetActive(false);
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    UpdateMainMenuSaleStickers();
    CacheManager::ClearOutdatedCache();
    // The scene was reloaded only to change the hangar, not after a battle, so ad and results are
    // skipped. Both flags are cleared, or the next return from a battle would skip them as well.
    // The windows queue is still released, as in `AfterBattle`.
    if (*VIPManager::IsHangarReloadRequired || *SocialSettings::IsHangarReloadRequired) {
        *VIPManager::IsHangarReloadRequired = false;
        *SocialSettings::IsHangarReloadRequired = false;
        GUIPager::ToMainMenu();
        Dispatcher::Send(EventId::OnReadyToStartWindowsQueue);
        co_return;
    }
    // Newcomers see no ad. For the others `AfterBattle` is the ad's callback and turns off the
    // waiting indicator that is turned on here.
    if (FirstEnter() || ProfileInfo::TutorialIndex() < static_cast<int>(Tutorials::buyVehicle)) {
        AfterBattle();
    } else {
        BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
        ThirdPartyAdsManager::Show(AdsShowingMode::AfterBattle, On<&HangarController::AfterBattle>(this));
    }
    if (ClipMakerData::TempData->ActiveClipMode) EnterBattle(GameManager::MapId::scn_clip_make);
}

// On a first entry the reward and nickname windows are offered; later the battle's statistics are
// shown, or the main menu if the connection failed or there is no statistics page. The queue is
// released last, after these windows have been requested.
void HangarController::AfterBattle() {
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    if (FirstEnter()) {
        if (Reward* page = Reward::Instance()) page->PopUpRewardWindowShow();
        if (EnterNickName* window = EnterNickName::Instance()) window->PopUpNicknameWindow();
    } else if (BattleStatisticsManager::BattleStats["ConnectionFailed"] != 1 && AfterBattleStatistic::HasInstance()) {
        AfterBattleStatistic::Instance()->Show();
    } else {
        GUIPager::ToMainMenu();
    }
    Dispatcher::Send(EventId::OnReadyToStartWindowsQueue);
}

// Subscribed in `RealStart`, so it does not run before the shops are filled.
void HangarController::HangarTimerTick() {
    CheckForVipHangar();
    RefuelSinceLastTick();
    CheckForDiscountsStates();
    CheckForNewDay();
    FriendsManager::UpdateFriends();
}

// While `dailyBonusIsAvailable` stays set this passes on every tick, not only at the change of
// day.
void HangarController::CheckForNewDay() {
    const bool isNewDay = GameData::CorrectedCurrentTimeStamp() >= *ProfileInfo::nextDayServerTime;
    if (!isNewDay && !*ProfileInfo::dailyBonusIsAvailable) return;
    if (!ProfileInfo::IsGoToBattleTutorialCompleted()) return; // a newcomer gets no bonus yet
    // Without this test each tick would open the page again over itself.
    if (GUIPager::ActivePageName() != DailyBonusPage::PAGE_NAME) DailyBonusPage::OpenOrUpdate();
    for (const auto& [id, upgrades] : *ProfileInfo::vehicleUpgrades) {
        if (VehicleShopItemCell* cell = VehicleShop::CellOf(id)) cell->UpdateDoubleExpMark();
    }
}

// Listeners hear only of changes: a kit with no discount, or with one whose state is the same,
// sends nothing. The event carries entity type, kit id and whether the discount is now active.
void HangarController::CheckForDiscountsStates() {
    for (const auto& [id, kit] : *GameData::consumableKitInfos) {
        const std::shared_ptr<DiscountInfo>& discount = kit->Discount();
        if (!discount || !discount->IsStateChanged()) continue;
        const bool isActive = discount->IsActive();
        Dispatcher::Send(EventId::DiscountStateChanged,
                         EventInfo_U({static_cast<int>(Brimvale::EntityTypes::consumableKit), id, isActive}));
        discount->LastCheckDiscountState = isActive;
    }
}

} // namespace game
