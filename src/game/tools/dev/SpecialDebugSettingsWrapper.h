#pragma once
#include <string>

#include "engine/content/Asset.h"
#include "game/core/scene/SingletonComponent.h"

namespace game {

/// A developer's switches, as an asset. A player's build reads none of them.
struct SettingsContainer {
    std::string DefaultName;
    bool BlockBotCreatingDefault = false;
    bool ForcePCPlatformDefault = false;
    bool BlockBotCreating = false;
    bool ForcePCPlatform = false;

    BOOST_DESCRIBE_CLASS(SettingsContainer, (),
                         (DefaultName, BlockBotCreatingDefault, ForcePCPlatformDefault, BlockBotCreating,
                          ForcePCPlatform),
                         (), ())
};

/// Answers for the developers' switches: all are off, whatever the asset says. Every scene with bots holds one.
class SpecialDebugSettingsWrapper : public SingletonComponent<SpecialDebugSettingsWrapper> {
public:
    bool IsActive() const { return false; }
    bool IsBotCreatingBlocked() const { return false; }
    bool NeedForcePCPlatform() const { return false; }

    engine::Asset<SettingsContainer> settingsContainer;

    BOOST_DESCRIBE_CLASS(SpecialDebugSettingsWrapper, (engine::Component), (settingsContainer), (), ())
};

} // namespace game
