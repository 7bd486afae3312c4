// Parameters of an analytics event: named values in the order in which they were added.
//
//   EventParameters said = {{"FAIL_STAGE", stage}, {"FAIL_STAGE_REASON", reason}};
//   said.Add(stats);   // a name that is there already keeps its value
#pragma once
#include <vector>

#include "engine/base/json.h"

namespace Orvane {

class EventParameters {
public:
    struct One {
        template <class T> One(std::string_view name, const T& value) : name(name), value(Orvane::ToJson(value)) {}
        std::string name;
        JsonText value;
    };
    EventParameters() = default;
    EventParameters(std::initializer_list<One> all) {
        for (const One& one : all) Add(one);
    }

    bool Add(const One& one) { return !Find(one.name) && (_all.push_back(one), true); }
    void Add(const EventParameters& more) {
        for (const One& one : more._all) Add(one);
    }
    void Set(const One& one) {
        if (One* known = Find(one.name))
            known->value = one.value;
        else
            _all.push_back(one);
    }
    bool IsEmpty() const { return _all.empty(); }

    std::string ToJson() const {
        std::string text = "{";
        for (const One& one : _all) text += (text.size() > 1 ? "," : "") + Orvane::ToJson(one.name) + ":" + one.value;
        return text + "}";
    }

private:
    One* Find(std::string_view name) {
        auto found = std::ranges::find(_all, name, &One::name);
        return found == _all.end() ? nullptr : &*found;
    }
    std::vector<One> _all;
};
}
