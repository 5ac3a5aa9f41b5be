#pragma once
#include "engine/value/Enum.h"
#include "game/data/Price.h"

namespace game {
ENUM(GAScreens, int, Battle = 0)
} // namespace game

/// The words that analytics events are made of; each is sent as its name, split into words.
namespace game::GAEvent {

// clang-format off
ENUM(Category, int,
    NicknameChanging = 0, FuelBuying = 1, VehicleBuying = 2, ModuleBuying = 3, ModuleDeliveryBuying = 4,
    LevelUp = 5, CamouflageBuying = 6, StickerBuying = 7, VIPAccountBuying = 8, FacebookIntegration = 9,
    JoinBattle = 10, LeaveBattle = 11, PickedUpBonus = 12, RespawnHastenBuying = 13, RespawnBonusBuying = 14,
    GameProlongationBuying = 15, SilverEarnedInBattle = 16, GoldEarnedInBattle = 17, ExperienceEarnedInBattle = 18,
    Quest = 19, SpecialOffer = 20, Advertisement = 21, Tutorials = 22, BattleLessons = 23, NetworkDisconnect = 24,
    ChooseServer = 25, RewardedVideo = 26, ConsumableUsage = 27, ConsumableBuying = 28, VIPConsumableClicked = 29,
    VIPAccountBoughtAfterVIPConsumableClicked = 30, DailyBonus = 31, FortuneWheel = 32, ConsumableKitBuying = 33
)
ENUM(Action, int,
    ClosedWindow = 0, Bought = 1, NotEnoughMoney = 2, Cancelled = 3, Succeed = 4, Failed = 5,
    GotViaFacebookInvitation = 6, GotViaMoimirInvitation = 7, GotViaOdnoklassnikiInvitation = 8,
    GotViaVKAndroidInvitation = 9, GotViaVKWebGLInvitation = 10, GotViaVKiOSInvitation = 11, Completed = 12,
    LeftBattleManually = 13, LeftBattleInactive = 14, LeftBattleTimeouted = 15, LeftBattleDisconnected = 16,
    LeftBattlePaused = 17, LeftBattleForSecondEnter = 18, LeftBattleCompletedTutorial = 19,
    LeftBattleUnknownCause = 20, Finished = 21, Skipped = 22, Displayed = 23, Clicked = 24, Taken = 25, Rolled = 26
)
ENUM(Label, int,
    Accepted = 0, Rejected = 1, ForReward = 2, Default = 3, PlayerLevel = 4
)
/// No slot of its own: it is appended to one.
ENUM(Subject, int,
    VehicleID = 0, ModuleType = 1, CamouflageID = 2, StickerID = 3, VIPOfferID = 4, MapName = 5, Quest = 6,
    Tutorial = 7, BattleLesson = 8, PlayerLevel = 9, GoldAmount = 10, SilverAmount = 11, ExperienceAmount = 12,
    BonusType = 13, From0To1 = 14, From2To5 = 15, From6To10 = 16, From11To25 = 17, MoreThan25 = 18,
    From0To1000 = 19, From1001To2000 = 20, From2001To3000 = 21, From3001To4000 = 22, MoreThan4000 = 23,
    FreeVehicle = 24, EngineAds = 25, Chartboost = 26, Brimvale = 27, NetworkDisconnectCause = 28, GameMode = 29,
    Region = 30, State = 31, ConsumableID = 32, Day = 33, Reward = 34, KitID = 35, QualityLevel = 36
)
// clang-format on

struct Converter {
    /// The bucket of an amount of money.
    static Subject ToQuantitySubject(int source, PriceCurrency currency);
};

} // namespace game::GAEvent
