/*
 * Opens one SQLite file, checks and migrates it, and runs statements on it with their values
 * bound. The constructor needs its order: the integrity check comes before the steps that write,
 * and the settings and `sha256` are there before `Migrate` runs the schema. `Run` keeps the
 * statements it prepares, by their text; the header declares them after the connection, so they
 * are finalized before it is closed. `Check` turns a bad status into a `Failure`, on which an open
 * `Transaction` rolls back.
 */
#include "server/Database.h"

#include <sqlite3.h>

#include "engine/text/Digest.h"
#include "server/Schema.h"

namespace server {

using engine::Value;

namespace {

constexpr int PATIENCE = 1000; ///< milliseconds, while another program writes

int Bind(sqlite3_stmt* statement, int place, const Value& value) {
    using enum engine::ValueKind;
    switch (value.Kind()) {
        case None: return sqlite3_bind_null(statement, place);
        case Bool: return sqlite3_bind_int(statement, place, value.AsBool());
        case Float:
        case Double: return sqlite3_bind_double(statement, place, value.AsDouble());
        case Text:
            // SQLite copies the text, because the kept statement outlives `value`. With the length
            // given, a zero byte doesn't end it.
            return sqlite3_bind_text64(statement, place, value.AsText().data(), value.AsText().size(), SQLITE_TRANSIENT,
                                       SQLITE_UTF8);
        default: return value.IsNumber() ? sqlite3_bind_int64(statement, place, value.AsInt64()) : SQLITE_MISMATCH;
    }
}

Value Column(sqlite3_stmt* statement, int column) {
    switch (sqlite3_column_type(statement, column)) {
        case SQLITE_NULL: return {};
        case SQLITE_INTEGER: return static_cast<std::int64_t>(sqlite3_column_int64(statement, column));
        case SQLITE_FLOAT: return sqlite3_column_double(statement, column);
        default: {
            // The order counts: asking for the text may convert the value, and the bytes are then
            // counted on the converted form. Blobs come this way too.
            const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
            return std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(statement, column)));
        }
    }
}

/// `sha256(text)` in a statement.
void Sha256Function(sqlite3_context* context, int /*count*/, sqlite3_value** arguments) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_value_text(arguments[0]));
    const std::string digest = engine::Sha256Hex({text, static_cast<std::size_t>(sqlite3_value_bytes(arguments[0]))});
    sqlite3_result_text(context, digest.c_str(), -1, SQLITE_TRANSIENT);
}

} // namespace

void Database::Closing::operator()(sqlite3* connection) const { sqlite3_close(connection); }
void Database::Closing::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

// One that began by reading could not go on after another program's write.
Database::Transaction::Transaction(Database& database) : database(database) { database.Run("BEGIN IMMEDIATE"); }

// Autocommit is back on after `Commit`, so this acts only on a transaction left early. `Run` could
// throw here, which would end the program during another exception; hence the plain call.
Database::Transaction::~Transaction() {
    sqlite3* connection = database.connection.get();
    if (sqlite3_get_autocommit(connection) == 0) sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

Database::Database(const std::string& file) : file(file) {
    sqlite3* opened = nullptr;
    const int status = sqlite3_open(file.c_str(), &opened);
    // Taken over before the status is looked at: SQLite gives a handle for most failures too, and
    // `Check` reads the message from it.
    connection.reset(opened);
    Check(status);
    sqlite3_busy_timeout(opened, PATIENCE);
    const std::string verdict = Run("PRAGMA quick_check(1)").at(0).at(0).AsText();
    if (verdict != "ok") throw Failure(fmt::format("{} is damaged; put a backup in its place ({})", file, verdict));
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = FULL");
    // SQLite ignores this one inside a transaction, so it has to come before `Migrate`.
    Run("PRAGMA foreign_keys = ON");
    Run("PRAGMA secure_delete = ON");
    Check(sqlite3_create_function(opened, "sha256", 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr, Sha256Function,
                                  nullptr, nullptr));
    Migrate();
}

// `user_version` counts the steps already done: with 3 in the file and 5 in SCHEMA, steps 3 and 4
// run and 5 is written. One transaction holds them, so a failing step leaves the file at 3.
void Database::Migrate() {
    const auto version = static_cast<std::size_t>(Run("PRAGMA user_version").at(0).at(0).AsInt64());
    if (version > std::size(SCHEMA)) throw Failure(file + " was written by a newer server");
    Transaction transaction(*this);
    for (std::size_t step = version; step < std::size(SCHEMA); ++step) {
        Check(sqlite3_exec(connection.get(), SCHEMA[step], nullptr, nullptr, nullptr));
    }
    Run(fmt::format("PRAGMA user_version = {}", std::size(SCHEMA))
            .c_str()); // always: it shows that the file can be written
    transaction.Commit();
}

void Database::Check(int status) const {
    if (status == SQLITE_OK || status == SQLITE_DONE) return;
    const bool isDamaged = status == SQLITE_CORRUPT || status == SQLITE_NOTADB;
    throw Failure(fmt::format("{}{}: {}", file, isDamaged ? " is damaged; put a backup in its place" : "",
                              sqlite3_errmsg(connection.get())));
}

std::vector<Database::Row> Database::Run(const char* sql, const std::vector<Value>& parameters) {
    auto found = statements.find(std::string_view(sql));
    if (found == statements.end()) {
        sqlite3_stmt* prepared = nullptr;
        Check(sqlite3_prepare_v2(connection.get(), sql, -1, &prepared, nullptr));
        found = statements.emplace(sql, std::unique_ptr<sqlite3_stmt, Closing>(prepared)).first;
    }
    // Resets the statement on every way out, also by an exception, and doesn't finalize it, since
    // `statements` owns it. Bindings outlast a reset, so a call must give a value for each "?" or
    // it gets an earlier one.
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> running(found->second.get(), sqlite3_reset);
    int place = 0;
    for (const Value& parameter : parameters) Check(Bind(running.get(), ++place, parameter));

    std::vector<Row> rows;
    int status = SQLITE_OK;
    while ((status = sqlite3_step(running.get())) == SQLITE_ROW) {
        Row& row = rows.emplace_back();
        for (int column = 0; column < sqlite3_column_count(running.get()); ++column)
            row.push_back(Column(running.get(), column));
    }
    Check(status);
    return rows;
}

std::int64_t Database::LastId() const { return sqlite3_last_insert_rowid(connection.get()); }

} // namespace server
