#pragma once
#include "engine/core/Service.h"
#include "engine/storage/Folder.h"

namespace engine {

/// The two folders of the App on this device.
class Files : public Service {
public:
    /// Writable: what this player's device keeps. Without one in the options, a temporary folder that ends with the
    /// App.
    static Folder& Data();
    /// Read-only: what was installed with the game.
    static const Folder& BuiltIn();

    Files();
    ~Files() override;

private:
    bool isTemporary;
    Folder data;
    Folder builtIn;
};

} // namespace engine
