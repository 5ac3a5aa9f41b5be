#include "engine/ports/GameServices.h"

#include "engine/core/App.h"

namespace engine {

bool GameServices::IsSignedIn() { return App::Current().Use<GameServices>().isSignedIn; }

void GameServices::SignIn(const Callback<bool>& done) {
    GameServices* services = &App::Current().Use<GameServices>();
    Ports::Ask(PORT, "SignIn", {}, false, [services, done](const PortAnswer& answer) {
        services->isSignedIn = answer.result.AsBool();
        done(services->isSignedIn);
    });
}

void GameServices::IncrementEvent(const std::string& eventId, int steps) {
    Ports::Tell(PORT, "IncrementEvent", {{"id", eventId}, {"steps", steps}});
}

} // namespace engine
