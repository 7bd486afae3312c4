#include "copy_offer.h"

#include "core/gzip_util.h"
#include "local_save.h"
#include "player_data_controller.h"
#include "progress.h"
#include "save_document.h"

namespace Orvane::CopyOffer {

std::shared_ptr<PlayerData> Find() {
    const PlayerData& chosen = PlayerDataController::Instance()->GetPlayerData();
    std::shared_ptr<PlayerData> best;
    for (const std::string& text : LocalSave::NotYetOffered()) {
        auto copy = ReadSave(GzipUtil::Decompress(text).value_or("")).player;
        if (!copy) continue;

        int seconds = copy->gamePlayData.playtime;
        bool isWorthIt = seconds > chosen.gamePlayData.playtime || !AreOfOneGame(*copy, chosen);
        if (isWorthIt && (!best || seconds > best->gamePlayData.playtime)) best = copy;
    }
    return best;
}

void Take(std::shared_ptr<PlayerData> copy) {
    auto player = PlayerDataController::Instance();
    LocalSave::SetAside(LocalSave::replacedCopy, player->GetPlayerDataString());

    // As if the server had sent it: so it also wins against what the server has.
    player->SetServerPlayerData(std::move(copy));
    player->Load(PlayerDataController::eDataPath::SERVER);
    player->Save();
}

void End() { LocalSave::EndOffer(); }
}
