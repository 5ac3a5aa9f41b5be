#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// The fields of a post, in order; the same name may come twice.
class Form {
public:
    /// The other way round, for those who answer.
    static Form Read(std::string_view body);

    void Add(std::string name, std::string value) { fields.emplace_back(std::move(name), std::move(value)); }
    const std::vector<std::pair<std::string, std::string>>& Fields() const { return fields; }

    /// The first of this name; null when there is none.
    const std::string* Find(std::string_view name) const;

    /// The very bytes that are sent: signatures cover them.
    std::string Body() const;

private:
    std::vector<std::pair<std::string, std::string>> fields;
};

} // namespace engine
