/*
 * Keeps one integer in the stored preferences, where each bit marks a change already made, and
 * tells whether a given change is still due.
 */
#include "game/boot/VersionsBasedChangesManager.h"

#include "engine/storage/Prefs.h"

namespace game {

using namespace engine;

VersionBasedChangeType VersionsBasedChangesManager::AppliedData() {
    return static_cast<VersionBasedChangeType>(Prefs::Int(DATA_NAME_IN_MEMORY));
}

bool VersionsBasedChangesManager::CheckNeedForChange(VersionBasedChangeType changeType) {
    // With 0 stored, 0 & 1 is 0: the bit is set and the answer is true. The next call finds 1 & 1
    // and returns false.
    if ((AppliedData() & changeType) != VersionBasedChangeType::Free) return false;
    SetTypeAsChanged(changeType);
    return true;
}

void VersionsBasedChangesManager::SetTypeAsChanged(VersionBasedChangeType changeType) {
    const VersionBasedChangeType applied = AppliedData();
    // Spares a write when the bits are already there.
    if ((applied | changeType) == applied) return;
    Prefs::SetInt(DATA_NAME_IN_MEMORY, static_cast<int>(applied | changeType));
}

} // namespace game
