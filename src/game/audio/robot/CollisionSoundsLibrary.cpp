/*
 * Picks a random clip for the material a robot ran into. VehicleCollisionAudioController asks for
 * it and plays nothing when the answer is null.
 */
#include "game/audio/robot/CollisionSoundsLibrary.h"

#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

using namespace engine;

CollisionSoundsLibrary::Clip CollisionSoundsLibrary::GetClipForPlayingCollisionObjectsType(
    ColliderMark::MaterialType /*activeObj*/, ColliderMark::MaterialType passiveObj) const {
    using CollectionExtensions::GetRandomItemOrDefault;
    using enum ColliderMark::MaterialType;
    // Without a default case, a value outside the five materials falls out of the switch to the
    // error and a null clip.
    switch (passiveObj) {
        case Standart: return GetRandomItemOrDefault(soundForMetallAndStandartCollision);
        case Ground: return GetRandomItemOrDefault(soundForMetallAndGroundCollision);
        case Wood: return GetRandomItemOrDefault(soundForMetallAndWoodCollision);
        case Metal: return GetRandomItemOrDefault(soundForMetallAndMetallCollision);
        case Rock: return GetRandomItemOrDefault(soundForMetallAndRockCollision);
    }
    Log::Error("CollisionSoundsLibrary.GetClipForPlayingCollisionObjectsType(?\?\?)");
    return nullptr;
}

} // namespace game
