/*
 * Runs one copy of the game frame by frame: the clocks advance, then services, components, timed
 * calls and waiting code get their turns in a fixed order, and destruction and scene changes wait
 * for the end of the frame. Entry points that run game code first make this App the thread's
 * current one, so that code can reach it through Current. Requests such as ChangeScene only store
 * what a later frame end carries out.
 */
#include "engine/core/App.h"

#include <stdexcept>

#include "engine/core/Lives.h"
#include "engine/core/Scheduler.h"
#include "engine/core/TimedCalls.h"

namespace engine {

namespace {
thread_local App* current = nullptr;
constexpr std::int64_t LONGEST_GAME_FRAME = Clocks::SECOND / 3;
} // namespace

// The clocks are declared before the three helpers, so they already exist when the timed calls and
// the scheduler take a reference to them.
App::App(AppOptions options)
    : options(std::move(options)),
      lives(std::make_unique<Lives>(*this)),
      timedCalls(std::make_unique<TimedCalls>(clocks)),
      scheduler(std::make_unique<Scheduler>(clocks)) {}

App::~App() {
    // Code that runs while things end may still ask for the current App.
    Scope scope(*this);
    lives->EndScene(true);
    scheduler->StopEverything();
    // Services go last and newest first. One that asks for another in its constructor is listed
    // after it, so it is destroyed while the other still exists.
    values.Clear();
    while (!services.empty()) services.pop_back();
}

App& App::Current() {
    if (!current) throw std::logic_error("no App is current on this thread");
    return *current;
}

App* App::CurrentOrNone() { return current; }

// Remembers the App it replaces, so scopes nest: a frame of one App run inside another's gives the
// outer one back at the end.
App::Scope::Scope(App& app) : previous(std::exchange(current, &app)) {}
App::Scope::~Scope() { current = previous; }

void App::Frame(double seconds) {
    Scope scope(*this);
    const std::int64_t length = Clocks::FromSeconds(seconds);
    // The limit equals the length, so game time is never cut here, unlike in RealFrame, where a
    // frame of half a second gives the game only a third.
    clocks.StartFrame(length, length);
    Steps();
}

void App::RealFrame(std::int64_t nanoseconds) {
    Scope scope(*this);
    clocks.StartFrame(nanoseconds, LONGEST_GAME_FRAME);
    Steps();
}

void App::Steps() {
    ForServices([](Service& service) { service.OnDeliver(); });
    ForServices([](Service& service) { service.OnInput(); });

    ForServices([](Service& service) { service.OnStepsBegin(); });
    clocks.isInPhysicsStep = true;
    // Runs zero, one or several times a frame. Starting due components in each round lets one made
    // in the first step get OnStarted before the second.
    while (clocks.TakePhysicsStep()) {
        lives->StartDue();
        lives->ForEach(Callbacks::PhysicsStep, [](Component& component) { component.OnPhysicsStep(); });
        ForServices([](Service& service) { service.OnPhysicsStep(); });
        scheduler->Resume(Scheduler::Phase::PhysicsStep);
    }
    clocks.isInPhysicsStep = false;
    ForServices([](Service& service) { service.OnStepsEnd(); });

    // Needed again for components made in the last physics step, or when no step ran at all.
    lives->StartDue();
    lives->ForEach(Callbacks::Frame, [](Component& component) { component.OnFrame(); });
    timedCalls->RunDue();
    scheduler->Resume(Scheduler::Phase::Frame);
    ForServices([](Service& service) { service.OnAnimate(); });
    lives->ForEach(Callbacks::LateFrame, [](Component& component) { component.OnLateFrame(); });
    ForServices([](Service& service) { service.OnDraw(); });
    ForServices([](Service& service) { service.OnFrameEnd(); });
    scheduler->Resume(Scheduler::Phase::EndOfFrame);

    lives->EndMarked();
    if (buildNextScene) {
        isChangingScene = true;
        lives->EndScene(false);
        ForServices([](Service& service) { service.OnSceneEnded(); });
        // Taken out before it is called, so a ChangeScene made inside build stays stored for the
        // end of the next frame. One made while the old scene ends replaces this build instead.
        const std::function<void()> build = std::exchange(buildNextScene, nullptr);
        isChangingScene = false;
        clocks.sceneStart = clocks.now;
        build();
    }
    lives->FreeMemory();
}

void App::RunFor(double seconds, double frameLength) {
    // Only whole frames run, so the end may be passed: 1 second in frames of 0.3 takes four
    // frames, 1.2 seconds. The frame length must be above zero, or the loop never ends.
    const std::int64_t end = clocks.real + Clocks::FromSeconds(seconds);
    while (clocks.real < end) Frame(frameLength);
}

bool App::RunUntil(const std::function<bool()>& condition, double limit, double frameLength) {
    Scope scope(*this);
    const std::int64_t end = clocks.real + Clocks::FromSeconds(limit);
    // Checked before the limit, so a condition met by the very last frame still counts.
    while (!condition()) {
        if (clocks.real >= end) return false;
        Frame(frameLength);
    }
    return true;
}

void App::Pause(double seconds) {
    SetPaused(true);
    clocks.Skip(Clocks::FromSeconds(seconds));
    SetPaused(false);
}

void App::SetPaused(bool paused) {
    Scope scope(*this);
    lives->ForEach(Callbacks::AppPaused, [&](Component& component) { component.OnAppPaused(paused); });
    ForServices([&](Service& service) { service.OnAppPaused(paused); });
}

void App::SetFocus(bool focused) {
    Scope scope(*this);
    lives->ForEach(Callbacks::AppFocus, [&](Component& component) { component.OnAppFocus(focused); });
    ForServices([&](Service& service) { service.OnAppFocus(focused); });
}

bool App::Quit() {
    Scope scope(*this);
    bool isCancelled = false;
    quitting.Raise(isCancelled);
    // After the first successful quit the event is still raised, but the notices aren't repeated
    // and a cancel no longer changes the answer.
    if (isCancelled || hasQuit) return hasQuit;
    // Set before the notices, so a Quit called from OnAppQuit returns without sending them again.
    hasQuit = true;
    lives->ForEach(Callbacks::AppQuit, [](Component& component) { component.OnAppQuit(); });
    ForServices([](Service& service) { service.OnAppQuit(); });
    return true;
}

SceneObject& App::Create(std::string name, SceneObject* parent) {
    return lives->Create(std::move(name), parent, false);
}
SceneObject& App::CreateAsleep(std::string name, SceneObject* parent) {
    return lives->Create(std::move(name), parent, true);
}
void App::Wake(SceneObject& top) { lives->Wake(top); }
SceneObject& App::CreateOutsideScene(std::string name) {
    SceneObject& top = lives->Create(std::move(name), nullptr, true);
    // Relies on Create having put the new root at the end of the list.
    lives->roots.pop_back();
    return top;
}

std::vector<SceneObject*> App::Roots() const {
    std::vector<SceneObject*> living;
    std::copy_if(lives->roots.begin(), lives->roots.end(), std::back_inserter(living),
                 [](const SceneObject* root) { return !root->IsMarked(); });
    return living;
}

namespace {
template <class Condition>
SceneObject* FindActive(const std::vector<SceneObject*>& objects, const Condition& condition) {
    // Depth first, a parent before its children. An inactive object hides its whole branch, even
    // children that match.
    for (SceneObject* object : objects) {
        if (!object->IsActive()) continue;
        if (condition(*object)) return object;
        if (SceneObject* found = FindActive(object->Children(), condition)) return found;
    }
    return nullptr;
}
} // namespace

SceneObject* App::Find(std::string_view name) const {
    return FindActive(Roots(), [&](const SceneObject& object) { return object.name == name; });
}

SceneObject* App::FindByTag(std::string_view tag) const {
    return FindActive(Roots(), [&](const SceneObject& object) { return object.tag == tag; });
}

std::vector<Ref<SceneObject>> App::TakeMovedObjects() {
    for (const Ref<SceneObject>& object : movedObjects) {
        // Clearing the flag lets the object be listed again at its next move; an object that is
        // gone by now is skipped.
        if (object) object->isListedAsMoved = false;
    }
    return std::exchange(movedObjects, {});
}

// The last call before the frame's end wins; an empty function withdraws the change.
void App::ChangeScene(std::function<void()> build) { buildNextScene = std::move(build); }

} // namespace engine
