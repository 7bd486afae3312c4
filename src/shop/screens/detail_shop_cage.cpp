/*
 * Fills the popup from a mate box's row and hands the purchase back to the shop dialog. Init has
 * to come first, because both the price colour and the buy button use the shop cell that it
 * stores. While the popup is enabled it follows currency changes, so the colour stays right when
 * gems are gained or spent.
 */
#include "detail_shop_cage.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_shop.h"
#include "mates/collection/screens/mate_box_detail.h"
#include "part_product.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(DetailShopCage)

void DetailShopCage::OnCreated() {
    _buy->OnClick([this] { OnClickBuy(); });
    for (auto& key : _close) key->OnClick([this] { GetNode().SetActive(false); });
}

void DetailShopCage::Init(const CageSpecData& specCage, const std::string& strPrice, PartProduct& cellPrd) {
    _cellProd = cellPrd;
    _txtPrice->Set(strPrice);
    ShowWhetherAffordable();

    _imgCage->SetPicture(GameResourceController::GetBoxIcon(specCage.resource_key));
    _imgIcon->SetPicture(GameResourceController::GetRegionIcon(specCage.region));
    _txtName->SetKey(fmt::format("mate_box_name_{}", specCage.id));
    _txtDesc->SetKey(fmt::format("mate_box_desc_{}", specCage.id));
    // Region 0 keeps the title 0 and the others move up by one: region 1 reads bg_title_2.
    _txtRegion->SetKey(fmt::format("bg_title_{}", specCage.region ? specCage.region + 1 : 0));

    _txtCnt->Set(MateBoxDetail::MateCountText(specCage));

    ShowChances(specCage);
    GetNode().SetActive(true);
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency,
                     [this](CurrencyType) { ShowWhetherAffordable(); });
}

void DetailShopCage::ShowWhetherAffordable() {
    auto price = uint64_t(_cellProd->Spec()->price_value);
    bool canPay = PlayerDataController::Instance()->CurrencyIsEnough(CurrencyType::GEM, price);
    _txtPrice->SetColor(GameResourceController::GetPriceColor(canPay));
}

void DetailShopCage::ShowChances(const CageSpecData& specCage) {
    auto odds = SpecDataController::Instance()->GetCageProbabilitySpec(specCage.probability_id);
    // The popup is reused, so lines of a box with more grades must not remain.
    for (auto& line : _chances) line->GetNode().SetActive(false);
    if (odds.empty()) return _txtGrade->Set("");

    double total = 0;
    // The probabilities are weights and need not add up to 100: 30 out of 120 is shown as 25.0%.
    for (auto* chance : odds) total += chance->probability;
    for (size_t i = 0; i < std::min(odds.size(), _chances.size()); ++i)
        _chances[i]->Show(odds[i]->grade, "grade_n_mate",
                          Utils::LocalNumber(fmt::format("{:.1f}%", 100 * odds[i]->probability / total)));

    // The ends come from the first and last row, so the range depends on the order of the odds.
    _txtGrade->Set(fmt::format("{}~{}", GradeOdds::Letter(odds.front()->grade), GradeOdds::Letter(odds.back()->grade)));
}

void DetailShopCage::OnClickBuy() {
    GetNode().SetActive(false);
    DialogShop::Instance()->OnClickBuy(*_cellProd);
}
}
