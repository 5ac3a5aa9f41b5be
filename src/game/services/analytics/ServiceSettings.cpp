/*
 * Finds settings in two steps, a service by its key and then a field within it, both through one
 * linear search that logs a miss and yields null. The first match wins when a name occurs twice.
 * The pointers lead into the vectors, so adding or removing entries can leave them dangling.
 */
#include "game/services/analytics/ServiceSettings.h"

#include "engine/core/Log.h"

namespace game {

using namespace engine;

namespace {

template <class Entries, class Name>
auto* FindSetting(Entries& entries, Name name) {
    const auto found = std::ranges::find(entries, name, &Entries::value_type::name);
    if (found == entries.end()) Log::Error("{} is missing: add it to the template of ServiceSettings", NameOf(name));
    return found == entries.end() ? nullptr : &*found;
}

} // namespace

void ServiceSettings::OnCreated() {
    // Only the copy whose claim succeeds is kept across scenes.
    if (ClaimInstance()) KeepAcrossScenes(Object());
}

ServiceSettings::Service* ServiceSettings::operator[](ServiceSettingsKeys::Service service) {
    return FindSetting(services, service);
}

std::string ServiceSettings::Service::operator[](ServiceSettingsKeys::Field field) const {
    const Field* found = FindSetting(fields, field);
    return found ? found->value : "";
}

void ServiceSettings::Service::Set(ServiceSettingsKeys::Field field, const std::string& value) {
    if (Field* found = FindSetting(fields, field)) found->value = value;
}

} // namespace game
