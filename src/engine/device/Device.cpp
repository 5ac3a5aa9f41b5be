/*
 * Answers what the machine is and can do, and passes on requests to open addresses, quit or start
 * other packages. The static calls all work on the Device service of the current App, so they need
 * one. Detect fills in the facts from SDL, and Configure overwrites single facts by name, so it
 * has to run after Detect to win. Requests are also noted in the service's own lists.
 */
#include "engine/device/Device.h"

#include <SDL.h>

#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>

#include "engine/core/App.h"
#include "engine/device/Screen.h"

namespace engine {
namespace {

constexpr std::array<std::string_view, 4> SCHEMES{"http", "https", "market", "amzn"};

Device& Current() { return App::Current().Use<Device>(); }

template <class T>
bool Read(const Value& value, T& fact) {
    // A value of another kind leaves the fact as it was.
    const std::optional<T> read = value.TryGet<T>();
    if (read) fact = *read;
    return read.has_value();
}
bool Read(const Value& value, std::vector<std::string>& names) {
    if (!value.IsList()) return false;
    // A list replaces the old names; it does not add to them.
    names.clear();
    for (const Value& name : value.AsList()) names.push_back(name.AsText());
    return true;
}

/// Sets the described field of this name.
template <class T>
void Take(T& target, const std::string& name, const Value& value) {
    bool isTaken = false;
    // Goes through the public fields that Boost.Describe knows of T, so a new setting needs only a
    // described field of a type that Read can take.
    boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_public>>([&](auto field) {
        if (name == field.name) isTaken = Read(value, target.*field.pointer);
    });
    if (!isTaken) Log::Error("device settings: {} is unknown or of another kind", name);
}

/// In lower case; empty without one.
std::string Scheme(std::string_view url) {
    std::string scheme(url.substr(0, std::min(url.find(':'), url.size())));
    // Same length means that no colon was found. "HTTPS:" gives "https".
    if (scheme.size() == url.size()) return "";
    for (char& letter : scheme) letter = letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter;
    return scheme;
}

/// Blanks and control characters are no part of an address.
bool IsClean(std::string_view url) {
    // Compared as unsigned, so bytes from 128 on, as in UTF-8 letters, are not mistaken for
    // control characters.
    return std::all_of(url.begin(), url.end(), [](unsigned char letter) { return letter > ' ' && letter != 127; });
}

/// The first of the languages that the player has chosen on this machine; empty when he has chosen none.
std::string PreferredLocale() {
    // SDL hands over the list as one allocation that the caller frees; an entry without a language
    // ends it.
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    if (!locales || !locales->language) return "";
    // The country may be missing: "de" with "AT" gives "de-AT", without it "de".
    return locales->country ? fmt::format("{}-{}", locales->language, locales->country) : locales->language;
}

} // namespace

DeviceFacts& Device::Facts() { return Current().facts; }

void Device::Detect() {
    const std::string_view system = SDL_GetPlatform();
    DeviceFacts& facts = Facts();
    // A first guess from the platform; the loop below can only add touch, never take it away.
    facts.hasTouch = facts.isHandheld = system == "Android" || system == "iOS";
    if (std::string locale = PreferredLocale(); !locale.empty()) facts.locale = std::move(locale);
    if (SDL_WasInit(SDL_INIT_VIDEO) == 0) return; // only a window knows of touch screens
    for (int i = 0; i < SDL_GetNumTouchDevices(); ++i) {
        if (SDL_GetTouchDeviceType(SDL_GetTouchDevice(i)) == SDL_TOUCH_DEVICE_DIRECT) facts.hasTouch = true;
    }
}

void Device::Configure(const Value& settings) {
    for (const auto& [name, value] : settings.AsTable()) {
        if (name == "screen") {
            for (const auto& [part, size] : value.AsTable()) Take(Screen::Current(), part, size);
        } else {
            Take(Facts(), name, value);
        }
    }
}

bool Device::OpenUrl(const std::string& url) {
    // Query and fragment stay out of the log, while the checks below look at the whole address.
    const std::string_view shown = std::string_view(url).substr(0, url.find_first_of("?#"));
    const std::string scheme = Scheme(url);
    if (!IsClean(url) || std::find(SCHEMES.begin(), SCHEMES.end(), scheme) == SCHEMES.end()) {
        Log::Warning("address not opened: {}", IsClean(shown) ? shown : "it holds blanks or control characters");
        return false;
    }
    Log::Info("open {}", shown);
    // Noted before opening, so the entry stands even if SDL then fails.
    Current().openedUrls.push_back(url);
    // The library starts the desktop's opener with the address as one argument, without a shell.
    if (App::Current().options.hasDisplay) return SDL_OpenURL(url.c_str()) == 0;
    // Without a display nothing is opened, yet the request counts as done.
    return true;
}

bool Device::Quit() { return App::Current().Quit(); }

bool Device::Restart() {
    // Returns before the assignment, so a second call after quitting does not reset startsAnew.
    if (App::Current().HasQuit()) return false;
    return Current().startsAnew = Quit();
}

bool Device::IsPackageInstalled(std::string_view name) {
    const auto& packages = Facts().installedPackages;
    return std::find(packages.begin(), packages.end(), name) != packages.end();
}

bool Device::LaunchPackage(std::string_view name) {
    if (!IsPackageInstalled(name)) return false;
    // The name is only recorded here; this function starts nothing itself.
    Current().launchedPackages.emplace_back(name);
    return true;
}

} // namespace engine
