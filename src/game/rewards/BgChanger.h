#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "game/data/catalogue/Entity.h"

namespace game {

/// Shows one of a cell's backgrounds, by the colour class of what the cell holds.
class BgChanger : public engine::Component {
public:
    struct BgTypePair {
        Brimvale::BgType bgType = Brimvale::BgType::none;
        std::vector<engine::Ref<engine::SceneObject>> bgComponents;

        BOOST_DESCRIBE_CLASS(BgTypePair, (), (bgType, bgComponents), (), ())
    };

    /// `none` changes nothing.
    void SetBg(Brimvale::BgType bgType);

    std::vector<BgTypePair> bgTypeList; ///< of two for one class the later counts

    BOOST_DESCRIBE_CLASS(BgChanger, (engine::Component), (bgTypeList), (), ())
};

} // namespace game
