// What an offer of mate boxes holds: how many mates in all, and their odds.
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

class CageChances;
struct CageSpecData;

class MiniCageDetail : public Component {
public:
    void Init(const CageSpecData& spec, int cnt);  // `cnt` boxes

protected:
    void OnEnabled() override { UpdateView(); }  // the hero's stats may add mates by now

private:
    void UpdateView();

    int _cageId = 0, Cnt = 0;

    std::vector<Ref<Text>> txtCnt;
    Ref<CageChances> _chances;
    FIELDS(txtCnt, _chances)
};
}
