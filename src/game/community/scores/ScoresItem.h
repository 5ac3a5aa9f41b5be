#pragma once
#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/math/Colors.h"

namespace engine {
class Ui2dItem;
class Ui2dLayout;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Tells when a row that moves touches another.
class ScoresItemCollision : public engine::Component {
public:
    engine::Event<engine::Collider&> ContactEnterEvent;

    void OnTriggerEntered(engine::Collider& other) override { ContactEnterEvent.Raise(other); }

    BOOST_DESCRIBE_CLASS(ScoresItemCollision, (engine::Component), (), (), ())
};

/// A row that shows a score.
class ICanHazScore {
public:
    virtual ~ICanHazScore() = default;
    virtual std::optional<int> Score() const = 0;
    virtual void SetScore(std::optional<int> score) = 0; ///< with none the label keeps its text
};

/// One row of a leaderboard. Its object stands at the middle of its upper edge.
class ScoresItem : public engine::Component {
public:
    int Place() const { return place; }
    virtual void SetPlace(int newPlace) { place = newPlace; }
    /// The scroll value, 0 to 1, that brings it nearest to the middle of the view.
    float ScrollPosition() const;
    void SetScrollPosition(float position) { scrollPosition = position; }
    /// The player's own, or his clan's.
    virtual bool IsHighlightedItem() const { return false; }
    virtual void UpdateNameLabel(std::string /*name*/) {}

    engine::Ui2dItem* UiItem() const;
    engine::Ui2dLayout* Layout() const;

    engine::Color colorNamePlace = engine::Colors::WHITE;
    engine::Color colorName = engine::Colors::WHITE;
    // For the replay of a climb.
    engine::Ref<ScoresItemCollision> collisionHandler;
    engine::Ref<engine::SceneObject> deltaParent;
    engine::Ref<engine::Ui2dTextMesh> lblDelta; ///< the places gained

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ScoresItem, (engine::Component),
                         (colorNamePlace, colorName, collisionHandler, deltaParent, lblDelta), (), ())

protected:
    virtual void ClickUIItemHandler() = 0;

private:
    int place = 0;
    float scrollPosition = 0;
};

/// What the rows of players and of clans share: a label with place and name, and one with the score.
class ScoredItem : public ScoresItem, public ICanHazScore {
public:
    std::optional<int> Score() const override { return score; }
    void SetScore(std::optional<int> newScore) override;

    engine::Ref<engine::Ui2dTextMesh> nameLabel = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> scoreLabel = engine::needed;

    BOOST_DESCRIBE_CLASS(ScoredItem, (ScoresItem), (nameLabel, scoreLabel), (), ())

protected:
    // Parts of the name label.
    std::string ColoredPlace() const;
    std::string NameColor() const;

private:
    std::optional<int> score;
};

} // namespace game
