#pragma once
#include "engine/content/Template.h"
#include "game/ui/indicators/WaitingIndicatorZU.h"

namespace game {

/// Makes its own spinner, and a new one when that ended with the window under which it was shown.
class WaitingIndicatorCommon : public WaitingIndicatorZU {
public:
    engine::Template<WaitingIndicatorWrapper> wrapperTemplate = engine::needed;

    void OnCreated() override { MakeWrapper(); }

    BOOST_DESCRIBE_CLASS(WaitingIndicatorCommon, (WaitingIndicatorZU), (wrapperTemplate), (), ())

private:
    void MakeWrapper();
    void OnWrapperDestroyed();
};

} // namespace game
