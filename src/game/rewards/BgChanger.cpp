/*
 * Switches a cell to the background of one colour class, or logs an error when none fits.
 */
#include "game/rewards/BgChanger.h"

#include "engine/core/Log.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

void BgChanger::SetBg(Brimvale::BgType bgType) {
    if (bgType == Brimvale::BgType::none) return;
    const BgTypePair* wanted = nullptr;
    for (const BgTypePair& pair : bgTypeList) {
        MiscTools::SetObjectsActivity(pair.bgComponents, false);
        if (pair.bgType == bgType && !pair.bgComponents.empty()) wanted = &pair;
    }
    // Switching on waits until the whole list is off, so an object shared by two pairs stays
    // visible.
    if (wanted) {
        MiscTools::SetObjectsActivity(wanted->bgComponents, true);
    } else {
        Log::Error("Cant turn on bg of type {} on item {}", NameOf(bgType), MiscTools::GetFullTransformName(&Object()));
    }
}

} // namespace game
