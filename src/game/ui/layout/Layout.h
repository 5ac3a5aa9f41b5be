#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace engine {
class Renderer;
} // namespace engine

namespace game {

/// A row or column of renderers against the bounds of a reference. It aligns when it is shown, again at the end of that
/// frame, and when the language changes.
class Layout : public engine::Component {
public:
    engine::Ref<engine::Renderer> alignOn;

    virtual void Align() = 0;

    void OnStarted() override { Align(); }
    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(Layout, (engine::Component), (alignOn), (), ())

protected:
    struct Item {
        engine::Ref<engine::Renderer> renderer;
        float before; ///< towards the lower end of the axis
        float after;
    };
    /// Nothing but an error line without a reference.
    void AlignItems(const std::vector<Item>& items, int axis, float fraction);

private:
    engine::Routine AlignAtEndOfFrame();
    void OnLanguageChange();
};

} // namespace game
