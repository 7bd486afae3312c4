// Small services of the stage controller: the mates at the hero's side, and the red dots of the shop.
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/timer.h"
#include "data/save/mates/mate.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/save/shop/shop_product.h"
#include "mates/ghost_entity.h"
#include "orv_game.h"
#include "shop/iap_controller.h"
#include "shop/step_package.h"
#include "stats/role_stat_system.h"

namespace Orvane {

void ORVGame::MateRefreshIngame() {
    auto mates = PlayerDataController::Instance()->GetCurrentEquippedMateDatas();
    RoleStatSystem& stats = MainController::Instance()->GetRoleStatSystem();
    stats.OnUpdateMateStats();
    stats.UpdateCachedValue(/*isForceUpdate=*/true);

    for (const auto& [name, ghost] : _mateList) ghost->GetNode().SetActive(false);
    for (size_t slot = 0; slot < mates.size(); ++slot) ShowGhost(*mates[slot], slot);
}

void ORVGame::ShowGhost(const Mate& mate, size_t slot) {
    std::string name = fmt::format("Ghost{}", mate.id);
    if (!_mateList.contains(name))
        _mateList.emplace(name, Prefabs::Get().Make<GhostEntity>(name, MateListRoot.Get(), /*active=*/false));
    GhostEntity& ghost = *_mateList[name];
    ghost._mateGrade = mate.grade;
    ghost._elementType = mate.element;
    ghost._tsTarget = _roleEntity->_mateSlot.at(slot);
    ghost.GetNode().SetActive(true);
}

void ORVGame::RefreshShopNoti() {
    auto player = PlayerDataController::Instance();
    if (!player->Option().shopOpened) return;

    ShopProduct& shop = player->GetShopProduct();
    shop.GetRandPackEndTime(/*updateCheck=*/!IAPController::IsBuying());

    using enum StepPackage::Kind;
    std::map<int, bool> dots;  // by step, in whichever package it waits
    for (StepPackage package : {StepPackage{Level, 1}, StepPackage{Level, 2}, StepPackage{Card, 1}}) {
        bool isShown = package.IsShown();
        for (int step = 1; step <= package.CountSteps(); ++step) dots[step] |= isShown && package.CanClaim(step);
    }
    for (auto [step, isLit] : dots)
        MainController::Instance()->SetNotification(NotificationPath::LevelPackStep(step), isLit);
    ShopAdFreeCoolTimeCheck();
}

void ORVGame::ShopAdFreeCoolTimeCheck() {
    auto main = MainController::Instance();
    auto player = PlayerDataController::Instance();
    if (!main->Initialized || !player->Option().shopOpened) return;
    if (!player->IsSeasonPassOpen()) return;  // nothing is free before the first VIP level

    if (player->GetShopProduct().GetAdGemEndTime() < Timer::Time())
        main->SetNotification(NotificationPath::FreeGems, true);
    if (player->GetShopProduct().GetAdEqEndTime() < Timer::Time())
        main->SetNotification(NotificationPath::FreeEquipment, true);
}
}
