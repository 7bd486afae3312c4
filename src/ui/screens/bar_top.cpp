#include "bar_top.h"

#include "backend/network_manager.h"
#include "bar_bottom.h"
#include "core/count_text.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "engine/ui/motions.h"
#include "rankings/ranking_data_controller.h"
#include "rankings/screens/button_newbie_ranking.h"
#include "shop/screens/dialog_shop.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(BarTop)

namespace {
constexpr float FillSeconds = .3f, FillUpSeconds = .15f, EmptySeconds = .1f, CountSeconds = .3f;

void Bounce(Node& node, TweenId id) {
    constexpr float swollen = 1.25f, swellSeconds = .15f, settleSeconds = .1f;

    Tweens::Get().Kill(id);
    Sequence().Append(ScaleTo(node, swollen, swellSeconds)).Append(ScaleTo(node, 1, settleSeconds)).Real().Id(id);
}
}

void BarTop::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    _profile = _profileButton->Find<Group>();
    _profileButton->OnClick([this] { OnClickProfile(); });
    for (int idx : {Gold, Gems}) _counters[idx]->_add->OnClick([this, idx] { OnClickCurruncy(idx); });
}

void BarTop::OnStarted() {
    auto controls = GameController::Instance();
    controls->_tsGoldDropPos = &CurrencyIcon(Gold);
    controls->_tsGemDropPos = &CurrencyIcon(Gems);

    MainController::Instance()->WhenInitialized(*this, [this] { OnGameInitialized(); });
}

void BarTop::OnGameInitialized() {
    Hear(MainController::Instance()->GetRoleStatSystem().OnUpdateUIPower, [this] { RefreshForceText(); });
    Hear(PlayerDataController::Instance()->OnEventAddStage, [this] { ShowButtonNewbieRankingIfPossible(); });

    RefreshExp();
    RefreshForceText();
    UpdateUserProfile();
    ShowButtonNewbieRankingIfPossible();
}

// Its edges would look out from under what is told there.
void BarTop::OnLateFrame() { _profile->alpha = GameUIController::IsTellingOfGain() ? 0 : 1; }

void BarTop::RefreshExp() {
    auto player = PlayerDataController::Instance();
    const TweenId fillingUp{"LEVELUP_TWEEN", InstanceId()};
    if (!player || Tweens::Get().IsRunning(fillingUp)) return;

    ShowLevel();
    if (player->IsHighestLevel()) return _tsExp->SetValue(1);

    float ratio = float(player->GetExp()) / float(player->GetNeedExp());
    if (_tsExp->Value() <= ratio) {
        _tsExp->SetValue(ratio, FillSeconds);
        return;
    }

    // The bar never runs backwards: less than it shows means a new level.
    _tsExp->SetValue(1, FillUpSeconds).Id(fillingUp).OnComplete([this] {
        _tsExp->SetValue(0);
        After(EmptySeconds, [this] { RefreshExp(); }).Of(*this);
    });
}

void BarTop::ShowLevel() {
    int64_t level = PlayerDataController::Instance()->GetLevel();
    auto before = std::exchange(_shownLevel, level);
    if (before == level) return;

    _txtLevel->Set(std::to_string(level));
    if (before) Bounce(*_levelPill, "BarTopLevel");
}

void BarTop::RefreshForceText() {
    if (!_txtRoleForce) return;

    int64_t force = MainController::Instance()->GetRoleStatSystem().GetRoleForce();
    auto before = std::exchange(_shownForce, force);
    if (before == force) return;

    Tweens::Get().KillAllOf(*_txtRoleForce);
    if (!before) return _txtRoleForce->SetSource([force] { return Utils::GetThousandCommaText(force); });

    DOTextLong(*_txtRoleForce, *before, force, CountSeconds, Utils::GetThousandCommaText<int64_t>).Real();
    if (force > *before) Bounce(_txtRoleForce->GetNode(), "BarTopForce");
}

void BarTop::UpdateUserProfile() {
    if (_userProfile) _userProfile->UpdateView();
}

bool BarTop::ShowButtonNewbieRankingIfPossible() {
    if (NetworkManager::Instance()->game.beginnerRankView == 0) return false;
    if (PlayerDataController::Instance()->GetBestStage() < RankingDataController::DEF_ShowNewbieRankingStage)
        return false;

    if (!_newbieRankingButton)
        _newbieRankingButton = Prefabs::Get().Make<ButtonNewbieRanking>("ButtonNewbieRanking", _rightBtnRoot.Get());
    return _newbieRankingButton->ShowIcon();
}

void BarTop::OnClickProfile() { DialogManager::Instance()->Open(DialogType::DialogNickname); }

void BarTop::OnClickCurruncy(int idx) {
    if (ORVGame::StageType() != eStageType::Wave) return;

    if (!DialogManager::IsOpened(DialogType::DialogShop)) BarBottom::Instance()->ProcessClickBtn(BarBottom::ShopTab);
    if (!DialogManager::IsOpened(DialogType::DialogShop)) return;

    DialogShop::Instance()->ScrollMove(idx == Gold ? DialogShop::Shelf::Gold : DialogShop::Shelf::Gems);
}

void BarTop::TopBounce(int idx) { Bounce(CurrencyIcon(idx), {"BarTopTween", idx}); }
}
