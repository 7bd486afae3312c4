// The panel of one mate box that waits: what is in it, how long it takes, and the key that puts it into a slot.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class CageChances;
struct CageSpecData;
struct MateBoxItem;

class MateBoxDetail : public Component {
public:
    void SetSelected(std::shared_ptr<MateBoxItem> box);  // and opens it
    void Close() { GetNode().SetActive(false); }
    Event<> onClosed;  // however that came

    static std::string MateCountText(const CageSpecData& cage);  // "3", or with what the hero's stats add "3+1"

protected:
    void OnCreated() override;
    void OnDisabled() override;

private:
    void UpdateView();
    void OnClickStartPurify();

    std::shared_ptr<MateBoxItem> BindedData;

    Ref<Text> mateBoxName, mateCount, gradeDesc, totalTime, regionName, boxDetailDesc;
    Ref<Image> mateBoxIcon, regionSprite;
    Ref<Button> buttonClose, buttonStartPurify, buttonChanceDetail;
    Ref<Node> chanceDetailRoot;
    Ref<CageChances> _chances;
    FIELDS(mateBoxName, mateCount, gradeDesc, totalTime, regionName, boxDetailDesc, mateBoxIcon, regionSprite,
           buttonClose, buttonStartPurify, buttonChanceDetail, chanceDetailRoot, _chances)
};
}
