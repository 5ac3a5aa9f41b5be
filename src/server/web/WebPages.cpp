/*
 * Answers the browser's requests for pages. The style sheet and legal texts come first and need no
 * token; for the rest, the path picks a WebPage and the token in the address picks the account. A
 * posted form runs the page's `act` in a transaction: success commits and redirects, while a
 * refusal goes on to `show` like a plain visit, with the reason added. One Call carries form,
 * reply and error through these steps, and its reply becomes the template's values.
 */
#include "server/web/WebPages.h"

#include <stdexcept>

#include "engine/text/Encoding.h"
#include "rules/TextLengths.h"
#include "server/Clans.h"
#include "server/web/Html.h"

namespace server {

using engine::Value;

namespace {

constexpr const char* HTML = "text/html; charset=utf-8";
constexpr std::string_view LEGAL_PAGES[] = {"/eula", "/privacy", "/en/eula", "/en/privacy"};

// Codes without a text of their own get the general one, so a refused form always shows some
// reason.
std::string ExplainRefusal(int error) {
    switch (static_cast<ServerError>(error)) {
        case ServerError::InvalidFeedbackMessage:
            return fmt::format("A letter needs an e-mail address and up to {} characters of text.",
                               rules::MAX_MESSAGE_LENGTH);
        case ServerError::PlayerNotInClan: return "You are in no clan.";
        case ServerError::ClanInvalidName:
            return fmt::format("A clan's name has {} to {} visible characters.", Clans::SHORTEST_NAME,
                               Clans::LONGEST_NAME);
        case ServerError::ClanInvalidSlogan:
            return fmt::format("A slogan is one line of up to {} characters.", Clans::LONGEST_SLOGAN);
        case ServerError::ClanLowLevelForCreateClan:
        case ServerError::ClanLowLevelForJoinClan:
            return fmt::format("Clans are open from level {}.", Clans::MIN_LEVEL);
        case ServerError::ClanIsFull: return "The clan is full.";
        case ServerError::ClanNameAlreadyExists: return "A clan of this name exists already.";
        case ServerError::ClanCanNotRemoveCommander: return "The commander is the last to leave.";
        case ServerError::ClanMemberAlreadyInClan: return "You are in a clan already.";
        case ServerError::ClanMemberIsNotCommander: return "Only the clan's commander can do this.";
        case ServerError::ClanPlayerIsNotInClan: return "This player is not in the clan.";
        default: return "This can't be done now.";
    }
}

/// The address holds the token, so neither a cache nor another site may learn it.
HttpAnswer PrivateAnswer(int code, std::string html) {
    // The policy allows no scripts at all, and styles and images only from this server. An inline
    // style in a template would be ignored by the browser.
    return {.code = code,
            .type = HTML,
            .body = std::move(html),
            .headers = {
                {"Cache-Control", "no-store"},
                {"Referrer-Policy", "no-referrer"},
                {"X-Content-Type-Options", "nosniff"},
                {"Content-Security-Policy",
                 "default-src 'none'; style-src 'self'; img-src 'self'; form-action 'self'; frame-ancestors 'none'"}}};
}

std::string Render(const ServerContent& content, std::string_view file, const Value& values) {
    std::string page;
    // The head is joined on before the filling, so it can use the same values as the page behind
    // it.
    for (const std::string_view part : {std::string_view("_head"), file}) {
        const auto text = content.folder.Read(fmt::format("web/{}.html", part));
        if (!text) throw std::runtime_error(fmt::format("The page {} is missing", part));
        page += *text;
    }
    return FillHtml(page, values);
}

/// A text of the operator's; its first line is the heading.
std::optional<HttpAnswer> LegalPage(const ServerContent& content, const std::string& path) {
    // The path has been compared with LEGAL_PAGES and starts with a slash: `/en/eula` reads
    // `pages/en/eula.txt`.
    const auto text = content.folder.Read("pages" + path + ".txt");
    if (!text) return std::nullopt;
    // `npos` is the largest number, so `min` turns a failed search into the end of the text. For
    // "Terms\n\nText", the heading ends at 5 and the text starts at 7; without a line break,
    // everything is heading.
    const std::size_t end = std::min(text->find('\n'), text->size());
    const std::size_t rest = std::min(text->find_first_not_of('\n', end), text->size());
    const Value::Table values{{"heading", text->substr(0, end)}, {"text", text->substr(rest)}};
    return PrivateAnswer(200, Render(content, "legal", values));
}

// Returns a copy, as the tables live only as long as the loop.
std::optional<WebPage> FindWebPage(std::string_view path) {
    for (const auto& table : {AccountPages(), ClanPages()}) {
        for (const WebPage& page : table) {
            // The added slash keeps `/searchClansX` from passing for `/searchClans`. A path that
            // ends in a slash itself would need two, so `/public/profile/` does not swallow
            // `/public/profile/feedback`.
            if (path == page.path || path.starts_with(fmt::format("{}/", page.path))) return page;
        }
    }
    return std::nullopt;
}

} // namespace

std::optional<HttpAnswer> AnswerWebPage(const HttpQuery& query, const ServerContent& content, Database& database,
                                        Accounts& accounts, Passwords& passwords, UnixSecond now) {
    if (query.path == "/public/style.css")
        return HttpAnswer{.type = "text/css", .body = content.folder.Read("web/style.css").value_or("")};
    if (std::ranges::count(LEGAL_PAGES, query.path) > 0) return LegalPage(content, query.path);
    const auto page = FindWebPage(query.path);
    if (!page) return std::nullopt;

    const engine::Form parameters = engine::Form::Read(query.parameters);
    // Taken from the address for posted forms too, whose own fields are in the body.
    const std::string token = parameters.Find("token") ? *parameters.Find("token") : "";
    auto account = accounts.FindByToken(token);
    // An unknown token and a banned account get the same answer.
    if (!account || account->isBanned) return PrivateAnswer(403, Render(content, "closed", {}));

    // On a plain visit the address's parameters serve as the form, which is how ShowSearch gets
    // its `search`.
    const engine::Form form = query.isPost ? engine::Form::Read(query.body) : parameters;
    Call call{content, database, accounts, *account, form, now};
    call.passwords = &passwords;
    if (query.isPost) {
        if (!page->act) return PrivateAnswer(405, "");
        Database::Transaction transaction(database);
        page->act(call);
        // After an error nothing is committed, and the page is shown again below with the refused
        // form's values.
        if (call.error == 0) {
            transaction.Commit();
            // On to a plain page, so that loading it again posts nothing.
            const std::string next = call.reply.contains("next") ? call.reply["next"].AsText() : query.path;
            HttpAnswer answer = PrivateAnswer(303, "");
            answer.headers["Location"] = fmt::format("{}?token={}&done=1", next, engine::UrlEncode(token));
            return answer;
        }
    }
    // An address that is just the page's path is shorter than the start of the name; `min` keeps
    // `substr` from throwing and leaves the name empty. `/public/profile/searchClans/Red%20Fox`
    // gives "Red Fox".
    page->show(call, engine::UrlDecode(query.path.substr(std::min(page->path.size() + 1, query.path.size()))));
    // Set after `show`, since ShowProfile replaces the whole reply.
    call.reply["token"] = token;
    call.reply["me"] = call.Profile("NickName");
    // The redirect after a successful form adds `done`. A form posted from such an address is not
    // done yet, hence the check for a post.
    call.reply["isDone"] = !query.isPost && parameters.Find("done") != nullptr;
    if (call.error != 0) call.reply["error"] = ExplainRefusal(call.error);
    return PrivateAnswer(call.error == 0 ? 200 : 400, Render(content, page->file, call.reply));
}

} // namespace server
