/*
 * Walks one target through the points below it. A Play call forwards one step to the point at
 * indexPoint and advances when that point is complete; after the last one the pass ends, and a
 * looped path rewinds itself. Play does not test allowedPlay: the caller has to do that, as
 * SceneClip does. Changes to the look or the list of points go through UpdatePoints, which hands
 * out the settings and links the neighbours.
 */
#include "game/tools/clipmaker/PointsManager.h"

#include "engine/core/App.h"
#include "game/tools/clipmaker/PointActions.h"

namespace game {

using namespace engine;

void PointsManager::OnStarted() {
    playing = executedOnce = false;
    allowedPlay = PlayAtStart;
    UpdatePoints();
}

std::vector<PointActions*> PointsManager::Points() const { return Object().GetAllBelow<PointActions>(); }
const std::string& PointsManager::Name() const { return Object().name; }
int PointsManager::CountPoints() const { return static_cast<int>(Points().size()); }
bool PointsManager::Belongs(const PointActions* point) const { return std::ranges::count(Points(), point) > 0; }

Vector3 PointsManager::GetStartPoisiton() const {
    const auto* first = Object().GetBelow<PointActions>();
    return first ? first->Position() : Object().Position();
}

std::int16_t PointsManager::Play() {
    const std::vector<PointActions*> points = Points();
    if (points.empty()) return 100;
    // True only for the first step of a pass, so executors are handed out once, and points that
    // already have one keep theirs.
    if (!std::exchange(playing, true)) {
        for (PointActions* point : points) {
            if (!point->InstalledExecutor()) point->SetExecutor(*this);
        }
    }
    PointActions& point = *points[std::min(indexPoint, points.size() - 1)];
    point.Play();
    // The next point starts with the next call, not in this one.
    if (point.Complete() && &point != points.back()) {
        ++indexPoint;
    } else if (point.Complete()) {
        playing = false;
        executedOnce = true;
        // The rewind also sets allowedPlay back to PlayAtStart, so a looped path that does not
        // play at start must be released again before each further pass.
        if (LoopPlay) StartFromBeginning();
    }
    return PercentPlay();
}

void PointsManager::StartFromBeginning() {
    for (PointActions* point : Points()) point->StartFromBeginning();
    indexPoint = 0;
    allowedPlay = PlayAtStart;
}

std::int16_t PointsManager::PercentPlay() const { return AveragePercent(Points(), &PointActions::PercentPlay); }

bool PointsManager::Complete() const {
    const auto isDone = [](const PointActions* point) { return point->InstalledExecutor() && point->Complete(); };
    // executedOnce outlives the rewind of a loop, which clears the points' own flags. Without it,
    // a path needs a Target to count as complete.
    return executedOnce || (Target && std::ranges::all_of(Points(), isDone));
}

PointActions& PointsManager::AddPoint(const Vector3& position) {
    auto& point = HomeApp().Create("Точка").Add<PointActions>();
    point.Object().SetPosition(position);
    AddPoint(&point);
    return point;
}

void PointsManager::AddPoint(PointActions* point) {
    if (!point) return Log::Error("Передана не существющая точка");
    // Must come before UpdatePoints, since SetSettings refuses a point that is not yet below this
    // path.
    point->SetParent(&Object());
    UpdatePoints();
}

void PointsManager::UpdatePoints() {
    PointActions* previous = nullptr;
    for (PointActions* point : Points()) {
        point->SetSettings(*this);
        point->PrevPoint = previous;
        if (previous) previous->NextPoint = point;
        previous = point;
    }
}

void PointsManager::SetHidden(bool value) {
    hidden = value;
    for (PointActions* point : Points()) point->SetHidden(value);
}

void PointsManager::SetSizeGizmos(float value) {
    sizeGizmos = value;
    UpdatePoints();
}

void PointsManager::SetColorSphere(const Color& value) {
    colorSphere = value;
    UpdatePoints();
}

void PointsManager::SetColorLine(const Color& value) {
    colorLine = value;
    UpdatePoints();
}

} // namespace game
