#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace game {

/// Switches objects on and off by the one setting that fits the quality level.
class QualityCutter : public engine::Component {
public:
    struct QualityCutterSetting {
        int qualityLevel = 0;
        std::vector<engine::Ref<engine::SceneObject>> objectsToEnable;
        std::vector<engine::Ref<engine::SceneObject>> objectsToDisable;

        BOOST_DESCRIBE_CLASS(QualityCutterSetting, (), (qualityLevel, objectsToEnable, objectsToDisable), (), ())
    };

    /// The first one stands for the lowest level, whatever its own number.
    std::vector<QualityCutterSetting> settings;

    void OnCreated() override;
    void OnStarted() override { Refresh(); }

    BOOST_DESCRIBE_CLASS(QualityCutter, (engine::Component), (settings), (), ())

private:
    void Refresh();
    const QualityCutterSetting& SettingFor(int level) const;
};

} // namespace game
