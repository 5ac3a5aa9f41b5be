/*
 * Shows the player's gold and silver on the reward page and, on OK, sends the event that completes
 * the reward step, then asks for the name window if there is one.
 */
#include "game/tutorial/hangar/Reward.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/account/EnterNickName.h"
#include "game/hangar/pages/GUIPager.h"

namespace game {

using namespace engine;

void Reward::PopUpRewardWindowShow() {
    // A reward already taken, or another current tutorial, leaves the page closed and the labels
    // untouched.
    if (*ProfileInfo::rewardTut || ProfileInfo::TutorialIndex() != static_cast<int>(Tutorials::reward)) return;
    lblGold->SetText(std::to_string(ProfileInfo::Gold()));
    lblSilver->SetText(std::to_string(ProfileInfo::Silver()));
    GUIPager::SetActivePage("Reward");
}

void Reward::BtnOK() {
    Dispatcher::Send(EventId::GetTutorReward, EventInfo_SimpleEvent());
    if (EnterNickName* window = EnterNickName::Instance()) window->PopUpNicknameWindow();
}

} // namespace game
