#include "ui_user_profile.h"

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "growth/screens/data_item_title.h"

namespace Orvane {
COMPONENT(UIUserProfile)

namespace {
constexpr float titleIconWidth = 36;
}

void UIUserProfile::OnCreated() {
    if (auto main = MainController::Instance()) main->WhenInitialized(*this, [this] { Follow(); });
}

void UIUserProfile::Follow() {
    auto& titles = PlayerDataController::Instance()->GetTitleDataSet();
    Hear(titles.OnEventUpdateTitleDatas, [this] { UpdateView(); });
    UpdateView();
}

void UIUserProfile::UpdateView() {
    auto player = PlayerDataController::Instance();
    if (player->NickName.empty())
        _userNicknameText->SetKey("tab_hero");  // until the player has chosen a name
    else
        _userNicknameText->Set(player->NickName);
    _userLevelText->Set(std::to_string(player->GetLevel()));

    _userDataItemTitle->SetTitleDataRestrictSize(player->GetTitleDataSet().GetEquippedTitleData(), titleIconWidth);
    _userDataItemTitle->UpdateView();
}
}
