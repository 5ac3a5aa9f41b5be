/*
 * Turns one setting's objects off and on at start and after each QualityLevelChanged, reading the
 * level from the engine. Lists of settings that were not chosen are not touched or undone.
 */
#include "game/world/quality/QualityCutter.h"

#include "engine/core/Log.h"
#include "engine/render/Quality.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void QualityCutter::OnCreated() {
    Dispatcher::Subscribe(EventId::QualityLevelChanged, On<&QualityCutter::Refresh>(this));
}

void QualityCutter::Refresh() {
    if (settings.empty()) {
        Log::Error("Quality cutter settings not found!");
        return;
    }
    const QualityCutterSetting& setting = SettingFor(Quality::Level());
    MiscTools::SetObjectsActivity(setting.objectsToDisable, false);
    // Enabling comes second, so an object named in both lists ends up on.
    MiscTools::SetObjectsActivity(setting.objectsToEnable, true);
}

// An exact match wins, else the nearest lower level: settings numbered 0, 2 and 3 give the first
// at level 1 and the last at level 5.
const QualityCutter::QualityCutterSetting& QualityCutter::SettingFor(int level) const {
    const QualityCutterSetting* chosen = &settings.front();
    int bestLevel = 0;
    for (const QualityCutterSetting& setting : std::span(settings).subspan(1)) {
        if (setting.qualityLevel == level) return setting;
        if (setting.qualityLevel > level || setting.qualityLevel <= bestLevel) continue;
        chosen = &setting;
        bestLevel = setting.qualityLevel;
    }
    return *chosen;
}

} // namespace game
