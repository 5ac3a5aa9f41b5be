#pragma once
#include <pugixml.hpp>

#include <optional>
#include <sstream>
#include <string>
#include <string_view>

#include "engine/value/Json.h"

namespace engine {

/// A stored text: one element with a version.
struct XmlText {
    static constexpr int VERSION = 1;

    explicit XmlText(const std::string& rootName) : root(document.append_child(rootName.c_str())) {
        root.append_attribute("version") = VERSION;
    }
    std::string Write() const {
        std::ostringstream text;
        document.save(text, "", pugi::format_raw | pugi::format_no_declaration);
        return text.str();
    }

    /// The root is empty when the text is damaged or of another version. The library keeps what it read before a
    /// fault, so a cut text would pass as a shorter one without this.
    explicit XmlText(std::string_view text) {
        if (!document.load_buffer(text.data(), text.size())) return;
        const pugi::xml_node first = document.first_child();
        if (!first.next_sibling() && Number<int>(first, "version") == VERSION) root = first;
    }
    /// None for a missing attribute, and for a text that is no such number to its end.
    template <class T>
    static std::optional<T> Number(const pugi::xml_node& node, const char* name) {
        return ReadJson(node.attribute(name).value()).value.TryGet<T>();
    }

    pugi::xml_document document;
    pugi::xml_node root;
};

} // namespace engine
