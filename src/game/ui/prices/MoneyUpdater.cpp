/*
 * Writes the player's gold and silver into two labels, once at creation and again whenever either
 * subscribed event arrives, so nothing has to poll the profile. Both balances are rewritten
 * together, whichever event came.
 */
#include "game/ui/prices/MoneyUpdater.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

void MoneyUpdater::OnCreated() {
    Dispatcher::Subscribe(EventId::ProfileMoneyChange, On<&MoneyUpdater::WriteBalances>(this));
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&MoneyUpdater::WriteBalances>(this));
    WriteBalances();
}

void MoneyUpdater::WriteBalances() {
    goldLable->SetText(MiscTools::GetCultureSpecificFormatOfNumber(ProfileInfo::Gold()));
    silverLable->SetText(MiscTools::GetCultureSpecificFormatOfNumber(ProfileInfo::Silver()));
}

} // namespace game
