#pragma once
#include <string>

#include "engine/core/Service.h"
#include "engine/ports/Ports.h"

namespace engine {

/// The platform's services for games. Nobody is signed in, unless a script answers "SignIn" with true.
class GameServices : public Service {
public:
    static constexpr const char* PORT = "GameServices";

    // Of the current App.
    static bool IsSignedIn();
    static void SignIn(const Callback<bool>& done);
    static void IncrementEvent(const std::string& eventId, int steps);

private:
    bool isSignedIn = false;
};

} // namespace engine
