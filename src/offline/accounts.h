// Accounts of the offline back end, with their saves: one SQLite file that several games may share. Nothing is kept in
// memory, so every game sees what the others did.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "backend/game_protocol.h"
#include "engine/net/http_client.h"
#include "engine/stores/database.h"

namespace Orvane {

// Time and chance come from whoever runs the back end: a game that is stepped by hand then repeats itself exactly.
// Both are asked from other threads.
struct Surroundings {
    std::function<DateTime()> now;
    std::function<uint64_t()> random;

    static Surroundings OfThisMachine();
    static Surroundings OfThisGame();  // the machine's too, unless its loop is stepped by hand
};

class Accounts {
public:
    Accounts(const std::string& file, Surroundings surroundings);  // a damaged file is set aside

    // Throws unless the file is new or a server's: a slip on the command line must not cost somebody's notes.
    static void RefuseForeignFile(const std::string& file);

    struct Visitor {
        std::string token, user, device;
    };
    SessionTokens SignIn(const std::string& device);
    std::optional<Visitor> Find(const HttpRequest& request);  // by the session that it carries
    AccountRecord Read(const std::string& user);

    // Accounts of sign-in providers: "facebook", "applesign", "googlesign". Several may lead to one user, and each does
    // until it is linked to another.
    std::string OwnerOf(const std::string& provider, const std::string& id);  // empty: nobody
    void Link(const std::string& user, const std::string& provider, const std::string& id);
    void MoveDevice(const std::string& device, const std::string& user);

    std::string Text(const std::string& user, const std::string& key);
    void SetText(const std::string& user, const std::string& key, const std::string& text);
    UserMetadata Metadata(const std::string& user);
    void SetMetadata(const std::string& user, const UserMetadata& metadata);
    int NextSaveTimestamp(const std::string& user);  // later than the last one, whatever the clock says

    const bool wasDamaged;
    Database database;
    int64_t Now() const;  // seconds since 1970
    std::string NewId(int letters);

private:
    void NoteReturn(const std::string& user);
    int64_t Milliseconds() const;
    std::string NewToken(const std::string& user, int64_t lifetime);
    Surroundings _surroundings;
};

// What a provider's sign-in hands out, and who it says somebody is. Only the holder of the secret can make one.
std::string IdentityToken(const std::string& provider, const std::string& id);
std::optional<std::string> ProvenIdentity(const std::string& provider, const std::string& token);
}
