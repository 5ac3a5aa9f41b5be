/*
 * Shells come from two sets of pools, one keyed by a number for templates the caller holds, the
 * other by name for templates loaded on demand. Both kinds come back through one method, which
 * finds the pool from what the shell itself carries.
 */
#include "game/weapons/shells/ShellPoolManager.h"

#include "game/core/DT.h"
#include "game/data/options/GameFacts.h"
#include "game/weapons/shells/Shell.h"

namespace game {

using namespace engine;

namespace {
constexpr std::pair<Interface, const char*> PRELOAD_SHELLS[] = {{Interface::Lumisk, "Shell_1"}};
} // namespace

Shell& ShellPoolManager::GetShell(Shell& shellOrigin, const Vector3& position, const Quaternion& rotation) {
    const int key = shellOrigin.GetUniqueKey();
    Shell& shell = templatePools->try_emplace(key, shellOrigin, shellOrigin.Object().name).first->second.FromPool();
    // The shell takes its template's key, by which ReturnToPool later finds this same pool.
    shell.SetKey(key);
    shell.SetPositionAndRotation(position, rotation);
    return shell;
}

Task<Ref<Shell>> ShellPoolManager::GetShell(const std::string& shellName) { return PoolOf(shellName)->FromPool(); }

// Name, position and rotation are taken by value because the task suspends while the template
// loads, when the caller's own variables may be gone.
Task<Ref<Shell>> ShellPoolManager::GetShell(std::string shellName, Vector3 position, Quaternion rotation) {
    const auto shell = StartTask(GetShell(shellName));
    co_yield Until(shell);
    shell.Result()->SetPositionAndRotation(position, rotation);
    co_return shell.Result();
}

std::shared_ptr<ShellPool> ShellPoolManager::PoolOf(const std::string& shellName) {
    std::shared_ptr<ShellPool>& pool = pools[shellName];
    if (!pool) pool = std::make_shared<ShellPool>(shellName);
    return pool;
}

void ShellPoolManager::ReturnToPool(Shell& shell) {
    // The key is tried first; a shell from a named pool has no template pool under its key and is
    // found by shellName.
    if (const auto pool = templatePools->find(shell.GetUniqueKey()); pool != templatePools->end()) {
        pool->second.Return(shell);
    } else if (const auto named = pools->find(shell.shellName); named != pools->end()) {
        named->second->Return(shell);
    } else {
        DT::LogError("Pool ({0}) doesn't exist", shell.shellName);
    }
}

void ShellPoolManager::PreloadShells() {
    for (const auto& [product, shellName] : PRELOAD_SHELLS) {
        if (product == GameFacts::CurInterface() && !pools->contains(shellName)) PoolOf(shellName)->PreloadTemplate();
    }
}

void ShellPoolManager::ClearAllPools() {
    pools->clear();
    templatePools->clear();
}

void ShellPoolManager::ReloadAllPools() {
    // Clearing must come first, since PreloadShells skips names that already have a pool.
    ClearAllPools();
    PreloadShells();
}

} // namespace game
