#pragma once
#include "game/shop/consumables/HangarConsumableItem.h"

namespace game {

/// The card of a super weapon, which is rented for a time: to be bought, to be installed, or installed.
class HangarSuperWeaponItem : public HangarConsumableItem {
public:
    enum class ButtonState { Buy, Install, Installed };

    /// "Buy (1 d)", with the time for which it is rented.
    static std::string BuyCaption(const ConsumableInfo& weapon);

    void UpdateElements() override;
    void OnClick(engine::Ui2dItem& button) override;
    void OnCreated() override;

    engine::Ref<engine::Ui2dTextMesh> lblBuy = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblInstall = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblInstalled = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblDuration = engine::needed; ///< the time that is left
    engine::Ref<engine::Ui2dTextMesh> lblAttack = engine::needed;
    engine::Ref<engine::SceneObject> btnInstall = engine::needed;
    engine::Ref<engine::SceneObject> btnInstalled = engine::needed;

    BOOST_DESCRIBE_CLASS(HangarSuperWeaponItem, (HangarConsumableItem),
                         (lblBuy, lblInstall, lblInstalled, lblDuration, lblAttack, btnInstall, btnInstalled), (), ())

private:
    void UpdateTimer();
    void ChangeStateButton(ButtonState buttonState);
    void OnTimerTick();

    bool lastLifeState = false; ///< alive when the time was shown last
};

} // namespace game
