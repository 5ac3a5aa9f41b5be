#pragma once

#include <string>

#include "engine/core/PerApp.h"
#include "engine/value/Enum.h"
#include "engine/value/OrderedMap.h"

namespace game {

/// The game's achievements, and what the device's game services call them.
class AchievementsIds {
public:
    // The names are keys of stored profiles. A level's achievement has the level as its value.
    ENUM_IN_CLASS(Id, int, ReachedLevel2 = 2, ReachedLevel3 = 3, ReachedLevel4 = 4, ReachedLevel5 = 5,
                  ReachedLevel6 = 6, ReachedLevel7 = 7, ReachedLevel8 = 8, ReachedLevel9 = 9, ReachedLevel10 = 10,
                  ReachedLevel11 = 11, ReachedLevel12 = 12, ReachedLevel13 = 13, ReachedLevel14 = 14,
                  ReachedLevel15 = 15, ReachedLevel16 = 16, ReachedLevel17 = 17, ReachedLevel18 = 18,
                  ReachedLevel19 = 19, ReachedLevel20 = 20, ReachedLevel21 = 21, ReachedLevel22 = 22,
                  ReachedLevel23 = 23, ReachedLevel24 = 24, ReachedLevel25 = 25, ReachedLevel26 = 26,
                  ReachedLevel27 = 27, ReachedLevel28 = 28, ReachedLevel29 = 29, ReachedLevel30 = 30,
                  ReachedLevel31 = 31, ReachedLevel32 = 32, ReachedLevel33 = 33, ReachedLevel34 = 34,
                  ReachedLevel35 = 35, ReachedLevel36 = 36, Newbie = 37, Experienced = 38, Professional = 39,
                  Annihilator = 40, Killer = 41, Terminator = 42, Soldier = 43, Sergeant = 44, Colonel = 45, Gamer = 46,
                  Admirer = 47, Fan = 48, Scout = 49, Traveler = 50, Wanderer = 51, Survivor = 52)
    ENUM_IN_CLASS(PlayServiceType, int, Disabled = 0, GooglePlay = 1, IOSGameCenter = 2, MACGameCenter = 3,
                  SocialNetworks = 4)

    static PlayServiceType CurrentPlayService();

    /// Fills the look-ups, once; an error line when this product is not registered with the service.
    static void Init();
    // False, with a line in the log, for what is unknown.
    static bool GetAchievementIdFromStoreId(const std::string& storeId, Id& id);
    static bool GetAchieveIdFromEnumString(const std::string& name, Id& id);
    // Empty when this product is not registered with the service.
    static std::string GetLeaderboardId();
    static std::string GetAchievementIdFromDataDic(Id id);

private:
    static inline engine::PerApp<engine::OrderedMap<std::string, Id>> storeIdToEnum;
    static inline engine::PerApp<engine::OrderedMap<std::string, Id>> enumStringToEnum;
};

} // namespace game
