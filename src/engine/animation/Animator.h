#pragma once
#include <map>

#include "engine/animation/Animated.h"
#include "engine/animation/AnimatorGraph.h"
#include "engine/animation/ClipRun.h"
#include "engine/content/Asset.h"

namespace engine {

class RigidBody;

/// Plays the clips of a graph of states, steered by parameters. Clips with a root velocity carry the object along: by
/// its transform, or as the horizontal velocity of the dynamic body beside it, so that walls stop it.
class Animator : public Animated {
public:
    Asset<AnimatorGraph> graph; ///< without one it keeps its parameters and does nothing
    float speed = 1;
    bool applyRootMotion = true;

    // They count from the next animation step on. A trigger stays set until a transition takes it.
    void SetInt(std::string_view parameter, int value) { Set(parameter, value); }
    void SetFloat(std::string_view parameter, float value) { Set(parameter, value); }
    void SetBool(std::string_view parameter, bool value) { Set(parameter, value ? 1 : 0); }
    void SetTrigger(std::string_view parameter) { Set(parameter, 1); }
    void ResetTrigger(std::string_view parameter) { Set(parameter, 0); }
    int GetInt(std::string_view parameter) const;
    float GetFloat(std::string_view parameter) const { return static_cast<float>(Get(parameter)); }
    bool GetBool(std::string_view parameter) const { return Get(parameter) != 0; }

    /// A state of the main layer, at once, from its start.
    void Play(std::string_view state);
    const std::string& State() const { return main.current.name; }
    /// 0 to 1 within the clip, then 1 more for each loop.
    float NormalizedTime() const;

    void OnPhysicsStep() override;
    void OnDisabled() override;
    void Animate(float seconds) override;
    void FindFaults(std::vector<std::string>& faults) const;

    BOOST_DESCRIBE_CLASS(Animator, (Component), (graph, speed, applyRootMotion), (), ())

private:
    struct Playing {
        std::string name;
        const AnimatorGraph::State* state = nullptr;
        ClipRun run; ///< empty for a state without a clip
    };

    /// Where one layer of the graph stands.
    struct Layer {
        const AnimatorLayer* source = nullptr;
        Playing current;
        Playing previous; ///< while it fades out
        float fadeLength = 0;
        float faded = 0; ///< seconds
    };

    void Set(std::string_view parameter, double value);
    double Get(std::string_view parameter) const;
    bool Knows(std::string_view parameter) const;
    bool IsMet(const AnimatorGraph::Condition& condition) const;
    bool CanTake(const Playing& current, const AnimatorGraph::Transition& transition) const;
    /// With the first states of a new graph.
    void Begin();
    void TakeTransition(Layer& layer);
    void Enter(Layer& layer, const std::string& state, float fade);
    float SpeedOf(const Playing& playing) const;
    /// Moves it on and gives the velocity at which it carries the object.
    Vector3 Advance(Playing& playing, float seconds, float weight, std::vector<ClipEvent>& passed);
    Vector3 Advance(Layer& layer, float seconds, std::vector<ClipEvent>& passed);
    RigidBody* DynamicBody() const;
    void Drive(const Vector3& worldVelocity);
    void StopDriving();

    std::map<std::string, double, std::less<>> values;
    Asset<AnimatorGraph> entered; ///< the graph that the layers belong to
    Layer main;
    std::vector<Layer> further;
    Vector3 rootVelocity{0}; ///< own axes
    Ref<RigidBody> driven;
    bool hadFriction = true; ///< the driven body, before
};

} // namespace engine
