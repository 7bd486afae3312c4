#include "drop_down.h"

namespace Orvane::inline Engine {

COMPONENT(DropDownOption)
COMPONENT(DropDown)

void DropDownOption::Show(const std::string& icon, const std::string& text) {
    _label->Set(text);
    if (!_icon) return;
    _icon->GetNode().SetActive(!icon.empty());
    if (!icon.empty()) _icon->SetPicture(icon);
}

void DropDown::OnCreated() {
    _template->GetNode().SetActive(false);
    _list->SetActive(false);
    _shown->OnClick([this] { _list->SetActive(!_list->IsSwitchedOn()); });
}

void DropDown::SetChoices(std::vector<Choice> choices) {
    _choices = std::move(choices);
    for (int at = int(_options.size()); at < std::ssize(_choices); ++at) {
        auto& option = Prefabs::Get().Copy(*_template);
        option.SetOnClick([this, at] { Choose(at); });
        _options.push_back(option);
    }
    for (size_t at = 0; at < _options.size(); ++at) {
        _options[at]->GetNode().SetActive(at < _choices.size());
        if (at < _choices.size()) _options[at]->Show(_choices[at].icon, _choices[at].text);
    }
    SetValue(_value);
}

void DropDown::SetValue(int value) {
    _value = std::clamp(value, 0, std::max(0, int(_choices.size()) - 1));
    Choice none, &shown = _choices.empty() ? none : _choices[_value];
    _shown->Show(shown.icon, shown.text);
    for (int at = 0; at < std::ssize(_options); ++at)
        if (_options[at]->_mark) _options[at]->_mark->GetNode().SetActive(at == _value);
}

void DropDown::Choose(int value) {
    _list->SetActive(false);
    int before = _value;
    SetValue(value);
    if (value != before) onChanged.Raise(value);
}
}
