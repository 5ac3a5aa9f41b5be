#pragma once

#include "engine/core/Component.h"

namespace game {

class Indicator;

/// The hangar's button of the daily tasks, with their badge.
class QuestsButton : public engine::Component {
public:
    engine::Ref<Indicator> questsIndicator = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(QuestsButton, (engine::Component), (questsIndicator), (), ())

private:
    void ShowBadge(int number);
    void OnClick();
};

} // namespace game
