/*
 * Shows messages one at a time from a queue whose head is the one on screen. Enqueue adds to the
 * end and sets up the message at once if nothing else waits; buttons, keys and code end the head
 * through Close, which runs its callbacks and then sets up the next. Everything static works
 * through the live instance, so a message sent without one is logged and dropped.
 */
#include "game/ui/MessageBox.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/input/DeviceInput.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/input/Input.h"

namespace game {

using namespace engine;

void MessageBox::OnCreated() {
    ClaimInstance();
    SetShown(false);
    const BrimvaleSplashScreen* splash = BrimvaleSplashScreen::Instance();
    for (Ui2dAnchor* anchor : Object().GetAllBelow<Ui2dAnchor>(true)) {
        // Anchors that already have a camera keep it; the others borrow the one of the splash
        // screen, if there is one.
        if (splash && !anchor->camera) anchor->SetCamera(splash->GuiCamera());
    }
}

void MessageBox::OnDestroyed() { ReleaseInstance(); }

void MessageBox::Show(Type type, const std::string& text, AnswerCallback answer) {
    Enqueue({type, text, std::move(answer), {}});
}

// The text is taken by value because the coroutine outlives the caller's argument. Without a box
// it ends at once with false.
Task<bool> MessageBox::ShowAndWait(Type type, std::string text) {
    if (!HasInstance()) co_return false;
    // Shared with the callback, so that neither depends on the other's lifetime.
    const auto answer = std::make_shared<Answer>(Answer::Uncertain);
    Show(type, text, With(Instance(), [answer](Answer given) { *answer = given; }));
    while (*answer == Answer::Uncertain) co_yield NextFrame;
    co_return *answer == Answer::Yes;
}

void MessageBox::ShowPlain(Type type, const std::string& text, Callback<> closed) {
    Enqueue({type, text, {}, std::move(closed)});
}

void MessageBox::Enqueue(Data data) {
    if (!*instance) {
        Log::Error("Cant't show MessageBox! instance = NULL, _data = Exists");
        return;
    }
    std::deque<Data>& queue = (*instance)->queue;
    queue.push_back(std::move(data));
    // A size of 1 means that the queue was empty before. While Close runs callbacks the old head
    // still counts, so a message added there makes 2 and is left for Close to set up.
    if (!IsShown() && queue.size() == 1) (*instance)->SetUp(queue.front());
}

bool MessageBox::IsShown() {
    if (!*instance) return false;
    const SceneObject& box = (*instance)->wrapper ? *(*instance)->wrapper : (*instance)->Object();
    return box.IsSwitchedOn();
}

// The frame of hiding still counts, so the key that closed the box isn't also used by what lies
// behind it.
bool MessageBox::TakesKeys() { return *instance && (IsShown() || (*instance)->hiddenInFrame == Time::Frame()); }

void MessageBox::SetShown(bool shown) {
    if (!shown) hiddenInFrame = Time::Frame();
    (wrapper ? *wrapper : Object()).SetActive(shown);
    Dispatcher::Send(EventId::MessageBoxChangeVisibility, EventInfo_B(shown));
}

void MessageBox::SetUp(const Data& data) {
    SetShown(true);
    isNew = true;
    SoundsUILibrary::PlayInHangar(SoundUIType::Select);
    textMesh->SetText(data.text);
    okButton->SetActive(data.type == Type::Info || data.type == Type::Critical);
    question->SetActive(data.type == Type::Question);
    BrimvaleSplashScreen::MakeRoomForMessage(data.type != Type::Hard);
}

void MessageBox::OnFrame() {
    // The exchange stands first so that the flag is cleared even when the other tests return. The
    // first frame after SetUp therefore ignores the keys.
    if (std::exchange(isNew, false) || !IsShown() || queue.empty()) return;
    const Type type = queue.front().type;
    // Hard and Critical messages can't be ended by a key.
    if (type != Type::Info && type != Type::Question) return;
    // Who is typing ends his line with Return, and has not read the message.
    const bool isEntered = DeviceInput::KeyDown(Key::Return) || DeviceInput::KeyDown(Key::KeypadEnter);
    const bool isRead = type == Type::Info && isEntered && !Ui2dTextInput::IsTyping();
    if (isRead || Brimvale::Input::GetButtonDown("Back")) Close(Answer::No);
}

void MessageBox::OnButtonPushed(Ui2dItem& item) {
    if (queue.empty()) return;
    // The message isn't closed here, so its callbacks don't run.
    if (queue.front().type == Type::Critical) {
        GameData::QuitGame();
        return;
    }
    // Every button not named btnYes counts as No, the OK of an Info message included.
    Close(item.Object().name == "btnYes" ? Answer::Yes : Answer::No);
}

// The queue must not be empty. Hiding comes first, so the callbacks find the box closed; if more
// messages wait, SetUp shows it again afterwards.
void MessageBox::Close(Answer answer) {
    SetShown(false);
    // Its place at the head stays taken until it was answered: a message shown by the answer joins the end of the
    // queue.
    const Data closed = std::exchange(queue.front(), Data());
    try {
        closed.closed();
        // Uncertain marks a message ended by code: only its closed callback runs.
        if (answer != Answer::Uncertain) closed.answer(answer);
    } catch (...) {
        LogCaught("the answer to a message"); // the next ones must still come
    }
    queue.pop_front();
    if (queue.empty()) {
        BrimvaleSplashScreen::EndMessage();
    } else {
        SetUp(queue.front());
    }
}

void MessageBox::AnswerQuestion(Answer answer) {
    if (!IsShown() || (*instance)->queue.empty() || (*instance)->queue.front().type != Type::Question) return;
    (*instance)->Close(answer);
}

void MessageBox::HideHardMessage() {
    if (!*instance) return;
    std::deque<Data>& queue = (*instance)->queue;
    // The empty entry that Close leaves at the head is of type Info, so a call from inside a
    // callback can't find the same Hard message again.
    const auto hard = std::ranges::find(queue, Type::Hard, &Data::type);
    if (hard == queue.end()) return;
    if (hard == queue.begin()) {
        (*instance)->Close(Answer::Uncertain);
        return;
    }
    // Copied before the erase destroys the entry, and called after it, so the callback sees the
    // queue without it. With Info, Hard, Question queued, Info stays on screen and Question moves
    // up.
    const Callback<> closed = hard->closed;
    queue.erase(hard);
    closed();
}

} // namespace game
