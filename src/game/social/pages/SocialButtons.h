#pragma once
#include <vector>

#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// A button with the logo of the active network. Where none is connected there is no button.
class SocialButton : public ActivatedUpDownButton {
public:
    virtual void ChangeLogo();

    engine::Ref<engine::Ui2dSprite> socialNetworkLogo;
    engine::Ref<engine::SceneObject> socialNotLoggedInLogo; ///< in the logo's place while there is no network
    engine::Ref<engine::SceneObject> neighbour;             ///< takes the middle when this button is missing

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(SocialButton, (ActivatedUpDownButton), (socialNetworkLogo, socialNotLoggedInLogo, neighbour),
                         (), ())
};

/// Leads a player without a network to the page where he links one, and shows the reward for that.
class SocialLoginButton : public engine::Component {
public:
    /// Writes the reward for the first link into those of the two that are there.
    static void ShowLinkReward(engine::Ui2dTextMesh* amount, engine::Ui2dSprite* icon);

    void OpenSettingsSocialTab();
    void Show();
    void Hide();

    engine::Ref<engine::SceneObject> activateGO; ///< while the reward is still to be earned
    engine::Ref<engine::SceneObject> loginGO;    ///< afterwards
    engine::Ref<engine::Ui2dTextMesh> lActivationRewardMoney;
    engine::Ref<engine::Ui2dSlicedSprite> moneyIcon;

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(SocialLoginButton, (engine::Component),
                         (activateGO, loginGO, lActivationRewardMoney, moneyIcon, OpenSettingsSocialTab), (), ())
};

/// Switches a button between its look for the first link and that for a login.
class FbLoginButton : public engine::Component {
public:
    bool IsActivateMode() const { return isActivate; }
    void SetIsActivateMode(bool activate);

    engine::Ref<engine::SceneObject> activateGO = engine::needed;
    engine::Ref<engine::SceneObject> loginGO = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lFbRewardMoney;
    engine::Ref<engine::Ui2dSlicedSprite> moneyIcon;
    bool isActivate = false;

    void OnCreated() override;
    void OnEnabled() override { SetIsActivateMode(isActivate); }
    void OnStarted() override { SetIsActivateMode(isActivate); }

    BOOST_DESCRIBE_CLASS(FbLoginButton, (engine::Component),
                         (activateGO, loginGO, lFbRewardMoney, moneyIcon, isActivate), (), ())
};

/// Invites a friend through the active network, and shows the fuel that this earns.
class InviteItem : public engine::Component {
public:
    void InviteClicked();

    engine::Ref<engine::Ui2dSprite> platformLogo = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> bonusValue = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> bonusObjects;

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(InviteItem, (engine::Component), (platformLogo, bonusValue, bonusObjects, InviteClicked), (),
                         ())

private:
    void UpdateBonusObjects();
};

} // namespace game
