/*
 * Keeps typed settings in one table in memory and stores them as a JSON file in Files::Data(). The
 * getters go through Find and the setters through Set, both on the instance that the App holds. A
 * change only raises isChanged; Save, called by Flush, on pause and on quit, writes the whole
 * table when it is raised. The constructor loads the file, so the values are there before the
 * first lookup.
 */
#include "engine/storage/Prefs.h"

#include "engine/core/App.h"
#include "engine/storage/Files.h"
#include "engine/value/Json.h"

namespace engine {

namespace {

constexpr const char* FILE_NAME = "prefs.json";

// What an entry counts towards MAX_BYTES: "coins" with a number is 5 + 4 = 9 bytes. The marks and
// indents of the JSON are not counted.
std::size_t SizeOf(std::string_view key, const Value& value) {
    return key.size() + (value.IsText() ? value.AsText().size() : sizeof(std::int32_t));
}

} // namespace

Prefs& Prefs::Current() { return App::Current().Use<Prefs>(); }

const Value* Prefs::Find(std::string_view key, ValueKind kind) {
    const Value::Table& values = Current().values;
    auto found = values.find(key);
    return found != values.end() && found->second.Kind() == kind ? &found->second : nullptr;
}

std::int32_t Prefs::Int(std::string_view key, std::int32_t otherwise) {
    const Value* value = Find(key, ValueKind::Int32);
    return value ? value->AsInt() : otherwise;
}

float Prefs::Float(std::string_view key, float otherwise) {
    const Value* value = Find(key, ValueKind::Float);
    return value ? value->AsFloat() : otherwise;
}

std::string Prefs::Text(std::string_view key, std::string_view otherwise) {
    const Value* value = Find(key, ValueKind::Text);
    return value ? value->AsText() : std::string(otherwise);
}

bool Prefs::Has(std::string_view key) { return Current().values.contains(key); }

PrefsStatus Prefs::SetInt(std::string_view key, std::int32_t value) { return Set(key, value); }
PrefsStatus Prefs::SetFloat(std::string_view key, float value) { return Set(key, value); }
PrefsStatus Prefs::SetText(std::string_view key, std::string_view value) { return Set(key, value); }

PrefsStatus Prefs::Set(std::string_view key, Value value) {
    Prefs& prefs = Current();
    std::size_t bytes = SizeOf(key, value);
    // The key's old value is left out, as the new one replaces it; so a full store still takes a
    // value of the same size or a shorter one.
    for (const auto& [otherKey, otherValue] : prefs.values)
        if (otherKey != key) bytes += SizeOf(otherKey, otherValue);
    if (prefs.isFull || bytes > MAX_BYTES) return PrefsStatus::StorageFull;

    prefs.values[key] = std::move(value);
    prefs.isChanged = true;
    return PrefsStatus::Ok;
}

void Prefs::Delete(std::string_view key) {
    // Deleting a key that is not there causes no write.
    if (Current().values.erase(key) > 0) Current().isChanged = true;
}

bool Prefs::Flush() { return Current().Save(); }

void Prefs::OnAppPaused(bool paused) {
    if (paused) Save();
}

void Prefs::OnAppQuit() { Save(); }

Prefs::Prefs() {
    std::optional<std::string> text = Files::Data().Read(FILE_NAME);
    // Without a file the store starts empty and unchanged.
    if (!text || Load(*text)) return;
    std::string aside = std::string(FILE_NAME) + ".damaged";
    // Moved away so that the next Save doesn't overwrite what may still be rescued by hand. Load
    // refuses a file before it takes any value, so the store is empty here.
    Files::Data().Rename(FILE_NAME, aside);
    Log::Error("The stored settings are damaged; set aside as \"{}\"", aside);
}

// One table for each kind of value, so that a whole float comes back as a float.

bool Prefs::Load(std::string_view text) {
    Json file = ReadJson(text);
    if (!file.value.IsTable()) return file.Ok() && file.value.IsNone(); // an older version's file of no values
    for (const auto& [key, value] : file.value["ints"].AsTable()) values[key] = value.AsInt();
    for (const auto& [key, value] : file.value["floats"].AsTable()) values[key] = value.AsFloat();
    for (const auto& [key, value] : file.value["texts"].AsTable()) values[key] = value.AsText();
    return true;
}

bool Prefs::Save() {
    if (!isChanged) return true;
    Value file = Value::Table{}; // also when all are deleted
    for (const auto& [key, value] : values) {
        const char* kind = value.IsText() ? "texts" : value.IsInteger() ? "ints" : "floats";
        file.EditTable()[kind].EditTable()[key] = value;
    }
    // After a failed write the flag stays up, and the next Flush, pause or quit tries again.
    isChanged = !Files::Data().Write(FILE_NAME, WriteJson(file, JsonLayout::Indented));
    return !isChanged;
}

} // namespace engine
