#include "game/data/profile/DeviceId.h"

#include "engine/storage/Files.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/Deployment.h"

namespace game {

using namespace engine;

namespace {

std::string IdFileName() { return ProfileInfo::DeviceGuidKey() + ".json"; }

Value ReadIdFile(const Folder& folder, const std::string& name) {
    return ReadJson(folder.Read(name).value_or("{}")).value;
}

std::string FromIdFile(const char* which) { return ReadIdFile(Files::Data(), IdFileName())[which].AsText(); }

} // namespace

std::string DeviceId::Current() { return Prefs::Text(ProfileInfo::DeviceGuidKey(), FromIdFile("current")); }
std::string DeviceId::Previous() { return FromIdFile("previous"); }

void DeviceId::Store(const std::string& id) {
    const std::string before = Current();
    if (FromIdFile("current") != id) {
        const std::string previous = before.empty() || before == id ? Previous() : before;
        Files::Data().Write(IdFileName(), WriteJson(Value::Table{{"current", id}, {"previous", previous}}));
    }
    Prefs::SetText(ProfileInfo::DeviceGuidKey(), id);
    Prefs::Flush();
}

std::vector<std::string> DeviceId::KeptIn(const Folder& folder) {
    std::vector<std::string> ids;
    for (const WorldRegion region : ValuesOf<WorldRegion>()) {
        const Value kept = ReadIdFile(folder, fmt::format("GUID_{}.json", NameOf(region)));
        for (const char* which : {"current", "previous"}) {
            if (const std::string& id = kept[which].AsText(); !id.empty()) ids.push_back(id);
        }
    }
    return ids;
}

} // namespace game
