#pragma once
#include "server/Call.h"

namespace server {

/// After the machine's clock was ahead for a while, times are stored that are still to come. Brings them back, or no
/// fuel, no day and no reward would come until then.
void ForgetTheFuture(Call& call);

} // namespace server
