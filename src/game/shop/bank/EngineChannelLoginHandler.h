#pragma once
#include <memory>

#include "engine/core/Handler.h"
#include "engine/ports/StorePurchasing.h"

namespace game {

/// Logs in to the channel store, and only then lets purchasing start.
class EngineChannelLoginHandler : public engine::ChannelStore::ILoginListener,
                                  public std::enable_shared_from_this<EngineChannelLoginHandler> {
public:
    engine::Callback<> initializeIAP;

    void OnInitialized() override;
    void OnInitializeFailed(const std::string& message) override;
    void OnLogin(const engine::Value& /*userInfo*/) override { initializeIAP(); }
    void OnLoginFailed(const std::string& message) override;
};

} // namespace game
