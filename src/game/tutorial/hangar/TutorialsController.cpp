/*
 * Keeps one tutorial of the hangar going at a time, chosen by the profile's tutorial index. Init
 * starts SetUp, which loads the shared holder template, then either marks a tutorial whose goal is
 * already met and runs again, or has CreateSteps build the steps under a group of their own. The
 * groups in tutorialGroups are the shared state that stops a repeated SetUp from building the same
 * steps twice. Purchase events take a separate path: they mark the tutorial and save the profile
 * without touching the steps on the screen.
 */
#include "game/tutorial/hangar/TutorialsController.h"

#include "engine/core/App.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/services/analytics/AppsFlyerImpl.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/tutorial/hangar/EnterNameTutorial.h"
#include "game/tutorial/hangar/GoBackTutorial.h"
#include "game/tutorial/hangar/GoToBattleTutorial.h"
#include "game/tutorial/hangar/RewardTutorial.h"
#include "game/tutorial/purchases/BuyPatternTutorial.h"
#include "game/tutorial/purchases/GoToBattleAfterBuyingCamoTutorial.h"
#include "game/tutorial/purchases/GoToBattleAfterModuleUpgradeTutorial.h"

namespace game {

using namespace engine;

namespace {

// Does not save by itself. Of the callers here, CompleteByPurchase alone follows it with
// SaveToServer.
void MarkCompleted(Tutorials tutorial) { (*ProfileInfo::accomplishedTutorials)[tutorial] = true; }

/// Nobody is told of the new index: the steps stay, and lead the player back to the battle button.
void CompleteByPurchase(Tutorials tutorial, void (*report)()) {
    // A second purchase of the same kind stops here, so it is neither reported nor saved again.
    if (ProfileInfo::IsTutorialCompleted(tutorial)) return;
    report();
    MarkCompleted(tutorial);
    ProfileInfo::SaveToServer();
}

} // namespace

// The two flags give three outcomes. With the hangar tutorials on, the controller stays, and the
// battle tutorial is marked if it is off. With the hangar off and the battle on, the object is
// destroyed and nothing is marked. With both off, every tutorial is marked before the object goes.
void TutorialsController::OnCreated() {
    ClaimInstance();
    bus.Add(EventId::AfterHangarInit, On<&TutorialsController::Init>(this));
    // A change of the index runs the same set-up as entering the hangar, which is how one tutorial
    // follows another within a visit.
    bus.Add(EventId::TutorialIndexChanged, On<&TutorialsController::Init>(this));
    bus.Add(EventId::CamouflageBought, On<&OnCamoBought>());
    bus.Add(EventId::ModuleBought, On<&OnModuleBought>());
    bus.Add(EventId::VehicleBought, On<&OnVehicleBought>());
    bus.Add(EventId::BattleTutorialSkipping, On<&OnBattleTutorSkip>());

    if (!isBattleTutorialOn) MarkCompleted(Tutorials::battleTutorial);
    if (isHangarTutorialOn) return WakeVehicleSteps();
    if (!isBattleTutorialOn) std::ranges::for_each(ValuesOf<Tutorials>(), MarkCompleted);
    Destroy(Object());
}

// CreateSteps builds nothing for buyVehicle, so this is where its steps come to life. It runs from
// OnCreated alone: if the index reaches buyVehicle later in the visit, the group stays asleep.
void TutorialsController::WakeVehicleSteps() {
    constexpr int INDEX = static_cast<int>(Tutorials::buyVehicle);
    if (!vehicleSteps || ProfileInfo::TutorialIndex() != INDEX) return;
    // Entered in the map like the groups that NewGroup makes, so it can be found by the index of
    // its tutorial.
    tutorialGroups[INDEX] = vehicleSteps;
    vehicleSteps->SetActive(true);
}

// Two of the subscriptions are bound to this object, so they have to end together with it.
void TutorialsController::OnDestroyed() {
    ReleaseInstance();
    bus.Clear();
}

void TutorialsController::Init() {
    // Without the agreement nothing is started or remembered; set-up then waits for the next call
    // of Init.
    if (*ProfileInfo::EULA) Start(SetUp());
}

Routine TutorialsController::SetUp() {
    const auto current = static_cast<Tutorials>(ProfileInfo::TutorialIndex());
    // Relies on buyVehicle being the last value that has work in the hangar: any greater index
    // means that the controller is no longer needed.
    if (current > Tutorials::buyVehicle) {
        Destroy(Object());
        co_return;
    }
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("tutorials", "TutorialHolder"));
    // The result may be read only after the load has ended, and SetUp may be waiting here more
    // than once at a time if both events arrive close together.
    co_yield Until(load);
    if (!load.Result()) throw std::runtime_error("TutorialController: can't create load 'TutuorialHolder' operation");

    if (IsSatisfied(current)) {
        MarkCompleted(current);
        // The new pass reads the index afresh, so a row of tutorials done beforehand can be passed
        // over without the player seeing them. This pass returns without sending
        // TutorialsInitialized, which is left to the pass that reaches CreateSteps.
        const auto freshPass = Start(SetUp());
        co_yield Until(freshPass);
        co_return;
    }
    CreateSteps(current, *load.Result());
    // Sent even if CreateSteps made nothing, as when the group was there already.
    Dispatcher::Send(EventId::TutorialsInitialized, EventInfo_SimpleEvent());
}

// Asks whether the player has reached the goal by another way than the tutorial. The default
// answer keeps battleTutorial and goToBattle from being passed over here.
bool TutorialsController::IsSatisfied(Tutorials tutorial) {
    switch (tutorial) {
        case Tutorials::reward: return *ProfileInfo::rewardTut;
        case Tutorials::enterName: return EnterNameTutorial::IsNameSettled();
        case Tutorials::vehicleUpgrade: return GoToModuleShopTutorial::HasUpgradedModule();
        case Tutorials::buyCamouflage: return GoToPatternShopTutorial::HasCamouflage();
        case Tutorials::buyVehicle: return GoToVehicleShopTutorial::HasOtherVehicles();
        default: return false;
    }
}

// The fold over the comma runs from left to right, so the steps are created in the order of the
// template arguments, with GoBackTutorial after them.
template <class... Steps>
void TutorialsController::CreatePurchaseSteps(Tutorials tutorial, const char* shopPage, SceneObject& holderTemplate) {
    SceneObject* group = NewGroup(tutorial);
    // The steps of this tutorial stand already; a second set would double them.
    if (!group) return;
    (InstantiateTutorial<Steps>(holderTemplate, *group), ...);
    InstantiateTutorial<GoBackTutorial>(holderTemplate, *group).SetParams(shopPage, static_cast<int>(tutorial));
}

void TutorialsController::CreateSteps(Tutorials tutorial, SceneObject& holderTemplate) {
    switch (tutorial) {
        case Tutorials::battleTutorial:
            if (GameData::IsHangarScene() && HangarController::FirstEnter()) GoToTutorialMap();
            break;
        case Tutorials::reward:
            if (SceneObject* group = NewGroup(tutorial)) InstantiateTutorial<RewardTutorial>(holderTemplate, *group);
            break;
        case Tutorials::enterName:
            if (SceneObject* group = NewGroup(tutorial)) InstantiateTutorial<EnterNameTutorial>(holderTemplate, *group);
            // The way to the battle is set up together with the name step, in a group of its own.
            // When the index later comes to goToBattle, NewGroup finds that group and returns
            // null, so the step is not made twice.
            CreateSteps(Tutorials::goToBattle, holderTemplate);
            break;
        case Tutorials::goToBattle:
            if (SceneObject* group = NewGroup(tutorial))
                InstantiateTutorial<GoToBattleTutorial>(holderTemplate, *group);
            break;
        case Tutorials::vehicleUpgrade:
            CreatePurchaseSteps<GoToModuleShopTutorial, BuyModuleUpgradeTutorial, GoToBattleAfterModuleUpgradeTutorial>(
                tutorial, "Armory", holderTemplate);
            break;
        case Tutorials::buyCamouflage:
            CreatePurchaseSteps<GoToPatternShopTutorial, BuyPatternTutorial, GoToBattleAfterBuyingCamoTutorial>(
                tutorial, "PatternShop", holderTemplate);
            break;
        // buyVehicle ends up here, since its steps stand in the scene.
        default: break;
    }
}

SceneObject* TutorialsController::NewGroup(Tutorials tutorial) {
    // For a new index the map creates an empty reference, which is filled below through this same
    // alias.
    Ref<SceneObject>& group = tutorialGroups[static_cast<int>(tutorial)];
    if (group) return nullptr;
    group = &HomeApp().Create(std::string(NameOf(tutorial)), &Object());
    return group.Get();
}

void TutorialsController::GoToTutorialMap() {
    // The clip mode counts as the battle tutorial, but has a map of its own.
    if (!ProfileInfo::IsBattleTutorial() || ClipMakerData::TempData->ActiveClipMode) return;
    Ref(HangarController::Instance())->EnterBattle(GameData::GetTutorialMapId());
}

void TutorialsController::OnCamoBought() {
    CompleteByPurchase(Tutorials::buyCamouflage, AppsFlyerShortSender::CamouflageBought);
}

// The report takes an argument, so it is wrapped in a lambda; having no capture, it converts to
// the plain function pointer that CompleteByPurchase takes.
void TutorialsController::OnModuleBought() {
    CompleteByPurchase(Tutorials::vehicleUpgrade, [] { DTDShortSender::BegginerStep(BegginerStep::ModuleUpgrade); });
}

void TutorialsController::OnVehicleBought() {
    CompleteByPurchase(Tutorials::buyVehicle, AppsFlyerShortSender::VehicleBought);
}

// Skipping the battle tutorial counts its reward as done as well. Saving is not done here.
void TutorialsController::OnBattleTutorSkip() { MarkCompleted(Tutorials::reward); }

} // namespace game
