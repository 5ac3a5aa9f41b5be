#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// The developers' on-screen log.
class DebugPanel : public engine::Component, public Singleton<DebugPanel, SecondCopy::IsIgnored> {
public:
    /// A new last line; without a panel the text is dropped, with an error in the log.
    static void Log(const std::string& message);

    void OnCreated() override;

    std::vector<std::string> listLog;
};

} // namespace game
