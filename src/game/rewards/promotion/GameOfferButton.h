/*
 * Declares a button that carries one GameOffer. SetGame hands the offer in, Offer() gives read
 * access to it, and the Clicked event carries a reference to a button, through which a listener
 * can reach that offer.
 */
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "game/rewards/GameOffer.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class MoneyIcon;

/// The hangar's button of a promoted game, with the reward for installing it.
class GameOfferButton : public engine::Component {
public:
    void SetGame(const GameOffer& offer);
    const GameOffer& Offer() const { return gameOffer; }
    void UpdateElements();
    void OnClicked();

    engine::Event<GameOfferButton&> Clicked;

    engine::Ref<engine::Ui2dSprite> iconUp = engine::needed;
    // The one reference here that is not marked as needed, so it may be unset and has to be tested
    // before use.
    engine::Ref<engine::Ui2dSprite> iconDown;
    engine::Ref<engine::Ui2dTextMesh> lblGameName = engine::needed;
    engine::Color gameNameTextColor = engine::Colors::WHITE;
    engine::Color gameNameColor{1, 0.7f, 0, 1};
    engine::Ref<engine::SceneObject> rewardLine = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblReward = engine::needed;
    engine::Color awardTextColor = engine::Colors::WHITE;
    engine::Ref<MoneyIcon> moneyIcon = engine::needed;

    void OnCreated() override;

    // OnClicked is described beside the fields, so it can be found by name. The offer is not
    // described and has to come through SetGame.
    BOOST_DESCRIBE_CLASS(GameOfferButton, (engine::Component),
                         (iconUp, iconDown, lblGameName, gameNameTextColor, gameNameColor, rewardLine, lblReward,
                          awardTextColor, moneyIcon, OnClicked),
                         (), ())

private:
    GameOffer gameOffer;
};

} // namespace game
