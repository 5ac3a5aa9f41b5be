#pragma once
#include <deque>
#include <memory>
#include <string>

#include "engine/content/Template.h"
#include "engine/core/Routine.h"

namespace game {

class Shell;

/// The idle shells of one template, handed out in the order in which they came back.
class ShellPoolFromTemplate {
public:
    ShellPoolFromTemplate(Shell& shellTemplate, std::string shellName);

    /// Hidden. A new one when none is idle.
    Shell& FromPool();
    void Return(Shell& shell);

private:
    Shell& AddShell();

    engine::Ref<Shell> shellTemplate;
    std::string shellName;
    std::deque<engine::Ref<Shell>> shells;
};

/// The same for a template that is loaded by name, in the variant of the graphics quality.
class ShellPool : public std::enable_shared_from_this<ShellPool> {
public:
    explicit ShellPool(std::string shellName) : shellName(std::move(shellName)) {}

    /// Waits only for the template; fails when there is none.
    engine::Task<engine::Ref<Shell>> FromPool();
    void Return(Shell& shell);
    void PreloadTemplate();

private:
    engine::Task<> LoadTemplate();

    std::string shellName;
    std::optional<ShellPoolFromTemplate> loaded;
};

} // namespace game
