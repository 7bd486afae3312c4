/*
 * Lists the titles of the chosen weapon class and shows the one that is worn. UpdateView redraws
 * both together, on opening, on a change of tab and, while enabled, whenever the title data report
 * a change.
 */
#include "dialog_user_title.h"

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "growth/title_system.h"
#include "title_data_part.h"

namespace Orvane {
COMPONENT(DialogUserTitle)

void DialogUserTitle::OnCreated() {
    selectGroup->SelectSilently(int(eWeaponClass::Greatsword));
    Hear(selectGroup->onSelect, [this](int) {
        UpdateView();
        // Asked for here and not in UpdateView, which also runs when the data change while the
        // player is reading the list.
        titleDataSetView->ScrollTo(0);
    });
}

void DialogUserTitle::OnEnabled() {
    auto main = MainController::Instance();
    if (!main || !main->Initialized) return;

    auto& titles = PlayerDataController::Instance()->GetTitleDataSet();
    HearWhileEnabled(titles.OnEventUpdateTitleDatas, [this] { UpdateView(); });
}

void DialogUserTitle::OnOpened() { UpdateView(); }

void DialogUserTitle::UpdateView() {
    titleDataSetView->SetCellDatas<TitleDataPart>(
        TitleSystem::GetTitleDatasByWeaponClass(eWeaponClass(selectGroup->Selected())));
    UpdateCurrentEquippedTitle();
}

void DialogUserTitle::UpdateCurrentEquippedTitle() {
    constexpr float iconWidth = 190;
    auto worn = TitleSystem::EquippedTitleData();
    // Null means that no title is worn: the text then takes the place of the title, so just one of
    // them shows.
    titleStateText->SetActive(!worn);
    _currentEquippedTitle->GetNode().SetActive(worn != nullptr);
    _currentEquippedTitle->SetTitleDataRestrictSize(worn, iconWidth);
    _currentEquippedTitle->UpdateView();
}
}
