// What outlasts a rebirth: the player draws and levels relics, spends his mastery points, and wears his newest title.
#include <array>
#include <regex>

#include "core/texts.h"
#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/cell_list.h"
#include "growth/relic_system.h"
#include "growth/screens/dialog_role.h"
#include "growth/screens/part_elite.h"
#include "growth/screens/part_relic.h"
#include "growth/title_system.h"
#include "player/player.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
constexpr const char* heroTab = "BarBottom/bottomTabImages[2]";
constexpr const char* masteryTab = "DialogRole/selectGroup/_tabs[2]";
constexpr const char* relicTab = "DialogRole/selectGroup/_tabs[3]";
constexpr int MostTaps = 20;

PlayerDataController& Save() { return *PlayerDataController::Instance(); }

// What he looks for on a key. He reads English: in other languages he goes by the price alone.
bool PromisesToHitHarder(const std::string& textKey) {
    static const std::regex promise(R"(^Attack .*\+|^Critical|damage \+|more damage|^Damage to)");
    return std::regex_search(ToLocalizedString(textKey), promise);
}

bool HitsHarder(const RelicData& relic) {
    const RelicsSpecData& row = *SpecDataController::Instance()->GetRelicSpecData(relic.id);
    return std::ranges::any_of(std::array{row.stats_1, row.stats_2}, [](int stat) {
        return stat != 0 && PromisesToHitHarder(fmt::format("relics_desc_{}", stat));
    });
}

bool HitsHarder(const EliteData& node) { return PromisesToHitHarder(fmt::format("elite_desc_{}", node.idx)); }

void OpenPage(Player& player, const char* tab) {
    constexpr double lookSeconds = .4;  // a price that nobody can have read yet takes no click
    player.Tap(heroTab);
    player.Tap(tab);
    player.PlayFor(lookSeconds);
}

// Rolls the list to that line with the wheel, and presses the key on it.
void TapInLine(Player& player, const char* path, int line, const char* key) {
    constexpr double rollSeconds = .6;
    auto& list = player.Find<CellList>(path);
    float way = std::min(float(line) * (list.cellSize.y + list.gap.y), list.MaxOffset()) - list.Offset();
    Touches::Get().Scroll(AreaOnScreen(list.GetNode()).Centre(), -way / list.wheelStep);
    player.PlayFor(rollSeconds);

    auto keys = player.FindAll(key);
    auto found = std::ranges::find(keys, list.CellOf(line), &Node::Parent);
    if (found == keys.end()) throw std::runtime_error(fmt::format("line {} of {} shows no {}", line, path, key));
    player.Tap(key, found - keys.begin());
}

// The battle goes on meanwhile, and may close the hero's dialog or put another over it.
bool IsOnTop() {
    DialogModel* top = DialogManager::Instance()->LastOpened();
    return top && top->DialogKey() == NameOf(DialogType::DialogRole);
}

// --- Relics

// What the next relic costs, or the next grade; none while neither can be had.
std::optional<uint64_t> NextFindCost() {
    if (RelicSystem::GetState() == RelicSystem::State::Draw) return RelicSystem::DrawCost();
    if (RelicSystem::GetState() == RelicSystem::State::Complete || RelicSystem::IsStageShort()) return {};
    return RelicSystem::GradeUpCost();
}

bool CanFindRelic(const Player&) {
    auto cost = NextFindCost();
    return !DialogRole::IsLocked(DialogRole::Tab::Relic) && cost &&
           Save().CurrencyIsEnough(CurrencyType::REINFORCE_STONE, *cost);
}

void FindRelics(Player& player) {
    OpenPage(player, relicTab);
    for (int taps = 0; taps < MostTaps && CanFindRelic(player); ++taps) {
        uint64_t stones = Save().GetCurrency(CurrencyType::REINFORCE_STONE);
        bool draws = RelicSystem::GetState() == RelicSystem::State::Draw;

        player.Tap(draws ? "relicsSettings/buttonDiscover" : "relicsSettings/_gradeUp");
        if (Save().GetCurrency(CurrencyType::REINFORCE_STONE) == stones) throw std::runtime_error("no relic comes");
    }
}

// Others have to be much cheaper than one that makes him hit harder.
uint64_t Reluctance(const RelicData& relic) {
    constexpr uint64_t timesCheaper = 4;
    return RelicSystem::LevelUpCost(relic) * (HitsHarder(relic) ? 1 : timesCheaper);
}

// He saves for new relics, and takes only levels that are cheap beside the next one.
std::shared_ptr<RelicData> RelicToLevel() {
    constexpr uint64_t timesCheaper = 4;
    auto relics = Save().GetRelicsDataSet().relicDatas;
    std::erase_if(relics, [](auto& relic) { return !RelicSystem::CanLevelUp(*relic); });
    if (relics.empty()) return nullptr;

    auto best = std::ranges::min(relics, {}, [](auto& relic) { return Reluctance(*relic); });
    auto next = NextFindCost();
    return !next || RelicSystem::LevelUpCost(*best) * timesCheaper <= *next ? best : nullptr;
}

bool WantsToLevelRelic(const Player&) { return !DialogRole::IsLocked(DialogRole::Tab::Relic) && RelicToLevel(); }

void LevelRelics(Player& player) {
    const auto& owned = Save().GetRelicsDataSet().relicDatas;
    OpenPage(player, relicTab);

    for (int taps = 0; taps < MostTaps && RelicToLevel() && IsOnTop(); ++taps) {
        auto relic = RelicToLevel();
        int level = relic->level, line = int(std::find(owned.rbegin(), owned.rend(), relic) - owned.rbegin());

        TapInLine(player, "relicsSettings/cellRelics", line, "_btnLevelUp");
        if (relic->level == level) throw std::runtime_error("the relic does not rise");
    }
}

// --- Mastery

// The first open tier that still makes him hit harder; else the first that is not yet full.
std::optional<int> TierToLearn() {
    std::optional<int> first;
    for (auto& node : Save().GetEliteDataSet()._marsteryData) {
        int tier = EliteSystem::TierOf(node->idx);
        if (tier == 0 || EliteSystem::IsTierLocked(tier) || node->lv >= EliteSystem::MaxLevel) continue;
        if (HitsHarder(*node)) return tier;
        if (!first) first = tier;
    }
    return first;
}

bool HasPointsToSpend(const Player&) {
    return Save().GetLevel() >= SpecDataController::GetOptionValue("ROLE_TAP_UNLOCK_LV") &&
           EliteSystem::FreePoints() > 0 && TierToLearn();
}

void SpendPoints(Player& player) {
    OpenPage(player, masteryTab);

    for (int taps = 0; taps < MostTaps && HasPointsToSpend(player); ++taps) {
        int tier = *TierToLearn(), spent = EliteSystem::SpentPoints();
        player.Tap("EliteSettings/_sg/_tabs", tier - 1);

        std::string path = fmt::format("EliteSettings/_cells{}", tier);
        auto cells = player.FindAll(path);
        auto liking = [](Node* node) {
            auto* cell = node->Find<PartElite>();
            bool canRise = cell->_data->lv < PartElite::MaxLevel && cell->IsLevelUpCheck();
            return !canRise ? 0 : HitsHarder(*cell->_data) ? 2 : 1;
        };
        player.Tap(path + "/_btn", std::ranges::max_element(cells, {}, liking) - cells.begin());
        player.Tap("EliteSettings/_goLevelUpBtn");
        if (EliteSystem::SpentPoints() == spent) throw std::runtime_error("the point is not spent");
    }
}

// --- Titles

bool HasNewerTitle(const Player&) {
    const auto& owned = Save().GetTitleDataSet()._titleDatas;
    return !owned.empty() && !TitleSystem::IsEquippedTitle(owned.back()->_id);
}

void WearNewestTitle(Player& player) {
    const TitleSpecData& newest = *Save().GetTitleDataSet()._titleDatas.back()->SpecData();
    player.GoTo(DialogType::DialogUserTitle);
    player.Tap("DialogUserTitle/_tabs", newest.weapon_class - 1);

    TapInLine(player, "titleDataSetView", newest.dungeon_level - 1, "_equipButton");
    if (HasNewerTitle(player)) throw std::runtime_error("the title is not worn");
}

// --- Milestones

bool IsWardrobeOpen(const Chronicle&) { return !DialogRole::IsLocked(DialogRole::Tab::Skin); }

template <int tier> bool HasTier(const Chronicle&) { return !EliteSystem::IsTierLocked(tier); }

const Taught lastingGrowth({
    .ways = {{DialogType::DialogRelicsCollection, {heroTab, relicTab, "relicsSettings/_collection"}},
             {DialogType::DialogUserTitle, {heroTab, "buttonOpenTitleDialog"}}},
    .habits = {{"finds relics", Urge::Grow, 30, CanFindRelic, FindRelics},
               {"levels relics", Urge::Grow, 120, WantsToLevelRelic, LevelRelics},
               {"spends mastery points", Urge::Grow, 60, HasPointsToSpend, SpendPoints},
               {"wears his newest title", Urge::Grow, 120, HasNewerTitle, WearNewestTitle}},
    .milestones = {{"wardrobe_open", IsWardrobeOpen},
                   {"mastery_2", HasTier<2>},
                   {"mastery_3", HasTier<3>},
                   {"first_relic", [](const Chronicle&) { return !Save().GetRelicsDataSet().relicDatas.empty(); }}},
});
}
}
