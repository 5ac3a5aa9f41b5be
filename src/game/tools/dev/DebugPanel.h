#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dScrollArea;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// The developers' on-screen log, with the buttons "Show/Hide" and "Clear".
class DebugPanel : public engine::Component, public Singleton<DebugPanel, SecondCopy::IsIgnored> {
public:
    /// A new last line; without a panel the text is dropped, with an error in the log.
    static void Log(const std::string& message);

    void Clear();
    void Toggle();

    engine::Ref<engine::SceneObject> wrapper; ///< the log is shown while it is active
    engine::Ref<engine::Ui2dScrollArea> scrollArea;
    engine::Ref<engine::Ui2dTextMesh> lines; ///< inside the scroll area
    std::vector<std::string> listLog;

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(DebugPanel, (engine::Component), (wrapper, scrollArea, lines, Clear, Toggle), (), ())

private:
    bool isChanged = false; ///< since the lines were last shown
};

} // namespace game
