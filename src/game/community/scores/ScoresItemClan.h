#pragma once
#include "game/community/Clan.h"
#include "game/community/StateMarks.h"
#include "game/community/scores/ScoresItem.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class ScoresMenuBehaviourClan;

/// A clan on a leaderboard; a tap opens its menu.
class ScoresItemClan : public ScoredItem {
public:
    ScoresItemClan& Init(const Models::Clan& shown, int newPlace, ScoresMenuBehaviourClan* menuBehaviour);
    /// Takes its emblem.
    void UpdateData(const Models::Clan& fresh);
    ClanVisualState GetClanState() const { return IsHighlightedItem() ? ClanVisualState::Self : ClanVisualState::None; }

    void SetPlace(int newPlace) override;
    bool IsHighlightedItem() const override;
    void UpdateNameLabel(std::string name) override;

    engine::Ref<engine::Ui2dSprite> sprClanImage = engine::needed;
    engine::Ref<ClanStateVisualizer> clanStateVisualizer;

    BOOST_DESCRIBE_CLASS(ScoresItemClan, (ScoredItem), (sprClanImage, clanStateVisualizer), (), ())

private:
    void ClickUIItemHandler() override;

    Models::Clan clan;
    engine::Ref<ScoresMenuBehaviourClan> scoresMenuBehaviourClan;
};

/// The row below the clans that leads a player without one to the clans' web pages.
class ScoresItemCreateClan : public ScoresItem {
public:
    BOOST_DESCRIBE_CLASS(ScoresItemCreateClan, (ScoresItem), (), (), ())

private:
    void ClickUIItemHandler() override;
};

} // namespace game
