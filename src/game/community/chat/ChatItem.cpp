/*
 * Makes the entries of a chat page and shows the player on them. Create drops the last entry of a
 * full page and puts the new one at index 0; Init then fills in name, avatar and level. An entry
 * gets out of its page's sizer through LeavePage, which derived entries extend.
 */
#include "game/community/chat/ChatItem.h"

#include "engine/content/Content.h"
#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dContainer.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/ClansManager.h"
#include "game/community/chat/ChatController.h"
#include "game/community/chat/ChatMenuBehaviour.h"
#include "game/community/chat/ChatPage.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/social/avatars/Avatar.h"

namespace game {

using namespace engine;

ChatItem* ChatItem::Create(ChatPage& page, ChatItem* itemTemplate) {
    if (!itemTemplate) {
        Log::Error("The template of a chat item is missing");
        return nullptr;
    }
    Ui2dContainer& container = *page.containerSizer;
    // With messagesToShow at 50, the entry at index 49 goes before the 51st comes. The test for
    // more than 0 keeps the index valid even if the limit is 0.
    if (container.Count() > 0 && container.Count() >= page.controller->messagesToShow) {
        SceneObject& oldest = *container.ItemAt(container.Count() - 1);
        oldest.Get<ChatItem>()->LeavePage();
        Destroy(oldest);
    }
    // Must come before the new entry changes the length of the content.
    page.SaveOldContentLength();
    ChatItem& item = Content::Instantiate(*itemTemplate, &page.Object());
    item.parentChatPage = &page;
    item.layout = item.Object().Get<Ui2dLayout>(); // on a hidden page it wakes only later
    item.Object().SetLocalPosition({0, 0, page.Object().LocalPosition().z});
    container.Add(*item.layout, 0);
    return &item;
}

void ChatItem::OnCreated() { layout = Object().Get<Ui2dLayout>(); }

void ChatItem::LeavePage() {
    // The exchange makes a second call harmless, as when an entry that has left is destroyed and
    // calls this again. The sizer of a doomed page is not touched.
    const Ref<ChatPage> page = std::exchange(parentChatPage, nullptr);
    if (page && !page->Object().IsDoomed()) page->containerSizer->Remove(Object());
}

void ChatItem::Init(const Models::Player& shown) {
    constexpr std::size_t MORE_THAN_FIT = 100; // characters; measuring starts from there
    constexpr float AVATAR_DELAY = 2;          // seconds
    player = shown;
    std::string_view name = Cut(player.NickName, MORE_THAN_FIT);
    // Drops the end bit by bit until the name fits or is empty. Only the label is shortened;
    // player keeps the full name for the menu and for messages.
    while (!name.empty() && nameLabel->EstimateBounds(name).Size().x > static_cast<float>(maxNickMeshXBound))
        name = DropLast(name);
    if (!player.NickName.empty()) nameLabel->SetText(std::string(name));
    avatar->Init(player);
    avatar->DownloadAvatar(AVATAR_DELAY);
    lblUserLevel->SetText(std::to_string(ProfileInfo::LevelForExperience(player.Score)));
}

void ChatItem::ShowPlayerMenu(Ui2dItem& item) {
    if (ChatMenuBehaviour::HasInstance()) ChatMenuBehaviour::Instance()->ShowContextMenu(&item, layout.Get(), player);
}

void ChatItemJoinClanMessage::OnCreated() {
    ChatItem::OnCreated();
    btnClansUiItem->OnClick.Add(On<&ChatItemJoinClanMessage::OpenClansWebPage>());
}

void ChatItemJoinClanMessage::OpenClansWebPage() {
    if (ClansManager::HasInstance()) ClansManager::Instance()->OpenClansWebPage();
}

} // namespace game
