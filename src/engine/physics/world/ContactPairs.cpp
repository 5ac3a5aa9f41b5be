/*
 * Turns the library's contact lists into notices to components that a contact or trigger began,
 * lasts or ended. Collect comes after a step and marks the pairs that still touch with the step's
 * number; Tell then compares these marks, sends the notices and drops what is over. The table
 * pairs holds the state from step to step, and places finds a pair's index by its key, so both
 * must change together.
 */
#include "engine/physics/world/ContactPairs.h"

#include <btBulletDynamicsCommon.h>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/world/Actor.h"
#include "engine/physics/world/BulletMath.h"
#include "engine/physics/world/BulletWorld.h"

namespace engine {

void ContactPairs::Collect(const BulletWorld& world) {
    ++step;
    Sweep(); // pairs that ended since the last step may form anew
    btDispatcher& dispatcher = *world->getDispatcher();
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
        btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
        manifold.getNumContacts() > 0 ? Note(manifold) : NoteGap(manifold);
    }
}

// Gives the pair of a list that has at least one point, and makes it if need be. Null when a part
// is gone or the two have only come near each other so far.
ContactPairs::Pair* ContactPairs::Find(btPersistentManifold& manifold) {
    // Most pairs are old ones. The library leaves this number, 0 in a new list, to its user.
    int& number = manifold.m_companionIdA;
    // The number is the index plus one. Sweep moves pairs and the table may shrink, so an old
    // number counts only if the pair there still names this very list.
    if (number > 0 && number <= static_cast<int>(pairs.size()) && pairs[number - 1].manifold == &manifold) {
        return &pairs[number - 1];
    }
    const btManifoldPoint& first = manifold.getContactPoint(0);
    Collider* a = Actor::OfOrNone(manifold.getBody0())->Part(first.m_index0);
    Collider* b = Actor::OfOrNone(manifold.getBody1())->Part(first.m_index1);
    if (!a || !b) return nullptr;
    // The library may name the two in either order. Sorted by id, they give the same key both
    // ways.
    if (a->Id() > b->Id()) std::swap(a, b);
    const bool isTrigger = a->IsTrigger() || b->IsTrigger();
    // The lowest bit tells triggers from contacts: ids 3 and 5 give 3 << 33 | 10, or 3 << 33 | 11
    // with a trigger. A collider that becomes a trigger thus starts a new pair, and the old one
    // ends for want of marks.
    const std::uint64_t key = static_cast<std::uint64_t>(a->Id()) << 33 | static_cast<std::uint64_t>(b->Id()) << 1 |
                              static_cast<std::uint64_t>(isTrigger);

    auto found = places.find(key);
    if (found == places.end()) {
        // Near misses are listed, too, with a positive distance. Once begun, a contact lasts as long as it is listed:
        // bodies at rest hover about their ground.
        bool touches = false;
        for (int i = 0; i < manifold.getNumContacts(); ++i) {
            touches = touches || manifold.getContactPoint(i).getDistance() <= 0;
        }
        if (!touches) return nullptr;
        found = places.emplace(key, pairs.size()).first;
        pairs.push_back({.a = a, .b = b, .key = key, .isTrigger = isTrigger});
    }
    Pair& pair = pairs[found->second];
    pair.manifold = &manifold;
    number = static_cast<int>(found->second) + 1;
    return &pair;
}

void ContactPairs::Note(btPersistentManifold& manifold) {
    Pair* pair = Find(manifold);
    if (!pair) return;
    // The first list in a step clears the old points, and further lists of the same pair add
    // theirs until the array is full.
    const bool isKnown = std::exchange(pair->seen, step) == step; // by another list of the same pair
    if (!isKnown) pair->count = 0;
    // The pair is marked as seen even if nobody listens, so it does not end and begin anew when
    // somebody starts to. Only the work on points is spared.
    if (!IsHeard(*pair->a) && !IsHeard(*pair->b)) return;

    const auto velocity = [](const RigidBody* body) { return body ? body->Velocity() : Vector3(0); };
    pair->relativeVelocity = velocity(pair->b->body) - velocity(pair->a->body);
    // Normals are kept pointing towards a, so they are reversed where the library has a second.
    const bool isTurned = Actor::OfOrNone(manifold.getBody0()) != pair->a->actor;
    for (int i = 0; i < manifold.getNumContacts() && pair->count < static_cast<int>(pair->points.size()); ++i) {
        const btManifoldPoint& point = manifold.getContactPoint(i);
        const Vector3 normal = ToVector(point.m_normalWorldOnB); // towards the library's first one
        pair->points[pair->count++] = {ToVector(point.getPositionWorldOnB()), isTurned ? -normal : normal};
    }
}

/// A sliding body loses all its points now and then. The contact lasts while the library still watches the two.
void ContactPairs::NoteGap(const btPersistentManifold& manifold) {
    if (manifold.m_companionIdA <= 0) return; // never part of a pair
    const auto pair = std::ranges::find(pairs, &manifold, &Pair::manifold);
    // seen stays as it was, so a gap is measured from the last real points and cannot be stretched
    // by bridging. Meanwhile those last points are told again. Triggers end without such a delay.
    if (pair != pairs.end() && !pair->isTrigger && step - pair->seen <= LONGEST_GAP) pair->bridged = step;
}

bool ContactPairs::IsHeard(const Collider& collider) {
    return collider.Object().HearsContacts() || (collider.body && collider.body->Object().HearsContacts());
}

void ContactPairs::Tell() {
    // By index and with the size read anew, because a listener may change the table and leave
    // iterators dangling.
    for (std::size_t i = 0; i < pairs.size(); ++i) {
        Pair& pair = pairs[i];
        if (pair.isOver) continue;
        if (pair.seen != step && pair.bridged != step) {
            End(pair);
        } else {
            // Marked as told before the notice goes out: the first time gives Began, each later
            // step Lasting.
            Tell(pair, std::exchange(pair.isTold, true) ? Notice::Lasting : Notice::Began);
        }
    }
    Sweep();
}

void ContactPairs::End(Pair& pair) {
    // Set before the telling, so that whatever a listener sets off finds the pair already over. It
    // stays in the table until Sweep, which keeps the indices of a running loop valid. A pair
    // whose beginning was never told ends in silence.
    pair.isOver = true;
    if (pair.isTold) Tell(pair, Notice::Ended);
}

void ContactPairs::Sweep() {
    if (std::erase_if(pairs, [](const Pair& pair) { return pair.isOver; }) == 0) return;
    // Erasing shifts the pairs behind, so each stored index may be wrong. The numbers left in the
    // library's lists go stale too, which Find notices.
    places.clear();
    for (std::size_t i = 0; i < pairs.size(); ++i) places.emplace(pairs[i].key, i);
}

// Forgets all pairs without telling that they ended.
void ContactPairs::Clear() {
    pairs.clear();
    places.clear();
}

void ContactPairs::Tell(const Pair& pair, Notice notice) {
    if (!IsHeard(*pair.a) && !IsHeard(*pair.b)) return;
    const Pair now = pair; // what is told may change the table
    Tell(*now.a, *now.b, now, notice);
    // Each side hears the contact from its own view: normals point towards the one told, and the
    // velocity is the other's relative to it.
    Pair turned = now;
    for (ContactPoint& point : turned.points) point.normal = -point.normal;
    turned.relativeVelocity = -turned.relativeVelocity;
    Tell(*now.b, *now.a, turned, notice);
}

void ContactPairs::Tell(Collider& told, Collider& other, const Pair& pair, Notice notice) {
    RigidBody* otherBody = other.body;
    // The points are a view into the caller's copy of the pair, so a listener that wants them
    // after the notice must copy them.
    const Contact contact{other, otherBody, otherBody ? otherBody->Object() : other.Object(),
                          std::span(pair.points).first(pair.count), pair.relativeVelocity};
    SceneObject& own = told.Object();
    SceneObject* whole = told.body ? &told.body->Object() : nullptr;
    Tell(own, other, contact, pair.isTrigger, notice);
    // A part on a child object and the object of its body both hear of it, but an object that is
    // both hears it once.
    if (whole && whole != &own) Tell(*whole, other, contact, pair.isTrigger, notice);
}

void ContactPairs::Tell(SceneObject& object, Collider& other, const Contact& contact, bool isTrigger, Notice notice) {
    if (!object.HearsContacts()) return;
    const auto& components = object.Components();
    // Size and activity are checked anew each time: a listener may add components or switch the
    // object off, after which the rest hear nothing.
    for (std::size_t i = 0; i < components.size() && object.IsActive(); ++i) {
        Component& component = *components[i];
        if (!component.HearsContacts() || !component.WasCreated()) continue;
        try {
            switch (notice) {
                case Notice::Began:
                    isTrigger ? component.OnTriggerEntered(other) : component.OnContactBegan(contact);
                    break;
                case Notice::Lasting:
                    isTrigger ? component.OnTriggerStaying(other) : component.OnContactLasting(contact);
                    break;
                case Notice::Ended:
                    isTrigger ? component.OnTriggerLeft(other) : component.OnContactEnded(contact);
                    break;
            }
        } catch (...) {
            // What one component throws is logged here, so the others and the remaining pairs
            // still get their notices.
            LogCaught(typeid(component).name());
        }
    }
}

} // namespace engine
