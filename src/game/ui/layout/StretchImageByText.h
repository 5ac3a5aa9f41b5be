#pragma once
#include "engine/core/Component.h"
#include "engine/math/Bounds.h"

namespace engine {
class BoxCollider;
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Keeps the frame around a label as large as its text. The frame is the child "sprFrame".
class StretchImageByText : public engine::Component {
public:
    // Units of the frame.
    float addToTextLength = 15;
    float addToTextHeight = 15;
    bool dontStretchHeight = false;
    engine::Ref<engine::BoxCollider> boxCollider; ///< grows with the frame

    void StretchImage();

    void OnCreated() override;
    void OnStarted() override { StretchImage(); }
    void OnEnabled() override { StretchImage(); }

    BOOST_DESCRIBE_CLASS(StretchImageByText, (engine::Component),
                         (addToTextLength, addToTextHeight, dontStretchHeight, boxCollider), (), ())

private:
    void StretchCollider();

    engine::Ref<engine::Ui2dTextMesh> textMesh;
    engine::Ref<engine::Ui2dSlicedSprite> frame;
    engine::Vector2 frameInitialSize{};
    engine::Vector3 colliderCenter{}; ///< as authored
    engine::Vector3 colliderSize{};
};

} // namespace game
