/*
 * Compares the engine's quality level with each object's own range, both ends included, at
 * creation and again after each QualityLevelChanged.
 */
#include "game/world/quality/QualityCutter2.h"

#include "engine/render/Quality.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void QualityCutter2::OnCreated() {
    CheckAndRepaintAll();
    Dispatcher::Subscribe(EventId::QualityLevelChanged, On<&QualityCutter2::CheckAndRepaintAll>(this));
}

void QualityCutter2::CheckAndRepaintAll() {
    const int level = Quality::Level();
    for (const auto& [target, minQuality, maxQuality] : objectsForQualityCheck) {
        // Entries whose object is unset or gone are passed over.
        if (target) target->SetActive(minQuality <= level && level <= maxQuality);
    }
}

} // namespace game
