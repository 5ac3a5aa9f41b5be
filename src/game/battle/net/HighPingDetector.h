#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace game {

/// Warns a player whose connection is slow, and takes him out of the room when it stays so.
class HighPingDetector : public engine::Component {
public:
    void OnCreated() override;
    void OnAppPaused(bool paused) override;

    BOOST_DESCRIBE_CLASS(HighPingDetector, (engine::Component), (), (), ())

private:
    void OnMainTankAppeared();
    engine::Routine Watch();

    bool hasHandedOn = false;                            ///< the room, as its master
    static inline engine::PerApp<bool> isSampling{true}; ///< not while the game is in the background
};

} // namespace game
