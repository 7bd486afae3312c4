// A bar of offer keys: one for each offer that runs. The HUD has one, and the idle screen a short one.
#pragma once
#include "button_special_package.h"

namespace Orvane {

class SpecialPackageTeam : public Component {
public:
    void UpdateButtons();

protected:
    void OnEnabled() override;

private:
    Routine KeepUpToDate();
    void AddButton(const std::shared_ptr<GamePlayData::SpecialPackageHistory>& offer);
    void MarkChanged() const;

    std::vector<Ref<ButtonSpecialPackage>> spawned;

    std::string keyPrefab;
    std::vector<Ref<Node>> buttonRoots;  // one for all, or one for each Offers::Shelf
    int _maxCnt = INT_MAX;
    FIELDS(keyPrefab, buttonRoots, _maxCnt)
};
}
