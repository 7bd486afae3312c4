// The cell of a piece of equipment, wherever one is seen: grade, picture, level, stars, worn mark and red dot.
//
//   <SlotEquipmentItem name="_piece"/>                                     142 square
//   <SlotEquipmentItem name="_piece" scale="1.4" isRoleStatusSlot="true"/> larger, and without the piece's red dot
#pragma once
#include "data/save/equipment/equipment_item.h"
#include "equipment_collection_slot.h"
#include "game_item_slot.h"
#include "slot_graded_item.h"
#include "ui/ui_notification.h"

namespace Orvane {

class SlotEquipmentItem : public GameItemSlot<EquipmentItem> {
public:
    using Piece = std::shared_ptr<EquipmentItem>;

    void SetItem(Piece item) override;  // or none
    void SetIcon();                     // draws it anew
    void SetEmpty();
    void UpdateSlot();                                             // the worn mark and the collection mark
    void SetGrade(int grade) { gradedItemSlot->SetGrade(grade); }  // of a cell that stands for a grade, not a piece
    int Grade() const { return gradedItemSlot->Grade; }

    // A pile of pieces: the first is seen, with their number and levels.
    void SetItems(std::vector<Piece> list);
    void AddItem(Piece item);
    void ClearItems();  // draws nothing

    void SetSelected(bool value);
    bool IsSelected() const { return outline->IsSwitchedOn(); }
    void SetPreviewPreset(int id) { previewPresetId = id; }  // 0: the worn mark follows what the hero wears
    void Pop();                                              // something has happened to its piece

    void OnClickSlot();
    void HideNoti();
    std::function<void(SlotEquipmentItem&)> OnEventClickSlot;

protected:
    void OnMade() override;

private:
    void SetEquippedIconColor(int grade);
    void UpdateCollection(const EquipmentItem& item);
    void ShowStars(int star);
    void ShowCount();

    int previewPresetId = 0;
    std::vector<Piece> _listGameItem;

    bool isRoleStatusSlot = false;  // its red dot is not that of its piece
    bool showEquippedIcon = true;
    bool showBlockerOnEquipped = false;
    std::string emptySlotSprite, EmptySlotEquipSprite;  // background and picture while it is empty
    Ref<SlotGradedItem> gradedItemSlot;
    Ref<Image> itemIcon, emptySlotIcon;
    Ref<Node> outline, blocker, equippedIcon, itemLevelTextRoot;
    Ref<Text> equippedIconText, itemLevelText, textOwnCount;
    std::vector<Ref<Node>> arrGoTranscendence;  // from one star to four
    Optional<Node> _tick;                       // where several can be selected
    Optional<UINotification> noti;
    Optional<EquipmentCollectionSlot> collectionSlot;
    FIELDS_OF(Button, isRoleStatusSlot, showEquippedIcon, showBlockerOnEquipped, emptySlotSprite, EmptySlotEquipSprite,
              gradedItemSlot, itemIcon, emptySlotIcon, outline, blocker, equippedIcon, itemLevelTextRoot,
              equippedIconText, itemLevelText, textOwnCount, arrGoTranscendence, _tick, noti, collectionSlot)
};
}
