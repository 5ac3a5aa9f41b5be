/*
 * Checks that messages are shown one at a time, in the order in which they were asked for, and
 * that each is dismissed in the way its kind allows. Tests call the static functions of MessageBox
 * and push buttons on the one box that the fixture builds. The answers and the visibility events
 * show when a message leaves and the next one comes.
 */
#include "game/ui/MessageBox.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using Type = MessageBox::Type;
using Answer = MessageBox::Answer;

namespace {

class MessageBoxTest : public GameFixture {
protected:
    MessageBoxTest() {
        // The box wakes only after its references are set, and the listening starts after that, so
        // its creation adds nothing to the events heard.
        SceneObject& object = app.CreateAsleep("MessageBox");
        wrapper = &app.Create("Wrapper", &object);
        box = &object.Add<MessageBox>();
        box->wrapper = wrapper;
        box->textMesh = &app.Create("Text", wrapper).Add<Ui2dTextMesh>();
        box->okButton = &AddButton("btnOk").Object();
        box->question = &app.Create("Question", wrapper);
        app.Wake(object);
        Listen({EventId::MessageBoxChangeVisibility});
    }
    Ui2dItem& AddButton(const char* name) { return app.Create(name, wrapper).Add<Ui2dItem>(); }
    // A new button is made for each push; only its name matters to the box.
    void Push(const char* button) { box->OnButtonPushed(AddButton(button)); }
    std::string Text() const { return MessageBox::IsShown() ? box->textMesh->text : "-"; }
    // The name selects a side effect as well: "again " asks for a further message from within the
    // answer, and "broken " throws. Both try whether the queue survives what a callback does.
    auto Note(std::string name) {
        return With(box, [this, name](Answer answer) {
            answers.push_back(name + NameOf(answer));
            if (name == "again ") MessageBox::Show(Type::Info, "last");
            if (name == "broken ") throw std::runtime_error("broken");
        });
    }

    MessageBox* box = nullptr;
    SceneObject* wrapper = nullptr;
    std::vector<std::string> answers;
};

TEST_F(MessageBoxTest, EachKindHasItsButtons) {
    const std::tuple<Type, bool, bool> cases[] = {{Type::Question, false, true},
                                                  {Type::Info, true, false},
                                                  {Type::Hard, false, false},
                                                  {Type::Critical, true, false}};
    for (const auto& [type, hasOk, hasQuestion] : cases) {
        MessageBox::Show(type, "text");
        EXPECT_EQ(box->okButton->IsActive(), hasOk) << NameOf(type);
        EXPECT_EQ(box->question->IsActive(), hasQuestion) << NameOf(type);
        // Each message has to go before the next kind can be looked at, and a hard one, having no
        // buttons, is ended by code.
        if (type == Type::Hard) {
            MessageBox::HideHardMessage();
        } else {
            Push("btnOk");
        }
    }
    EXPECT_TRUE(MessageBox::IsShown()); // nothing but the end of the game dismisses a critical one
    EXPECT_TRUE(app.HasQuit());
}

TEST_F(MessageBoxTest, MessagesWaitForEachOther) {
    MessageBox::Show(Type::Question, "first", Note("again "));
    MessageBox::Show(Type::Question, "second", Note("broken "));
    MessageBox::Show(Type::Info, "third", Note(""));
    EXPECT_THAT(Heard(), ElementsAre("MessageBoxChangeVisibility true"));
    // The message "last" is asked for while "first" is being answered, yet it comes at the end,
    // behind those already waiting. The exception from the second answer doesn't hold up the
    // third.
    for (const char* text : {"first", "second", "third", "last"}) {
        EXPECT_EQ(Text(), text);
        Push(std::string(text) == "first" ? "btnYes" : "btnNo");
    }
    EXPECT_FALSE(MessageBox::IsShown());
    EXPECT_THAT(answers, ElementsAre("again Yes", "broken No", "No"));
    // The first "true" was already read above. Three changes from one message to the next give two
    // events each, and the last closing gives one: 3 * 2 + 1 = 7.
    EXPECT_EQ(Heard().size(), 7u); // each goes before the next one comes
}

TEST_F(MessageBoxTest, AHardMessageEndsEvenWhileItWaits) {
    const auto note = With(box, [this] {
        answers.push_back("closed");
        MessageBox::HideHardMessage(); // there is no other one
    });
    MessageBox::Show(Type::Info, "first");
    MessageBox::ShowPlain(Type::Hard, "working", note);
    // The hard message is still behind "first", so it is taken out of the queue and its callback
    // runs, while the shown message stays. The callback's own call finds no hard message and must
    // not run it again.
    MessageBox::HideHardMessage();
    EXPECT_EQ(Text(), "first");
    EXPECT_THAT(answers, ElementsAre("closed"));
    Push("btnOk");
    EXPECT_EQ(Text(), "-");

    MessageBox::ShowPlain(Type::Hard, "working", note);
    MessageBox::Show(Type::Info, "next");
    // This time the hard message is the one on the screen, so hiding it brings up the waiting one.
    MessageBox::HideHardMessage();
    EXPECT_EQ(Text(), "next");
    EXPECT_EQ(answers.size(), 2u);
}

TEST_F(MessageBoxTest, WithoutABoxAMessageIsLogged) {
    // Without the box a message can't be queued for later either; all that remains of it is the
    // log entry.
    DestroyNow(box->Object());
    EXPECT_FALSE(MessageBox::IsShown());
    MessageBox::Show(Type::Info, "lost");
    EXPECT_TRUE(app.log.Has("Cant't show MessageBox! instance = NULL, _data = Exists"));
}

} // namespace
