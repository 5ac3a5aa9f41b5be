/*
 * Idle shells wait in a queue and are reused before a new one is instantiated from the template.
 * The pool by name wraps such a queue and creates it once its template has loaded, so a request
 * made earlier suspends until then, while later ones are served at once.
 */
#include "game/weapons/shells/ShellPool.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/scene/RootForObjectGroups.h"
#include "game/weapons/shells/Shell.h"
#include "game/world/quality/QualityManager.h"

namespace game {

using namespace engine;

ShellPoolFromTemplate::ShellPoolFromTemplate(Shell& shellTemplate, std::string shellName)
    : shellTemplate(&shellTemplate), shellName(std::move(shellName)) {}

Shell& ShellPoolFromTemplate::FromPool() {
    while (!shells.empty()) {
        const Ref<Shell> idle = shells.front();
        shells.pop_front();
        // An idle shell may have been destroyed while it waited; its empty reference is dropped
        // and the next one is tried.
        if (idle) return *idle;
    }
    return AddShell();
}

// Nothing is hidden or reset here, so the shell must already be inactive when it comes back.
void ShellPoolFromTemplate::Return(Shell& shell) { shells.emplace_back(&shell); }

Shell& ShellPoolFromTemplate::AddShell() {
    SceneObject* group = RootForObjectGroups::GetRootForObjectInObjectGroup(ObjectGroupType::Shell);
    Shell& shell = Content::Instantiate(*shellTemplate, group);
    shell.shellName = shellName;
    shell.Object().SetActive(false);
    return shell;
}

Task<Ref<Shell>> ShellPool::FromPool() {
    if (!loaded) {
        Log::Warning("The template of shell {} is not loaded. Is it missing from the caching list?", shellName);
        const auto load = StartTask(LoadTemplate());
        co_yield Until(load);
    }
    co_return &loaded->FromPool();
}

void ShellPool::Return(Shell& shell) {
    if (loaded) {
        loaded->Return(shell);
    } else {
        Destroy(shell.Object()); // of an earlier pool of this name, whose template may be of another quality
    }
}

void ShellPool::PreloadTemplate() { StartTask(LoadTemplate()); }

Task<> ShellPool::LoadTemplate() {
    const std::string asset = shellName + QualityManager::QualitySuffix();
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<Shell>("shells", asset));
    co_yield Until(load);
    if (!load.Result()) throw std::runtime_error("there is no shell " + asset);
    // A preload and a first request can load at the same time. The one that finishes second must
    // not replace the queue, or the idle shells in it would be lost.
    if (!loaded) loaded.emplace(*load.Result(), shellName);
}

} // namespace game
