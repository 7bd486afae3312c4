// The world map: all segments side by side, with a pin where the hero is and one at the best stage.
#pragma once
#include "engine/ui/cell_list.h"
#include "engine/ui/puppet_view.h"
#include "ui/dialog_model.h"
#include "ui/marker_world_map.h"

namespace Orvane {

class DialogWorldMap : public DialogModel {
public:
    void GoOnFromChest(int id);  // that has just been emptied, to the nearest that waits

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnOpened() override;

private:
    void UpdateView();
    void SetRoleSpine();
    void FollowScroll();
    void SetQuickScrollButton(Button& button, float markerPlace, bool isShown);
    float OffsetFor(size_t segment) const;
    float OffsetForChest(int id) const;
    size_t IndexOf(uint64_t stage) const;

    std::vector<WorldData> _data;
    size_t currentId = 0, bestId = 0;  // places in _data

    Ref<CellList> scroller;
    Ref<Node> _overlay;                         // moves with the segments, and carries the pins
    std::vector<Ref<MarkerWorldMap>> _markers;  // the hero's, and that of the best stage
    Ref<Button> quickButtonPlayer, quickButtonBest;
    Ref<Node> iconStar;
    Ref<Text> roleForceText, currentWaveText, bestWaveText, markerCurrentWaveText, markerBestWaveText;
    Ref<PuppetView> _spine;
    Ref<Image> _markerHead, _quickHead;
    FIELDS_OF(DialogModel, scroller, _overlay, _markers, quickButtonPlayer, quickButtonBest, iconStar, roleForceText,
              currentWaveText, bestWaveText, markerCurrentWaveText, markerBestWaveText, _spine, _markerHead, _quickHead)
};
}
