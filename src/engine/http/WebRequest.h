#pragma once
#include <string>
#include <string_view>

#include "engine/value/OrderedMap.h"

namespace engine {

enum class HttpMethod { Get, Post };

struct WebRequest {
    HttpMethod method = HttpMethod::Get;
    std::string url;
    OrderedMap<std::string, std::string> headers;
    std::string body;

    /// From the first "/" after the host, without the query.
    std::string Path() const;
};

} // namespace engine
