/*
 * Defines how fields of the basic types are read from content and written back: numbers, texts,
 * vectors, colours, rotations, layer masks, curves, calls and raw values. Each has a class without
 * state of its own that works on an untyped pointer, so the field behind it must really have the
 * type that the class was chosen for. A value of the wrong kind is reported through the
 * ContentValue with what was expected, and the field stays as it was. FieldTypeOf at the end picks
 * the class for a C++ type and hands out its single shared instance.
 */
#include "engine/content/FieldTypes.h"

#include <limits>

#include "engine/math/Colors.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"

namespace engine {

// A negative result means that no layer was found and the error is already reported, so a caller
// only has to skip it. For an unknown name, all layers are offered to NearestName to find a
// suggestion.
int ReadLayer(const ContentValue& name) {
    if (!name.value.IsText()) {
        name.WrongKind("the name of a layer");
        return -1;
    }
    const int layer = Layers::Number(name.value.AsText());
    if (layer < 0) {
        NearestName nearest(name.value.AsText());
        for (int known = 0; known < Layers::COUNT; ++known) nearest.Consider(Layers::Name(known));
        name.Error(fmt::format("no layer \"{}\"{}", name.value.AsText(), nearest.Question()));
    }
    return layer;
}

namespace {

// One class for all numbers and bool. TryGet decides whether the value fits T; the branches after
// it only choose the wording of the error, at compile time.
template <class T>
class NumberType final : public Copied<T, FieldType> {
public:
    void Read(void* field, const ContentValue& from) const override {
        if (const auto number = from.value.TryGet<T>()) {
            *static_cast<T*>(field) = *number;
        } else if constexpr (std::is_same_v<T, bool>) {
            from.WrongKind("true or false");
        } else if constexpr (std::is_floating_point_v<T>) {
            from.WrongKind("a number");
        } else if constexpr (sizeof(T) < sizeof(std::int32_t) || std::is_unsigned_v<T>) {
            // In these types even a whole number may not fit, so the message gives the range:
            // "from -128 to 127" for std::int8_t.
            from.WrongKind(fmt::format("a whole number from {} to {}", std::numeric_limits<T>::min(),
                                       std::numeric_limits<T>::max()));
        } else {
            from.WrongKind("a whole number");
        }
    }
    Value Write(const void* field, const ContentNames& /*names*/) const override {
        return Value(*static_cast<const T*>(field));
    }
};

class TextType final : public Copied<std::string, FieldType> {
public:
    void Read(void* field, const ContentValue& from) const override {
        if (!from.value.IsText()) return from.WrongKind("a text");
        *static_cast<std::string*>(field) = from.value.AsText();
    }
    Value Write(const void* field, const ContentNames& /*names*/) const override {
        return *static_cast<const std::string*>(field);
    }
};

/// Up to `limit` numbers into `numbers`; those left out keep their value.
bool ReadNumbers(const ContentValue& from, float* numbers, std::size_t limit, std::string_view expected) {
    const Value::List& list = from.value.AsList();
    // All items are checked before the first is written, so [1, "a"] changes nothing. A short list
    // is fine: [5] read into (1, 2, 3) gives (5, 2, 3), and an empty one succeeds without a
    // change.
    const bool fits = from.value.IsList() && list.size() <= limit &&
                      std::all_of(list.begin(), list.end(), [](const Value& item) { return item.IsNumber(); });
    if (!fits) {
        from.WrongKind(expected);
        return false;
    }
    for (const Value& item : list) *numbers++ = item.AsFloat();
    return true;
}

Value WriteNumbers(const float* numbers, int count) { return Value::List(numbers, numbers + count); }

template <class V>
class VectorType final : public Copied<V, FieldType> {
public:
    void Read(void* field, const ContentValue& from) const override {
        // The first component serves as the start of an array of floats, which works because glm
        // stores the components of a vector side by side.
        ReadNumbers(from, &(*static_cast<V*>(field))[0], V::length(),
                    fmt::format("a list of up to {} numbers", V::length()));
    }
    Value Write(const void* field, const ContentNames& /*names*/) const override {
        return WriteNumbers(&(*static_cast<const V*>(field))[0], V::length());
    }
};

class ColorType final : public Copied<Color, FieldType> {
public:
    void Read(void* field, const ContentValue& from) const override {
        constexpr std::string_view EXPECTED = "a colour like \"#FFE14D\" or a list of up to 4 numbers";
        auto& color = *static_cast<Color*>(field);
        // A list changes only the channels it reaches, so [1, 0] leaves blue and alpha alone,
        // whereas a text sets the whole colour.
        if (!from.value.IsText()) {
            ReadNumbers(from, &color[0], 4, EXPECTED);
        } else if (const auto parsed = ParseColor(from.value.AsText())) {
            color = *parsed;
        } else {
            from.WrongKind(EXPECTED);
        }
    }
    Value Write(const void* field, const ContentNames& /*names*/) const override {
        const auto& color = *static_cast<const Color*>(field);
        std::string text = "#";
        // Alpha is left out of the text when it is exactly 1, which gives 6 digits instead of 8.
        // The clamp keeps each channel to two digits even when a colour is brighter than 1.
        for (int i = 0; i < (color.a == 1 ? 3 : 4); ++i) {
            text += fmt::format("{:02X}", std::clamp(Nearest(color[i] * 255), 0, 255));
        }
        // The text is used only if parsing it gives exactly the same colour. A channel of 0.25
        // rounds to 64 of 255, about 0.251, so such a colour is written as 4 numbers and loses
        // nothing.
        return ParseColor(text) == color ? Value(text) : WriteNumbers(&color[0], 4);
    }
};

class RotationType final : public Copied<Quaternion, FieldType> {
public:
    void Read(void* field, const ContentValue& from) const override {
        auto& rotation = *static_cast<Quaternion*>(field);
        // A quaternion has no separate angles to keep, so the list is laid over the current ones:
        // [90] replaces the first and leaves the other two. If the list is refused, the rotation
        // is not touched, not even by the way through angles and back.
        glm::vec3 degrees = ToEuler(rotation);
        if (ReadNumbers(from, &degrees[0], 3, "a list of up to 3 angles")) rotation = FromEuler(degrees);
    }
    Value Write(const void* field, const ContentNames& /*names*/) const override {
        // Rounded, since angles that went through a rotation come back a little off.
        const glm::vec3 degrees = ToEuler(*static_cast<const Quaternion*>(field));
        Value::List list;
        // Three decimal places remain: 44.99998 becomes 45 and 12.3456 becomes 12.346.
        for (int i = 0; i < 3; ++i) list.emplace_back(static_cast<float>(Nearest(degrees[i] * 1000.0) / 1000.0));
        return list;
    }
};

class LayerMaskType final : public Copied<LayerMask, FieldType> {
public:
    void Read(void* field, const ContentValue& from) const override {
        if (!from.value.IsList()) return from.WrongKind("a list of layers");
        // Collected in a new mask, so the list replaces the old layers instead of adding to them.
        // An item that names no layer is reported by ReadLayer and left out, while the others
        // still count.
        LayerMask mask;
        for (std::size_t i = 0; i < from.value.Size(); ++i) {
            // Layer 3 sets the bit of value 8. The test for a negative number must come first, as
            // shifting by one is undefined.
            if (const int layer = ReadLayer(from.Inside(i)); layer >= 0) mask.bits |= 1u << layer;
        }
        *static_cast<LayerMask*>(field) = mask;
    }
    Value Write(const void* field, const ContentNames& /*names*/) const override {
        Value::List list;
        // The names come out in the order of the layer numbers, whatever order the content had.
        for (int layer = 0; layer < Layers::COUNT; ++layer) {
            if (static_cast<const LayerMask*>(field)->Has(layer)) list.emplace_back(Layers::Name(layer));
        }
        return list;
    }
};

class CurveType final : public Copied<Curve, FieldType> {
public:
    void Read(void* field, const ContentValue& from) const override {
        constexpr std::string_view EXPECTED = "a list of keys [time, value] or [time, value, slope in, slope out]";
        if (!from.value.IsList()) return from.WrongKind(EXPECTED);
        // The keys are gathered here first and become the curve only after the last one has
        // passed, so one bad key leaves the old curve whole.
        std::vector<Curve::Key> keys;
        for (std::size_t i = 0; i < from.value.Size(); ++i) {
            const Value& key = from.value[i];
            float numbers[4]{};
            if (!ReadNumbers(from.Inside(i), numbers, 4, "a key [time, value]")) return;
            // ReadNumbers accepts anything up to 4 numbers, so keys of 0, 1 or 3 are caught here.
            // A slope in without a slope out is therefore refused.
            if (key.Size() != 2 && key.Size() != 4) return from.Inside(i).WrongKind("a key of 2 or 4 numbers");
            keys.push_back({numbers[0], numbers[1]});
            // A short key leaves both slopes unset, which is not the same as giving them as 0.
            if (key.Size() == 4) {
                keys.back().slopeIn = numbers[2];
                keys.back().slopeOut = numbers[3];
            }
        }
        *static_cast<Curve*>(field) = Curve(std::move(keys));
    }
    Value Write(const void* field, const ContentNames& /*names*/) const override {
        Value::List list;
        for (const Curve::Key& key : static_cast<const Curve*>(field)->Keys()) {
            list.emplace_back(Value::List{key.time, key.value, key.slopeIn.value_or(0), key.slopeOut.value_or(0)});
        }
        return list;
    }
};

class CallType final : public Copied<Call, FieldType> {
public:
    void Read(void* field, const ContentValue& from) const override {
        // None empties the call. A text that FindCall cannot resolve changes nothing and gets no
        // message here, since FindCall reports it itself.
        if (from.value.IsNone()) {
            *static_cast<Call*>(field) = {};
        } else if (!from.value.IsText()) {
            from.WrongKind("an operation like \"Class.Operation\"");
        } else if (const Call call = from.reader.FindCall(from); call.operation) {
            *static_cast<Call*>(field) = call;
        }
    }
    Value Write(const void* field, const ContentNames& names) const override {
        const Call& call = *static_cast<const Call*>(field);
        if (!call) return {};
        const std::string name = fmt::format("{}.{}", call.operation->owner, call.operation->name);
        // A static operation has no target to name, so "Class.Operation" is enough. Others get the
        // path of their component in front, as "path:Class.Operation".
        if (call.operation->isStatic) return name;
        return names.PathOf(*call.target, detail::TypeFor<Ref<Component>>::Get()) + ":" + name;
    }
    void Visit(void* field, ReferenceVisitor& visitor) const override {
        // The target is shown as an ordinary reference to a component, so whoever visits
        // references needs to know nothing about calls. It is visited even when the call is empty
        // or static, which keeps the sequence of visits independent of the value.
        visitor.Visit(&static_cast<Call*>(field)->target, detail::TypeFor<Ref<Component>>::Get());
    }
};

class AnythingType final : public Copied<Value, FieldType> {
public:
    // Takes whatever stands there, none included, and reports nothing. Checking the value is up to
    // whoever uses the field.
    void Read(void* field, const ContentValue& from) const override { *static_cast<Value*>(field) = from.value; }
    Value Write(const void* field, const ContentNames& /*names*/) const override {
        return *static_cast<const Value*>(field);
    }
};

template <class Type>
const FieldType& Only() {
    // Made on the first call, so FieldTypeOf can also be used while other static objects are being
    // initialised. Later calls return the same object.
    static const Type type{};
    return type;
}

} // namespace

// clang-format off
template <> const FieldType& FieldTypeOf<bool>() { return Only<NumberType<bool>>(); }
template <> const FieldType& FieldTypeOf<std::int8_t>() { return Only<NumberType<std::int8_t>>(); }
template <> const FieldType& FieldTypeOf<std::uint8_t>() { return Only<NumberType<std::uint8_t>>(); }
template <> const FieldType& FieldTypeOf<std::int16_t>() { return Only<NumberType<std::int16_t>>(); }
template <> const FieldType& FieldTypeOf<std::uint16_t>() { return Only<NumberType<std::uint16_t>>(); }
template <> const FieldType& FieldTypeOf<std::int32_t>() { return Only<NumberType<std::int32_t>>(); }
template <> const FieldType& FieldTypeOf<std::uint32_t>() { return Only<NumberType<std::uint32_t>>(); }
template <> const FieldType& FieldTypeOf<std::int64_t>() { return Only<NumberType<std::int64_t>>(); }
template <> const FieldType& FieldTypeOf<float>() { return Only<NumberType<float>>(); }
template <> const FieldType& FieldTypeOf<double>() { return Only<NumberType<double>>(); }
template <> const FieldType& FieldTypeOf<std::string>() { return Only<TextType>(); }
template <> const FieldType& FieldTypeOf<glm::vec2>() { return Only<VectorType<glm::vec2>>(); }
template <> const FieldType& FieldTypeOf<glm::vec3>() { return Only<VectorType<glm::vec3>>(); }
// Every glm::vec4 field counts as a colour, so it also accepts a text like "#FFE14D" and may be
// written as one.
template <> const FieldType& FieldTypeOf<glm::vec4>() { return Only<ColorType>(); }
template <> const FieldType& FieldTypeOf<glm::quat>() { return Only<RotationType>(); }
template <> const FieldType& FieldTypeOf<LayerMask>() { return Only<LayerMaskType>(); }
template <> const FieldType& FieldTypeOf<Curve>() { return Only<CurveType>(); }
template <> const FieldType& FieldTypeOf<Call>() { return Only<CallType>(); }
template <> const FieldType& FieldTypeOf<Value>() { return Only<AnythingType>(); }
// clang-format on

} // namespace engine
