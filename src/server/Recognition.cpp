#include "server/Recognition.h"

#include "engine/http/Signature.h"
#include "engine/value/Json.h"
#include "server/HttpServer.h"

namespace server {

using engine::Value;

Value::List ProveKnownDevices(Database& database, const HttpQuery& query, const std::string& beginnings) {
    constexpr std::size_t MOST = 64, LENGTH = 4;
    Value::List known = engine::ReadJson(beginnings).value.AsList();
    if (known.size() > MOST) known.resize(MOST);
    Value::List proofs;
    for (const Value& beginning : known) {
        if (beginning.AsText().size() != LENGTH) continue;
        const auto devices =
            database.Run("SELECT digest FROM devices WHERE digest >= ?1 AND digest < ?1 || 'g'", {beginning});
        for (const Database::Row& device : devices) {
            for (const std::string& way : {std::string(), query.route})
                proofs.emplace_back(engine::SignReply(device[0].AsText(), query.signature, way));
        }
    }
    return proofs;
}

} // namespace server
