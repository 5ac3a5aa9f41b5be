/*
 * Fills the page that explains the free vehicle and sends the player on to the bank. One method
 * writes all the texts, and it runs again on each event that can change them. Accepting opens the
 * gold tab and logs the choice, while cancelling goes one page back.
 */
#include "game/rewards/promotion/FreeVehicleDetailsPage.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/localization/Localizer.h"
#include "game/localization/PriceLocalizationAgent.h"
#include "game/rewards/offers/SpecialOffer.h"
#include "game/services/analytics/CustomEventHitBuilder.h"
#include "game/services/analytics/GAEvent.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/shop/bank/Bank.h"

namespace game {

using namespace engine;

void FreeVehicleDetailsPage::Create() {
    // The hangar's start, the bank's start and a new language each call for the same complete
    // fill, so no event needs to know what the others have written.
    for (const EventId id : {EventId::AfterHangarInit, EventId::BankInitialized, EventId::OnLanguageChange}) {
        Dispatcher::Subscribe(id, On<&FreeVehicleDetailsPage::SetFreeVehicleDetails>(this));
    }
}

void FreeVehicleDetailsPage::SetFreeVehicleDetails() {
    // The localized price of the gold pack is put into the translated sentence, so this line has
    // to run again when either changes.
    lblFreeVehicleDetails->SetText(
        Localizer::GetText("lblFreeVehicleDetails", PriceLocalizationAgent::GetLocalizedString("brimvale.250_gold")));
    lblFreeCamo->SetParameter(Invariant(*GameData::FreeVehicleCamoGain));
    const auto vehicle =
        CollectionExtensions::GetValueOrDefault(*GameData::vehicleInfos, GameData::CurGameFreeVehicleId());
    // If the catalogue has no such vehicle, the label keeps its former text.
    if (vehicle) lblFreeVehicleName->SetText(vehicle->vehicleName);
}

void FreeVehicleDetailsPage::OnRecieveFreeVehicleClick() {
    using namespace GAEvent;
    // Only opens the tab; the event below is therefore logged for the press itself, whether or not
    // gold is bought later, with the player's level as its value.
    Bank::GoToBank(Bank::Tab::Gold, false, false);
    GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                         .SetParameter(Category::SpecialOffer)
                                         .SetParameter<Action>()
                                         .SetSubject(Subject::FreeVehicle)
                                         .SetParameter(Label::Accepted)
                                         .SetValue(ProfileInfo::Level()));
}

void FreeVehicleDetailsPage::OnCancelRecieveFreeVehicleClick() { GUIPager::Back(); }

} // namespace game
