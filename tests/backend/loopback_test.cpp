// An environment file that names a server sends the same bytes over HTTP.
#include <gtest/gtest.h>

#include "backend/commands.h"
#include "backend/irv_manager.h"
#include "backend/nakama_session_api.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "data/tables/bundles.h"
#include "support/back_end.h"
#include "support/http_server.h"
#include "support/servers_at.h"

namespace Orvane {
namespace {
// Runs the offline server behind a real HTTP port and lets the client go through version, tables,
// sign-in, upload and download there. Each step needs the one before: the tables need the version
// that was answered, and the download needs the upload.
TEST(Loopback, AGameThatNamesAServerPlaysThere) {
    KeptLog log;
    // The declaration order matters for the end of the test: locals are destroyed in reverse, so
    // the server that the HTTP handler holds by reference outlives the handler.
    OfflineServer far({.file = ":memory:", .surroundings = Surroundings::OfThisMachine()});
    // Port 0 lets the system choose a free one, so runs side by side do not collide; http.Port()
    // tells which it was.
    HttpServer http(0, [&](const HttpRequest& request) { return far.Answer(request); });
    ServersAt environment(http.Port());

    BackEnd back;
    back.Make<IRVManager>();
    NetworkManager& manager = back.Make<NetworkManager>();
    NakamaSessionApi& session = back.Make<NakamaSessionApi>();
    NakamaStorageApi& storage = back.Make<NakamaStorageApi>();
    // More than two million characters, to show that a long save survives the trip as well.
    manager.game.saveText = [] { return std::string(2'000'000, ' ') + "{\"gold\":3}"; };

    std::shared_ptr<ResPacketVersionCheck> version;
    std::shared_ptr<ResPacketSpecData> tables;
    NetRequestVersionCheck::Request([&](auto answer) { version = answer; });
    back.loop.Advance(.1);
    ASSERT_TRUE(version);
    NetRequestSpecData::Request(version->specVersion, [&](auto answer) { tables = answer; });
    back.loop.Advance(.1);
    ASSERT_TRUE(tables && tables->spec_data);

    EXPECT_TRUE(back.Await(session.Authenticate()));
    EXPECT_TRUE(back.Await(NetRequestSetUserData::Request()));
    EXPECT_EQ(back.Await(storage.Download({"save_player_data"}))->size(), 1u);
    // The list records what the back end inside the process was asked; were it not empty, the
    // checks above could have passed without HTTP.
    EXPECT_TRUE(back.asked.empty()) << "went to the server inside the process";
}
}
}
