/*
 * Turns the compiler's name for a type into readable C++; a name that cannot be demangled comes
 * back unchanged.
 */
#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string ReadableTypeName(const char* typeInfoName) {
    int status = 0;
    char* name = abi::__cxa_demangle(typeInfoName, nullptr, nullptr, &status);
    std::string readable = status == 0 ? name : typeInfoName;
    // The demangler's result comes from malloc; null is fine here.
    std::free(name);
    return readable;
}

std::string ReadableTypeName(const std::type_info& type) { return ReadableTypeName(type.name()); }

} // namespace engine
