// One kind of mate in the collection: where it lives, its story, and what each grade adds. Two keys page through all
// kinds, region by region.
#pragma once
#include "mate_slot.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogMateCollectionDetail : public DialogModel {
public:
    void SetData(int mateId) { MateId = mateId; }  // before it opens

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void UpdateView();
    void UpdateGrades(bool isAcquired);
    std::optional<int> Neighbour(int step) const;  // none beyond the first and the last
    void TurnPage(int step);

    int MateId = 1;

    Ref<Image> mateImage, areaImage, areaIcon;
    Ref<Text> mateName, _areaName, stroyDesc;
    Ref<Node> hidedDesc;
    std::vector<std::string> areaSprites;
    std::vector<Ref<MateSlot>> mateSlots;
    std::vector<Ref<Text>> mateDescs;
    std::vector<Ref<Node>> lockers;
    Ref<Button> _previous, _next;
    FIELDS_OF(DialogModel, mateImage, areaImage, areaIcon, mateName, _areaName, stroyDesc, hidedDesc, areaSprites,
              mateSlots, mateDescs, lockers, _previous, _next)
};
}
