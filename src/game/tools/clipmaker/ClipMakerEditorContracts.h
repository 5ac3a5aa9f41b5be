/*
 * Declares the interfaces between editing tools and the scripted scenes, with no behaviour of its
 * own. The manager is itself an IPlay, so it can be allowed, stepped and asked for its progress as
 * a clip can. It finds a clip by number, but reports visibility and selection by name.
 */
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/value/Enum.h"
#include "game/tools/clipmaker/Playable.h"

// For the tools that edit scripted scenes and write the assets of `ClipMakerData`; no class of the running game
// implements them.
namespace game {

class IClipMakerTempData {
public:
    virtual ~IClipMakerTempData() = default;
    virtual void SaveData() = 0;
    virtual void LoadData() = 0;
};

class IClipMakerDataPath {
public:
    virtual ~IClipMakerDataPath() = default;
    virtual std::string GetPathClipMaker() const = 0;
};

// A declaration is enough here, since GetScene only returns a pointer.
class SceneClip;

// The numbers are spelled out, so moving a name does not change its value.
ENUM(StatusSelected, int, None = 0, NotSelected = 1, Selected = 2, Actual = 3, NotActual = 4)

class ISceneClip {
public:
    virtual ~ISceneClip() = default;
    virtual std::string Description() const = 0;
};

class ISelectable {
public:
    virtual ~ISelectable() = default;
    virtual StatusSelected GetStatusSelected() const = 0;
    virtual void SetStatusSelected(StatusSelected value) = 0;
};

class IClipManager : public IPlay {
public:
    virtual SceneClip* GetScene(int id) const = 0;
    virtual std::vector<std::string> GetSceneNames() const = 0;
    // Takes true to hide, although the name speaks of visibility; GetVisibilityScenes uses the
    // same sense.
    virtual void SetVisibilityScene(const std::string& name, bool hidden) = 0;
    virtual std::map<std::string, bool> GetVisibilityScenes() const = 0; ///< true: hidden
    virtual std::map<std::string, StatusSelected> GetSelectedScenes() const = 0;
};

} // namespace game
