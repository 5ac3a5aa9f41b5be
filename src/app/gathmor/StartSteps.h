#pragma once
#include <string>
#include <vector>

namespace gathmor {

/// Follows the current App's start-up from the first scene to the hangar.
class StartSteps {
public:
    /// The steps that were reached since the last call, in their order.
    std::vector<std::string> TakeReached();
    bool IsAtHangar() const;
    /// What keeps the player from the hangar: the text of a message, or the name of a page. Empty while the start goes
    /// on.
    std::string Obstacle() const;

private:
    std::size_t next = 0;
};

/// Answers for a player who isn't there: takes the region that is recommended, or the first one when none is after a
/// second.
class RegionAnswer {
public:
    /// Each frame.
    void Step();

private:
    double askedAt = -1; ///< real seconds of the App
};

} // namespace gathmor
