#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Handler.h"
#include "engine/core/PerApp.h"
#include "engine/core/Routine.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"
#include "engine/value/OrderedMap.h"
#include "engine/value/Value.h"
#include "game/core/time/Clock.h"
#include "game/data/Price.h"

namespace game::Http {
class Response;
} // namespace game::Http

namespace game::Models {
class Clan;
} // namespace game::Models

namespace game::BankKits {
class NewbieKit;
enum class Type : int;
} // namespace game::BankKits

namespace game {

class ConsumableProfileData;
class HangarVehicle;
class ISpecialMarketOfferData;
class JsonPrefs;
class UserVehicle;
class VehicleInfo;
class VehicleUpgrades;

/// The steps by which a new player is led, in their order.
ENUM(Tutorials, int, battleTutorial = 0, reward = 1, enterName = 2, goToBattle = 3, vehicleUpgrade = 4,
     buyCamouflage = 5, buyVehicle = 6)
ENUM(SocialAction, int, bookmarked = 0, joined = 1, shared = 2, invited = 3, activated = 4)
/// What stands beside names.
ENUM(AvatarOption, int, showEverything = 0, showOnlyFlags = 1, showNothing = 2, showOnlyAvatars = 3)
ENUM(ControlOption, int, joystick = 0, gyroscope = 1)
ENUM(AutoAimingType, int, WithoutAutoAiming = 0, DefaultAutoAiming = 1)

/// The player's persistent state: money, level, fuel, vehicles, tutorials, settings. Class-level throughout; plain
/// members may be written directly, operations tell the bus what changed.
class ProfileInfo {
    template <class T>
    using PerApp = engine::PerApp<T>;

public:
    using Price = game::Price;
    using PriceCurrency = game::PriceCurrency;
    ENUM_IN_CLASS(PlayerPrivileges, int, None = 0, Moderator = 1, Administrator = 2)
    ENUM_IN_CLASS(BrimvaleOffersStates, int, Clicked = 0, Installed = 1)

    static constexpr int START_SILVER = 5000;
    static constexpr int START_GOLD = 0;
    static constexpr int START_FUEL = 10;
    static constexpr int START_MAX_FUEL = 10;

    // --- Money and progress
    static int Silver() { return *silver; }
    static int Gold() { return *gold; }
    static int GetMoneyValue(PriceCurrency currency);
    static bool CanBuy(const Price& price);
    /// False, and nothing changes, without enough money.
    static bool WriteoffBalance(const Price& price);
    /// False during the battle tutorial.
    static bool ReplenishBalance(const Price& price);
    static int Experience() { return *experience; }
    static void SetExperience(int value);
    static int Level() { return *level; }
    static int LevelForExperience(int experience);
    static int ExperienceForLevel(int level);
    static int PrevExperience() { return *prevExperience; }
    static int NextExperience() { return *nextExperience; }
    static inline PerApp<int> launchesCount{0};

    // --- Fuel
    static double Fuel() { return *fuel; }
    static void SetFuel(double value);
    static int MaxFuel() { return *maxFuel; }
    static void SetMaxFuel(int value);
    static bool IsFullTank() { return Fuel() >= MaxFuel(); }
    static inline PerApp<int> FuelRequired{0}; ///< by the chosen battle
    static inline PerApp<ClockSecond> lastVisit;
    static inline PerApp<bool> isFuelForInviteAvailable{false};

    // --- VIP
    static bool IsPlayerVIP() { return *isPlayerVIP; }
    static void SetIsPlayerVIP(bool value);
    static int VIPExpirationDate() { return *vipExpirationDate; } ///< Unix second
    static void SetVIPExpirationDate(int unixSecond);
    /// By the clock, which nobody watches during a battle.
    static void UpdateVipStatus();
    static inline PerApp<float> VipExpRate{1.5f};
    static inline PerApp<float> VipSilverRate{1.2f};
    static inline PerApp<bool> LastSessionVipStatus{false};

    // --- Identity and account
    static inline PerApp<int> profileId{0};
    static std::string PlayerName() { return *playerName; }
    static void SetPlayerName(const std::string& name);
    static inline PerApp<std::string> PlayerEmail;
    /// The device id that the server issued.
    static std::string AppGuid() { return *appGUID; }
    static void SetAppGuid(const std::string& guid);
    static std::string DeviceGuidKey();
    static std::string CountryCode() { return *countryCode; }
    static void SetCountryCode(const std::string& code); ///< the first one stays
    static std::string FlagSprite();
    static inline PerApp<bool> fromSpecialCountry{false};
    static inline PerApp<PlayerPrivileges> PlayerPrivilege{PlayerPrivileges::None};
    static std::shared_ptr<Models::Clan> Clan() { return *clan; }
    static void SetClan(std::shared_ptr<Models::Clan> newClan);
    static inline PerApp<std::string> Version; ///< newest one; empty when this is it
    static inline PerApp<bool> ImportantUpdate{false};
    static inline PerApp<std::string> MarketURL;
    static inline PerApp<bool> EULA{false};
    static inline PerApp<bool> isServerLogsEnabled{false};
    static inline PerApp<int> unreadMessages{0};

    // --- Vehicles and inventories
    /// Owned vehicles by id.
    static inline PerApp<engine::OrderedMap<int, std::shared_ptr<VehicleUpgrades>>> vehicleUpgrades;
    static int InstalledVehicle() { return *currentVehicle; }
    static void SetInstalledVehicle(int id);
    static std::shared_ptr<VehicleUpgrades> InstalledVehicleUpgrades();
    static std::shared_ptr<VehicleInfo> InstalledVehicleInfo();
    static inline PerApp<std::shared_ptr<UserVehicle>> InstalledUserVehicle;
    static engine::Ref<HangarVehicle> InstalledHangarVehicle();
    static bool IsWaitingForModuleForInstalledVehicle();
    static bool IsOwnFreeVehicle();
    /// Camouflages and decals of all owned vehicles whose time is over.
    static void RemoveExpiredBodykits();
    static inline PerApp<std::vector<int>> doubleExpVehicles;
    static inline PerApp<engine::OrderedMap<int, std::shared_ptr<ConsumableProfileData>>> consumableInventory;
    static inline PerApp<std::vector<int>> consumableInventoryPanelItems;   ///< id by slot, -1 for an empty one
    static inline PerApp<std::vector<int>> superWeaponsInventoryPanelItems; ///< the same
    static bool HaveConsumable(int id);

    // --- Tutorials
    static inline PerApp<engine::OrderedMap<Tutorials, bool>> accomplishedTutorials;
    static inline PerApp<bool> nickEntered{false};
    static inline PerApp<bool> nickRejected{false};
    static inline PerApp<bool> rewardTut{false};
    static int TutorialIndex(); ///< number of leading steps that are done
    static int RecentlyFinishedTutorialIndex() { return TutorialIndex() - 1; }
    static bool IsBattleTutorial();
    static bool IsTutorialCompleted(Tutorials step);
    static bool IsBattleTutorialCompleted() { return IsTutorialCompleted(Tutorials::battleTutorial); }
    static bool IsEnterNickTutorialCompleted() { return IsTutorialCompleted(Tutorials::enterName); }
    static bool IsGoToBattleTutorialCompleted() { return IsTutorialCompleted(Tutorials::goToBattle); }
    static bool IsVehicleUpgrageTutorialCompleted() { return IsTutorialCompleted(Tutorials::vehicleUpgrade); }
    static bool IsCamouflageTutorialCompleted() { return IsTutorialCompleted(Tutorials::buyCamouflage); }

    // --- Rewards, offers, social state: kept for the parts that they are named after
    static inline PerApp<int> dailyBonusDay{0};
    static inline PerApp<int> dailyBonusMissed{0};
    static inline PerApp<bool> dailyBonusIsAvailable{false};
    static inline PerApp<UnixSecond> nextDayServerTime;
    static inline PerApp<int> daysInARow{0};
    static inline PerApp<bool> goldKitAwardIsObtained{true};
    static inline PerApp<int> goldKitAwardVal{0}; ///< gold in that kit
    static inline PerApp<int> lastLevelUpAward{1};
    static inline PerApp<bool> ratedForBonus{false};
    static inline PerApp<bool> isGameRated{false};
    static inline PerApp<engine::Value::Table> weeklyAwardsDict;
    static inline PerApp<engine::Value::Table> questsDict;
    static inline PerApp<engine::Value::Table> savedAchievements;
    static inline PerApp<engine::Value::Table> clanInfoDict;
    static inline PerApp<engine::OrderedMap<std::string, int>> roulettParams; ///< "attempts", "sector", "timeout"
    static inline PerApp<engine::OrderedMap<std::string, BrimvaleOffersStates>> brimvaleOffers;
    using KitsById = engine::OrderedMap<std::string, std::shared_ptr<BankKits::NewbieKit>>;
    static inline PerApp<engine::OrderedMap<BankKits::Type, KitsById>> bankKits;
    static inline PerApp<std::shared_ptr<ISpecialMarketOfferData>> SpecialMarketOfferData;
    static inline PerApp<engine::Value::List> SpecialMarketOffersList;
    static inline PerApp<bool> IsFirstLaunchSpecialMarketOffer{false};
    static inline PerApp<bool> IsGoldDiscountLimitReached{false};
    static inline PerApp<bool> IsSilverDiscountLimitReached{false};
    static inline PerApp<bool> IsVIPDiscountLimitReached{false};
    static inline PerApp<std::vector<SocialAction>> socialActivity;
    static inline PerApp<bool> isSocialActivated{false};
    static inline PerApp<engine::Value::List> notificationsList;
    static constexpr const char* NOTIFICATIONS_JSON_OBJECT_NAME = "Notifications";
    static bool IsNeededToShowRewardForLinkSocial();
    static bool HaveActualSpecialMarketOffer() { return *SpecialMarketOfferData != nullptr; }

    // --- Settings that travel with the account
    static inline PerApp<bool> isInvert{false};
    static inline PerApp<bool> isSliderControl{true};
    static inline PerApp<bool> isFireOnDoubleTap{false};
    static inline PerApp<bool> isHideMyFlag{false};
    static inline PerApp<bool> isPushForDailyBonus{false};
    static inline PerApp<bool> isPushForUpgrade{false};
    static inline PerApp<bool> isPushForFuel{false};
    static inline PerApp<bool> isVoiceDisabled{false};
    static inline PerApp<AvatarOption> avatarOption{AvatarOption::showEverything};
    static inline PerApp<ControlOption> controlOption{ControlOption::joystick};
    static inline PerApp<AutoAimingType> autoAimingType{AutoAimingType::DefaultAutoAiming};
    static inline PerApp<int> languageIndex{-1};
    static inline PerApp<engine::Vector3> initialAcceleration{engine::Vector3(0)};
    static inline PerApp<int> lastMapId{-1};

    // --- Advertising switches from the server
    static inline PerApp<bool> mustToShowBtnGetDoubleRewardOnAfterBattleScreen{false};
    static inline PerApp<bool> mustToShowBtnModuleDeliveryForAdsViewing{false};
    static inline PerApp<int> timeToShowBtnModuleDeliveryForAdsViewing{0}; ///< seconds
    static inline PerApp<std::string> adsPlatform{std::string("ChartBoost")};
    static bool IsNeededToShowBtnModuleDeliveryForAdsViewing();
    static bool IsNeededToShowBtnGetDoubleRewardForAdsViewing();

    // --- Standing
    static bool IsInSendBox();
    static bool WasInBattle();
    static void SetWasInBattle(bool value);

    // --- Start and storage (ProfileInfo.Storage.cpp)
    /// The device id that is kept on the device, and a new player's profile until the server sends the true one.
    static engine::Task<> Load();
    static void LoadDefaults();
    /// What a save sends: everything that the client owns.
    static std::string PrepareForSave();
    /// Takes over the profile that the server keeps. False, and nothing changes, after logging what it lacks.
    static bool LoadProfile(const engine::Value& document);

    // --- The server (ProfileInfo.Sync.cpp)
    /// The server's reply, and whether it accepted the save.
    using SaveCallback = engine::Callback<const Http::Response&, bool>;
    /// One save is in flight at a time; those asked for meanwhile become one that follows.
    static void SaveToServer(SaveCallback finished = {});
    /// At once, if one without an answer waits for that.
    static void RepeatFailedSave();
    /// The changes that a reply of the server carries.
    static void ApplyProfileChanges(const engine::Value& changes);
    /// Tells the bus what a full load or a partial change may have altered.
    static void NotifyAboutChanges(bool vehiclesChanged);
    /// Clock second of the last save that the server accepted, or of the profile that it sent.
    static inline PerApp<std::int64_t> lastProfileSaveTimestamp{0};

private:
    static void ComputeLevel();
    static void FitTankSize();
    static void ApplyLoadedData(const JsonPrefs& data, std::int64_t timestamp);
    static void ApplySettings(const JsonPrefs& data);
    static void ApplyRewards(const JsonPrefs& data);

    static inline PerApp<int> silver{0};
    static inline PerApp<int> gold{0};
    static inline PerApp<int> experience{0};
    static inline PerApp<int> level{1};
    static inline PerApp<int> prevExperience{240};
    static inline PerApp<int> nextExperience{320};
    static inline PerApp<double> fuel{0.0};
    static inline PerApp<int> maxFuel{0};
    static inline PerApp<bool> isPlayerVIP{false};
    static inline PerApp<int> vipExpirationDate{0};
    static inline PerApp<std::string> playerName{std::string("Guest")};
    static inline PerApp<std::string> appGUID;
    static inline PerApp<std::string> countryCode;
    static inline PerApp<std::shared_ptr<Models::Clan>> clan;
    static inline PerApp<int> currentVehicle{0};
};

} // namespace game
