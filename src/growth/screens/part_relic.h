// The cell of a relic: what it is and gives. On the relic page it has a key that raises its level while it is held.
#pragma once
#include "engine/ui/effect_view.h"
#include "engine/ui/text.h"
#include "ui/box_currency.h"
#include "ui/button_long_press.h"

namespace Orvane {

struct RelicData;
struct RelicsSpecData;

class PartRelic : public Component {
public:
    void Init(const RelicsSpecData& relicsSpec, std::shared_ptr<RelicData> relicData);  // none: it is not owned
    bool IsMaxLevel() const;
    void Shine() { _shine->Play(); }

    std::shared_ptr<RelicData> _relicData;

protected:
    void OnCreated() override;

private:
    void ShowPicture(const RelicsSpecData& relicsSpec, int level);
    void ShowLevelUp();

    Ref<Text> _txtName, _txtStats2, _txtStats3;

    // In the lists only: the reward dialog has a picture of its own.
    Optional<Image> _imgIcon, _imgGrade, _imgGradeBg;
    Optional<Text> _txtLevel;
    Optional<Node> _goMaxLevelRoot, _goNotHave;
    Optional<EffectView> _shine;

    // On the relic page only.
    Optional<ButtonLongPress> _btnLevelUp;
    Optional<BoxCurrency> _cost;

    FIELDS(_txtName, _txtStats2, _txtStats3, _imgIcon, _imgGrade, _imgGradeBg, _txtLevel, _goMaxLevelRoot, _goNotHave,
           _shine, _btnLevelUp, _cost)
};
}
