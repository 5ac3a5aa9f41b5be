#pragma once
#include <vector>

#include "game/ui/prices/PriceRenderer.h"

namespace game {

/// Also shows sprites of its own for each currency.
class PriceRendererEx : public PriceRenderer {
public:
    std::vector<engine::Ref<engine::Ui2dSprite>> goldSprites;
    std::vector<engine::Ref<engine::Ui2dSprite>> silverSprites;

    void UpdateElements() override;

    BOOST_DESCRIBE_CLASS(PriceRendererEx, (PriceRenderer), (goldSprites, silverSprites), (), ())
};

} // namespace game
