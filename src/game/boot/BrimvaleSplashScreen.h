#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Camera;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ProgressBar;
class WaitingIndicatorBase;

/// Covers start-up and every change of scene; carries the shared waiting indicator, the progress of the first download
/// and a line of advice.
class BrimvaleSplashScreen : public engine::Component, public Singleton<BrimvaleSplashScreen, SecondCopy::LosesObject> {
public:
    /// Showing it again leaves the labels as they are.
    static void SetActive(bool shown, bool showLabels = false);
    static void SetActiveWaitingIndicator(bool shown, engine::SceneObject* parent = nullptr,
                                          std::optional<engine::Vector3> position = {});
    static void SetLabelsVisibility(bool shown);
    static bool IsShowed();
    /// Steps aside for a message. The waiting indicator stands below its text, and is gone where the player is asked
    /// for an answer.
    static void MakeRoomForMessage(bool hasButtons);
    /// What the message has covered comes back, unless it was over meanwhile.
    static void EndMessage();
    engine::Camera* GuiCamera() const;

    bool IsBundlesLoaded = true;
    std::int64_t LoadedBundlesFullSizeInBytes = 0;
    std::int64_t LoadedBundlesDownloadedSizeInBytes = 0;
    // The same in mebibytes.
    float LoadedBundlesFullSize() const { return static_cast<float>(LoadedBundlesFullSizeInBytes) / (1 << 20); }
    float LoadedBundlesDownloadedSize() const {
        return static_cast<float>(LoadedBundlesDownloadedSizeInBytes) / (1 << 20);
    }

    engine::Ref<engine::SceneObject> wrapper = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblLoading = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblSplashAdvice = engine::needed;
    engine::Ref<engine::SceneObject> waitingIndicatorParent = engine::needed;
    engine::Ref<WaitingIndicatorBase> WaitingIndicator; ///< none: the product's own is loaded
    engine::Ref<ProgressBar> downloadBundlesProgressBar;
    engine::Ref<engine::Ui2dTextMesh> downloadBundlesProgressText;
    engine::Color downloadBundlesTextColor = engine::Colors::WHITE;
    engine::Color downloadBundlesValueColor = engine::Colors::WHITE;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BrimvaleSplashScreen, (engine::Component),
                         (wrapper, lblLoading, lblSplashAdvice, waitingIndicatorParent, WaitingIndicator,
                          downloadBundlesProgressBar, downloadBundlesProgressText, downloadBundlesTextColor,
                          downloadBundlesValueColor),
                         (), ())

private:
    void ShowProgress(float fraction);

    bool isWanted = true;       ///< also while a message is shown in its place
    std::string progressFormat; ///< fixed at its first use
};

} // namespace game
