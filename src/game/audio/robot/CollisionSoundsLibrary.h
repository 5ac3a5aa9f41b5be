#pragma once
#include <boost/describe/class.hpp>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "game/weapons/shells/ColliderMark.h"

namespace game {

/// What a robot sounds like when it runs into a material.
class CollisionSoundsLibrary {
public:
    using Clip = engine::Asset<engine::AudioClip>;

    std::vector<Clip> soundForMetallAndMetallCollision;
    std::vector<Clip> soundForMetallAndGroundCollision;
    std::vector<Clip> soundForMetallAndWoodCollision;
    std::vector<Clip> soundForMetallAndRockCollision;
    std::vector<Clip> soundForMetallAndStandartCollision;

    /// Only the material that was hit counts; none when it has no clips.
    Clip GetClipForPlayingCollisionObjectsType(ColliderMark::MaterialType activeObj,
                                               ColliderMark::MaterialType passiveObj) const;

    BOOST_DESCRIBE_CLASS(CollisionSoundsLibrary, (),
                         (soundForMetallAndMetallCollision, soundForMetallAndGroundCollision,
                          soundForMetallAndWoodCollision, soundForMetallAndRockCollision,
                          soundForMetallAndStandartCollision),
                         (), ())
};

} // namespace game
