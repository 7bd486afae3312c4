/*
 * Shows one step package and keeps its cells, buttons and amounts in line with the player's
 * progress. The kind and packType fields choose the package, and a fresh StepPackage is built from
 * them at each use, so the panel stores no progress itself. RefreshUI is the one way to redraw,
 * and claiming ends in it too, by way of the shop.
 */
#include "level_wrap_root.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_shop.h"
#include "part_level_pack.h"
#include "part_product.h"

namespace Orvane {
COMPONENT(LevelWrapRoot)

void LevelWrapRoot::OnCreated() {
    _goAllReceiveBtn->OnClick([this] { OnClickAllReceive(); });
    ShowWorth();
}

// A stage may be won behind the window. After a new level all panels are refreshed.
void LevelWrapRoot::OnEnabled() {
    // Only the card package listens for a new best stage, and only while enabled; the level
    // package relies on being refreshed from outside.
    if (kind == StepPackage::Kind::Card)
        HearWhileEnabled(PlayerDataController::Instance()->OnNewBestStage,
                         [this](uint64_t) { RefreshUI(/*tween=*/false); });
}

void LevelWrapRoot::ShowWorth() {
    struct Words {
        const char *totalKey, *firstKey, *totalLook;
    };

    constexpr Words ofLevels{"shop_levelPack_Desc1", "shop_levelPack_Desc2", "<color=#ffe96e><size=48>"};
    constexpr Words ofCards{"shop_card_pack_desc_1", "shop_card_pack_desc_2", "<color=#ff7ab4><size=54>"};
    Words words = kind == StepPackage::Kind::Level ? ofLevels : ofCards;

    // Total and first reward are read once, when the panel is created; the sources keep those
    // numbers and look up only the words again.
    _txtDesc1->SetSource([words, total = Package().Total()] {
        return ToLocalizedString(words.totalKey,
                                 words.totalLook + Utils::GetThousandCommaText(total) + "</size></color>");
    });
    _txtDesc2->SetSource([words, first = Package().RewardOf(1).cnt] {
        return ToLocalizedString(words.firstKey, Utils::GetThousandCommaText(first));
    });

    if (_txtValue) ShowTimesTheValue(*_txtValue, SpecDataController::GetOptionValue("SHOP_VALUE_TAG_LEVE_UP_PACK"));
}

void LevelWrapRoot::RefreshUI(bool tween) {
    StepPackage package = Package();
    // A package that isn't to be shown hides its panel, and its cells are then left as they were.
    GetNode().SetActive(package.IsShown());
    if (!package.IsShown()) return;

    int due = package.ReceiveAmount();
    _goBuyBtn->SetActive(!package.IsPurchased());
    _goAllReceiveBtn->GetNode().SetActive(package.IsPurchased());
    // The button stays visible but grey when the package is bought and nothing is due.
    _goAllReceiveBtn->SetGrey(due == 0);
    _txtAllReceiveGemCnt->Set(Utils::GetThousandCommaText(due));

    RefreshLevelPackCells();
    if (tween && IsActive()) RollToCurrent();
}

void LevelWrapRoot::RefreshLevelPackCells() {
    // Cells are added when missing but never removed, so later refreshes reuse them.
    while (std::ssize(_levelPackcells) < Package().CountSteps())
        _levelPackcells.emplace_back(Prefabs::Get().Make<PartLevelPack>("PartLevelPack", _scrollRect->_content.Get()));

    // Steps count from 1, so the first cell gets step 1.
    for (int step = 1; const auto& cell : _levelPackcells) cell->Init(Package(), step++);
}

// Rolls the row to the first cell that calls itself current, or stays at the start if none does.
void LevelWrapRoot::RollToCurrent() {
    constexpr int seenAtOnce = 3;
    constexpr float seconds = .45f;
    auto current = std::ranges::find_if(_levelPackcells, [](const auto& cell) { return cell->IsCurrent(); });
    auto step = current == _levelPackcells.end() ? 1 : current - _levelPackcells.begin() + 1;
    // The first three steps fit without rolling. Of 10 cells, step 3 gives 0 and step 4 gives 0.4
    // of the greatest offset.
    float position = step <= seenAtOnce ? 0 : float(step) / float(_levelPackcells.size());

    // Jumps to the start first, so the roll always runs from there and not from where the row was
    // left.
    _scrollRect->ScrollTo(0);
    _scrollRect->ScrollTo(position * _scrollRect->MaxOffset(), seconds);
}

void LevelWrapRoot::OnClickAllReceive() {
    // Claims first, so that the refresh shows nothing left due. It goes through the shop to redraw
    // the other step panels as well.
    Package().ClaimAll();
    DialogShop::Instance()->LevelPackRefresh(/*tween=*/false);
}
}
