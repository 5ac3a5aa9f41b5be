#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "game/community/Clan.h"
#include "game/social/ISocialService.h"

namespace game::Models {

/// Who a player is on a social network.
struct Social {
    /// None when the object names no network.
    static std::optional<Social> Create(const JsonPrefs& prefs);

    SocialPlatform Platform = SocialPlatform::Undefined;
    std::string Uid;
    std::string FirstName;
    std::string LastName;
    std::string AvatarURL;

    std::string ToString() const;
};

/// Another player as the server describes him.
class Player {
public:
    static constexpr const char* PLAYERID_KEY = "id";
    static constexpr const char* NICKNAME_KEY = "nickName";
    static constexpr const char* SCORE_KEY = "score";
    static constexpr const char* LAST_ACTIVITY_TIMESTAMP_KEY = "lastActiveTime";
    static constexpr const char* VIP_KEY = "isVip";
    static constexpr const char* CLAN_KEY = "clan";

    Player() = default;
    /// One of whom only his social network tells.
    Player(SocialPlatform platform, std::string uid, std::string firstName = {}, std::string lastName = {},
           std::string avatarUrl = {});
    static Player Create(const JsonPrefs& prefs);
    static Player Create(int id, std::string nickName, int score, SocialPlatform platform, std::string uid,
                         std::int64_t lastActivityTimestamp, bool isVip, std::optional<Models::Clan> clan);

    bool IsOnline() const; ///< active within the last five minutes

    int Id = 0;
    std::string NickName;
    int Score = 0;
    std::int64_t LastActivityTimestamp = 0; ///< Unix seconds; 0 when unknown
    bool IsVip = false;
    std::optional<Models::Social> Social;
    std::optional<Models::Clan> Clan;
    std::string CountryCode;

    std::string ToString() const;
};

} // namespace game::Models
