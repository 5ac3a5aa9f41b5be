#pragma once
#include <string>
#include <string_view>

#include "engine/value/Value.h"

namespace server {

/// Fills a page's template. Every value is escaped: there is no way to put markup in.
///
///     {{name}}               the text or whole number of that name
///     {{#name}}…{{/name}}    once for each element of a list; for anything else once if it is set
///     {{^name}}…{{/name}}    where the other shows nothing
///
/// Inside a section, names are looked for in its value first. Throws when a mark or a section is not closed.
std::string FillHtml(std::string_view page, const engine::Value& values);

} // namespace server
