#pragma once
#include <cstdint>

#include "engine/core/Component.h"

namespace game {

class IPlay {
public:
    virtual ~IPlay() = default;
    /// The author's switch.
    virtual bool UserAllowedPlay() const = 0;
    virtual void SetUserAllowedPlay(bool value) = 0;
    /// The author's switch and the permission that the run gives, together; only the latter is set.
    virtual bool AllowedPlay() const = 0;
    virtual void SetAllowedPlay(bool value) = 0;
    virtual bool Playing() const = 0;
    virtual std::int64_t LeadTime() const = 0;
    /// One physics step; gives `PercentPlay`.
    virtual std::int16_t Play() = 0;
    virtual std::int16_t PercentPlay() const = 0;
    virtual bool Complete() const = 0;
};

/// Whose markers an author can put out of sight.
class IHideable {
public:
    virtual ~IHideable() = default;
    virtual bool Hidden() const = 0;
    virtual void SetHidden(bool value) = 0;
};

/// What the three levels of a scripted scene share: a `SceneClip` holds paths (`PointsManager`), those hold points
/// (`PointActions`), and those hold tasks (`TaskAdapter`), each as the objects below it in their order.
class Playable : public engine::Component, public IPlay, public IHideable {
public:
    bool UserAllowedPlay() const override { return userAllowedPlay; }
    void SetUserAllowedPlay(bool value) override { userAllowedPlay = value; }
    bool AllowedPlay() const override { return userAllowedPlay && allowedPlay; }
    void SetAllowedPlay(bool value) override { allowedPlay = value; }
    bool Playing() const override { return playing; }
    std::int64_t LeadTime() const override { return 0; }
    bool Hidden() const override { return hidden; }

protected:
    /// Truncated; 100 when there are no parts.
    template <class Parts, class Percent>
    static std::int16_t AveragePercent(const Parts& parts, Percent percent) {
        std::size_t sum = 0;
        for (const auto* part : parts) sum += static_cast<std::size_t>(std::invoke(percent, *part));
        return static_cast<std::int16_t>(parts.empty() ? 100 : sum / parts.size());
    }

    bool userAllowedPlay = true;
    bool hidden = false;
    bool allowedPlay = false;
    bool playing = false;

    BOOST_DESCRIBE_CLASS(Playable, (engine::Component), (), (userAllowedPlay, hidden), ())
};

} // namespace game
