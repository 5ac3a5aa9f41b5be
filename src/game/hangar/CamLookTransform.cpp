/*
 * Finds the look point of a module under the first child of a hangar vehicle. The vehicle in view
 * is tried first, and the installed one counts only if that search gave nothing.
 */
#include "game/hangar/CamLookTransform.h"

#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarVehicle.h"
#include "game/shop/vehicles/VehicleShop.h"

namespace game {

using namespace engine;

CamLookTransform::CamLookTransform(ModuleType type) {
    const std::string path = fmt::format("{}/{}", CAM_LOOK_POINTS_PATH, NameOf(type));
    for (const Ref<HangarVehicle>& holder :
         {VehicleShop::HangarVehicleInView(), ProfileInfo::InstalledHangarVehicle()}) {
        // A vehicle without children is passed over, since Child(0) needs one.
        if (!lookTransform && holder && holder->Object().ChildCount() > 0)
            lookTransform = holder->Object().Child(0)->Child(path);
    }
    if (lookTransform) {
        pivot = lookTransform->Child("pivot");
    } else if (!GameFacts::IsGame(Game::Polvrek)) {
        Log::Error("lookTransform == null");
    }
}

} // namespace game
