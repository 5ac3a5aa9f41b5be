#pragma once
#include <string>

namespace game {

class WaitingIndicatorBase;

/// Something on a page that is bought in the device's store.
class IPurchasableItem {
public:
    virtual ~IPurchasableItem() = default;

    virtual WaitingIndicatorBase* WaitingIndicator() const = 0; ///< shown while the purchase runs; may be null
    virtual std::string BrimvaleProductID() const = 0;
    /// What it promises just now: an amount of money, or days of VIP. 0 for other goods.
    virtual int ShownAmount() const { return 0; }
};

} // namespace game
