// Whatever comes from outside, damaged in every way that a machine finds: nothing of it may crash the game, hold it up
// or touch foreign memory. The first letter of an input says who reads the rest.
//
//   cmake --build build/release --target fuzz
//   build/release/fuzz -max_total_time=600 -max_len=4096 NEW_FOLDER fuzz/seeds
#include <cstdlib>

#include "backend/game_protocol.h"
#include "backend/packets.h"
#include "core/gzip_util.h"
#include "data/save/player_data.h"
#include "data/save/save_document.h"
#include "data/tables/bundles.h"
#include "engine/net/codecs.h"
#include "support/http_server.h"

using namespace Orvane;

// What was read from a damaged text can still be written, and then reads the same.
template <class Record> static void Read(const std::string& text) {
    Record record, again;
    JsonProblems problems, none;
    if (!FromJson(text, record, problems)) return;
    std::string written = ToJson(record);
    if (!FromJson(written, again, none) || !none.empty() || ToJson(again) != written) std::abort();
    if constexpr (requires { record.GetUserPostBox("en"); }) record.GetUserPostBox("en");
    if constexpr (requires { record.ParseRewardData(); }) record.ParseRewardData();
    if constexpr (std::is_base_of_v<ResPacketBase, Record>) ValidateAPIResponse(record, "secret");
}

static void ReadEnvelope(const std::string& text) {
    GzipUtil::Decompress(text);
    GzipUtil::Decompress(ToBase64(text));
    for (bool plain : {true, false}) try {
            DecryptAes(plain ? text : FromBase64(text), "0123456789abcdef", "0123456789abcdef");
        } catch (const BadFormat&) {
        }
}

static void ReadRequest(const std::string& text) {
    try {
        if (auto request = ReadHttpRequest(text)) {
            request->Path();
            request->Host();
            request->Header("Authorization");
        }
    } catch (const std::runtime_error&) {
    }
}

static void ReadPlayer(const std::string& text) {
    Read<PlayerData>(text);
    if (auto save = ReadSave(text); save.player && !ReadSave(WriteSave(*save.player)).player) std::abort();
}

static const std::map<char, void (*)(const std::string&)> readers = {
    {'v', Read<ResPacketVersionCheck>},
    {'m', Read<ResPacketGetPost>},
    {'c', Read<ResPacketCoupon>},
    {'n', Read<ResPacketSetNickname>},
    {'s', Read<ResPacketSetUserSyncData>},
    {'r', Read<ResPacketRanking>},
    {'i', Read<ResPacketNotice>},
    {'t', Read<ResPacketSpecData>},
    {'l', Read<ResPacketLanguageData>},
    {'p', Read<RpcResponse>},
    {'a', Read<AccountRecord>},
    {'u', Read<ResPacketDataSetUser>},
    {'d', Read<SaveTexts>},
    {'g', Read<UserMetadata>},
    {'P', ReadPlayer},
    {'e', ReadEnvelope},
    {'h', ReadRequest},
};

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    std::string text(data, data + size);
    if (auto reader = readers.find(text[0]); reader != readers.end()) reader->second(text.substr(1));
    return 0;
}
