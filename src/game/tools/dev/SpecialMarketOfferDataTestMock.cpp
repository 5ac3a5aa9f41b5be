/*
 * Presents an offer filled in by hand through the same interface as a real one. UpdateData fixes
 * its end, and Duration counts down to it.
 */
#include "game/tools/dev/SpecialMarketOfferDataTestMock.h"

#include "engine/math/Numbers.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/rewards/OfferKeyName.h"

namespace game {

using namespace engine;

std::string SpecialMarketOfferDataTestMock::KeyName() const {
    return OfferKeyName::ConvertProductIDToKeyName(productID);
}

// With an end at 1000 and a clock at 400 this gives 600; past the end it is negative.
int SpecialMarketOfferDataTestMock::Duration() const {
    return durabilityDateInSeconds - Truncate<int>(GameFacts::CurrentTimeStamp().seconds);
}

void SpecialMarketOfferDataTestMock::UpdateData() {
    durabilityDateInSeconds = Truncate<int>(GameFacts::CurrentTimeStamp().seconds + durationSeconds);
}

const std::vector<SpecialMarketOfferItemData>& SpecialMarketOfferDataTestMock::ItemsData() const {
    // The returned reference points at this one list, which each call refills.
    items.clear();
    for (const auto& item : itemsData) items.push_back({item.type, item.param});
    return items;
}

void SpecialMarketOfferDataTestMockFinder::SetSpecialMarketOfferData(std::shared_ptr<ISpecialMarketOfferData> data) {
    *ProfileInfo::SpecialMarketOfferData = std::move(data);
    // Sent after the offer is stored, so listeners already find the new one.
    Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
}

} // namespace game
