#pragma once
#include <optional>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "game/battle/bonuses/BonusInfo.h"
#include "game/data/BonusType.h"
#include "game/data/VehicleEffect.h"

namespace engine {
class AudioClip;
class NetworkView;
class Renderer;
struct MessageInfo;
} // namespace engine

namespace game {

/// A pick-up on the battle map. It lies there until a vehicle touches it.
class BonusItem : public engine::Component {
public:
    using BonusType = game::BonusType;
    using BonusInfo = game::BonusInfo;

    /// What touching it does to a vehicle, for a time.
    struct TankEffect {
        VehicleEffect::ParameterType type = VehicleEffect::ParameterType::None;
        VehicleEffect::ModifierType modType = VehicleEffect::ModifierType::Product;
        float value = 1;
        float duration = 0; ///< seconds
        IEIcon icon = IEIcon::None;

        BOOST_DESCRIBE_CLASS(TankEffect, (), (type, modType, value, duration, icon), (), ())
    };

    // The ray that looks for the ground, in metres
    static constexpr float RAYCAST_OFFSET = 4;
    static constexpr float RAYCAST_LENGHT = 200;

    int Id() const; ///< of its network view
    engine::NetworkView* GetNetworkView() const;
    bool IsMapBonus() const { return isMapBonus; }
    bool IsTaken() const { return isTaken; }
    void SetTaken(bool taken);
    /// A hidden one can't be touched.
    void SetVisible(bool visible);
    /// Silent for who comes later and finds it there.
    void PlayAppearanceSound() const;
    void SetHeight();
    void SetShadow();
    void OnNetworkInstantiate(const engine::MessageInfo& message);
    /// For the taker's own client, which may have heard of the take from the master before it felt the touch.
    void ApplyEffectTo(VehicleController& taker) const;
    /// On the master: it goes on all clients, and later players are not told of it.
    void RemoveFromRoom();

    BonusInfo info;

    BonusType bonusType = BonusType::None;
    /// The master sends the result also to a remote taker, whose own client has paid him already.
    bool syncByMaster = false;
    float rotationSpeed = 60;   ///< degrees a second
    float levitationHeight = 1; ///< metres
    engine::Ref<engine::SceneObject> shadow;
    engine::Ref<engine::SceneObject> effect;
    engine::Template<engine::SceneObject> pickUpEffect;
    engine::Asset<engine::AudioClip> appearanceSound;
    float shadowCorrectHeight = 0.05f; ///< metres above the ground
    engine::LayerMask terrainMask;     ///< empty: it stays where it was announced
    TankEffect tankEffect;

    void OnFrame() override;
    void OnTriggerEntered(engine::Collider& other) override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BonusItem, (engine::Component),
                         (bonusType, syncByMaster, rotationSpeed, levitationHeight, shadow, effect, pickUpEffect,
                          appearanceSound, shadowCorrectHeight, terrainMask, tankEffect),
                         (), ())

private:
    std::vector<engine::Ref<engine::Renderer>> renderers;
    int viewId = 0;
    bool isMapBonus = false;
    bool isTaken = false;
};

} // namespace game
