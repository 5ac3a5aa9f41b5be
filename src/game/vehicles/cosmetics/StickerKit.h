#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/render/MeshRenderer.h"

namespace game {

/// The stickers of one decal, for models that wear stickers in place of energy blocks.
class StickerKit : public engine::Component {
public:
    int id = 0;

    /// Shown for its own id, hidden for any other.
    virtual void TryActivate(int stickerId);

    BOOST_DESCRIBE_CLASS(StickerKit, (engine::Component), (id), (), ())
};

/// One mesh for all stickers, which lie side by side in its texture.
class StickerKitZY : public StickerKit {
public:
    struct StickerOffset {
        int id = 0;
        engine::Vector2 value{0};

        BOOST_DESCRIBE_CLASS(StickerOffset, (), (id, value), (), ())
    };

    std::vector<StickerOffset> offsets;

    void OnCreated() override { renderer = Object().Get<engine::MeshRenderer>(); }
    void TryActivate(int stickerId) override;

    BOOST_DESCRIBE_CLASS(StickerKitZY, (StickerKit), (offsets), (), ())

private:
    engine::Ref<engine::MeshRenderer> renderer;
};

/// The objects of a model that are named "Stickers_" and one id.
class StickerKitZR {
public:
    static constexpr std::string_view STICKERS_PATTERN = "tickers_"; ///< the first letter may have either case

    int id = 0;
    std::vector<engine::Ref<engine::SceneObject>> transforms;

    static std::vector<StickerKitZR> ParseList(engine::SceneObject& rootTransform);
    static void AddSticker(std::vector<StickerKitZR>& list, int id, engine::SceneObject& sticker);
    void TryActivate(int stickerId) const;
};

} // namespace game
