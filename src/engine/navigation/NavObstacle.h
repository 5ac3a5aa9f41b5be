#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"

namespace engine {

/// Something in the way: paths lead round it while it is enabled. It may move.
class NavObstacle : public Component {
public:
    ENUM_IN_CLASS(Form, int, Box, Capsule)

    Vector3 size{1}; ///< of a box; a capsule has the width of x and the height of y
    Vector3 center{0};
    Form form = Form::Box;

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(NavObstacle, (Component), (size, center, form), (), ())
};

} // namespace engine
