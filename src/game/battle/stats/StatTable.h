#pragma once
#include <optional>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Event.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dItem;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class Counter;
class StatTableRow;

/// The scoreboard of a battle, with what the player can do between his lives and at the end. The battle decides when
/// it is shown; its static operations do nothing without one.
class StatTable : public engine::Component, public Singleton<StatTable, SecondCopy::Replaces> {
public:
    ENUM_IN_CLASS(TableState, int, AfterDeath = 0, Quit = 1, BattleEnd = 2, ExitWaiting = 3, None = 4)
    ENUM_IN_CLASS(RowType, int, Own = 0, Friend = 1, Enemy = 2)

    // Places that the server knows beside the true ones.
    static constexpr int PLACE_LOST = 99; ///< also a draw of teams, and who fled
    static constexpr int PLACE_DISCONNECTED = 100;
    static constexpr int PLACE_KICKED_OUT = 101;

    // For the battle's report: both outlive the table.
    static inline engine::PerApp<int> MyVehicleRank{0};
    static inline engine::PerApp<bool> IsEnoughPlayers{false};
    /// The respawn countdown has ended. Cleared with the table.
    static inline engine::PerApp<engine::Event<>> OnStopRespawnCounter;

    static bool OnScreen() { return HasInstance() && Instance()->onScreen; }
    static TableState State() { return HasInstance() ? Instance()->state : TableState::None; }

    /// While the player waits to leave, only an `AfterDeath` showing is kept, for the case that he stays.
    static void Show(const PlayerStats& statistics, int ownId, TableState newState);
    static void Hide();
    /// Only the rows.
    static void Refresh(const PlayerStats& statistics);

    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    engine::Template<StatTableRow> ownRowTemplate = engine::needed;
    engine::Template<StatTableRow> otherRowTemplate = engine::needed; ///< enemies, and everybody in a deathmatch
    engine::Template<StatTableRow> friendRowTemplate = engine::needed;
    engine::Template<engine::SceneObject> friendEmptyRow = engine::needed;
    engine::Template<engine::SceneObject> enemyEmptyRow = engine::needed;
    float rowSpacing = 0;
    // The lower part of each state.
    engine::Ref<engine::SceneObject> afterDeathPart = engine::needed;
    engine::Ref<engine::SceneObject> quitPart = engine::needed;
    engine::Ref<engine::SceneObject> waitingExitPart = engine::needed;
    engine::Ref<engine::SceneObject> battleEndPart = engine::needed;
    engine::Ref<Counter> counter = engine::needed;     ///< until the respawn
    engine::Ref<Counter> exitCounter = engine::needed; ///< until the hangar
    Objects objectsActivatedIfVip;
    Objects objectsDisactivatedIfVip;
    Objects objectsActivatedIfFreeRespawn;
    Objects objectsDisactivatedIfFreeRespawn;
    Objects objectsActivatedIfDeathmatch;
    Objects objectsActivatedIfTeamMode;
    engine::Ref<ActivatedUpDownButton> btnHasten = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnBuyBonusAttack = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnBuyBonusReload = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblAttackBonusPrice = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblReloadBonusPrice = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblHastenPrice;
    engine::Ref<engine::Ui2dTextMesh> lblHeader;  ///< the game mode
    engine::Ref<engine::Ui2dTextMesh> lblOutcome; ///< of the battle, once it has ended
    Objects winObjects;
    engine::Ref<engine::Ui2dTextMesh> lblMyTeamScore = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblEnemyTeamScore = engine::needed;
    engine::Ref<engine::SceneObject> tableBody;  ///< of the own team, or of everybody; none: the child "Body"
    engine::Ref<engine::SceneObject> tableBody2; ///< of the enemy team; none: the child "Body2"

    /// Holds the purchases back meanwhile.
    void SetLoading(bool flag);

    void OnBackToGameClick() { Hide(); }
    void OnHasten();
    /// The button's name tells the bonus: "btnBuyBonusAttack", "btnBuyBonusReload".
    void OnBuyBonusClick(engine::Ui2dItem& item);
    void OnExitToHangarClick();
    void QuitCancel();
    void OnEndClick();
    void OnShareButtonPress();

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(StatTable, (engine::Component),
                         (ownRowTemplate, otherRowTemplate, friendRowTemplate, friendEmptyRow, enemyEmptyRow,
                          rowSpacing, afterDeathPart, quitPart, waitingExitPart, battleEndPart, counter, exitCounter,
                          objectsActivatedIfVip, objectsDisactivatedIfVip, objectsActivatedIfFreeRespawn,
                          objectsDisactivatedIfFreeRespawn, objectsActivatedIfDeathmatch, objectsActivatedIfTeamMode,
                          btnHasten, btnBuyBonusAttack, btnBuyBonusReload, lblAttackBonusPrice, lblReloadBonusPrice,
                          lblHastenPrice, lblHeader, lblOutcome, winObjects, lblMyTeamScore, lblEnemyTeamScore,
                          tableBody, tableBody2, OnBackToGameClick, OnHasten, OnBuyBonusClick, OnExitToHangarClick,
                          QuitCancel, OnEndClick, OnShareButtonPress),
                         (), ())

private:
    /// The offer of one bonus for the next life.
    class BonusBuyingInfo {
    public:
        BonusBuyingInfo() = default;
        BonusBuyingInfo(engine::Ref<engine::Ui2dTextMesh> priceLabel, engine::Ref<ActivatedUpDownButton> button,
                        int price)
            : priceLabel(priceLabel), button(button), price(price) {}

        int Price() const { return price; } ///< gold
        /// A blocked one keeps the price that was paid.
        void SetPrice(int gold);
        bool Blocked() const { return blocked || isTooLate; }
        void SetBlocked(bool isBlocked); ///< bought in this life
        void SetTooLate(bool flag);      ///< there is no next one
        bool IsTooLate() const { return isTooLate; }
        void SetLoading(bool isLoading);

    private:
        void RefreshButton();

        engine::Ref<engine::Ui2dTextMesh> priceLabel;
        engine::Ref<ActivatedUpDownButton> button;
        int price = 0;
        bool blocked = false;
        bool isTooLate = false;
        bool loading = false;
    };
    using Rows = std::vector<engine::Ref<StatTableRow>>;

    void Prepare();
    void SetOnScreen(bool isShown);
    void ShowTable(const PlayerStats& statistics, TableState newState);
    void ShowAfterDeathPart();
    void StartExitCountdown();
    void ShowTeamScores();
    void OnConnectionLost();
    void OnBattleEnd();
    /// As the hangar's page of results will, which waits for the server's word.
    void ShowOutcome();
    void StopRespawnCounter();

    void MakeRows();
    engine::Ref<StatTableRow> MakeRow(RowType type, engine::SceneObject& parent) const;
    void FillRows(const PlayerStats& statistics);
    void FillRowsTeam(const PlayerStatList& sorted);
    void FillRowsDM(const PlayerStatList& sorted);
    /// One side, of `count` lines at most. Returns how many rows of the pool it took.
    int FillRowsSpecial(const PlayerStatList& sorted, const Rows& pool, int count, bool hasOwnStat);
    engine::Vector3 PlaceOfLine(int line) const { return {0, static_cast<float>(-line) * rowHeight, 0}; }

    void RefreshBonusButtons();
    void RefreshHastenButton();
    /// Time runs out for what is sold between two lives, and comes back when the battle is prolonged.
    void RefreshByTimeLeft();
    bool CanHasten() const;
    void OnMyTankRespawned();
    /// A respawn hides the table, also while it counts down to the exit.
    void ShowExitWaitAgain();
    void ExitToHangar();

    engine::Ref<StatTableRow> mainRow;
    Rows friendRows;
    Rows enemyRows;
    Objects friendEmptyRows;
    Objects enemyEmptyRows;
    float rowHeight = 0;
    TableState state = TableState::None;
    std::optional<PlayerStats> scheduledShow; ///< the table of a death, which comes back when the exit is cancelled
    BonusBuyingInfo buyAttack;
    BonusBuyingInfo buyReload;
    int currentBonusPrice = 0;     ///< gold; doubles with each bonus of the battle
    std::int64_t shownInFrame = 0; ///< the key that opened the table must not close it
    bool initiated = false;
    bool onScreen = false;
    bool bonusBought = false;
    bool waitingForExit = false;
    bool isLoading = false;
};

} // namespace game
