#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/value/Value.h"

namespace engine {

/// A Java interface that the game implements. The Java side calls it on a thread of its own, where no App is current.
class JavaProxy {
public:
    virtual ~JavaProxy() = default;
    /// A method that it does not know is ignored.
    virtual void Invoke(std::string_view method, const Value::List& arguments) = 0;

    /// As an argument of a Java call, which keeps it alive.
    static Value Pass(std::shared_ptr<JavaProxy> proxy) { return Value::Box(std::move(proxy)); }
};

/// An object of the Java side. Those that the game makes are data for a later call.
struct JavaObject {
    std::string className;
    Value::List constructorArguments = {};
    Value::Table fields = {};

    void Put(const std::string& key, Value value) { fields[key] = std::move(value); }
    Value Pass() const { return Value::Box(*this); }
};

/// A class of the application's Java side. There is none on this platform: `VkJavaStandIn` answers for the classes that
/// the game uses.
class JavaClass {
public:
    explicit JavaClass(std::string name) : name(std::move(name)) {}
    /// Throws for an unknown class or method.
    Value CallStatic(std::string_view method, const Value::List& arguments = {}) const;

private:
    std::string name;
};

} // namespace engine
