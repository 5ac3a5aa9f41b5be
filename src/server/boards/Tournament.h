#pragma once
#include "server/Call.h"

namespace server {

/// Pays the call's player the prizes that he has won in weeks gone by, each once. The result tells his game of them, by
/// area; it is empty when there were none.
engine::Value::Table PayWeeklyAwards(Call& call);

} // namespace server
