#pragma once
#include <optional>

#include "engine/core/Service.h"
#include "engine/ports/JavaBridge.h"
#include "engine/ports/Ports.h"

namespace engine {

/// Stands for VK's library and the application's wrapper around it. Every login is denied, unless a script answers
/// "initialize" (a login kept from an earlier run) or "login" with {"userId", "accessToken"}. A request fails, unless a
/// script answers it with {}; {"failedAttempts", "errorCode"} make it go wrong in VK's ways.
class VkJavaStandIn : public Service {
public:
    static constexpr const char* PORT = "VK";
    static constexpr const char* WRAPPER_CLASS = "VKSDKWrapper";
    static constexpr const char* SDK_CLASS = "VKSdk";

    /// None for a method that the class does not have.
    std::optional<Value> CallWrapper(std::string_view method, const Value& arguments);
    std::optional<Value> CallSdk(std::string_view method);

private:
    void Login(const Value& listener, const Value& scopes);

    bool isInitialized = false;
    Value session;
};

} // namespace engine
