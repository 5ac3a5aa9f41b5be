#pragma once
#include <string>

#include "engine/core/Service.h"
#include "engine/ports/Ports.h"

namespace engine {

/// The social network's library on the device.
class FacebookSdk : public Service {
public:
    static constexpr const char* PORT = "Facebook";

    // Of the current App.
    static void Initialize();
    static bool IsInitialized();
    /// Answers with the address through which the game was opened: empty, unless a script answers "GetAppLink".
    static void GetAppLink(const Callback<const std::string&>& done);

private:
    bool isInitialized = false;
};

} // namespace engine
