#pragma once
#include "engine/core/Ref.h"
#include "engine/value/Value.h"

namespace engine {

class Component;
struct Operation;

/// An operation that content names: "MessageBox.OnButtonPushed". Does nothing when there is none or its component is
/// gone.
class Call {
public:
    Call() = default;
    Call(const Operation* operation, Component* target);

    /// An operation without a parameter leaves the value out. What it throws is logged.
    void operator()(const Value& with = {}) const;
    void operator()(Component& item) const;
    explicit operator bool() const;
    bool operator==(const Call&) const = default;

    const Operation* operation = nullptr;
    Ref<Component> target; ///< none for a static operation
};

} // namespace engine
