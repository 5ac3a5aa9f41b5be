/*
 * Holds the steps that replicators share: copying points into replicas, choosing prototypes by
 * weight and drawing random placements. `PointToReplicas` appends replicas without a prototype, so
 * `DefinePrototypes` must follow it. `Randomize` only computes values, which a derived class
 * applies to its copies. Both draw for hidden replicas too, so a change in visibility does not
 * shift the random numbers of the others.
 */
#include "game/world/scatter/ReplicatorBase.h"

#include "engine/core/Log.h"
#include "engine/random/Random.h"

namespace game {

using namespace engine;

namespace {

Vector3 RandomBetween(const Vector3& min, const Vector3& max) {
    Vector3 drawn;
    for (int axis = 0; axis < 3; ++axis) drawn[axis] = Random::Range(min[axis], max[axis]);
    return drawn;
}

} // namespace

void ReplicatorBase::PointToReplicas(const PointCloud& cloud) {
    for (const PointCloud::Point& point : cloud.points) {
        Replica& replica = replicas.emplace_back();
        replica.position = point.position;
        replica.color = point.color;
        replica.normal = point.normal;
        replica.uv = point.uv;
    }
}

void ReplicatorBase::DefinePrototypes() {
    if (prototypes.empty()) return;
    int total = 0;
    std::vector<Bounds> bounds;
    for (const Prototype& prototype : prototypes) {
        total += prototype.weight;
        // A prototype without a template still gets an entry, so that the indices match. Choosing
        // it leaves a gap.
        bounds.push_back(prototype.template_ ? ToolsHelper::GetBoundHierarhy(*prototype.template_) : Bounds{});
    }
    if (total <= 0) return Log::Error("The weights of the prototypes of {} add up to {}", Object().name, total);
    for (Replica& replica : replicas) {
        // With weights of 100 and 50, a draw of 120 passes the first, leaves 20 and stops at index
        // 1. A weight of 0 is never chosen.
        int rest = Random::Range(0, total);
        int chosen = 0;
        while (rest >= prototypes[chosen].weight) rest -= prototypes[chosen++].weight;
        replica.numPrototype = chosen;
        replica.bound = bounds[chosen];
    }
}

void ReplicatorBase::Randomize() {
    Random::Seed(randomSeed);
    const RandomParams& ranges = rndParams;
    for (Replica& replica : replicas) {
        replica.posOffset = ranges.offset + RandomBetween(ranges.minPos, ranges.maxPos);
        replica.rotOffset = ranges.rotation + RandomBetween(ranges.minRotation, ranges.maxRotation);
        const Quaternion lean = blendNormal ? FromTo(UP, Lerp(vector, replica.normal, normalBlend)) : NO_ROTATION;
        // Works from right to left: the replica first turns by its random angles, then leans with
        // the ground.
        replica.rotationPost = lean * replica.rotation * FromEuler(replica.rotOffset);
        const Vector3 scale = StartScale(replica) * ranges.scale;
        // A uniform scale takes one draw and the other three, so switching it changes the values
        // of all later replicas.
        replica.scale = ranges.uniformScale ? Vector3(scale.x * Random::Range(ranges.minScale.x, ranges.maxScale.x))
                                            : scale * RandomBetween(ranges.minScale, ranges.maxScale);
    }
}

void ReplicatorBase::HiddenCount() { hidden = int(std::ranges::count(replicas, false, &Replica::visibility)); }

// A target of 0.9 with a range of 0.2 accepts 0.7 to 1 in each channel, alpha included.
bool ReplicatorBase::ColorToMask(const Color& color, const Color& target, float range) {
    return glm::all(glm::greaterThanEqual(color, glm::clamp(target - range, 0.0f, 1.0f))) &&
           glm::all(glm::lessThanEqual(color, glm::clamp(target + range, 0.0f, 1.0f)));
}

SceneObject* ReplicatorBase::TemplateOf(const Replica& replica) const {
    const bool isChosen = replica.numPrototype >= 0 && replica.numPrototype < int(prototypes.size());
    return isChosen ? prototypes[replica.numPrototype].template_.Get() : nullptr;
}

} // namespace game
