// Screens, cells, units and effects from XML. An element is a class; its attributes are the fields of that class.
//
//   <SlotEquipment name="_worn[2]" size="142 142"/>
//
// - A class with a prefab of its own name is first filled from there, so a cell is written once and placed everywhere.
// - A class entered with TRAIT joins the node it stands in; others make their own.
// - A name goes to the nearest class above it that has a field of that name and kind. So a dialog, its tabs and its
//   cells may all have a "_title". Several names, "_icon _target", serve several fields.
// - A list takes its nodes in tree order, or at a place: "_icons[3]". Places left out stay empty.
// - style="title" stands for the attributes of that name in styles.xml.
// - Where it lies is said with size, anchor, at, gap …: see placement.h.
#pragma once
#include <functional>
#include <map>

#include "engine/base/enum_names.h"
#include "engine/base/fields.h"
#include "node.h"

namespace pugi {
class xml_node;
}

namespace Orvane::inline Engine {

// A field that may stay without its node.
template <class T> struct Optional : Ref<T> {
    using Ref<T>::Ref;
    Optional() = default;
    Optional(const Ref<T>& other) : Ref<T>(other) {}
};

// Whose copy is whose, while a template is copied.
class CopyMap {
public:
    void Enter(const Component* from, Component* to) { _copies[from] = to; }
    template <class T> T* Find(T* from) const {
        auto found = _copies.find(from);
        return found == _copies.end() ? from : dynamic_cast<T*>(found->second);
    }

private:
    std::map<const Component*, Component*> _copies;
};

// How a field is read from an attribute. They throw what was expected.
void ParseField(const std::string& text, std::string& value);
void ParseField(const std::string& text, bool& value);
void ParseField(const std::string& text, int& value);
void ParseField(const std::string& text, float& value);
void ParseField(const std::string& text, Vec2& value);
void ParseField(const std::string& text, Color& value);
void ParseField(const std::string& text, std::vector<float>& value);
void ParseField(const std::string& text, std::vector<Color>& value);
void ParseField(const std::string& text, std::vector<std::string>& value);
template <class Enum>
    requires std::is_enum_v<Enum>
void ParseField(const std::string& text, Enum& value) {
    auto found = ValueOf<Enum>(text);
    if (!found) throw std::runtime_error("'" + text + "' is no " + TypeName<Enum>());
    value = *found;
}
template <class T>
concept ReadableField = requires(const std::string& text, T& value) { ParseField(text, value); };

// How a field takes a named node's component. False: not its kind.
template <class T> bool AcceptNamed(Ref<T>& field, int, Component& named) {
    auto* found = dynamic_cast<T*>(&named);
    if (found && field) throw std::runtime_error("two nodes have this name");
    return found ? field = found, true : false;
}
template <class T> bool AcceptNamed(Optional<T>& field, int place, Component& named) {
    return AcceptNamed(static_cast<Ref<T>&>(field), place, named);
}
template <class T> bool AcceptNamed(std::vector<Ref<T>>& field, int place, Component& named) {
    auto* found = dynamic_cast<T*>(&named);
    if (!found) return false;
    size_t at = place < 0 ? field.size() : size_t(place);
    if (at >= field.size()) field.resize(at + 1);
    return field[at] = found, true;
}
template <class T> bool AcceptNamed(T&, int, Component&) { return false; }

template <class T> bool IsMissing(const Ref<T>& field) { return !field; }
template <class T> bool IsMissing(const Optional<T>&) { return false; }
template <class T> bool IsMissing(const T&) { return false; }

template <class T> void CopyField(const Ref<T>& from, Ref<T>& to, const CopyMap& map) {
    if (from) to = map.Find(from.Get());
}
template <class T> void CopyField(const Optional<T>& from, Optional<T>& to, const CopyMap& map) {
    CopyField(static_cast<const Ref<T>&>(from), static_cast<Ref<T>&>(to), map);
}
template <class T> void CopyField(const std::vector<Ref<T>>& from, std::vector<Ref<T>>& to, const CopyMap& map) {
    to.resize(from.size());
    for (size_t i = 0; i < from.size(); ++i) CopyField(from[i], to[i], map);
}
template <class T> void CopyField(const T& from, T& to, const CopyMap&) { to = from; }

// What a prefab can do with a class, made from its FIELDS.
template <class T> class Made final : public T {
    bool ReadField(std::string_view field, const std::string& value) override {
        bool read = false;
        FieldAccess::Walk<T>(*this, [&]<class F>(std::string_view name, F& member) {
            if constexpr (ReadableField<F>)
                if (name == field) ParseField(value, member), read = true;
        });
        return read;
    }
    bool TakeNamed(std::string_view field, int place, Component& named) override {
        bool taken = false;
        FieldAccess::Walk<T>(*this, [&](std::string_view name, auto& member) {
            if (name == field && !taken) taken = AcceptNamed(member, place, named);
        });
        return taken;
    }
    std::string MissingFields() const override {
        std::string missing;
        FieldAccess::Walk<T>(*this, [&](std::string_view name, const auto& member) {
            if (IsMissing(member)) missing += " " + std::string(name);
        });
        return missing;
    }
    void CopyFields(const Component& from, const CopyMap& map) override {
        FieldAccess::Walk<T>(*this, [&]<class F>(std::string_view name, F& member) {
            FieldAccess::Walk<T>(static_cast<const Made&>(from), [&]<class G>(std::string_view other, const G& value) {
                if constexpr (std::is_same_v<F, G>)
                    if (name == other) CopyField(value, member, map);
            });
        });
    }
};

// A component made in code: node.Add(MakeComponent<Image>()).
template <class T> std::unique_ptr<T> MakeComponent() { return std::unique_ptr<T>(new Made<T>); }

class Prefabs {
public:
    explicit Prefabs(const std::vector<std::string>& folders);
    ~Prefabs();
    Prefabs(const Prefabs&) = delete;
    static Prefabs& Get() { return *_current; }

    bool Has(std::string_view address) const;
    std::vector<std::string> Addresses() const;

    // Made switched off or on as its root says; hooks have run when the call returns. What is wrong in a prefab is
    // logged with file and line and left out; one that is missing as a whole throws.
    Node& Make(std::string_view address, Node* parent, bool active = true);
    template <class T> T& Make(std::string_view address, Node* parent, bool active = true) {
        Node& made = Make(address, parent, active);
        if (T* found = made.Find<T>()) return *found;
        made.Destroy();
        throw std::runtime_error("prefab " + std::string(address) + " has no " + TypeName<T>());
    }
    // A list's cell or a shop's row: made anew from the template's own piece of its prefab, under the same parent, then
    // the values of its fields are taken over. References into the template point into the copy.
    template <class T> T& Copy(T& original, Node* parent = nullptr) {
        return *CopyNode(original.GetNode(), parent ? parent : original.GetNode().Parent()).template Find<T>();
    }
    Node& CopyNode(Node& original, Node* parent);

    struct Class {
        std::function<std::unique_ptr<Component>()> make;
        bool joins;
    };
    template <class T> static bool Enter(const char* name, bool joins) {
        Classes()[name] = {[] { return std::unique_ptr<Component>(new Made<T>); }, joins};
        return true;
    }

private:
    struct File;
    struct Prefab;
    friend class Node;
    struct Source;  // the piece of a prefab that a node was made of
    static std::map<std::string, Class, std::less<>>& Classes();
    void Load(const std::string& path);
    Component* Build(const Prefab& prefab, pugi::xml_node element, Node* parent, std::unique_ptr<Node>* root);
    void Fill(const Prefab& prefab, pugi::xml_node element, Component& component);
    void Read(const Prefab& prefab, pugi::xml_node element, Component& component);
    void Bind(const Prefab& prefab, pugi::xml_node element, Component& component, const std::string& names);
    static void TakeOver(const Node& from, Node& to, CopyMap& map, bool pairsOnly);
    void Complain(const Prefab& prefab, pugi::xml_node element, const std::string& problem) const;

    std::vector<std::unique_ptr<File>> _files;
    std::map<std::string, Prefab, std::less<>> _prefabs, _styles;
    bool _isCopying = false;
    Prefabs* _outer;
    static inline Prefabs* _current = nullptr;
};
}

// Enters a class under its name, in its source file.
#define COMPONENT(Class) \
    static const bool entered##Class [[maybe_unused]] = ::Orvane::Engine::Prefabs::Enter<Class>(#Class, false);
#define TRAIT(Class) \
    static const bool entered##Class [[maybe_unused]] = ::Orvane::Engine::Prefabs::Enter<Class>(#Class, true);
