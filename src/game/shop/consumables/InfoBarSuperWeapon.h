#pragma once
#include <string>

#include "engine/core/Component.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ProgressBar;

/// One figure of a super weapon: its name, its value, and a bar that compares it with the most there is.
class InfoBarSuperWeapon : public engine::Component {
public:
    void SetParameter(float maxValue, float currentValue, const std::string& localizeKey);

    engine::Ref<ProgressBar> bar = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblValue = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblDescription = engine::needed;

    BOOST_DESCRIBE_CLASS(InfoBarSuperWeapon, (engine::Component), (bar, lblValue, lblDescription), (), ())
};

} // namespace game
