#pragma once
#include "engine/value/Enum.h"

namespace game {

/// Every event of the bus. The numbers are part of the protocol between players, and the hundred of a number decides
/// the payload class that travels with it (see `EventInfo::Make`).
// clang-format off
ENUM(EventId, int,
    None = 0,
    AfterLocalizationLoad = 10, AfterHangarInit = 11, MainTankAppeared = 12, TouchableAreaChanged = 13,
    LeftRoom = 15, ProfileInfoLoadedFromServer = 16, OnLanguageChange = 17, AfterFacebookInitialized = 18,
    ServerDataReceived = 19, AfterWebPlatformDefined = 20, FriendInviteSuccess = 21, TeamScoreChanged = 22,
    WindowModeChanged = 23, WeeklyAwardsChanged = 24, GameModeChanged = 25, MyTankRespawned = 26,
    VehiclesUpgradesReceived = 27, TroubleDisconnect = 28, PlayerFled = 29, ScoresBoxActivated = 30,
    NickNameChanged = 31, GameProlonged = 32, VKAndroidInitialized = 33, OnExitToHangar = 34,
    SettingsSubmited = 35, ClanChanged = 36, TapjoyContentReceived = 37, AvatarSettingsChanged = 38,
    ScoresHighlightedItemsReady = 39, ResolutionChanged = 40, BankInitialized = 41, VehicleShopFilled = 42,
    PatternShopFilled = 43, DecalShopFilled = 44, SpecialOffersInitialized = 45, GameUpdateRequired = 46,
    NetworkRoomCustomPropertiesChanged = 47, ChangeZoomState = 48, TankTakeDamageNeedVoice = 49, WentToBattle = 50,
    GameCenterDisabled = 51, TutorialOrderOverriden = 52, TutorialsInitialized = 53, MyVehicleCrashing = 55,
    BattleGUIIntialized = 57, ShopInfoLoadedFromServer = 59, IRCMLaunched = 61, NetworkRoomListReceived = 62,
    NetworkJoinedRoom = 63, BeforeReconnecting = 64, NickNameManuallyChanged = 65, SACLOSLaunched = 66,
    QualitySettingsChanged = 67, ShopManagerItemsLoaded = 68, JoinRoomFailed = 69, MasterDisconnectAnswer = 70,
    RoomBusyListTrimmed = 71, PlayerLevelChanged = 72, BattleQuestUpdated = 73, TeamChange = 74,
    FriendsScoresHighlightedItemsReady = 75, BattleSettingsSubmited = 76, BattleTutorialSkipping = 77,
    OnReadyToStartWindowsQueue = 78, ProfileServerChoosed = 79, RewardedVideoClicked = 80, DeathAnimationDone = 81,
    VipAccountPurchased = 82, SoundVolumeChanged = 83, GetTutorReward = 84, DroneActivated = 85,
    BuyForRealClick = 86,
    TankJoinedBattle = 100, TankRespawned = 101, TankOutOfTime = 102, PlayerKickout = 103, GoldAcquired = 104,
    SilverAcquired = 105, ExperienceAcquired = 106, VehicleSelected = 107, FuelAcquired = 108,
    TankLeftTheGame = 109, TakeYourTeamId = 111, FuelUpdated = 112, MaxFuelUpdated = 113, VipTimerUpdated = 114,
    GoldRushPlayerStakes = 115, RevengeDone = 116, TimerTick = 117, QualityLevelChanged = 118, MyTankShots = 119,
    DecalSelected = 120, CamouflageBought = 121, VehicleBought = 122, VehicleInstalled = 123, ModuleBought = 124,
    NewPlayerConnected = 125, PlayerDisconnected = 126, VehicleCrashing = 127, VoiceRequired = 128,
    TutorialIndexChanged = 129, BattleLessonAccomplished = 130, BattleEnd = 131, QuestCompleted = 132,
    NormalDisconnectNotice = 133, PatternSelected = 134, WeaponOverheated = 135, PatternExpired = 136,
    DecalExpired = 137, ModuleSelected = 138, StartTurretRotation = 139, StopTurretRotation = 140,
    WeaponReloaded = 141, BattleLessonStarted = 142, HangarVehicleGeometryLoaded = 143, ConsumableBought = 144,
    FlagSettingsChanged = 145, VipConsumableClicked = 146, DailyBonusTaken = 147, FortuneWheelRolled = 148,
    ConsumableKitBought = 149, BattleVehicleMaterialsChanged = 150, BattleVehicleMaterialsPooled = 151,
    CachedBattleConsumableDestroyed = 152, VehicleExploded = 153, VehicleTakeDeadlyDamage = 155,
    TryingTakeItem = 201, TankHealthChanged = 202, TankEffectCancelled = 203, ProfileMoneyChange = 204,
    TankAvailabilityChanged = 205, StartBurstFire = 206, StopBurstFire = 207, BonusDestroyed = 208,
    EngineStateChanged = 209, NewLayerInTeamMask = 210, OffLayerInTeamMask = 211,
    VehicleRotationStateChanged = 212, ConsumableUsed = 213, TankShotMissed = 214, BattleCamouflageDrawn = 215,
    BattleStickerDrawn = 216, AoeAverageDamagePerHit = 217,
    HelicopterKilled = 300,
    ItemTaken = 500, StartBurstAimedFire = 502, StopBurstAimedFire = 503, TankKilled = 504,
    SecondaryWeaponUsed = 600, StartBurstFireWithPositionAndWeaponId = 601,
    ShowNextPage = 700, NetworkDisconnectWithCause = 701,
    NowImMaster = 900, VipStatusUpdated = 901, OnStatTableChangeVisibility = 902, MessageBoxChangeVisibility = 904,
    IRCMLaunchRequired = 906, MissileThreat = 907, SACLOSLaunchRequired = 908, ZoomStateChanged = 910,
    HighPingAlarm = 911, OnNotifierChangeVisibility = 913, OnBattleSettingsChangeVisibility = 914,
    OnBattleChatCommandsChangeVisibility = 915, AutoWalkStateChanged = 916, AimingKeepTargetStateChanged = 917,
    TankEffectApply = 1100, ShellEffect = 1101, TankEffectRequest = 1102,
    SACLOSAimed = 1200, TargetLockChanged = 1201,
    ShellStateChanged = 1400,
    FirstRequestToMaster = 1500, TankTakesDamage = 1501, BattleChatCommand = 1502,
    ChangeElementStateRequest = 1503, TankDamageApplied = 1504, ChangeConsumableInventoryState = 1505,
    ConsumableInventoryStateChanged = 1506, DeadZoneObjectStateChanged = 1507, DiscountStateChanged = 1508,
    ShellHit = 1509, PageChanged = 1510, ModuleReceived = 1511, WatchedRewardedVideoServerResponse = 1512,
    ActionBoxButtonClicked = 1513, TankDamageCalculated = 1514,
    TargetAimed = 1700,
    Manual = 10002
)
// clang-format on

// What start-up, options and profile send; all are local.
//   AfterWebPlatformDefined, ProfileServerChoosed,
//   ServerDataReceived                                 no data: social services, region, options are there
//   OnLanguageChange, GameModeChanged                  no data: the new one is in force
//   TimerTick                                          no payload; once a second
//   ProfileInfoLoadedFromServer, ShopInfoLoadedFromServer,
//   VehiclesUpgradesReceived                           no payload: the server's word has replaced ours
//   PlayerLevelChanged, NickNameChanged, ClanChanged,
//   FriendInviteSuccess                                no payload
//   ProfileMoneyChange                                 II: gold, silver
//   FuelUpdated, MaxFuelUpdated                        I: whole cans in the tank, cans that it holds
//   VipStatusUpdated                                   B: the player is a VIP
//   VehicleSelected                                    I: vehicle id

// What the hangar and the interface send; all are local.
//   AfterLocalizationLoad, AfterHangarInit             no data: the hangar's start-up begins, is over
//   GameUpdateRequired                                 no payload: start-up ends here
//   OnReadyToStartWindowsQueue                         no payload: queued windows may open
//   TouchableAreaChanged, ScoresBoxActivated           no payload: the leaderboards open or close, are there
//   ScoresHighlightedItemsReady,
//   FriendsScoresHighlightedItemsReady                 no payload: the boards are built, the friends board is
//   WeeklyAwardsChanged                                no payload: the next prize that was won is due
//   DailyBonusTaken, FortuneWheelRolled                I: day of the ladder, `EntityTypes` of the sector won
//   GameCenterDisabled                                 no payload: this device has no game services
//   WentToBattle                                       no payload: the hangar is being left
//   PageChanged                                        U: name of the previous page, of the new one
//   VoiceRequired                                      I: `VoiceEventKey`, or -1 for none
//   DiscountStateChanged                               U: `EntityTypes`, id, whether the discount runs
//   MessageBoxChangeVisibility                         B: shown
//   ChangeElementStateRequest                          U: boxed `ChangeElementStateRequestInfo`
//   ResolutionChanged, WindowModeChanged               no data
//   RewardedVideoClicked                               I: `RewardedVideoController::State`, the place of the video
//   WatchedRewardedVideoServerResponse                 U: the same, when the server has paid

// What vehicles send. Ids are player ids; "own" events come from the local player's vehicle only.
//   TankJoinedBattle, TankRespawned, TankLeftTheGame   I: id
//   TankOutOfTime                                      I: id of a bot that is removed; local
//   StartTurretRotation, StopTurretRotation            I: id
//   TankAvailabilityChanged                            II: id, 1 when it is in play or else 0
//   TankHealthChanged                                  II: id, armour
//   TankTakesDamage                                    U: a `DamageMessage`; a negative damage heals
//   TankDamageCalculated                               U: victim, damage as applied, hits, shell type; on the owner
//   TankDamageApplied                                  U: victim, damage above 0, attacker, shell type, world point
//   TankKilled                                         III: victim, attacker, shell type
//   StartBurstFireWithPositionAndWeaponId              IIIV: shooter, target or -1, `WeaponHand`, aim point
//   StartBurstFire, StopBurstFire                      II: shooter, shell type
//   StartBurstAimedFire, StopBurstAimedFire            III: shooter, shell type, target or -1
//   SecondaryWeaponUsed                                IIIV: shooter, shell type, target or -1, aim point on the target
//   SACLOSAimed                                        IB: shooter, whether his missile is locked
//   SACLOSLaunched, IRCMLaunched                       no data; own helicopter
//   SACLOSLaunchRequired, IRCMLaunchRequired           B: whether the button should ask to be used
//   ShellStateChanged                                  BIIII: still in the air, target, shooter, shell type, its key
//   MissileThreat                                      B: whether any missile is on its way to the player
//   VehicleCrashing                                    I: id; on its owner
//   HelicopterKilled                                   IIV: victim, last attacker, where the crash began
//   EngineStateChanged, VehicleRotationStateChanged    II: id, `EngineState` or `VehicleRotationState`; on the owner
//   TankEffectApply                                    IE: id, effect
//   TankEffectCancelled                                II: id, effect id
//   GoldAcquired, SilverAcquired, ExperienceAcquired,
//   FuelAcquired                                       I: amount; own
//   MyTankRespawned, DeathAnimationDone                no data; own
//   BattleCamouflageDrawn, BattleStickerDrawn          II: id, camouflage (0 after a reset) or decal
//   PatternExpired, DecalExpired                       no data; own, also in the hangar

// What the course of a battle sends.
//   NetworkRoomListReceived, NetworkJoinedRoom, JoinRoomFailed, LeftRoom, BeforeReconnecting, TroubleDisconnect,
//   MasterDisconnectAnswer, RoomBusyListTrimmed, NetworkRoomCustomPropertiesChanged, MainTankAppeared,
//   TeamScoreChanged, GameProlonged, OnExitToHangar    no data
//   NowImMaster                                        B: this client has created the room
//   NewPlayerConnected, PlayerDisconnected, NormalDisconnectNotice, TankOutOfTime, PlayerKickout, VehicleExploded,
//   FlagSettingsChanged                                I: id
//   FirstRequestToMaster                               U: the `TankData` of a player who asks for a team
//   TakeYourTeamId                                     I: team, or -1 when there is no place
//   NetworkDisconnectWithCause                         S: cause
//   HighPingAlarm                                      B: raised or cleared
//   RevengeDone                                        I: id of the victim
//   BattleEnd                                          I: `BattleController::EndBattleCause`
//   GoldRushPlayerStakes                               I: gold
//   TryingTakeItem                                     II: view id of the bonus, id of the taker
//   ItemTaken                                          III: `BonusType`, amount, id of the taker
//   BonusDestroyed                                     II: `BonusType`, view id; on the master

// What weapons, items and the battle inventory send.
//   WeaponOverheated, WeaponReloaded, MyTankShots      I: shell type; own
//   ShellHit                                           U: a `DamageMessage` that sums several hits
//   TankShotMissed                                     II: shooter, shell type or 0
//   AoeAverageDamagePerHit                             II: shooter, mean damage of those whom one blast hit
//   TargetAimed                                        IIB: who aims, at whom, found or lost
//   ConsumableUsed                                     II: id, consumable id
//   TankEffectRequest                                  IE: id of the vehicle whose owner shall apply it, effect
//   CachedBattleConsumableDestroyed                    I: view id of the item
//   DroneActivated                                     no data; own
//   ChangeConsumableInventoryState                     U: consumable id, put in or take out, slot or -1 for any
//   ConsumableInventoryStateChanged                    U: consumable id, whether it was put in, the slot asked for

// What the battle screen and the settings send.
//   BattleGUIIntialized                                the own vehicle has appeared and the screen is shown
//   ChangeZoomState                                    asks the camera to zoom in or out
//   SettingsSubmited, BattleSettingsSubmited           no payload: the hangar's page, the battle's window was applied
//   SoundVolumeChanged, QualitySettingsChanged         the new value is in force
//   OnNotifierChangeVisibility, OnBattleSettingsChangeVisibility, OnBattleChatCommandsChangeVisibility,
//   OnStatTableChangeVisibility                        B: shown
//   ZoomStateChanged                                   B: zoomed in
//   PlayerFled, BattleTutorialSkipping                 no payload: the player leaves a battle early, skips the lessons
//   AutoWalkStateChanged, AimingKeepTargetStateChanged B: on
//   BattleChatCommand                                  U: sender's id, `BattleChatCommands::Id`; to each of his team
//   DeadZoneObjectStateChanged                         U: boxed `Ref<IDeadZone>`, shown

// What the shops of vehicles, modules and body kits send; all are local.
//   VehicleShopFilled, PatternShopFilled, DecalShopFilled, BuyForRealClick   no payload
//   VehicleSelected, PatternSelected, DecalSelected, ModuleSelected          I: catalogue id
//   VehicleBought, VehicleInstalled, CamouflageBought  I: catalogue id
//   HangarVehicleGeometryLoaded                        I: id of an owned vehicle whose model is complete
//   ModuleBought                                       I: 0
//   ModuleReceived                                     U: vehicle id, `ModuleType`
//   ActionBoxButtonClicked                             U: see `ActionBoxClick`

// What the bank, the shop of consumables and the account's pages send; all are local.
//   BankInitialized                                    no data: the store is ready and the bank's lists are built
//   TapjoyContentReceived                              no data: the offer wall has something to show
//   ConsumableBought, ConsumableKitBought              I: catalogue id; also when the hangar has been left meanwhile
//   VipConsumableClicked                               I: id of the consumable that a player without VIP tried to buy
//   NickNameManuallyChanged                            no data: the page that asks for a name is left
//   VipAccountPurchased                                no payload: the store has sold a VIP account

// What the tutorials send; all are local.
//   TutorialsInitialized                               no data: the steps of the current tutorial are made
//   TutorialIndexChanged                               I: `ProfileInfo::TutorialIndex`, which names the next one
//   GetTutorReward                                     no data: the reward was taken
//   BattleLessonStarted, BattleLessonAccomplished      I: `BattleLessons`

// What quality levels and voices send; all are local.
//   QualityLevelChanged                                I: the new `GraphicsLevel`
//   BattleVehicleMaterialsChanged,
//   BattleVehicleMaterialsPooled                       I: id
//   TankTakeDamageNeedVoice                            no data

/// Who may send an event to other players.
enum class EventSender {
    AnyPlayer,
    Himself,         ///< the player whom the payload names first
    HimselfOrMaster, ///< or the master client, which drives the bots and watches who takes a bonus
    Master,          ///< the master client
    MasterOrToHim,   ///< the master client, or anyone when this client is the master itself
};

/// The events that travel between players, and from whom one is accepted; every other event is local. None: it never
/// travels.
const EventSender* FindEventSender(EventId id);

} // namespace game
