#pragma once
#include "game/world/quality/MaterialSwitcher.h"

namespace game {

/// Like `MaterialSwitcher`, but follows the settings by itself. The material in content counts as that of the lowest
/// level.
class MaterialSwitcherAuto : public engine::Component {
public:
    std::vector<MaterialSwitcher::Setting> settings;

    void OnCreated() override;
    void OnEnabled() override { Switch(); }

    BOOST_DESCRIBE_CLASS(MaterialSwitcherAuto, (engine::Component), (settings), (), ())

private:
    void Switch();

    GraphicsLevel currentGraphicsLevel = GraphicsLevel::lowQuality;
};

} // namespace game
