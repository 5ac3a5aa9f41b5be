/*
 * Runs an operation named by content, if it can be called. A refused value and an exception both
 * end in the log, so the caller goes on.
 */
#include "engine/content/Call.h"

#include "engine/content/ClassInfo.h"
#include "engine/core/Component.h"
#include "engine/core/Log.h"

namespace engine {

Call::Call(const Operation* operation, Component* target) : operation(operation), target(target) {}

// Only a static operation can do without a target.
Call::operator bool() const { return operation && (operation->isStatic || target); }

void Call::operator()(const Value& with) const {
    if (!*this) return;
    try {
        if (!operation->run(target.Get(), with))
            Log::Error("{}.{} can't take the value that it was called with", operation->owner, operation->name);
    } catch (...) {
        LogCaught("operation called by content");
    }
}

void Call::operator()(Component& item) const { (*this)(Value::Box(Ref<Component>(&item))); }

} // namespace engine
