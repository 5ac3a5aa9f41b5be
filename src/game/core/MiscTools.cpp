/*
 * Draws by weight, rounds, converts times, switches scene objects and formats numbers for players.
 * Both weighted draws share the same summing and searching helpers and differ only in what they
 * return when there is no weight. The switching functions take whole groups and pass over empty
 * references.
 */
#include "game/core/MiscTools.h"

#include "engine/core/App.h"
#include "engine/core/DeviceClock.h"
#include "engine/core/Layers.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/text/Culture.h"
#include "engine/text/Utf8.h"
#include "game/core/time/Clock.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

// Compares addresses, not contents: the game counts as having a culture once the current one is
// not the invariant object itself.
bool HasCulture() { return &Culture::Current() != &Culture::Invariant(); }

std::int64_t Total(std::span<const int> weights) {
    // Summed in 64 bits so that large weights cannot overflow here; the callers narrow the total
    // to int, so it must fit one.
    std::int64_t total = 0;
    for (const int weight : weights) total += weight;
    return total;
}

/// The first index whose running sum is above `drawn`.
int IndexAt(std::span<const int> weights, std::int64_t drawn) {
    // With weights 2, 0, 3, a draw of 0 or 1 gives index 0 and 2 to 4 gives index 2; a weight of 0
    // is never chosen. `drawn` must be below the total, or the result is one past the end.
    int index = 0;
    for (std::int64_t sum = 0; index < std::ssize(weights); ++index) {
        sum += weights[static_cast<std::size_t>(index)];
        if (sum > drawn) break;
    }
    return index;
}

} // namespace

int MiscTools::GetRandomIndex(std::span<const int> weights) {
    const std::int64_t total = Total(weights);
    return total <= 0 ? 0 : IndexAt(weights, random->Range(0, static_cast<int>(total)));
}

int MiscTools::DrawIndex(std::span<const int> weights) {
    const std::int64_t total = Total(weights);
    // Falls back to the last index, so the caller needs at least one weight, and as many values as
    // weights.
    if (total <= 0) return static_cast<int>(weights.size()) - 1;
    return IndexAt(weights, random->Range(0, static_cast<int>(total)));
}

int MiscTools::Round(int value, int step, bool alwaysDown) {
    if (step == 0) return 0;
    const std::int64_t lowered = std::int64_t{value} - (alwaysDown ? step / 2 : 0);
    // The division cuts towards zero. With step 10, 25 leaves a rest of 5, not above half, and
    // gives 20, while 26 gives 30. With `alwaysDown`, 30 is first lowered to 25 and gives 20. With
    // step 5 and no `alwaysDown`, -18 gives -15, since a negative rest never passes the test.
    const std::int64_t whole = lowered / step * step;
    return engine::Truncate(static_cast<double>(lowered - whole > step / 2 ? whole + step : whole));
}

double MiscTools::ConvertToUnixTimestamp(const Date& date) {
    return ToClock(UnixSecond(date.WholeUnixSeconds())).seconds;
}

Date MiscTools::ConvertFromUnixTimestamp(double seconds) {
    return Date::FromUnix(ToUnix(ClockSecond(seconds)).seconds);
}

DateParts MiscTools::TimestampToDate(double seconds, bool toUTC) {
    const Date date = ConvertFromUnixTimestamp(seconds);
    // The offset is asked for this date, not for now, since daylight saving can differ between the
    // two.
    return date.Parts(toUTC ? 0 : DeviceClock::LocalOffset(date));
}

int MiscTools::ExcludeLayersFromMask(int mask, std::initializer_list<std::string_view> names) {
    return mask & ~static_cast<int>(Layers::Mask(names));
}

void MiscTools::ShowMaskLayers(std::string_view maskName, int mask) {
    std::vector<std::string> layers;
    for (int layer = 0; layer < Layers::COUNT; ++layer) {
        if (CheckIfLayerInMask(mask, layer)) layers.push_back(fmt::format("{}({})", Layers::Name(layer), layer));
    }
    Log::Info("Mask '{}': {}", maskName, fmt::join(layers, ", "));
}

int MiscTools::FindFirstInString(std::string_view text, bool (*fits)(char32_t)) {
    // Counts characters, not bytes, so the result is no index into `text` once it holds anything
    // beyond ASCII.
    int place = 0;
    for (const Character character : Characters(text)) {
        if (fits(character.code)) return place;
        ++place;
    }
    return -1;
}

std::string MiscTools::CheckIfNull(const void* object, std::string_view name) {
    return fmt::format("{} {}", name, object ? "is NOT NULL" : "is NULL");
}

void MiscTools::SetActivity(SceneObject& object, bool active) {
    if (object.IsSwitchedOn() != active) object.SetActive(active);
}

void MiscTools::SetObjectsActivity(std::span<const Ref<SceneObject>> objects, bool active) {
    for (const auto& object : objects) {
        // The name matters only when switching on; the same object can still be switched off here.
        if (object && !(active && object->name == "GunSightCross")) SetActivity(*object, active);
    }
}

void MiscTools::ActivateObjectsIfCondition(std::span<const Ref<SceneObject>> whenTrue,
                                           std::span<const Ref<SceneObject>> whenFalse, bool condition) {
    // An object in both groups ends up in the state of the second, which is set last.
    for (const auto& object : whenTrue) {
        if (object) object->SetActive(condition);
    }
    for (const auto& object : whenFalse) {
        if (object) object->SetActive(!condition);
    }
}

void MiscTools::CheckBtnVipState(std::span<const Ref<SceneObject>> whenVip, std::span<const Ref<SceneObject>> whenNot) {
    ActivateObjectsIfCondition(whenVip, whenNot, ProfileInfo::IsPlayerVIP());
}

std::string MiscTools::GetFullTransformName(const SceneObject* object) {
    if (!object) return "(null)";
    std::string name = object->name;
    // Climbs to the root and puts each parent in front, so the root comes first.
    for (const SceneObject* parent = object->Parent(); parent; parent = parent->Parent()) {
        name = parent->name + "/" + name;
    }
    return name;
}

std::string MiscTools::GetCultureSpecificFormatOfNumber(int number) {
    return HasCulture() ? Culture::Current().Number(number) : std::to_string(number);
}

std::string MiscTools::GetCultureSpecificFormatOfNumberSpace(int number) {
    std::string digits = std::to_string(number);
    if (!HasCulture()) return digits;
    std::string text;
    for (std::size_t i = 0; i < digits.size(); ++i) {
        const std::size_t rest = digits.size() - i;
        // A blank goes where the digits left are a multiple of three: 1234567 becomes "1 234 567".
        // The test for the minus sign keeps -123456 from becoming "- 123 456".
        if (i > 0 && rest % 3 == 0 && digits[i - 1] != '-') text += ' ';
        text += digits[i];
    }
    return text;
}

} // namespace game
