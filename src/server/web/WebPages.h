#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Call.h"
#include "server/HttpServer.h"

namespace server {

/// One of the pages that the game opens in the browser, with the token of its session in the address.
struct WebPage {
    std::string_view path;
    std::string_view file; ///< its template in content/server/web, without the ending
    /// Puts the template's values into the call's reply. `name` is what follows the path and a slash.
    void (*show)(Call& call, const std::string& name);
    /// Acts on a posted form. Nothing else changes anything.
    void (*act)(Call& call) = nullptr;
};

std::vector<WebPage> AccountPages();
std::vector<WebPage> ClanPages();

/// None for a path that is no page.
std::optional<HttpAnswer> AnswerWebPage(const HttpQuery& query, const ServerContent& content, Database& database,
                                        Accounts& accounts, Passwords& passwords, UnixSecond now);

} // namespace server
