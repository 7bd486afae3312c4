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
    if (error != std::errc() || end != text.data() + text.size())
        throw std::runtime_error("'" + std::string(text) + "' is no number");
}

void ParseField(const std::string& text, int& value) { ParseNumber(text, value); }

void ParseField(const std::string& text, float& value) { ParseNumber(text, value); }

void ParseField(const std::string& text, std::vector<std::string>& value) {
    value.clear();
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
    value = {numbers[0], numbers.back()};
}

void ParseField(const std::string& text, Color& value) {
    auto color = ParseColor(text);
    if (!color) throw std::runtime_error("'" + text + "' is no colour");
    value = *color;
}

// --- Prefabs

struct Prefabs::File {
    std::string path, text;
    pugi::xml_document document;
};

struct Prefabs::Prefab {
    const File* file;
    pugi::xml_node element;
};

struct Prefabs::Source {
    const Prefab* prefab;
    pugi::xml_node element;
};

Prefabs::Prefabs(const std::vector<std::string>& folders) : _outer(std::exchange(_current, this)) {
    std::vector<std::string> paths;
    for (auto& folder : folders)
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".xml") paths.push_back(entry.path());
    std::sort(paths.begin(), paths.end());
    for (auto& path : paths) Load(path);
}

Prefabs::~Prefabs() { _current = _outer; }

std::map<std::string, Prefabs::Class, std::less<>>& Prefabs::Classes() {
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
    auto root = file.document.document_element();
    std::string kind = root.name();
    if (kind != "prefabs" && kind != "styles") {
        _prefabs[std::filesystem::path(path).stem()] = {&file, root};
        return;
    }
    for (auto element : root.children()) {
        std::string address = kind == "styles" ? element.name() : element.attribute("address").value();
        if (!(kind == "styles" ? _styles : _prefabs).try_emplace(address, Prefab{&file, element}).second)
            Complain({&file, element}, element, "a second one named " + address);
    }
}

bool Prefabs::Has(std::string_view address) const { return _prefabs.contains(address); }

std::vector<std::string> Prefabs::Addresses() const {
    std::vector<std::string> addresses;
    for (auto& [address, prefab] : _prefabs) addresses.push_back(address);
    return addresses;
}

void Prefabs::Complain(const Prefab& prefab, pugi::xml_node element, const std::string& problem) const {
    std::ifstream text(prefab.file->path);
    std::string before(size_t(std::max<ptrdiff_t>(0, element.offset_debug())), ' ');
    text.read(before.data(), ptrdiff_t(before.size()));
    LogError("{}:{}: {}: {}", prefab.file->path, 1 + std::count(before.begin(), before.end(), '\n'), element.name(),
             problem);
}

Node& Prefabs::Make(std::string_view address, Node* parent, bool active) {
    auto found = _prefabs.find(address);
    if (found == _prefabs.end()) throw std::runtime_error("there is no prefab " + std::string(address));
    std::unique_ptr<Node> root;
    if (!Build(found->second, found->second.element, nullptr, &root))
        throw std::runtime_error("prefab " + std::string(address) + " cannot be made");
    Node& made = *root.release();
    made.name = address;
    if (!active) made.SetActive(false);
    if (parent) made.SetParent(parent);
    return made;
}

Component* Prefabs::Build(const Prefab& prefab, pugi::xml_node element, Node* parent, std::unique_ptr<Node>* root) {
    auto known = Classes().find(element.name());
    if (known == Classes().end()) return Complain(prefab, element, "there is no such class"), nullptr;
    Node* node = parent;
    if (!known->second.joins || !parent) {
        node = new Node(element.name(), parent);
        node->_source = std::make_shared<Source>(&prefab, element);
        if (!parent) root->reset(node);
    }
    auto made = known->second.make();
    Component& component = *made;
    component.Attach(*node);
    node->_components.push_back(made.release());
    if (auto own = _prefabs.find(element.name()); own != _prefabs.end() && own->second.element != element)
        Fill(own->second, own->second.element, component);
    Fill(prefab, element, component);
    if (auto missing = component.MissingFields(); !missing.empty())
        Complain(prefab, element, "nothing is named" + missing);
    component.OnMade();
    return &component;
}

void Prefabs::Fill(const Prefab& prefab, pugi::xml_node element, Component& component) {
    if (auto style = element.attribute("style")) {
        auto found = _styles.find(style.value());
        if (found == _styles.end())
            Complain(prefab, element, "there is no style " + std::string(style.value()));
        else
            Read(found->second, found->second.element, component);
    }
    Read(prefab, element, component);
    for (auto child : element.children())
        if (child.type() == pugi::node_element) Build(prefab, child, &component.GetNode(), nullptr);
}

void Prefabs::Read(const Prefab& prefab, pugi::xml_node element, Component& component) {
    for (auto attribute : element.attributes()) {
        std::string field = attribute.name(), value = attribute.value();
        if (field == "style" || field == "address") continue;
        try {
            if (field == "name")
                Bind(prefab, element, component, value);
            else if (!component.ReadField(field, value) && !PlaceNode(component.GetNode(), field, value))
                Complain(prefab, element, "nothing reads " + field);
        } catch (const std::exception& error) {
            Complain(prefab, element, field + ": " + error.what());
        }
    }
}

void Prefabs::Bind(const Prefab& prefab, pugi::xml_node element, Component& component, const std::string& names) {
    std::vector<std::string> each;
    ParseField(names, each);
    if (!each.empty()) component.GetNode().name = names;
    // One that has joined the node of another belongs to that one first.
    Node& own = component.GetNode();
    Node* nearest = own.Components().front() == &component ? own.Parent() : &own;
    for (auto& name : each) {
        std::string field = name;
        int place = -1;
        if (auto bracket = name.find('['); bracket != name.npos)
            ParseNumber(std::string_view(name).substr(bracket + 1, name.size() - bracket - 2), place),
                field.resize(bracket);
        bool taken = false;  // names without "_" may stay free: rules look them up ("Shadow", "1")
        for (Node* above = nearest; above && !taken; above = above->Parent())
            for (Component* owner : above->Components()) taken = taken || owner->TakeNamed(field, place, component);
        if (!taken && field.starts_with('_') && !_isCopying) Complain(prefab, element, "nobody has a field " + field);
    }
}

// --- Copies

Node& Prefabs::CopyNode(Node& original, Node* parent) {
    if (!original._source) throw std::runtime_error(original.name + " was not made from a prefab");
    std::unique_ptr<Node> root;
    const Source& source = *static_cast<const Source*>(original._source.get());
    _isCopying = true;  // names of the template stay with it
    Build(*source.prefab, source.element, nullptr, &root);
    _isCopying = false;
    Node& copy = *root.release();
    copy._isCopy = true;
    CopyMap map;
    TakeOver(original, copy, map, true);
    TakeOver(original, copy, map, false);
    copy.SetParent(parent);
    return copy;
}

// First pairs up what was made from the same piece, then hands the values over.
void Prefabs::TakeOver(const Node& from, Node& to, CopyMap& map, bool pairsOnly) {
    size_t components = std::min(from._components.size(), to._components.size());
    for (size_t i = 0; i < components; ++i) {
        if (pairsOnly)
            map.Enter(from._components[i], to._components[i]);
        else
            to._components[i]->CopyFields(*from._components[i], map), to._components[i]->OnCopied();
    }
    if (!pairsOnly) {
        to.name = from.name, to.tag = from.tag;
        to._rotation = from._rotation, to._scale = from._scale, to._position = from._position;
        if (from._box) {
            to.GetBox().Place(from._box->Placed());
            to.GetBox().SetFlow(from._box->Flowing());
        }
        to.SetActive(from._isSwitchedOn);
    }
    size_t next = 0;
    for (Node* child : from._children) {
        if (!child->_source || child->_isCopy) continue;  // added later, by code
        if (next == to._children.size()) break;
        TakeOver(*child, *to._children[next++], map, pairsOnly);
    }
}
}
