// A stat row of a card: "Attack +4%".
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

struct MonsterCard;

// One of the three stats in a card's row of the table.
struct CardStat {
    static constexpr int Count = 3, LeaderEffect = 2;  // of a leader the last is its leader effect
    static CardStat Of(const MonsterCard& card, int index);

    bool Exists() const { return !key.empty() && key != "0" && value != 0; }
    bool operator==(const CardStat&) const = default;

    std::string key;
    float value = 0;
};

class FreakCardStatRect : public Component {
public:
    void Show(const CardStat& stat);  // hidden for one that the card does not have
    void SetText(const std::string& key, const std::string& value);
    void SetColor(Color color) { desc->SetColor(color); }

private:
    Ref<Text> desc;
    FIELDS(desc)
};
}
