#pragma once
#include <string>

namespace game {
class JsonPrefs;
} // namespace game

namespace game::Models {

/// A clan as lists and profiles show it.
class Clan {
public:
    static Clan Create(const JsonPrefs& prefs);

    int Id = 0;
    std::string Name;
    std::string Slogan;
    std::string Image; ///< sprite of its emblem
    int Place = 0;     ///< on the clans' leaderboard
    int Score = 0;
    int MembersCount = 0;

    std::string ToString() const;
    friend bool operator==(const Clan& a, const Clan& b) { return a.Id == b.Id; }
};

} // namespace game::Models
