#include "step_package.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "stage/orv_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
ShopProduct& StepRecord() { return PlayerDataController::Instance()->GetShopProduct(); }
}

int StepPackage::Option(std::string_view name) const {
    const char* stem = kind == Kind::Level ? "LEVEL_UP" : "CARD_POINT";
    return SpecDataController::GetOptionValue(fmt::format("{}_PACKAGE_{}_{}", stem, packType, name));
}

int StepPackage::CountSteps() const { return Option("MAX_LEVEL"); }

int StepPackage::Needs(int step) const {
    return step < 1 ? 0 : Option(fmt::format("{}_{}", kind == Kind::Level ? "LEVEL" : "STAGE", step));
}

int64_t StepPackage::Reached() const {
    auto player = PlayerDataController::Instance();
    return kind == Kind::Level ? player->GetLevel() : int64_t(player->GetBestStage());
}

RewardData StepPackage::Goods(int count) const {
    return {.itemType = kind == Kind::Level ? eItemType::Jewel : eItemType::CardPoint3, .cnt = count};
}

RewardData StepPackage::RewardOf(int step) const {
    return Goods(Option(fmt::format("{}_{}", kind == Kind::Level ? "GEM" : "REWARD", step)));
}

int StepPackage::Total() const {
    int total = 0;
    for (int step = 1; step <= CountSteps(); ++step) total += RewardOf(step).cnt;
    return total;
}

// --- Its state

bool StepPackage::HasStepsLeft() const {
    for (int step = 1; step <= CountSteps(); ++step)
        if (!IsReceived(step)) return true;
    return false;
}

bool StepPackage::IsShown() const {
    if (!HasStepsLeft()) return false;
    if (kind == Kind::Card) return PlayerDataController::Instance()->Option().monsterCardOpened;

    return packType == 1 || !StepPackage{kind, packType - 1}.HasStepsLeft();
}

bool StepPackage::IsPurchased() const {
    if (kind == Kind::Card) return packType == 1 && StepRecord()._cardPackPurchased == 1;
    if (packType == 1) return StepRecord()._levelPackPurchase == 1;
    return packType == 2 && StepRecord()._levelPackPurchase2 == 1;
}

bool StepPackage::IsReceived(int step) const {
    return kind == Kind::Level ? StepRecord().IsLevelPackReceived(step, packType)
                               : StepRecord().IsCardPackReceived(step, packType);
}

bool StepPackage::CanClaim(int step) const { return IsPurchased() && !IsReceived(step) && Reached() >= Needs(step); }

int StepPackage::ReceiveAmount() const {
    int amount = 0;
    for (int step = 1; step <= CountSteps(); ++step)
        if (CanClaim(step)) amount += RewardOf(step).cnt;
    return amount;
}

// --- Claiming

void StepPackage::Claim(int step) const {
    if (!CanClaim(step)) return;

    Record(step);
    Pay(RewardOf(step).cnt, fmt::format("level_pack_{}", step));
}

void StepPackage::ClaimAll() const {
    int amount = ReceiveAmount();
    for (int step = 1; step <= CountSteps(); ++step)
        if (CanClaim(step)) Record(step);

    if (amount > 0) Pay(amount, "level_pack_all");
}

void StepPackage::Record(int step) const {
    if (kind == Kind::Level)
        StepRecord().LevelPackReceive(step, packType);
    else
        StepRecord().CardPackReceive(step, packType);
}

void StepPackage::Pay(int count, const std::string& where) const {
    auto player = PlayerDataController::Instance();
    if (kind == Kind::Level)
        player->AddGem(count, where, "LevelUpPackage");
    else
        player->AddCardPoint3(count);

    if (auto game = ORVGame::Instance()) game->RefreshShopNoti();
    const char* title = kind == Kind::Level ? "shop_levelPack_reward" : "shop_card_pack_reward";
    GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString(title), "", {Goods(count)});
}
}
