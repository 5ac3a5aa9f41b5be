/*
 * Turns event payloads into bytes or log text, and bytes back into payloads, through one walk over
 * their fields. A payload's Visit hands its fields in turn to Writing, Reading or Telling, so the
 * order of calls in Visit is the layout of the message for both directions. For a received event
 * CommonDeserialize picks the class by id from RANGES and lets Reading fill it. The field methods
 * return nothing, so a failure is kept in the visitor and asked for once the visit is over.
 */
#include "game/core/events/EventInfo.h"

#include "engine/core/Log.h"
#include "engine/value/ByteReader.h"
#include "engine/value/Wire.h"
#include "engine/value/WireNumbers.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/data/IEIcon.h"

namespace game {

using namespace engine;

namespace {

constexpr std::string_view PREFIX = "EventInfo_"; ///< of each payload's name
constexpr int MAX_CONSUMABLE_ID = 1'000'000;      ///< the panel of effects counts on from it

class Writing : public EventFields {
public:
    void Int(int& value, ByteOrder order, const char*) override { out.Int32(value, order); }
    void ByteBool(bool& value, const char*) override { out.Bool(value); }
    // Takes a whole Int32, unlike ByteBool: with it EventInfo_BIIII comes to 5 * 4 = 20 bytes, its
    // SIZE.
    void IntBool(bool& value, ByteOrder order, const char*) override { out.Int32(value ? 1 : 0, order); }
    void Double(double& value) override { out.Double(value); }
    void Vector(Vector3& value) override {
        for (int axis = 0; axis < 3; ++axis) out.Float(value[axis]);
    }
    void Text(std::string& value) override { out.Text(value); }
    // The order must match Reading::Effect. It makes 4 + 1 + 1 + 4 + 4 + 8 + 1 + 4 = 27 bytes, and
    // with the int before it the 31 of EventInfo_IE::SIZE. The icon does not travel.
    void Effect(VehicleEffect& value) override {
        out.Int32(value.Id());
        out.Byte(static_cast<std::uint8_t>(value.Type()));
        out.Byte(static_cast<std::uint8_t>(value.ModType()));
        out.Float(value.ModValue());
        out.Float(value.Duration());
        out.Double(value.StartTime());
        out.Byte(static_cast<std::uint8_t>(value.Source()));
        out.Int32(value.ConsumableId());
    }
    void Objects(Value::List& value) override {
        if (const auto bytes = WriteList(value, WireTypes::Current())) {
            out.Raw(*bytes);
        } else {
            // A visit can't be broken off from here, so the refusal is remembered and Serialize
            // drops whatever was written.
            isAllowed = false;
        }
    }

    ByteWriter out;
    bool isAllowed = true;
};

class Reading : public EventFields {
public:
    explicit Reading(std::span<const std::uint8_t> bytes) : in(bytes) {}

    void Int(int& value, ByteOrder order, const char*) override { value = in.Int32(order); }
    void ByteBool(bool& value, const char*) override { value = in.Bool(); }
    void IntBool(bool& value, ByteOrder order, const char*) override { value = in.Int32(order) != 0; }
    void Double(double& value) override { value = wire_numbers::ReadDouble(in); }
    void Vector(Vector3& value) override { value = wire_numbers::ReadVector(in); }
    void Text(std::string& value) override { value = in.Text(); }
    void Effect(VehicleEffect& value) override {
        // Read into locals one by one, because the arguments of a constructor call may be
        // evaluated in any order and the bytes would be mixed up.
        const int id = in.Int32();
        const auto type = Name<VehicleEffect::ParameterType>();
        const auto modifier = Name<VehicleEffect::ModifierType>();
        const float modValue = wire_numbers::ReadFloat(in);
        const float duration = wire_numbers::ReadFloat(in);
        const double startTime = wire_numbers::ReadDouble(in);
        const auto source = Name<BonusItem::BonusType>();
        const int consumableId = in.Int32();
        if (consumableId > MAX_CONSUMABLE_ID) in.Fail();
        // After a failure the locals may hold nonsense, so the payload keeps the effect it had.
        if (!in.Ok()) return;
        value = VehicleEffect(id, type, modifier, modValue, duration, startTime, source, IEIcon::None, consumableId);
    }
    void Objects(Value::List& value) override {
        // Takes all the bytes that are left, so a list has to be the last field of its payload.
        auto list = ReadList(in.Raw(in.Left()), WireTypes::Current());
        if (list) {
            value = std::move(*list);
        } else {
            // Passed on to the reader, so that Deserialize has a single state to ask, whichever
            // field failed.
            in.Fail();
        }
    }

    ByteReader in;

private:
    /// A byte that names no value of the enumeration makes the whole message unreadable.
    template <class E>
    E Name() {
        const auto value = static_cast<E>(in.Byte());
        const auto& known = ValuesOf<E>();
        // The cast accepts every byte, so only this search tells a real enumerator. The value is
        // returned even when unknown; Effect asks Ok() before it uses it.
        if (std::find(known.begin(), known.end(), value) == known.end()) in.Fail();
        return value;
    }
};

class Telling : public EventFields {
public:
    void Int(int& value, ByteOrder, const char* name) override { Tell(name, std::to_string(value)); }
    void ByteBool(bool& value, const char* name) override { Tell(name, value ? "True" : "False"); }
    void IntBool(bool& value, ByteOrder, const char* name) override { Tell(name, value ? "True" : "False"); }
    void Double(double&) override {}
    void Vector(Vector3&) override {}
    void Text(std::string&) override {}
    void Effect(VehicleEffect&) override {}
    void Objects(Value::List&) override {}

    std::string text;

private:
    void Tell(const char* name, const std::string& value) {
        // The first named field follows a colon and later ones a comma: 3 and 4 in an EventInfo_II
        // give ": int1 = 3, int2 = 4".
        if (name) text += fmt::format("{} {} = {}", text.empty() ? ":" : ",", name, value);
    }
};

// A row begins where the one above it ends, so RANGES must stay sorted by `end`; a row out of
// order would hide ids from the rows after it.
struct Range {
    int end; ///< the first id that no longer belongs to it
    std::unique_ptr<EventInfo> (*make)();
};

// Gives the payload classes creators of one signature, as the table needs. It relies on
// constructors that can be called without arguments.
template <class T>
std::unique_ptr<EventInfo> MakeNew() {
    return std::make_unique<T>();
}

// clang-format off
constexpr Range RANGES[] = {
    {10,   &MakeNew<EventInfo_I>},
    {100,  &MakeNew<EventInfo_SimpleEvent>},
    {200,  &MakeNew<EventInfo_I>},
    {300,  &MakeNew<EventInfo_II>},
    {400,  &MakeNew<EventInfo_IIV>},
    {500,  &MakeNew<EventInfo_IV>},
    {600,  &MakeNew<EventInfo_III>},
    {700,  &MakeNew<EventInfo_IIIV>},
    {800,  &MakeNew<EventInfo_S>},
    {900,  &MakeNew<EventInfo_IIII>},
    {1000, &MakeNew<EventInfo_B>},
    {1100, &MakeNew<EventInfo_IID>},
    {1200, &MakeNew<EventInfo_IE>},
    {1300, &MakeNew<EventInfo_IB>},
    {1400, &MakeNew<EventInfo_IIIIV>},
    {1500, &MakeNew<EventInfo_BIIII>},
    {1700, &MakeNew<EventInfo_U>},
    {1800, &MakeNew<EventInfo_IIB>},
};
// clang-format on

bool IsOfKind(const Value& value, char letter) {
    switch (letter) {
        case 'I': return value.IsInteger();
        case 'B': return value.Kind() == ValueKind::Bool;
        case 'S': return value.IsText();
        case 'V': return value.Kind() == ValueKind::Vector;
        case 'O': return value.Kind() == ValueKind::Object;
        // '?' takes a value of any kind, while a letter not listed here matches nothing.
        default: return letter == '?';
    }
}

} // namespace

bool EventInfo::Has(std::string_view letters) const {
    // "EventInfo_IIV" leaves "IIV". Each Name() has to begin with the prefix, or the comparison
    // below is wrong.
    const std::string_view fields = std::string_view(Name()).substr(PREFIX.size());
    if (fields != "U") return fields == (letters.empty() ? "SimpleEvent" : letters);
    // The name has just told the class, so no dynamic cast is needed.
    const auto& values = static_cast<const EventInfo_U&>(*this);
    // The U itself is one of the letters: "UIB" is 3 long and allows at most 2 values.
    if (!letters.starts_with('U') || values.objects.size() >= letters.size()) return false;
    for (std::size_t i = 1; i < letters.size(); ++i) {
        // Beyond the end the operator gives an empty value, which '?' lets through. So "UI?" fits
        // a list with one integer alone.
        if (!IsOfKind(values[i - 1], letters[i])) return false;
    }
    return true;
}

std::string EventInfo::ToString() const {
    Telling telling;
    const_cast<EventInfo*>(this)->Visit(telling); // telling changes nothing
    return Name() + telling.text;
}

std::optional<Value::Bytes> EventInfo::Serialize() const {
    Writing writing;
    const_cast<EventInfo*>(this)->Visit(writing); // writing changes nothing
    if (!writing.isAllowed) return std::nullopt;
    // A member is not moved on return by itself; without the move the bytes would be copied.
    return std::move(writing.out.bytes);
}

bool EventInfo::Deserialize(std::span<const std::uint8_t> bytes) {
    Reading reading(bytes);
    // Fills the fields as it goes, so after a false result some may already be changed.
    // CommonDeserialize throws such a payload away.
    Visit(reading);
    return reading.in.Ok();
}

std::unique_ptr<EventInfo> EventInfo::Make(int id) {
    for (const Range& range : RANGES) {
        // The first end above the id wins: 99 gives an EventInfo_SimpleEvent, 100 an EventInfo_I.
        // From 1800 on there is no row.
        if (id < range.end) return range.make();
    }
    return nullptr;
}

std::unique_ptr<EventInfo> EventInfo::CommonDeserialize(int id, std::span<const std::uint8_t> bytes) {
    std::unique_ptr<EventInfo> info = Make(id);
    if (!info) Log::Error("Dispatcher: unknown event id ({})", id);
    return info && info->Deserialize(bytes) ? std::move(info) : nullptr;
}

const Value& EventInfo_U::operator[](std::size_t index) const {
    // Static, because the caller gets a reference that must outlive this call.
    static const Value NONE{};
    return index < objects.size() ? objects[index] : NONE;
}

} // namespace game
