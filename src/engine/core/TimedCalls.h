#pragma once
#include <cstdint>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Time.h"

namespace engine {

/// The calls that components booked for later, once or again and again.
class TimedCalls {
public:
    explicit TimedCalls(const Clocks& clocks) : clocks(clocks) {}

    void Add(Component& owner, const Handler<>& call, double delay, double interval);
    /// Without a handler: all of this component.
    void Cancel(const Component& owner, const Handler<>* call);
    bool Has(const Component& owner, const Handler<>& call) const;
    void RunDue();

private:
    static constexpr std::int64_t ONCE = -1;
    struct Booked {
        Ref<Component> owner;
        Handler<> call;
        std::int64_t due;
        std::int64_t interval;
    };

    const Clocks& clocks;
    std::vector<Booked> booked;
};

} // namespace engine
