#include "follow_clock_back.h"

#include "core/timer.h"
#include "player_data.h"
#include "stored_values.h"

namespace Orvane {
namespace {
template <class T, class Visit> void VisitTexts(T& value, const Visit& visit) {
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, DateTime>) {
        return;
    } else if constexpr (std::is_convertible_v<T&, std::string&>) {
        visit(value);
    } else if constexpr (MayBeAbsent<T>) {
        if (value) VisitTexts(*value, visit);
    } else if constexpr (Keyed<T>) {
        for (auto& [key, item] : value) VisitTexts(item, visit);
    } else if constexpr (std::ranges::range<T>) {
        for (auto& item : value) VisitTexts(item, visit);
    } else {
        FieldAccess::Walk<T>(value, [&](std::string_view, auto& member) { VisitTexts(member, visit); });
    }
}
}

void FollowClockBack(PlayerData& player) {
    DateTime now = Timer::Time();
    // The first stands still while an offline reward waits. A start that is closed at once has only written the last.
    DateTime seen = std::max({MomentOf(player.lastLoginTimeStr), MomentOf(player.LastLoginTimeStr),
                              MomentOf(player.mateTaskDataSet.lastResetDateString)});
    if (seen <= now) return;

    // What was bought for some days keeps its end, or it would lose some of them. The dates of a pack come back only
    // together, when its last mail lies ahead. And today's gift is still to be had.
    GamePlayData& record = player.gamePlayData;
    std::vector<const std::string*> staying{&record.growUpPackageStr, &player.dailyReward._rewardEndTime};
    for (size_t pack = 0; pack < record.cardDailyPackDateExpireTimeStrings.size(); ++pack)
        if (MomentOf(record.cardDailyPackDateLastReceivedTimeStrings[pack]) <= now)
            staying.push_back(&record.cardDailyPackDateExpireTimeStrings[pack]);
    // By its first launch a game is known in all its copies.
    for (const PlayLog& log : record.playLogs) staying.push_back(&log.time);

    VisitTexts(player, [&](std::string& text) {
        DateTime moment = MomentOf(text);
        bool isMoment = moment > now && Utils::ConvertDateTimeToString(moment) == text;
        if (isMoment && !IsListed(staying, &text)) text = Utils::ConvertDateTimeToString(moment - (seen - now));
    });
}
}
