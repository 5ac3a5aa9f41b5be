/*
 * Looks up shell descriptions in a fixed table, which is built at the first call and handed out by
 * reference, and formats a description as one line of text.
 */
#include "game/data/catalogue/GunShellInfo.h"

#include <array>

namespace game {

using namespace engine;

const GunShellInfo& GunShellInfo::GetShellInfoForType(ShellType type) {
    // clang-format off
    static const std::array<std::pair<ShellType, GunShellInfo>, 4> SHELLS{{
        // The missile that is steered by sight flies as a medium one.
        {ShellType::Usual,          {ShellType::Usual,       "",        "Shell_1",             0.2f, 350, true,  true}},
        {ShellType::Missile_Med,    {ShellType::Missile_Med, "missile", "Shell_Missile",       0.4f, 100, false, false}},
        {ShellType::Missile_SACLOS, {ShellType::Missile_Med, "missile", "Shell_SACLOSMissile", 0.4f, 100, false, false}},
        {ShellType::IRCM,           {ShellType::IRCM,        "",        "Shell_IRCM",          0.4f, 100, false, false}},
    }};
    // clang-format on
    for (const auto& [asked, shell] : SHELLS) {
        // Compares the row's key, not the shell's own type: asking for Missile_SACLOS yields a
        // shell whose type says Missile_Med.
        if (asked == type) return shell;
    }
    // The row of Usual must stay first, since kinds without a row, such as Landmine, get the front
    // one.
    return SHELLS.front().second;
}

std::string GunShellInfo::ToString() const {
    const auto truth = [](bool value) { return value ? "True" : "False"; };
    return fmt::format("GunShellInfo: T = {}, IN = {}, ShPN = {}, CF = {}, ShR = {},  S = {}, iP = {}", NameOf(type),
                       itemName, shellTemplateName, truth(continuousFire), shellRadius, speed, truth(isPrimary));
}

} // namespace game
