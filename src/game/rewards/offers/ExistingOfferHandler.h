#pragma once

#include <memory>

namespace game {

class ISpecialMarketOfferData;

/// Remembers on the device which offer the player has seen, so that its page opens by itself only when the offer is
/// new, and in the first session of a day.
class ExistingOfferHandler {
public:
    static constexpr const char* CURRENT_OFFER_KEY_NAME = "CurrentOfferName";
    static constexpr const char* CURRENT_OFFER_KEY_DURATION = "CurrentOfferDuration";

    /// Sets `ProfileInfo::IsFirstLaunchSpecialMarketOffer`.
    explicit ExistingOfferHandler(std::shared_ptr<ISpecialMarketOfferData> offer);

    void StartPageOffer() const;
    void StartPage(bool save) const;
    static void Clear();

private:
    void StartOffer() const;

    std::shared_ptr<ISpecialMarketOfferData> data;
    int saveOfferDuration;
};

} // namespace game
