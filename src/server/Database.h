#pragma once
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/value/Value.h"

struct sqlite3;
struct sqlite3_stmt;

namespace server {

/// The server's one file of data. Values reach it only as bound parameters; every failure throws `Failure`.
class Database {
public:
    struct Failure : std::runtime_error {
        using runtime_error::runtime_error;
    };
    /// The columns of one row, as none, int64, double or text.
    using Row = std::vector<engine::Value>;

    /// All that happens in it is kept by `Commit`, or not at all. One that changes nothing writes nothing.
    class Transaction {
    public:
        explicit Transaction(Database& database);
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;
        ~Transaction();

        void Commit() { database.Run("COMMIT"); }

    private:
        Database& database;
    };

    /// Refuses a damaged file and one of a newer server; brings an older one up to date.
    explicit Database(const std::string& file);

    /// One statement of our own, with a "?" for each parameter: `Run("SELECT id FROM accounts WHERE email = ?",
    /// {email})`.
    std::vector<Row> Run(const char* sql, const std::vector<engine::Value>& parameters = {});
    std::int64_t LastId() const; ///< of the row inserted last

private:
    struct Closing {
        void operator()(sqlite3* connection) const;
        void operator()(sqlite3_stmt* statement) const;
    };

    void Migrate();
    void Check(int status) const;

    std::string file;
    std::unique_ptr<sqlite3, Closing> connection;
    std::map<std::string, std::unique_ptr<sqlite3_stmt, Closing>, std::less<>> statements; ///< by their text
};

} // namespace server
