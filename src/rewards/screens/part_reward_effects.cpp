// How a reward comes in: its pop, the tease of a lower grade, and the shine of its own.
#include "battle/orv_pool.h"
#include "cards/screens/freak_card_part.h"
#include "core/chance.h"
#include "core/grades.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_reward.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "part_reward.h"
#include "ui/fx_reward_ss.h"

namespace Orvane {
namespace {
constexpr const char* gradeEffects[] = {"cell-C", "cell-B", "cell-A", "cell-S", "cell-SS", "cell-SSS"};

constexpr float PopFrom = .5f, PopBeyond = .1f, PopSeconds = .15f;
constexpr float PlainSeconds = .6f, RareSeconds = .9f;

constexpr float TeasePercent = 25, FalseAlarmPercent = 5, VeilPercent = 50;
constexpr float ShakeDelay = .4f, ShakeStrength = 9, ShakeVibrato = 25;
constexpr float TeaseSeconds = 1, AfterTeaseSeconds = 1, FalseAlarmSeconds = .85f;
constexpr float VeiledSeconds = 2, LargeFxSeconds = 5;

// Below S a prize comes in like any other, unless it has been teased.
int ShineOf(int grade) { return grade < GradeS ? GradeC : grade; }

bool HasLowerGrade(const RewardData& data) {
    return data.itemType != eItemType::MonsterCard ||
           SpecDataController::Instance()->GetMonsterCardSpecData(data.itemIdx, data.grade - 1, data.star);
}
}

void PartReward::Pop() {
    if (!_mute) ORVSound::PlaySingleSound("yinxiao_baochou_dedao");
    if (originalScale == 0) originalScale = GetNode().Scale().x;

    GetNode().SetScale(originalScale * PopFrom);
    _pop = Sequence()
               .Append(ScaleTo(GetNode(), originalScale + PopBeyond, PopSeconds))
               .Append(ScaleTo(GetNode(), originalScale, PopSeconds))
               .Real();
}

void PartReward::TurnCard() {
    constexpr float seconds = .3f;
    _cardPlace->SetScale({0, 1});
    ScaleXTo(*_cardPlace, 1, seconds).Ease(Ease::OutBack).Real();
}

void PartReward::ShowRareFx() {
    _goRareFx->SetActive(true);
    _cgRoot->alpha = 0;
    Later(RareSeconds, [this] { _cgRoot->alpha = 1; });
}

void PartReward::GradeFx(bool mayTease) {
    int grade = _data.grade;
    SetCount("");
    _isEndFx = false;
    if (grade >= GradeSS && Utils::Happens(VeilPercent)) SetVeiled(true);

    // Several great prizes take turns.
    if (_data.etcData != 0) {
        Later(_data.etcData, [this, grade] { ShowGradeFx(ShineOf(grade)); });
        return EndFxAfter(_data.etcData + (grade >= GradeSS ? LargeFxSeconds : PlainSeconds));
    }

    if (mayTease && (grade == GradeA || grade == GradeS)) {
        bool teases = Utils::Happens(TeasePercent);
        if (teases && HasLowerGrade(_data)) return Tease();

        if (!teases && grade == GradeA && Utils::Happens(FalseAlarmPercent)) {
            ShowGradeFx(GradeC);
            return Tremble(FalseAlarmSeconds, [this] { _isEndFx = true; });
        }
    }

    ShowGradeFx(ShineOf(grade));
    EndFxAfter(PlainSeconds);
}

// It comes in one grade lower, trembles, and turns into what it is.
void PartReward::Tease() {
    RewardData lower = _data;
    --lower.grade;
    Draw(lower);
    ShowGradeFx(_data.grade < GradeS ? GradeC : lower.grade);

    Tremble(TeaseSeconds, [this] {
        Draw(_data);
        ShowGradeFx(_data.grade);
        _goRareFx->SetActive(true);
        Pop();
        EndFxAfter(AfterTeaseSeconds);
    });
}

void PartReward::Tremble(float seconds, std::function<void()> then) {
    constexpr bool fadesOut = false;
    Shake(*_tsRoot, ShakeStrength, seconds, ShakeVibrato, fadesOut)
        .Delay(ShakeDelay)
        .Real()
        .OnComplete(std::move(then));
}

void PartReward::ShowGradeFx(int grade) {
    _goGradeFx->SetEffect(gradeEffects[std::clamp(grade, GradeC, GradeSSS) - GradeC]);
    _goGradeFx->GetNode().SetActive(true);
    if (grade >= GradeSS) ShowLargeFx();
}

void PartReward::ShowLargeFx() {
    ORVSound::PlaySingleSound("yinxiao_wupin_dedao_ss");
    Later(VeiledSeconds, [this] { SetVeiled(false); });

    auto* dialog = GetNode().FindAbove<DialogReward>();
    auto pool = ORVObjectPool::Instance();
    if (!dialog || !pool) return;

    const char* showcase = _data.grade == GradeSS ? "FXRewardSS" : "FXRewardSSS";
    if (auto* large = pool->PopComponentFromPool<FXRewardSS>(showcase, &dialog->GetNode())) large->Init(_data);
}

// Only the frame tells that something great has come.
void PartReward::SetVeiled(bool veiled) {
    _imgIcon->SetEnabled(!veiled);
    if (monsterCardCell) monsterCardCell->SetVeiled(veiled);
    if (_txtName) _txtName->SetEnabled(!veiled);
}

void PartReward::Later(float seconds, std::function<void()> call) { After(seconds, std::move(call)).Real().Of(*this); }

void PartReward::EndFxAfter(float seconds) {
    Later(seconds, [this] { _isEndFx = true; });
}

void PartReward::StopEffects() {
    Tweens::Get().KillAllOf(*this);
    Tweens::Get().KillAllOf(*_tsRoot);
    if (_pop.IsRunning()) {
        _pop.Kill();
        GetNode().SetScale(originalScale);
    }

    _tsRoot->Shift({});
    _cgRoot->alpha = 1;
    SetVeiled(false);
    for (Node* effect : {_goRewardFx.Get(), _goRareFx.Get(), _goNormal.Get(), &_goGradeFx->GetNode()})
        effect->SetActive(false);
    _isEndFx = true;
}
}
