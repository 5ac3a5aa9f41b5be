/*
 * Runs the two reads of a picture download as a coroutine: the game's server answers with an
 * address, and the file at that address is decoded into a texture. Both reads go through Fetch,
 * which bounds them in time and size. When a read fails, Run still goes on to its last line and
 * hands over a null texture, because the callbacks waiting for the slot are answered from there.
 */
#include "game/social/avatars/DownloadTask.h"

#include "engine/core/Time.h"
#include "engine/http/Web.h"
#include "engine/render/Texture.h"
#include "engine/text/Encoding.h"
#include "game/net/server/HttpManager.h"

namespace game::SocialNetworks::Avatars {

using namespace engine;

namespace {

std::string_view LookupPath(SocialPlatform platform) {
    switch (platform) {
        case SocialPlatform::Facebook: return "/billing/fb/avatar/";
        case SocialPlatform::Vkontakte: return "/billing/vk/avatar/";
        case SocialPlatform::Odnoklassniki: return "/billing/ok/avatar/";
        case SocialPlatform::Mail: return "/billing/mailru/avatar/";
        // An empty path makes Run skip both reads and report a null texture.
        default: return {};
    }
}

/// The body, or why there is none.
struct Download {
    std::string bytes;
    std::string error;
};

engine::Task<Download> Fetch(std::string address, std::size_t mostBytes) {
    if (!address.starts_with("http://") && !address.starts_with("https://")) co_return Download{{}, "no web address"};
    const Transfer transfer = Web::Get(address);
    const double end = Time::RealNow() + DownloadTask::TIME_LIMIT;
    while (!transfer.Done() && transfer.ReceivedBytes() <= mostBytes && Time::RealNow() < end) co_yield NextFrame;
    // The loop also ends at the limits, with the transfer still under way, so it is aborted before
    // the outcome is read. A body of exactly mostBytes passes; one byte more is refused.
    transfer.Abort();
    if (transfer.ReceivedBytes() > mostBytes) co_return Download{{}, "too long"};
    Download download{{}, transfer.Error()};
    if (download.error.empty()) download.bytes = transfer.Bytes();
    co_return download;
}

} // namespace

Routine DownloadTask::Run() {
    std::string avatarUrl;
    if (!LookupPath(Platform()).empty()) {
        const std::string address = Http::Manager::CurrentServer().append(LookupPath(Platform())) + UrlEncode(Uid());
        const auto lookup = StartTask(Fetch(address, LONGEST_ADDRESS));
        co_yield Until(lookup);
        const std::string& error = lookup.Result().error;
        if (!error.empty()) Log::Info("Getting avatar URL {} failed: {}.", address, error);
        avatarUrl = lookup.Result().bytes;
    }
    std::shared_ptr<Texture> texture;
    if (!avatarUrl.empty()) {
        const auto download = StartTask(Fetch(avatarUrl, Texture::MOST_BYTES));
        co_yield Until(download);
        const Download& picture = download.Result();
        if (picture.bytes.empty()) Log::Info("Downloading {} failed: {}.", avatarUrl, picture.error);
        texture = Texture::DecodeOrNone(picture.bytes);
    }
    // The texture is owned by this coroutine, so the receiver has to copy the pixels during the
    // call.
    onAvatarLoaded(*this, texture.get());
}

} // namespace game::SocialNetworks::Avatars
