/*
 * Passes from the channel store's initialization to its login, with one object listening to both;
 * a failure of either is logged and ends the chain.
 */
#include "game/shop/bank/EngineChannelLoginHandler.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"

namespace game {

using namespace engine;

void EngineChannelLoginHandler::OnInitialized() {
    if (Device::Facts().isDevelopmentBuild) Log::Info("The channel store is initialized, logging in");
    // Works only while a shared_ptr owns the handler.
    ChannelStore::Login(shared_from_this());
}

void EngineChannelLoginHandler::OnInitializeFailed(const std::string& message) { Log::Error("{}", message); }
void EngineChannelLoginHandler::OnLoginFailed(const std::string& message) { Log::Error("{}", message); }

} // namespace game
