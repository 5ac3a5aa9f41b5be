#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/value/Value.h"
#include "game/core/events/EventId.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dLayout;
class Ui2dScrollArea;
} // namespace engine

namespace game::Models {
class Player;
} // namespace game::Models

namespace game {

class ActivationScriptBase;
class EventInfo;
class FriendsScoresPage;
class LabelLocalizationAgent;
class PanelSwitch;
class ScoresItem;
class ScoresItemClan;
class ScoresItemCreateClan;
class ScoresItemPlayer;
class ScoresMenuBehaviourClan;
class ScoresMenuBehaviourPlayer;
class ScoresPage;

/// The leaderboard box of the main menu: one page for each time span and area, of which two switches choose one.
class ScoresController : public engine::Component, public Singleton<ScoresController, SecondCopy::Replaces> {
public:
    static constexpr const char* REGKEY_SCORES_BOX_STATE = "ScoresBoxState";
    static constexpr const char* WORLD = "world";
    static constexpr const char* CLANS = "clans";
    static constexpr const char* FRIENDS = "friends"; ///< an area without time spans

    /// The keys of a board; an empty one stands for any.
    struct Board {
        std::string time;
        std::string area;

        std::string Key() const { return time + "_" + area; }
        bool operator==(const Board&) const = default;
    };
    /// By time span and area; none on a board that the player is not on.
    using OwnRows = engine::OrderedMap<std::string, engine::OrderedMap<std::string, engine::Ref<ScoresItem>>>;

    /// Builds the pages, one row a frame, and then shows the box.
    engine::Task<> ScoresReceived(engine::Value stats);
    const OwnRows& HighlightedItemByAreaByTime() const { return highlightedItemByAreaByTime; }
    /// On the board that the switches show.
    std::optional<int> MyPlace() const;
    /// The board to show first: his clan's, or one on which the player has places to gain
    /// (ScoresController.BoardShownFirst.cpp).
    Board GetPreferredScoresPage() const;
    /// Gives fresh data of a player to his rows.
    void UpdatePlayer(const Models::Player& player);
    ScoresMenuBehaviourPlayer* PlayerMenuBehaviour() const;

    /// Opens or closes the box; the device remembers which.
    void SetActive(bool open);
    void OnToggle();
    void ShowWeeklyAwardsInfoPage();
    /// Shows the time left in the tournament, and asks for the next one's end when it is over.
    void ScoresWeeklyBonus();
    /// Stretches the box down to the main menu's bottom panel.
    void VerticalAlign();
    void UpdateVisibility();

    /// The boards received last, by time span and area.
    static inline engine::PerApp<engine::Value> ScoresData;
    bool IsScoresReceived = false;

    engine::Ref<engine::Ui2dLayout> mainLayout = engine::needed; ///< the body, active while the box is open
    engine::Ref<engine::SceneObject> mainBackground = engine::needed;
    engine::Ref<engine::Ui2dScrollArea> scrollableArea = engine::needed;
    engine::Ref<PanelSwitch> topSwitcher = engine::needed;  ///< of areas
    engine::Ref<PanelSwitch> leftSwitcher = engine::needed; ///< of time spans
    engine::Ref<FriendsScoresPage> friendsScores = engine::needed;
    engine::Ref<LabelLocalizationAgent> timer;

    engine::Ref<engine::SceneObject> btnToggleArrow; ///< turned over while open; its parent is the button
    engine::Ref<engine::SceneObject> btnToggleMove;
    engine::Vector2 coordOpen{}, coordClose{};
    engine::Ref<engine::SceneObject> arrow_ActiveWhenOpened, arrow_ActiveWhenClosed; ///< without `btnToggleArrow`
    engine::Ref<ActivationScriptBase> btnToggleActivationScript;

    engine::Template<ScoresItemPlayer> playerItemTemplate = engine::needed;
    engine::Template<ScoresItemClan> clanItemTemplate = engine::needed;
    engine::Template<ScoresItemCreateClan> createClanItemTemplate = engine::needed;
    engine::Ref<ScoresMenuBehaviourPlayer> playerMenuBehaviour = engine::needed;
    engine::Ref<ScoresMenuBehaviourClan> clanMenuBehaviour = engine::needed;

    float overrideBottomPanelHeight = 0; ///< 0: that of the hangar's panel
    int minPlaceForNextPanelSwitch = 5;  ///< a board with such a place or a better one is not shown first
    float spaceBetweenItems = 8;

    void OnCreated() override;
    void OnStarted() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ScoresController, (engine::Component),
                         (mainLayout, mainBackground, scrollableArea, topSwitcher, leftSwitcher, friendsScores, timer,
                          btnToggleArrow, btnToggleMove, coordOpen, coordClose, arrow_ActiveWhenOpened,
                          arrow_ActiveWhenClosed, btnToggleActivationScript, playerItemTemplate, clanItemTemplate,
                          createClanItemTemplate, playerMenuBehaviour, clanMenuBehaviour, overrideBottomPanelHeight,
                          minPlaceForNextPanelSwitch, spaceBetweenItems, OnToggle, ShowWeeklyAwardsInfoPage),
                         (), ())

private:
    struct PageOptions {
        float position = 0; ///< the scroll value at which the page was left
        bool isFirstOpen = true;
    };

    // --- The pages (ScoresController.Boards.cpp)
    engine::Task<> UpdatePage(Board board, engine::Value data);
    ScoresPage& EmptyPageFor(const Board& board);
    void HideEmptyAreas();
    void HideAwardsWhereNoneAre();
    void PanelChanged();
    /// None when there is no such board.
    const engine::Ref<ScoresItem>* OwnRowOn(const Board& board) const;

    void AfterHangarInitHandler();
    void OnTimerTick() { ScoresWeeklyBonus(); }
    void OnMessageBoxChangeVisibility() { UpdateVisibility(); }
    void OnChangeElementStateRequest(EventId id, const EventInfo* info);
    void AskForTournamentEnd();

    std::map<std::string, engine::Ref<ScoresPage>> pages; ///< by board key; without the friends page
    std::map<std::string, PageOptions> options;
    std::string currentKey;
    engine::Ref<ScoresPage> currentPage;
    OwnRows highlightedItemByAreaByTime;
    std::vector<engine::Ref<engine::Referable>> panelHiders;
    int lastCamHeight = 0; ///< the screen's lower edge at the last alignment
    bool isAskingForTournamentEnd = false;
};

} // namespace game
