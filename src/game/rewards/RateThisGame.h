#pragma once

#include "engine/core/Component.h"
#include "engine/math/Colors.h"
#include "game/hangar/pages/IQueueablePage.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

class PriceRenderer;
class SpriteFromRes;

/// The popup that asks for a rating in the store, after a battle in which the player came first. Whoever leaves it
/// otherwise than to rate the game, by whatever way, has declined.
class RateThisGame : public engine::Component, public IQueueablePage {
public:
    static constexpr const char* PAGE_NAME = "RateThisGame";

    void CheckForRateThisGamePopup();
    void BeforeActivation() override;
    void Activated() override { isUnanswered = true; }
    void RedirectToPlayMarket();
    void OnRateCancel();
    void ClosePopUpWindow();
    void SetupCharacterTexture();

    engine::Ref<engine::Ui2dTextMesh> lblRateThisGame = engine::needed;
    engine::Ref<PriceRenderer> rateBonus = engine::needed;
    engine::Color lblRateThisGameColor = engine::Colors::WHITE;
    engine::Color lblRateThisGame_GameNameColor = engine::Colors::WHITE;
    engine::Ref<SpriteFromRes> mainCharacterTexture;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(RateThisGame, (engine::Component),
                         (lblRateThisGame, rateBonus, lblRateThisGameColor, lblRateThisGame_GameNameColor,
                          mainCharacterTexture, RedirectToPlayMarket, OnRateCancel),
                         (), ())

private:
    void OnPageChanged();

    bool isUnanswered = false; ///< the page is open, and he has not gone to the store
};

} // namespace game
