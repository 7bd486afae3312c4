// A drop-down list of choices, with icons if they have some. A press opens it, another one anywhere closes it.
#pragma once
#include "button.h"

namespace Orvane::inline Engine {

class DropDownOption : public Button {
public:
    Optional<Image> _mark;  // shown on the chosen one
    FIELDS_OF(Button, _mark)
    void Show(const std::string& icon, const std::string& text);
};

class DropDown : public Component {
public:
    struct Choice {
        std::string text, icon;
    };
    Ref<DropDownOption> _shown, _template;
    Ref<Node> _list;
    FIELDS(_shown, _template, _list)

    void SetChoices(std::vector<Choice> choices);
    int Value() const { return _value; }  // counts from 0
    void SetValue(int value);             // without telling
    Event<int> onChanged;                 // by the player

protected:
    void OnCreated() override;

private:
    void Choose(int value);
    std::vector<Choice> _choices;
    std::vector<Ref<DropDownOption>> _options;
    int _value = 0;
};
}
