#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/math/Colors.h"

namespace engine {
class Renderer;
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class PlayerStat;

/// One player's line on the scoreboard.
class StatTableRow : public engine::Component {
public:
    // Without one of these five the row stays disabled.
    engine::Ref<engine::Ui2dTextMesh> lblRank;
    engine::Ref<engine::Ui2dTextMesh> lblPlayerName;
    engine::Ref<engine::Ui2dTextMesh> lblScore;
    engine::Ref<engine::Ui2dTextMesh> lblKills;
    engine::Ref<engine::Ui2dTextMesh> lblDeaths;
    engine::Ref<engine::Ui2dSlicedSprite> sprPremiumIcon = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sprGoldRushLeader = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprFlag = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprKiller = engine::needed; ///< marks who killed the player last
    float lblPlayerNameMaxWidth = 400;
    engine::Color clanNameColor{1, 1, 0.09f, 1};
    std::string clanNameFormatString = " {0}[{1}]"; ///< a colour code, and the clan
    engine::Ref<engine::Ui2dTextMesh> lblClanName;  ///< none: the clan follows the name
    float lblClanNameMaxWidth = 400;
    engine::Ref<ActivatedUpDownButton> interlacedBackgrounds;
    engine::Ref<engine::Renderer> hideThisBgInTeamMode;

    void SetRank(int rank);
    void SetScore(int score);
    void SetKills(int kills);
    void SetDeaths(int deaths);
    const std::string& PlayerName() const;
    void SetPlayerName(const std::string& name);
    /// After the name.
    void SetClanName(const std::string& clan);
    void SetPremium(bool isVip);
    void SetGoldRushLeader(bool isLeader);
    /// Hidden without an entry, or when its player hides it.
    void SetFlag(PlayerStat* stat);
    bool IsOffender() const { return isOffender; }
    void SetIsOffender(bool value);
    /// Every second line has the other background.
    void SetupInterlacedBackgrounds(int num);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(StatTableRow, (engine::Component),
                         (lblRank, lblPlayerName, lblScore, lblKills, lblDeaths, sprPremiumIcon, sprGoldRushLeader,
                          sprFlag, sprKiller, lblPlayerNameMaxWidth, clanNameColor, clanNameFormatString, lblClanName,
                          lblClanNameMaxWidth, interlacedBackgrounds, hideThisBgInTeamMode),
                         (), ())

private:
    bool isOffender = false;
};

} // namespace game
