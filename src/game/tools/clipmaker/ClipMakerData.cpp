/*
 * Loads the settings and the last prepared scene, and makes the objects whose classes the settings
 * name. What is loaded or made is kept per app in statics inside templates, so there is one slot
 * for each type. Class names are looked up in the type table of Content; one that cannot be
 * resolved ends in an error line.
 */
#include "game/tools/clipmaker/ClipMakerData.h"

#include "engine/content/Resources.h"
#include "engine/core/App.h"

namespace game {

using namespace engine;

namespace {

template <class T>
T& LoadedOnce(const char* resource) {
    static PerApp<std::optional<T>> kept;
    if (!*kept) {
        // A failed load fills the slot too, with a default T, so the resource is asked for only
        // once and callers get a valid reference.
        const auto asset = Resources::Load<T>(resource);
        *kept = asset ? *asset : T();
    }
    return **kept;
}

const ClassInfo* ClassNamed(const std::string& name) { return App::Current().Use<Content>().types.Find(name); }

/// The component of that class on an object of its own, which stays for the whole run.
template <class Contract>
Contract* MadeOnce(const std::string& className, const char* whenEmpty, const char* whenUnknown) {
    // One holder for each Contract, not for each class name: once it is filled, later calls no
    // longer depend on the name.
    static PerApp<Ref<SceneObject>> holder;
    if (!*holder && className.empty()) {
        Log::Write(LogLevel::Error, whenEmpty);
        return nullptr;
    }
    if (const ClassInfo* type = ClassNamed(className); !*holder && type && type->makeComponent) {
        *holder = &App::Current().CreateAsleep(className);
        // The object is created asleep and woken last, so the component is attached and set to
        // outlive the scene before it wakes.
        holder->Attach(type->makeComponent(), *type->callbacks);
        KeepAcrossScenes(**holder);
        App::Current().Wake(**holder);
    }
    // Also null when the class was made but does not implement Contract; the holder stays filled,
    // so no second object is made.
    Contract* made = *holder ? holder->template Get<Contract>() : nullptr;
    if (!made) Log::Write(LogLevel::Error, whenUnknown);
    return made;
}

} // namespace

ClipMakerSettings& ClipMakerData::Settings() { return LoadedOnce<ClipMakerSettings>("ClipMakerSettings"); }
ClipMakerTempData& ClipMakerData::LoadedTempData() { return LoadedOnce<ClipMakerTempData>("ClipMakerTempData"); }

const ClassInfo* ClipMakerData::GetTypeDefaultTask() {
    const std::string& name = Settings().TypeDefaultTask;
    const ClassInfo* type = ClassNamed(name);
    // Tested first, so that an empty name is reported as missing and not as wrong.
    if (name.empty()) {
        Log::Error("В настройках ClipMaker не указан тип задачи по умолчанию");
    } else if (!type) {
        Log::Error("В настройках ClipMaker не корректно задан тип задачи по умолчанию");
    }
    return type;
}

IClipMakerStarter* ClipMakerData::GetStarter() {
    return MadeOnce<IClipMakerStarter>(Settings().TypeStarter, "В настройках ClipMaker не указан тип стартера",
                                       "В настройках ClipMaker не корректно задан тип стартера");
}

IHidderUI* ClipMakerData::GetHidderUI() {
    return MadeOnce<IHidderUI>(Settings().TypeHidderUI,
                               "В настройках ClipMaker не указан тип для объекта скрывающего интерфейс",
                               "В настройках ClipMaker не корректно задан тип для объекта скрывающего интерфейс");
}

} // namespace game
