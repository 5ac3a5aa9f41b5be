/*
 * Extends a player's VIP time and scales his battle rewards by his profile's rates.
 */
#include "server/economy/Vip.h"

#include "engine/math/Numbers.h"

namespace server {

void GiveVipTime(Call& call, std::int64_t seconds) {
    // Time left is kept: the seconds count from his old end, or from now if that is past.
    const UnixSecond end = std::max(UnixSecond(call.Profile("VipExpiration")), call.now) + seconds;
    call.Change("VipExpiration", std::min(end, UnixSecond(INT32_MAX)));
}

int SilverOfVip(const Call& call, int silver) {
    return engine::Truncate(silver * call.Profile("VipSilverRate").AsDouble(1));
}

int ExperienceOfVip(const Call& call, int experience) {
    return engine::Truncate(experience * call.Profile("VipExpRate").AsDouble(1));
}

} // namespace server
