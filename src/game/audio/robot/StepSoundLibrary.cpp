/*
 * Chooses the clip for a robot's class on behalf of both the step and the landing library, which
 * differ only in the name they pass for the log.
 */
#include "game/audio/robot/StepSoundLibrary.h"

#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/VehicleClass.h"

namespace game {

using namespace engine;

VehicleClassSoundLibrary::Clip VehicleClassSoundLibrary::Pick(VehicleClass vehicleClass,
                                                              std::string_view library) const {
    // The empty check comes first, so a random item is drawn only from a list that has one.
    const auto pick = [&](const std::vector<Clip>& clips) {
        return clips.empty() ? defaultStepSound : CollectionExtensions::GetRandomItem(clips);
    };
    switch (vehicleClass) {
        case VehicleClass::Small: return pick(soundForSmallClass);
        case VehicleClass::Medium: return pick(soundForMediumClass);
        case VehicleClass::Big: return pick(soundForBigClass);
        case VehicleClass::Fighter: return pick(soundForFighterClass);
        case VehicleClass::None: break;
    }
    // Reached by None and by a value outside the enum; the caller still gets the default clip.
    Log::Error("{}.GetClipForPlayingByVehicleClass(VehicleClass.None)", library);
    return defaultStepSound;
}

} // namespace game
