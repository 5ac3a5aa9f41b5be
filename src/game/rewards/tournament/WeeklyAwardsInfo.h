#pragma once
#include <map>
#include <optional>

#include "game/core/scene/Singleton.h"
#include "game/rewards/tournament/BoardWindow.h"
#include "game/rewards/tournament/WeeklyAward.h"

namespace game {

class JsonPrefs;
class SpriteFromRes;

/// The page with the prizes that the weekly tournament pays in one area.
class WeeklyAwardsInfo : public BoardWindow, public Singleton<WeeklyAwardsInfo, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE = "WeeklyAwardsInfo";
    using Awards = std::map<Models::WeeklyAwardsArea, std::vector<Models::WeeklyAward>>;

    /// For the places 1, 2, 3 and 4 to 10; read from the options once in a run.
    static const Awards& WeeklyAwards();
    /// Of the areas that have any. A faulty entry is logged and left out.
    static Awards AwardsFromJSONPrefs(const JsonPrefs& weeklyAwardsJsonPrefs);
    /// In any letter case.
    static std::optional<Models::WeeklyAwardsArea> WeeklyAwardAreaFromKey(std::string_view key);
    /// What a player posts about the tournament of an area.
    static std::string PostAbout(Models::WeeklyAwardsArea area);

    /// Nothing for an area without prizes. `place` is the player's.
    void ShowWeeklyAwardsInfoPage(std::optional<int> place, const std::string& area, const std::string& areaName);
    static void OnOKButtonPress();
    void OnShareButtonPress();

    engine::Ref<engine::Ui2dTextMesh> lblTimer; ///< written by the leaderboard box
    engine::Ref<engine::Ui2dTextMesh> selectedArea = engine::needed;
    engine::Ref<LabelLocalizationAgent> playerPlace = engine::needed;
    engine::Ref<SpriteFromRes> mainCharacterTexture;
    std::vector<Models::AwardForPlace> awardsForPlaces;

    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(WeeklyAwardsInfo, (BoardWindow),
                         (lblTimer, selectedArea, playerPlace, mainCharacterTexture, awardsForPlaces, OnOKButtonPress,
                          OnShareButtonPress),
                         (), ())

private:
    static inline engine::PerApp<std::optional<Awards>> weeklyAwards;

    std::optional<Models::WeeklyAwardsArea> weeklyAwardsAreaKey;
};

} // namespace game
