#include "slot_equipment_item.h"

#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(SlotEquipmentItem)

void SlotEquipmentItem::OnMade() {
    Button::OnMade();
    OnClick([this] { OnClickSlot(); });
    SetEmpty();
}

void SlotEquipmentItem::SetItem(Piece item) {
    Item = std::move(item);
    SetIcon();
    textOwnCount->GetNode().SetActive(false);
}

void SlotEquipmentItem::SetIcon() {
    if (!Item) return SetEmpty();
    if (Item->key.empty()) {
        LogError("Failed to get spec data, set to empty");
        return SetEmpty();
    }

    emptySlotIcon->GetNode().SetActive(false);
    itemIcon->SetPicture(GameResourceController::GetSprite(Item->key));
    itemIcon->GetNode().SetActive(true);
    itemLevelText->Set(std::to_string(Item->level));
    itemLevelTextRoot->SetActive(true);

    SetGrade(Item->grade);
    SetEquippedIconColor(Item->grade);
    ShowStars(Item->star);
    UpdateSlot();

    if (!noti || isRoleStatusSlot) return;
    noti->GetNode().SetActive(true);
    noti->SetKey(Item->RedDotPath());
}

void SlotEquipmentItem::SetEmpty() {
    gradedItemSlot->SetEmpty(emptySlotSprite);
    if (!EmptySlotEquipSprite.empty()) emptySlotIcon->SetPicture(EmptySlotEquipSprite);
    emptySlotIcon->GetNode().SetActive(!EmptySlotEquipSprite.empty());

    itemIcon->GetNode().SetActive(false);
    textOwnCount->GetNode().SetActive(false);
    for (const auto& part : {itemLevelTextRoot, equippedIcon, blocker}) part->SetActive(false);
    SetSelected(false);
    ShowStars(0);
    if (noti && !isRoleStatusSlot) noti->GetNode().SetActive(false);
}

void SlotEquipmentItem::UpdateSlot() {
    if (!Item) return;
    UpdateCollection(*Item);

    bool isOfPreset = previewPresetId > 0;
    if (!isOfPreset && !showEquippedIcon) return;

    bool isWorn =
        isOfPreset ? PlayerDataController::Instance()->IsEquippedOnPreset(*Item, previewPresetId) : Item->Equipped;
    equippedIcon->SetActive(isWorn);
    blocker->SetActive(isWorn && showBlockerOnEquipped);
}

void SlotEquipmentItem::UpdateCollection(const EquipmentItem& item) {
    if (!collectionSlot) return;

    auto& collected = PlayerDataController::Instance()->GetGamePlayData().equipmentCollections;
    collectionSlot->UpdateView(std::ranges::count(collected, item.CollectionKey()) > 0);
}

void SlotEquipmentItem::SetEquippedIconColor(int grade) {
    constexpr uint32_t EquippedIconColors[] = {0x05131E, 0x0D381C, 0x152B47, 0x472B15, 0x320F1B};
    if (grade >= 1 && grade <= std::ssize(EquippedIconColors))
        equippedIconText->SetColor(Color::Hex(EquippedIconColors[grade - 1]));
}

void SlotEquipmentItem::ShowStars(int star) {
    for (int mark = 1; mark <= std::ssize(arrGoTranscendence); ++mark)
        arrGoTranscendence[mark - 1]->SetActive(mark == star);
}

void SlotEquipmentItem::SetSelected(bool value) {
    outline->SetActive(value);
    if (_tick) _tick->SetActive(value);
}

void SlotEquipmentItem::Pop() { PopCell(*this); }

// --- A pile

void SlotEquipmentItem::SetItems(std::vector<Piece> list) {
    _listGameItem = std::move(list);
    SetItem(_listGameItem.at(0));
    ShowCount();
}

void SlotEquipmentItem::AddItem(Piece item) {
    _listGameItem.push_back(std::move(item));
    ShowCount();
}

void SlotEquipmentItem::ClearItems() {
    Item = nullptr;
    _listGameItem.clear();
}

void SlotEquipmentItem::ShowCount() {
    textOwnCount->Set(fmt::format("x{}", _listGameItem.size()));
    textOwnCount->GetNode().SetActive(true);

    auto [lowest, highest] = std::ranges::minmax(_listGameItem, {}, &EquipmentItem::level);
    if (lowest->level < highest->level) itemLevelText->Set(fmt::format("{}-{}", lowest->level, highest->level));
}

// --- A press

// The handler may fill this cell with another piece, whose dot has to stay.
void SlotEquipmentItem::OnClickSlot() {
    HideNoti();
    if (auto handler = OnEventClickSlot) handler(*this);
}

void SlotEquipmentItem::HideNoti() {
    if (noti && Item && noti->IsValid()) noti->Hide();
}
}
