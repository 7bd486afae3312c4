// The cell of an ability on a screen: its icon in the ring of its weapon class, its level, and a lock until it has one.
#pragma once
#include "engine/ui/button.h"
#include "ui_notification.h"

namespace Orvane {

struct Ability;

class AbilitySlot : public Button {
public:
    static std::string IconOf(int abilityType);  // its card twin's, while that takes its place

    void SetSlot(std::shared_ptr<Ability> ability);  // or none
    void UpdateSlot();
    void SetNotification(bool value) { notificationUI->UpdateView(value); }
    void OnClickSlot();

    const std::shared_ptr<Ability>& BindedData() const { return _ability; }
    std::function<void(AbilitySlot&)> OnSlotClicked;

protected:
    void OnCreated() override;
    void OnEnabled() override { UpdateSlot(); }

private:
    std::string LevelText() const;

    std::shared_ptr<Ability> _ability;

    Ref<Image> abilityIcon, AbilityEdge;
    Ref<Node> abilityCardIcon1, abilityCardIcon2;  // the plates of a plain ability and of a card twin
    Ref<Node> blocker, lockIcon, levelRect;
    Ref<Text> abilityLevel;
    Ref<UINotification> notificationUI;
    FIELDS_OF(Button, abilityIcon, AbilityEdge, abilityCardIcon1, abilityCardIcon2, blocker, lockIcon, levelRect,
              abilityLevel, notificationUI)
};
}
