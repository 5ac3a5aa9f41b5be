#pragma once
#include "engine/math/Colors.h"
#include "game/tools/clipmaker/Playable.h"

namespace game {

class PointActions;

/// The path of one member of the cast: the points below it, one after another.
class PointsManager : public Playable {
public:
    engine::Ref<engine::SceneObject> Target; ///< the spawner whose vehicle walks it
    bool PlayAtStart = true;                 ///< otherwise it waits until the end of some task releases it
    bool LoopPlay = false;
    std::string Description; ///< not read

    const std::string& Name() const;
    int CountPoints() const;
    bool Belongs(const PointActions* point) const;
    /// Of its first point, or else its own.
    glm::vec3 GetStartPoisiton() const;

    std::int16_t Play() override;
    std::int16_t PercentPlay() const override;
    /// A looped path stays complete after its first pass.
    bool Complete() const override;

    // --- For its author
    PointActions& AddPoint(const glm::vec3& position);
    void AddPoint(PointActions* point);
    void SetHidden(bool value) override;
    // The look of its points' markers; setting one hands all three on to the points.
    float SizeGizmos() const { return sizeGizmos; }
    const engine::Color& ColorSphere() const { return colorSphere; }
    const engine::Color& ColorLine() const { return colorLine; }
    void SetSizeGizmos(float value);
    void SetColorSphere(const engine::Color& value);
    void SetColorLine(const engine::Color& value);

    void OnStarted() override;

private:
    std::vector<PointActions*> Points() const;
    void StartFromBeginning();
    void UpdatePoints();

    float sizeGizmos = 0.5f;
    engine::Color colorSphere = engine::Colors::YELLOW;
    engine::Color colorLine = engine::Colors::CYAN;
    bool executedOnce = false;
    std::size_t indexPoint = 0;

    BOOST_DESCRIBE_CLASS(PointsManager, (Playable), (Target, PlayAtStart, LoopPlay, Description), (),
                         (sizeGizmos, colorSphere, colorLine))
};

} // namespace game
