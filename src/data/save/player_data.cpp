/*
 * Works on the save as a whole: it makes the lists of presets, turns experience into levels,
 * writes mails, remembers red dots and counts the days played. The results stay in the fields of
 * PlayerData, while milestones, a new day and the wish for an upload go out as events of the
 * PlayerDataController. Red dots are read and set through the MainController, so that one has to
 * exist before levels rise, rewards are mailed or dots are kept.
 */
#include "player_data.h"

#include <fmt/core.h>

#include <algorithm>

#include "core/dates.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/timer.h"
#include "data/tables/spec_data_controller.h"
#include "data/tables/table_rewards.h"
#include "engine/base/enum_names.h"
#include "engine/base/numbers.h"
#include "player_data_controller.h"

namespace Orvane {
namespace {
// Presets with the ids from 1 on, the first of them active.
template <class Preset> void MakePresets(std::vector<std::shared_ptr<Preset>>& presets, int count) {
    presets.clear();
    for (int id = 1; id <= count; ++id) presets.push_back(std::make_shared<Preset>(Preset{id == 1, id}));
}

// The next level takes so much experience times the level. From level 100 on the tables say it.
struct ExpBand {
    int lastLevel, multiplier;
};

// Each band reaches up to and including its lastLevel, and they must stay in rising order for the
// binary search. Level 12 falls into the band that ends at 15, so its multiplier is 100 and the
// next level needs 1200.
constexpr ExpBand expBands[] = {{1, 78},   {4, 60},   {5, 150},  {9, 60},   {15, 100}, {19, 160}, {29, 220},
                                {39, 260}, {49, 300}, {59, 350}, {69, 400}, {79, 450}, {89, 500}, {99, 550}};

int ExpMultiplier(int level) {
    auto band = std::ranges::lower_bound(expBands, level, {}, &ExpBand::lastLevel);
    if (band != std::end(expBands)) return band->multiplier;
    // One option serves ten levels: 137 asks for the one ending in 130, and from 140 on it is
    // always 140. An option that is missing or not positive falls back to the last band's 550.
    int option = SpecDataController::Instance()->GetOptionValue(
        fmt::format("ROLE_LEVEL_UP_NEED_EXP_MULT_{}", std::min(level / 10 * 10, 140)));
    return option > 0 ? option : std::end(expBands)[-1].multiplier;
}

std::set<std::string> DotsOfNews(const PlayerData& player) {
    std::set<std::string> paths;
    for (auto& piece : player.equipmentInventory.itemList) paths.insert(piece->RedDotPath());
    // Without the shop's paths KeepDots drops them from what it stores, even while they are still
    // lit.
    if (player.isInShop) return paths;

    paths.emplace(NotificationPath::MatePack);
    for (int pack = 1; pack <= NotificationPath::TimePackCount; ++pack) paths.insert(NotificationPath::TimePack(pack));
    return paths;
}

int HighestLevel() { return SpecDataController::GetOptionValue("MAX_ROLE_LEVEL"); }
}

void PlayerData::InitPreset() { MakePresets(presets, 3); }

void PlayerData::InitMatePreset() { MakePresets(matePresets, 7); }

void PlayerData::InitMonsterCardPreset() {
    MakePresets(cardPresets, 7);
    // Takes over the cards from before there were presets, as many as the first preset has room
    // for; the rest are left out.
    auto& worn = cardPresets[0]->equippedCardUIDs;
    std::ranges::copy_n(equippedMonsterCardUIDs.begin(), std::min(equippedMonsterCardUIDs.size(), worn.size()),
                        worn.begin());
}

void PlayerData::AddPresetGroup(int groupId) {
    // Looks for the id in each list by itself, so a group that only the mates or the cards already
    // have is not doubled there. The new preset is not the active one.
    auto add = [&]<class Preset>(std::vector<std::shared_ptr<Preset>>& list) {
        if (std::ranges::find(list, groupId, &Preset::presetId) == list.end())
            list.push_back(std::make_shared<Preset>(Preset{.presetId = groupId}));
    };
    if (std::ranges::find(presets, groupId, &Preset::presetId) != presets.end()) return LogError("group already exist");
    add(presets);
    add(matePresets);
    add(cardPresets);
}

int64_t PlayerData::GetNeedExp() const {
    if (obscuredlevel < 1) throw std::logic_error("player level must be larger then 0");
    // Widened before multiplying, so the product cannot overflow an int.
    return static_cast<int64_t>(ExpMultiplier(obscuredlevel)) * obscuredlevel;
}

int PlayerData::ExpWorth(float amount) const { return ToWhole<int>(ExpFigure * amount); }

// A limit of 0 or less means that there is none.
bool PlayerData::IsHighestLevel() const { return HighestLevel() > 0 && obscuredlevel >= HighestLevel(); }

bool PlayerData::AddExp(float amount) {
    exp = Plus(exp, ExpWorth(amount));
    // Read before the level changes, since it depends on the level. At level 5 the need is 750, so
    // 800 leaves 50 towards level 7 once level 6 is reached.
    int64_t need = GetNeedExp();
    if (exp < need) return false;
    exp -= need;
    // At the limit the experience is still spent and the result is still true, but no milestone is
    // raised. A level above the limit is brought back to it.
    if (IsHighestLevel()) {
        obscuredlevel = HighestLevel();
        return true;
    }
    ++obscuredlevel;
    // Only levels that have a Milestone of that name raise one.
    if (auto reached = ValueOf<Milestone>(fmt::format("Level{}", obscuredlevel)))
        PlayerDataController::Instance()->OnMilestone.Raise(*reached);
    MainController::Instance()->SetNotification(NotificationPath::Mastery, true);
    return true;
}

DateTime PlayerData::GetReturnTime() const {
    return Utils::TryConvertStringToDateTime(returnTime).value_or(DateTime());
}

void PlayerData::SetReturnTime(int seconds) {
    returnTime = Utils::ConvertDateTimeToString(Timer::Time() + std::chrono::seconds(seconds));
}

void PlayerData::AddLocalPost(const std::string& itemType, int count, const std::string& message) {
    localPostList.push_back({.item_type = itemType, .item_count = count, .message = message, ._isLocal = true});
}

void PlayerData::MailRewards(const std::vector<TableReward>& rewards, const std::string& message) {
    // Gathered apart first, so that new rewards never add to a mail already in the list. Two
    // rewards of 100 and 50 of the same item become one mail of 150.
    std::vector<ResPacketGetPostData> mails;
    for (const auto& [word, number] : rewards) {
        auto reward = Utils::GetRewardData(word, number);
        if (!reward) continue;

        bool isPiece = reward->itemType == eItemType::Eq;  // the count of its mail is its grade
        auto alike = std::ranges::find_if(mails, [&](const ResPacketGetPostData& mail) {
            // Pieces of equipment each get their own mail, because adding up their counts would
            // add up grades.
            return !isPiece && mail.item_type == word && mail.item_idx == reward->itemIdx;
        });
        if (alike == mails.end())
            mails.push_back({.item_type = word,
                             .item_idx = reward->itemIdx,
                             .item_count = isPiece ? reward->grade : reward->cnt,
                             .message = message,
                             ._isLocal = true});
        else
            alike->item_count = Plus(alike->item_count, reward->cnt);
    }
    if (mails.empty()) return;

    std::ranges::copy(mails, std::back_inserter(localPostList));
    MainController::Instance()->SetNotification(NotificationPath::Inbox, true);
}

void PlayerData::AddDailyCardPointReward(int pack) {
    // Packs count from 0: pack 0 reads row 65, and its message ends in 1.
    const int firstPack = 65;  // row of the shop
    auto* row = SpecDataController::Instance()->GetShoptSpecData(firstPack + pack);
    if (!row) throw std::out_of_range(fmt::format("the shop has no daily card pack {}", pack));
    AddLocalPost("cardPoint3", row->item_cnt_1, fmt::format("card_daily_pack_reward_{}", pack + 1));
    MainController::Instance()->SetNotification(NotificationPath::Inbox, true);
}

void PlayerData::KeepDots() {
    // Built anew on each call, so paths of pieces that are gone do not pile up in the save.
    unseen = DotsOfNews(*this);
    std::erase_if(unseen, [](auto& path) { return !MainController::Instance()->GetNotification(path)->Value(); });
}

void PlayerData::LightDots() const {
    // Goes by what the player has now, so a stored path that no longer belongs to anything lights
    // no dot.
    for (auto& path : DotsOfNews(*this))
        if (unseen.contains(path)) MainController::Instance()->SetNotification(path, true);
}

bool PlayerData::DeepLinkRewarded(const std::string& id) const { return std::ranges::count(deepLinkRwdList, id); }

bool PlayerData::IsNoteClaimed(int noteId) const { return std::ranges::count(noteClaimedList, noteId); }

void PlayerData::AddNoteClaimed(int noteId) {
    if (!IsNoteClaimed(noteId)) noteClaimedList.push_back(noteId);
}

void PlayerData::Profile::RefreshDayCount() {
    DateTime now = Timer::Time();
    auto text = Utils::ConvertDateTimeToString(now);
    // The first call only notes the day; nothing is counted until a later day comes.
    if (lastDay.empty()) lastDay = text;
    DateTime last = Utils::TryConvertStringToDateTime(lastDay).value_or(DateTime());
    if (Utils::IsSameDay(last, now)) return;

    auto player = PlayerDataController::Instance();
    if (Utils::IsSameDay(last + std::chrono::days(1), now) && ++royalDayCount == 5)
        player->OnMilestone.Raise(Milestone::RoyalUser);
    ++dayCount;
    // Set before the events go out, so a listener that gets here again on the same day finds it
    // counted already.
    lastDay = text;
    // One random number of seconds serves as both the delay and the minimum interval of the
    // upload.
    std::chrono::seconds wait(GameLoop::Get().random.Range(0, 100));
    player->OnServerSaveWanted.Raise({.minimumInterval = wait, .delay = wait});
    player->OnNewDay.Raise();
}
}
