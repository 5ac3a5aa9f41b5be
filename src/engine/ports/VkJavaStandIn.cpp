/*
 * Plays the Java side of VK: calls arrive by method name, become questions on the "VK" port, and
 * the answers come back as calls on the listener that was passed in. Wrapper and SDK methods share
 * one session, which the answers to initialize and login set and logout clears. Being logged in
 * means no more than that this session is a table.
 */
#include "engine/ports/VkJavaStandIn.h"

#include <thread>

namespace engine {

namespace {

constexpr int VK_NO_CONNECTION = -105;

/// On another thread, as the Java side does; waited for, so that a run can be repeated.
void CallListener(const Value& listener, const char* method, const Value::List& arguments = {}) {
    // A value that holds no proxy is passed over silently. The join makes the reference captures
    // valid, but a listener that waits for the calling thread would hang.
    const auto* proxy = listener.Unbox<std::shared_ptr<JavaProxy>>();
    if (proxy) std::jthread([&] { (*proxy)->Invoke(method, arguments); }).join();
}

// The picture itself stays here and only its text length is passed on. An empty answer counts as
// the user cancelling.
void ShareOnVk(const Value& arguments) {
    Ports::Ask(VkJavaStandIn::PORT, "ShowShareDialog",
               {{"text", arguments[0]},
                {"pictureLength", arguments[1].AsText().size()},
                {"photoId", arguments[2]},
                {"attachmentText", arguments[3]},
                {"attachmentLink", arguments[4]}},
               {}, [listener = arguments[5]](const PortAnswer& answer) {
                   if (answer.result.IsNone()) return CallListener(listener, "onVkShareCancel");
                   CallListener(listener, "onVkShareComplete", {answer.result});
               });
}

void ExecuteVkRequest(const JavaObject& request, const Value& listener) {
    const Value parts = request.constructorArguments;
    const auto* parameters = parts[1].Unbox<JavaObject>();
    Ports::Ask(VkJavaStandIn::PORT, parts[0].AsText(), parameters ? parameters->fields : Value::Table(), {},
               [listener](const PortAnswer& answer) {
                   const int failures = answer.result["failedAttempts"].AsInt();
                   // The last argument counts all tries, including the deciding one: with 2
                   // failures the listener hears (1, 3), then (2, 3), and only then onError or
                   // onComplete.
                   for (int i = 1; i <= failures; ++i) CallListener(listener, "attemptFailed", {{}, i, failures + 1});
                   // An answer that is no table counts as a lost connection, whereas {} carries no
                   // error code and so completes.
                   const int code = answer.result.IsTable() ? answer.result["errorCode"].AsInt() : VK_NO_CONNECTION;
                   if (code != 0) return CallListener(listener, "onError", {code});
                   CallListener(listener, "onComplete", {answer.result});
               });
}

} // namespace

std::optional<Value> VkJavaStandIn::CallWrapper(std::string_view method, const Value& arguments) {
    if (method == "isInitialized") return isInitialized;
    if (method == "getUid") return session["userId"].AsText();
    if (method == "getAccessToken") {
        return JavaObject{"VKAccessToken", {}, {{"accessToken", session["accessToken"].AsText()}}}.Pass();
    }
    if (method == "initialize") {
        Ports::Ask(PORT, "initialize", {{"appId", arguments[0]}}, {}, [this](const PortAnswer& answer) {
            isInitialized = answer.error.empty();
            session = answer.result;
        });
    } else if (method == "login") {
        Login(arguments[0], arguments[1]);
    } else if (method == "ShowShareDialog") {
        ShareOnVk(arguments);
    } else if (method == "executeRequestWithListener" && arguments[0].Unbox<JavaObject>()) {
        ExecuteVkRequest(*arguments[0].Unbox<JavaObject>(), arguments[1]);
    } else {
        // Tells the caller that the method is unknown; a handled method without a result returns
        // an empty Value instead.
        return std::nullopt;
    }
    return Value();
}

std::optional<Value> VkJavaStandIn::CallSdk(std::string_view method) {
    if (method == "isLoggedIn") return session.IsTable();
    if (method != "logout") return std::nullopt;
    Ports::Tell(PORT, "logout");
    session = {};
    return Value();
}

void VkJavaStandIn::Login(const Value& listener, const Value& scopes) {
    Ports::Ask(PORT, "login", {{"scopes", scopes}}, {}, [this, listener](const PortAnswer& answer) {
        if (!answer.result.IsTable()) return CallListener(listener, "onAccessDenied", {answer.error});
        // Stored before the listener is told, so that it can already ask for the new token. A
        // denied login leaves the earlier session as it was.
        session = answer.result;
        CallListener(listener, "onReceiveNewToken", {session});
    });
}

} // namespace engine
