#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

/// The disk is full, or takes nothing for another reason.
struct DiskFull : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A file of tables. What was written is there after a kill; every failure is an exception.
class Sqlite {
public:
    /// What else a finished write survives. A pulled plug costs a wait for the disk each time. What survives only a
    /// kill belongs to one process, and can be read even on a full disk.
    enum Care { OnlyKill, PulledPlug };
    Sqlite(const std::filesystem::path& file, const char* schema, Care care);
    ~Sqlite();
    Sqlite(const Sqlite&) = delete;

    /// What a question finds. Ask no other question with the same text before this is gone.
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
    /// `sql` is a text of the program; the values stand for its question marks.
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
    /// Between BEGIN and COMMIT. Some failures, as of a full disk, end that by themselves.
    bool InStep() const;

private:
    sqlite3_stmt* Prepare(const char* sql);
    void Run(const char* sql);
    static void Bind(sqlite3_stmt* statement, int place, std::string_view text);
    static void Bind(sqlite3_stmt* statement, int place, int64_t whole);

    sqlite3* database = nullptr;
    std::map<const char*, sqlite3_stmt*> statements;  // prepared once, by the address of their text
};
