/*
 * Sends static Java calls to the current App's VkJavaStandIn, chosen by the name of the class.
 */
#include "engine/ports/JavaBridge.h"

#include <stdexcept>

#include "engine/core/App.h"
#include "engine/ports/VkJavaStandIn.h"

namespace engine {

Value JavaClass::CallStatic(std::string_view method, const Value::List& arguments) const {
    std::optional<Value> result;
    auto& vk = App::Current().Use<VkJavaStandIn>();
    if (name == VkJavaStandIn::WRAPPER_CLASS) result = vk.CallWrapper(method, arguments);
    if (name == VkJavaStandIn::SDK_CLASS) result = vk.CallSdk(method);
    if (!result) throw std::invalid_argument(fmt::format("There is no Java method {}.{}", name, method));
    return *result;
}

} // namespace engine
