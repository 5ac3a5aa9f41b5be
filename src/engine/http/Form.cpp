#include "engine/http/Form.h"

#include "engine/text/Encoding.h"

namespace engine {

std::string Form::Body() const {
    std::string body;
    for (const auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        body.append(UrlEncode(name)).append("=").append(UrlEncode(value));
    }
    return body;
}

} // namespace engine
