#include "table_rewards.h"

#include "core/texts.h"
#include "spec_data_controller.h"

namespace Orvane {
namespace {
using Reward = std::optional<RewardData>;

Reward Costume(int id) {
    constexpr int iconOnly = 1;
    auto* row = SpecDataController::Instance()->GetSkinSpecData(id);
    if (!row) return std::nullopt;
    return RewardData{.itemType = eItemType::Skin, .itemIdx = id, .grade = row->grad, .showSkinType = iconOnly};
}

Reward MateBoxes(std::string_view word, int count) {
    constexpr std::string_view prefix = "mateCage";
    int id = word.starts_with(prefix) ? ToNumber(word.substr(prefix.size())) : 0;
    auto* row = SpecDataController::Instance()->GetCageSpec(id);
    if (!row) return std::nullopt;
    return RewardData{.itemType = eItemType::Cage, .itemIdx = id, .cnt = count, .grade = row->grade};
}

Reward Piece(int code) {
    constexpr int perGrade = 1000, highestRandomGrade = 5;
    int grade = code / perGrade;
    if (code % perGrade == 0 && grade >= 1 && grade <= highestRandomGrade)
        return RewardData{.itemType = eItemType::Eq, .itemIdx = code, .cnt = 1, .grade = grade};

    auto* row = SpecDataController::Instance()->GetEquipmentSpecData(code);
    if (!row) return std::nullopt;
    return RewardData{.itemType = eItemType::Eq, .itemIdx = row->group, .cnt = 1, .grade = row->grade};
}
}

Reward Utils::GetRewardData(std::string_view rewardType, int cnt) {
    switch (eItemType type = GetStringToItemType(rewardType)) {
        case eItemType::None:
            return std::nullopt;
        case eItemType::Skin:
            return Costume(cnt);
        case eItemType::Cage:
            return MateBoxes(rewardType, cnt);
        case eItemType::Eq:
            return Piece(cnt);
        default:
            return RewardData{.itemType = type, .cnt = cnt};
    }
}
}
