/*
 * Adds the clip and graph assets and the playing components to the types, where Pose looks up
 * component fields.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/content/Describe.h"

namespace engine {

void RegisterAnimation(Types& types) {
    types.Add<Clip, AnimatorGraph>();
    types.Add<Animator, ClipPlayer, TimelinePlayer>();
}

} // namespace engine
