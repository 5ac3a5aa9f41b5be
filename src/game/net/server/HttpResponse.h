#pragma once
#include <string>

#include "engine/http/Transfer.h"
#include "game/core/json/JsonPrefs.h"
#include "game/net/server/HttpError.h"

namespace game::Http {

/// A finished transfer, checked: it must have arrived, carry the server's signature for this very request, and hold a
/// JSON object with a "status" that is not 0. The server's time, and a good reply's device id and profile changes, are
/// applied while it is built, before any caller hears of it.
class Response {
public:
    /// `requestSignature` is the "X-SIGNATURE" that the request carried, `askedAt` the real time when it was sent.
    Response(const std::string& url, const engine::Transfer& transfer, const std::string& requestSignature,
             double askedAt);

    bool HaveErrors() const { return haveErrors; }
    /// No answer came from the server at all.
    bool IsNetworkError() const { return haveErrors && !transfer.Headers(); }
    /// The server itself has said no, and so has changed nothing.
    bool IsRefusal() const { return statusValue == 0; }
    Error ServerError() const { return serverError; }
    const std::string& error() const { return errorText; }
    std::int64_t status() const { return statusValue; }
    int HttpStatusCode() const { return httpStatusCode; }
    const std::string& HttpStatusMessage() const { return httpStatusMessage; }

    const std::string& text() const { return transfer.Text(); }
    const engine::Value::Table& Data() const { return prefs.Document().AsTable(); }
    const JsonPrefs& Prefs() const { return prefs; }

private:
    void ReadStatusLine();
    void ReadTransferError(const std::string& url);
    bool HasValidSignature(const std::string& requestSignature);
    void AnalyzeResponse();
    void AnalyzeFailure();
    void Fail(Error code, std::string text);

    engine::Transfer transfer;
    JsonPrefs prefs{engine::Value()};
    bool haveErrors = true;
    Error serverError = Error::NoError;
    std::string errorText;
    std::int64_t statusValue = -1;
    int httpStatusCode = 0;
    std::string httpStatusMessage;
};

} // namespace game::Http
