/*
 * Lists the costumes of the chosen weapon class and part beside a puppet that wears what is being
 * tried on. Both tab groups hold the choice, and _selectSkinIdx holds the costumes on the puppet.
 * It is filled from the save by ShowWhatIsWorn, changed by a click on a cell and drawn by
 * RefreshSkin. Wearing, taking off and buying go through Wardrobe and then read the save again.
 */
#include "dialog_skin.h"

#include "battle/costume.h"
#include "core/main_controller.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "missions/screens/ui_element_tutorial.h"
#include "part_costume.h"
#include "ui/dialog_manager.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(DialogSkin)

void DialogSkin::OnCreated() {
    if (auto* target = GetNode().FindBelow<ImageTutorial>()) {
        Hear(target->onGetFocused, [this] { OnStartTutorial(); });
        Hear(target->onLoseFocused, [this] { OnEndTutorial(); });
    }

    // WeaponType and Part read these selections, so both are set before anything is drawn, and
    // silently, as there is nothing to draw yet.
    selectGroup->SelectSilently(int(eWeaponClass::Greatsword));
    selectGroup2->SelectSilently(1);
    // The puppet and the worn set depend on the weapon class, so a new class drops what was tried
    // on. A new part changes only the list and keeps it.
    Hear(selectGroup->onSelect, [this](int) { ShowWhatIsWorn(); });
    Hear(selectGroup2->onSelect, [this](int) { UpdateView(); });

    _attack->OnClick([this] { OnClickSpineAttack(); });
    _reset->OnClick([this] { ShowWhatIsWorn(); });
    _deatil->_buy->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickBuy(Wardrobe::Price::Full); };
    _deatil->_saleBuy->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickBuy(Wardrobe::Price::Sale); };
}

void DialogSkin::OnEnabled() {
    auto main = MainController::Instance();
    // Nothing is drawn before the main controller is initialized, since the page reads the save
    // and the tables.
    if (!main || !main->Initialized) return;

    ShowWhatIsWorn();
}

std::vector<const SkinSpecData*> DialogSkin::CostumesOnSale() const {
    std::vector<const SkinSpecData*> costumes;
    for (const SkinSpecData* row : SpecDataController::Instance()->GetSkinSpecDatas(WeaponType(), Part()))
        if (row->IsOpen()) costumes.push_back(row);
    return costumes;
}

void DialogSkin::UpdateView() {
    _cells->Show<PartCostume>(CostumesOnSale(), [this](PartCostume& cell, const SkinSpecData* costume) {
        cell.Init(*costume);
        cell.RefreshPreview(_selectSkinIdx.at(costume->type));
    });

    // Parts count from 1, labels from 0. The total takes in rows that are not open yet: 3 owned of
    // 12 rows reads 3/12, even if the list shows only 10.
    for (int part = 1; part <= std::ssize(_txtCntList); ++part) {
        auto rows = SpecDataController::Instance()->GetSkinSpecDatas(WeaponType(), part);
        auto owned = std::ranges::count_if(rows, [](auto* row) { return Wardrobe::IsOwned(*row); });
        _txtCntList[part - 1]->Set(fmt::format("{}/{}", owned, rows.size()));
    }
}

void DialogSkin::ShowWhatIsWorn() {
    _selectSkinIdx = PlayerDataController::Instance()->GetSkinDataSet().GetEqSkinIdxList(WeaponType());
    RefreshSkin();
    UpdateView();
}

void DialogSkin::RefreshSkin() {
    // The skeleton goes with the weapon class and must be in place before the skins are put on it.
    _spine->SetPuppet(Utils::GetSkeletonDataAsset(eWeaponClass(WeaponType())));
    Utils::SetSkin(_selectSkinIdx, *_spine);
    OnClickSpineAttack();
}

void DialogSkin::CostumeTabMove(const SkinSpecData& costume) {
    constexpr float scrollSeconds = .25f;
    // Both tabs come first, because CostumesOnSale below reads them.
    selectGroup->OnPressTabButton(costume.weapon_type);
    selectGroup2->OnPressTabButton(costume.type);

    auto costumes = CostumesOnSale();
    auto line = float(std::ranges::find(costumes, costume.id, &SkinSpecData::id) - costumes.begin());
    float offset = std::min(line * (_cells->cellSize.y + _cells->gap.y), _cells->MaxOffset());
    _cells->ScrollTo(offset, scrollSeconds).Real();
}

void DialogSkin::OnClickCell(const SkinSpecData& costume) {
    // Only the page's own set changes here; the save is left alone until OnClickEq.
    _selectSkinIdx.at(costume.type) = costume.id;
    RefreshSkin();
    _cells->Reload();
}

void DialogSkin::OnClickEq(const SkinSpecData& costume) {
    Wardrobe::Equip(costume);
    ShowWhatIsWorn();
    _goChangeFx->Play();
    ORVSound::PlaySound("yinxiao_xifu_zhuangbei");
}

void DialogSkin::OnClickUnEq(const SkinSpecData& costume) {
    Wardrobe::Unequip(costume);
    ShowWhatIsWorn();
}

void DialogSkin::OnClickBuy(Wardrobe::Price price) {
    const SkinSpecData& costume = *_deatil->_spec;
    // Comes before the purchase changes anything, as the counterpart of Show below, which is
    // reached only after the costume is bought and put on.
    UIPowerText::UpdateLatestRoleForce();
    if (!Wardrobe::Buy(costume, price)) return;

    DialogManager::Instance()->Close(*_deatil);
    ORVSound::PlaySound(UiSound::Trade);
    OnClickEq(costume);
    UIPowerText::Show();
}

void DialogSkin::OnStartTutorial() {
    for (const auto& button : buttonsDisableOnTutorial) button->SetInteractable(false);
    UIElementTutorial::Instance()->imageChangeLock = true;
    UIElementTutorial::Instance()->handFollowTransform = _cells->GetNode();
}

void DialogSkin::OnEndTutorial() {
    for (const auto& button : buttonsDisableOnTutorial) button->SetInteractable(true);
    UIElementTutorial::Instance()->handFollowTransform = nullptr;
}
}
