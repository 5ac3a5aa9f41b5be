/*
 * Declares a component that separates storing a price from drawing it. SetPrice stores first and
 * then calls the virtual UpdateElements, so an override already finds the new value through
 * Price().
 */
#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "game/data/Price.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// An amount of money with the coin of its currency.
class PriceRenderer : public engine::Component {
public:
    // May be absent, unlike the label; drawing then leaves out the coin.
    engine::Ref<engine::Ui2dSprite> sprCoins;
    engine::Ref<engine::Ui2dTextMesh> amount = engine::needed;

    const std::optional<game::Price>& Price() const { return price; }
    void SetPrice(const game::Price& newPrice);
    const engine::Ref<engine::Ui2dTextMesh>& Amount() const { return amount; }
    virtual void UpdateElements();

    BOOST_DESCRIBE_CLASS(PriceRenderer, (engine::Component), (sprCoins, amount), (), ())

private:
    std::optional<game::Price> price;
};

} // namespace game
