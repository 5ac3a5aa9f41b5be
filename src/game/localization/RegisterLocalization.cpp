/*
 * Adds the agents for labels and for fonts to the engine's types.
 */
#include "engine/content/Describe.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/localization/LocalizationFontAgent.h"

namespace game {

void RegisterLocalization(engine::Types& types) { types.Add<LabelLocalizationAgent, LocalizationFontAgent>(); }

} // namespace game
