/*
 * Reads XML files into tables of prefabs and styles, then builds node trees from them. Make starts
 * Build at a prefab's root; Build gathers the layers that describe one component, finds its class
 * and fills it layer by layer, which calls Build again for the child elements. Names are bound
 * upwards while the tree is growing, so unbound fields show only once the children are done. A
 * node built here keeps the element it came from, and CopyNode builds from that element again
 * before it takes over the template's present values.
 */
#include "prefab.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <pugixml.hpp>

#include "engine/base/log.h"
#include "engine/ui/placement.h"

namespace Orvane::inline Engine {

// --- Fields from attributes

void ParseField(const std::string& text, std::string& value) { value = text; }

void ParseField(const std::string& text, bool& value) {
    if (text != "true" && text != "false") throw std::runtime_error("'" + text + "' is not true or false");
    value = text == "true";
}

template <class Number> static void ParseNumber(std::string_view text, Number& value) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be the number: "12px" stops at the "p" and throws, and so do an empty
    // text and a leading space.
    if (error != std::errc() || end != text.data() + text.size())
        throw std::runtime_error("'" + std::string(text) + "' is no number");
}

void ParseField(const std::string& text, int& value) { ParseNumber(text, value); }

void ParseField(const std::string& text, float& value) { ParseNumber(text, value); }

void ParseField(const std::string& text, std::vector<std::string>& value) {
    value.clear();
    // "_icon _target" gives the words at 0 to 5 and 6 to 13. Runs of spaces yield no empty words,
    // and a text of spaces alone yields an empty list.
    for (size_t at = 0; (at = text.find_first_not_of(' ', at)) != text.npos;) {
        size_t end = std::min(text.find(' ', at), text.size());
        value.push_back(text.substr(at, end - at));
        at = end;
    }
}

void ParseField(const std::string& text, std::vector<float>& value) {
    std::vector<std::string> words;
    ParseField(text, words);
    value.resize(words.size());
    for (size_t i = 0; i < words.size(); ++i) ParseNumber(words[i], value[i]);
}

void ParseField(const std::string& text, std::vector<Color>& value) {
    std::vector<std::string> words;
    ParseField(text, words);
    value.resize(words.size());
    for (size_t i = 0; i < words.size(); ++i) ParseField(words[i], value[i]);
}

void ParseField(const std::string& text, Vec2& value) {  // one number stands for both
    std::vector<float> numbers;
    ParseField(text, numbers);
    if (numbers.empty() || numbers.size() > 2) throw std::runtime_error("'" + text + "' is not one or two numbers");
    // With one number front and back are the same, so "40" becomes 40, 40.
    value = {numbers[0], numbers.back()};
}

void ParseField(const std::string& text, Color& value) {
    auto color = ParseColor(text);
    if (!color) throw std::runtime_error("'" + text + "' is no colour");
    value = *color;
}

// --- Prefabs

struct Prefabs::File {
    std::string path;
    pugi::xml_document document;
};

struct Prefabs::Prefab {
    // Stays valid while more files load, because each File is held by its own unique_ptr.
    const File* file;
    pugi::xml_node element;
};

// An element of a prefab at the place where it is being made.
struct Prefabs::Element {
    const Prefab* prefab;
    pugi::xml_node xml;
    std::shared_ptr<const Layers> users = {};  // the elements that have asked for its prefab and may change its parts

    Element Child(pugi::xml_node child) const { return {prefab, child, users}; }

    bool IsPartChange() const { return xml.name() == std::string_view("Part"); }

    // The first of the users is the element that named this prefab, so the search climbs from
    // prefab to prefab up to the one that Make began with.
    bool IsInside(const Prefab& other) const { return prefab == &other || (users && users->front().IsInside(other)); }

    void Complain(const std::string& problem) const {
        std::ifstream text(prefab->file->path);
        std::string before(size_t(std::max<ptrdiff_t>(0, xml.offset_debug())), ' ');
        text.read(before.data(), ptrdiff_t(before.size()));
        LogError("{}:{}: {}: {}", prefab->file->path, 1 + std::ranges::count(before, '\n'), xml.name(), problem);
    }
};

namespace {
// The component of <Node>, which only gives a name something to bind.
struct PlainNode : Component {
    FIELDS()
};

const bool enteredNode [[maybe_unused]] = Prefabs::Enter<PlainNode>("Node", false);
}

Prefabs::Prefabs(const std::vector<std::string>& folders) : _outer(std::exchange(_current, this)) {
    std::vector<std::string> paths;
    for (auto& folder : folders)
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".xml") paths.push_back(entry.path());
    // Directories are listed in no fixed order. Since the first of two equal addresses wins,
    // sorting makes it the same one on every run.
    std::sort(paths.begin(), paths.end());
    for (auto& path : paths) Load(path);
}

Prefabs::~Prefabs() { _current = _outer; }

std::map<std::string, Prefabs::Class, std::less<>>& Prefabs::Classes() {
    // Local to the function, so that it exists as soon as the first class enters itself during
    // static initialisation, whichever source file comes first.
    static std::map<std::string, Class, std::less<>> classes;
    return classes;
}

// A file holds one prefab and gives it its name, or many in <prefabs> that each have an address.
void Prefabs::Load(const std::string& path) {
    auto& file = *_files.emplace_back(std::make_unique<File>());
    file.path = path;
    auto result = file.document.load_file(path.c_str(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) {
        LogError("{}: {} at character {}", path, result.description(), result.offset);
        return;
    }

    auto enter = [&](auto& known, const std::string& address, pugi::xml_node element) {
        Prefab prefab{&file, element};
        // A duplicate is logged and dropped; the entry already in the table stays.
        auto [first, isNew] = known.try_emplace(address, prefab);
        if (isNew) return;
        Element{&prefab, element}.Complain(
            fmt::format("a second one named {}; the first is in {}", address, first->second.file->path));
    };
    auto root = file.document.document_element();
    std::string_view kind = root.name();
    if (kind == "styles") {
        for (auto style : root.children()) enter(_styles, style.name(), style);
    } else if (kind == "prefabs") {
        for (auto prefab : root.children()) enter(_prefabs, prefab.attribute("address").value(), prefab);
    } else {
        enter(_prefabs, std::filesystem::path(path).stem(), root);
    }
}

bool Prefabs::Has(std::string_view address) const { return _prefabs.contains(address); }

std::vector<std::string> Prefabs::Addresses() const {
    std::vector<std::string> addresses;
    for (auto& [address, prefab] : _prefabs) addresses.push_back(address);
    return addresses;
}

Node& Prefabs::Make(std::string_view address, Node* parent, bool active) {
    auto found = _prefabs.find(address);
    if (found == _prefabs.end()) throw std::runtime_error("there is no prefab " + std::string(address));
    std::unique_ptr<Node> root;
    // The tree is built without a parent and joins the scene only when complete. Names inside it
    // therefore never bind to anything above the given parent.
    if (!Build({&found->second, found->second.element}, nullptr, &root))
        throw std::runtime_error("prefab " + std::string(address) + " cannot be made");
    Node& made = *root.release();
    // Pools::Return finds a node's pool by this name, so it replaces whatever name the root was
    // given.
    made.name = address;
    // Before SetParent, so that the tree does not become active under an active parent first.
    if (!active) made.SetActive(false);
    if (parent) made.SetParent(parent);
    return made;
}

// Null means that the element was left out: omitted, of unknown class, or a prefab within itself.
// The root is written only when there is no parent, so a caller without a parent must pass one.
Component* Prefabs::Build(const Element& element, Node* parent, std::unique_ptr<Node>* root) {
    Layers layers;
    AddWithChanges(element, layers);
    auto omits = [](const Element& layer) { return layer.IsPartChange() && layer.xml.attribute("omit").as_bool(); };
    // One omit is enough: a further change with omit="false" does not bring the part back.
    if (std::ranges::any_of(layers, omits)) return nullptr;

    const Class* kind = AddPrefabs(layers);
    if (!kind) return nullptr;
    CheckParts(layers);

    Node* node = parent;
    // A trait at the root of a prefab has no node to join and gets its own.
    if (!kind->joins || !parent) {
        node = new Node(element.xml.name(), parent);
        // The element carries its users along, so a later copy sees the same part changes as this
        // node did.
        node->_source = std::make_shared<Element>(element);
        if (!parent) root->reset(node);
    }
    Component& component = *kind->make().release();
    component.Attach(*node);
    node->_components.push_back(&component);

    // The order decides: a later layer overwrites the attributes of earlier ones, and its children
    // come behind theirs.
    for (const Element& layer : layers) Fill(layer, component);
    // Only now have all children had the chance to bind themselves to this component's fields. A
    // gap is logged and the component is kept.
    if (auto missing = component.MissingFields(); !missing.empty()) element.Complain("nothing is named" + missing);
    component.OnMade();
    return &component;
}

// The element itself and, if it is a part, each <Part> with which a user of its prefab changes it.
void Prefabs::AddWithChanges(const Element& element, Layers& layers) {
    layers.push_back(element);
    std::string_view part = element.xml.attribute("part").value();
    if (part.empty() || !element.users) return;

    // A change may itself be offered as a part, so its own users are followed in turn. They are
    // added after it, and the outermost change has the last word.
    for (const Element& user : *element.users)
        for (auto change : user.xml.children("Part"))
            if (part == change.attribute("of").value()) AddWithChanges(user.Child(change), layers);
}

// Puts the prefab that the first layer names in front of it, and so on, until one names a class.
const Prefabs::Class* Prefabs::AddPrefabs(Layers& layers) const {
    for (;;) {
        // A copy, because the insertion below moves the layers.
        const Element first = layers.front();
        auto named = _prefabs.find(first.xml.name());
        // A prefab's root may bear the prefab's own name. Without the comparison that root would
        // name itself as its prefab.
        bool namesPrefab = named != _prefabs.end() && named->second.element != first.xml;
        if (namesPrefab && first.IsInside(named->second)) {
            first.Complain("a prefab cannot stand in itself");
            return nullptr;
        }
        if (namesPrefab) {
            // Taken before the insertion: these are the layers whose Part elements may change the
            // new prefab's parts, and the new one is not among its own users.
            auto users = std::make_shared<const Layers>(layers);
            layers.insert(layers.begin(), {&named->second, named->second.element, std::move(users)});
        }

        // With <Frame> naming a prefab whose root is <Panel>, and no class called Frame, the first
        // round puts the Panel element in front and the second finds the class Panel. A name that
        // is both class and prefab ends here in the first round, with the prefab already in front.
        if (auto kind = Classes().find(first.xml.name()); kind != Classes().end()) return &kind->second;
        if (!namesPrefab) {
            first.Complain("there is no such class or prefab");
            return nullptr;
        }
    }
}

// A <Part> must find its part in one of the layers before its own.
void Prefabs::CheckParts(const Layers& layers) {
    for (auto user = layers.begin(); user != layers.end(); ++user)
        for (auto change : user->xml.children("Part")) {
            std::string part = change.attribute("of").value();
            // Elements without the attribute read as empty, so an empty "of" would match nearly
            // anything.
            auto isPart = [&](pugi::xml_node one) { return !part.empty() && part == one.attribute("part").value(); };
            auto hasPart = [&](const Element& layer) { return bool(layer.xml.find_node(isPart)); };
            if (std::none_of(layers.begin(), user, hasPart)) user->Child(change).Complain("there is no part " + part);
        }
}

void Prefabs::Fill(const Element& element, Component& component) {
    if (auto style = element.xml.attribute("style")) {
        auto found = _styles.find(style.value());
        if (found == _styles.end())
            element.Complain("there is no style " + std::string(style.value()));
        else
            Read({&found->second, found->second.element}, component);
    }
    // After the style, so that the element's own attributes win over it.
    Read(element, component);

    for (auto xml : element.xml.children()) {
        Element child = element.Child(xml);
        // Part elements make nothing here; AddWithChanges picks them up when the part they change
        // is built.
        if (xml.type() == pugi::node_element && !child.IsPartChange()) Build(child, &component.GetNode(), nullptr);
    }
}

void Prefabs::Read(const Element& element, Component& component) {
    for (auto attribute : element.xml.attributes()) {
        std::string field = attribute.name(), value = attribute.value();
        // Skipped for style elements too, so a style cannot draw on another style.
        if (field == "style" || field == "address" || field == "part") continue;
        if (element.IsPartChange() && (field == "of" || field == "omit")) continue;

        try {
            // The component is asked first: a field of its own called "size" would keep that
            // attribute from the node's placement.
            if (field == "name")
                Bind(element, component, value);
            else if (!component.ReadField(field, value) && !PlaceNode(component.GetNode(), field, value))
                element.Complain("nothing reads " + field);
        } catch (const std::exception& error) {
            // Caught for each attribute, so that one bad value does not cost the element its other
            // ones.
            element.Complain(field + ": " + error.what());
        }
    }
}

void Prefabs::Bind(const Element& element, Component& component, const std::string& names) {
    std::vector<std::string> each;
    ParseField(names, each);
    Node& own = component.GetNode();
    // A change adds to the part's name instead of replacing it, since both names may be bound.
    if (!each.empty()) own.name = element.IsPartChange() ? own.name + " " + names : names;

    // One that has joined the node of another belongs to that one first.
    Node* nearest = own.Components().front() == &component ? own.Parent() : &own;
    // Not every user of a prefab needs each of its parts, and the names of a template stay with the template.
    bool mayStayFree = element.xml.attribute("part") || _isCopying;

    for (auto& name : each) {
        std::string field = name;
        int place = -1;
        if (auto bracket = name.find('['); bracket != name.npos) {
            // In "_worn[2]" the bracket is at 5 of 8 characters, so one character from 6 on is
            // read: place 2 of "_worn". Without a bracket the place stays -1, which appends to a
            // list.
            ParseNumber(std::string_view(name).substr(bracket + 1, name.size() - bracket - 2), place);
            field.resize(bracket);
        }

        bool taken = false;  // names without "_" may stay free: rules look them up ("Shadow", "1")
        // The nearest taker wins and the search ends there. A single field that is already bound
        // throws instead of passing the name further up.
        for (Node* above = nearest; above && !taken; above = above->Parent())
            for (Component* owner : above->Components()) taken = taken || owner->TakeNamed(field, place, component);
        if (!taken && field.starts_with('_') && !mayStayFree) element.Complain("nobody has a field " + field);
    }
}

// --- Copies

Node& Prefabs::CopyNode(Node& original, Node* parent) {
    if (!original._source) throw std::runtime_error(original.name + " was not made from a prefab");
    std::unique_ptr<Node> root;
    _isCopying = true;
    // Built without a parent, so names meant for classes above the template find no field;
    // _isCopying keeps that from being logged.
    Build(*static_cast<const Element*>(original._source.get()), nullptr, &root);
    _isCopying = false;
    Node& copy = *root.release();
    // Keeps PairUp from taking this node for a piece of the template if it hangs below one that is
    // copied later.
    copy._isCopy = true;

    std::vector<std::pair<const Node*, Node*>> pairs;
    PairUp(original, copy, pairs);
    CopyMap map;
    // The map must be complete before any field is copied, since a ref may point to a node that
    // comes later in the tree. Refs to things outside the template are not in the map and stay as
    // they are.
    for (auto [from, to] : pairs) {
        map.Enter(from, to);
        for (size_t i = 0; i < std::min(from->_components.size(), to->_components.size()); ++i)
            map.Enter(from->_components[i], to->_components[i]);
    }
    for (auto [from, to] : pairs) TakeOver(*from, *to, map);

    copy.SetParent(parent);
    return copy;
}

// The nodes that were made from the same element, parents first.
void Prefabs::PairUp(const Node& from, Node& to, std::vector<std::pair<const Node*, Node*>>& pairs) {
    pairs.emplace_back(&from, &to);
    size_t next = 0;
    for (Node* child : from._children) {
        // If the second of three children was added by code and has no source, the first and third
        // pair with the copy's children 0 and 1.
        if (!child->_source || child->_isCopy) continue;  // added later, by code
        if (next == to._children.size()) break;
        PairUp(*child, *to._children[next++], pairs);
    }
}

void Prefabs::TakeOver(const Node& from, Node& to, const CopyMap& map) {
    // Code may have added components to the template since it was made; those beyond the shorter
    // list are not copied.
    for (size_t i = 0; i < std::min(from._components.size(), to._components.size()); ++i) {
        to._components[i]->CopyFields(*from._components[i], map);
        to._components[i]->OnCopied();
    }

    to.name = from.name;
    to.tag = from.tag;
    // The shift and swelling of a running effect are not taken over.
    to._position = from._position;
    to._rotation = from._rotation;
    to._scale = from._scale;
    if (from._box) {
        to.GetBox().Place(from._box->Placed());
        to.GetBox().SetFlow(from._box->Flowing());
    }
    // Last, so that hooks run by the switch find the copied values. It follows the template's own
    // switch, not whether the nodes above it are on.
    to.SetActive(from._isSwitchedOn);
}
}
