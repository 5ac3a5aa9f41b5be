#include "game/net/server/PlayedElsewhere.h"

#include <utility>

#include "engine/core/PerApp.h"
#include "engine/device/Device.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/localization/Localizer.h"
#include "game/ui/MessageBox.h"

namespace game {

namespace {

engine::PerApp<bool> isAskedToPlayHere{false};

} // namespace

void AskToPlayHere() {
    if (std::exchange(*isAskedToPlayHere, true)) return; // each further request is refused, too
    // Else his robot would stand there, and the room would not take him from the other device.
    if (BattleConnectManager* connection = BattleConnectManager::Instance()) connection->ForcedDisconnect();
    MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("msgPlayedElsewhere"),
                     [](MessageBox::Answer) { engine::Device::Restart(); });
}

} // namespace game
