#pragma once
#include <optional>
#include <string>
#include <vector>

namespace game {

class JsonPrefs;

struct BotName {
    std::string Name;
    std::string Country; ///< lower-case code; "xx" for a name made up here
};

/// The names that bots wear, handed out in turn.
class BotNames {
public:
    BotNames() = default;
    explicit BotNames(std::vector<BotName> names) : names(std::move(names)) {}
    /// From the server's reply to the start of a battle, shuffled.
    explicit BotNames(const JsonPrefs& json);

    /// Numbered ones, for when there is no server to ask.
    static BotNames GetDummyNames();
    /// Whether no vehicle of the battle wears it.
    static bool CheckBotNameForUnique(const std::string& botName);

    /// None when there is none, or when all are worn and it must be unique.
    std::optional<BotName> GetName(bool uniqueForBattle);

private:
    std::vector<BotName> names; ///< the next one first
};

} // namespace game
