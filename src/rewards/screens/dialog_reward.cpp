#include "dialog_reward.h"

#include "cards/screens/freak_card_summon_button.h"
#include "cards/screens/freak_card_summon_ui.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"
#include "growth/screens/part_relic.h"
#include "growth/screens/ui_title_data_reward.h"
#include "missions/tutorial_controller.h"
#include "part_reward.h"
#include "stage/dungeon_wave.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"
#include "ui/fx_reward_ss.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogReward)

namespace {
using Layout = eRewardDialogType;

constexpr float FadeSeconds = .5f, ButtonsFadeSeconds = .25f;
constexpr float FirstCellSeconds = .5f, NextCellSeconds = .05f;
constexpr float EmblemFrom = .4f, RayDegreesASecond = 8;
constexpr float SecondsBetweenUploads = 10;
constexpr int SkinAsIcon = 1;

struct CellGrid {
    int columns;
    float cell;
    Vec2 slot;   // the cell with its name below it
    float font;  // 0: there is no room for names
};

constexpr CellGrid LargeCells{.columns = 3, .cell = 210, .slot = {288, 310}, .font = 30};
constexpr CellGrid SmallCells{.columns = 3, .cell = 168, .slot = {288, 246}, .font = 26};
constexpr CellGrid LootCells{.columns = 5, .cell = 142, .slot = {179, 226}, .font = 24};
constexpr CellGrid CardCells{.columns = 5, .cell = 208, .slot = {176, 224}, .font = 0};
constexpr int MostLargeCells = 9, FewestLootCells = 6;
constexpr int MostRows = 4;
constexpr float RowsWhileScrolling = 3.6f;  // a row that is cut tells that there is more

const CellGrid& GridFor(Layout layout, int count) {
    if (layout == Layout::Dungeon && count >= FewestLootCells) return LootCells;
    if (layout == Layout::MonsterCard && count > MostLargeCells) return CardCells;
    return count <= MostLargeCells ? LargeCells : SmallCells;
}

void Hide(Group& buttons) {
    Tweens::Get().KillAllOf(buttons);
    buttons.alpha = 0;
    buttons.GetNode().SetActive(false);
}

void FadeIn(Group& buttons) {
    buttons.GetNode().SetActive(true);
    const Ref<Node>& pressed = Touches::Get().selected;
    bool hasDrawnHere = pressed && pressed->IsActive() && pressed->IsIn(buttons.GetNode());  // and may draw on
    if (!hasDrawnHere) Touches::Get().Startle(buttons.GetNode());
    FadeTo(buttons, 1, ButtonsFadeSeconds).Real();
}
}

DialogReward& DialogReward::Get() {
    return *DialogManager::Instance()->GetDialog<DialogReward>(DialogType::DialogReward);
}

void DialogReward::OnCreated() {
    _collect->OnClick([this] {
        if (IsSeen()) Close();
    });
}

void DialogReward::Init(eRewardDialogType dialogType, const std::string& title, const std::string& subTitle,
                        RewardDatas rewardDatas, std::function<void()> closeCallBack) {
    // Whoever waits for the closing still hears of it when another reward has taken the place of theirs.
    if (closeCallBack) _closeCallBacks.push_back(std::move(closeCallBack));
    _dialogType = dialogType;
    _shownTitle = title;
    _shownSubTitle = subTitle;
    _shownRewards = rewardDatas;
    if (dialogType != Layout::LevelUp) ORVSound::PlaySingleSound("yinxiao_wupin_chanluan");

    ClearCells();
    Hide(*monsterCardSummonButtonCanvasGroup);
    ShowHeading(title, subTitle);

    const CageSpecData* box = nullptr;  // merged mates come from none
    if (dialogType == Layout::Mate && !rewardDatas.empty() && rewardDatas.front().itemType == eItemType::Cage) {
        box = SpecDataController::Instance()->GetCageSpec(rewardDatas.front().itemIdx);
        rewardDatas.erase(rewardDatas.begin());
    }
    _mateCage->SetPicture(box ? GameResourceController::GetBoxIcon(box->resource_key + "_open") : "items/Mate");

    bool isRelic = dialogType == Layout::Relics && !rewardDatas.empty(), isTitle = dialogType == Layout::UserTitle;
    int count = isTitle ? 0 : std::min(int(rewardDatas.size()), isRelic ? 1 : MostCells);
    LayOutCells(isRelic ? 0 : count);
    _goRelic->SetActive(isRelic);
    MakeRoomForMore(showMonsterCardButtons || showButtonCurrencys);
    if (isRelic) ShowRelic(rewardDatas.front());

    _goLevelUp->SetActive(dialogType == Layout::LevelUp);
    _userTitleRewardUI->GetNode().SetActive(isTitle);
    if (isTitle) ShowTitles(rewardDatas);
    bool isEmpty = count == 0 && !isTitle;
    _goEmpty->SetActive(isEmpty);
    _collect->_label->SetKey(isEmpty ? "local_86" : "button_claim");
    _closePanel->SetActive(count == 0);
    _complete = _pressed = GameClock::Get().RealNow();

    for (int i = 0; i < count; ++i) {
        rewardDatas[i].showSkinType = SkinAsIcon;
        After(FirstCellSeconds + NextCellSeconds * float(i),
              [this, i, reward = rewardDatas[i]] { ShowCell(i, reward); })
            .Real()
            .Of(*this);
    }

    RefreshLevelUpUI();
    if (IsActive()) OfferSummons();
}

void DialogReward::ShowAgainLater() {
    auto tellAll = [callBacks = std::exchange(_closeCallBacks, {})] {
        for (const auto& callBack : callBacks) callBack();
    };
    life.Start([&] {
        return ShowAfterFight(
            [=, type = _dialogType, title = _shownTitle, subTitle = _shownSubTitle, rewards = _shownRewards] {
                GameUIController::ShowReward(type, title, subTitle, rewards, tellAll);
            });
    });
}

// It would hide a fight whose clock runs.
Routine DialogReward::ShowAfterFight(std::function<void()> show) {
    auto wave = DungeonWave::Instance();
    co_await Until([wave] { return !wave->IsBossComing() && !wave->IsBossFighting(); });
    co_await Until([] { return ORVGame::Instance()->IsAtRest() && !DialogManager::IsPlayerBusy(); });
    show();
}

void DialogReward::ShowHeading(const std::string& title, const std::string& subTitle) {
    _title->Set(title);
    _txtSubTitle->Set(subTitle);
    // A level-up has its levels in that place.
    _txtSubTitle->GetNode().SetActive(!subTitle.empty() && _dialogType != Layout::LevelUp);

    for (auto& emblem : _goTitleList) emblem->SetActive(false);
    _goTitleList.at(size_t(_dialogType))->SetActive(true);

    _fade->alpha = 0;
    _emblem->SetScale(EmblemFrom);
    _confetti->Play();
    Tweens::Get().KillAllOf(*_fade);
    Tweens::Get().KillAllOf(*_emblem);
    FadeTo(*_fade, 1, FadeSeconds).Real();
    ScaleTo(*_emblem, 1, FadeSeconds).Ease(Ease::OutBack).Real();
}

// --- The cells

void DialogReward::ClearCells() {
    Tweens::Get().KillAllOf(*this);
    for (auto& cell : std::exchange(_openCellList, {})) cell->GetNode().SetActive(false);
    _shownCells = 0;

    std::vector<FXRewardSS*> showcases;
    GetNode().CollectBelow(showcases);
    for (FXRewardSS* showcase : showcases) showcase->Close();
}

// Each cell has its slot from the start, so nothing moves while they come in.
void DialogReward::LayOutCells(int count) {
    while (std::ssize(_cellReward) < count)
        _cellReward.emplace_back(Prefabs::Get().Make("RewardSlot", _gridCells.Get()).FindBelow<PartReward>());
    _openCellList.assign(_cellReward.begin(), _cellReward.begin() + count);

    constexpr float betweenNames = 9;
    const CellGrid& grid = GridFor(_dialogType, count);
    for (int i = 0; i < std::ssize(_cellReward); ++i) {
        _cellReward[i]->GetNode().Parent()->SetActive(i < count);
        _cellReward[i]->Resize(grid.cell, grid.slot.x - betweenNames, grid.font);
    }
    _gridCells->EditFlow([&](Flow& flow) {
        flow.columns = std::clamp(count, 1, grid.columns);
        flow.cell = grid.slot;
    });

    int rows = (count + grid.columns - 1) / grid.columns;
    float height = (rows <= MostRows ? float(rows) : RowsWhileScrolling) * grid.slot.y;
    Scroll->GetNode().EditPlacement(
        [&](Placement& place) { place.size.y = height + _gridCells->GetBox().Flowing().top; });
    Scroll->GetNode().SetActive(count > 0);
    Scroll->ScrollTo(0);
}

// Four rows leave none, so the emblem looks out from behind the ribbon.
void DialogReward::MakeRoomForMore(bool offersMore) {
    constexpr float wholeEmblem = 320, upperPart = 200;
    _roomForMore->SetActive(offersMore);
    _emblemRoom->EditPlacement([&](Placement& place) { place.size.y = offersMore ? upperPart : wholeEmblem; });
}

void DialogReward::ShowRelic(const RewardData& reward) {
    _openCellList = {_cellRelic};
    auto relic = PlayerDataController::Instance()->GetRelicsDataSet().GetRelicData(reward.itemIdx);
    if (auto* row = SpecDataController::Instance()->GetRelicSpecData(reward.itemIdx)) _partRelic->Init(*row, relic);
}

void DialogReward::ShowTitles(const RewardDatas& titles) {
    auto at = [&](size_t place) {
        return place < titles.size() ? std::make_shared<TitleData>(TitleData{titles[place].itemIdx}) : nullptr;
    };
    _userTitleRewardUI->SetReward(at(0), at(1));
}

void DialogReward::ShowCell(int index, const RewardData& reward) {
    PartReward& cell = *_openCellList.at(index);
    cell.SetScale(1);
    cell.Init(reward, {.tween = true, .normalFx = true, .fxGradeChangeLock = fxGradeChangeLock});
    if (reward.itemType == eItemType::Eq) cell.SetCount("");
    if (Scroll->IsActive()) Scroll->Reveal(*cell.GetNode().Parent());

    if (++_shownCells < std::ssize(_openCellList)) return;

    _closePanel->SetActive(true);
    _complete = GameClock::Get().RealNow();
    RefreshLevelUpUI();
}

void DialogReward::RefreshLevelUpUI() {
    auto game = ORVGame::Instance();
    if (_dialogType != Layout::LevelUp || !game) return;

    int64_t level = PlayerDataController::Instance()->GetLevel();
    _txtLvUpBefore->Set(std::to_string(game->_levelUpStartLv));
    _txtLvUpAfter->Set(std::to_string(level));
    _txtLvUpRise->Set("+" + std::to_string(level - game->_levelUpStartLv));

    const int counts[] = {game->_levelUpJewel, game->_levelUpPoint};
    for (size_t i = 0; i < std::min(std::size(counts), _openCellList.size()); ++i)
        _openCellList[i]->SetCount(Utils::GetThousandCommaText(counts[i]));
}

bool DialogReward::IsFxEnd() const {
    return _shownCells == std::ssize(_openCellList) &&
           std::ranges::all_of(_openCellList, [](auto& cell) { return cell->IsEndFx(); });
}

// --- Summoning again

void DialogReward::OfferSummons() {
    if (_dialogType == Layout::MonsterCard && std::exchange(showMonsterCardButtons, false))
        enabled.Start([this] { return ShowFreakCardSummonButtons(); });
    if (showButtonCurrencys) enabled.Start([this] { return ShowButtonCurrencys(); });
}

Routine DialogReward::ShowFreakCardSummonButtons() {
    bool canDrawMany = monsterCardSummonButtons.back()->CanDraw();
    monsterCardSummonButtons.front()->GetNode().SetActive(!canDrawMany);
    monsterCardSummonButtons.back()->GetNode().SetActive(canDrawMany);
    for (auto& balance : ticketBalances) balance->SetCurrencyType(FreakCardSummonUI::SelectedPack().currencyType);

    Hide(*monsterCardSummonButtonCanvasGroup);
    co_await Until([this] { return IsFxEnd(); });
    FadeIn(*monsterCardSummonButtonCanvasGroup);
}

Routine DialogReward::ShowButtonCurrencys() {
    Hide(*equipmentSummonButtonsCanvasGroup);
    co_await Until([this] { return IsFxEnd(); });
    if (std::exchange(showButtonCurrencys, false)) FadeIn(*equipmentSummonButtonsCanvasGroup);
}

// --- Opening and closing

void DialogReward::OnOpened() {
    Hide(*equipmentSummonButtonsCanvasGroup);
    TutorialController::HideDialogueCanvas();
    if (!_openCellList.empty()) OfferSummons();  // it was filled before it opened
}

void DialogReward::OnFrame() {
    constexpr double fullTurn = 360;
    _rays->SetRotation(float(std::fmod(GameClock::Get().RealNow() * RayDegreesASecond, fullTurn)));
    if (_collect->isGrey == MayClose()) _collect->SetGrey(!MayClose());
}

bool DialogReward::MayClose() const { return IsFxEnd() || GameClock::Get().scale.IsPaused(); }

// A click that comes while the last cell still pops up was not meant to send it away unseen.
bool DialogReward::IsSeen() const {
    constexpr double popSeconds = .3, titleSeconds = 1;
    double seenAfter = _dialogType == Layout::UserTitle ? titleSeconds : popSeconds;
    return _closePanel->IsActive() && GameClock::Get().RealNow() - _complete > seenAfter;
}

void DialogReward::OnPressedInside(Vec2) {
    constexpr double pause = .8;
    double now = GameClock::Get().RealNow();
    _isHurried = now - std::exchange(_pressed, now) < pause;
}

// Whoever casts his abilities by hand goes on for a moment when it covers them. Only its key takes him at his word.
void DialogReward::OnClick() {
    constexpr double lastCasts = 3;
    bool isMeantForBattle = comesOverBattle && _isHurried && GameClock::Get().RealNow() - _complete < lastCasts;
    if (IsSeen() && !isMeantForBattle) Close();
}

// Those who hear of the closing may show the next reward at once, so this one is put away first.
void DialogReward::OnClosed() {
    bool wasBossReward = _dialogType == Layout::DefeatBoss;
    TutorialController::ShowDialogueCanvas();
    ClearCells();
    showButtonCurrencys = false;
    comesOverBattle = false;
    fxGradeChangeLock = false;

    for (auto& callBack : std::exchange(_closeCallBacks, {})) callBack();
    MainController::Instance()->TryRequestSetUserData(SecondsBetweenUploads, 0);
    if (wasBossReward) PlayerDataController::Instance()->MateOpenCheck();
}
}
