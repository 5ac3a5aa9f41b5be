#pragma once
#include "engine/core/Component.h"
#include "game/tools/clipmaker/ClipMakerData.h"

namespace game {

/// Begins the scripted scenes at the first respawn after the last spawner has got its vehicle.
class ClipMakerStarterZGM : public engine::Component, public IClipMakerStarter {
public:
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ClipMakerStarterZGM, (engine::Component), (), (), ())

private:
    void OnTankRespawned();

    bool beginned = false;
};

class HidderUI_ZGM : public engine::Component, public IHidderUI {
public:
    void HideUI() override;

    BOOST_DESCRIBE_CLASS(HidderUI_ZGM, (engine::Component), (), (), ())
};

} // namespace game
