// The line in which the player writes.
#include "game/community/chat/ChatController.h"
#include "engine/device/Device.h"
#include "engine/input/DeviceInput.h"
#include "engine/input/Devices.h"
#include "engine/physics/BoxCollider.h"
#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/chat/ChatManager.h"
#include "game/community/chat/ChatPage.h"
#include "game/core/HelpTools.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/MessageBox.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "rules/ChatLimits.h"

namespace game {

using namespace engine;

// With the focus and a screen keyboard, the keyboard's text counts, otherwise the input's own. The
// methods here read the line through this one, so that they agree on the source.
std::string ChatController::GetMessageText(const Ui2dTextInput& input) {
    return input.HasFocus() && input.Keyboard() ? input.Keyboard()->text : input.text;
}

void ChatController::SetMessageText(Ui2dTextInput& input, std::string_view text) { input.SetText(text); }

// The clan's page exists without a clan too, to show the invitation, so a shown page alone is not
// enough there.
bool ChatController::MayWrite() const {
    return currentChatPage && (currentChatPage->room != ChatRoom::Clan || ProfileInfo::Clan());
}

// With a minimum of 5, a player of level 4 gets the text that names the level, and one of level 5
// the usual hint.
void ChatController::SayWhoMayWrite() {
    auto* hint = messageInput->hint->Object().Get<LabelLocalizationAgent>();
    hint->key = ProfileInfo::Level() < *GameData::chatMinAccessLevel ? "lblChatFromLevel" : "lblChatHint";
    hint->SetParameter(std::to_string(*GameData::chatMinAccessLevel));
    hint->LocalizeLabel();
}

void ChatController::EnableSending(bool isEnabled) {
    btnSend->Object().Get<BoxCollider>()->SetEnabled(isEnabled);
    if (auto* look = btnSend->Object().Get<ActivatedUpDownButton>()) look->SetActivated(isEnabled);
}

void ChatController::OnMessageChanged(Ui2dTextInput& input) {
    const std::string text = GetMessageText(input);
    input.maxLength = rules::LONGEST_CHAT_LINE;
    if (text.empty()) return EnableSending(false);
    // A name put in by InsertNickName does not count as typing. Once the player has typed, a name
    // added later leaves the button enabled.
    userTyped = userTyped || !nickClicked;
    EnableSending(userTyped && MayWrite());

    const auto widest = static_cast<float>(maxMessageMeshXBound);
    if (input.label->EstimateBounds(text).Size().x <= widest) return;
    HelpTools::ClampLabelText(input.label.Get(), widest);
    SetMessageText(input, text);
    // The present length becomes the limit: a text of 60 characters that is too wide sets it to
    // 60. The next change first restores LONGEST_CHAT_LINE above, so a shortened line can grow
    // again.
    input.maxLength = static_cast<int>(Length(text));
}

void ChatController::InsertNickName(const std::string& nickName) {
    // The flag must span the call of OnMessageChanged, which reads it. With "Hi " in the line and
    // the name "Bob", the line becomes "Hi Bob, ".
    nickClicked = true;
    SetMessageText(*messageInput, GetMessageText(*messageInput) + nickName + nickNameDelimiter);
    OnMessageChanged(*messageInput);
    nickClicked = false;
}

void ChatController::SendChatMessage() {
    const std::string text = GetMessageText(*messageInput);
    // The keys and the screen keyboard get here without the button, so its state can't be relied
    // on.
    if (text.empty() || !MayWrite()) return;
    if (ProfileInfo::Level() < *GameData::chatMinAccessLevel) {
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("lblInaccessible", *GameData::chatMinAccessLevel));
    } else if (ChatManager::HasInstance()) {
        ChatManager::Instance()->SendChatMessage(text, currentChatPage->room);
        scrollArea->SetValue(0);
    }
    // The line is cleared even when the level was too low. The focus goes before OnMessageChanged,
    // so that GetMessageText reads the emptied input and not the screen keyboard.
    SetMessageText(*messageInput, "");
    userTyped = false;
    messageInput->SetFocus(false);
    OnMessageChanged(*messageInput);
}

void ChatController::OnFrame() {
    // The input gives up the focus when it has taken the keyboard's last text.
    const std::shared_ptr<ScreenKeyboard> keyboard = messageInput->HasFocus() ? nullptr : messageInput->Keyboard();
    // The exchange stands last, so a keyboard is remembered only when it is done and not
    // cancelled. On the next frames it equals answeredKeyboard and does not send again.
    if (keyboard && keyboard->isDone && !keyboard->isCancelled && std::exchange(answeredKeyboard, keyboard) != keyboard)
        SendChatMessage();
    const bool isEntered = DeviceInput::KeyDown(Key::Return) || DeviceInput::KeyDown(Key::KeypadEnter);
    if (userTyped && isEntered && (messageInput->HasFocus() || !MessageBox::TakesKeys())) SendChatMessage();

    // In a development build, left Alt with Z or X replaces the line by a fixed text, which passes
    // the same checks in SendChatMessage as a typed one.
    if (!Device::Facts().isDevelopmentBuild || !DeviceInput::KeyHeld(Key::LeftAlt)) return;
    for (const auto& [key, text] : {std::pair(Key::Z, "(V) ( ;,,;) (V)"), std::pair(Key::X, "(V) (;,,; ) (V)")}) {
        if (!DeviceInput::KeyDown(key)) continue;
        SetMessageText(*messageInput, text);
        SendChatMessage();
    }
}

} // namespace game
