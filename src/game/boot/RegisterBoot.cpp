#include "game/boot/RegisterBoot.h"

#include "engine/content/Describe.h"
#include "game/boot/AdviceManager.h"
#include "game/boot/DownloadNewerVersion.h"
#include "game/boot/LabelLocalizationAgent.h"
#include "game/boot/LocalizationFontAgent.h"

namespace game {

void RegisterBoot(engine::Types& types) {
    types.Add<AdviceManager, DownloadNewerVersion, LabelLocalizationAgent, LocalizationFontAgent>();
}

} // namespace game
