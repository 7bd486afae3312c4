// The cell of one mate, on every screen: or of a place that is empty, locked, or asks for a mate of some grade.
//
//   <MateSlot name="mateSlots" slotType="QUEST"/>
#pragma once
#include "data/save/mates/mate_data_set.h"
#include "data/tables/mate_rows.h"
#include "engine/ui/button.h"

namespace Orvane {

class MateSlot : public Button {
public:
    enum class eSlotType { NORMAL, EQUIP, MATERIAL, COLLECTION, QUEST };
    using EquipSlot = MateDataSet::MateEquipSlot;

    void SetData(std::shared_ptr<Mate> mate, std::optional<EquipSlot> slot = {});  // or no mate
    void SetConditionData(MateCondition condition, std::shared_ptr<Mate> mate);
    void SetPresetId(int id) { presetId = id; }  // whose mates are marked; 0: the preset in use
    void UpdateView();

    void SetSelected(bool selected) { outline->SetActive(selected); }
    void HideWhichElement();  // a question mark in its place, until the cell is next drawn
    void Pop();

    bool IsCovered() const;  // in the collection, and never owned
    bool IsLocked() const;
    const std::optional<MateCondition>& Condition() const { return mateCondition; }

    void OnClickSlot();
    std::function<void(MateSlot&)> onClickSlot;

    std::shared_ptr<Mate> BindedMate;
    std::optional<EquipSlot> BindedSlot;

protected:
    void OnCreated() override;

private:
    void ShowGrade();
    void ShowMarks();

    std::optional<MateCondition> mateCondition;
    int presetId = 0;

    eSlotType slotType = eSlotType::NORMAL;
    bool hideGradeIcon = false;
    Ref<Image> bg, portrait, gradeIcon, areaImage, elementImage;
    Ref<Node> outline, equipTag, iconAdd, iconLocked;
    Ref<Text> _equipLetter;
    Optional<Text> mateNameText;
    FIELDS_OF(Button, slotType, hideGradeIcon, bg, portrait, gradeIcon, areaImage, elementImage, outline, equipTag,
              iconAdd, iconLocked, _equipLetter, mateNameText)
};
}
