/*
 * Sets up the friends page from the templates of the score box and keeps an invite row below the
 * friends.
 */
#include "game/community/scores/FriendsScoresPage.h"

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItemPlayer.h"
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"
#include "game/social/SocialSettings.h"

namespace game {

using namespace engine;

void FriendsScoresPage::OnCreated() {
    // The ScoresController must exist before this page is created, as its instance is used
    // unchecked.
    const ScoresController& box = *ScoresController::Instance();
    scoresItemTemplate = box.playerItemTemplate.Get();
    scoresMenuBehaviour = box.PlayerMenuBehaviour();
    Init();
}

ScoresItem* FriendsScoresPage::Reposition() {
    ScoresItem* own = ScoresPagePlayers::Reposition();
    if (SocialSettings::HasNetwork()) {
        // Made once and then moved by later calls, until Clear forgets it.
        if (!inviteItem) inviteItem = &Content::Instantiate(*inviteTemplate, &Object());
        AppendBelowRows(*inviteItem);
    }
    // Unlike the others, this board changes while it is shown.
    if (scrollArea->content == &Object()) scrollArea->SetContentLength(ContentLength());
    return own;
}

void FriendsScoresPage::Clear() {
    ScoresPagePlayers::Clear();
    inviteItem = nullptr;
}

} // namespace game
