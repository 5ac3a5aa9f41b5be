#include "game/data/profile/DeviceId.h"

#include "engine/storage/Files.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

std::string IdFileName() { return ProfileInfo::DeviceGuidKey() + ".json"; }

std::string FromIdFile(const char* which) {
    const Value kept = ReadJson(Files::Data().Read(IdFileName()).value_or("{}")).value;
    return kept[which].AsText();
}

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

} // namespace game
