#include "ui_stat_set.h"

#include "core/texts.h"
#include "ui/stat_line.h"

namespace Orvane {
COMPONENT(UIStatSet)

namespace {
std::string KeyOf(const UIStat& row) { return std::string(NameOf(row.statType)); }

std::string ValueText(const Stat& stat, const std::string& key) {
    return stat.GetStatValueToString(key, /*percentCheck=*/true);
}

double ShownValue(const Stat& stat, const std::string& key) { return UIStat::NumberOf(ValueText(stat, key)); }

std::string GroupedWithoutZeros(double number) {
    std::string digits = fmt::format("{:.2f}", number);
    while (digits.ends_with('0')) digits.pop_back();
    if (digits.ends_with('.')) digits.pop_back();
    return Utils::LocalNumber(digits);
}
}

void UIStatSet::OnMade() {
    for (const std::string& kind : kinds) {
        auto& made = Prefabs::Get().Make<UIStat>(row, &GetNode());
        made.SetStatType(ValueOf<eStatType>(kind).value());
        made.GetNode().name = kind;
        statUIList.emplace_back(made);
    }
}

int UIStatSet::ValidCount() const {
    return int(std::ranges::count_if(statUIList, [](auto& one) { return one->GetNode().IsSwitchedOn(); }));
}

// Of the number that the row shows: attack is shown with its percentages, and changes with them.
std::string UIStatSet::Change(const std::string& key) const {
    double change = ShownValue(BindedData + CompareSource, key) - ShownValue(BindedData, key);
    std::string amount = GroupedWithoutZeros(std::abs(change));

    if (amount == "0") return "";
    if (change > 0) return fmt::format("<color=#FFE346>(+{})</color>", amount);
    return fmt::format("<color=#E65F64>(-{})</color>", amount);
}

void UIStatSet::UpdateView() {
    constexpr int rowsInSight = 4;  // the last of them needs no line below it
    bool isCompared = CompareSource != Stat::zero;
    Stat total = BindedData + CompareSource;

    int filledRows = 0;
    for (auto& one : statUIList) {
        std::string key = KeyOf(*one), value = ValueText(total, key);

        if (BindedData == Stat::zero) {
            one->UpdateUIStat(key, "0");
        } else if (isCompared) {
            std::string change = Change(key);
            one->UpdateUIStat(key, value, change.empty() ? "0" : change);
        } else {
            if (one->line) one->line->SetActive(UIStat::IsZero(value) || ++filledRows != rowsInSight);
            one->UpdateUIStat(key, value);
        }
    }
    LayLines();
}

void UIStatSet::UpdateGradeView() {
    Stat total = BindedData + CompareSource;

    for (auto& one : statUIList) {
        std::string key = KeyOf(*one);
        if (BindedData == Stat::zero) {
            one->UpdateUIStat(key, "0");
            continue;
        }

        std::string value = ValueText(BindedData, key), change = Change(key);
        one->UpdateUIStat(key, value, change);

        TextNextGrade& next = *one->_next;
        next.SetText(one->Written(ValueText(total, key)));
        next.SetColor(!change.empty());
        next.newStatIcon->SetActive(CompareSource.GetValueByKey(key) > 0 && UIStat::IsZero(value));
    }
    LayLines();
}

void UIStatSet::LayLines() const {
    if (auto* lines = Find<StatLine>()) lines->UpdateGird();
}

void UIStatSet::ShowNextValues(bool shown) {
    for (auto& one : statUIList) one->_next->GetNode().SetActive(shown);
}
}
