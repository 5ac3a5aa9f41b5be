/*
 * Opens the context menu for one sender in the chat and carries out the entry that was tapped.
 * ShowContextMenu keeps the player in chatPlayer, decides which entries are offered and leaves the
 * opening to MenuBehaviour. Ban, complaint and blacklist go through Ask, whose Yes posts to the
 * server with PostAbout; success is then told by TellDone. The entries for friends, player card
 * and nickname act on chatPlayer at once. OnCreated has to run first, since it finds the layout
 * against which SetContextMenuPosition measures.
 */
#include "game/community/chat/ChatMenuBehaviour.h"

#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/community/ContextMenu.h"
#include "game/community/PlayerInfo.h"
#include "game/community/Verbatim.h"
#include "game/community/chat/ChatController.h"
#include "game/community/chat/ChatManager.h"
#include "game/community/chat/ChatPage.h"
#include "game/community/scores/FriendsManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {

// Null without a manager and also while the manager has no controller yet, so callers test it
// before use.
ChatController* ChatWindow() { return ChatManager::HasInstance() ? ChatManager::Instance()->Controller() : nullptr; }
std::string BanTimeText() { return Clock::GetTimerString(*GameData::chatModeratorAvailableBanTime, true); }

// Ban, complaint and blacklist differ only in path and success step; the target travels as the
// form field playerId in each of them.
void PostAbout(const Models::Player& target, const char* path, Http::Request::WWWResultCallback success) {
    const auto request = Http::Manager::CreateRequest(path);
    request->Form.Add("playerId", std::to_string(target.Id));
    Http::Manager::StartForPlayer(request, std::move(success));
}

void TellDone(const char* key, const Models::Player& target) {
    MessageBox::Show(MessageBox::Type::Info, Localizer::GetText(key, Verbatim(target.NickName), BanTimeText()));
}

/// From the upper right corner of the tapped entry.
Vector2 MenuOffset(float entryHeight) {
    if (GameData::IsGame(Game::Lumisk) || GameData::IsGame(Game::Gathmor)) return {55, 0};
    if (GameData::IsGame(Game::Polvrek)) return {113, 0};
    // An unlisted game still gets a usable place: below the entry instead of beside its top. With
    // an entry 40 high and a spacing of 10 the offset is {55, -50}.
    Log::Error("ChatMenuBehaviour. Add Project Offset");
    return {55, -entryHeight - static_cast<float>(ChatWindow() ? ChatWindow()->spacingBetweenMessages : 0)};
}

} // namespace

void ChatMenuBehaviour::OnCreated() {
    ClaimInstance();
    MenuBehaviour::OnCreated();
    UpdateL10NAgents();
    chatScrollAreaUILayout = chatScrollArea->Object().GetAbove<Ui2dLayout>();
    // The menu's place is worked out from the entry's bounds, which scrolling moves, so a scroll
    // closes the menu.
    chatScrollArea->OnScroll.Add(On<&ChatMenuBehaviour::HideMenu>(this));
    // The ban label carries a formatted time as its parameter, which has to be built again in the
    // new language.
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&ChatMenuBehaviour::UpdateL10NAgents>(this));
}

void ChatMenuBehaviour::OnDestroyed() { ReleaseInstance(); }

void ChatMenuBehaviour::UpdateL10NAgents() {
    const SceneObject* label = contextMenu->wrapper->Child("ChatBan/lblChatBan");
    // A menu without this label, or a label without the agent, is left as it is.
    if (auto* agent = label ? label->Get<LabelLocalizationAgent>() : nullptr) agent->SetParameter(BanTimeText());
}

void ChatMenuBehaviour::HideMenu() { contextMenu->HideContextMenu(); }

// The order matters: SetUpSpecialButtons reads chatPlayer, and the entries are switched before the
// base class opens the menu.
void ChatMenuBehaviour::ShowContextMenu(Ui2dItem* item, Ui2dLayout* layout, const Models::Player& player) {
    chatPlayer = player;
    if (auto* menu = dynamic_cast<PlayerContextMenu*>(contextMenu.Get()))
        menu->SetAddRemoveFriendsLabel(!FriendsManager::isAlreadyFriends(player, *menu));
    SetUpSpecialButtons();
    MenuBehaviour::ShowContextMenu(item, layout);
}

void ChatMenuBehaviour::SwitchEntry(const char* name, bool isOffered) {
    if (isOffered) return contextMenu->ShowMenuItem(name);
    contextMenu->HideMenuItem(name);
}

void ChatMenuBehaviour::SetUpSpecialButtons() {
    const bool isOther = chatPlayer.Id != *ProfileInfo::profileId;
    // The level limit is inclusive: with a minimum of 5, a player of level 5 may complain,
    // provided that complaints are enabled at all.
    const bool mayComplain =
        *GameData::chatIsComplaintsEnabled && ProfileInfo::Level() >= *GameData::chatMinComplainLevel;
    const ChatPage* page = ChatWindow() ? ChatWindow()->CurrentChatPage() : nullptr;
    if (page && page->room == ChatRoom::Clan) {
        SwitchEntry("ChatBan", false);
        SwitchEntry("ChatComplaint", false);
    }
    switch (*ProfileInfo::PlayerPrivilege) {
        case ProfileInfo::PlayerPrivileges::None:
            SwitchEntry("ChatComplaint", isOther && mayComplain);
            SwitchEntry("ChatBan", false);
            break;
        case ProfileInfo::PlayerPrivileges::Moderator:
            SwitchEntry("ChatBan", isOther);
            if (!isOther || mayComplain) SwitchEntry("ChatComplaint", isOther);
            break;
        case ProfileInfo::PlayerPrivileges::Administrator: break; // his entries stay as they are
    }
    // Decided after the switch, so it holds for every privilege. An id gets into the list only
    // once the server has accepted it, see ChatBlacklist.
    SwitchEntry("Blacklist", isOther && std::ranges::count(blacklistedPlayerIds, chatPlayer.Id) == 0);
}

/// Either way it hangs down from the menu's place.
void ChatMenuBehaviour::TurnBackground(bool isTurnedOver) {
    for (const Ref<Ui2dSlicedSprite>& sprite : {contextMenu->sprBg, contextMenu->sprBgOutline}) {
        if (!sprite) continue;
        // The absolute value drops the sign left by an earlier turn, so repeated calls do not flip
        // the sprite back: 1 becomes -1 and stays -1 when turned over again.
        sprite->scale.y = std::abs(sprite->scale.y) * (isTurnedOver ? -1.0f : 1.0f);
        sprite->anchor = isTurnedOver ? Ui2dPoint::LowerLeft : Ui2dPoint::UpperLeft;
    }
}

// Tries the place beside the entry first, measures the background there, and turns the menu
// upwards if it would reach below the scroll area. The upper edge is checked last and therefore
// wins: a menu too tall for the area sticks out at the bottom.
void ChatMenuBehaviour::SetContextMenuPosition(Ui2dItem* item, Ui2dLayout* layout) {
    SceneObject& menu = contextMenu->Object();
    const auto moveTo = [&](const Vector2& place) { menu.SetPosition({place, menu.Position().z}); };
    const float entryHeight = layout->MaxBounds().y - layout->MinBounds().y;
    const Vector2 offset = MenuOffset(entryHeight);
    Vector2 place = Vector2(layout->MaxBounds()) + offset;
    moveTo(place);
    // The previous opening may have left the background turned over. Both the measurement below
    // and the sign of scale.y in the shift rely on the upright state.
    TurnBackground(false);
    if (sprBgRenderer->WorldBounds().Min().y < chatScrollAreaUILayout->MinBounds().y) {
        // Lifts the menu until its lower edge meets the entry's, with the offset mirrored. For a
        // background 200 high, an entry 40 high and no vertical offset the shift is 160: the top
        // lies 160 above the entry's top, the bottom 40 below it. This has to precede the turn,
        // which makes scale.y negative.
        place.y += contextMenu->sprBg->dimensions.y * contextMenu->sprBg->scale.y - 2 * offset.y - entryHeight;
        TurnBackground(true);
        moveTo(place);
    }
    const float top = chatScrollAreaUILayout->MaxBounds().y;
    if (sprBgRenderer->WorldBounds().Max().y > top) moveTo({place.x, top});
    MenuBehaviour::SetContextMenuPosition(item, layout);
    // moveTo kept the world depth; here the local depth becomes 0 while x and y stay.
    menu.SetLocalPosition({Vector2(menu.LocalPosition()), 0});
}

void ChatMenuBehaviour::Ask(const char* questionKey, Step step) {
    HideMenu();
    // The player is copied when the question is asked, because a later ShowContextMenu overwrites
    // chatPlayer while the answer may still be pending. Any answer but Yes does nothing.
    const auto answered = [this, step, target = chatPlayer](MessageBox::Answer answer) {
        if (answer == MessageBox::Answer::Yes) (this->*step)(target);
    };
    MessageBox::Show(MessageBox::Type::Question, Localizer::GetText(questionKey, Verbatim(chatPlayer.NickName)),
                     With(this, answered));
}

void ChatMenuBehaviour::ChatBanQuestion() { Ask("lblChatBanConfirmation", &ChatMenuBehaviour::ChatBanRequest); }
void ChatMenuBehaviour::ChatComplainQuestion() {
    Ask("lblChatComplaintConfirmation", &ChatMenuBehaviour::ChatSubmitComplaint);
}
void ChatMenuBehaviour::OnChatBlacklist() { Ask("lblChatBlacklistConfirmation", &ChatMenuBehaviour::ChatBlacklist); }

void ChatMenuBehaviour::ChatBanRequest(const Models::Player& target) {
    // Captured by value: the reference belongs to the question's callback, while the reply comes
    // later.
    PostAbout(target, "/player/chatBan", With(this, [target] { TellDone("lblChatBanned", target); }));
}

void ChatMenuBehaviour::ChatSubmitComplaint(const Models::Player& target) {
    PostAbout(target, "/player/chatComplaint", With(this, [target] { TellDone("lblChatComplaintSubmitted", target); }));
}

void ChatMenuBehaviour::ChatBlacklist(const Models::Player& target) {
    const auto done = [this, target] {
        // Remembered only on success, so after a refusal the entry is offered again.
        blacklistedPlayerIds.push_back(target.Id);
        TellDone("lblChatBlacklisted", target);
    };
    PostAbout(target, "/chat/blacklist/add", With(this, done));
}

void ChatMenuBehaviour::OnAddToFriends() {
    FriendsManager::AddToFriends(chatPlayer.Id);
    HideMenu();
}

void ChatMenuBehaviour::OnRemoveFromFriends() {
    FriendsManager::RemoveFromFriends(chatPlayer.Id);
    HideMenu();
}

void ChatMenuBehaviour::ShowPlayerInfo() {
    // Without a PlayerInfo in the scene the tap merely closes the menu.
    if (PlayerInfo::HasInstance()) PlayerInfo::Instance()->Show(chatPlayer.Id, chatPlayer.NickName);
    HideMenu();
}

// Sends nothing itself: the nickname goes to the controller's InsertNickName, and the player
// writes the rest.
void ChatMenuBehaviour::SendChatMessage() {
    if (ChatWindow()) ChatWindow()->InsertNickName(chatPlayer.NickName);
    HideMenu();
}

} // namespace game
