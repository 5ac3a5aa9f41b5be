/*
 * Sends a game invitation over VK's REST interface, for platforms that don't override it. The
 * reply's JSON decides which of the caller's two callbacks runs.
 */
#include "game/social/vk/VkontakteBase.h"

#include "engine/device/Device.h"
#include "game/core/json/JsonPrefs.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/social/vk/VkApi.h"

namespace game::Vkontakte {

using namespace engine;

void VkontakteBase::SendRequest(const std::string& receiverId, const Callback<>& success, const Callback<int>& error) {
    static constexpr int VALIDATION_REQUIRED = 17;
    const VkRequest request = VkApi::Apps().SendRequest(
        {{"user_id", receiverId}, {"text", Localizer::GetText("textVkInvitation")}, {"type", "invite"}});
    Component& runner = Http::Manager::Instance(); // lives as long as the game
    runner.Start(request.Start(With(&runner, [success, error](const std::string& text) {
        const JsonPrefs reply(text);
        if (!reply.Contains("error")) return success();
        const int code = reply.ValueInt("error/error_code");
        // With code 17 the address from the reply is opened first, and `error(17)` still follows,
        // so the caller hears of the failure either way.
        if (code == VALIDATION_REQUIRED) Device::OpenUrl(reply.ValueString("error/redirect_uri"));
        error(code);
    })));
}

} // namespace game::Vkontakte
