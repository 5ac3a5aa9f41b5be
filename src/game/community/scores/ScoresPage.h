#pragma once
#include <string>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/value/Value.h"

namespace engine {
class Ui2dScrollArea;
} // namespace engine

namespace game::Models {
class Player;
} // namespace game::Models

namespace game {

class ScoresItem;
class ScoresMenuBehaviour;

/// One leaderboard: a column of rows in the server's order, with the player's own scrolled into view.
class ScoresPage : public engine::Component {
public:
    using Items = engine::OrderedMap<int, engine::Ref<ScoresItem>>;

    /// A page of clans or of players below the area, with the rows of the leaderboard box.
    static ScoresPage& Create(const std::string& boardKey, engine::Ui2dScrollArea& area, bool isOfClans,
                              ScoresMenuBehaviour& playerMenu, ScoresMenuBehaviour& clanMenu);

    virtual void Init();
    virtual void AddItem(const engine::Value& row) = 0;
    /// Lays the rows out; the result is the player's own, or null.
    virtual ScoresItem* Reposition();
    virtual void UpdatePlayer(const Models::Player& /*player*/) {}
    virtual void Clear();

    const Items& PageItems() const { return pageItems; } ///< by id of player or clan, from the top
    ScoresItem* HighlightedItem() const;
    ScoresItem* ScoresItemTemplate() const;
    float ItemHeight() const { return itemHeight; }
    float ContentLength() const { return contentLength; }

    /// A finger holds a page.
    static inline engine::PerApp<bool> IsScrolling{false};
    std::string PlaceKey;                 ///< the board's area; empty on the friends page
    bool scrollToHighlightedItem = false; ///< in its next active frame
    engine::Ref<engine::Ui2dScrollArea> scrollArea = engine::needed;

    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ScoresPage, (engine::Component), (scrollArea), (), ())

protected:
    /// A row of the page's template, which takes the place of an earlier one with that id.
    ScoresItem& AddRow(int id);
    /// Puts what is no row of the board below the last one.
    void AppendBelowRows(engine::SceneObject& object);

    engine::Ref<ScoresItem> scoresItemTemplate;
    engine::Ref<ScoresMenuBehaviour> scoresMenuBehaviour;

private:
    float TopOfRow(std::size_t index) const;
    void OnScrollDown() { *IsScrolling = true; }
    void OnScrollRelease() { *IsScrolling = false; }

    Items pageItems;
    engine::Ref<ScoresItem> highlightedItem;
    float itemHeight = 0;
    float contentLength = 0;
};

} // namespace game
