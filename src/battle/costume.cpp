#include "costume.h"

#include <fmt/core.h>

#include <algorithm>

#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/equipment/equipped_weapon.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"

namespace Orvane {
namespace {
struct Tail {
    int vip;  // from this level on
    int pieces, grade;
};

constexpr Tail PlainTail{1, 1, 1};
constexpr std::array<Tail, 5> Tails{{{4, 3, 1}, {8, 5, 2}, {12, 6, 3}, {16, 7, 4}, {20, 9, 5}}};

Tail TailOf(std::optional<int> vip) {
    int level = vip ? *vip : PlayerDataController::Instance()->GetVipLevel() + 1;
    Tail reached = PlainTail;
    for (const Tail& tail : Tails)
        if (tail.vip <= level && level <= Tails.back().vip) reached = tail;
    return reached;
}

enum class SkinTask {
    GreatswordProficiency = 1,
    MonstersKilled,
    EquipmentFound,
    BowProficiency,
    BestStage,
    Relics,
    DaggerProficiency,
    BossesKilled,
    Rebirths,
    StaffProficiency,
    HeroLevel,
    EquipmentLevels,
};
}

std::string Utils::GetSkeletonDataAsset(eWeaponClass weaponClass) { return fmt::format("Hero{}", int(weaponClass)); }

int Utils::GetVipTailCnt(std::optional<int> vip) { return TailOf(vip).pieces; }

int Utils::GetVipTailGrade(std::optional<int> vip) { return TailOf(vip).grade; }

bool Utils::IsTailVip(int vip) { return std::ranges::count(Tails, vip, &Tail::vip) != 0; }

std::vector<std::string> Utils::GetSkinNames(std::span<const int> skinIdxList, std::optional<int> tailCnt) {
    constexpr std::array Folders{3, 1, 2};  // by a costume's type: weapon, head, clothes
    std::array<int, Folders.size()> numbers{};
    for (int id : skinIdxList) {
        if (id == 0) continue;
        if (auto* row = SpecDataController::Instance()->GetSkinSpecData(id))
            numbers.at(size_t(row->type) - 1) = row->spine_skin_name;
        else
            LogError("[SetSkin] no costume {}", id);
    }

    std::vector<std::string> names;
    for (size_t part = 0; part < Folders.size(); ++part)
        names.push_back(fmt::format("{0:02}/{0:02}-{1:02}", Folders[part], numbers[part]));
    names.push_back(fmt::format("Tail/Tail_0{}", tailCnt ? *tailCnt : GetVipTailCnt()));
    return names;
}

void Utils::SetSkin(std::span<const int> skinIdxList, Puppet& figure, std::optional<int> tailCnt) {
    figure.Wear(GetSkinNames(skinIdxList, tailCnt));
}

void Utils::SetSkin(eWeaponClass weaponClass, Puppet& figure, std::optional<int> tailCnt) {
    SetSkin(PlayerDataController::Instance()->GetSkinDataSet().GetEqSkinIdxList(int(weaponClass)), figure, tailCnt);
}

uint64_t Utils::GetSkinTaskCnt(int skinTaskIdx) {
    auto player = PlayerDataController::Instance();
    auto proficiency = [&](eWeaponClass weaponClass) {
        return uint64_t(player->GetWeaponProficiency(weaponClass)->level);
    };

    switch (SkinTask(skinTaskIdx)) {
        case SkinTask::GreatswordProficiency:
            return proficiency(eWeaponClass::Greatsword);
        case SkinTask::BowProficiency:
            return proficiency(eWeaponClass::Bow);
        case SkinTask::DaggerProficiency:
            return proficiency(eWeaponClass::Dagger);
        case SkinTask::StaffProficiency:
            return proficiency(eWeaponClass::Staff);
        case SkinTask::MonstersKilled:
            return player->GetMonsterKillCnt();
        case SkinTask::BossesKilled:
            return player->GetMidBossKillCnt();
        case SkinTask::EquipmentFound:
            return player->GetEqGetCnt();
        case SkinTask::EquipmentLevels:
            return GetEqTotalLevel();
        case SkinTask::BestStage:
            return player->GetBestStage();
        case SkinTask::Relics:
            return uint64_t(GetRelicCnt());
        case SkinTask::Rebirths:
            return player->GetReturnCnt();
        case SkinTask::HeroLevel:
            return uint64_t(player->GetLevel());
    }
    return 0;
}
}
