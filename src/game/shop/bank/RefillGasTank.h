#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

class HorizontalLayout;
class SpriteFromRes;

/// The window for a player who is short of fuel: wait for the next can, buy a full tank, or invite a friend.
class RefillGasTank : public engine::Component, public Singleton<RefillGasTank, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE_NAME = "RefillGasTank";

    static int RefillSecondsRemainingFull(); ///< 0 with a full tank
    static int RefillSecondsRemainingCell(); ///< until the next can; the same

    /// Nothing with a full tank.
    void ShowRefillGasTankWindow();
    void BuyFuel();
    void Cancel();
    void InviteFriends();

    engine::Ref<engine::Ui2dTextMesh> timer = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> inviteBonusValue = engine::needed;
    engine::Ref<HorizontalLayout> inviteButtonLayout;
    engine::Ref<engine::SceneObject> inviteBonus = engine::needed;
    std::vector<engine::Ref<engine::Ui2dTextMesh>> lblRefillAllGas;
    engine::Ref<SpriteFromRes> mainCharacterTexture;

    void OnCreated() override { ClaimInstance(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(RefillGasTank, (engine::Component),
                         (timer, inviteBonusValue, inviteButtonLayout, inviteBonus, lblRefillAllGas,
                          mainCharacterTexture, BuyFuel, Cancel, InviteFriends),
                         (), ())

private:
    void UpdateFuel();
    void LastFriendInviteChanged();
    void OnFriendInvited();
    void OnFuelBought();

    bool isBusy = false; ///< a purchase is in flight
};

} // namespace game
