#pragma once
#include <string>

#include "engine/core/Component.h"

namespace game {

/// Opens the hangar's page that the link names through which the game was started, once in a run.
class DeepLinks : public engine::Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(DeepLinks, (engine::Component), (), (), ())

private:
    void OnActiveSceneChanged(const std::string& previous, const std::string& active);
    void HangarInitHandler();
    void GetAppLink();
    void OnAppLink(const std::string& address);

    bool linkProcessed = false;
};

} // namespace game
