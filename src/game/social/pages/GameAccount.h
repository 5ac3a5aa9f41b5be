#pragma once
#include "engine/core/Component.h"
#include "engine/core/Handler.h"

namespace engine {
class Ui2dTextInput;
class Ui2dTextMesh;
} // namespace engine

namespace game::Http {
class Response;
} // namespace game::Http

namespace game {

class ActivatedUpDownButton;
class TweenBase;

/// The page of the game's own accounts: an e-mail address and a password that bring a profile to another device.
class GameAccount : public engine::Component {
public:
    static constexpr const char* PAGE_NAME = "GameAccount";

    void OnLoginClick();
    void OnRegisterClick(); ///< the server mails a password
    void OnPassRecoveryClick();
    void OnTextChange() {}

    // The buttons don't ask these: the server decides.
    bool IsEmailValid() const;
    bool IsPassValid() const;

    engine::Ref<ActivatedUpDownButton> btnLogin = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnRegister = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnPassRecovery = engine::needed;
    engine::Ref<engine::Ui2dTextInput> email = engine::needed;
    engine::Ref<engine::Ui2dTextInput> password = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblGameAccountTitle = engine::needed;
    engine::Ref<TweenBase> emailTween; ///< points at the empty field
    engine::Ref<TweenBase> passTween;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(GameAccount, (engine::Component),
                         (btnLogin, btnRegister, btnPassRecovery, email, password, lblGameAccountTitle, emailTween,
                          passTween, OnLoginClick, OnRegisterClick, OnPassRecoveryClick, OnTextChange),
                         (), ())

private:
    void LogIn();
    /// Acts also when the page is gone.
    engine::Callback<bool, const Http::Response&> Answered(void (*act)(bool success, const Http::Response& reply));
    void SetTitle();
    void OnPageChanged();

    bool isWaiting = false; ///< for the server: one request at a time
};

} // namespace game
