#pragma once
#include <string>

namespace Models {

/// A clan as lists and profiles show it.
class Clan {
public:
    int id = 0;
    std::string name;
    std::string slogan;
    std::string image;
    int place = 0;
    int score = 0;
    int membersCount = 0;

    friend bool operator==(const Clan& a, const Clan& b) { return a.id == b.id; }
};

} // namespace Models
