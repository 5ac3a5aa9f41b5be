#pragma once
#include <deque>
#include <string>

#include "engine/core/Component.h"
#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"
#include "game/ui/MessageAnswer.h"

namespace engine {
class Ui2dItem;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// The one modal message window; further messages wait in a queue.
class MessageBox : public engine::Component, public Singleton<MessageBox, SecondCopy::Replaces> {
public:
    /// `Question` has Yes and No, `Hard` no button at all, and confirming a `Critical` one ends the game.
    ENUM_IN_CLASS(Type, int, Question = 0, Info = 1, Hard = 2, Critical = 3)
    using Answer = MessageAnswer;
    using AnswerCallback = engine::Callback<Answer>;

    /// The text is shown as it is: localize it first.
    static void Show(Type type, const std::string& text, AnswerCallback answer = {});
    /// The same for code that waits until it is answered. True for Yes.
    static engine::Task<bool> ShowAndWait(Type type, std::string text);
    /// `closed` is called whenever the message goes, by a button or by code.
    static void ShowPlain(Type type, const std::string& text, engine::Callback<> closed);
    /// Ends the oldest message of the kind `Hard`, shown or waiting.
    static void HideHardMessage();
    static bool IsShown();
    /// Whether one has been shown in this frame: a key means nothing behind it.
    static bool TakesKeys();
    /// In place of its buttons; does nothing while no question is shown.
    static void AnswerQuestion(Answer answer);

    engine::Ref<engine::Ui2dTextMesh> textMesh = engine::needed;
    engine::Ref<engine::SceneObject> okButton = engine::needed;
    engine::Ref<engine::SceneObject> question = engine::needed; ///< holds the Yes and No buttons
    engine::Ref<engine::SceneObject> wrapper;                   ///< switched to show the box; the own object when none

    void OnCreated() override;
    void OnDestroyed() override;
    void OnFrame() override; ///< Return and Back are the OK button of a message, Back is the No of a question
    void OnButtonPushed(engine::Ui2dItem& item);

    BOOST_DESCRIBE_CLASS(MessageBox, (engine::Component), (textMesh, okButton, question, wrapper, OnButtonPushed), (),
                         ())

private:
    struct Data {
        Type type = Type::Info;
        std::string text;
        AnswerCallback answer;
        engine::Callback<> closed;
    };

    static void Enqueue(Data data);
    void SetUp(const Data& data);
    void Close(Answer answer);
    void SetShown(bool shown);

    std::deque<Data> queue;         ///< its head is the message shown
    bool isNew = false;             ///< in this frame: its Return key meant something else
    std::int64_t hiddenInFrame = 0; ///< the latest one
};

} // namespace game
