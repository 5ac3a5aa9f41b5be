#pragma once
#include <span>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/value/Enum.h"

namespace game {

/// Objects that are shown while all of these flags are set.
template <class T>
struct VisualState {
    std::vector<T> states;
    std::vector<engine::Ref<engine::SceneObject>> sceneObjectsToSetActive;

    BOOST_DESCRIBE_CLASS(VisualState, (), (states, sceneObjectsToSetActive), (), ())
};

FLAG_ENUM(ClanVisualState, int, None = 1, Self = 2)
FLAG_ENUM(PlayerVisualState, int, None = 1, Self = 2, Online = 4, Offline = 8, Vip = 16)

using VisualStateOfClan = VisualState<ClanVisualState>;
using VisualStateOfPlayer = VisualState<PlayerVisualState>;

/// Shows groups of objects by a set of flags.
class StateVisualizer : public engine::Component {
public:
    /// An object in two entries follows the later one.
    template <class T>
    static void SetState(T state, std::span<const VisualState<T>> entries) {
        for (const VisualState<T>& entry : entries) {
            const bool matches = std::ranges::all_of(entry.states, [&](T flag) { return (state & flag) == flag; });
            for (const auto& object : entry.sceneObjectsToSetActive) {
                if (object) object->SetActive(matches);
            }
        }
    }

    BOOST_DESCRIBE_CLASS(StateVisualizer, (engine::Component), (), (), ())
};

} // namespace game
