#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

namespace engine {
class Ui2dTextureSprite;
} // namespace engine

namespace game {

/// The visible spinner. It is moved below what waits, and may end with it.
class WaitingIndicatorWrapper : public engine::Component {
public:
    engine::Ref<engine::Ui2dTextureSprite> circle = engine::needed;
    std::string customPath; ///< of the built-in picture; empty: the product's own

    engine::Event<> OnDestroyEvent;

    void OnCreated() override;
    void OnDestroyed() override { OnDestroyEvent.Raise(); }

    BOOST_DESCRIBE_CLASS(WaitingIndicatorWrapper, (engine::Component), (circle, customPath), (), ())
};

} // namespace game
