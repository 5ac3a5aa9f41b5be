/*
 * Publishes one object's wind as global shader values and keywords. As these are shared by the
 * whole renderer, the settings written last win. Disabling clears the two bending keywords but
 * leaves the map and the numbers as they are.
 */
#include "game/world/billboards/WindSettings.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Rendering.h"

namespace game {

using namespace engine;

namespace {

void SwitchBending(bool isMainOn, bool isDetailOn) {
    for (const auto& [keyword, isOn] :
         {std::pair("_WIND_MAINBENDING", isMainOn), std::pair("_WIND_DETAILBENDING", isDetailOn)}) {
        if (isOn) {
            Rendering::GlobalKeywords().insert(keyword);
        } else {
            Rendering::GlobalKeywords().erase(keyword);
        }
    }
}

} // namespace

void WindSettings::SetWindParams() {
    Rendering::GlobalTextures()["_WindMap"] = windMap;
    auto& values = Rendering::GlobalValues();
    // The wind blows along the object's forward axis; w is 0 because this is a direction.
    values["_WindDirection"] = Vector4(Object().Forward(), 0);
    values["_WindBigSpeed"].x = bigSpeed;
    // Big amplitude and frequency are scaled down, so 2 arrives as 0.2; the small ones go through
    // unchanged.
    values["_WindBigAmplitude"].x = bigAmplitude * 0.1f;
    values["_WindBigFrequency"].x = bigFrequency * 0.1f;
    values["_WindSmallSpeed"].x = smallSpeed;
    values["_WindSmallAmplitude"].x = smallAmplitude;
    values["_WindSmallFrequency"].x = smallFrequency;
    SwitchBending(mainBending, detailBending);
}

void WindSettings::OnDisabled() { SwitchBending(false, false); }

void WindSettings::DrawGizmos(Gizmos& gizmos, bool /*isSelected*/) {
    gizmos.color = {0, 1, 1, 1};
    gizmos.matrix = Object().ToWorld();
    gizmos.Arrow(RIGHT);
    gizmos.Arrow(UP);
}

} // namespace game
