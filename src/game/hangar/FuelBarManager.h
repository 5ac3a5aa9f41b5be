#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace engine {
class Ui2dSprite;
class Ui2dTiledSprite;
} // namespace engine

namespace game {

/// The player's fuel as a row of cans: ten for everyone, two more for VIP players and owners of the vehicle with the
/// larger tank.
class FuelBarManager : public engine::Component {
public:
    engine::Ref<engine::SceneObject> commonFuelCan = engine::needed;
    engine::Ref<engine::SceneObject> vipFuelCan = engine::needed;
    engine::Ref<engine::SceneObject> emptyFuelCan = engine::needed;
    float fuelCanHeight = 40;
    float fuelCanWidth = 30;

    /// Those that the bank's VIP tab makes blink.
    virtual std::vector<engine::Ref<engine::Ui2dSprite>> GetFuelBonusBars() const;
    virtual void UpdateFuelCans();
    float GetNewXSize(int count) const { return static_cast<float>(count) * fuelCanWidth; }

    void OnCreated() override;
    void OnEnabled() override { UpdateFuelCans(); }

    BOOST_DESCRIBE_CLASS(FuelBarManager, (engine::Component),
                         (commonFuelCan, vipFuelCan, emptyFuelCan, fuelCanHeight, fuelCanWidth), (), ())

protected:
    static int ShownFuel();
    static bool HasBonusCans();

private:
    engine::Ref<engine::Ui2dTiledSprite> commonFuelCanSprite;
    engine::Ref<engine::Ui2dTiledSprite> vipFuelCanSprite;
};

} // namespace game
