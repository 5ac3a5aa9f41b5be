/*
 * Plays the states of a graph in layers, blends from one state to the next and lets the main
 * layer's clip move the object. Game code sets parameters; in each frame every layer may take one
 * transition, advances its clips and shows them in the shared pose, which is written once. Clip
 * events are collected meanwhile and told at the end. Root motion moves the object directly, or,
 * when it has a dynamic body, is handed to the physics step as a velocity.
 */
#include "engine/animation/Animator.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/math/Numbers.h"
#include "engine/physics/RigidBody.h"

namespace engine {

// Without a graph every name passes, so values can be set before there is one.
bool Animator::Knows(std::string_view parameter) const {
    return !graph || graph->parameters.find(parameter) != graph->parameters.end();
}

void Animator::Set(std::string_view parameter, double value) {
    if (!Knows(parameter)) return Warn(fmt::format("the animator has no parameter \"{}\"", parameter));
    if (!std::isfinite(value))
        return Warn(fmt::format("the parameter \"{}\" got a value that is no number", parameter));
    const auto place = values.find(parameter);
    if (place == values.end()) {
        values.emplace(parameter, value);
    } else {
        place->second = value;
    }
}

double Animator::Get(std::string_view parameter) const {
    const auto found = values.find(parameter);
    // A parameter that was never set reads as 0, which is also an unset trigger.
    return found == values.end() ? 0 : found->second;
}

int Animator::GetInt(std::string_view parameter) const { return Truncate(Get(parameter)); }

// Every bound that is given must hold, and bounds are exclusive: above 1 and below 3 takes 2 but
// not 1. With none given, the value is read as a switch and compared with `isOn`.
bool Animator::IsMet(const AnimatorGraph::Condition& condition) const {
    const double value = Get(condition.parameter);
    if (condition.above && !(value > *condition.above)) return false;
    if (condition.below && !(value < *condition.below)) return false;
    if (condition.equals && value != *condition.equals) return false;
    return condition.above || condition.below || condition.equals || (value != 0) == condition.isOn;
}

bool Animator::CanTake(const Playing& current, const AnimatorGraph::Transition& transition) const {
    // A transition without conditions waits for the end of the clip; a state without a clip counts
    // as ended at once.
    if (transition.when.empty()) {
        const Asset<Clip>& clip = current.run.GetClip();
        return transition.from == current.name && (!clip || current.run.IsOver() || current.run.time >= clip->length);
    }
    if (!std::all_of(transition.when.begin(), transition.when.end(), [&](const auto& each) { return IsMet(each); })) {
        return false;
    }
    if (!transition.from.empty()) return transition.from == current.name;
    // From any state: only a trigger makes the present one begin anew.
    return transition.to != current.name ||
           std::any_of(transition.when.begin(), transition.when.end(),
                       [&](const auto& each) { return graph->IsTrigger(each.parameter); });
}

// The first transition in the graph's order that can be taken wins, and the rest wait for the next
// frame. Its triggers are reset before the state is entered. As all layers share the values, a
// trigger used by the main layer is already off for the further ones.
void Animator::TakeTransition(Layer& layer) {
    for (const AnimatorGraph::Transition& transition : layer.source->transitions) {
        if (!CanTake(layer.current, transition)) continue;
        for (const AnimatorGraph::Condition& condition : transition.when) {
            if (graph->IsTrigger(condition.parameter)) Set(condition.parameter, 0);
        }
        return Enter(layer, transition.to, transition.fade);
    }
}

void Animator::Enter(Layer& layer, const std::string& state, float fade) {
    const auto found = layer.source->states.find(state);
    // An unknown state leaves the layer as it was.
    if (found == layer.source->states.end()) return Warn(fmt::format("the animator has no state \"{}\"", state));
    // With a fade the present state lives on as the previous one, and an older one still fading is
    // dropped. Without a fade the change is a cut.
    layer.previous = fade > 0 ? std::exchange(layer.current, {}) : Playing{};
    layer.fadeLength = fade;
    layer.faded = 0;
    layer.current = {state, &found->second, {}};
    if (const Asset<Clip>& clip = found->second.clip) {
        layer.current.run = ClipRun(clip, found->second.loop.value_or(clip->loop), OwnPose());
    }
}

// Starts all layers anew when the graph is another than last time, each in the first of its
// states. Parameter values stay.
void Animator::Begin() {
    if (entered == graph) return;
    entered = graph;
    const auto begun = [&](const AnimatorLayer& source) {
        Layer layer;
        layer.source = &source;
        if (!source.states.empty()) Enter(layer, source.states.begin()->first, 0);
        return layer;
    };
    main = begun(*graph);
    further.clear();
    for (const AnimatorLayer& source : graph->layers) further.push_back(begun(source));
}

void Animator::Play(std::string_view state) {
    if (!graph) return;
    // Must come before `Enter`: otherwise `Animate` would begin the graph later and replace the
    // state chosen here.
    Begin();
    Enter(main, std::string(state), 0);
}

float Animator::NormalizedTime() const {
    const Playing& current = main.current;
    const Asset<Clip>& clip = current.run.GetClip();
    return clip && clip->length > 0 ? static_cast<float>(current.run.time / clip->length) : 0;
}

float Animator::SpeedOf(const Playing& playing) const {
    // The state may name a parameter as a factor: `speed` 2 and a parameter of 1.5 give 3.
    return speed * (playing.state->speed.empty() ? 1 : GetFloat(playing.state->speed));
}

Vector3 Animator::Advance(Playing& playing, float seconds, float weight, std::vector<ClipEvent>& passed) {
    if (!playing.run.GetClip()) return {};
    const float itsSpeed = SpeedOf(playing);
    playing.run.Advance(static_cast<double>(seconds) * itsSpeed, passed);
    playing.run.Show(OwnPose(), weight);
    // A clip that is over holds its pose but no longer moves the object.
    return playing.run.IsOver() ? Vector3(0) : playing.run.GetClip()->rootVelocity * (itsSpeed * weight);
}

Vector3 Animator::Advance(Layer& layer, float seconds, std::vector<ClipEvent>& passed) {
    TakeTransition(layer);
    layer.faded += seconds;
    // This also keeps a fade of length 0 from the division below: the previous state goes and the
    // weight is 1.
    if (layer.faded >= layer.fadeLength) layer.previous = {};
    // With a fade of 0.4 s, after 0.1 s the new state weighs 0.25 and the old one 0.75. The root
    // velocities are mixed by the same weights.
    const float weight = layer.previous.state ? layer.faded / layer.fadeLength : 1;
    const Vector3 fading = Advance(layer.previous, seconds, 1 - weight, passed);
    return fading + Advance(layer.current, seconds, weight, passed);
}

void Animator::Animate(float seconds) {
    rootVelocity = Vector3(0);
    if (!graph) return StopDriving();
    Begin();
    std::vector<ClipEvent> passed;
    rootVelocity = Advance(main, seconds, passed);
    // The velocity of the further layers is dropped; only the main one moves the object.
    for (Layer& layer : further) Advance(layer, seconds, passed);
    OwnPose().Write(true);

    if (!applyRootMotion || rootVelocity == Vector3(0)) {
        // A dynamic body is left to `OnPhysicsStep`; moving the object here as well would count
        // the motion twice.
        StopDriving();
    } else if (!DynamicBody()) {
        Object().Translate(Object().DirectionToWorld(rootVelocity) * seconds, Transform::Axes::World);
    }
    // Last, so that whoever answers finds the pose written and the object moved.
    Tell(passed);
}

RigidBody* Animator::DynamicBody() const {
    auto* body = Object().Get<RigidBody>();
    return body && body->IsEnabled() && !body->isKinematic ? body : nullptr;
}

void Animator::OnPhysicsStep() {
    if (!applyRootMotion || rootVelocity == Vector3(0)) return StopDriving();
    if (RigidBody* body = DynamicBody()) {
        // Runs once for each body taken over. Repeated in every step, it would overwrite
        // `hadFriction` with the false set here.
        if (!(driven == body)) {
            StopDriving();
            driven = body;
            hadFriction = std::exchange(body->hasFriction, false);
        }
        Drive(Object().DirectionToWorld(rootVelocity));
    }
}

void Animator::Drive(const Vector3& worldVelocity) {
    // The vertical speed stays the body's own, so falling goes on during root motion.
    driven->SetVelocity({worldVelocity.x, driven->Velocity().y, worldVelocity.z});
}

// Halts the body sideways and gives its friction back. Does nothing when no body is driven, so
// callers needn't ask first.
void Animator::StopDriving() {
    if (!driven) return;
    Drive(Vector3(0));
    driven->hasFriction = hadFriction;
    driven = nullptr;
}

void Animator::OnDisabled() {
    Animated::OnDisabled();
    // Cleared so that no old velocity takes hold of the body again.
    rootVelocity = Vector3(0);
    StopDriving();
}

// Checks names before anything plays, layer by layer. A transition must lead to a state of its own
// layer, while parameters are common to all. An empty `from` means any state and an empty `speed`
// no factor, so neither is looked up.
void Animator::FindFaults(std::vector<std::string>& faults) const {
    if (!graph) return;
    const auto needParameter = [&](const std::string& name) {
        if (!Knows(name)) faults.push_back(fmt::format("the graph has no parameter \"{}\"", name));
    };
    const auto check = [&](const AnimatorLayer& layer) {
        const auto needState = [&](const std::string& name) {
            if (!layer.states.contains(name)) faults.push_back(fmt::format("the graph has no state \"{}\"", name));
        };
        for (const auto& [name, state] : layer.states) {
            if (!state.speed.empty()) needParameter(state.speed);
            if (state.clip) FindFaultsOf(*state.clip, faults);
        }
        for (const AnimatorGraph::Transition& transition : layer.transitions) {
            if (!transition.from.empty()) needState(transition.from);
            needState(transition.to);
            for (const AnimatorGraph::Condition& condition : transition.when) needParameter(condition.parameter);
        }
    };
    check(*graph);
    for (const AnimatorLayer& layer : graph->layers) check(layer);
}

} // namespace engine
