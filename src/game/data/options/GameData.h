#pragma once
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/value/OrderedMap.h"
#include "engine/value/Value.h"
#include "game/core/scene/Singleton.h"
#include "game/data/BotBehaviours.h"
#include "game/data/MapId.h"
#include "game/data/Price.h"
#include "game/data/ShopItemType.h"
#include "game/data/options/BonusSettings.h"
#include "game/data/options/GameFacts.h"

namespace game::Http {
class Request;
class Response;
} // namespace game::Http

namespace game {

class BankOffer;
class BotDataFromServer;
class BrimvaleProduct;
class ConsumableInfo;
class ConsumableKitInfo;
class DailyBonusInfo;
class DecalData;
class EntityData;
struct GameOffer;
class JsonPrefs;
class MapInfo;
class ModuleData;
class PatternData;
class PatternEntity;
class PatternTextureParams;
class RoulettItemInfo;
class VehicleInfo;
class VIPOffer;
enum class ModuleType : int;

/// The configuration of the whole run: what the server's options say, the catalogues and the server's clock. One
/// component that lives on when the scene changes; nearly all of it is class-level.
class GameData : public engine::Component, public Singleton<GameData, SecondCopy::LosesObject>, public GameFacts {
    template <class T>
    using PerApp = engine::PerApp<T>;
    template <class Id, class T>
    using Catalogue = engine::OrderedMap<Id, std::shared_ptr<T>>;

public:
    static constexpr const char* SaveLoadGameMode = "SaveLoadGameMode";
    static constexpr const char* CONSUMABLES_SPRITE_FRAMED_VERSION_SUFFIX = "_square";
    static constexpr const char* UNKNOWN_FLAG_NAME = "xx";
    static constexpr const char* NEW_YEAR_SUFFIX = "_ny";
    static constexpr int TUTORIAL_STANDART_BOT_VEHICLE_ID = 1;
    static constexpr int TUTORIAL_FAT_BOT_VEHICLE_ID = 11;
    static constexpr int TUTORIAL_VEHICLE_ID = 15;
    static constexpr int TUTORIAL_VEHICLE_ID_ZL = 9;
    static constexpr int TUTORIAL_VEHICLE_ID_ZR = 8;
    static constexpr int TUTORIAL_VEHICLE_ID_ZGM = 21;
    static constexpr int TUTORIAL_CAMO_ID = 0;
    static constexpr int TUTORIAL_CAMO_ID_ZR = 14;
    static constexpr int LINK_SUGGESTION_BATTLES_COUNT = 3;
    static constexpr int UNIQUE_PATTERNS_ID_START_FROM = 1000;
    static constexpr int CONSUMABLES_INVENTORY_CAPACITY = 3;
    static constexpr int CONSUMABLES_SUPER_WEAPON_INVENTORY_CAPACITY = 1;

    // --- Catalogues (GameData.Catalogues.cpp)
    static inline PerApp<Catalogue<std::string, BrimvaleProduct>> productCatalog;
    static inline PerApp<bool> creditsTestPurchases{true}; ///< the server believes the stand-in of the device's store
    static inline PerApp<Catalogue<int, VehicleInfo>> vehicleInfos;
    static inline PerApp<std::vector<std::shared_ptr<VehicleInfo>>> vehiclesSortedByPosition;
    static inline PerApp<Catalogue<ModuleType, ModuleData>> moduleInfos;
    static inline PerApp<std::vector<float>> moduleInventionTimes;
    static inline PerApp<std::vector<float>> moduleSpeedupPrices;
    static inline PerApp<Catalogue<int, PatternData>> patternInfos;
    static inline PerApp<Catalogue<int, PatternEntity>> patternEntities;
    static inline PerApp<Catalogue<int, PatternTextureParams>> patternTextureParams;
    static inline PerApp<std::vector<std::shared_ptr<PatternData>>> patternsSortedByPosition;
    static inline PerApp<Catalogue<int, DecalData>> decalInfos;
    static inline PerApp<std::vector<std::shared_ptr<DecalData>>> decalsSortedByPosition;
    static inline PerApp<Catalogue<int, ConsumableInfo>> consumableInfos;
    static inline PerApp<Catalogue<int, ConsumableKitInfo>> consumableKitInfos;
    static inline PerApp<engine::Value::List> mapsList; ///< as the server sent it
    static inline PerApp<Catalogue<MapId, MapInfo>> allMapsDic;
    static inline PerApp<Catalogue<MapId, MapInfo>> availableMapsDic;
    static inline PerApp<float> FreeVehicleCamoGain{0};

    // --- Offers
    static inline PerApp<std::vector<std::shared_ptr<BankOffer>>> bankOffers;
    static inline PerApp<std::vector<std::shared_ptr<VIPOffer>>> vipOffers;
    static inline PerApp<std::vector<std::shared_ptr<GameOffer>>> gamesOffers;
    static inline PerApp<engine::Value::List> vipOffersList;
    static inline PerApp<engine::Value::List> donateCatalogStorage;
    static inline PerApp<UnixSecond> offersEndTime;
    static inline PerApp<bool> isBlackFriday{false};
    static inline PerApp<bool> isNewYear{false};
    static inline PerApp<engine::OrderedMap<std::string, bool>> offerCheckboxes;

    // --- Battle rules
    using BonusChances = game::BonusChances;
    using BonusAmounts = game::BonusAmounts;
    static inline PerApp<int> minPlayersForBattleStart{1};
    static inline PerApp<int> maxPlayers{10};
    static inline PerApp<int> respawnTime{10};           ///< seconds
    static inline PerApp<float> maxInactivityTime{60.f}; ///< seconds
    static inline PerApp<int> hastenPrice{1};
    static inline PerApp<float> shellHitSyncInterval{0.3f};
    static inline PerApp<float> battleDuration{300.f};
    static inline PerApp<float> prolongTimeAddition{180.f};
    static inline PerApp<float> goldRushMinTime{30.f};
    static inline PerApp<int> maxPing{300};
    static inline PerApp<int> maxMasterPing{300};
    static inline PerApp<float> pingDetectionPeriod{8.f};
    static inline PerApp<float> pingDetectionInterval{1.f};
    static inline PerApp<bool> IsProlongTimeEnabled{false};
    static inline PerApp<bool> IsGoldRushEnabled{false};
    static inline PerApp<float> ProlongTimeShow{0.f};
    static inline PerApp<bool> AllowBackgroundConnection{false};
    static inline PerApp<float> BattleRoomLifetime{1.f};
    static inline PerApp<int> playerSandboxLevel{6};
    static inline PerApp<bool> isFreeSandboxRespawn{false};
    static inline PerApp<bool> isReconnectEnabled{true};
    static inline PerApp<float> reconnectTimeout{45.f};
    static constexpr float CRIT_DAMAGE_RATIO = 1.31f;
    static constexpr float NORM_DAMAGE_RATIO = 0.71f;
    static inline PerApp<float> critDamageRatio{CRIT_DAMAGE_RATIO};
    static inline PerApp<float> normDamageRatio{NORM_DAMAGE_RATIO};
    static inline PerApp<float> speedRatio{0.f};
    static inline PerApp<float> odometerRatio{0.f};
    static inline PerApp<bool> divideMobilePlayers{false};
    static inline PerApp<bool> isConsumableEnabled{false};
    static inline PerApp<std::vector<GameMode>> gameModes;
    static inline PerApp<BonusChances> BonusChancesData;
    static inline PerApp<BonusAmounts> BonusAmountsData;
    /// The limit that holds for this client: the master client's own, or the others'.
    static int MaxPing();

    // --- Bots
    static inline PerApp<bool> isBotsEnabled{true};
    static inline PerApp<float> botLifetime{0.f};
    static inline PerApp<int> minBotCount{3};
    static inline PerApp<int> maxBotCount{3};
    static inline PerApp<int> minBotEngageDelay{5};
    static inline PerApp<int> maxBotEngageDelay{5};
    static inline PerApp<int> targetHumanChance{70};
    static inline PerApp<Catalogue<BotBehaviours, BotDataFromServer>> botsBodyKitChanceData;

    // --- Hangar, rewards, community
    static inline PerApp<int> levelUpAwardCoefficientSilver{0};
    static inline PerApp<float> levelUpAwardCoefficientGold{0.f};
    static inline PerApp<int> fuelForInvite{10};
    static inline PerApp<int> refuellingTime{60}; ///< seconds for one unit; 0 or less: no refuelling
    static inline PerApp<bool> isAwardForRateGameEnabled{false};
    static inline PerApp<bool> isBonusForSocialActivityEnabled{false};
    static inline PerApp<std::optional<Price>> awardForRateGame{Price::Silver(5000)};
    static inline PerApp<std::optional<Price>> awardForSocialActivity{Price::Gold(50)};
    static inline PerApp<std::optional<Price>> socialActivationReward{Price::Gold(7)};
    static inline PerApp<std::optional<Price>> changeNickPrice{Price::Gold(10)};
    static inline PerApp<int> newbieKitsAfterBattleShowingRate{0};
    static inline PerApp<std::vector<std::shared_ptr<DailyBonusInfo>>> dailyBonusInfos;
    static inline PerApp<std::vector<std::shared_ptr<RoulettItemInfo>>> roulettItems;
    static inline PerApp<int> roulettAttemptsCount{0};
    static inline PerApp<engine::Value::Table> questsOptionsDict;
    static inline PerApp<bool> countryFlagsIsOn{false};
    static inline PerApp<int> hideScoresTillLevel{15};
    static inline PerApp<std::shared_ptr<JsonPrefs>> tournamentAwardsJSONPrefs;
    static inline PerApp<UnixSecond> weeklyTournamentEndTime;
    static inline PerApp<int> chatMinAccessLevel{3};
    static inline PerApp<int> chatMinComplainLevel{9};
    static inline PerApp<bool> chatIsComplaintsEnabled{true};
    static inline PerApp<int> chatModeratorAvailableBanTime{3600};
    static inline PerApp<int> maxClanMembers{10};
    static inline PerApp<engine::Value::Table> socialGroups;
    static inline PerApp<engine::Value::Table> vkImagesAchievements;
    static inline PerApp<engine::Value::List> vkImagesLevels;

    // --- Outside services
    static inline PerApp<bool> isTapJoyEnabled{false};
    static inline PerApp<std::string> tapJoyAndroidSdkKey;
    static inline PerApp<std::string> tapJoyAndroidGcmSenderId;
    static inline PerApp<std::string> tapJoyIosSdkKey;
    static inline PerApp<std::string> pushwooshAppCode;
    static inline PerApp<std::string> pushwooshFCMSenderId;
    static inline PerApp<std::string> pushwooshApiToken;
    static inline PerApp<bool> adsFree{false};
    static inline PerApp<int> adsFreeDaysQuantity{0};
    static inline PerApp<std::string> localizationStamp;

    /// Reads the options of the start-up reply; false after logging the first required section that is missing.
    static bool LoadServerOptions(JsonPrefs& options);
    /// The field "terms" of a purchase or claim. It tells from which options the page was made, such as
    /// "WheelOfFortune/sectors"; the server refuses when it has others by now.
    static std::string Terms(std::initializer_list<std::string_view> options);
    static void UpdateAvailableMaps();

    // --- What the catalogues say (GameData.Catalogues.cpp)
    static bool IsVehicleSaleGoing() { return MaxVehicleDiscount() > 0; }
    static int MaxVehicleDiscount(); ///< percent, of those that the player does not own
    static bool IsPatternSaleGoing() { return MaxPatternDiscount() > 0; }
    static int MaxPatternDiscount();
    static bool IsDecalSaleGoing() { return MaxDecalDiscount() > 0; }
    static int MaxDecalDiscount();
    static bool IsConsumableKitsSaleGoing() { return MaxConsumableKitsDiscount() > 0; }
    static int MaxConsumableKitsDiscount();
    static bool IsSilverSaleGoing();
    static bool IsGoldSaleGoing();
    static bool IsCurrencySaleGoing() { return IsSilverSaleGoing() || IsGoldSaleGoing(); }
    static bool IsVipSaleGoing() { return !vipOffers->empty(); }
    static bool IsSaleGoing();
    /// In gold, for a module that still needs `minutes`.
    static int GetQuickDeliveryPrice(float minutes);
    static std::vector<std::shared_ptr<EntityData>> GetShopItems(ShopItemType type);
    static MapId GetTutorialMapId();
    static std::shared_ptr<BrimvaleProduct> GetVehicleForRealProductByVehicleId(int id);

    // --- Start-up and the server's clock (GameData.Handshake.cpp, GameData.Clock.cpp)
    static inline PerApp<bool> ServerDataReceived{false};
    static inline PerApp<engine::Date> ServerTime;
    static inline PerApp<double> serverTimeReceiveSinceStart{0.0}; ///< real time
    static inline PerApp<bool> TimeLoaded{false};
    static inline PerApp<bool> timeGettingError{true}; ///< until the clock runs
    /// Sets the clock anew when the server's has jumped. `serverTime` comes from a reply that was asked for at the real
    /// time `askedAt`.
    static void FollowServerClock(UnixSecond serverTime, double askedAt);

    // --- Device
    /// Once for each run: the quality manager.
    static void Init();
    static bool DeviceHasHyroscope();
    static bool isAndroidGingerBread(); ///< Android 2.3.x
    static std::string GetLocale();
    static std::string GetBundleId();
    static std::string GetBundleVersion();
    static bool IsPackageIntalled(const std::string& packageId);
    static std::string GetForcedGUID();
    static engine::Value::Table CollectSystemInfo();
    static void SetGuiAtlasAccordingRamAndRes();
    /// Shows a message that ends the game when confirmed, and forgets the chosen server.
    static void CriticalError(const std::string& text);
    static void QuitGame();
    /// The types of the game that travel between the players of a room.
    static void NetworkSerializersRegistration();
    static inline PerApp<std::string> PrevPage; ///< the hangar page shown before this one

    // --- The component
    std::string playerBundleVersion; ///< when the platform can't tell
    std::string buildNumber = "0";   ///< not read
    std::string forcedGUID;
    engine::Ref<engine::SceneObject> inputMapManager; ///< template of the input service's maps

    void OnCreated() override;
    void OnDestroyed() override;
    void OnAppPaused(bool paused) override;

    BOOST_DESCRIBE_CLASS(GameData, (engine::Component), (playerBundleVersion, buildNumber, forcedGUID, inputMapManager),
                         (), ())

private:
    friend class GameFacts;

    void OnHangarInit();
    void StartInit();
    engine::Task<> ReceiveServerData();
    engine::Task<std::shared_ptr<Http::Request>> AskForOptions();
    /// False after telling the player what is wrong.
    static bool ApplyServerData(const Http::Response& reply);
    static void InitTime();
    void GameTimerTick();

    static void LoadVehicleInfos(const engine::Value& vehiclesData, const JsonPrefs& options);
    static void LoadModuleInfos(const engine::Value& vehiclesData);
    static void LoadPatternInfos(const engine::Value& vehiclesData, const JsonPrefs& options);
    static void LoadDecalInfos(const engine::Value& vehiclesData, const JsonPrefs& options);
    static void LoadConsumableInfos(const engine::Value& vehiclesData);
    static void LoadConsumableKitInfos(const engine::Value& vehiclesData, const JsonPrefs& options);

    static inline PerApp<GameMode> gameMode{GameMode::Deathmatch};
    static inline PerApp<bool> isInited{false};
    static inline PerApp<bool> isUi2dPlatformSet{false};
    static inline PerApp<ClockSecond> timeStamp;                   ///< where the clock began
    static inline PerApp<ClockSecond> deltaToRealTimeSinceStartup; ///< when the real time was 0
    static inline PerApp<float> timeCorrection{0.f};               ///< seconds spent paused

    engine::Ref<engine::SceneObject> pushNotifications;
    ClockSecond currentTimeStamp;
    double lastPausedAt = 0; ///< real time
    bool isReceivingServerData = false;
};

} // namespace game
