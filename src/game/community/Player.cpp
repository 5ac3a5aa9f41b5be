/*
 * Builds clans, social identities and players from server objects or single values, and prints
 * them for logs. Player::Create reads its own fields and hands the same object to Social::Create,
 * but a nested one to Clan::Create. A missing network or clan is kept as an empty optional, which
 * readers must check.
 */
#include "game/community/Player.h"

#include "engine/text/Case.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"

namespace game::Models {

using namespace engine;

Clan Clan::Create(const JsonPrefs& prefs) {
    // The values go by position, and swapping two of the same type would still compile.
    return {prefs.ValueInt("id"),          prefs.ValueString("name"), prefs.ValueString("slogan"),
            prefs.ValueString("image"),    prefs.ValueInt("place"),   prefs.ValueInt("score"),
            prefs.ValueInt("membersCount")};
}

std::string Clan::ToString() const {
    return fmt::format("[Clan: Id={}, Name={}, Slogan={}, Image={}, Place={}, Score={}, MembersCount={}]", Id, Name,
                       Slogan, Image, Place, Score, MembersCount);
}

std::optional<Social> Social::Create(const JsonPrefs& prefs) {
    // Each network's key is its name in lower case. The first with a non-empty uid wins, in the
    // order of the enum, so a player has at most one identity here.
    for (const SocialPlatform platform : ValuesOf<SocialPlatform>()) {
        const std::string uid = prefs.ValueString(Lower(NameOf(platform)));
        if (!uid.empty()) return Social{platform, uid, {}, {}, {}};
    }
    return std::nullopt;
}

std::string Social::ToString() const { return fmt::format("[Social: Platform={}, Uid={}]", NameOf(Platform), Uid); }

Player::Player(SocialPlatform platform, std::string uid, std::string firstName, std::string lastName,
               std::string avatarUrl)
    : Social({platform, std::move(uid), std::move(firstName), std::move(lastName), std::move(avatarUrl)}) {}

Player Player::Create(int id, std::string nickName, int score, SocialPlatform platform, std::string uid,
                      std::int64_t lastActivityTimestamp, bool isVip, std::optional<Models::Clan> clan) {
    Player player(platform, std::move(uid));
    player.Id = id;
    player.NickName = std::move(nickName);
    player.Score = score;
    player.LastActivityTimestamp = lastActivityTimestamp;
    player.IsVip = isVip;
    player.Clan = std::move(clan);
    return player;
}

Player Player::Create(const JsonPrefs& prefs) {
    Player player;
    player.Id = prefs.ValueInt(PLAYERID_KEY);
    player.NickName = prefs.ValueString(NICKNAME_KEY);
    player.Score = prefs.ValueInt(SCORE_KEY);
    player.LastActivityTimestamp = prefs.ValueLong(LAST_ACTIVITY_TIMESTAMP_KEY);
    player.IsVip = prefs.ValueBool(VIP_KEY);
    // The members Social and Clan hide the types of the same name inside this class, hence the
    // Models:: prefix.
    player.Social = Models::Social::Create(prefs);
    // Anything but a table, such as a missing clan, leaves the optional empty.
    if (prefs.Value(CLAN_KEY).IsTable()) player.Clan = Models::Clan::Create(JsonPrefs(prefs.Value(CLAN_KEY)));
    return player;
}

bool Player::IsOnline() const {
    constexpr std::int64_t ACTIVE_SECONDS = 300;
    // A time below 1 means unknown and counts as offline. Activity 299 seconds ago is still
    // online, 300 is not.
    return LastActivityTimestamp >= 1 &&
           GameFacts::CorrectedCurrentTimeStamp() - UnixSecond(LastActivityTimestamp) < ACTIVE_SECONDS;
}

std::string Player::ToString() const {
    return fmt::format("[Player: Id={}, NickName={}, Score={}, Social={}, LastActivityTimestamp={}, Vip={}, Clan={}]",
                       Id, NickName, Score, Social ? Social->ToString() : "", LastActivityTimestamp,
                       IsVip ? "True" : "False", Clan ? Clan->ToString() : "");
}

} // namespace game::Models
