#pragma once
#include "engine/value/Enum.h"

namespace game {

/// Changes that a newer version of the game makes once to the settings stored on a device.
FLAG_ENUM(VersionBasedChangeType, int, Free = 0, HiQualitySettingsToNormal = 1)

/// Remembers on the device which of them were made.
class VersionsBasedChangesManager {
public:
    /// True, once only, when the change still has to be made. It counts as made from then on.
    static bool CheckNeedForChange(VersionBasedChangeType changeType);
    static void SetTypeAsChanged(VersionBasedChangeType changeType);

private:
    static constexpr const char* DATA_NAME_IN_MEMORY = "VersionsBasedChangesManagerData";

    static VersionBasedChangeType AppliedData();
};

} // namespace game
