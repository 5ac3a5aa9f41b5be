#pragma once
#include <map>

#include "engine/core/PerApp.h"
#include "engine/math/Rotations.h"
#include "game/weapons/shells/ShellPool.h"

namespace game {

/// Hands out shells and takes them back, so that none is made or destroyed for a shot. The caller activates the shell.
class ShellPoolManager {
public:
    /// Of a template that the caller holds: there is nothing to wait for.
    static Shell& GetShell(Shell& shellOrigin, const engine::Vector3& position, const engine::Quaternion& rotation);
    /// By its name in the bundle "shells". The first one waits for its template, and fails when there is none.
    static engine::Task<engine::Ref<Shell>> GetShell(const std::string& shellName);
    static engine::Task<engine::Ref<Shell>> GetShell(std::string shellName, engine::Vector3 position,
                                                     engine::Quaternion rotation);
    static void ReturnToPool(Shell& shell);

    static void PreloadShells(); ///< those that this product always needs
    static void ClearAllPools();
    static void ReloadAllPools();

private:
    static std::shared_ptr<ShellPool> PoolOf(const std::string& shellName);

    static inline engine::PerApp<std::map<std::string, std::shared_ptr<ShellPool>>> pools;
    static inline engine::PerApp<std::map<int, ShellPoolFromTemplate>> templatePools; ///< by the template's key
};

} // namespace game
