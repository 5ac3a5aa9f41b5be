/*
 * Holds what the rows of the score boards have in common: passing on clicks, reaching their layout
 * parts, and formatting score and place with their colours.
 */
#include "game/community/scores/ScoresItem.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

void ScoresItem::OnCreated() {
    // A row whose object has no Ui2dItem simply takes no clicks.
    if (Ui2dItem* item = UiItem()) item->OnClick.Add(On<&ScoresItem::ClickUIItemHandler>(this));
}

// Kept within 0 to 1, so 1.2 becomes 1.
float ScoresItem::ScrollPosition() const { return Clamp01(scrollPosition); }

Ui2dItem* ScoresItem::UiItem() const { return Object().Get<Ui2dItem>(); }

Ui2dLayout* ScoresItem::Layout() const { return Object().Get<Ui2dLayout>(); }

void ScoredItem::SetScore(std::optional<int> newScore) {
    score = newScore;
    // Without a score the label keeps its present text.
    if (score) scoreLabel->SetText(MiscTools::GetCultureSpecificFormatOfNumber(*score));
}

std::string ScoredItem::ColoredPlace() const {
    // The colour code comes first so that it applies to the number after it.
    return HelpTools::ToUi2dColorFormatString(colorNamePlace, "^C") +
           MiscTools::GetCultureSpecificFormatOfNumber(Place());
}

std::string ScoredItem::NameColor() const { return HelpTools::ToUi2dColorFormatString(colorName, "^C"); }

} // namespace game
