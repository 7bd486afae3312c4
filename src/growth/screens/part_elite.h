// The cell of one node of the mastery tree.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "growth/elite_system.h"

namespace Orvane {

struct MarsterySpecData;

class PartElite : public Component {
public:
    static constexpr int MaxLevel = EliteSystem::MaxLevel;

    void RefreshData(int idx);  // binds it to this row of the table
    void RefreshCell();
    bool IsLevelUpCheck() const;  // all nodes that lead to it are at their highest level

    // It can rise only after `before`, from which a connector leads here that lights up then.
    void Follow(PartElite& before, Node& connectors);

    int _idx = 0;  // 0: not bound
    std::shared_ptr<EliteData> _data;
    const MarsterySpecData* _spec = nullptr;
    std::vector<Ref<PartElite>> _needCell;

    std::vector<std::string> needs;  // places in its tier of the nodes that lead to it
    std::string suffix;              // text key of the unit of its value
    Ref<Button> _btn;
    Ref<Node> _goSelect;

private:
    void ShowWhatIsNew();

    struct Drawn {
        int id, level;
        bool isLocked;
    };

    std::optional<Drawn> _before;
    std::vector<Ref<Image>> _goLockList;  // the connectors to the nodes that follow

    Ref<Image> _icon;
    Ref<Node> _goLock, _goMastered;
    Ref<Text> _txtLevel;
    Ref<EffectView> _fxLevelUp, _fxUnlock;
    FIELDS(needs, suffix, _btn, _goSelect, _icon, _goLock, _goMastered, _txtLevel, _fxLevelUp, _fxUnlock)
};
}
