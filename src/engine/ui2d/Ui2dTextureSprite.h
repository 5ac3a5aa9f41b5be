#pragma once
#include "engine/ui2d/Ui2dSprite.h"

namespace engine {

/// Shows a whole texture on the sprite beside it.
class Ui2dTextureSprite : public Component {
public:
    Asset<Texture> texture;
    float pixelsPerUnit = 1; ///< 2 for the finer variant of a picture

    /// Gives the texture to the sprite as it is now.
    void Build();
    /// Only keeps it until the next `Build`, unless `isBuilt`.
    void SetTexture(Asset<Texture> newTexture, bool isBuilt = true);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Ui2dTextureSprite, (Component), (texture, pixelsPerUnit), (), ())
};

} // namespace engine
