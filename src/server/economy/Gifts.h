#pragma once
#include <string_view>

#include "server/Call.h"

namespace server {

// What a day of the bonus ladder, a sector of the wheel and an item of a kit hold: one thing of any type that
// content/server/options.json explains.

/// False, with an error line, for what the catalogue lacks; nothing is given then.
bool GiveEntity(Call& call, const engine::Value& entity);
/// The one of a day or sector, by the number under `key`; none when the list lacks it.
engine::Value EntityNumbered(const engine::Value& list, std::string_view key, int number);
/// Brings a game up to date that missed the reply to a claim.
void TellHoldings(Call& call);
/// Logs those rewards of the options that nobody can be given.
void CheckGifts(const ServerContent& content);

} // namespace server
