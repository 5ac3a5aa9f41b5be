/*
 * Finds out by proofs whether the present server knows this device under another id, and moves the
 * game to the folder that fits. AskIn adds the beginnings of hashed ids and a random value to a
 * request, HasAnswered tells whether the reply holds proofs, and GoOnElsewhere compares these with
 * what it computes from the full ids. It then takes up an earlier id, returns to the address's own
 * folder, or goes on in another one, if need be after asking the player. GoOnIn notes the folder
 * on the device and restarts.
 */
#include "game/net/server/KnownServers.h"

#include <unistd.h>

#include <climits>
#include <random>
#include <sstream>

#include "engine/device/Device.h"
#include "engine/http/Signature.h"
#include "engine/storage/Folder.h"
#include "engine/text/Compare.h"
#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "game/community/Verbatim.h"
#include "game/data/profile/DeviceId.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* PROOFS = "proofs";
// Four hex digits allow 65536 beginnings: enough for a server to pick out candidates, too few to
// tell it the whole digest.
constexpr std::size_t SHOWN_OF_DIGEST = 4;

/// For one way by which the answer may have come; "" stands for any.
std::string ProofOf(const Http::Request& answered, const std::string& device, const std::string& way) {
    // The digest of the id serves as the key, and the request's signature ties the proof to this
    // one request.
    return SignReply(Sha256Hex(device), answered.Signature(), way);
}
bool Proves(Http::Request& answered, const std::string& device, const std::string& way) {
    const Value proof = ProofOf(answered, device, way);
    return std::ranges::count(answered.GetResponse().Prefs().Value(PROOFS).AsList(), proof) > 0;
}
bool Proves(Http::Request& answered, const KnownServer& server, const std::string& way) {
    return std::ranges::any_of(server.devices,
                               [&](const std::string& device) { return Proves(answered, device, way); });
}

/// Another machine may have the address the next time, or a copy of the server's accounts.
bool IsThisMachine(const std::string& address, const std::string& route) {
    const std::string host = address.substr(0, address.find(':'));
    std::array<char, HOST_NAME_MAX + 1> ownName{};
    gethostname(ownName.data(), ownName.size());
    std::string own, port, server;
    // The route is read as three words: own address, port, server's address. An empty one would
    // leave own and server both empty and thus equal, so the caller has to rule that out.
    std::istringstream(route) >> own >> port >> server;
    return (server == own || server.starts_with("127.")) &&
           (host == server || EqualsIgnoreCase(host, "localhost") || EqualsIgnoreCase(host, ownName.data()));
}

/// Who he is there; empty when an older server doesn't tell.
std::string NameOn(const KnownServer& server, Http::Request& answered) {
    const auto device =
        std::ranges::find_if(server.devices, [&](const std::string& one) { return Proves(answered, one, ""); });
    // The search must have found a device: the caller keeps only servers that passed this same
    // test. Names are filed under the proof, so the reply needn't contain the id.
    return answered.GetResponse().Prefs().Value("names")[ProofOf(answered, *device, "")].AsText();
}

std::string QuestionAbout(const KnownServer& server, const std::string& name) {
    const std::string& address = Http::Manager::CurrentDomain();
    const bool isAlone = server.address.empty();
    if (name.empty())
        return Localizer::GetText(isAlone ? "msgServerPlayedAlone" : "msgSameServer", address, server.address);
    return Localizer::GetText(isAlone ? "msgServerPlayedAloneAs" : "msgSameServerAs", address, server.address,
                              Verbatim(name));
}

} // namespace

KnownServers& KnownServers::Current() {
    static PerApp<KnownServers> current;
    return *current;
}

void KnownServers::AskIn(Form& form) const {
    std::vector<std::string> devices = DeviceId::Earlier();
    for (const KnownServer& server : others) std::ranges::copy(server.devices, std::back_inserter(devices));
    // In another folder the question goes out even without ids, since the answer may lead back to
    // ownFolder.
    if (devices.empty() && folder == ownFolder) return; // whatever the answer, he stays here
    Value::List beginnings;
    for (const std::string& device : devices) beginnings.emplace_back(Sha256Hex(device).substr(0, SHOWN_OF_DIGEST));
    form.Add("known", WriteJson(beginnings));
    std::random_device source; // so that no earlier answer fits
    form.Add("once", fmt::format("{:08x}{:08x}{:08x}{:08x}", source(), source(), source(), source()));
}

bool KnownServers::HasAnswered(Http::Request& request) { return request.GetResponse().Data().contains(PROOFS); }

Task<bool> KnownServers::GoOnElsewhere(std::shared_ptr<Http::Request> answered) {
    if (!answered->GetResponse().Prefs().ValueBool("isKnown")) {
        for (const std::string& device : DeviceId::Earlier()) {
            if (!Proves(*answered, device, "")) continue;
            ProfileInfo::SetAppGuid(device); // several servers take turns at this address
            co_return false;
        }
        // The address leads to another server now, unless this is his first start in another region.
        if (Current().folder != Current().ownFolder && !DeviceId::Current().empty()) {
            Current().GoOnIn(Current().ownFolder);
            co_return true;
        }
    }
    std::vector<KnownServer> same = Current().others;
    std::erase_if(same, [&](const KnownServer& server) { return !Proves(*answered, server, ""); });
    const std::string& route = answered->Result().Route();
    // The player is not asked when just one server is left, its proof was made for this very
    // route, and the route stays on this machine. With two candidates he is asked about each in
    // turn until he agrees.
    const bool isCertain = same.size() == 1 && !route.empty() && Proves(*answered, same.front(), route) &&
                           IsThisMachine(Http::Manager::CurrentDomain(), route);
    for (const KnownServer& server : same) {
        if (!isCertain) {
            const std::string question = QuestionAbout(server, NameOn(server, *answered));
            const auto answer = StartTask(MessageBox::ShowAndWait(MessageBox::Type::Question, question));
            co_yield Until(answer);
            // After a no to the last candidate the game stays in the present folder.
            if (!answer.Result()) continue;
        }
        Current().GoOnIn(server.folder);
        co_return true;
    }
    co_return false;
}

void KnownServers::GoOnIn(const std::string& other) const {
    // The note has to be written before the restart, since it carries the choice across; a failed
    // write throws and nothing restarts.
    if (!Folder(root).Write(ownFolder + "/" + GOES_ON_FILE, other))
        throw std::runtime_error("can't write to the device");
    Device::Restart();
}

} // namespace game
