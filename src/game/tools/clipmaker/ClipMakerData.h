#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/PerApp.h"

namespace engine {
struct ClassInfo;
} // namespace engine

namespace game {

/// Says when the scripted scenes begin.
class IClipMakerStarter {
public:
    virtual ~IClipMakerStarter() = default;

    engine::Event<> BeginPlay;
};

/// Hides the battle's interface for a recording.
class IHidderUI {
public:
    virtual ~IHidderUI() = default;
    virtual void HideUI() = 0;
};

/// How the maker of scripted scenes is set up: the resource "ClipMakerSettings".
struct ClipMakerSettings {
    std::string TypeStarter;
    std::string PathSceneMain;
    std::string TypeDefaultTask;
    std::string TypeHidderUI;
    int MaxCountBots = 50;                  ///< names made for bots
    std::vector<std::string> TypesBindings; ///< the first is the default kind

    BOOST_DESCRIBE_CLASS(ClipMakerSettings, (),
                         (TypeStarter, PathSceneMain, TypeDefaultTask, TypeHidderUI, MaxCountBots, TypesBindings), (),
                         ())
};

/// The scene that was prepared last: the resource "ClipMakerTempData".
struct ClipMakerTempData {
    std::string NameLastEditScene;       ///< not read
    std::string NameBundleLastEditScene; ///< clip mode loads its map from there
    bool ActiveClipMode = false;         ///< the whole game is a stage for scripted scenes

    BOOST_DESCRIBE_CLASS(ClipMakerTempData, (), (NameLastEditScene, NameBundleLastEditScene, ActiveClipMode), (), ())
};

/// The two assets of the maker of scripted scenes, read at their first use. Without them clip mode is off.
class ClipMakerData {
public:
    /// `TempData->ActiveClipMode`
    static constexpr struct {
        ClipMakerTempData* operator->() const { return &LoadedTempData(); }
    } TempData{};

    static const char* GetNameSceneClip() { return "scn_clip_make"; }
    static const std::string& GetPathSceneMain() { return Settings().PathSceneMain; }
    static std::vector<std::string>& GetTypesBindsSpawn() { return Settings().TypesBindings; }
    static int MaxCountBots() { return Settings().MaxCountBots; }

    // Made of the classes that the settings name, once; none, with an error line, when a name is empty or unknown.
    static const engine::ClassInfo* GetTypeDefaultTask();
    static IClipMakerStarter* GetStarter();
    static IHidderUI* GetHidderUI();

private:
    static ClipMakerSettings& Settings();
    static ClipMakerTempData& LoadedTempData();
};

} // namespace game
