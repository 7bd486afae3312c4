// The page of the mate dialog on which boxes are opened: both purification slots, the boxes that wait, and the panel
// of the chosen one.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class MateBoxDetail;
class MateBoxInventoryModel;
class SlotModelPurification;

class SpawningPool : public Component {
public:
    void UpdateView();

    Event<> OnClickBuyPurificationSlot;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::vector<Ref<SlotModelPurification>> purificationSlotModels;
    Ref<MateBoxInventoryModel> boxModel;
    Ref<MateBoxDetail> mateBoxDetail;
    FIELDS(purificationSlotModels, boxModel, mateBoxDetail)
};
}
