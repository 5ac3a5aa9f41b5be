#pragma once
#include <memory>
#include <string>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/math/Colors.h"
#include "game/battle/flow/GameManager.h"
#include "game/core/events/EventId.h"
#include "game/core/scene/Singleton.h"
#include "game/data/UsualWeaponTypes.h"
#include "game/ui/MessageBox.h"

namespace engine {
class Camera;
class Renderer;
class Ui2dCamera;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivationScript;
class EventInfo;
class ProgressBar;
class RobotToWeaponTypeMap;
class SaleSticker;
class SoundsUILibrary;
class UserVehicle;

/// The root of the hangar, the scene between battles: its start-up, the buttons of its top bar, Back and quitting, the
/// player's header, refuelling, and the way into a battle.
class HangarController : public engine::Component, public Singleton<HangarController, SecondCopy::Replaces> {
public:
    /// The hangar is there and its start-up is over.
    static bool IsReady() { return HasInstance() && Instance()->IsInitialized; }
    /// Until the hangar was left for the first time.
    static bool FirstEnter() { return *firstHangarEnter; }
    /// The next hangar starts as if it were the first one.
    static void HangarReenter() { *firstHangarEnter = true; }

    /// Fuel for the seconds that have passed.
    void RefuelByTime(double timeInterval);
    /// The profile's fuel is what there was at its last visit.
    void RefuelForTimeAway();
    /// Answers the question whether to quit; Yes quits at once.
    static void QuitGame(MessageBox::Answer answer);
    engine::Ui2dCamera* Ui2dGuiCamera() const { return ui2dGuiCamera.Get(); }
    engine::Camera* GuiCamera() const;
    const engine::Asset<game::SoundsUILibrary>& SoundsUILibrary() const { return soundsUiLibrary; }

    // --- Battle entry (HangarController.Battle.cpp)
    /// Refuses an unknown map and one for which the fuel is too low. `random_map` becomes any available map.
    void EnterBattle(GameManager::MapId mapId);
    bool IsEnteringBattle() const { return isBattleEntering; }
    std::shared_ptr<UserVehicle> GetVehicleForBattle() const;
    UsualWeaponTypes GetRobotWeaponTypeById(int robotId, UsualWeaponTypes defaultType) const;

    /// Opens the VIP tab of the bank, with `showMessageBox` after a question. Nothing while the right panel is swiped.
    void NavigateToVipShop(bool showMessageBox, engine::Callback<> negativeCallback = {},
                           engine::Callback<> positiveCallback = {});
    static void PassEnterToVipShop();
    static void ShowCommonStat();

    bool IsInitialized = false;
    bool isWaitingForSaving = false; ///< a shop's request is in flight: no quitting now
    std::string PrevPageArmory;      ///< from which the armory was opened

    // The player's header
    engine::Ref<engine::Ui2dTextMesh> lblUserLevel;
    engine::Ref<engine::Ui2dTextMesh> lblUserName;
    engine::Ref<engine::Ui2dTextMesh> lblVehicleName;
    engine::Ref<engine::Ui2dTextMesh> experienceLabel; ///< "200/1,500" within the level
    engine::Ref<ProgressBar> userLevelBar;
    float lblUserLevelEuropianFontScale = 1;
    float lblUserLevelChineseFontScale = 1;

    engine::Ref<engine::SceneObject> hasDoubleExpTanksIndicator; ///< some vehicle has double experience
    engine::Ref<engine::SceneObject> doubleExpWrapper;           ///< the selected one has
    engine::Ref<engine::Ui2dSprite> armoryUpgradeStatusSprite;   ///< something can be done in the armory
    engine::Ref<ActivationScript> armoryUpgradeStatusChanger;    ///< active while a module is on its way
    engine::Ref<SaleSticker> btnVehicleShopSaleSticker, btnPatternShopSaleSticker, btnDecalShopSaleSticker;

    engine::Color quitGameQuestionTextColor = engine::Colors::WHITE;
    engine::Color quitGameQuestionGameColor = engine::Colors::WHITE;
    engine::Asset<RobotToWeaponTypeMap> robotWeapons; ///< none: every robot carries `None`
    engine::Ref<engine::Ui2dCamera> ui2dGuiCamera;    ///< draws the interface; the child "Hangar2D" when none
    engine::Ref<engine::Renderer> mainMenuBottomPanelRenderer;
    engine::Asset<game::SoundsUILibrary> soundsUiLibrary;
    bool forceShadowPlaneShow = false; ///< the vehicle's shadow, whatever the quality level

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(HangarController, (engine::Component),
                         (lblUserLevel, lblUserName, lblVehicleName, experienceLabel, userLevelBar,
                          lblUserLevelEuropianFontScale, lblUserLevelChineseFontScale, hasDoubleExpTanksIndicator,
                          doubleExpWrapper, armoryUpgradeStatusSprite, armoryUpgradeStatusChanger,
                          quitGameQuestionTextColor, quitGameQuestionGameColor, robotWeapons, ui2dGuiCamera,
                          mainMenuBottomPanelRenderer, soundsUiLibrary, forceShadowPlaneShow, btnVehicleShopSaleSticker,
                          btnPatternShopSaleSticker, btnDecalShopSaleSticker, ShowCommonStat),
                         (), ())

private:
    engine::Task<> StartWithSound();
    engine::Task<> RealStart();
    void AfterBattle();
    void HangarTimerTick();
    void CheckForDiscountsStates();
    void CheckForNewDay();
    /// Their own hangar comes to VIP players when the main menu is shown and no window waits in the pager's queue, so
    /// that nobody is thrown out of a shop, kept from a battle or never sees a message.
    void CheckForVipHangar();

    // --- Refuelling (HangarController.Fuel.cpp)
    void RefuelSinceLastTick();
    /// False after opening the window that sells fuel.
    static bool HasFuelElseOffersIt(int required);

    // --- Buttons (HangarController.Buttons.cpp)
    void ListenButtons();
    void OnPageButtonClick(const std::string& button);
    void OnMainMenu_BtnToBattle_Click();
    static void OnSettingsClick();
    static void OnBankClick();
    static void OnFuelClick();
    void ToVipShopButtonsClickListener();

    // --- Back and quitting (HangarController.BackAndQuit.cpp)
    /// Neither Back nor the top bar leads away from it.
    static bool IsOnPageThatMustBeAnswered();
    void OnBackClick();
    void OnBackAction();
    void AskToQuit();

    // --- What the top bar shows (HangarController.Header.cpp)
    void ShowUserInfo();
    void OnLanguageChange();
    void OnVehicleSelected(EventId id, const EventInfo* info);
    void UpdateBtnArmoryDeliverArrow();
    void OnPageChanged();
    void UpdateMainMenuSaleStickers();

    void ChooseGameMode();
    engine::Routine BattleEntering(GameManager::MapId mapId);

    static inline engine::PerApp<bool> firstHangarEnter{true};

    bool isBattleEntering = false;
    float lastTick = 0; ///< corrected game time
};

} // namespace game
