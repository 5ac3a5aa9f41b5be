#pragma once
#include "server/Call.h"

namespace server {

int PlayerLevel(const Call& call);
/// For one new level at a time.
void PayLevelUpAward(Call& call);

} // namespace server
