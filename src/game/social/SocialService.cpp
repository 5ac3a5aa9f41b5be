/*
 * Opens the account linking page for the inline methods of SocialService.
 */
#include "game/social/SocialService.h"

#include "game/social/pages/LinkAccountPage.h"

namespace game {

void SocialService::OpenLinkPage() { LinkAccountPage::OpenPageStatic(); }

} // namespace game
