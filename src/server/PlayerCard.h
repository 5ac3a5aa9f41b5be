#pragma once
#include "server/Call.h"

namespace server {

/// A player as the chat and the web pages show him to others.
engine::Value::Table PlayerSummary(const Call& call, const Account& player);
/// A row of a board of players.
engine::Value::Table PlayerRow(const Call& call, const Account& player, int score, int place);
/// The same as the summary, with his vehicles, his country and the figures of his battles.
engine::Value::Table PlayerCard(const Call& call, const Account& player);

} // namespace server
