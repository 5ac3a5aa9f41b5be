#pragma once
#include <optional>

#include "engine/animation/Clip.h"
#include "engine/content/Asset.h"
#include "engine/value/Enum.h"
#include "engine/value/OrderedMap.h"

namespace engine {

/// States of which one plays at a time, and when it goes from one to the next.
struct AnimatorLayer {
    struct State {
        Asset<Clip> clip;
        std::string speed;        ///< parameter by which the clip's speed is multiplied; none when empty
        std::optional<bool> loop; ///< none: as the clip says

        BOOST_DESCRIBE_CLASS(State, (), (clip, speed, loop), (), ())
    };

    struct Condition {
        std::string parameter;
        std::optional<float> above;
        std::optional<float> below;
        std::optional<float> equals;
        bool isOn = true; ///< what it must be when no number is given

        BOOST_DESCRIBE_CLASS(Condition, (), (parameter, above, below, equals, isOn), (), ())
    };

    struct Transition {
        std::string from; ///< empty: any state
        std::string to;
        std::vector<Condition> when; ///< all of them; none: when the clip has ended
        float fade = 0;              ///< seconds

        BOOST_DESCRIBE_CLASS(Transition, (), (from, to, when, fade), (), ())
    };

    OrderedMap<std::string, State> states; ///< it begins in the first one
    std::vector<Transition> transitions;   ///< the first that can be taken is taken

    BOOST_DESCRIBE_CLASS(AnimatorLayer, (), (states, transitions), (), ())
};

/// What an animator can do. It is its main layer itself.
struct AnimatorGraph : AnimatorLayer {
    ENUM_IN_CLASS(Parameter, int, Int, Float, Bool, Trigger)

    std::map<std::string, Parameter, std::less<>> parameters;
    /// They play beside the main one, on numbers that it leaves alone, and never carry the object.
    std::vector<AnimatorLayer> layers;

    bool IsTrigger(std::string_view parameter) const {
        const auto found = parameters.find(parameter);
        return found != parameters.end() && found->second == Parameter::Trigger;
    }

    BOOST_DESCRIBE_CLASS(AnimatorGraph, (AnimatorLayer), (parameters, layers), (), ())
};

} // namespace engine
