#include "bundles.h"

#include "backend/environment.h"
#include "backend/network_manager.h"

namespace Orvane {
namespace {
template <class T> void Fetch(const char* kind, int version, NetReqCompleteHandler<T> callback) {
    std::string url = EnvironmentData::ProductionEnv().CdnUrl;
    if (!url.ends_with('/')) url += '/';
    url += kind + std::to_string(version) + ".json";

    auto network = NetworkManager::Instance();
    network->StartNetwork(WebCommand<T>::MakeGet(url, network->Stamped(ReqPacketBase()), std::move(callback)));
}
}

void NetRequestSpecData::Request(int version, NetReqCompleteHandler<ResPacketSpecData> callback) {
    Fetch("data_", version, std::move(callback));
}

void NetRequestLangauge::Request(int version, NetReqCompleteHandler<ResPacketLanguageData> callback) {
    Fetch("language_", version, std::move(callback));
}
}
