#pragma once
#include <string>

#include "engine/core/PerApp.h"
#include "engine/ports/Ports.h"

namespace engine {

/// Stand-in for the page that a web build runs in. It writes down what it is asked and never answers: whoever plays the
/// page calls the game's entry points.
struct WebPage {
    static constexpr const char* PORT = "WebPage";

    static void Call(const std::string& function, Value::Table arguments = {}) {
        Ports::Tell(PORT, function, std::move(arguments));
    }

    static inline PerApp<std::string> address; ///< empty outside a page
};

} // namespace engine
