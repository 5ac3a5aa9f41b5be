/*
 * Shows one figure of a weapon as a number, a localized name and a filled share of a bar.
 */
#include "game/shop/consumables/InfoBarSuperWeapon.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/localization/Localizer.h"
#include "game/ui/indicators/ProgressBar.h"

namespace game {

using namespace engine;

void InfoBarSuperWeapon::SetParameter(float maxValue, float currentValue, const std::string& localizeKey) {
    // The maximum is the divisor and must not be zero; 60 of 120 fills 0.5.
    bar->SetPercentage(currentValue / maxValue);
    lblValue->SetText(fmt::format("{}", currentValue));
    lblDescription->SetText(Localizer::GetText(localizeKey));
    lblDescription->wrapWidth = 350;
    const float scale = Localizer::Language() == Localizer::LocalizationLanguage::Spanish ? 0.75f : 0.85f;
    lblDescription->SetScale({scale, scale, 1});
}

} // namespace game
