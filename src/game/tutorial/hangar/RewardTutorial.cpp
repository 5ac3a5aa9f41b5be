/*
 * Completes the reward step when the reward is confirmed, or on start if the profile has it as
 * taken.
 */
#include "game/tutorial/hangar/RewardTutorial.h"

#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

void RewardTutorial::OnCreated() {
    Tutorial::OnCreated();
    bus.Add(EventId::GetTutorReward, On<&RewardTutorial::CloseTutorial>(this));
}

void RewardTutorial::Init() {
    Tutorial::Init();
    Teach(Tutorials::reward, TutorialPages::Reward);
    if (*ProfileInfo::rewardTut) CloseTutorial();
}

} // namespace game
