#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

/// The disk is full, or can't be written to for another reason.
struct DiskFull : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A database file. Written data survives a killed process; every failure is an exception.
class Sqlite {
public:
    /// What a finished write survives: only a killed process, or also a power failure. The latter has to wait for the
    /// disk each time. With `OnlyKill`, the file belongs to one process, and can be read even if the disk is full.
    enum Care { OnlyKill, PulledPlug };
    Sqlite(const std::filesystem::path& file, const char* schema, Care care);
    ~Sqlite();
    Sqlite(const Sqlite&) = delete;

    /// The result of a query. Don't start another query with the same SQL text while this one exists.
    class Rows {
    public:
        Rows(const Rows&) = delete;
        ~Rows();
        bool Next();
        std::string Text(int column) const;
        int64_t Whole(int column) const;

    private:
        friend class Sqlite;
        explicit Rows(sqlite3_stmt* statement) : statement(statement) {}
        sqlite3_stmt* statement;
    };
    /// `sql` must be a string literal, since its address identifies the prepared statement. The values replace its
    /// question marks.
    template <class... Values>
    Rows Find(const char* sql, const Values&... values) {
        sqlite3_stmt* statement = Prepare(sql);
        int place = 0;
        (Bind(statement, ++place, values), ...);
        return Rows(statement);
    }
    template <class... Values>
    void Do(const char* sql, const Values&... values) {
        Find(sql, values...).Next();
    }
    /// Whether a transaction is open. Some failures, such as a full disk, end it automatically.
    bool InStep() const;

private:
    sqlite3_stmt* Prepare(const char* sql);
    void Run(const char* sql);
    static void Bind(sqlite3_stmt* statement, int place, std::string_view text);
    static void Bind(sqlite3_stmt* statement, int place, int64_t whole);

    sqlite3* database = nullptr;
    std::map<const char*, sqlite3_stmt*> statements;  // prepared once; the key is the address of the SQL text
};
