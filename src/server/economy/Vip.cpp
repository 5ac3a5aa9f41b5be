#include "server/economy/Vip.h"

namespace server {

void GiveVipTime(Call& call, std::int64_t seconds) {
    const std::int64_t end = std::max(call.Profile("VipExpiration").AsInt64(), call.now) + seconds;
    call.Change("VipExpiration", std::min<std::int64_t>(end, INT32_MAX));
}

} // namespace server
