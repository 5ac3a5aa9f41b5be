#pragma once
#include "game/weapons/consumables/ShieldBase.h"

namespace game {

/// A shield that is part of the vehicle's own model, and only switched by this item.
class ShieldItem : public ShieldBase {
    BOOST_DESCRIBE_CLASS(ShieldItem, (ShieldBase), (), (), ())

protected:
    bool Appear() override;
    void Disappearing() override;
};

/// A shield that hangs under a ground vehicle.
class ShieldZP : public ShieldBase {
    BOOST_DESCRIBE_CLASS(ShieldZP, (ShieldBase), (), (), ())

protected:
    bool Appear() override;
};

} // namespace game
