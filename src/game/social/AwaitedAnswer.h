#pragma once
#include <memory>
#include <optional>

#include "engine/core/Component.h"

namespace game {

/// What an outside service will say to one call, for a routine that waits for it. Only the first answer counts.
///
///     const AwaitedAnswer<bool> started;
///     Sdk::Start(started.Receiver(this));
///     while (!started) co_yield NextFrame;
template <class T>
class AwaitedAnswer {
public:
    /// For a `Callback` whose first argument is the answer.
    auto Receiver(engine::Component* waiting) const {
        return engine::With(waiting, [kept = kept](const T& answer, auto&&...) {
            if (!*kept) *kept = answer;
        });
    }
    explicit operator bool() const { return kept->has_value(); }
    const T& operator*() const { return kept->value(); }
    const T* operator->() const { return &kept->value(); }

private:
    std::shared_ptr<std::optional<T>> kept = std::make_shared<std::optional<T>>();
};

} // namespace game
