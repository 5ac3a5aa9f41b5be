#include "engine/http/WebRequest.h"

namespace engine {

std::string WebRequest::Path() const {
    const std::size_t scheme = url.find("://");
    const std::size_t host = scheme == url.npos ? 0 : scheme + 3;
    const std::size_t end = std::min(url.find_first_of("?#", host), url.size());
    const std::size_t path = url.find('/', host);
    return path < end ? url.substr(path, end - path) : "/";
}

} // namespace engine
