/*
 * Takes the player from a question through the network's join request to membership. Join listens
 * to the service's two group events before it asks; a yes sends the request, and the event that
 * follows ends the listening and is passed on as Joined or JoinFailed. Joining the game's own
 * group may also be reported to the server.
 */
#include "game/social/SocialNetworkGroup.h"

#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/social/SocialServiceComponent.h"
#include "game/social/SocialSettings.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

std::string SocialNetworkGroupInfo::ToString() const {
    return fmt::format("SocialNetworkGroupInfo: {{platform:{}; id:{}; name:{}; url:{}}}", NameOf(Platform), Id, Name,
                       Url);
}

void SocialNetworkGroup::Join() {
    // A second Join while the first is still open would otherwise subscribe twice.
    StopListening();
    service.GroupJoined.Add(On<&SocialNetworkGroup::OnGroupJoined>(this));
    service.GroupJoinErrorOccured.Add(On<&SocialNetworkGroup::OnJoinError>(this));
    isListening = true;
    MessageBox::Show(MessageBox::Type::Question, Localizer::GetText("lblJoinGroupConfirm", info.Name),
                     With(SocialSettings::Instance(),
                          [self = shared_from_this()](MessageBox::Answer answer) { self->OnAnswer(answer); }));
}

void SocialNetworkGroup::OnAnswer(MessageBox::Answer answer) {
    if (answer == MessageBox::Answer::Yes) {
        service.JoinGroup(info.Id);
    } else {
        StopListening();
    }
}

void SocialNetworkGroup::StopListening() {
    // The exchange makes repeated calls harmless. The destructor comes here too, perhaps after the
    // service's end, when its events must not be touched.
    if (!std::exchange(isListening, false) || serviceLife.IsOver()) return;
    service.GroupJoined.Remove(On<&SocialNetworkGroup::OnGroupJoined>(this));
    service.GroupJoinErrorOccured.Remove(On<&SocialNetworkGroup::OnJoinError>(this));
}

void SocialNetworkGroup::OnGroupJoined(const std::string& id) {
    // The service raises this event for whichever group was joined.
    if (id != info.Id) return;
    isMember = true;
    StopListening();
    Joined.Raise(id);

    const auto isGameGroup = [&](std::string_view network) {
        return !id.empty() && id == SocialServiceComponent::GameGroupId(network);
    };
    const bool wasReported = std::ranges::count(*ProfileInfo::socialActivity, SocialAction::joined) > 0;
    // A Facebook join is reported each time, a VK one only while the profile has no `joined` yet.
    if (isGameGroup("fb") || (isGameGroup("vk") && !wasReported)) {
        SocialSettings::Instance()->ReportSocialActivity(SocialAction::joined);
    }
}

void SocialNetworkGroup::OnJoinError() {
    StopListening();
    JoinFailed.Raise();
}

} // namespace game
