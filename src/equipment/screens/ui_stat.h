// One stat row: its icon, its name, its value, and the change that is about to come.
//
//   <StatRow name="_row" statType="hp"/>        on plum
#pragma once
#include "engine/ui/image.h"
#include "stats/stat.h"
#include "text_next_grade.h"

namespace Orvane {

class UIStat : public Component {
public:
    // `name` is a text key, `value` a plain number, `diff` as it is shown.
    void UpdateUIStat(const std::string& name, const std::string& value, const std::string& diff = "");
    void SetStatType(eStatType type);

    static bool IsZero(std::string_view value) { return value.empty() || value == "0" || value == "0.0"; }
    static double NumberOf(std::string_view value);
    std::string Written(const std::string& value) const;  // "1,234", "12.50", "30%"

    eStatType statType = eStatType::none;
    bool hideOnZero = true, hideDiffTextOnZero = false;
    bool colorChangeByValue = false;
    Color enalbedKeyColor = White, disabledKeyColor = White, enalbedValColor = White, disabledValColor = White;
    bool showBuffText = false;  // it marks what the battle lends the hero just now
    Ref<Text> statName, statValue;
    Optional<Text> differeceValue;
    Optional<Image> _icon;
    Optional<Node> buffIcon, SelectObj, line;
    Optional<TextNextGrade> _next;
    FIELDS(statType, hideOnZero, hideDiffTextOnZero, colorChangeByValue, enalbedKeyColor, disabledKeyColor,
           enalbedValColor, disabledValColor, showBuffText, statName, statValue, differeceValue, _icon, buffIcon,
           SelectObj, line, _next)

protected:
    void OnMade() override;

private:
    bool IsBuffed() const;
    void ShowBuff();

    Color valueColor;
};
}
