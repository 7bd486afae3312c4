#include "dialog_enhance_detail.h"

#include "core/texts.h"
#include "data/save/dungeons/dungeon_records.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "dungeons/dungeon_formulas.h"
#include "relics_panel.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogEnhanceDetail)

void DialogEnhanceDetail::OnCreated() {
    for (size_t i = 0; i < _cells.size(); ++i)
        _cells[i]->_button->OnClick([this, i] { OnClickButton(_firstFloor + int(i)); });
    _reroll->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickReset(); };
}

void DialogEnhanceDetail::Open() {
    _selected = 0;
    SlideIn();
    RefreshUI();
}

void DialogEnhanceDetail::RefreshUI() {
    _firstFloor = std::max(PlayerDataController::Instance()->GetEnhanceStage(), 0);
    OnClickButton(std::max(_selected, _firstFloor));
}

void DialogEnhanceDetail::OnClickButton(int floor) {
    _selected = floor;
    for (size_t i = 0; i < _cells.size(); ++i) _cells[i]->Init(_firstFloor + int(i), _selected);

    auto rolled = PlayerDataController::Instance()->GetEnhanceDungeonDataSet().GetEnhanceDungeonData(floor);
    _txtSelectFloor->Set(PartFloor::LabelOf(floor));
    _txtRewardCnt->Set(Utils::GetThousandCommaText(Utils::GetEnhanceScroll(uint64_t(floor))));
    RelicsPanel::WriteBuffs(*rolled, _txtStats);
    ShowWeapons(*rolled);

    _reroll->UpdateButton(DungeonEntry::RerollGems);
    _keys->Show(SideDungeon::Scroll, floor);
}

void DialogEnhanceDetail::ShowWeapons(const EnhanceDungeonData& floor) {
    auto player = PlayerDataController::Instance();
    eWeaponClass favoured[] = {eWeaponClass(floor.weapon1), eWeaponClass(floor.weapon2)};
    bool carriesAny = false;

    for (size_t i = 0; i < std::size(favoured); ++i) {
        auto isOfClass = [&](const auto& weapon) { return weapon && weapon->weaponClass == favoured[i]; };
        bool isCarried = isOfClass(player->Weapon1()) || isOfClass(player->Weapon2());
        carriesAny |= isCarried;

        _weapons[i]->SetPicture(GameResourceController::GetWeaponClassIcon(favoured[i]));
        _weapons[i]->grey = !isCarried;
        _goCheck[i]->SetActive(isCarried);
    }
    _goLock->SetActive(!carriesAny);
}

void DialogEnhanceDetail::OnClickReset() {
    if (!DungeonEntry::RerollFloor(_selected)) return GameUIController::ShowAlert("alert_4");
    OnClickButton(_selected);

    constexpr float seconds = .3f;
    SpringFrom(*_buffs, {1, 0}, seconds);
}
}
