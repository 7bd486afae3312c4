#include "accounts.h"

#include <openssl/rand.h>
#include <sqlite3.h>

#include <chrono>
#include <filesystem>
#include <limits>

#include "backend/environment.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "engine/net/codecs.h"

namespace Orvane {
namespace {
constexpr int64_t sessionLifetime = 24 * 3600, refreshLifetime = 30 * 24 * 3600;
constexpr DateTime firstPossible{std::chrono::sys_days{std::chrono::year{2026} / 1 / 1}};  // no game was played before

void CreateTables(Database& database) {
    for (const char* table : {
             "users(id TEXT PRIMARY KEY, created INT, updated INT)",
             "devices(id TEXT PRIMARY KEY, user TEXT)",
             "sessions(token TEXT PRIMARY KEY, user TEXT, device TEXT, ends INT)",
             "identities(provider TEXT, id TEXT, user TEXT, PRIMARY KEY(provider, id))",
             "proofs(token TEXT, provider TEXT, id TEXT, PRIMARY KEY(token, provider, id))",
             "texts(user TEXT, key TEXT, text TEXT, PRIMARY KEY(user, key))",
             "nicknames(nickname TEXT PRIMARY KEY, user TEXT)",
             "scores(user TEXT PRIMARY KEY, stage INT, looks TEXT)",
             "mails(id INTEGER PRIMARY KEY, user TEXT, day INT, mail TEXT, UNIQUE(user, day))",
             "sync_keys(key TEXT PRIMARY KEY, user TEXT, ends INT)",
         })
        database.Run("CREATE TABLE IF NOT EXISTS " + std::string(table));
}

// Throws when a table of the file lacks a column that the server's statements name.
void CheckColumns(Database& found) {
    Database model(":memory:");
    CreateTables(model);

    for (const auto& table : found.Run("SELECT name FROM sqlite_master WHERE type = 'table'"))
        for (const auto& column : model.Run("SELECT name FROM pragma_table_info(?)", table[0]))
            found.Run(fmt::format("SELECT {} FROM {} LIMIT 0", column[0], table[0]));
}

// Players go on with what their devices have kept when the file is damaged.
bool SetAsideIfDamaged(const std::string& file) {
    try {
        WithSecondTry([&] {
            Database found(file);
            found.Run("PRAGMA busy_timeout=5000");
            found.CheckIntegrity();
            CheckColumns(found);
        });
        return false;
    } catch (const Database::Error& error) {
        if (!error.IsDamage()) throw;
        LogError("{}; set aside, starting with an empty one", error.what());
    }

    SetAside(file);
    return true;
}

// Here SQLite itself does not wait for another game that begins the same file.
void UseWriteAheadLog(Database& database) {
    using MachineClock = std::chrono::steady_clock;
    for (auto end = MachineClock::now() + std::chrono::seconds(5);;) try {
            return database.UseWriteAheadLog();
        } catch (const Database::Error& error) {
            if (error.code != SQLITE_BUSY || MachineClock::now() > end) throw;
            sqlite3_sleep(1);
        }
}

bool IsKnown(const std::string& user, Database& database) {
    return !database.Run("SELECT 1 FROM users WHERE id = ?1 UNION SELECT 1 FROM texts WHERE user = ?1", user).empty();
}

std::string UserOf(const std::string& device, Database& database) {
    auto found = database.Run("SELECT user FROM devices WHERE id = ?", device);
    if (!found.empty() && IsKnown(found[0][0], database)) return found[0][0];
    // The same again when this file is lost or damaged: the player then goes on with what the device has kept.
    return Md5Hex(device).substr(0, 12);
}

std::string TimeText(const std::string& milliseconds) {
    std::string text = ToJson(DateTime(Moment(std::chrono::milliseconds(std::stoll(milliseconds)))));
    return text.substr(1, text.size() - 2) + "Z";
}
}

Surroundings Surroundings::OfThisMachine() {
    auto now = [] { return DateTime(std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now())); };
    auto random = [] {
        uint64_t number = 0;
        if (RAND_bytes(reinterpret_cast<unsigned char*>(&number), sizeof number) != 1)
            throw std::runtime_error("no source of chance");
        return number;
    };
    return {now, random};
}

Surroundings Surroundings::OfThisGame() {
    GameClock& clock = GameClock::Get();
    if (!clock.IsSteppedByHand()) return OfThisMachine();
    // While an answer is awaited this clock stands still, so that another thread may read it.
    return {[&clock] { return clock.Date(); },
            [random = Random(GameLoop::Get().random.Next())]() mutable { return random.Next(); }};
}

Accounts::Accounts(const std::string& file, Surroundings surroundings)
    : wasDamaged(SetAsideIfDamaged(file)), database(file), _surroundings(std::move(surroundings)) {
    database.Run("PRAGMA busy_timeout=5000");
    UseWriteAheadLog(database);
    Transaction transaction(database);
    CreateTables(database);
    transaction.Commit();
}

void Accounts::RefuseForeignFile(const std::string& file) {
    if (!std::filesystem::exists(file)) return;

    try {
        std::vector<Database::Row> names;
        WithSecondTry([&] {
            Database found(file);
            found.Run("PRAGMA busy_timeout=5000");
            names = found.Run("SELECT name FROM sqlite_master");
        });
        if (names.empty() || std::ranges::count(names, Database::Row{"sync_keys"})) return;
    } catch (const Database::Error& error) {
        if (!error.IsDamage()) throw;
    }
    throw std::runtime_error(file + " is not a server's file, or damaged beyond recognition; it was left as it is");
}

int64_t Accounts::Milliseconds() const { return _surroundings.now().time_since_epoch().count(); }

int64_t Accounts::Now() const { return Milliseconds() / 1000; }

std::string Accounts::NewId(int letters) {
    std::string id;
    for (uint64_t random = 0; letters--; random >>= 5) {
        if (id.size() % 12 == 0) random = _surroundings.random();
        id += "abcdefghijkmnpqrstuvwxyz23456789"[random & 31];
    }
    return id;
}

std::string Accounts::NewToken(const std::string& user, int64_t lifetime) {
    return user + "." + std::to_string(Now() + lifetime) + "." + NewId(36);
}

SessionTokens Accounts::SignIn(const std::string& device) {
    std::string user = UserOf(device, database);
    bool isNew = !IsKnown(user, database);
    database.Run("REPLACE INTO devices VALUES(?, ?)", device, user);
    // The save hangs on the id alone: a user whose row is lost or damaged is made again.
    database.Run("DELETE FROM users WHERE id = ? AND typeof(created) != 'integer'", user);
    database.Run("INSERT OR IGNORE INTO users VALUES(?, ?2, ?2)", user, Milliseconds());
    if (!isNew) NoteReturn(user);
    database.Run("DELETE FROM proofs WHERE token IN (SELECT token FROM sessions WHERE ends < ?)", Now());
    database.Run("DELETE FROM sessions WHERE ends < ?", Now());
    SessionTokens tokens{NewToken(user, sessionLifetime), NewToken(user, refreshLifetime)};
    database.Run("REPLACE INTO sessions VALUES(?, ?, ?, ?)", tokens.token, user, device, Now() + sessionLifetime);
    return tokens;
}

void Accounts::NoteReturn(const std::string& user) {
    // The clock may have been wrong as the account was made: it had stopped before this game, or ran ahead of the last
    // two sign-ins. A single one may itself have come with a clock that lags behind.
    int64_t now = Milliseconds(), first = firstPossible.time_since_epoch().count();
    if (now >= first)
        database.Run("UPDATE users SET created = iif(created < ?1, ?2, min(created, max(updated, ?2))) WHERE id = ?3",
                     first, now, user);
    // Only an account that was made by this very sign-in has two equal times.
    database.Run("UPDATE users SET updated = ?1 + (created = ?1) WHERE id = ?", now, user);
}

std::optional<Accounts::Visitor> Accounts::Find(const HttpRequest& request) {
    std::string token = request.Header("Authorization");
    if (!token.starts_with("Bearer ")) return std::nullopt;
    token.erase(0, 7);
    auto found = database.Run("SELECT user, device FROM sessions WHERE token = ? AND ends > ?", token, Now());
    if (found.empty()) return std::nullopt;
    return Visitor{token, found[0][0], found[0][1]};
}

AccountRecord Accounts::Read(const std::string& user) {
    AccountRecord account;
    auto found = database.Run("SELECT created, updated FROM users WHERE id = ?", user);
    if (found.empty()) throw ServerError{ServerCode::NotFound, "no such account"};
    account.user = {user, TimeText(found[0][0]), TimeText(found[0][1])};
    for (const auto& row : database.Run("SELECT nickname FROM nicknames WHERE user = ?", user))
        account.user.username = row[0];
    for (const auto& row : database.Run("SELECT provider, id FROM identities WHERE user = ?", user))
        (row[0] == "facebook"    ? account.facebook_id
         : row[0] == "applesign" ? account.apple_id
                                 : account.google_id) = row[1];
    return account;
}

std::string Accounts::OwnerOf(const std::string& provider, const std::string& id) {
    auto found = database.Run("SELECT user FROM identities WHERE provider = ? AND id = ?", provider, id);
    return found.empty() ? "" : found[0][0];
}

void Accounts::Link(const std::string& user, const std::string& provider, const std::string& id) {
    database.Run("REPLACE INTO identities VALUES(?, ?, ?)", provider, id, user);
}

void Accounts::MoveDevice(const std::string& device, const std::string& user) {
    database.Run("UPDATE devices SET user = ? WHERE id = ?", user, device);
}

std::string Accounts::Text(const std::string& user, const std::string& key) {
    auto found = database.Run("SELECT text FROM texts WHERE user = ? AND key = ?", user, key);
    return found.empty() ? "" : std::move(found[0][0]);
}

void Accounts::SetText(const std::string& user, const std::string& key, const std::string& text) {
    database.Run("REPLACE INTO texts VALUES(?, ?, ?)", user, key, text);
}

UserMetadata Accounts::Metadata(const std::string& user) {
    UserMetadata metadata;
    JsonProblems problems;
    FromJson(Text(user, "save_metadata"), metadata, problems);
    return metadata;
}

void Accounts::SetMetadata(const std::string& user, const UserMetadata& metadata) {
    SetText(user, "save_metadata", ToJson(metadata));
}

int Accounts::NextSaveTimestamp(const std::string& user) {
    int64_t next = std::max(Now(), int64_t(Metadata(user).Save_Timestamp) + 1);
    return int(std::min<int64_t>(next, std::numeric_limits<int>::max()));
}

std::string IdentityToken(const std::string& provider, const std::string& id) {
    return ToBase64(id) + "." + Md5Hex(provider + "\n" + id + "\n" + Environment::Get().signInSecret);
}

std::optional<std::string> ProvenIdentity(const std::string& provider, const std::string& token) {
    try {
        std::string id = FromBase64(token.substr(0, token.find('.')));
        return !id.empty() && token == IdentityToken(provider, id) ? std::optional(id) : std::nullopt;
    } catch (const BadFormat&) {
        return std::nullopt;
    }
}
}
