/*
 * Builds and lays out one leaderboard as a column of rows under a scroll area. Create picks the
 * page type, template and menu, then calls Init; AddRow enters rows by id, and Reposition sets
 * their final places and finds the player's own. Reposition only asks for the scroll to that row,
 * and OnFrame carries it out.
 */
#include "game/community/scores/ScoresPage.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItemClan.h"
#include "game/community/scores/ScoresItemPlayer.h"
#include "game/community/scores/ScoresMenuBehaviour.h"
#include "game/community/scores/ScoresPageClans.h"
#include "game/community/scores/ScoresPagePlayers.h"
#include "game/core/scene/TransformExtensions.h"

namespace game {

using namespace engine;

namespace {

float HeightOf(const SceneObject& row) {
    const auto* layout = row.Get<Ui2dLayout>();
    return layout ? layout->upperRight.y - layout->lowerLeft.y : 0;
}

float SpaceBetweenItems() { return ScoresController::Instance()->spaceBetweenItems; }

} // namespace

ScoresPage& ScoresPage::Create(const std::string& boardKey, Ui2dScrollArea& area, bool isOfClans,
                               ScoresMenuBehaviour& playerMenu, ScoresMenuBehaviour& clanMenu) {
    const ScoresController& box = *ScoresController::Instance();
    SceneObject& object = App::Current().Create("Content_" + boardKey, &area.Object());
    object.SetLayer(area.Object().Layer());
    ScoresPage* page = nullptr;
    if (isOfClans) {
        page = &object.Add<ScoresPageClans>();
        page->scoresItemTemplate = box.clanItemTemplate.Get();
    } else {
        page = &object.Add<ScoresPagePlayers>();
        page->scoresItemTemplate = box.playerItemTemplate.Get();
    }
    page->scrollArea = &area;
    page->scoresMenuBehaviour = isOfClans ? &clanMenu : &playerMenu;
    page->Init();
    return *page;
}

void ScoresPage::Init() {
    itemHeight = HeightOf(scoresItemTemplate->Object());
    Clear();
}

void ScoresPage::OnStarted() {
    if (!scrollArea->backgroundItem) return;
    scrollArea->backgroundItem->OnDown.Add(On<&ScoresPage::OnScrollDown>(this));
    scrollArea->backgroundItem->OnRelease.Add(On<&ScoresPage::OnScrollRelease>(this));
}

void ScoresPage::OnFrame() {
    if (std::exchange(scrollToHighlightedItem, false) && highlightedItem)
        scrollArea->SetValue(highlightedItem->ScrollPosition());
}

// A page destroyed while a finger holds it may get no release, which would leave the shared flag
// set.
void ScoresPage::OnDestroyed() { *IsScrolling = false; }

ScoresItem* ScoresPage::HighlightedItem() const { return highlightedItem.Get(); }

ScoresItem* ScoresPage::ScoresItemTemplate() const { return scoresItemTemplate.Get(); }

void ScoresPage::Clear() {
    pageItems.clear();
    highlightedItem = nullptr;
    TransformExtensions::DestroyChildren(Object());
}

// Rows go down from 0 in negative y: with a height of 60 and a gap of 10, row 3 starts at -210.
float ScoresPage::TopOfRow(std::size_t index) const {
    return -static_cast<float>(index) * (itemHeight + SpaceBetweenItems());
}

ScoresItem& ScoresPage::AddRow(int id) {
    ScoresItem& row = Content::Instantiate(*scoresItemTemplate, &Object());
    row.Object().SetLocalPosition({0, TopOfRow(pageItems.size()), 0});
    // A repeated id replaces the earlier row, whose object is destroyed; for a new id the
    // exchanged value is null.
    if (const Ref<ScoresItem> earlier = std::exchange(pageItems[id], &row)) Destroy(earlier->Object());
    return row;
}

ScoresItem* ScoresPage::Reposition() {
    // The last gap is taken off again: three rows of 60 with gaps of 10 give 210 - 10 = 200.
    contentLength = -TopOfRow(pageItems.size()) - SpaceBetweenItems();
    const float view = scrollArea->VisibleLength();
    for (std::size_t i = 0; i < pageItems.size(); ++i) {
        ScoresItem& row = *pageItems.entry_at(i).second;
        row.Object().SetLocalPosition({0, TopOfRow(i), 0});
        // Place 0 counts as none given, and the row is numbered by its position, from 1.
        if (row.Place() == 0) row.SetPlace(static_cast<int>(i) + 1);
        // The distance to scroll so that the row's middle meets the middle of the view. With the
        // 200 above and a view of 100, row 1 gives -20 + 70 = 50, and 50 / 100 = 0.5. Content that
        // fits the view gets 0.
        const float centred = (itemHeight - view) * 0.5f - TopOfRow(i);
        row.SetScrollPosition(contentLength > view ? centred / (contentLength - view) : 0);
        if (row.IsHighlightedItem()) {
            highlightedItem = &row;
            scrollToHighlightedItem = true;
        }
    }
    return HighlightedItem();
}

// The object is not entered in pageItems, so it gets no place and Reposition does not move it.
void ScoresPage::AppendBelowRows(SceneObject& object) {
    object.SetLocalPosition({0, TopOfRow(pageItems.size()), 0});
    contentLength += HeightOf(object) + SpaceBetweenItems();
}

} // namespace game
