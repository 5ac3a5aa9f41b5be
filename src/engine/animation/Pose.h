#pragma once
#include <string>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/core/SceneObject.h"

namespace engine {

/// All numbers that clips move on one object and below it. In each step the clips that play add their shares, then the
/// result is written.
class Pose {
public:
    /// The numbers that the tracks of a clip move; none for a track that leads nowhere.
    using Binding = std::vector<int>;

    explicit Pose(SceneObject& top) : top(top) {}

    Binding Bind(const Clip& clip);
    void Add(const Clip& clip, const Binding& binding, float time, float weight);
    /// What the shares leave open is filled up with the value from before the first clip. With `allOfThem` numbers
    /// without any share return to it, too.
    void Write(bool allOfThem);

    /// What is wrong with a track, or nothing.
    static std::string FaultOf(const ClipTrack& track, const SceneObject& top);

private:
    enum class Kind { At, Rotation, Scale, WholeScale, Field };
    struct Number {
        Kind kind = Kind::Field;
        int axis = 0;
        Ref<SceneObject> object;
        Ref<Component> component; ///< whose field it is
        std::size_t offset = 0;
        float rest = 0; ///< before the first clip
        float sum = 0;
        float weight = 0;

        float* Field() const;
    };
    struct Turned {
        Ref<SceneObject> object;
        Vector3 angles{}; ///< degrees, as clips write them: reading them back could give others for the same rotation
        bool isChanged = false;
    };

    static SceneObject* Find(const ClipTrack& track, const SceneObject& top);
    /// Without an object or component when there is no such number.
    static Number Find(const std::string& name, SceneObject& object);
    Turned& AnglesOf(const Ref<SceneObject>& object);
    void Write(const Number& number, float value);

    SceneObject& top;
    std::vector<Number> numbers;
    std::vector<Turned> turned;
};

} // namespace engine
