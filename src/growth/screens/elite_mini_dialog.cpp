/*
 * Shows one row for each bound node, with its icon, value and level. The rows read the cells' data
 * directly, so the cells must have been bound before Open.
 */
#include "elite_mini_dialog.h"

#include "core/texts.h"
#include "data/save/growth/elite_data_set.h"
#include "data/tables/equipment_rows.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(EliteMiniDialog)

namespace {
class EliteUIStatElement : public Component {
public:
    void UpdateView(const PartElite& cell) {
        bool isLearned = cell._data->lv > 0;
        std::string unit = cell.suffix.empty() ? "" : ToLocalizedString(cell.suffix);

        _icon->SetPicture(GameResourceController::GetEliteIcon(cell._spec->icon_id));
        _icon->grey = !isLearned;
        _name->SetKey(fmt::format("elite_name_{}", cell._idx));
        // Keeps six significant digits and no trailing zeros, so 12.50 with the unit % reads
        // +12.5% when learned, and lacks the plus at level 0.
        _value->Set((isLearned ? "+" : "") + Utils::LocalNumber(fmt::format("{:.6g}", cell._data->GetValue())) + unit);

        levelRect->SetActive(isLearned);
        addRect->SetActive(!isLearned);
        levelText->Set(std::to_string(cell._data->lv));
    }

private:
    Ref<Image> _icon;
    Ref<Text> _name, _value, levelText;
    Ref<Node> levelRect, addRect;
    FIELDS(_icon, _name, _value, levelText, levelRect, addRect)
};

COMPONENT(EliteUIStatElement)
}

void EliteMiniDialog::Open(std::vector<Ref<PartElite>> cells) {
    // Unbound cells must go before the sort, which reads their level. The list is a copy, so the
    // caller's own keeps them.
    std::erase_if(cells, [](auto& cell) { return !cell->_data; });
    // Stable, so equal levels stay in the order of the tree: levels 2, 5, 2 become 5, then the
    // first 2, then the second.
    std::ranges::stable_sort(cells, std::greater{}, [](auto& cell) { return cell->_data->lv; });

    GetNode().SetActive(true);
    eliteUIElements->Show<EliteUIStatElement>(
        std::move(cells), [](EliteUIStatElement& row, const Ref<PartElite>& cell) { row.UpdateView(*cell); });
    eliteUIElements->ScrollTo(0);
}
}
