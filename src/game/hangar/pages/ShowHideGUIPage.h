#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace game {

/// Starts hidden and returns to its place whenever its page is shown.
class ShowHideGUIPage : public engine::Component {
public:
    engine::Vector3 defaultPagePosition{0}; ///< below its parent

    void MoveToDefaultPosition();
    void MoveToDefaultPositionAndShow();
    void Hide();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ShowHideGUIPage, (engine::Component),
                         (defaultPagePosition, MoveToDefaultPositionAndShow, Hide), (), ())

private:
    void DisActivateWindow();
};

} // namespace game
