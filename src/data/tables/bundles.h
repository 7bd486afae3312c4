// The two bundles that a game fetches from the server, its tables and its texts, and the requests for them.
#pragma once
#include "backend/web_command.h"
#include "game_spec.h"

namespace Orvane {

struct ResPacketSpecData : ResPacketBase {
    std::shared_ptr<GameSpec> spec_data;
    FIELDS_OF(ResPacketBase, spec_data)
};
struct ResPacketLanguageData : ResPacketBase {
    std::vector<LocalizedTextControllerSpecData> spec_localizing;
    FIELDS_OF(ResPacketBase, spec_localizing)
};

struct NetRequestSpecData {
    static void Request(int version, NetReqCompleteHandler<ResPacketSpecData> callback);
};
struct NetRequestLangauge {
    static void Request(int version, NetReqCompleteHandler<ResPacketLanguageData> callback);
};
}
