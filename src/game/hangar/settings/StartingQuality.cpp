/*
 * Chooses the graphics level with which Settings::InitGraphics starts. Without a stored level it
 * judges the device; a stored one is used, unless the one-time lowering to medium is still due.
 */
#include "game/hangar/settings/StartingQuality.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "game/boot/VersionsBasedChangesManager.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;

namespace {

constexpr int MEMORY_FOR_MEDIUM_QUALITY = 4100; ///< MB of a handheld device

} // namespace

GraphicsLevel StartingLevel() {
    constexpr auto LOWERING = VersionBasedChangeType::HiQualitySettingsToNormal;
    if (!Settings::GRAPHICS_LEVEL.IsStored()) {
        // Marks the lowering as done for a new player, so that a higher level he picks later is
        // not taken back.
        VersionsBasedChangesManager::SetTypeAsChanged(LOWERING);
        const DeviceFacts& device = Device::Facts();
        // A handheld with 4096 MB starts low, one with 4100 MB medium; other devices start at
        // medium whatever their memory.
        const bool isWeak = device.isHandheld && device.memory < MEMORY_FOR_MEDIUM_QUALITY;
        return isWeak ? GraphicsLevel::lowQuality : GraphicsLevel::mediumQuality;
    }
    // A stored number outside the known levels becomes the nearest valid one.
    const auto stored = std::clamp(static_cast<GraphicsLevel>(Settings::GRAPHICS_LEVEL.Read()),
                                   GraphicsLevel::lowQuality, GraphicsLevel::ultraQuality);
    if (!VersionsBasedChangesManager::CheckNeedForChange(LOWERING) || stored == GraphicsLevel::lowQuality)
        return stored;
    // Stored as well as returned, so the next start reads medium.
    Settings::GRAPHICS_LEVEL.Write(static_cast<int>(GraphicsLevel::mediumQuality));
    return GraphicsLevel::mediumQuality;
}

} // namespace game
