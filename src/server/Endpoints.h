#pragma once
#include <string_view>
#include <vector>

#include "server/Call.h"

namespace server {

/// What answers the posts to one path. A request without one of the fields is refused.
struct Endpoint {
    std::string_view path; ///< what follows a closing slash arrives as the field "id"
    std::vector<std::string_view> fields;
    void (*handle)(Call& call);
    bool onlyReads = false; ///< a repetition does no harm, so its reply is not kept: nothing is written to the disk

    static constexpr bool ONLY_READS = true;
};

// One table for each subject, in the file of its name below endpoints/.
std::vector<Endpoint> AccountEndpoints();
std::vector<Endpoint> BankPurchaseEndpoints();
std::vector<Endpoint> BattleEndpoints();
std::vector<Endpoint> BoardEndpoints();
std::vector<Endpoint> CamouflagePurchaseEndpoints();
std::vector<Endpoint> ChatBansAndBlacklistEndpoints();
std::vector<Endpoint> ChatEndpoints();
std::vector<Endpoint> ClanRequestEndpoints();
std::vector<Endpoint> ConsumablePurchaseEndpoints();
std::vector<Endpoint> ModulePurchaseEndpoints();
std::vector<Endpoint> NicknameEndpoints();
std::vector<Endpoint> NotificationEndpoints();
std::vector<Endpoint> ProfileEndpoints();
std::vector<Endpoint> SocialNetworkEndpoints();
std::vector<Endpoint> RewardEndpoints();
std::vector<Endpoint> VehiclePurchaseEndpoints();
std::vector<Endpoint> VideoRewardEndpoints();

} // namespace server
