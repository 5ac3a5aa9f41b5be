#include "game/social/SocialService.h"

#include "game/hangar/pages/GUIPager.h"

namespace game {

void SocialService::OpenLinkPage() { GUIPager::SetActivePage("LinkAccountPage"); }

} // namespace game
