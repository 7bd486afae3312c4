#include "xml_definitions.h"
#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <memory>
#include "engine/base/log.h"

namespace Orvane::inline Engine {
namespace {

using Sources = std::map<std::string, pugi::xml_node, std::less<>>;

// Every element carries its place through all copies, so that a fault in a base is told where it was written.
constexpr const char* Place = "_place";

size_t LineAt(const std::string& text, ptrdiff_t offset) {
    return 1 + std::count(text.begin(), text.begin() + std::clamp<ptrdiff_t>(offset, 0, std::ssize(text)), '\n');
}

void MarkPlaces(pugi::xml_node node, const std::string& file, const std::string& text) {
    node.append_attribute(Place) = fmt::format("{}:{}", file, LineAt(text, node.offset_debug())).c_str();
    for (auto child : node.children())
        if (child.type() == pugi::node_element) MarkPlaces(child, file, text);
}

bool IsSame(pugi::xml_node a, pugi::xml_node b) {
    const char* name = a.attribute("name").value();
    return *name && !std::strcmp(a.name(), b.name()) && !std::strcmp(name, b.attribute("name").value());
}

void Overlay(pugi::xml_node below, pugi::xml_node above, std::string_view replaced) {
    for (auto child : above.children()) {
        auto same = below.find_child([&](pugi::xml_node other) { return IsSame(child, other); });
        if (same && child.name() == replaced) {
            below.insert_copy_before(child, same);
            below.remove_child(same);
        } else if (same)
            Overlay(same, child, replaced);
        else
            below.append_copy(child);
    }
    for (auto attribute : above.attributes()) {
        below.remove_attribute(attribute.name());
        below.append_copy(attribute);
    }
}

void Assemble(pugi::xml_node into, pugi::xml_node source, const Sources& sources, std::string_view replaced,
              int depth = 0) {
    std::vector<std::string> bases;
    ParseField(source.attribute("base").value(), bases);
    for (auto& base : bases) {
        auto found = sources.find(base);
        if (found == sources.end()) throw DefinitionFault(source, fmt::format("nothing named {} to base it on", base));
        if (depth > 9) throw DefinitionFault(source, "is based on itself");
        Assemble(into, found->second, sources, replaced, depth + 1);
    }
    Overlay(into, source, replaced);
}

void FillIn(pugi::xml_node node, pugi::xml_node whole) {
    for (auto attribute : node.attributes()) {
        std::string text = attribute.value();
        for (size_t open; (open = text.find('{')) != text.npos;) {
            auto close = text.find('}', open);
            auto value = whole.attribute(text.substr(open + 1, close - open - 1).c_str());
            if (!value) throw DefinitionFault(node, fmt::format("nothing to fill in for {}", text));
            text.replace(open, close - open + 1, value.value());
            attribute = text.c_str();
        }
    }
    for (auto child : node.children()) FillIn(child, whole);
}
}

DefinitionFault::DefinitionFault(pugi::xml_node node, std::string_view what)
    : runtime_error(fmt::format("{}: {}", node.attribute(Place).value(), what)) {}

void ReadDefinitions(const std::string& folder, std::string_view element, std::string_view replaced,
                     const std::function<void(const std::string& name, pugi::xml_node)>& read) {
    std::vector<std::unique_ptr<pugi::xml_document>> files;
    Sources sources;
    std::error_code missing;
    for (auto& entry : std::filesystem::directory_iterator(folder, missing)) {
        if (entry.path().extension() != ".xml") continue;
        auto& document = *files.emplace_back(std::make_unique<pugi::xml_document>());
        std::ifstream file(entry.path());
        std::string text(std::istreambuf_iterator<char>(file), {}), name = entry.path().string();
        if (auto result = document.load_string(text.c_str()); !result) {
            LogError("{}:{}: {}", name, LineAt(text, result.offset), result.description());
            continue;
        }
        MarkPlaces(document.document_element(), name, text);
        for (auto thing : document.document_element().children())
            if (thing.name() != element && std::string_view(thing.name()) != "Base")
                LogError("{}", DefinitionFault(thing, fmt::format("<{}> is not known here", thing.name())).what());
            else if (auto [at, added] = sources.emplace(thing.attribute("name").value(), thing); !added)
                LogError("{}", DefinitionFault(thing, fmt::format("{} is there twice", at->first)).what());
    }
    if (missing) LogError("{}: {}", folder, missing.message());
    for (auto& [name, source] : sources) {
        if (source.name() != element) continue;
        try {
            pugi::xml_document whole;
            auto thing = whole.append_child(source.name());
            Assemble(thing, source, sources, replaced);
            FillIn(thing, thing);
            read(name, thing);
        } catch (const DefinitionFault& fault) {
            LogError("{}", fault.what());
        } catch (const std::runtime_error& error) {
            LogError("{}", DefinitionFault(source, error.what()).what());
        }
    }
}
}
