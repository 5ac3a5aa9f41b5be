/*
 * Collects the reply to one request and settles how it ended. The transport feeds in header lines
 * and body parts; a false return tells it to break off, and the reason is kept until `End`. `End`
 * completes the file or bundle, picks the error to report and finishes the exchange, while `Abort`
 * gets there early by stopping the transport first.
 */
#include "engine/http/Exchange.h"

namespace engine {

bool Exchange::Refuse(const char* why) {
    refusal = why;
    return false;
}

bool Exchange::RefuseFile() {
    isUnwritable = true;
    return Refuse("The file can't be written");
}

// The sum runs over all header lines of the exchange, including those of replies that merely
// redirect.
bool Exchange::OnHeaderLine(std::string_view line) {
    headerBytes += line.size();
    if (headerBytes > MAX_HEADERS) return Refuse("The headers of the reply are too long");
    if (!headers) headers.emplace();
    headers->AddLine(line);
    return true;
}

bool Exchange::OnBody(std::string_view part) {
    receivedBytes += part.size();
    // The file receives successful replies alone. The text of an error reply goes into `body`
    // instead, under its length limit.
    if (file && IsSuccess()) return file->Write(part) || RefuseFile();
    // Checked before appending, so `body` can't outgrow the limit; a reply of exactly
    // `longestReply` bytes still passes.
    if (body.size() + part.size() > longestReply) return Refuse("The reply is too long");
    body += part;
    return true;
}

void Exchange::End(std::string transportError) {
    transport = nullptr;
    if (transportError.empty() && refusal.empty() && IsSuccess()) {
        // Completing the file can fail too. It has to come before `error` is chosen, so that this
        // refusal is still reported.
        if (file && !file->Finish()) RefuseFile();
        if (isBundle) bundle = BundleFile::Read(body);
    }
    // A refusal of our own wins: the transport would merely report that its callback broke off the
    // transfer.
    error = refusal.empty() ? std::move(transportError) : refusal;
    file.reset();
    Finish();
}

// `Stop` may drop the transport's share of this exchange, so the caller must hold one of its own,
// as the destructor of `CurlTransport` does. `Stop` also has to precede `End`, which clears
// `transport`.
void Exchange::Abort() {
    if (IsDone()) return;
    if (transport) transport->Stop(*this);
    End("aborted");
}

} // namespace engine
