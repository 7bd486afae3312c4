#include "copy_offer.h"

#include "core/gzip_util.h"
#include "local_save.h"
#include "player_data_controller.h"
#include "progress.h"
#include "save_document.h"

namespace Orvane::CopyOffer {

std::shared_ptr<PlayerData> Find() {
    const PlayerData& chosen = PlayerDataController::Instance()->GetPlayerData();
    using Worth = std::pair<size_t, int>;  // what was bought in it alone goes before its seconds
    const Worth chosenWorth(0, chosen.gamePlayData.playtime);
    std::shared_ptr<PlayerData> best;
    Worth bestWorth(0, 0);
    for (const std::string& text : LocalSave::NotYetOffered()) {
        auto copy = ReadSave(GzipUtil::Decompress(text).value_or("")).player;
        if (!copy) continue;

        Worth worth(BoughtOnlyIn(*copy, chosen).size(), copy->gamePlayData.playtime);
        bool isWorthIt = worth > chosenWorth || !AreOfOneGame(*copy, chosen);
        if (!isWorthIt || worth <= bestWorth) continue;

        best = copy;
        bestWorth = worth;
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
