#pragma once
#include "engine/value/Enum.h"

namespace game {

// clang-format off
/// What a new player does; each step is reported once for an installation.
ENUM(BegginerStep, int,
    None = 0, ClientStart = 1, AssetBundlesDownloadStart = 2, AssetBundlesDownloadEnd = 3, ServerSelected = 4,
    EULAShow = 5, EULAAccept = 6, GoToBattleTutorial = 7, BattleTutorialStart = 8, Move = 9, Rotation = 10,
    Bonus = 11, Shoot = 12, NameSkip = 13, NameEnter = 14, GoToFirstBattleMap = 15, FirstBattleStart = 16,
    FirstBattleMid = 17, FirstBattleEndCorrect = 18, FirstBattleEndNotCorrect = 19, HangarAfterFirstBattle = 20,
    GoToSecondBattleMap = 21, SecondBattleStart = 22, SecondBattleMid = 23, SecondBattleEndCorrect = 24,
    SecondBattleEndNotCorrect = 25, HangarAfterSecondBattle = 26, LvlTwoUp = 27, ModuleUpgrade = 28,
    PatternBuy = 29, TutorialCompleted = 30, TutorialSkipButton = 31, OtherExit = 32
)
ENUM(PageOrDirectoryName, int,
    None = 0, VehicleShop = 1, ModuleShop = 2, CamouflageShop = 3, EnergyBlockShop = 4, GoToBank = 5, VipShop = 6,
    GoToBattle = 7, SettingsHangarMain = 8, SettingsHangarConfigurationn = 9, SettingsHangarNotifications = 10,
    SettingsHangarGraphics = 11, SettingsHangarAdvancedInputSettings = 12, SuperWeaponShop = 13, KitShop = 14,
    BattleSettingsMain = 15, BattleChatCommands = 16, Quests = 17
)
// clang-format on
/// Its numbers are not those of `PriceCurrency`.
ENUM(CurrencyType, int, None = 0, Silver = 1, Gold = 2)

} // namespace game
