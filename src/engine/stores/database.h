// One connection to an SQLite file. Values go in by place, rows come out as texts; NULL is an empty one.
//
//   for (const auto& row : database.Run("SELECT id, name FROM users WHERE level > ?", 5)) Greet(row[1]);
#pragma once
#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace Orvane::inline Engine {

class Database {
public:
    struct Error : std::runtime_error {
        Error(const std::string& text, int code) : runtime_error(text), code(code) {}
        bool IsDamage() const;       // the file is at fault, not the disk or another program
        bool IsDiskRefusal() const;  // full, failing, or not to be written

        int code;  // one of SQLite's primary result codes
    };
    using Row = std::vector<std::string>;

    explicit Database(const std::string& path);  // ":memory:" for one without a file; a new file is its owner's alone
    ~Database();
    Database(const Database&) = delete;

    template <class... Values> std::vector<Row> Run(std::string_view sql, const Values&... values) {
        Statement statement(*this, sql);
        int place = 0;
        (statement.Bind(++place, values), ...);
        std::vector<Row> rows;
        statement.ReadInto(rows);
        return rows;
    }

    void CheckIntegrity();                           // throws an error that is damage
    std::vector<Row> Salvage(std::string_view sql);  // of a damaged file: the rows that come before the first fault
    void UseWriteAheadLog();

private:
    class Statement {
    public:
        Statement(Database& database, std::string_view sql);
        ~Statement();
        Statement(const Statement&) = delete;
        void Bind(int place, std::string_view text);  // must live until the statement has run
        void Bind(int place, std::integral auto number) { BindNumber(place, number); }
        void ReadInto(std::vector<Row>& rows);

    private:
        void BindNumber(int place, int64_t number);
        Database& _database;
        sqlite3_stmt* _statement = nullptr;
    };
    void Check(int result) const;

    std::string _path;
    sqlite3* _connection = nullptr;
    bool _hasDamagedHeader = false;  // it cannot be read, or forbids to write, which no file of ours does
};

// Opens and checks a file, twice before it counts as damaged: the disk may have failed to read it only once.
void WithSecondTry(const std::invocable auto& open) {
    try {
        open();
    } catch (const Database::Error& error) {
        if (!error.IsDamage()) throw;
        open();
    }
}

// Keeps a damaged file, with its log, as path.damaged or path.damaged2: nobody may write over it.
void SetAside(const std::string& path);

// All or nothing: what is not committed when it ends has never happened.
class Transaction {
public:
    explicit Transaction(Database& database) : _database(database) { _database.Run("BEGIN IMMEDIATE"); }
    ~Transaction();
    Transaction(const Transaction&) = delete;
    void Commit();

private:
    Database& _database;
    bool _open = true;
};
}
