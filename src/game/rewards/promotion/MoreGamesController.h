/*
 * Declares a hangar page and the card that stands on it for one game. The page owns the promos as
 * boxed values and passes them to its factory, which deals in generic values, and every card keeps
 * a copy of its own promo. A click on a card therefore needs nothing from the page.
 */
#pragma once

#include <string>

#include "game/hangar/pages/HangarPage.h"
#include "game/rewards/promotion/GamePromo.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class SpriteFromRes;

/// The page of the house's other games.
class MoreGamesController : public HangarPage {
public:
    static void OnMoreGamesClick();

    engine::Ref<Factory> factory = engine::needed;

    void Create() override;
    void Show() override;

    BOOST_DESCRIBE_CLASS(MoreGamesController, (HangarPage), (factory, OnMoreGamesClick), (), ())

private:
    engine::Value::List gamesPromos; ///< boxed
};

/// One card of that page.
class OurGamePromoItem : public engine::Component, public IItem {
public:
    /// The data is a boxed `GamePromo`.
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    // The display name serves as the identifier, so two promos with the same name would not be
    // told apart by it.
    std::string GetUniqId() const override { return promo.Name; }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;
    void OnClick() { promo.OpenApp(); }

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<SpriteFromRes> spriteFromRes = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblGameName = engine::needed;

    BOOST_DESCRIBE_CLASS(OurGamePromoItem, (engine::Component), (sizeBg, spriteFromRes, lblGameName, OnClick), (), ())

private:
    GamePromo promo;
};

} // namespace game
