/*
 * Registers a label with Localizer for font changes. The label is looked up first, because
 * AddFontAgent can hand over a font at once; without a label, fonts are ignored.
 */
#include "game/localization/LocalizationFontAgent.h"

#include "engine/core/SceneObject.h"
#include "game/localization/Localizer.h"

namespace game {

using namespace engine;

void LocalizationFontAgent::OnCreated() {
    textMesh = Object().Get<Ui2dTextMesh>();
    Localizer::AddFontAgent(*this);
}

void LocalizationFontAgent::OnDestroyed() { Localizer::RemoveFontAgent(*this); }

void LocalizationFontAgent::SetFontData(const Asset<Ui2dFont>& font) {
    if (font && textMesh) textMesh->SetFont(font);
}

} // namespace game
