/*
 * Turns a `VkRequest` into a posted form and repeats it when the transfer fails.
 */
#include "game/social/vk/VkApi.h"

#include "engine/core/Log.h"
#include "engine/http/Web.h"
#include "game/social/vk/VKSdk.h"

namespace game::Vkontakte {

using namespace engine;

namespace {

// The request is taken by value, so the routine keeps its own copy while it waits, even if the
// caller's was a temporary.
Routine SendWithRetries(VkRequest request, VkRequest::OnComplete onComplete) {
    for (int attempt = 0; attempt < VkRequest::ATTEMPTS; ++attempt) {
        // Built anew for each attempt, so a retry reads the current access token.
        const Transfer transfer = request.CreateWWW();
        co_yield Until(transfer);
        if (transfer.Error().empty()) {
            onComplete(transfer.Text());
            co_return;
        }
        Log::Error("VkRequest error: {}", transfer.Error());
        co_yield Seconds(1);
    }
}

} // namespace

Routine VkRequest::Start(OnComplete onComplete) const { return SendWithRetries(*this, std::move(onComplete)); }

Transfer VkRequest::CreateWWW() const {
    Form form;
    for (const auto& [name, value] : methodParameters) {
        if (!name.empty() && value) form.Add(name, *value);
    }
    // Added here for all methods; callers give only the parameters of their own.
    form.Add("access_token", VKSdk::GetAccessToken());
    form.Add("v", VKSdk::API_VERSION);
    return Web::Post(fmt::format("{}/method/{}", API_ADDRESS, methodName), form);
}

} // namespace game::Vkontakte
