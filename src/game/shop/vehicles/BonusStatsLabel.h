#pragma once
#include <string>
#include "engine/core/Component.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// A label of gains that knows the height of one of its lines.
class BonusStatsLabel : public engine::Component {
public:
    void SetText(const std::string& text);
    float GetStringHeight() const { return textLineInterval; }

    engine::Ref<engine::Ui2dTextMesh> lblBonusStats;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(BonusStatsLabel, (engine::Component), (lblBonusStats), (), ())

private:
    void Measure();

    float textLineInterval = 0;
};

} // namespace game
