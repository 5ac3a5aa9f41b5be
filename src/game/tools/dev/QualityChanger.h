#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colors.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// A panel that switches the engine's quality level and the fog, past `QualityManager`.
class QualityChanger : public engine::Component {
public:
    int minQualityLevel = 0;
    int maxQualityLevel = 3;
    engine::Ref<engine::Ui2dTextMesh> currentQualityLevelText = engine::needed;
    engine::Ref<engine::Ui2dSprite> fogButtoon = engine::needed;
    engine::Color fogButtoonOnColor = engine::Colors::GREEN;
    engine::Color fogButtoonOffColor = engine::Colors::GRAY;

    void UpQualityValue() { ShiftCualityLevel(1); }
    void DownQualityValue() { ShiftCualityLevel(-1); }
    void ChangeFogEnableState();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(QualityChanger, (engine::Component),
                         (minQualityLevel, maxQualityLevel, currentQualityLevelText, fogButtoon, fogButtoonOnColor,
                          fogButtoonOffColor, UpQualityValue, DownQualityValue, ChangeFogEnableState),
                         (), ())

private:
    void ShiftCualityLevel(int shiftValue);
    void RedrawUI();

    bool isFogEnable = false;
};

/// The name of a quality level, as an asset.
struct QualityName {
    std::string qualityName; ///< not read

    BOOST_DESCRIBE_CLASS(QualityName, (), (qualityName), (), ())
};

} // namespace game
