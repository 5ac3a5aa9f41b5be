/*
 * Turns a finished transfer into a verdict and applies what a good reply carries. The constructor
 * does all the work in order: status line, transfer error, headers, signature, JSON, server clock,
 * then the status inside the body. From the transfer error on, a check that fails ends the work
 * there, with haveErrors still true from its initial value. A status other than 0 leads to the
 * device id and the profile changes; a status of 0 leads to AnalyzeFailure, which acts on some
 * error codes itself.
 */
#include "game/net/server/HttpResponse.h"

#include "engine/core/Log.h"
#include "engine/http/Signature.h"
#include "engine/text/Redact.h"
#include "engine/value/Json.h"
#include "game/core/json/JsonNumbers.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/PlayedElsewhere.h"
#include "game/shop/frame/PriceChange.h"

namespace game::Http {

using namespace engine;

namespace {

/// So that the sum or difference of two times still fits a whole number.
void LimitNumbers(Value& value) {
    // Two values at the limit add up to 2e18, well inside the int64 range of about 9.22e18. A
    // number beyond it, say -5e18, becomes -1e18.
    constexpr std::int64_t LARGEST = 1'000'000'000'000'000'000;
    if (value.IsList()) {
        for (Value& item : value.EditList()) LimitNumbers(item);
    } else if (value.IsTable()) {
        for (auto& [key, entry] : value.EditTable()) LimitNumbers(entry);
    } else if (std::abs(value.AsDouble()) > static_cast<double>(LARGEST)) {
        value = value.AsDouble() < 0 ? -LARGEST : LARGEST;
    }
}

} // namespace

Response::Response(const std::string& url, const Transfer& transfer, const std::string& requestSignature,
                   double askedAt)
    : transfer(transfer) {
    ReadStatusLine();
    if (!transfer.Error().empty()) {
        ReadTransferError(url);
        return;
    }
    if (!transfer.Headers()) {
        Log::Error("Http.Response: request.responseHeaders is null!");
        return;
    }
    // Before the body is parsed, so that nothing from a reply with a wrong signature reaches the
    // clock or the profile.
    if (!HasValidSignature(requestSignature)) return;

    Json json = ReadJson(text());
    if (!json.Ok()) {
        Fail(Error::InternalServerError, fmt::format("JSON parse error: {}, text: {}", json.error, Redact(text())));
    } else if (!json.value.IsTable()) {
        Fail(Error::InternalServerError, "JSON parse result is NULL, text: " + Redact(text()));
    } else {
        LimitNumbers(json.value);
        prefs = JsonPrefs(std::move(json.value));
        // First, since the profile tells when things come and end by this clock.
        if (const Value& time = prefs.Value("time"); time.IsNumber())
            GameData::FollowServerClock(UnixSecond(time.AsDouble()), askedAt);
        AnalyzeResponse();
    }
}

void Response::Fail(Error code, std::string text) {
    serverError = code;
    errorText = std::move(text);
    if (!errorText.empty()) Log::Warning("{}", errorText);
}

void Response::ReadStatusLine() {
    const std::string* status = transfer.Headers() ? transfer.Headers()->Find("STATUS") : nullptr;
    if (!status) return;
    const auto first = status->find(' ');
    if (first == std::string::npos) return;
    // For "HTTP/1.1 404 Not Found" first is 8 and second is 12, so the message begins at 13.
    const auto second = std::min(status->find(' ', first + 1), status->size()); // the reason may be empty
    const auto code = ParseInteger(std::string_view(*status).substr(first, second - first));
    if (!code) {
        Log::Warning("Can't parse HTTP status code: {}", *status);
        return;
    }
    httpStatusCode = static_cast<int>(*code);
    // In "HTTP/1.1 204" second is 12, the size of the text; without the limit substr would start
    // at 13 and throw.
    httpStatusMessage = status->substr(std::min(second + 1, status->size()));
}

void Response::ReadTransferError(const std::string& url) {
    constexpr int SERVICE_UNAVAILABLE = 503;
    serverError = Error::InternalServerError;
    errorText = transfer.Error();
    Log::Warning("Request '{}' error: {}", url, errorText);
    if (transfer.Code() != SERVICE_UNAVAILABLE) return;
    // A server under maintenance says so in the body.
    const JsonPrefs body(text());
    // The -1 stands for a missing field, so a body that is no such notice fails the test below and
    // InternalServerError remains.
    const int code = body.ValueInt("error", -1);
    const std::string message = body.ValueString("message");
    if (body.ValueInt("status", -1) != 0 || code < 1 || message.empty()) return;
    // errorText keeps the transfer's error, and statusValue stays -1, so IsRefusal is false here.
    serverError = static_cast<Error>(code);
    Log::Error("{}", message);
}

bool Response::HasValidSignature(const std::string& requestSignature) {
    // Headers() is used without a check because the constructor has already returned when it is
    // null.
    const std::string* received = transfer.Headers()->Find(SIGNATURE_HEADER);
    if (!received) {
        Fail(Error::InternalServerError, fmt::format("Request doesn't contain header '{}'", SIGNATURE_HEADER));
        return false;
    }
    // The request's own signature goes into the expected one, so a reply to another request
    // doesn't fit, even with the same body.
    if (*received == SignReply(Deployment::Current().authenticationKey, requestSignature, text())) return true;
    Fail(Error::InternalServerError, "Wrong check answer signature. May be HACK!");
    Manager::dbg("Response body: " + Redact(text()));
    return false;
}

void Response::AnalyzeResponse() {
    const auto& members = Data();
    const auto status = members.find("status");
    if (status == members.end()) {
        Fail(Error::InternalServerError, "JSON result doesn't contain key 'status'");
        return;
    }
    const auto number = ToInteger(status->second);
    if (!number) {
        Log::Error("Can't convert 'status' value to int64 value, error: {}", Redact(WriteJson(status->second)));
        // statusValue keeps its -1: an unreadable status is an error, but not a refusal.
        serverError = Error::InternalServerError;
        return;
    }
    statusValue = *number;
    if (statusValue == 0) {
        AnalyzeFailure();
        return;
    }
    Manager::dbg("Response body: " + Redact(text()));
    // The one place where a reply becomes good. Nothing below takes that back: profile changes of
    // a wrong type only give a warning.
    haveErrors = false;
    const std::string& device = prefs.Value("device").AsText();
    if (!device.empty()) ProfileInfo::SetAppGuid(device);
    const auto changes = members.find("profileChanges");
    if (changes == members.end()) return;
    if (changes->second.IsTable()) {
        ProfileInfo::ApplyProfileChanges(changes->second);
    } else {
        Log::Warning("Can't read profile changes from server answer");
    }
}

void Response::AnalyzeFailure() {
    std::string description = "JSON result 'status' equals to 0";
    if (const Value& code = prefs.Value("error"); !code.IsNone()) {
        // A code that can't be read as an int counts as InternalServerError. Without an "error"
        // entry serverError stays NoError, though haveErrors is still true.
        serverError = static_cast<Error>(ToInt(code).value_or(static_cast<int>(Error::InternalServerError)));
        description += fmt::format(", error: {} ({})", static_cast<int>(serverError), NameOf(serverError));
    }
    if (serverError == Error::PlayerEulaNotAccepted) {
        *ProfileInfo::EULA = false;
        GUIPager::SetActivePage("EULAInfoPage");
    }
    if (serverError == Error::ShopPriceChanged) TakeNewPrices(prefs.Value("options"));
    if (serverError == Error::PlayerUnknownToken) {
        // Set directly instead of through Fail, so no warning is logged; the check for a ban is
        // skipped, too.
        errorText = description;
        return AskToPlayHere();
    }
    Fail(serverError, description);
    // The key's presence is enough, whatever its value.
    if (Data().contains("banned")) GameData::QuitGame();
}

} // namespace game::Http
