#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// The fields of a post, in order; the same name may come twice.
class Form {
public:
    void Add(std::string name, std::string value) { fields.emplace_back(std::move(name), std::move(value)); }
    const std::vector<std::pair<std::string, std::string>>& Fields() const { return fields; }

    /// The very bytes that are sent: signatures cover them.
    std::string Body() const;

private:
    std::vector<std::pair<std::string, std::string>> fields;
};

} // namespace engine
