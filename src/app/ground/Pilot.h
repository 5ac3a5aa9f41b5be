#pragma once
#include "app/ground/Stick.h"
#include "app/ground/Walker.h"
#include "engine/render/Camera.h"

namespace ground {

/// Walks the figure beside it with the keys W A S D, the arrows and the stick, as the camera sees it.
class Pilot : public engine::Component {
public:
    engine::Ref<Stick> stick;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Pilot, (Component), (stick), (), ())
};

} // namespace ground
