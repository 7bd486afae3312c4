// The mate picker: all who could take one place of an expedition.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/cell_list.h"

namespace Orvane {

struct Mate;
struct MateCondition;

class MateSelectUI : public Component {
public:
    void Open(MateCondition condition, std::vector<int> selected);  // the uids of those who have a place already
    void Close() { GetNode().SetActive(false); }

    Event<std::shared_ptr<Mate>> onMateSelected;
    Event<> OnClosed;

protected:
    void OnCreated() override;
    void OnDisabled() override { OnClosed.Raise(); }

private:
    void OnClickCell(std::shared_ptr<Mate> mate);

    Ref<CellList> _mates;
    Ref<Text> _wanted;
    Ref<Node> _nobody;
    Ref<Button> buttonClose;
    FIELDS(_mates, _wanted, _nobody, buttonClose)
};
}
