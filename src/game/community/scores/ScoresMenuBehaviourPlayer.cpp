/*
 * Keeps a copy of the tapped row's player, on whom the menu's actions then work, and sets the
 * friend label before the base class opens the menu. Each action hides the menu at its end.
 */
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"

#include "game/community/ContextMenu.h"
#include "game/community/PlayerInfo.h"
#include "game/community/scores/FriendsManager.h"

namespace game {

using namespace engine;

void ScoresMenuBehaviourPlayer::ShowContextMenu(Ui2dItem* item, Ui2dLayout* layout, const Models::Player& player) {
    scoresPlayer = player;
    // The cast throws std::bad_cast for another kind of menu. The label's argument is true for a
    // player who is not yet a friend.
    auto& menu = dynamic_cast<PlayerContextMenu&>(*contextMenu);
    menu.SetAddRemoveFriendsLabel(!FriendsManager::isAlreadyFriends(player, menu));
    MenuBehaviour::ShowContextMenu(item, layout);
}

void ScoresMenuBehaviourPlayer::OnAddToFriends() {
    FriendsManager::AddToFriends(scoresPlayer.Id);
    contextMenu->HideContextMenu();
}

void ScoresMenuBehaviourPlayer::OnRemoveFromFriends() {
    FriendsManager::RemoveFromFriends(scoresPlayer.Id);
    contextMenu->HideContextMenu();
}

void ScoresMenuBehaviourPlayer::ShowPlayerInfo() {
    if (PlayerInfo* card = PlayerInfo::Instance()) card->Show(scoresPlayer.Id, scoresPlayer.NickName);
    contextMenu->HideContextMenu();
}

} // namespace game
