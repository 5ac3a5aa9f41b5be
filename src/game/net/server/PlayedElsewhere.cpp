#include "game/net/server/PlayedElsewhere.h"

#include <utility>

#include "engine/core/PerApp.h"
#include "engine/device/Device.h"
#include "game/localization/Localizer.h"
#include "game/ui/MessageBox.h"

namespace game {

namespace {

engine::PerApp<bool> isAskedToPlayHere{false};

} // namespace

void AskToPlayHere() {
    if (std::exchange(*isAskedToPlayHere, true)) return; // each further request is refused, too
    MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("msgPlayedElsewhere"),
                     [](MessageBox::Answer) { engine::Device::Restart(); });
}

} // namespace game
