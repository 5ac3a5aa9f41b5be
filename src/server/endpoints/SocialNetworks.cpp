// What the game's social networks need of this server, which is connected to none of them.
#include "server/endpoints/SocialNetworks.h"

#include "engine/text/Encoding.h"
#include "server/Endpoints.h"
#include "server/Secrets.h"
#include "server/economy/FuelTank.h"

namespace server {

using engine::Value;

namespace {

// Stores a player's screenshot and serves it back, turns avatar paths into addresses from the
// options, and pays for social actions. KeepScreenshot builds its URL with the same prefix that
// Screenshot strips, so the two must agree. ReportSocialActivity and RewardFirstLink share the
// profile's "SocialActivity" list: whichever first writes "activated" there pays for the link, and
// the other then finds it done.
constexpr std::string_view SCREENSHOTS = "/public/screenshots/";

const Value& SocialOptions(const ServerContent& content) { return content.options["options"]["SocialSettings"]; }

bool IsScreenshot(const std::string& image) {
    constexpr std::size_t MOST_BYTES = 1 << 20;
    const auto bytes = engine::FromBase64(image);
    // The limit is on decoded bytes: 1,048,576 of them take about 1.4 million characters of
    // Base64. The last test wants the three bytes that open a JPEG.
    return bytes && bytes->size() <= MOST_BYTES && bytes->starts_with("\xff\xd8\xff");
}

/// A network fetches it from here for a post. Each player's last one is kept.
void KeepScreenshot(Call& call) {
    const std::string image = call.Field("image");
    const std::string& address = SocialOptions(call.content)["publicAddress"].AsText();
    if (address.empty() || !IsScreenshot(image) || !call.mayLeaveMore())
        return call.Fail(ServerError::InvalidParameters);
    const std::string name = NewSecret() + ".jpg";
    // REPLACE removes rows that collide on a unique key, so keeping one picture per player rests
    // on account being such a key. The image stays Base64 text until Screenshot decodes it.
    call.database.Run("REPLACE INTO screenshots (account, name, image) VALUES (?, ?, ?)",
                      {call.account.id, name, image});
    call.reply["url"] = fmt::format("{}{}{}", address, SCREENSHOTS, name);
}

/// The picture would go on to the network's address that the request names; this server sends nothing anywhere.
void RefuseWallPicture(Call& call) {
    call.Fail(IsScreenshot(call.Field("image")) ? ServerError::InternalServerError : ServerError::InvalidParameters);
}

/// Once a day.
void GiveFuelForInvite(Call& call) {
    // A repeated request finds the flag cleared and fails, so the fuel isn't added twice.
    if (!call.Profile("IsFuelForInviteAvailable").AsBool()) return call.Fail(ServerError::InvalidParameters);
    FuelTank::Add(call, RealNumber(call.Options("GameData")["fuelForInvite"]));
    call.Change("IsFuelForInviteAvailable", false);
}

/// Each action counts once. Linking a network has a reward of its own; the others are paid together, with the last.
void ReportSocialActivity(Call& call) {
    constexpr std::string_view PAID_TOGETHER[] = {"bookmarked", "joined", "shared", "invited"};
    const std::string action = call.Field("action");
    const bool isActivation = action == "activated";
    if (!isActivation && std::ranges::count(PAID_TOGETHER, action) == 0)
        return call.Fail(ServerError::InvalidParameters);
    Value::List done = call.Profile("SocialActivity").AsList();
    // Holds the list by reference, so the test for the joint bonus also sees the action appended
    // in between: with three of the four stored, the fourth pays.
    const auto isDone = [&](std::string_view name) { return std::ranges::count(done, Value(name)) > 0; };
    if (isDone(action)) return;
    done.emplace_back(action);
    call.account.profile["SocialActivity"] = done; // the game adds it by itself

    const Value& options = call.Options("GameData");
    if (isActivation) {
        call.Give(options["socialActivationReward"]);
    } else if (options["bonusForSocialActivity"]["enabled"].AsBool() && std::ranges::all_of(PAID_TOGETHER, isDone)) {
        call.Give(options["bonusForSocialActivity"]["price"]);
    }
}

} // namespace

bool RewardFirstLink(Call& call) {
    constexpr std::string_view NETWORKS[] = {"facebook", "vkontakte", "odnoklassniki", "mailru"};
    const bool isLinked =
        std::ranges::any_of(NETWORKS, [&](std::string_view name) { return !call.Field(name).empty(); });
    Value::List done = call.Profile("SocialActivity").AsList();
    // One entry stands for all networks, so linking a second one pays nothing.
    if (!isLinked || std::ranges::count(done, Value("activated")) > 0) return false;
    done.emplace_back("activated");
    call.account.profile["SocialActivity"] = done;
    // Written straight into the profile, without call.Change: SaveProfile answers a true result
    // with the whole profile, which carries both values.
    call.account.profile["IsSocialActivated"] = true;
    call.Give(call.Options("GameData")["socialActivationReward"]);
    return true;
}

std::optional<std::string> AvatarAddress(const ServerContent& content, std::string_view path) {
    for (const auto& [network, pattern] : SocialOptions(content)["avatarAddresses"].AsTable()) {
        const std::string prefix = "/billing/" + network + "/avatar/";
        if (!path.starts_with(prefix)) continue;
        std::string address = pattern.AsText();
        const std::size_t place = address.find("UID");
        // A pattern without the placeholder is returned as it stands, the same for every user.
        if (place == address.npos) return address;
        // Decoding first leaves one layer of escapes: encoding the raw path would turn its "%"
        // into "%25".
        return address.replace(place, 3, engine::UrlEncode(engine::UrlDecode(path.substr(prefix.size()))));
    }
    return std::nullopt;
}

std::optional<std::string> Screenshot(Database& database, std::string_view path) {
    if (!path.starts_with(SCREENSHOTS)) return std::nullopt;
    // The name is matched whole, with the ".jpg" that KeepScreenshot gave it.
    const auto rows = database.Run("SELECT image FROM screenshots WHERE name = ?", {path.substr(SCREENSHOTS.size())});
    return rows.empty() ? std::nullopt : engine::FromBase64(rows[0][0].AsText());
}

std::vector<Endpoint> SocialNetworkEndpoints() {
    return {
        {"/shop/fuelForInvite", {}, GiveFuelForInvite},
        {"/player/socialActivity", {"action"}, ReportSocialActivity},
        {"/upload/screenshot", {"image"}, KeepScreenshot},
        {"/upload/vk/wall", {"uploadUrl", "image"}, RefuseWallPicture},
        {"/upload/ok/wall", {"uploadUrl", "image"}, RefuseWallPicture},
    };
}

} // namespace server
