/*
 * Colours fire and smoke by the share of armour left and switches each on at its own threshold;
 * death takes the same path with a health of 0.
 */
#include "game/vehicles/flight/parts/DamageEffects.h"

#include "engine/math/Numbers.h"
#include "engine/math/Vectors.h"
#include "engine/render/ParticleSystem.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

struct DamageLook {
    float startHealthRatio; ///< seen at this share of the armour and below
    Color startColor;
    Color finalColor;

    void Show(SceneObject* effect, float health, bool mayShow) const {
        if (!effect) return;
        for (auto* system : effect->GetAllBelow<ParticleSystem>()) {
            // At a health of 0.25 the colour is three quarters of the way to the final one.
            system->startColor = Lerp(startColor, finalColor, 1 - health);
        }
        // At 0.45 fire shows but smoke doesn't yet. Health back above the threshold hides the
        // effect again on the next call.
        effect->SetActive(mayShow && health <= startHealthRatio);
    }
};

constexpr DamageLook FIRE{0.5f, Colors::BLACK, {1, 0.47f, 0, 1}};
constexpr DamageLook SMOKE{0.4f, {0.35f, 0.35f, 0.35f, 1}, Colors::BLACK};

} // namespace

void DamageEffects::Show(SceneObject* fire, SceneObject* smoke, const VehicleController& vehicle, bool mayShow) {
    const float health = Ratio(static_cast<float>(vehicle.Armor()), static_cast<float>(vehicle.MaxArmor()));
    FIRE.Show(fire, health, mayShow);
    SMOKE.Show(smoke, health, mayShow);
}

void DamageEffects::ShowDeath(SceneObject* fire, SceneObject* smoke, bool showsFire, bool showsSmoke) {
    FIRE.Show(fire, 0, showsFire);
    SMOKE.Show(smoke, 0, showsSmoke);
}

} // namespace game
