#include "dialog_button_setting.h"

#include "data/save/abilities/ability.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/stores/data_folder.h"
#include "engine/ui/canvas.h"
#include "field/follower_controller.h"
#include "settings/button_layout.h"
#include "stage/game_controller.h"
#include "ui/ability_slot.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogButtonSetting)

namespace {
constexpr float LeastScale = .5f;  // at the slider's left end

Node& RealButton(size_t place) { return *GameController::Instance()->_tsRealBtnList.at(place); }

// The copies stand for them: where one has been moved away, its real button would be left behind as a second one.
void ShowRealButtons(bool isShown) {
    for (const auto& button : GameController::Instance()->_tsRealBtnList)
        button->Find<Group>()->alpha = isShown ? 1 : 0;
}

void PutLike(Node& button, const Node& model) {
    button.SetWorldPosition(model.WorldPosition());
    button.SetScale(model.Scale());
}
}

void DialogButtonSetting::OnCreated() {
    _save->OnClick([this] { SavePos(); });
    _reset->OnClick([this] { OnClickBaseReset(); });
    Hear(_scale->onChanged, [this](float) { UpdateValue(); });
}

void DialogButtonSetting::OnOpened() {
    Select({});
    ShowWeapon();
    ResetPos();
    ShowRealButtons(false);

    _goDesc->SetActive(FileStore().GetInt("BUTTON_SETTING_FIRST") == 0);
    FileStore().SetInt("BUTTON_SETTING_FIRST", 1);
}

void DialogButtonSetting::OnClosed() { ShowRealButtons(true); }

void DialogButtonSetting::ShowWeapon() {
    eWeaponClass inHand = GameController::HeroClass();
    _weapon->SetWeapon(inHand);

    const auto& abilities = PlayerDataController::Instance()->GetActiveAbilityList(inHand);
    for (size_t i = 0; i < _icons.size(); ++i) {
        _icons[i]->SetPicture(AbilitySlot::IconOf(abilities.at(i)->id - 1));
        _rings[i]->color = GameResourceController::GetSkillRingColor(int(inHand));
    }
}

void DialogButtonSetting::OnFrame() {
    float windowWidth = Utils::WindowOnCanvas().w;
    if (std::exchange(_windowWidth, windowWidth) == windowWidth) return;
    if (_isHisLayout && ButtonLayout::KeepInWindow(_tsBtnList)) return;
    Select({});
    ResetPos();
}

// --- Moving and sizing

void DialogButtonSetting::OnPress(Vec2 at) {
    Node* hit = Touches::Get().Hit(at);
    auto copy = std::ranges::find_if(_tsBtnList, [hit](auto& one) { return hit && hit->IsIn(*one); });
    Select(copy != _tsBtnList.end() ? *copy : Ref<Node>());
    if (_isHeld) ORVSound::PlaySound(UiSound::Press);
}

void DialogButtonSetting::OnDrag(Vec2 at, Vec2) {
    if (_isHeld) MoveSelected(at);
}

void DialogButtonSetting::Select(Ref<Node> copy) {
    _tsSelect = copy;
    _isHeld = bool(copy);
    for (size_t i = 0; i < _tsBtnList.size(); ++i) _goSelectList[i]->SetActive(_tsBtnList[i] == copy);

    _sizeRow->SetActive(bool(copy));
    _pickOne->SetActive(!copy);
    if (copy) RefreshSlider();
}

void DialogButtonSetting::MoveSelected(Vec2 place) {
    _isHisLayout = true;
    _goDesc->SetActive(false);  // not at a press, which may be the second half of a double click
    Rect field = AreaOnScreen(*_field);
    const Rect& window = Utils::WindowOnCanvas();
    Rect button = AreaOnScreen(*_tsSelect);
    Vec2 half = button.Size() / 2;
    Vec2 centre{std::clamp(place.x, window.x + half.x, window.Right() - half.x),
                std::clamp(place.y, field.y + half.y, field.Top() - half.y)};

    PutAt(*_tsSelect, PlaceOnScreen(*_tsSelect) + centre - button.Centre());
}

void DialogButtonSetting::RefreshSlider() {
    _scale->SetValue(_tsSelect->Scale().x - LeastScale);
    ShowSize();
}

void DialogButtonSetting::UpdateValue() {
    if (!_tsSelect) return;

    _tsSelect->SetScale(_scale->Value() + LeastScale);
    MoveSelected(AreaOnScreen(*_tsSelect).Centre());  // at the window's edge it grows inwards
    ShowSize();
}

void DialogButtonSetting::ShowSize() { _txtSize->Set(fmt::format("{}%", int((_scale->Value() + LeastScale) * 100))); }

// --- The stored layout

void DialogButtonSetting::ResetPos() {
    for (size_t i = 0; i < _tsBtnList.size(); ++i) {
        Node& copy = *_tsBtnList[i];
        if (ButtonLayout::Apply(i, copy)) continue;

        PutLike(copy, RealButton(i));
        ButtonLayout::StoreAsDefault(i, copy);
    }
    _isHisLayout = ButtonLayout::KeepInWindow(_tsBtnList);
}

void DialogButtonSetting::SavePos() {
    for (size_t i = 0; i < _tsBtnList.size(); ++i) {
        if (_isHisLayout) ButtonLayout::Store(i, *_tsBtnList[i]);
        PutLike(RealButton(i), *_tsBtnList[i]);
    }
    GameUIController::ShowAlert("local_14");
}

void DialogButtonSetting::OnClickBaseReset() {
    for (size_t i = 0; i < _tsBtnList.size(); ++i) ButtonLayout::RestoreDefault(i);
    ResetPos();
    Select({});
}
}
