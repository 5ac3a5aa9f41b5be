#pragma once
#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace game {

/// Names what belongs to the end of a thing. It does nothing by itself.
class Breakable : public engine::Component {
public:
    engine::Template<engine::SceneObject> destroyedVersion;
    engine::Template<engine::SceneObject> explosion;
    engine::Template<engine::SceneObject> blastMark;

    BOOST_DESCRIBE_CLASS(Breakable, (engine::Component), (destroyedVersion, explosion, blastMark), (), ())
};

} // namespace game
