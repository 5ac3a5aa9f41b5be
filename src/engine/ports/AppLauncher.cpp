/*
 * Starts applications in two steps: the device must first take the intent, and only then is the
 * port told of it, so a start that throws sends no message.
 */
#include "engine/ports/AppLauncher.h"

#include <stdexcept>

#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/ports/Ports.h"

namespace engine {

std::optional<AppLauncher::Intent> AppLauncher::GetLaunchIntentForPackage(const std::string& package) {
    return Device::IsPackageInstalled(package) ? std::optional(Intent{package}) : std::nullopt;
}

void AppLauncher::StartActivity(const Intent& intent) {
    // An intent without a package depends on `opensLinks`, which is false until somebody sets it.
    const bool isTaken =
        intent.package.empty() ? App::Current().Use<AppLauncher>().opensLinks : Device::LaunchPackage(intent.package);
    if (!isTaken) throw std::runtime_error("No activity found to handle the intent");
    Ports::Tell(PORT, "StartActivity",
                {{"package", intent.package}, {"component", intent.component}, {"data", intent.data}});
}

} // namespace engine
