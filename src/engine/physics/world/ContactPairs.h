#pragma once
#include <array>
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/physics/Contact.h"

class btCollisionDispatcher;
class btPersistentManifold;

namespace engine {

class BulletWorld;

/// Who touches whom, in the order in which the pairs formed. The library drops contacts without a word, so this table
/// is compared with its contacts after each step.
class ContactPairs {
public:
    /// Reads the library's contacts. The components' velocities must still be those from before the step.
    void Collect(const BulletWorld& world);
    /// Tells both sides of what began, lasts or ended.
    void Tell();

    /// Ends every pair for which `isLeaving(collider)` holds for a side, inside this call.
    template <class Condition>
    void End(const Condition& isLeaving) {
        for (std::size_t i = 0; i < pairs.size(); ++i) {
            if (!pairs[i].isOver && (isLeaving(pairs[i].a) || isLeaving(pairs[i].b))) End(pairs[i]);
        }
    }
    void Clear();
    bool IsEmpty() const { return pairs.empty(); }

private:
    static constexpr int LONGEST_GAP = 4; ///< steps without a point that a contact outlasts

    struct Pair {
        Collider* a; ///< the lower id; both stay readable until the pair is over
        Collider* b;
        std::uint64_t key;
        const btPersistentManifold* manifold = nullptr; ///< the library's own list of their points
        int seen = 0;                                   ///< step in which they touched last
        int bridged = 0;                                ///< last step that counted without a touch
        int count = 0;
        std::array<ContactPoint, 4> points{}; ///< normals towards a
        Vector3 relativeVelocity{0};          ///< of b
        bool isTrigger = false;
        bool isTold = false; ///< that it began
        bool isOver = false;
    };

    void Note(btPersistentManifold& manifold);
    void NoteGap(const btPersistentManifold& manifold);
    Pair* Find(btPersistentManifold& manifold);
    void Sweep();
    static void End(Pair& pair);
    enum class Notice { Began, Lasting, Ended };
    static bool IsHeard(const Collider& collider);
    static void Tell(const Pair& pair, Notice notice);
    static void Tell(Collider& told, Collider& other, const Pair& pair, Notice notice);
    static void Tell(SceneObject& object, Collider& other, const Contact& contact, bool isTrigger, Notice notice);

    std::vector<Pair> pairs;
    std::unordered_map<std::uint64_t, std::size_t> places;
    int step = 0;
};

} // namespace engine
