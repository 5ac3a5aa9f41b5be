#pragma once
#include "engine/core/Component.h"

namespace game {

/// Sets how often the realtime service sends what is queued.
class NetworkRateController : public engine::Component {
public:
    int needRate = 100; ///< times a second

    void SetNetworkRate() const;
    void OnCreated() override { SetNetworkRate(); }

    BOOST_DESCRIBE_CLASS(NetworkRateController, (engine::Component), (needRate), (), ())
};

} // namespace game
