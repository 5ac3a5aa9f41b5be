#pragma once
#include <string>

// For the tools that write the assets of `ClipMakerData`; no class of the running game implements them.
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

} // namespace game
