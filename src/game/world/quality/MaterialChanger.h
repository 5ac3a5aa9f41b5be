#pragma once
#include "engine/core/Component.h"

namespace game {

/// Keeps the first material of its object's mesh black.
class MaterialChanger : public engine::Component {
public:
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(MaterialChanger, (engine::Component), (), (), ())
};

} // namespace game
