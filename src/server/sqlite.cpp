#include "server/sqlite.h"

#include <fcntl.h>
#include <unistd.h>

#include <sqlite3.h>

namespace {

/// `file` is only needed if the database couldn't be opened.
[[noreturn]] void Fail(sqlite3* database, const char* file = nullptr) {
    const int code = sqlite3_errcode(database);
    if (!file) file = sqlite3_db_filename(database, "main");
    const std::string why = std::string(file ? file : "") + ": " + sqlite3_errmsg(database);
    if (code == SQLITE_FULL || code == SQLITE_IOERR) throw DiskFull(why);
    throw std::runtime_error(why);
}

}  // namespace

Sqlite::Sqlite(const std::filesystem::path& file, const char* schema, Care care) {
    // Create a new file with access for its owner only; the files that belong to it get the same rights. An existing
    // file isn't opened here, since closing it would release all locks that this process holds on it.
    if (file != ":memory:") close(open(file.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, 0600));
    try {
        if (sqlite3_open(file.c_str(), &database) != SQLITE_OK) Fail(database, file.c_str());
        // A file that belongs to another user is opened all the same, but a world could keep nothing in it.
        if (care == PulledPlug && sqlite3_db_readonly(database, "main") == 1) {
            throw DiskFull(file.string() + " cannot be written");
        }
        sqlite3_busy_timeout(database, 5000);
        if (care == OnlyKill) Run("PRAGMA locking_mode = EXCLUSIVE");
        Run("PRAGMA journal_mode = WAL");
        Run(care == PulledPlug ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
        Run(schema);
    } catch (...) {
        sqlite3_close(database);
        throw;
    }
}

Sqlite::~Sqlite() {
    for (const auto& [sql, statement] : statements) sqlite3_finalize(statement);
    sqlite3_close(database);
}

void Sqlite::Run(const char* sql) {
    if (sqlite3_exec(database, sql, nullptr, nullptr, nullptr)) Fail(database);
}

bool Sqlite::InStep() const { return !sqlite3_get_autocommit(database); }

sqlite3_stmt* Sqlite::Prepare(const char* sql) {
    sqlite3_stmt*& kept = statements[sql];
    if (!kept && sqlite3_prepare_v3(database, sql, -1, SQLITE_PREPARE_PERSISTENT, &kept, nullptr)) {
        Fail(database);
    }
    return kept;
}

void Sqlite::Bind(sqlite3_stmt* statement, int place, std::string_view text) {
    // An empty text must not become a missing one.
    const char* start = text.empty() ? "" : text.data();
    sqlite3_bind_text(statement, place, start, static_cast<int>(text.size()), SQLITE_TRANSIENT);
}
void Sqlite::Bind(sqlite3_stmt* statement, int place, int64_t whole) { sqlite3_bind_int64(statement, place, whole); }

Sqlite::Rows::~Rows() { sqlite3_reset(statement); }

bool Sqlite::Rows::Next() {
    const int result = sqlite3_step(statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) {
        Fail(sqlite3_db_handle(statement));
    }
    return result == SQLITE_ROW;
}

std::string Sqlite::Rows::Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(statement, column))) : "";
}

int64_t Sqlite::Rows::Whole(int column) const { return sqlite3_column_int64(statement, column); }
