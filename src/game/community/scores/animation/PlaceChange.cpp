/*
 * Replays a climb on a page that already shows the new order. Setup first turns the page back: it
 * records the transform of every slot, takes the player's row down to where it came from and
 * closes the gap with the rows it had passed. Show lets the row grow and slide up again, while
 * contacts with its collider push the others back down. pageItemsList keeps the starting order
 * throughout, and reachedSlot tells how far the passing has come, so a row is pushed just once.
 */
#include "game/community/scores/animation/PlaceChange.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Collider.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/scores/ScoresItem.h"
#include "game/community/scores/ScoresPage.h"

namespace game::Brimvale::Scores::Animation {

using namespace engine;

bool PlaceChange::Setup(Ui2dScrollArea& area, ScoresPage& page, const LeaderboardDelta& climb, ScoresItem& row) {
    ScoresAnimation::Setup(area, page, climb, row);
    // Asked once of the template, because the loop below and Show use the handlers of the rows
    // without a check.
    if (!page.ScoresItemTemplate()->collisionHandler) {
        Log::Error("PlaceChange.Setup: the template of the rows has no ScoresItemCollision");
        return false;
    }
    pageItemsList.clear();
    initTransforms.clear();
    for (const auto& [id, each] : page.PageItems()) {
        // The row has to be one of the page's items: that gives the new slot, and keeps the list
        // from being empty where its last index is taken.
        if (each == &row) scoresItemToMovePosition = pageItemsList.size();
        each->collisionHandler->Object().SetActive(true);
        pageItemsList.push_back(each);
        initTransforms.push_back(InitTransform::Of(*each));
    }
    const auto climbed = static_cast<std::size_t>(delta.PlaceDelta());
    // With the new slot 1 and a climb of 2 the row starts from slot 3. A climb longer than the
    // page starts from the last slot.
    reachedSlot = std::min(scoresItemToMovePosition + climbed, pageItemsList.size() - 1);
    MoveScoreItem(scoresItemToMovePosition, reachedSlot);
    row.SetPlace(delta.oldLeaderboardItem.place);
    ShowScore(0);
    area.SetValue(row.ScrollPosition());
    return true;
}

void PlaceChange::MoveScoreItem(std::size_t oldIndex, std::size_t newIndex) {
    for (std::size_t i = oldIndex; i < newIndex; ++i) {
        std::swap(pageItemsList[i], pageItemsList[i + 1]);
        // With the row in slot 1 at place 2, the neighbour from slot 2 moves to slot 1 and its
        // place goes from 3 to 2.
        pageItemsList[i]->SetPlace(pageItemsList[i]->Place() - 1);
        pageItemsList[i]->Object().SetLocalPosition(initTransforms[i].pos);
    }
    pageItemsList[newIndex]->Object().SetLocalPosition(initTransforms[newIndex].pos);
    pageItemsList[newIndex]->SetScrollPosition(initTransforms[newIndex].scrollPosition);
}

Routine PlaceChange::Show() {
    isAnimating = true;
    const RoutineHandle growing = Start(ScaleUp(scaleUpDuration));
    co_yield Until(growing);
    const Ref<SceneObject> trigger = &scoresItemToMove->collisionHandler->Object();
    trigger->SetLocalScale(trigger->LocalScale() / scaleMultiplier); // keeps its size in the grown row

    // Added after the growth, so that contacts made while the row swells push nothing.
    scoresItemToMove->collisionHandler->ContactEnterEvent.Add(On<&PlaceChange::OnPassBy>(this));
    const RoutineHandle climbing = Start(ChangePlace(placeChangeAnimationDuration));
    co_yield Until(climbing);
    // Passes whatever rows the contacts haven't reported, so that the order is complete before the
    // row shrinks.
    PassRowsUpTo(scoresItemToMovePosition);

    const RoutineHandle shrinking = Start(ScaleDown(scaleDownDuration));
    co_yield Until(shrinking);
    scoresItemToMove->SetPlace(delta.newLeaderboardItem.place);
    trigger->SetActive(false);
    isAnimating = false;
}

Routine PlaceChange::ChangePlace(float duration) {
    const InitTransform from = InitTransform::Of(*scoresItemToMove);
    const InitTransform to = initTransforms[scoresItemToMovePosition];
    for (float time = 0; time < duration; time += Time::Delta()) {
        const float part = SmoothPart(time, duration);
        scoresItemToMove->Object().SetLocalPosition(glm::mix(from.pos, to.pos, part));
        scrollableArea->SetValue(Lerp(from.scrollPosition, to.scrollPosition, part));
        ShowScore(part);
        co_yield NextFrame;
    }
    scoresItemToMove->Object().SetLocalPosition(to.pos);
    ShowScore(1);
}

void PlaceChange::OnPassBy(Collider& other) {
    const Ref<ScoresItem> touched = other.Object().GetAbove<ScoresItem>();
    const auto index = static_cast<std::size_t>(std::ranges::find(pageItemsList, touched) - pageItemsList.begin());
    // Rows above the new slot are left alone. A collider whose row isn't in the list gives the
    // list's size as index, which is above reachedSlot, so nothing is passed; the same goes for
    // rows already behind.
    if (index >= scoresItemToMovePosition) PassRowsUpTo(index);
}

void PlaceChange::PassRowsUpTo(std::size_t index) {
    constexpr float PUSH_DURATION = 0.3f;
    for (; reachedSlot > index; --reachedSlot) {
        ScoresItem& passed = *pageItemsList[reachedSlot - 1];
        Start(CoTweenTransformTo(&passed.Object(), PUSH_DURATION, initTransforms[reachedSlot]));
        // The climber takes the place before it is raised: a passed row at 4 gives him 4 and goes
        // to 5 itself.
        scoresItemToMove->SetPlace(passed.Place());
        passed.SetPlace(passed.Place() + 1);
    }
}

} // namespace game::Brimvale::Scores::Animation
