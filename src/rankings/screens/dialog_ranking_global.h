// The ranking of all players, which has no days and pays nothing.
#pragma once
#include "dialog_ranking.h"

namespace Orvane {

class DialogRankingGlobal : public DialogRanking {
    void RefreshTimeUI() override;

    FIELDS_OF(DialogRanking)
};
}
