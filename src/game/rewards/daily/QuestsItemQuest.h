/*
 * Binds the widgets of one row in the list of daily tasks to one quest. QuestsPage boxes the quest
 * for its factory, and Initialize receives it here. UpdateElements repaints the widgets and
 * OnClick claims the reward; both do nothing while no quest is held.
 */
#pragma once

#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "game/rewards/daily/QuestsModel.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dLayout;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class PriceRenderer;
class ProgressBar;

/// One daily task in the list: what to do, how far it is, and its reward with the button that claims it.
class QuestsItemQuest : public engine::Component, public IItem {
public:
    /// The data is a boxed `BQ::Models::Quest`.
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    // Unique within one list, because QuestsModel numbers the tasks by position: the third task
    // has slot 2 and gives "2".
    std::string GetUniqId() const override { return quest ? std::to_string(quest->SlotId) : ""; }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;
    void OnClick();

    engine::Ref<engine::Ui2dTextMesh> info = engine::needed;
    engine::Ref<engine::Ui2dSprite> bg = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnReceiveReward = engine::needed;
    // Visible once the reward has been received, while btnReceiveReward is hidden. A task that
    // expired unpaid shows neither.
    engine::Ref<engine::SceneObject> btnWasReceivedReward = engine::needed;
    engine::Ref<ProgressBar> progressBar = engine::needed;
    engine::Ref<engine::Ui2dSprite> progressBarBorder = engine::needed;
    engine::Ref<engine::Ui2dSprite> progressBarFiller = engine::needed;
    engine::Ref<PriceRenderer> reward = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprCoins = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> amount = engine::needed;
    engine::Ref<engine::Ui2dLayout> layout = engine::needed; ///< its size
    // Painted on the filler once the task is paid; until then the filler has fillerOriginalColor.
    engine::Color fillerRecivedColor = engine::Colors::WHITE;
    // The info text takes this colour whole, while the background takes only its alpha. The same
    // holds for inactiveQuestColor.
    engine::Color activeQuestColor{1, 0.5137f, 0.1764f, 1};
    engine::Color inactiveQuestColor{1, 1, 1, 0.4f}; ///< over, or paid

    BOOST_DESCRIBE_CLASS(QuestsItemQuest, (engine::Component),
                         (info, bg, btnReceiveReward, btnWasReceivedReward, progressBar, progressBarBorder,
                          progressBarFiller, reward, sprCoins, amount, layout, fillerRecivedColor, activeQuestColor,
                          inactiveQuestColor, OnClick),
                         (), ())

private:
    std::optional<BQ::Models::Quest> quest;
    // UpdateElements dereferences this without a check, so Initialize must fill it before the
    // first repaint with a quest.
    std::optional<engine::Color> fillerOriginalColor;
};

} // namespace game
