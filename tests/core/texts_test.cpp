/*
 * Formats numbers, durations, percentages and dates and compares them with the exact text expected
 * in each language. The language is read from the stored "lang" value, so each group stores it
 * before it formats anything. The date tests also read many written forms back into one moment and
 * check that impossible ones are refused.
 */
#include "core/texts.h"

#include <gtest/gtest.h>

#include "core/dates.h"
#include "core/text_colors.h"
#include "core/user_configuration.h"
#include "engine/stores/data_folder.h"

namespace Orvane {
namespace {
using namespace Utils;
using namespace StringUtils;
using namespace std::chrono_literals;

TEST(Texts, NumbersTimesAndShares) {
    DataFolder data;
    FileStore().SetInt("lang", int(SystemLanguage::English));

    struct Case {
        std::string written, expected;
    };

    // The texts are made while this list is built, so the language must be set by now. Damage is
    // cut, not rounded: 1999 gives 1.9 K, and 999'999 stays at 999.9 K instead of becoming 1000 K.
    // A float is rounded to a whole number, and one that rounds to zero gives an empty text,
    // unlike the integer 0. Left time shows the two largest units: 3661 seconds are 1H 1M, without
    // the last second.
    for (const auto& [written, expected] : std::vector<Case>{
             {GetThousandCommaText(0), "0"},
             {GetThousandCommaText(-123456), "-123,456"},
             {GetThousandCommaText(UINT64_MAX), "18,446,744,073,709,551,615"},
             {GetThousandCommaText(1999.5f), "2,000"},
             {GetThousandCommaText(.3f), ""},
             {GetTextDamage(999), "999"},
             {GetTextDamage(1000), "1 K"},
             {GetTextDamage(1999), "1.9 K"},
             {GetTextDamage(999'999), "999.9 K"},
             {GetTextDamage(2'500'000'000), "2.5 B"},
             {GetReplaceTime3(-5), "00:00"},
             {GetReplaceTime3(3725), "01:02:05"},
             {GetReplaceTime3(86430), "1:00:30"},
             {GetLeftTimeString(90000), "1D 1H"},
             {GetLeftTimeString(3661), "1H 1M"},
             {GetLeftTimeString(59), "59S"},
             {ConvertSeconds(3661), "1时1分1秒"},
             {GetPrettyPercentString(.1f), "10%"},
             {GetPrettyPercentString(.09f), "9%"},
             {GetPrettyPercentString(.105f), "10.5%"},
             {GetPrettyPercentString(.2555f), "25.55%"},
             {GetPrettyTimeSpanString(26h), "2h"},
             {GetPrettyTimeSpanString(2h + 5min), "2h 05m"},
             {GetPrettyTimeSpanString(5min + 7s), "05m 07s"},
             {GetPrettyTimeSpanString(7s), "0h 0m 7s"},
         })
        EXPECT_EQ(written, expected);

    // The input has a decimal point and no grouping. German swaps point and comma, and Russian
    // groups with a no-break space, which looks like a plain space but does not compare equal to
    // one.
    for (auto [language, expected] : {std::pair{SystemLanguage::German, "-1.234,5"},
                                      {SystemLanguage::Russian, "-1\u00A0234,5"},
                                      {SystemLanguage::Japanese, "-1,234.5"}}) {
        FileStore().SetInt("lang", int(language));
        EXPECT_EQ(LocalNumber("-1234.5"), expected);
    }
    FileStore().SetInt("lang", int(SystemLanguage::German));
    // Green uses the decimal comma but does not group the thousands.
    EXPECT_EQ(Green(1234.5f), "<color=#056c0c>1234,5</color>");
    EXPECT_EQ(GetTextDamage(1999), "1,9 K");

    FileStore().SetInt("lang", int(SystemLanguage::Korean));
    EXPECT_EQ(GetLeftTimeString(90000), "1일 1시간");
    EXPECT_EQ(GetLeftTimeString(61), "1분 1초");
}

TEST(Dates, TheFifthOfJanuaryIsNoFirstOfMay) {
    DataFolder data;
    // Day and month differ, so a swapped order would show. Russian pads both to two digits, while
    // German has no padding but a point after each.
    for (auto [language, expected] : {std::pair{SystemLanguage::English, "1/5"},
                                      {SystemLanguage::German, "5.1."},
                                      {SystemLanguage::Spanish, "5/1"},
                                      {SystemLanguage::Portuguese, "5/1"},
                                      {SystemLanguage::Russian, "05.01"},
                                      {SystemLanguage::Korean, "1월 5일"},
                                      {SystemLanguage::ChineseSimplified, "1月5日"}}) {
        FileStore().SetInt("lang", int(language));
        EXPECT_EQ(GetMonthAndDayText(ConvertStringToDateTime("2026/01/05 23:59:59")), expected);
    }
}

TEST(Dates, AreReadHoweverTheyWereWritten) {
    const char* moment = "2026/03/04 15:02:11";
    // With the year last, 03/04 is read month first, as March 4. PM and 下午 both turn 3 into 15,
    // the fraction of a second is dropped, and a trailing Z does not shift the hour.
    for (const char* text :
         {moment, "2026-03-04 15:02:11", "03/04/2026 15:02:11", "3/4/2026 3:02:11 PM", "2026/3/4 下午 3:02:11",
          "2026-03-04T15:02:11", "2026-03-04T15:02:11Z", "2026-03-04T15:02:11.017Z", "2026.03.04 15:02:11"})
        EXPECT_EQ(ConvertDateTimeToString(ConvertStringToDateTime(text)), moment) << text;
    // 25 cannot be a month, so this one is read day first; a date without a time means midnight.
    EXPECT_EQ(ConvertStringToDateTime("25/3/2026 0:00:00"), ConvertStringToDateTime("2026-03-25"));
    // The timestamp is taken as UTC, with no local time zone added.
    EXPECT_EQ(ConvertFromUnixTimestamp(1772636531), ConvertStringToDateTime(moment));
    EXPECT_EQ(ConvertStringToDateTime(ConvertDateTimeToString(DateTime())), DateTime());

    // Values out of range are refused, not carried over into the next month or day, and a time
    // alone is no date.
    for (const char* text : {"", "tomorrow", "2026/02/30", "2026/03/04 25:00:00", "12:30"})
        EXPECT_FALSE(TryConvertStringToDateTime(text)) << text;
    // The plain version throws where the Try version returns an empty result.
    EXPECT_THROW(ConvertStringToDateTime("tomorrow"), std::invalid_argument);
    // The same day number in another month is not the same day.
    EXPECT_FALSE(IsSameDay(ConvertStringToDateTime("2026/03/04"), ConvertStringToDateTime("2026/04/04")));
}
}
}
