#pragma once
#include <string>

#include "engine/core/Component.h"

namespace engine {
class Ui2dAnchor;
class Ui2dSprite;
class Ui2dTextureSprite;
} // namespace engine

namespace game {

/// Shows a large picture of the built-in resources that lies in no atlas, and lets go of it with its window.
class SpriteFromRes : public engine::Component {
public:
    std::string texName; ///< shown at the start
    engine::Ref<engine::Ui2dTextureSprite> sprFromTex = engine::needed;
    engine::Ref<engine::Ui2dAnchor> controlledAnchor; ///< held on the scene's interface camera
    bool isUniqueForRussianLang = false;              ///< other languages have a picture of their own
    bool isCrossProjectTexture = false;               ///< lies in "Common", not in the product's folder
    bool useQualityDependentTextures = true;          ///< lies in the folder of the texture variant

    void SetTexture(const std::string& name);
    void SetTexture(const std::string& name, float width, float height);
    /// Of a sliced sprite; any other stays.
    void SetTextureDimensions(float width, float height);
    /// The character that explains things.
    void SetupCharacterTexture(bool isBattle);
    engine::Ui2dSprite* Sprite() const;

    void OnEnabled() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(SpriteFromRes, (engine::Component),
                         (texName, sprFromTex, controlledAnchor, isUniqueForRussianLang, isCrossProjectTexture,
                          useQualityDependentTextures),
                         (), ())

private:
    void HoldAnchor();
    std::string PathOf(const std::string& name) const;
};

} // namespace game
