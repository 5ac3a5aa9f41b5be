#include "game/core/events/EventId.h"

#include <algorithm>
#include <optional>

#include "game/core/events/EventInfo.h"

namespace game {

namespace {

struct Row {
    EventId id;
    const char* payload;                  ///< see `EventInfo::Has`
    std::optional<EventSender> from = {}; ///< none: it never leaves this client
};

// One row for each event that is sent: its payload, who may send it to other players, and what the payload's fields
// say. "id" is a player's, "own" events come from the local player's vehicle only. Ids that are missing here are never
// sent; they only keep their number.
// clang-format off
constexpr auto ROWS = [] {
    using enum EventId;
    using enum EventSender;
    return std::to_array<Row>({
    // Start-up, options and profile
    {AfterWebPlatformDefined,              ""},                  // the social services are there
    {ProfileServerChoosed,                 ""},                  // the region is chosen
    {ServerDataReceived,                   ""},                  // the options are applied
    {OnLanguageChange,                     ""},                  // the new language is in force
    {GameModeChanged,                      ""},
    {TimerTick,                            ""},                  // once a second
    {ProfileInfoLoadedFromServer,          ""},                  // the server's word has replaced ours, as with the next two
    {ShopInfoLoadedFromServer,             ""},
    {VehiclesUpgradesReceived,             ""},
    {PlayerLevelChanged,                   ""},
    {NickNameChanged,                      ""},
    {ClanChanged,                          ""},
    {FriendInviteSuccess,                  ""},
    {ProfileMoneyChange,                   "II"},                // gold, silver
    {FuelUpdated,                          "I"},                 // whole cans in the tank
    {MaxFuelUpdated,                       "I"},                 // cans that it holds
    {VipStatusUpdated,                     "B"},                 // the player is a VIP

    // The hangar and the interface
    {AfterLocalizationLoad,                ""},                  // the hangar's start-up begins
    {AfterHangarInit,                      ""},                  // the hangar's start-up is over
    {GameUpdateRequired,                   ""},                  // start-up ends here
    {OnReadyToStartWindowsQueue,           ""},                  // queued windows may open
    {TouchableAreaChanged,                 ""},                  // the leaderboards open or close
    {ScoresBoxActivated,                   ""},                  // the leaderboards are there
    {ScoresHighlightedItemsReady,          ""},                  // the boards are built
    {FriendsScoresHighlightedItemsReady,   ""},                  // the friends board is built
    {WeeklyAwardsChanged,                  ""},                  // the next prize that was won is due
    {DailyBonusTaken,                      "I"},                 // day of the ladder
    {FortuneWheelRolled,                   "I"},                 // `EntityTypes` of the sector won
    {GameCenterDisabled,                   ""},                  // this device has no game services
    {WentToBattle,                         ""},                  // the hangar is being left
    {PageChanged,                          "USS"},               // name of the previous page, of the new one
    {VoiceRequired,                        "I"},                 // `VoiceEventKey`, or -1 for none
    {DiscountStateChanged,                 "UIIB"},              // `EntityTypes`, id, whether the discount runs
    {MessageBoxChangeVisibility,           "B"},                 // shown
    {ChangeElementStateRequest,            "UO"},                // `ChangeElementStateRequestInfo`
    {ResolutionChanged,                    ""},
    {WindowModeChanged,                    ""},
    {RewardedVideoClicked,                 "I"},                 // `RewardedVideoController::State`, the place of the video
    {WatchedRewardedVideoServerResponse,   "UI"},                // the same, when the server has paid

    // The shops, the bank and the account's pages
    {VehicleShopFilled,                    ""},
    {PatternShopFilled,                    ""},
    {DecalShopFilled,                      ""},
    {ShopManagerItemsLoaded,               ""},                  // prices have changed
    {BuyForRealClick,                      ""},
    {VehicleSelected,                      "I"},                 // catalogue id, as with the next nine
    {PatternSelected,                      "I"},
    {DecalSelected,                        "I"},
    {ModuleSelected,                       "I"},
    {VehicleBought,                        "I"},
    {VehicleInstalled,                     "I"},
    {CamouflageBought,                     "I"},
    {ConsumableBought,                     "I"},                 // also when the hangar has been left meanwhile
    {ConsumableKitBought,                  "I"},
    {VipConsumableClicked,                 "I"},                 // a player without VIP tried to buy it
    {HangarVehicleGeometryLoaded,          "I"},                 // id of an owned vehicle whose model is complete
    {ModuleBought,                         "I"},                 // 0
    {ModuleReceived,                       "UII"},               // vehicle's catalogue id, `ModuleType`
    {ActionBoxButtonClicked,               "UI??"},              // see `ActionBoxClick`
    {ChangeConsumableInventoryState,       "UIBI"},              // consumable id, put in or take out, slot or -1 for any
    {ConsumableInventoryStateChanged,      "UIBI"},              // consumable id, whether it was put in, the slot asked for
    {BankInitialized,                      ""},                  // the store is ready and the bank's lists are built
    {TapjoyContentReceived,                ""},                  // the offer wall has something to show
    {VipAccountPurchased,                  ""},                  // the store has sold a VIP account
    {NickNameManuallyChanged,              ""},                  // the page that asks for a name is left

    // The course of a battle
    {NetworkRoomListReceived,              ""},
    {NetworkJoinedRoom,                    ""},
    {JoinRoomFailed,                       ""},
    {LeftRoom,                             ""},
    {BeforeReconnecting,                   ""},
    {TroubleDisconnect,                    ""},
    {MasterDisconnectAnswer,               "",     MasterOrToHim}, // to a leaving player's notice
    {RoomBusyListTrimmed,                  ""},
    {NetworkRoomCustomPropertiesChanged,   ""},
    {MainTankAppeared,                     ""},
    {TeamScoreChanged,                     ""},
    {GameProlonged,                        ""},
    {OnExitToHangar,                       ""},
    {NowImMaster,                          "B"},                 // this client has created the room
    {NewPlayerConnected,                   "I"},                 // id
    {PlayerDisconnected,                   "I"},                 // id
    {NormalDisconnectNotice,               "I",    Himself},     // id of the player who is leaving
    {PlayerKickout,                        "I",    Himself},     // id
    {VehicleExploded,                      "I",    Himself},     // id
    {FlagSettingsChanged,                  "I"},                 // id
    {FirstRequestToMaster,                 "UO",   Himself},     // `TankData` of a player who asks for a team
    {TakeYourTeamId,                       "I",    Master},      // team, or -1 when there is no place
    {NetworkDisconnectWithCause,           "S"},                 // cause
    {HighPingAlarm,                        "B"},                 // raised or cleared
    {RevengeDone,                          "I"},                 // id of the victim
    {BattleEnd,                            "I"},                 // `BattleController::EndBattleCause`
    {GoldRushPlayerStakes,                 "I",    AnyPlayer},   // gold
    {TryingTakeItem,                       "II",   HimselfOrMaster}, // view id of the bonus, id of the taker
    {ItemTaken,                            "III",  Master},      // `BonusType`, amount, id of the taker
    {BonusDestroyed,                       "II"},                // `BonusType`, view id; on the master

    // Vehicles
    {TankJoinedBattle,                     "I"},                 // id
    {TankRespawned,                        "I"},                 // id
    {TankLeftTheGame,                      "I"},                 // id
    {TankOutOfTime,                        "I",    Himself},     // id; local for a bot that is removed
    {StartTurretRotation,                  "I"},                 // id
    {StopTurretRotation,                   "I"},                 // id
    {TankAvailabilityChanged,              "II"},                // id, 1 when it is in play or else 0
    {TankHealthChanged,                    "II"},                // id, armour
    {TankTakesDamage,                      "UIIIIIV?", HimselfOrMaster}, // a `DamageMessage`; a negative damage heals
    {TankDamageCalculated,                 "UIIII"},             // victim, damage as applied, hits, shell type; on the owner
    {TankDamageApplied,                    "UIIIIV", HimselfOrMaster}, // victim, damage above 0, attacker, shell type, point
    {TankKilled,                           "III",  HimselfOrMaster}, // victim, attacker, shell type
    {EngineStateChanged,                   "II"},                // id, `EngineState`; on the owner
    {VehicleRotationStateChanged,          "II"},                // id, `VehicleRotationState`; on the owner
    {TankEffectApply,                      "IE",   HimselfOrMaster}, // id, effect
    {TankEffectRequest,                    "IE",   AnyPlayer},   // id of the vehicle whose owner shall apply it, effect
    {TankEffectCancelled,                  "II",   HimselfOrMaster}, // id, effect id
    {GoldAcquired,                         "I"},                 // amount; own, as with the next three
    {SilverAcquired,                       "I"},
    {ExperienceAcquired,                   "I"},
    {FuelAcquired,                         "I"},
    {MyTankRespawned,                      ""},                  // own
    {DeathAnimationDone,                   ""},                  // own
    {BattleCamouflageDrawn,                "II"},                // id, camouflage or 0 after a reset
    {BattleStickerDrawn,                   "II"},                // id, decal
    {PatternExpired,                       ""},                  // own, also in the hangar
    {DecalExpired,                         ""},
    {VehicleCrashing,                      "I"},                 // id; on its owner
    {HelicopterKilled,                     "IIV",  HimselfOrMaster}, // victim, last attacker, where the crash began

    // Weapons and items
    {StartBurstFireWithPositionAndWeaponId, "IIIV", HimselfOrMaster}, // shooter, target or -1, `WeaponHand`, aim point
    {StartBurstFire,                       "II",   HimselfOrMaster}, // shooter, shell type
    {StopBurstFire,                        "II",   HimselfOrMaster},
    {StartBurstAimedFire,                  "III",  HimselfOrMaster}, // shooter, shell type, target or -1
    {StopBurstAimedFire,                   "III",  HimselfOrMaster},
    {SecondaryWeaponUsed,                  "IIIV", HimselfOrMaster}, // shooter, shell type, target or -1, point on the target
    {WeaponOverheated,                     "I"},                 // shell type; own
    {WeaponReloaded,                       "I"},
    {MyTankShots,                          "I"},
    {ShellHit,                             "UIIIIIV?", HimselfOrMaster}, // a `DamageMessage` that sums several hits
    {TankShotMissed,                       "II"},                // shooter, shell type or 0
    {AoeAverageDamagePerHit,               "II"},                // shooter, mean damage of those whom one blast hit
    {TargetAimed,                          "IIB"},               // who aims, at whom, found or lost
    {ConsumableUsed,                       "II",   HimselfOrMaster}, // id, consumable id
    {CachedBattleConsumableDestroyed,      "I"},                 // view id of the item
    {DroneActivated,                       ""},                  // own
    {SACLOSAimed,                          "IB"},                // shooter, whether his missile is locked
    {SACLOSLaunched,                       ""},                  // own helicopter
    {IRCMLaunched,                         ""},
    {SACLOSLaunchRequired,                 "B"},                 // whether the button should ask to be used
    {IRCMLaunchRequired,                   "B"},
    {ShellStateChanged,                    "BIIII"},             // still in the air, target, shooter, shell type, its key
    {MissileThreat,                        "B"},                 // whether any missile is on its way to the player

    // The battle's screen, settings and quality
    {BattleGUIIntialized,                  ""},                  // the own vehicle has appeared and the screen is shown
    {ChangeZoomState,                      ""},                  // asks the camera to zoom in or out
    {ZoomStateChanged,                     "B"},                 // zoomed in
    {SettingsSubmited,                     ""},                  // the hangar's page was applied
    {BattleSettingsSubmited,               ""},                  // the battle's window was applied
    {SoundVolumeChanged,                   ""},                  // the new value is in force
    {QualitySettingsChanged,               ""},
    {QualityLevelChanged,                  "I"},                 // the new `GraphicsLevel`
    {BattleVehicleMaterialsChanged,        "I"},                 // id
    {BattleVehicleMaterialsPooled,         "I"},                 // id
    {OnNotifierChangeVisibility,           "B"},                 // shown, as with the next three
    {OnBattleSettingsChangeVisibility,     "B"},
    {OnBattleChatCommandsChangeVisibility, "B"},
    {OnStatTableChangeVisibility,          "B"},
    {PlayerFled,                           ""},                  // the player leaves a battle early
    {AutoWalkStateChanged,                 "B"},                 // on
    {AimingKeepTargetStateChanged,         "B"},                 // on
    {BattleChatCommand,                    "UII",  Himself},     // his id, `BattleChatCommands::Id`; to each of his team
    {DeadZoneObjectStateChanged,           "UOB"},               // `Ref<IDeadZone>`, shown
    {TankTakeDamageNeedVoice,              ""},

    // The tutorials
    {TutorialsInitialized,                 ""},                  // the steps of the current tutorial are made
    {TutorialIndexChanged,                 "I"},                 // `ProfileInfo::TutorialIndex`, which names the next one
    {GetTutorReward,                       ""},                  // the reward was taken
    {BattleLessonStarted,                  "I"},                 // `BattleLessons`
    {BattleLessonAccomplished,             "I"},
    {BattleTutorialSkipping,               ""},                  // the player skips the lessons

    // Listened to, but sent by no part of this product
    {QuestCompleted,                       "I"},
    {ShellEffect,                          "IE"},                // id, effect
    {TargetLockChanged,                    "IB"},                // target, locked
    {VehicleTakeDeadlyDamage,              "I"},                 // id
    });
}();
// clang-format on

const Row* Find(EventId id) {
    const auto row = std::ranges::find(ROWS, id, &Row::id);
    return row == ROWS.end() ? nullptr : &*row;
}

} // namespace

const EventSender* FindEventSender(EventId id) {
    const Row* row = Find(id);
    return row && row->from ? &*row->from : nullptr;
}

bool IsPayloadOf(EventId id, const EventInfo* info) {
    const Row* row = Find(id);
    return row && (info ? info->Has(row->payload) : *row->payload == '\0');
}

} // namespace game
