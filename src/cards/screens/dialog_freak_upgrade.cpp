/*
 * Sets a card beside a trial copy that is one step further, lists the materials at hand and merges
 * on a press. SetUpgradeTarget names the card and the preset before the dialog opens, and
 * UpdateView derives the rest from them. A press changes the card at once; the animation only
 * delays the full redraw, and while it runs further presses are ignored.
 */
#include "dialog_freak_upgrade.h"

#include "cards/card_upgrade.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(DialogFreakUpgrade)

void DialogFreakUpgrade::OnCreated() {
    upgradeButton->OnClick([this] { OnClickUpgrade(); });
    for (auto& icon : synergyIcons) icon->OnClick([this, icon] { synergyInfoRect->Open(icon->Current(), _presetId); });
}

void DialogFreakUpgrade::SetUpgradeTarget(std::shared_ptr<MonsterCard> target, int presetId) {
    _target = std::move(target);
    _presetId = presetId;
}

void DialogFreakUpgrade::OnOpened() {
    if (!_target) {  // nobody has chosen a card: it explains itself with a sample
        const MonsterCardSpecData& row = SpecDataController::Instance()->GetMonsterCardSpecDatas().front();
        SetUpgradeTarget(MonsterCard::Create(row.monster_type, row.grade, row.star),
                         PlayerDataController::Instance()->GetCurrentMonsterCardPresetId());
    }
    // A step cut short by closing may have left effects behind.
    for (auto& effect : particles) effect->Clear();

    UpdateView();
}

void DialogFreakUpgrade::OnClosed() {
    // Its delayed UpdateView would otherwise still run after the dialog has closed.
    if (_animation.IsRunning()) _animation.Kill();
    synergyInfoRect->Close();
}

// --- What it shows

void DialogFreakUpgrade::UpdateView() {
    // The step is tried on a fresh card of the same type, grade and stars, so the player's own
    // does not change.
    auto next = MonsterCard::Create(_target->monsterType, _target->grade, _target->star);
    next->Upgrade();  // at the maximum it stays as it is

    monsterCardNameText->Set(_target->Name());
    currentCell->Show(_target);
    nextCell->Show(_target->IsMaxValue() ? nullptr : next);
    _arrow->SetActive(!_target->IsMaxValue());

    ShowSynergies(*next);
    ShowStats(*next);
    ShowMaterials();
}

// All that the card will ever have.
void DialogFreakUpgrade::ShowSynergies(const MonsterCard& next) {
    auto synergies = MonsterCard::Create(next.monsterType, MonsterCard::MAX_GRADE, MonsterCard::MAX_STAR)->Synergies();
    FXIconSynergy::ShowAll(synergyIcons, synergies);

    for (size_t i = 0; i < synergies.size(); ++i) {
        bool hasNow = _target->HasSynergy(synergies[i].Id), hasNext = next.HasSynergy(synergies[i].Id);
        // A synergy held now gets neither mark, one gained by this step the tag, and one that
        // comes later the lock. At the maximum the next card equals this one, so no tag appears.
        synergyIconTags[i]->SetActive(!hasNow && hasNext);
        synergyIconLockers[i]->SetActive(!hasNow && !hasNext);
    }
}

void DialogFreakUpgrade::ShowStats(const MonsterCard& next) {
    for (int i = 0; i < CardStat::Count; ++i) stats[i]->Show(CardStat::Of(*_target, i), CardStat::Of(next, i));
    // The leader effect of a leader card has its own block below, so the row that the loop has
    // just filled is hidden again.
    if (next.IsLeaderCard()) stats[CardStat::LeaderEffect]->GetNode().SetActive(false);

    // The empty stat for a card that is no leader makes the row show the tag for a new stat when
    // the step turns it into one.
    auto leaderEffect = [](const MonsterCard& card) {
        return card.IsLeaderCard() ? CardStat::Of(card, CardStat::LeaderEffect) : CardStat{};
    };
    leaderCardEffect->SetActive(_target->IsLeaderCard() || next.IsLeaderCard());
    _leaderStat->Show(leaderEffect(*_target), leaderEffect(next));
}

void DialogFreakUpgrade::ShowMaterials() {
    MonsterCards found = CardUpgrade::FindMaterials(*_target);
    for (size_t i = 0; i < materials.size(); ++i) {
        // PlayFXGradeup shrinks these cells to nothing; without the reset the next materials would
        // stay invisible.
        materials[i]->GetNode().SetScale(1);
        materials[i]->Show(i < found.size() ? found[i] : nullptr);
    }
    _materialsRoot->SetActive(!_target->IsMaxValue());
    // Two cards found of the three needed read (2/3), and the button is disabled.
    materialCountText->Set(fmt::format("{} ({}/{})", ToLocalizedString("monster_card_material"), found.size(),
                                       CardUpgrade::MaterialCount));

    using enum ButtonCommon::State;
    upgradeButton->SetKey(_target->IsMaxValue() ? "label_max" : "button_merge");
    upgradeButton->SetState(found.size() < CardUpgrade::MaterialCount ? Disabled : Enabled);
    upgradeButton->UpdateButton();
}

// --- The step

void DialogFreakUpgrade::OnClickUpgrade() {
    if (_animation.IsRunning()) return;
    if (_target->IsMaxValue()) return GameUIController::ShowAlert("card_at_its_best");

    // The power from before the step has to be taken here, since Upgrade changes the card at once.
    UIPowerText::UpdateLatestRoleForce();
    if (!CardUpgrade::Upgrade(*_target)) return GameUIController::ShowAlert("failed_to_upgrade_card");

    PlayFXGradeup();
}

void DialogFreakUpgrade::PlayFXGradeup() {
    constexpr float seconds = .8f, meltSeconds = .25f, meltsApart = .08f, swollen = 1.2f;
    ORVSound::PlaySingleSound("yinxiao_gui_shengji");
    for (auto& effect : particles) effect->Play();
    UIPowerText::Show();

    Sequence show;
    // With three materials the shrinking starts at 0, .08 and .16 seconds and ends at .41, before
    // UpdateView fills the cells again at .8.
    for (size_t i = 0; i < materials.size(); ++i)
        show.Insert(meltsApart * float(i), ScaleTo(materials[i]->GetNode(), 0, meltSeconds).Ease(Ease::InBack));
    show.InsertCall(seconds, [this] { UpdateView(); });
    _animation = show.Real().Of(*this);

    // _target is the object just merged, so this cell can show the new card at once, while the
    // next card, stats and materials wait for UpdateView.
    currentCell->UpdateView();
    Tweens::Get().KillAllOf(currentCell->GetNode());
    SpringFrom(currentCell->GetNode(), swollen, seconds / 2);
}
}
