#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"

namespace game {

/// The path of an asset file, as authors see it.
struct ObjectPath {
    std::string assetPath;
    BOOST_DESCRIBE_CLASS(ObjectPath, (), (assetPath), (), ())
};

/// How a camouflage looks. The name of its file carries the camouflage's number.
class PatternEntity {
public:
    struct PropertyKeyColorPair {
        std::string propertyKey;
        engine::Color color = engine::Colors::WHITE;
        BOOST_DESCRIBE_CLASS(PropertyKeyColorPair, (), (propertyKey, color), (), ())
    };
    struct VehicleMaskScalePair {
        int vehicleId = 0;
        engine::Vector2 scale{1, 1};
        BOOST_DESCRIBE_CLASS(VehicleMaskScalePair, (), (vehicleId, scale), (), ())
    };

    /// The number at the end of the name. Unique camouflages have a look for each vehicle: a thousand times that number
    /// plus the vehicle's id, with which their name begins. None for a name without them.
    std::optional<int> ParsedId() const;
    /// The camouflage's id in the server's catalogue, the same for all vehicles.
    std::optional<int> ServerId() const;

    std::string name;
    std::string maskPropertyKey = "_MaskTex"; ///< of the material
    ObjectPath texturePath;
    bool IsUniquePattern = false;
    std::vector<PropertyKeyColorPair> colors{{"_Color1"}, {"_Color2"}, {"_Color3"}};
    engine::Vector2 scale{1, 1};              ///< of the mask
    std::vector<VehicleMaskScalePair> scales; ///< where a vehicle needs another one

    BOOST_DESCRIBE_CLASS(PatternEntity, (), (maskPropertyKey, texturePath, IsUniquePattern, colors, scale, scales), (),
                         ())
};

} // namespace game
