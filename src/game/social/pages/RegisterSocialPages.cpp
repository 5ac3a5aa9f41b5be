/*
 * Adds the component types of the social pages to the engine's type registry in one call: the page
 * that links an account with its items, the game's own account, the social and login buttons, the
 * invite item and the user view.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/social/avatars/Avatar.h"
#include "game/social/pages/GameAccount.h"
#include "game/social/pages/LinkAccountItems.h"
#include "game/social/pages/LinkAccountPage.h"
#include "game/social/pages/SocialButtons.h"
#include "game/ui/layout/UniAlignerBase.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

void RegisterSocialPages(engine::Types& types) {
    types.Add<FbLoginButton, GameAccount, InviteItem, LinkAccountPage, LinkAccountPageGroupItem,
              LinkAccountPageLoginItem, LinkAccountPageLogoutItem, SocialButton, SocialLoginButton,
              SocialUserInfoView>();
}

} // namespace game
