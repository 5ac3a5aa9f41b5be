/*
 * Runs the one splash screen, which survives scene changes and is steered through static calls
 * that do nothing, or log an error, when there is no instance. Creation claims the instance and
 * loads a waiting indicator if none was assigned. A message may hide the wrapper for a while, and
 * isWanted remembers what to restore afterwards. Each frame, the download figures, which are
 * public fields, are turned into a bar and a text.
 */
#include "game/boot/BrimvaleSplashScreen.h"

#include "engine/content/Content.h"
#include "engine/content/Resources.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/text/FormatText.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/boot/AdviceManager.h"
#include "game/core/HelpTools.h"
#include "game/data/options/GameFacts.h"
#include "game/localization/Localizer.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

using namespace engine;

void BrimvaleSplashScreen::OnCreated() {
    // A copy that fails to claim the instance stops here, before it is kept across scenes or loads
    // a second indicator.
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object());
    Object().SetLocalPosition(Vector3(0));
    if (downloadBundlesProgressBar) downloadBundlesProgressBar->Object().SetActive(!IsBundlesLoaded);
    if (downloadBundlesProgressText) downloadBundlesProgressText->SetText("");
    // Static, and so dependent on the claim above.
    SetLabelsVisibility(false);
    if (WaitingIndicator) return;
    const std::string path =
        fmt::format("{}/Other/WaitingIndicator{}", NameOf(GameFacts::CurInterface()), GameFacts::InterfaceShortName());
    // If nothing is found, the indicator stays unset and SetActiveWaitingIndicator logs an error
    // instead of showing it.
    if (const auto original = Resources::Load<WaitingIndicatorBase>(path)) {
        WaitingIndicator = &Content::Instantiate(*original, waitingIndicatorParent.Get());
        WaitingIndicator->Object().SetLocalPosition(Vector3(0));
    }
}

void BrimvaleSplashScreen::OnDestroyed() { ReleaseInstance(); }

Camera* BrimvaleSplashScreen::GuiCamera() const { return Object().Get<Camera>(); }

void BrimvaleSplashScreen::SetActive(bool shown, bool showLabels) {
    if (!*instance) {
        Log::Error("SplashScreen.Instance == null!");
        return;
    }
    // Stored before the early return and apart from the wrapper's own state, so a screen switched
    // off during a message stays off when EndMessage restores it.
    instance->isWanted = shown;
    if (shown && IsShowed()) return;
    instance->wrapper->SetActive(shown);
    SetLabelsVisibility(showLabels);
}

bool BrimvaleSplashScreen::IsShowed() { return *instance && instance->wrapper->IsActive(); }

void BrimvaleSplashScreen::MakeRoomForMessage(bool hasButtons) {
    constexpr float BELOW_THE_TEXT = -85;
    if (!*instance) return;
    instance->wrapper->SetActive(false);
    SceneObject& indicator = *instance->waitingIndicatorParent;
    // Only the indicator's height changes here; its depth is kept, and EndMessage puts it back to
    // zero height.
    indicator.SetActive(!hasButtons);
    indicator.SetLocalPosition({0, BELOW_THE_TEXT, indicator.LocalPosition().z});
}

void BrimvaleSplashScreen::EndMessage() {
    if (!*instance) return;
    instance->wrapper->SetActive(instance->isWanted);
    SceneObject& indicator = *instance->waitingIndicatorParent;
    indicator.SetActive(true);
    indicator.SetLocalPosition({0, 0, indicator.LocalPosition().z});
}

void BrimvaleSplashScreen::SetActiveWaitingIndicator(bool shown, SceneObject* parent, std::optional<Vector3> position) {
    if (!*instance) {
        Log::Error("SetActiveWaitingIndicator(). Instance == null!!!");
    } else if (!instance->WaitingIndicator) {
        Log::Error("SetActiveWaitingIndicator(). Instance.waitingIndicator == null!!!");
    } else if (shown) {
        instance->WaitingIndicator->Show(parent, position);
    } else {
        instance->WaitingIndicator->Hide();
    }
}

void BrimvaleSplashScreen::SetLabelsVisibility(bool shown) {
    if (!*instance) return;
    const Ref<ProgressBar>& bar = instance->downloadBundlesProgressBar;
    // The labels give way to an active download bar. Each call that does show them draws a new
    // piece of advice.
    const bool areShown = shown && !(bar && bar->Object().IsActive());
    instance->lblLoading->SetText(areShown ? Localizer::GetText("lblDownloading") : "");
    instance->lblSplashAdvice->SetText(areShown ? AdviceManager::GetRandomAdvice() : "");
}

void BrimvaleSplashScreen::OnFrame() {
    if (!IsShowed() || !downloadBundlesProgressBar) return;
    SceneObject& bar = downloadBundlesProgressBar->Object();
    // A full size of zero means there is nothing to measure yet, so no bar is shown and no ratio
    // is taken.
    const bool isDownloading = !IsBundlesLoaded && LoadedBundlesFullSizeInBytes > 0;
    bar.SetActive(isDownloading);
    if (!isDownloading) {
        if (downloadBundlesProgressText) downloadBundlesProgressText->SetText("");
        return;
    }
    const float fraction = Ratio(LoadedBundlesDownloadedSizeInBytes, LoadedBundlesFullSizeInBytes);
    downloadBundlesProgressBar->SetPercentage(fraction);
    if (downloadBundlesProgressText) ShowProgress(fraction);
    // Has to come last: until IsBundlesLoaded is set, the bar is switched on again above in each
    // frame. The text stays, at 100%.
    if (Approximately(fraction, 1)) bar.SetActive(false);
}

void BrimvaleSplashScreen::ShowProgress(float fraction) {
    if (progressFormat.empty()) {
        // The placeholders are passed in as their own replacements, so they survive localization
        // for FormatText to fill. If the texts are not loaded at the first use, the plain format
        // is kept from then on.
        progressFormat = Localizer::Loaded()
                             ? Localizer::GetText("lblDownloadBundlesText", "{0}", "{1}", "{2}", "{3}", "{4}")
                             : "{0}{1}{2}% ({3}MiB / {4}MiB)";
    }
    // For 13107200 of 52428800 bytes this gives 25% (12.50MiB / 50.00MiB), with colour codes in
    // front. Rounding down keeps 99.9% at 99.
    downloadBundlesProgressText->SetText(FormatText(
        progressFormat, HelpTools::ToUi2dColorFormatString(downloadBundlesTextColor, "^C"),
        HelpTools::ToUi2dColorFormatString(downloadBundlesValueColor, "^C"), std::clamp(Floor(fraction * 100), 0, 100),
        fmt::format("{:.2f}", LoadedBundlesDownloadedSize()), fmt::format("{:.2f}", LoadedBundlesFullSize())));
}

} // namespace game
