// The cell of one node of the mastery tree.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

struct EliteData;
struct MarsterySpecData;

class PartElite : public Component {
public:
    static constexpr int MaxLevel = 5;

    void RefreshData(int idx);  // binds it to this row of the table
    void RefreshCell();
    bool IsLevelUpCheck() const;  // all nodes that lead to it are at their highest level

    int _idx = 0;  // 0: not bound
    std::shared_ptr<EliteData> _data;
    const MarsterySpecData* _spec = nullptr;
    std::vector<Ref<PartElite>> _needCell;

private:
    Ref<Image> _icon;
    Ref<Node> _goLock;
    Ref<Text> _txtLevel;
    FIELDS(_icon, _goLock, _txtLevel)
};
}
