// The texts that the game asks for by name. A missing one is shown as its key. Those that stand as they are in a call
// or a prefab are found there; what tables name is checked with the tables.
#include <fmt/ranges.h>
#include <pugixml.hpp>
#include <regex>

#include "engine/base/files.h"
#include "rules.h"

namespace Orvane {
namespace {
// Those that code composes or hands on, a paragraph a subject. "{1-3}" stands for one text with each of these numbers,
// ":2" says that the game puts two values into it.
constexpr std::string_view composed = R"(
    lang_10 lang_15 lang_22 lang_23 lang_28 lang_30 lang_34 lang_40 lang_41 dialog_settings_save_error exit_desc
    exit_desc_dungeon exit_desc_trial ui_sync_failed_2 local_365 local_371 ui_button_post notice_tab_name
    save_local_damaged save_local_had_more save_server_damaged save_server_had_more

    firstuser_reward first_monster_card_reward lastLevel season_pass_end_reward biweekly_end_reward
    biweekly_pass_end_reward card_daily_pack_reward_{1-3} mail_bag_full mail_ranking_reward

    story_seq_1_{1-2} story_seq_2_1 story_seq_3_1 story_seq_4_{1-2} story_seq_5_{1-2} story_seq_6_{1-2}
    story_seq_7_{1-3} tutorial_txt_1 tutorial_aim_pull tutorial_aim_flatter tutorial_aim_lower tutorial_aim_right

    bg_title_{0-7} bg_title_11 bg_title_21 bg_title_31 gimmick_{1-7} defeat_fallen defeat_stone

    dungeon_stats_{0-9} dungeon_preset_title_{1-4} master_name_{1-4}

    ability_shout:1 weapon_{1-4} weapon_proficiency_{1-4} dialog_ask_ability_reset_title ui_ask_desc_reset_ability_point

    qingshang_{1-27} random_eq grade_{1-6} eq_type_{1-7} local_133 dialog_ask_eq_reset_title level_needs_star

    skin_task_{1-12}:1 costume_set_name_{1-20}

    mate_story_desc_{1-15} mate_element_name_{1-10} mate_element_desc_{1-10}:5
    dialog_mate_task_detail_failed_to_start_{1-2}

    ui_monster_card_point_info_{1-5}:1 moster_card_temporary_025 moster_card_temporary_026 moster_card_temporary_027
    synergy_all_{1-2} synergy_name_{1-10} synergy_desc_{1-10}

    gold gem relicStone_name elite_point enhance_scroll ability_point_name transcendence_dice button_reset
    relics_reset_refund biweekly_pass_vip

    daily_task_complete_count_alert:1 weekly_task_complete_count_alert:1

    shop_levelPack_Desc1:1 shop_levelPack_Desc2:1 shop_card_pack_desc_1:1 shop_card_pack_desc_2:1 shop_levelPack_reward
    shop_card_pack_reward special_pack_title_gem special_pack_title_fairy special_pack_title_equipment step_up_purchased
    package_eq_type_{2-6} grade_n_eq:1 ui_milage_mate_summon_enabled ui_milage_equipment_summon_enabled
    ui_milage_monster_card_summon_enabled ui_mate_milage_reward ui_eq_milage_reward monster_card_mileage_reward
    season_pass_task_{8-12}:1 vip_package_4_title vip_package_6_title vip_package_8_title vip_package_{10-14}_title
    vip_package_4_desc_01:1 vip_package_6_desc_01:1 vip_package_8_desc_01:1 vip_package_{10-14}_desc_01:1
    vip_package_4_desc_02 vip_package_6_desc_02 vip_package_8_desc_02 vip_package_{10-14}_desc_02

    biweekly_point_reward_type_{1-6} season_event_dice season_event_spring_coin season_event_mileage
    season_event_mileage_full_desc season_event_not_enough_spring_coin
)";

// A mouse neither taps nor swipes, there are no adverts, we speak to a friend, and one thing has one word.
const std::map<std::string_view, std::regex> unwanted = {
    {"en", std::regex(R"(\b[Tt]ap\b|[Ss]wipe|[Aa]dvert)")},
    {"kr", std::regex("탭하|탭해|스와이프|광고|십시오")},
    {"de", std::regex(R"(\b[Tt]ipp(e|st)?\b|\b[Ww]isch|Werbung|[a-z,] (Sie|Ihnen)\b)")},
    {"es", std::regex("[Tt]oque|[Dd]esliza|[Aa]nuncio|[Uu]sted")},
    {"pt", std::regex("[Tt]oque|[Dd]eslize|[Aa]núncio")},
    {"ru", std::regex("Коснись|коснись|касани|еклам|слить|сливаются")},
    {"cn_s", std::regex("滑动|触摸|广告")},
    {"cn_t", std::regex("滑動|觸摸|廣告")},
    {"jp", std::regex("タップ|スワイプ|広告|ヒーロー|デイリー")}};

// A line may end at a plain space.
const std::regex partedUnit(R"((^|[}\d]) (s|min|h|m|с|мин|ч|м)([ .,:;!?)]|$))");

void CheckWords(Checks& check) {
    for (const auto& row : check.spec.spec_localizing)
        FieldAccess::Walk<LocalizedTextControllerSpecData>(row, [&](std::string_view column, const std::string& text) {
            if (std::regex_search(text, partedUnit))
                check.Wrong(row, text, "parts a number from its unit: a no-break space keeps them together");
            std::smatch word;
            auto rule = unwanted.find(column);
            if (rule != unwanted.end() && std::regex_search(text, word, rule->second))
                check.Wrong(row, text, fmt::format("has a word that is not for this game: {}", word.str()));
        });
}

struct Asked {
    std::string key;
    int values = 0;  // that the game puts into the text
};

// The first argument of a call names its text, or one of several: (isOpen ? "one" : "other", 5). What has a plus beside
// it is only a part of a key.
void FindKeysOfCall(const std::string& code, size_t bracket, std::vector<Asked>& asked) {
    static const std::regex sign(R"re((?:\+\s*)?"((?:[^"\\]|\\.)*)"(?:\s*\+)?|[(\[{]|[)\]}]|,)re");
    std::vector<std::string> keys;
    int depth = 0, values = 0;
    for (std::sregex_iterator next(code.begin() + long(bracket), code.end(), sign), end; next != end; ++next) {
        const std::string found = next->str();
        if ((*next)[1].matched) {
            if (depth == 1 && values == 0 && found.front() == '"' && found.back() == '"') keys.push_back((*next)[1]);
        } else if (found == ",") {
            values += depth == 1;
        } else {
            depth += found.find_first_of("([{") == 0 ? 1 : -1;
            if (depth == 0) break;
        }
    }
    for (auto& key : keys) asked.push_back({std::move(key), values});
}

void FindKeysInCode(const std::string& code, std::vector<Asked>& asked) {
    for (std::string_view call : {"ToLocalizedString(", "FindText(", "ShowAlert(", "SetKey("})
        for (size_t at = code.find(call); at != code.npos; at = code.find(call, at + 1))
            FindKeysOfCall(code, at + call.size() - 1, asked);
}

// The keys of red dots, and of what a dialogue points at, name no text.
void FindKeysInPrefab(const std::string& text, std::vector<Asked>& asked) {
    pugi::xml_document prefab;
    prefab.load_string(text.c_str());
    for (auto found : prefab.select_nodes(
             "//*[not(self::RedDot or self::Navigation or @of='dot' or @of='readyDot' or @of='marker')]/@key"
             "| //@keys | //@kinds | //@suffix"))
        for (auto& key : Names(found.attribute().value())) asked.push_back({std::move(key)});
}

std::vector<Asked> AskedTexts() {
    std::vector<Asked> asked;
    for (const auto& name : Names(composed)) {
        Asked& one = asked.emplace_back(name.substr(0, name.find(':')));
        if (one.key.size() < name.size()) one.values = std::stoi(name.substr(one.key.size() + 1));
    }
    for (const char* folder : {SOURCE_FOLDER "/src", SOURCE_FOLDER "/assets/prefabs"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (file.is_regular_file())
                (file.path().extension() == ".xml" ? FindKeysInPrefab : FindKeysInCode)(ReadFile(file), asked);
    return asked;
}
}

void CheckTexts(Checks& check) {
    CheckWords(check);

    static const std::vector<Asked> asked = AskedTexts();
    std::set<std::string> missing;
    for (const auto& [key, values] : asked)
        if (!check.HasText(key, values)) missing.insert(key);
    if (!missing.empty())
        check.Missing(fmt::format("texts: the game asks for some that are missing: {}", fmt::join(missing, " ")));
}
}
