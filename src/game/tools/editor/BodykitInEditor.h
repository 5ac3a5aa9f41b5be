#pragma once
#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "game/core/HelpTools.h"
#include "game/data/Price.h"

namespace engine {
class Texture;
} // namespace engine

namespace game {

BOOST_DESCRIBE_STRUCT(Price, (), (value, currency))

/// A camouflage or decal of the catalogue as a component, converted to and from its form in the server's options.
class BodykitInEditor : public engine::Component, public HelpTools::IDictTransformable {
public:
    int id = 0;
    bool isHidden = false;
    bool isVip = false;
    int availabilityLevel = 0;
    int position = 0;
    double lifetime = 0;
    float damageGain = 0;
    float rocketDamageGain = 0;
    float speedGain = 0;
    float armorGain = 0;
    float rofGain = 0;
    float ircmRofGain = 0;
    std::vector<Price> pricesToGroups;

    engine::Value::Table ToDictionary() const override;
    /// What is missing becomes 0, false or empty.
    void LoadFromDictionary(const engine::Value::Table& dict) override;

    BOOST_DESCRIBE_CLASS(BodykitInEditor, (engine::Component),
                         (id, isHidden, isVip, availabilityLevel, position, lifetime, damageGain, rocketDamageGain,
                          speedGain, armorGain, rofGain, ircmRofGain, pricesToGroups),
                         (), ())
};

/// A camouflage, with its mask and colours.
class PatternInEditor : public BodykitInEditor {
public:
    struct PropertyKeyColorPair {
        std::string propertyKey;
        engine::Color color{};

        BOOST_DESCRIBE_CLASS(PropertyKeyColorPair, (), (propertyKey, color), (), ())
    };

    struct TankMaskScalePair {
        int tank = 1; ///< a model of the ZL line, 1 to 20
        engine::Vector2 scale{1};

        BOOST_DESCRIBE_CLASS(TankMaskScalePair, (), (tank, scale), (), ())
    };

    engine::Vector2 scale{1};
    std::string maskPropertyKey; ///< not read
    engine::Asset<engine::Texture> textureMask;
    std::vector<PropertyKeyColorPair> colors;       ///< not read
    std::vector<PropertyKeyColorPair> battleColors; ///< not read
    std::vector<TankMaskScalePair> scales;          ///< not read

    /// The number that ends its object's name: 17 of "Camo_017". Throws when there is none.
    int ParsedId() const;
    void UnloadTexture();

    BOOST_DESCRIBE_CLASS(PatternInEditor, (BodykitInEditor),
                         (scale, maskPropertyKey, textureMask, colors, battleColors, scales, UnloadTexture), (), ())
};

} // namespace game
