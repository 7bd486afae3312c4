// The HUD's key to the ranking of the new players: it shows the player's rank, and when the next one comes.
#pragma once
#include "backend/packets.h"
#include "engine/ui/button.h"

namespace Orvane {

class ButtonNewbieRanking : public Component {
public:
    bool ShowIcon();  // false: the player is new no more, and the key has gone
    void UpdateRank();

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool CheckAvailable();
    void ShowRank(int rank);
    void ShowChange(Image& arrow, float way);

    int _shownRank = 0;
    bool _countsDown = false;

    Ref<Button> _button;
    Ref<Text> _txtRank, _txtRemainTime;
    int _shownSeconds = -1;
    Ref<Image> RankUp, RankDown;
    FIELDS(_button, _txtRank, _txtRemainTime, RankUp, RankDown)
};
}
