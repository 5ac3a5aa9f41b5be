/*
 * Collects log lines and shows them in a panel; Log and Clear only change the list, and the next
 * frame with a visible label redraws it.
 */
#include "game/tools/dev/DebugPanel.h"

#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/DT.h"

namespace game {

using namespace engine;

void DebugPanel::OnCreated() {
    if (ClaimInstance() && wrapper) wrapper->SetActive(*DT::useDebugPanelForLogging);
}

void DebugPanel::Log(const std::string& message) {
    if (!HasInstance()) return engine::Log::Error("Instance = NULL. Cant Log to DebugPanel!");
    instance->listLog.push_back(message);
    instance->isChanged = true;
}

void DebugPanel::Clear() {
    listLog.clear();
    isChanged = true;
}

void DebugPanel::Toggle() {
    if (wrapper) wrapper->SetActive(!wrapper->IsSwitchedOn());
}

void DebugPanel::OnFrame() {
    // While the label is hidden the mark stays set, so one redraw catches up once it shows.
    if (!isChanged || !lines || !lines->Object().IsActive()) return;
    isChanged = false;
    lines->SetText(fmt::format("{}", fmt::join(listLog, "\n")));
    // Measured after SetText, so the scroll length fits the new text.
    if (scrollArea) scrollArea->SetContentLength(lines->LocalBounds().Size().y);
}

} // namespace game
