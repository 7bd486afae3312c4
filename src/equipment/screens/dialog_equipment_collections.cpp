#include "dialog_equipment_collections.h"

#include "data/tables/spec_data_controller.h"

namespace Orvane {
COMPONENT(DialogEquipmentCollections)

namespace {
// One series, from C to SSS.
struct CollectionShelf : Component {
    void Show(const EquipmentSpecData& series) {
        _name->SetKey(series.key);

        int grade = 0;
        for (auto& slot : itemSlots) slot->SetItem(std::make_shared<EquipmentItem>(series.group, ++grade, /*star=*/0));
    }

    Ref<Text> _name;
    std::vector<Ref<SlotEquipmentItem>> itemSlots;
    FIELDS(_name, itemSlots)
};

COMPONENT(CollectionShelf)

constexpr int WeaponTab = int(EquipmentItem::eEquipType::Weapon);
}

void DialogEquipmentCollections::OnCreated() {
    eqTypeFilter->SelectSilently(WeaponTab);
    eqClassFilter->SelectSilently(int(eWeaponClass::Greatsword));
    eqTypeFilter->OnEventChangeIndex = [this] { OnChangeType(); };
    eqClassFilter->OnEventChangeIndex = [this] { UpdateView(); };
}

void DialogEquipmentCollections::OnOpened() { UpdateView(); }

void DialogEquipmentCollections::OnChangeType() {
    bool showsWeapons = eqTypeFilter->Selected() == WeaponTab;
    eqClassFilter->SelectSilently(int(showsWeapons ? eWeaponClass::Greatsword : eWeaponClass::None));
    UpdateView();
}

void DialogEquipmentCollections::UpdateView() {
    equipmentDetail->Close();
    eqClassFilter->GetNode().SetActive(eqTypeFilter->Selected() == WeaponTab);

    constexpr int lowestGrade = 1;
    auto series = SpecDataController::Instance()->GetEquipmentSpecDatas(eqTypeFilter->Selected(), lowestGrade,
                                                                        eqClassFilter->Selected());
    while (_shelves->Children().size() < series.size())
        for (auto& slot : Prefabs::Get().Make<CollectionShelf>("CollectionShelf", _shelves.Get()).itemSlots)
            slot->OnEventClickSlot = [this](SlotEquipmentItem& pressed) { OpenEquipDetail(*pressed.Item); };

    size_t place = 0;
    for (Node* shelf : _shelves->Children()) {
        shelf->SetActive(place < series.size());
        if (place < series.size()) shelf->Find<CollectionShelf>()->Show(*series[place++]);
    }
}

void DialogEquipmentCollections::OpenEquipDetail(const EquipmentItem& item) {
    equipmentDetail->Init(*item.Spec(), item.grade);
}
}
