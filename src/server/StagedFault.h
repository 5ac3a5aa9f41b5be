#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/value/Enum.h"

namespace server {

/// What the server does wrong on demand, for tests and for trying by hand.
struct StagedFault {
    ENUM_IN_CLASS(Kind, int, None,
                  Late,           // answers after `seconds`
                  Silent,         // never answers
                  BadGateway,     // 502
                  Unavailable,    // 503 with `message`
                  CutJson,        // half of the reply, rightly signed
                  WrongSignature, // as someone else would sign
                  ErrorCode,      // refuses with `error`
                  ForcedUpdate,   // the options ask for a newer game
                  Banned          // the player is
    )

    Kind kind = Kind::None;
    std::string path{}; ///< only there; empty: everywhere
    int error = 1002;
    double seconds = 5;
    std::string message = "The server is being repaired. Come back in an hour.";

    /// "Late", "Late=12", "ErrorCode=4001", "Unavailable=Closed".
    static std::optional<StagedFault> Parse(std::string_view text);
};

} // namespace server
