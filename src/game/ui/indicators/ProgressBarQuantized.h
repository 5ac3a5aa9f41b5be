#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace engine {
class Ui2dTiledSprite;
} // namespace engine

namespace game {

/// A bar of whole cells, drawn by its children "Filled" and "Empty". Without them it hides.
class ProgressBarQuantized : public engine::Component {
public:
    int position = 0; ///< filled cells
    int size = 1;
    engine::Ref<engine::SceneObject> center; ///< kept in the middle of the bar

    int Position() const { return position; }
    int Size() const { return size; }
    void SetPosition(int cells);
    void SetSize(int cells);
    const engine::Ref<engine::Ui2dTiledSprite>& EmptyPart() const { return emptyPart; }
    void SetEmptyPart(engine::Ref<engine::Ui2dTiledSprite> part) { emptyPart = std::move(part); }

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ProgressBarQuantized, (engine::Component), (position, size, center), (), ())

private:
    void Repaint();

    engine::Ref<engine::Ui2dTiledSprite> filledPart;
    engine::Ref<engine::Ui2dTiledSprite> emptyPart;
    engine::Vector2 filledCell{};
    engine::Vector2 emptyCell{};
    engine::Vector3 startPos{};
};

} // namespace game
