#pragma once
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "game/vehicles/cosmetics/EnergyBlockType.h"

namespace game {

/// The energy blocks that one decal puts on a robot's back.
struct EnergyBlockKit {
    Bodykits::EnergyBlockType blockInCenter = Bodykits::EnergyBlockType::None;
    Bodykits::EnergyBlockType blocksOnSides = Bodykits::EnergyBlockType::None;

    BOOST_DESCRIBE_CLASS(EnergyBlockKit, (), (blockInCenter, blocksOnSides), (), ())
};

class EnergyBlocksKits {
public:
    std::vector<std::optional<EnergyBlockKit>> kits; ///< by decal id

    /// The first entry stands in for every decal without one.
    std::optional<EnergyBlockKit> GetBlocksKitByDecalId(int decalId) const {
        if (decalId >= 0 && decalId < std::ssize(kits) && kits[decalId]) return kits[decalId];
        return kits.empty() ? std::nullopt : kits.front();
    }

    BOOST_DESCRIBE_CLASS(EnergyBlocksKits, (), (kits), (), ())
};

} // namespace game
