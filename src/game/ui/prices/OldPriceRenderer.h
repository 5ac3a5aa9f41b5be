/*
 * Declares a component that keeps the last price given to it beside the widgets that show it. The
 * wrapper and the label are required; the line and the coin may be absent, and the code then skips
 * them.
 */
#pragma once
#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "game/data/Price.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// A price that no longer holds, with a line across it.
class OldPriceRenderer : public engine::Component {
public:
    engine::Ref<engine::SceneObject> wrapper = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> oldPriceAmount = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sprRedLine;
    engine::Ref<engine::Ui2dSprite> oldCurrencyCoins;
    bool colorizeCrossedLineAsMoneyLabel = false;

    // Empty until the first SetOldPrice. SetOldPriceAmount changes only the shown text, so this
    // can differ from what the label says.
    const std::optional<Price>& OldPrice() const { return oldPrice; }
    void SetOldPrice(const Price& price);
    const std::string& OldPriceAmount() const;
    void SetOldPriceAmount(const std::string& text);
    void SetActive(bool activate);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(OldPriceRenderer, (engine::Component),
                         (wrapper, oldPriceAmount, sprRedLine, oldCurrencyCoins, colorizeCrossedLineAsMoneyLabel), (),
                         ())

private:
    void StretchLine(const std::string& text);
    void OnLanguageChange();

    std::optional<Price> oldPrice;
};

} // namespace game
