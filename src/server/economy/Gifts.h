#pragma once
#include "server/Call.h"

namespace server {

// What a day of the bonus ladder, a sector of the wheel and an item of a kit hold: one thing of any type that
// content/server/options.json explains.

/// False, with an error line, for what the catalogue lacks; nothing is given then.
bool GiveEntity(Call& call, const engine::Value& entity);
/// Logs those rewards of the options that nobody can be given.
void CheckGifts(const ServerContent& content);

} // namespace server
