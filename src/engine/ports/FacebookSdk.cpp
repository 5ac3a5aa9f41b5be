#include "engine/ports/FacebookSdk.h"

#include "engine/core/App.h"

namespace engine {

void FacebookSdk::Initialize() {
    FacebookSdk& sdk = App::Current().Use<FacebookSdk>();
    Ports::Ask(PORT, "Initialize", {}, {},
               [&sdk](const PortAnswer& answer) { sdk.isInitialized = answer.error.empty(); });
}

bool FacebookSdk::IsInitialized() { return App::Current().Use<FacebookSdk>().isInitialized; }

void FacebookSdk::GetAppLink(const Callback<const std::string&>& done) {
    Ports::Ask(PORT, "GetAppLink", {}, "", [done](const PortAnswer& answer) { done(answer.result.AsText()); });
}

} // namespace engine
