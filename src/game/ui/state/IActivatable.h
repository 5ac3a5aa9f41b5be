#pragma once

namespace game {

/// What can be switched on and off as a whole: pages, tabs, panels.
class IActivatable {
public:
    virtual ~IActivatable() = default;
    virtual void SetActive(bool en) = 0;
    virtual bool IsActive() const = 0;
};

} // namespace game
