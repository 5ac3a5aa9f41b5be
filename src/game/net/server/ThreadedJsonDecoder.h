#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/value/Value.h"
#include "game/core/scene/Singleton.h"

namespace game::Http {

/// Reads long JSON texts on threads of their own, so that no frame waits for them.
class ThreadedJsonDecoder : public engine::Component, public Singleton<ThreadedJsonDecoder, SecondCopy::Replaces> {
public:
    /// The data, or none and what is wrong with the text. On the game's own thread, about 0.1 s after the work is done
    /// at the latest.
    using DecodeCallback = engine::Callback<const engine::Value& /*data*/, const std::string& /*error*/>;

    /// Made at its first use; it lives on when the scene changes.
    static ThreadedJsonDecoder& Instance();
    static void Decode(std::string json, DecodeCallback callback);

    void OnCreated() override;

private:
    engine::Routine Run(std::string json, DecodeCallback callback);
};

} // namespace game::Http
