/*
 * Keeps the device's id in the preferences and, with the ids it replaced, in a JSON file. Reading
 * prefers the preferences and falls back to the file. Storing first moves the old id down the
 * file's history and then writes the preferences. Both places use a key from `ProfileInfo`, so
 * they must be read and written under the same key.
 */
#include "game/data/profile/DeviceId.h"

#include "engine/storage/Files.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/Deployment.h"

namespace game {

using namespace engine;

namespace {

// Counts the replaced ids, so the file holds the current one, the previous one and at most nine
// earlier ones.
constexpr std::size_t MOST_KEPT = 10;

std::string IdFileName() { return ProfileInfo::DeviceGuidKey() + ".json"; }

/// The latest first. Either of the first two may be empty.
std::vector<std::string> ReadIds(const Folder& folder, const std::string& name) {
    // A missing file reads as an empty table. The result still has two entries, both empty, so
    // indexes 0 and 1 and `begin() + 2` exist.
    const Value kept = ReadJson(folder.Read(name).value_or("{}")).value;
    std::vector<std::string> ids{kept["current"].AsText(), kept["previous"].AsText()};
    for (const Value& id : kept["earlier"].AsList()) ids.push_back(id.AsText());
    return ids;
}

std::vector<std::string> ReadIds() { return ReadIds(Files::Data(), IdFileName()); }

} // namespace

std::string DeviceId::Current() { return Prefs::Text(ProfileInfo::DeviceGuidKey(), ReadIds()[0]); }
std::string DeviceId::Previous() { return ReadIds()[1]; }

std::vector<std::string> DeviceId::Earlier() {
    const std::vector<std::string> ids = ReadIds();
    return {ids.begin() + 2, ids.end()};
}

void DeviceId::Store(const std::string& id) {
    std::vector<std::string> ids = ReadIds();
    if (ids[0] != id) {
        // The preferences may hold another id than the file, and the one in use is what becomes
        // the previous id.
        ids[0] = Current();
        // With A current, B previous and C earlier, storing B leaves A and C: B becomes current, A
        // previous and C earlier. No id is listed as its own predecessor.
        std::erase_if(ids, [&](const std::string& one) { return one.empty() || one == id; });
        // At least one entry must remain for `ids[0]` below. On the first start it is an empty
        // string.
        ids.resize(std::clamp<std::size_t>(ids.size(), 1, MOST_KEPT));
        const Value::List earlier(ids.begin() + 1, ids.end());
        Files::Data().Write(IdFileName(),
                            WriteJson(Value::Table{{"current", id}, {"previous", ids[0]}, {"earlier", earlier}}));
    }
    // Also done when the file already has the id, which restores lost preferences.
    Prefs::SetText(ProfileInfo::DeviceGuidKey(), id);
    Prefs::Flush();
}

std::vector<std::string> DeviceId::KeptIn(const Folder& folder) {
    std::vector<std::string> ids;
    for (const WorldRegion region : ValuesOf<WorldRegion>()) {
        std::ranges::copy(ReadIds(folder, fmt::format("GUID_{}.json", NameOf(region))), std::back_inserter(ids));
    }
    // Regions without a file add two empty strings each. Duplicates across regions stay.
    std::erase(ids, "");
    return ids;
}

} // namespace game
