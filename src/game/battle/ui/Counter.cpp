/*
 * Runs a countdown in which Step does the work: it lowers the count, writes the label and, at 0,
 * ends the timer and raises OnStop.
 */
#include "game/battle/ui/Counter.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

using namespace engine;

void Counter::StartTimer(int count, bool showCounter) {
    CancelTimed();
    countAtStart = count;
    // One more than asked, since Step subtracts before it writes: 3 is stored as 4, and the label
    // shows 3, 2, 1, 0.
    currentCount = WrapAdd(count, 1);
    Every(0, 1, On<&Counter::Step>(this));
    isActive = true;
    Object().SetActive(showCounter);
}

void Counter::StopTimer() {
    CancelTimed();
    isActive = false;
}

void Counter::MoveToEnd() {
    if (!isActive) return;
    currentCount = 1;
    Step();
}

void Counter::Step() {
    currentCount = WrapAdd(currentCount, -1);
    if (auto* textMesh = Object().Get<Ui2dTextMesh>()) textMesh->SetText(std::to_string(currentCount));
    if (currentCount > 0) return;
    StopTimer(); // first, since a listener may start the next countdown
    OnStop.Raise();
}

} // namespace game
