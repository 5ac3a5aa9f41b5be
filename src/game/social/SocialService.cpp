#include "game/social/SocialService.h"

#include "game/hangar/pages/GUIPager.h"

namespace game {

void SocialService::OpenLinkPage() {
    GUIPager::SetActivePage("LinkAccountPage", false); // LATER(LinkAccountPage): OpenPageStatic in its place
}

} // namespace game
