#pragma once
#include <map>
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"
#include "game/data/catalogue/VehicleInfo.h"

namespace game {

class DeltaProgressBar;
class Shop;

/// The bars of the shop pages: each compares one parameter of the installed vehicle with what the player looks at,
/// against the best that a vehicle of that group can reach.
class DeltaBarsModule : public engine::Component, public Singleton<DeltaBarsModule, SecondCopy::Replaces> {
public:
    using Parameter = VehicleInfo::VehicleParameter;

    /// The flags say what adds to the maxima: fully upgraded modules, the best camouflage, the best decal. The gains
    /// of kits count on the best base value of the group, which comes with `Vehicle`.
    void RecalcMaxStats(ShopItemType itemType);
    static void FillParameterDelta(DeltaProgressBar* bar, float primaryMax, float secondaryMax, float primary,
                                   float secondary);

    // Only the parameters that have a bar are worked out.
    engine::Ref<DeltaProgressBar> armorBar, attackBar, rocketAttackBar, speedBar, rofBar, ircmRofBar;

    void OnCreated() override;
    void OnEnabled() override { UpdateBars(); }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(DeltaBarsModule, (engine::Component),
                         (armorBar, attackBar, rocketAttackBar, speedBar, rofBar, ircmRofBar), (), ())

private:
    void OnVehicleSelected();
    void UpdateBars();
    void CompareVehicles();
    void CompareModules();
    void CompareBodykits(ShopItemType kind, int installedId, const Shop* shop);
    /// The second values are those of a vehicle of `secondaryGroup`; none: of the installed one.
    void Compare(const VehicleInfo::Parameters& primary, const VehicleInfo::Parameters& secondary,
                 std::optional<int> secondaryGroup = {});

    engine::OrderedMap<Parameter, engine::Ref<DeltaProgressBar>> bars;
    std::map<Parameter, std::map<int, float>> maxParams; ///< by vehicle group
};

} // namespace game
