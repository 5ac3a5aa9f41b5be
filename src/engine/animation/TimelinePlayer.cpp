/*
 * Plays its timeline through the ClipPlayer beside it, which is added when needed; playing and
 * stopping therefore end that player's other clips too.
 */
#include "engine/animation/TimelinePlayer.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/core/SceneObject.h"

namespace engine {

void TimelinePlayer::Play() {
    if (!timeline) return;
    auto& player = Object().GetOrAdd<ClipPlayer>();
    player.Stop();
    player.Add("timeline", timeline);
    player.Play("timeline");
}

void TimelinePlayer::Stop() {
    if (auto* player = Object().Get<ClipPlayer>()) player->Stop();
}

} // namespace engine
