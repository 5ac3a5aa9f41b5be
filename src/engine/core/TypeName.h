#pragma once
#include <string>
#include <typeinfo>

namespace engine {

/// "game::Dispatcher": a type as people write it.
std::string ReadableTypeName(const std::type_info& type);
std::string ReadableTypeName(const char* typeInfoName);

} // namespace engine
