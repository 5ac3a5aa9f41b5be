#pragma once
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dTextInput;
} // namespace engine

namespace game {

/// A letter to the game's support, with the address for an answer.
class FeedbackForm : public engine::Component, public Singleton<FeedbackForm, SecondCopy::Replaces> {
public:
    static void Show();
    static void Close();
    void Report();

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    engine::Ref<engine::Ui2dTextInput> messageTextInput = engine::needed;
    engine::Ref<engine::Ui2dTextInput> emailTextInput = engine::needed;

    BOOST_DESCRIBE_CLASS(FeedbackForm, (engine::Component), (messageTextInput, emailTextInput, Show, Close, Report), (),
                         ())
};

} // namespace game
