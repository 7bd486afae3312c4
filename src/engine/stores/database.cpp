#include "database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <filesystem>

namespace Orvane::inline Engine {
namespace {
// Makes the file if there is none.
bool HasDamagedHeader(const std::string& path) {
    constexpr off_t placeOfWriteVersion = 18;
    constexpr int newestWriteVersion = 2;
    constexpr mode_t ownerOnly = 0600;  // SQLite gives its side files the rights of the main one
    int file = open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, ownerOnly);
    if (file < 0) return false;

    unsigned char version = 0;
    bool isDamaged = pread(file, &version, 1, placeOfWriteVersion) < 0 || version > newestWriteVersion;
    close(file);
    return isDamaged;
}
}

// Our statements are sound, so a plain error ("no such column") means that the file's schema is not. A text that is too
// big has a damaged length.
bool Database::Error::IsDamage() const {
    return code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR || code == SQLITE_TOOBIG;
}

bool Database::Error::IsDiskRefusal() const {
    return code == SQLITE_FULL || code == SQLITE_IOERR || code == SQLITE_READONLY || code == SQLITE_CANTOPEN;
}

Database::Database(const std::string& path) : _path(path) {
    _hasDamagedHeader = path != ":memory:" && HasDamagedHeader(path);

    int result = sqlite3_open(path.c_str(), &_connection);
    if (result == SQLITE_OK) return;
    std::string problem = path + ": " + sqlite3_errstr(result);
    sqlite3_close(_connection);
    throw Error(problem, _hasDamagedHeader ? SQLITE_CORRUPT : result & 0xff);
}

Database::~Database() { sqlite3_close(_connection); }

void Database::CheckIntegrity() {
    if (_hasDamagedHeader) throw Error(_path + ": the header is damaged", SQLITE_CORRUPT);

    // The quick check would pass a row whose key is damaged: it reads as absent, and the next write replaces it.
    std::string verdict = Run("PRAGMA integrity_check(1)")[0][0];
    if (verdict != "ok") throw Error(_path + ": " + verdict, SQLITE_CORRUPT);

    // It may pass a last page that is cut off. That page may still lie in the log, unless this is empty: the check has
    // made one where there was none.
    std::error_code none;
    if (std::filesystem::file_size(_path + "-wal", none) == 0 &&
        std::filesystem::file_size(_path) % std::stoul(Run("PRAGMA page_size")[0][0]))
        throw Error(_path + ": the end is cut off", SQLITE_CORRUPT);
}

std::vector<Database::Row> Database::Salvage(std::string_view sql) {
    std::vector<Row> rows;
    try {
        Run("PRAGMA writable_schema=ON");  // also reads a file that is shorter than its header says
        Statement(*this, sql).ReadInto(rows);
    } catch (const Error& error) {
        if (!error.IsDamage()) throw;
    }
    return rows;
}

void Database::UseWriteAheadLog() {
    Run("PRAGMA journal_mode=WAL");
    Run("PRAGMA wal_autocheckpoint=64");  // pages; the usual log of 4 MB would fill a tight disk with old saves
}

void Database::Check(int result) const {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    // What ends too early or cannot be read is damaged, though SQLite may call it the disk's fault.
    int problem = sqlite3_extended_errcode(_connection);
    bool isDamage = problem == SQLITE_IOERR_SHORT_READ || problem == SQLITE_IOERR_CORRUPTFS;
    throw Error(_path + ": " + sqlite3_errmsg(_connection), isDamage ? SQLITE_CORRUPT : result & 0xff);
}

Database::Statement::Statement(Database& database, std::string_view sql) : _database(database) {
    database.Check(sqlite3_prepare_v2(database._connection, sql.data(), int(sql.size()), &_statement, nullptr));
}

Database::Statement::~Statement() { sqlite3_finalize(_statement); }

void Database::Statement::Bind(int place, std::string_view text) {
    _database.Check(
        sqlite3_bind_text(_statement, place, text.data() ? text.data() : "", int(text.size()), SQLITE_STATIC));
}

void Database::Statement::BindNumber(int place, int64_t number) {
    _database.Check(sqlite3_bind_int64(_statement, place, number));
}

void Database::Statement::ReadInto(std::vector<Row>& rows) {
    int result;
    while ((result = sqlite3_step(_statement)) == SQLITE_ROW) {
        Row& row = rows.emplace_back(sqlite3_column_count(_statement));
        for (int column = 0; column < int(row.size()); ++column) {
            auto text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
            if (text) row[column].assign(text, sqlite3_column_bytes(_statement, column));
        }
    }
    _database.Check(result);
}

Transaction::~Transaction() {
    if (!_open) return;
    try {
        _database.Run("ROLLBACK");
    } catch (const Database::Error&) {  // SQLite has already taken it back itself
    }
}

void Transaction::Commit() {
    _database.Run("COMMIT");
    _open = false;
}

void SetAside(const std::string& path) {
    std::error_code problem;  // with a disk that is gone
    std::string aside = path + ".damaged";
    for (int n = 2; std::filesystem::exists(aside, problem); ++n) aside = path + ".damaged" + std::to_string(n);
    for (const char* part : {"", "-wal"}) {
        if (!problem && std::filesystem::exists(path + part, problem))
            std::filesystem::rename(path + part, aside + part, problem);
        if (problem) throw Database::Error(path + ": " + problem.message(), SQLITE_IOERR);
    }
}
}
