#pragma once
#include "engine/core/Component.h"

namespace game {

/// The key G flips the pass "Always" of every mesh's materials, and logs each before and after.
class MatChanger : public engine::Component {
public:
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(MatChanger, (engine::Component), (), (), ())
};

} // namespace game
