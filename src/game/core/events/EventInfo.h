#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/math/Vectors.h"
#include "engine/value/ByteWriter.h"
#include "engine/value/Value.h"
#include "game/core/events/EventId.h"
#include "game/data/VehicleEffect.h"

namespace game {

/// Goes through the fields of a payload to write, read or tell them, so that each class lists them once.
/// Fields without a name are left out of log lines.
class EventFields {
public:
    static constexpr engine::ByteOrder LITTLE = engine::ByteOrder::Little;
    static constexpr engine::ByteOrder BIG = engine::ByteOrder::Big;

    virtual ~EventFields() = default;
    virtual void Int(int& value, engine::ByteOrder order, const char* name = nullptr) = 0;
    virtual void ByteBool(bool& value, const char* name = nullptr) = 0;
    virtual void IntBool(bool& value, engine::ByteOrder order, const char* name = nullptr) = 0;
    virtual void Double(double& value) = 0;
    virtual void Vector(engine::Vector3& value) = 0;
    virtual void Text(std::string& value) = 0;
    virtual void Effect(VehicleEffect& value) = 0;
    virtual void Objects(engine::Value::List& value) = 0;
};

/// The payload of a bus event. Its subclasses are named by their fields: I int, B bool, D double, V vector, S string,
/// E vehicle effect, U values of any type.
class EventInfo {
public:
    virtual ~EventInfo() = default;

    /// Stops all further local delivery; never taken back.
    void CancelForNextPriority() const { cancelled = true; }
    bool Cancelled() const { return cancelled; }

    virtual void Visit(EventFields& fields) = 0;
    virtual const char* Name() const = 0;
    /// Whether it has the fields that the letters name: "" none, "IIV" those of `EventInfo_IIV`. After a U stands a
    /// letter for each of its values; O is a boxed object, ? may also be missing.
    bool Has(std::string_view letters) const;
    /// For log lines: "EventInfo_IB: int1 = 1, bool1 = True", or the name alone.
    std::string ToString() const;

    /// The bytes that travel; empty for an event without data. None when a value may not travel.
    std::optional<engine::Value::Bytes> Serialize() const;
    /// False when the bytes end too early or make no sense. Bytes beyond the layout are ignored.
    bool Deserialize(std::span<const std::uint8_t> bytes);

    /// An empty payload of the class that travels with this id; none for ids that have none.
    static std::unique_ptr<EventInfo> Make(int id);
    /// The payload of a received event; none when it can't be read, with one error line for an unknown id.
    static std::unique_ptr<EventInfo> CommonDeserialize(int id, std::span<const std::uint8_t> bytes);

private:
    mutable bool cancelled = false;
};

/// The payload as the class that the event's senders use. A wrong or missing one throws, which ends this handler alone.
template <class T>
const T& As(const EventInfo* info) {
    if (!info) throw std::bad_cast();
    return dynamic_cast<const T&>(*info);
}

class EventInfo_SimpleEvent : public EventInfo {
public:
    void Visit(EventFields&) override {}
    const char* Name() const override { return "EventInfo_SimpleEvent"; }
};

class EventInfo_I : public EventInfo {
public:
    explicit EventInfo_I(int int1 = 0) : int1(int1) {}
    void Visit(EventFields& fields) override { fields.Int(int1, fields.LITTLE, "int1"); }
    const char* Name() const override { return "EventInfo_I"; }

    int int1;
};

class EventInfo_II : public EventInfo {
public:
    explicit EventInfo_II(int int1 = 0, int int2 = 0) : int1(int1), int2(int2) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.BIG, "int1");
        fields.Int(int2, fields.BIG, "int2");
    }
    const char* Name() const override { return "EventInfo_II"; }

    int int1, int2;
};

class EventInfo_IIV : public EventInfo {
public:
    static constexpr std::size_t SIZE = 20; ///< bytes that travel

    explicit EventInfo_IIV(int activeId = 0, int passiveId = 0, const engine::Vector3& point = {})
        : int1(activeId), int2(passiveId), vector(point) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.LITTLE);
        fields.Int(int2, fields.LITTLE);
        fields.Vector(vector);
    }
    const char* Name() const override { return "EventInfo_IIV"; }

    int int1, int2;
    engine::Vector3 vector;
};

class EventInfo_IV : public EventInfo {
public:
    explicit EventInfo_IV(int int1 = 0, const engine::Vector3& vector = {}) : int1(int1), vector(vector) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.LITTLE);
        fields.Vector(vector);
    }
    const char* Name() const override { return "EventInfo_IV"; }

    int int1;
    engine::Vector3 vector;
};

class EventInfo_III : public EventInfo {
public:
    explicit EventInfo_III(int int1 = 0, int int2 = 0, int int3 = 0) : int1(int1), int2(int2), int3(int3) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.BIG, "int1");
        fields.Int(int2, fields.BIG, "int2");
        fields.Int(int3, fields.BIG, "int3");
    }
    const char* Name() const override { return "EventInfo_III"; }

    int int1, int2, int3;
};

class EventInfo_IIIV : public EventInfo {
public:
    static constexpr std::size_t SIZE = 24; ///< bytes that travel

    explicit EventInfo_IIIV(int int1 = 0, int int2 = 0, int int3 = 0, const engine::Vector3& point = {})
        : int1(int1), int2(int2), int3(int3), vector(point) {}
    void Visit(EventFields& fields) override {
        for (int* number : {&int1, &int2, &int3}) fields.Int(*number, fields.LITTLE);
        fields.Vector(vector);
    }
    const char* Name() const override { return "EventInfo_IIIV"; }

    int int1, int2, int3;
    engine::Vector3 vector;
};

class EventInfo_S : public EventInfo {
public:
    explicit EventInfo_S(std::string str1 = {}) : str1(std::move(str1)) {}
    void Visit(EventFields& fields) override { fields.Text(str1); }
    const char* Name() const override { return "EventInfo_S"; }

    std::string str1;
};

class EventInfo_IIII : public EventInfo {
public:
    explicit EventInfo_IIII(int int1 = 0, int int2 = 0, int int3 = 0, int int4 = 0)
        : int1(int1), int2(int2), int3(int3), int4(int4) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.BIG, "int1");
        fields.Int(int2, fields.BIG, "int2");
        fields.Int(int3, fields.BIG, "int3");
        fields.Int(int4, fields.BIG, "int4");
    }
    const char* Name() const override { return "EventInfo_IIII"; }

    int int1, int2, int3, int4;
};

class EventInfo_B : public EventInfo {
public:
    explicit EventInfo_B(bool bool1 = false) : bool1(bool1) {}
    void Visit(EventFields& fields) override { fields.ByteBool(bool1, "bool1"); }
    const char* Name() const override { return "EventInfo_B"; }

    bool bool1;
};

class EventInfo_IID : public EventInfo {
public:
    explicit EventInfo_IID(int int1 = 0, int int2 = 0, double dbl1 = 0) : int1(int1), int2(int2), dbl1(dbl1) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.BIG);
        fields.Int(int2, fields.BIG);
        fields.Double(dbl1);
    }
    const char* Name() const override { return "EventInfo_IID"; }

    int int1, int2;
    double dbl1;
};

class EventInfo_IE : public EventInfo {
public:
    static constexpr std::size_t SIZE = 31; ///< bytes that travel

    explicit EventInfo_IE(int int1 = 0, VehicleEffect effect = {}) : int1(int1), effect(std::move(effect)) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.LITTLE);
        fields.Effect(effect);
    }
    const char* Name() const override { return "EventInfo_IE"; }

    int int1;
    VehicleEffect effect;
};

class EventInfo_IB : public EventInfo {
public:
    explicit EventInfo_IB(int int1 = 0, bool bool1 = false) : int1(int1), bool1(bool1) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.BIG, "int1");
        fields.IntBool(bool1, fields.BIG, "bool1");
    }
    const char* Name() const override { return "EventInfo_IB"; }

    int int1;
    bool bool1;
};

class EventInfo_IIIIV : public EventInfo {
public:
    static constexpr std::size_t SIZE = 28; ///< bytes that travel

    explicit EventInfo_IIIIV(int int1 = 0, int int2 = 0, int int3 = 0, int int4 = 0, const engine::Vector3& point = {})
        : int1(int1), int2(int2), int3(int3), int4(int4), vector(point) {}
    void Visit(EventFields& fields) override {
        for (int* number : {&int1, &int2, &int3, &int4}) fields.Int(*number, fields.LITTLE);
        fields.Vector(vector);
    }
    const char* Name() const override { return "EventInfo_IIIIV"; }

    int int1, int2, int3, int4;
    engine::Vector3 vector;
};

class EventInfo_BIIII : public EventInfo {
public:
    static constexpr std::size_t SIZE = 20; ///< bytes that travel

    explicit EventInfo_BIIII(bool bool1 = false, int int1 = 0, int int2 = 0, int int3 = 0, int int4 = 0)
        : bool1(bool1), int1(int1), int2(int2), int3(int3), int4(int4) {}
    void Visit(EventFields& fields) override {
        fields.IntBool(bool1, fields.LITTLE);
        for (int* number : {&int1, &int2, &int3, &int4}) fields.Int(*number, fields.LITTLE);
    }
    const char* Name() const override { return "EventInfo_BIIII"; }

    bool bool1;
    int int1, int2, int3, int4;
};

/// Values of any type; handlers know their order from the event id.
class EventInfo_U : public EventInfo {
public:
    explicit EventInfo_U(engine::Value::List objects = {}) : objects(std::move(objects)) {}
    void Visit(EventFields& fields) override { fields.Objects(objects); }
    const char* Name() const override { return "EventInfo_U"; }
    /// None beyond the end.
    const engine::Value& operator[](std::size_t index) const;

    engine::Value::List objects;
};

class EventInfo_IIB : public EventInfo {
public:
    explicit EventInfo_IIB(int int1 = 0, int int2 = 0, bool bool1 = false) : int1(int1), int2(int2), bool1(bool1) {}
    void Visit(EventFields& fields) override {
        fields.Int(int1, fields.BIG, "int1");
        fields.Int(int2, fields.BIG, "int2");
        fields.ByteBool(bool1, "bool1");
    }
    const char* Name() const override { return "EventInfo_IIB"; }

    int int1, int2;
    bool bool1;
};

} // namespace game
