/*
 * Holds what both replays share: the scene they work on, the easing, the growing and shrinking of
 * the row, and the counting of its score. Setup has to run first, since the other steps use the
 * area, page, row and delta that it stores. A loop here is a routine that advances by one frame at
 * each yield.
 */
#include "game/community/scores/animation/ScoresAnimation.h"

#include <numbers>

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/scores/ScoresItem.h"
#include "game/community/scores/ScoresPage.h"
#include "game/core/scene/TransformExtensions.h"

namespace game::Brimvale::Scores::Animation {

using namespace engine;

// The duration must not be zero. The loops that call this don't run in that case, because time <
// duration fails at once.
float SmoothPart(float time, float duration) { return SmoothStep(0, 1, time / duration); }

int CountedTo(int from, int to, float part) { return Truncate(from + (static_cast<double>(to) - from) * part); }

ScoresAnimation::InitTransform ScoresAnimation::InitTransform::Of(const ScoresItem& row) {
    const SceneObject& object = row.Object();
    return {object.LocalPosition(), object.LocalScale(), object.LocalAngles().z, row.ScrollPosition()};
}

bool ScoresAnimation::Setup(Ui2dScrollArea& area, ScoresPage& page, const LeaderboardDelta& climb, ScoresItem& row) {
    constexpr int ABOVE_OTHER_ROWS = 10;
    scrollableArea = &area;
    scoresPage = &page;
    delta = climb;
    scoresItemToMove = &row;
    if (row.deltaParent) row.deltaParent->SetActive(true);
    if (row.lblDelta) row.lblDelta->SetText(fmt::format("+{}", delta.PlaceDelta()));
    // Lower than the 20 by which the window raises its context menus, so that these still open
    // above the climbing row.
    TransformExtensions::AddToSortingOrderRecursively(&row.Object(), ABOVE_OTHER_ROWS, true, true, false);
    return true;
}

void ScoresAnimation::ShowScore(float part) {
    // Rows of a kind that has no score are passed over.
    if (auto* row = dynamic_cast<ICanHazScore*>(scoresItemToMove.Get()))
        row->SetScore(CountedTo(delta.oldLeaderboardItem.score, delta.newLeaderboardItem.score, part));
}

Routine ScoresAnimation::ScaleUp(float duration) {
    const float start = scrollableArea->ContentLength();
    // Room for the added height: a content of 1000 with rows of 100 and a multiplier of 1.2 grows
    // to 1020.
    const float stop = start + scoresPage->ItemHeight() * (scaleMultiplier - 1);
    InitTransform grown = InitTransform::Of(*scoresItemToMove);
    grown.scale *= Vector3(scaleMultiplier, scaleMultiplier, 1);
    const RoutineHandle growing = Start(CoTweenTransformTo(&scoresItemToMove->Object(), duration, grown));
    for (float time = 0; time < duration; time += Time::Delta()) {
        scrollableArea->SetContentLength(std::trunc(Lerp(start, stop, SmoothPart(time, duration))));
        scrollableArea->SetValue(scoresItemToMove->ScrollPosition());
        co_yield NextFrame;
    }
    co_yield Until(growing); // its clock falls behind in long frames, and it would hold the row in its place
}

Routine ScoresAnimation::ScaleDown(float duration) {
    // Read when ScaleDown is called, since this is a plain function that hands on the tween's
    // routine. The row must have its full size and final position by then, for the tween holds it
    // there.
    InitTransform shrunk = InitTransform::Of(*scoresItemToMove);
    shrunk.scale /= Vector3(scaleMultiplier, scaleMultiplier, 1);
    return CoTweenTransformTo(&scoresItemToMove->Object(), duration, shrunk);
}

// The target comes by value, because the routine outlives the local variable of its caller.
Routine ScoresAnimation::CoTweenTransformTo(Ref<SceneObject> object, float time, InitTransform target) {
    const Vector3 position = object->LocalPosition();
    const Vector3 scale = object->LocalScale();
    const Vector3 angles = object->LocalAngles();
    for (float passed = 0;; passed += Time::KitDelta()) {
        // Fast at first and slow at the end: half the time gives about 0.71 of the way. A time of
        // 0 goes straight to 1 without the division.
        const float part = passed < time ? std::sin(passed / time * std::numbers::pi_v<float> / 2) : 1;
        object->SetLocalPosition(glm::mix(position, target.pos, part));
        object->SetLocalScale(glm::mix(scale, target.scale, part));
        object->SetLocalAngles({angles.x, angles.y, Lerp(angles.z, target.angle, part)});
        if (passed >= time) co_return;
        co_yield NextFrame;
    }
}

} // namespace game::Brimvale::Scores::Animation
