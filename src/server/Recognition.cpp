/*
 * Looks up the devices whose digests begin as the game says, and answers with signatures made from
 * those digests. The devices are first gathered with their accounts, then narrowed to those that
 * open a played account, if there is one. Each digest that is left signs the query's signature, so
 * the digest itself stays out of the reply.
 */
#include "server/Recognition.h"

#include "engine/http/Signature.h"
#include "engine/value/Json.h"
#include "server/HttpServer.h"

namespace server {

using engine::Value;

namespace {

/// Its player would miss it.
bool IsPlayed(const Account& account) {
    return Value(account.profile)["Experience"].AsInt64() > 0 || !account.email.empty();
}

struct KnownDevice {
    std::string digest;
    Value nickName;
    bool opensPlayed; ///< lets him into an account that is played
};

std::vector<KnownDevice> FindDevices(Database& database, Accounts& accounts, const std::string& beginnings) {
    constexpr std::size_t MOST = 64, LENGTH = 4;
    Value::List known = engine::ReadJson(beginnings).value.AsList();
    if (known.size() > MOST) known.resize(MOST);
    std::vector<KnownDevice> found;
    for (const Value& beginning : known) {
        if (beginning.AsText().size() != LENGTH) continue;
        // Every hexadecimal digit sorts before 'g', so the range holds just the digests that begin
        // with ?1: for "3fa9", from "3fa9" to below "3fa9g".
        const auto devices = database.Run(
            "SELECT digest, account, isShutOut FROM devices WHERE digest >= ?1 AND digest < ?1 || 'g'", {beginning});
        for (const Database::Row& device : devices) {
            const auto account = accounts.FindById(device[1].AsInt());
            if (!account) continue;
            // A device that is shut out, or whose account is banned, is still listed, but never as
            // one that opens a played account.
            found.push_back({device[0].AsText(), Value(account->profile)["NickName"],
                             device[2].AsInt() == 0 && !account->isBanned && IsPlayed(*account)});
        }
    }
    return found;
}

} // namespace

std::optional<Value::Table> ProveKnownDevices(Database& database, Accounts& accounts, const HttpQuery& query,
                                              const std::string& beginnings, const std::optional<Account>& present) {
    if (present && IsPlayed(*present)) return std::nullopt;
    std::vector<KnownDevice> devices = FindDevices(database, accounts, beginnings);
    const bool isAnyPlayed = std::ranges::any_of(devices, &KnownDevice::opensPlayed);
    if (present && !isAnyPlayed) return std::nullopt;
    if (isAnyPlayed) std::erase_if(devices, [](const KnownDevice& device) { return !device.opensPlayed; });
    Value::List proofs;
    Value::Table names;
    for (const KnownDevice& device : devices) {
        // The first signature is also the key in `names`, so a game that holds the digest can work
        // out the same text and find the nickname under it.
        const std::string proof = engine::SignReply(device.digest, query.signature, "");
        proofs.emplace_back(proof);
        proofs.emplace_back(engine::SignReply(device.digest, query.signature, query.route));
        names[proof] = device.nickName;
    }
    // Without `present` the table comes back even if no device was found, with `proofs` and
    // `names` empty.
    return Value::Table{{"status", 1}, {"isKnown", present.has_value()}, {"proofs", proofs}, {"names", names}};
}

} // namespace server
