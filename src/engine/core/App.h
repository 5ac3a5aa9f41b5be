#pragma once
#include <functional>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/LogSinks.h"
#include "engine/core/PerApp.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Service.h"
#include "engine/core/Time.h"

namespace engine {

class Lives;
class Scheduler;
class TimedCalls;

/// Silent is the default: no window, sound card, network or files.
struct AppOptions {
    std::uint64_t seed = 1;    ///< of the random streams
    std::string dataFolder;    ///< writable device folder; empty: storage in memory only
    std::string contentFolder; ///< content read straight from its folder, as tests do
    std::string fontFolder = "/usr/share/fonts/truetype";
    bool hasDisplay = false;
    bool hasSound = false;
    bool hasNetwork = false; ///< otherwise a script answers all requests
    bool hasBundles = false; ///< of the content folder only "resources" is used; the rest comes in bundles
};

/// One running copy of the game: its scene objects, clocks, waiting code, services and all class-level state.
/// Several may live in one process; each is stepped by one thread at a time.
class App {
public:
    explicit App(AppOptions options = {});
    App(const App&) = delete;
    App& operator=(const App&) = delete;
    ~App();

    static App& Current();
    static App* CurrentOrNone();

    /// Makes an App the current one of this thread.
    class Scope {
    public:
        explicit Scope(App& app);
        Scope(const Scope&) = delete;
        Scope& operator=(const Scope&) = delete;
        ~Scope();

    private:
        App* previous;
    };

    /// One frame of this length, real and game time alike.
    void Frame(double seconds = Time::FIXED_DELTA);
    void RunFor(double seconds, double frameLength = Time::FIXED_DELTA);
    /// False when the limit, in seconds, came first.
    bool RunUntil(const std::function<bool()>& condition, double limit = 10, double frameLength = Time::FIXED_DELTA);
    /// The program's loop: limits the game time of one frame to a third of a second.
    void RealFrame(std::int64_t nanoseconds);

    /// The pause notice, real time without frames, the resume notice.
    void Pause(double seconds);
    void SetPaused(bool paused);
    void SetFocus(bool focused);
    /// Raises `quitting`, whose handlers may cancel it; then the quit notice. True when the App is to end.
    bool Quit();
    bool HasQuit() const { return hasQuit; }
    Event<bool& /*cancel*/> quitting;

    SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    /// Made without waking: objects, components and fields first, then `Wake`.
    SceneObject& CreateAsleep(std::string name, SceneObject* parent = nullptr);
    void Wake(SceneObject& top);
    /// Made without waking and no part of any scene: what templates are kept in. Ended by `DestroyNow`.
    SceneObject& CreateOutsideScene(std::string name);

    /// Root objects in order of creation, without those marked for destruction.
    std::vector<SceneObject*> Roots() const;
    SceneObject* Find(std::string_view name) const; ///< active ones only
    SceneObject* FindByTag(std::string_view tag) const;
    template <class T>
    T* FindOne(bool inactiveToo = false) const {
        for (SceneObject* root : Roots()) {
            if (!inactiveToo && !root->IsActive()) continue;
            if (T* found = root->GetBelow<T>(inactiveToo)) return found;
        }
        return nullptr;
    }
    template <class T>
    std::vector<T*> FindAll(bool inactiveToo = false) const {
        std::vector<T*> all;
        for (SceneObject* root : Roots()) {
            if (!inactiveToo && !root->IsActive()) continue;
            for (T* found : root->GetAllBelow<T>(inactiveToo)) all.push_back(found);
        }
        return all;
    }

    /// At the end of this frame every object that is not kept is destroyed, then `build` makes the new scene.
    void ChangeScene(std::function<void()> build);
    bool IsChangingScene() const { return isChangingScene; }

    /// The one service of this type, made at its first use.
    template <class T>
    T& Use() {
        for (const auto& [type, service] : services) {
            if (type == &typeid(T)) return static_cast<T&>(*service);
        }
        Scope scope(*this); // a service may ask for the current App while it is made
        services.emplace_back(&typeid(T), std::make_unique<T>());
        return static_cast<T&>(*services.back().second);
    }

    /// Objects with `reportsMoves` whose place in the world changed since the last call. Read their place before they
    /// move again, or the next change goes unnoticed.
    std::vector<Ref<SceneObject>> TakeMovedObjects();

    const AppOptions options;
    LogSinks log;
    Clocks clocks;

private:
    friend class Component;
    friend class PerAppValues;
    friend class SceneObject;
    friend class Transform;
    friend void Destroy(SceneObject&);
    friend void Destroy(Component&);
    friend void DestroyNow(SceneObject&);
    friend void DestroyNow(Component&);
    friend void KeepAcrossScenes(SceneObject&);
    friend class Lives;
    friend void RunTask(std::coroutine_handle<>, WaitingCode&, std::shared_ptr<CodeState>);

    void Steps();
    template <class Function>
    void ForServices(Function function) {
        for (std::size_t i = 0; i < services.size(); ++i) {
            try {
                function(*services[i].second);
            } catch (...) {
                LogCaught("service");
            }
        }
    }

    std::vector<Ref<SceneObject>> movedObjects;
    PerAppValues values;
    std::unique_ptr<Lives> lives;
    std::unique_ptr<TimedCalls> timedCalls;
    std::unique_ptr<Scheduler> scheduler;
    /// By the address of their type, which is one in a program that is linked statically; comparing names is slow.
    std::vector<std::pair<const std::type_info*, std::unique_ptr<Service>>> services;
    std::function<void()> buildNextScene;
    bool isChangingScene = false;
    bool hasQuit = false;
};

} // namespace engine
