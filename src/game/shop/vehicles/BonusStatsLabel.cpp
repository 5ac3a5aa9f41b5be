/*
 * Passes text to the label and measures the height of one line, at creation and again after a
 * language change.
 */
#include "game/shop/vehicles/BonusStatsLabel.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void BonusStatsLabel::OnCreated() {
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&BonusStatsLabel::Measure>(this));
    Measure();
}

void BonusStatsLabel::SetText(const std::string& text) {
    if (lblBonusStats) lblBonusStats->SetText(text);
}

void BonusStatsLabel::Measure() {
    // The first letter reaches above the capitals and the second below the baseline, so together
    // they span a full line.
    constexpr const char* TALL_AND_DEEP = "Йy";
    if (lblBonusStats) textLineInterval = lblBonusStats->EstimateBounds(TALL_AND_DEEP).Size().y + 5;
}

} // namespace game
