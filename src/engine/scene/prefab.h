// Prefabs: screens, cells, units and effects from XML. An element is a class; its attributes are that class's fields.
//
//   <SlotEquipmentItem name="_worn[2]" size="142 142"/>
//
// - A class with a prefab of its own name is first filled from there, so a cell is written once and placed everywhere.
//   That prefab goes into every element of the class: for two different looks, name neither like the class.
// - A class entered with TRAIT joins the node it stands in; others make their own.
// - <Node> is a plain node without a layout box: a scene's root, a group in the world. On a canvas use <Panel>.
// - A name goes to the nearest class above it that has a field of that name and kind. So a dialog, its tabs and its
//   cells may all have a "_title". Several names, "_icon _target", serve several fields. Ref<Node> takes any element.
// - A list takes its nodes in tree order, or at a place: "_icons[3]". Places left out stay empty.
// - style="title" stands for the attributes of that name in styles.xml.
// - Where it lies is said with size, anchor, at, gap …: see placement.h.
//
// Nested prefabs: an element that names a prefab makes that prefab, and its attributes go to the prefab's root. The
// prefab marks with part="…" what its users may change, and they reach it with <Part of="…">:
//
//   <Panel address="Frame" size="fill fill">            <DialogExit>
//     <Image part="panel" style="popup">                  <Frame>
//       <Text part="title" name="_title"/>                  <Part of="title" key="title_exit"/>
//       <Button part="close" name="_close"/>                <Part of="close" omit="true"/>
//     </Image>                                              <Part of="panel" size="860 520">
//   </Panel>                                                  <Button name="_stay"/>
//                                                           </Part>
//                                                         </Frame>
//                                                       </DialogExit>
//
// - The attributes of a <Part> hold over the part's own, its children come behind the part's own, and omit="true"
//   leaves the part out. Children that stand in no <Part> go to the root. The prefab of a class may have parts too.
// - Names are bound as if all were written in one file: "_title" and "_stay" go to DialogExit. The name that a part
//   has in its own prefab may stay without a field.
// - <Part of="title" part="heading"/> offers a part again, to the users of the prefab that it stands in.
#pragma once
#include <functional>
#include <map>

#include "engine/base/enum_names.h"
#include "engine/base/fields.h"
#include "node.h"

namespace Orvane::inline Engine {

// A field that may stay without its node.
template <class T> struct Optional : Ref<T> {
    using Ref<T>::Ref;
    Optional() = default;
    Optional(const Ref<T>& other) : Ref<T>(other) {}
};

// Maps the nodes and components of a template to those of its copy.
class CopyMap {
public:
    void Enter(const Object* from, Object* to) { _copies[from] = to; }
    template <class T> T* Find(T* from) const {
        auto found = _copies.find(from);
        return found == _copies.end() ? from : dynamic_cast<T*>(found->second);
    }

private:
    std::map<const Object*, Object*> _copies;
};

// Parsers of attributes. They throw what was expected.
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

// What a field of this kind takes of a named element: its node, its component, or nothing.
template <class T> T* NamedAs(Component& named) {
    if constexpr (std::is_same_v<T, Node>)
        return &named.GetNode();
    else
        return dynamic_cast<T*>(&named);
}

// Binds a field to a named element. False: not its kind.
template <class T> bool AcceptNamed(Ref<T>& field, int, Component& named) {
    T* found = NamedAs<T>(named);
    if (!found) return false;
    if (field) throw std::runtime_error("two nodes have this name");
    field = found;
    return true;
}
template <class T> bool AcceptNamed(Optional<T>& field, int place, Component& named) {
    return AcceptNamed(static_cast<Ref<T>&>(field), place, named);
}
template <class T> bool AcceptNamed(std::vector<Ref<T>>& field, int place, Component& named) {
    T* found = NamedAs<T>(named);
    if (!found) return false;
    size_t at = place < 0 ? field.size() : size_t(place);
    if (at >= field.size()) field.resize(at + 1);
    field[at] = found;
    return true;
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
            if constexpr (ReadableField<F>) {
                if (name != field) return;
                ParseField(value, member);
                read = true;
            }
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
    struct Element;
    using Layers = std::vector<Element>;  // all that describes one component; a later one holds over an earlier one

    static std::map<std::string, Class, std::less<>>& Classes();
    void Load(const std::string& path);
    Component* Build(const Element& element, Node* parent, std::unique_ptr<Node>* root);
    static void AddWithChanges(const Element& element, Layers& layers);
    const Class* AddPrefabs(Layers& layers) const;
    static void CheckParts(const Layers& layers);
    void Fill(const Element& element, Component& component);
    void Read(const Element& element, Component& component);
    void Bind(const Element& element, Component& component, const std::string& names);
    static void PairUp(const Node& from, Node& to, std::vector<std::pair<const Node*, Node*>>& pairs);
    static void TakeOver(const Node& from, Node& to, const CopyMap& map);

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
