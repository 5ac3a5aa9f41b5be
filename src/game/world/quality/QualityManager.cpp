/*
 * Holds the current quality level and the naming rules by which material variants are recognised.
 * SetQualityLevel updates the engine and the stored copy before it sends the event, so listeners
 * read the new level from either. The name functions strip the instance mark first, so instances
 * and their originals are judged alike.
 */
#include "game/world/quality/QualityManager.h"

#include "engine/render/Quality.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

namespace {

// The part must not be empty: an empty one is found at the same place forever, and the loop would
// not end.
void EraseFromName(std::string& name, std::string_view part) {
    for (auto at = name.find(part); at != std::string::npos; at = name.find(part, at)) name.erase(at, part.size());
}

constexpr std::string_view VARIANT_SUFFIXES[] = {QualityManager::MIN_QUALITY_SUFFIX, QualityManager::MAX_QUALITY_SUFFIX,
                                                 QualityManager::UMAX_QUALITY_SUFFIX};

} // namespace

void QualityManager::OnCreated() {
    // A second copy stops here, before it can overwrite the stored level.
    if (!ClaimInstance()) return;
    *currentQualityLevel = Quality::Level();
    KeepAcrossScenes(Object());
}

std::string QualityManager::QualitySuffix() {
    const bool isPlain = CurrentQualityLevel() == 0 || CurrentQualityLevel() == 1;
    return std::string(isPlain ? MIN_QUALITY_SUFFIX : MAX_QUALITY_SUFFIX);
}

void QualityManager::SetQualityLevel(int newLevel) {
    if (newLevel == CurrentQualityLevel()) return;
    Quality::SetLevel(newLevel);
    *currentQualityLevel = newLevel;
    Dispatcher::Send(EventId::QualityLevelChanged, EventInfo_I(newLevel));
}

// Names without a known ending are left alone. For the target "_max", "Hull_min (Instance)" and
// "Hull_Umax" need replacing, while "Hull_max" and "Hull" do not.
bool QualityManager::CheckMaterialNeedsReplacement(std::string materialName, std::string_view targetQualitySuffix) {
    EraseFromName(materialName, INSTANCE_SUFFIX);
    if (materialName.ends_with(targetQualitySuffix)) return false;
    return std::ranges::any_of(VARIANT_SUFFIXES,
                               [&](std::string_view suffix) { return materialName.ends_with(suffix); });
}

std::string_view QualityManager::GetMaterialQualitySuffix(MaterialQualityLevel qualityLevel) {
    const bool isRich =
        qualityLevel == MaterialQualityLevel::mobile_max || qualityLevel == MaterialQualityLevel::pc_max;
    return isRich ? MAX_QUALITY_SUFFIX : MIN_QUALITY_SUFFIX;
}

// "Hull_Umax (Instance)" with "_min" becomes "Hull_Umax", then "Hull", then "Hull_min".
std::string QualityManager::GetMaterialClearName(std::string materialName, std::string_view qualitySuffix) {
    EraseFromName(materialName, INSTANCE_SUFFIX);
    for (const std::string_view suffix : VARIANT_SUFFIXES) EraseFromName(materialName, suffix);
    materialName += qualitySuffix;
    return materialName;
}

} // namespace game
