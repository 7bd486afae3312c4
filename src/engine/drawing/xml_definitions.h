// XML definitions with inheritance, as effects and puppets have them: one folder a kind, each with a name of its own.
//
//   <Effect name="heal" glow="#7EDB6B"> … </Effect>
//   <Effect name="poison" base="heal" glow="#B58BF0"/>
//
// What is based on another takes all of it over and writes only what differs: elements of the same kind and name are
// the same, an element without a name is one more. Of several bases ("a b") the later ones lie over the earlier ones.
// {glow} stands for the attribute of the outermost element. A <Base> is there for others only.
#pragma once
#include <functional>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/fields.h"
#include "engine/scene/prefab.h"

namespace Orvane::inline Engine {

// Says in which file and line something is wrong.
struct DefinitionFault : std::runtime_error {
    DefinitionFault(pugi::xml_node node, std::string_view what);
};

// Hands over each definition, whole. A fault is logged, and only its definition is left out. Elements of the kind
// `replaced` are not merged with one of the same name but take its place.
void ReadDefinitions(const std::string& folder, std::string_view element, std::string_view replaced,
                     const std::function<void(const std::string& name, pugi::xml_node)>& read);

// All attributes that a definition has, without what the reading has added.
template <class Visit> void EachAttribute(pugi::xml_node node, Visit visit) {
    for (auto attribute : node.attributes())
        if (*attribute.name() != '_') visit(std::string_view(attribute.name()), attribute.value());
}

// Sets a record's FIELDS from the attributes of their names. An attribute that no field takes is a fault.
template <class T> void ReadFields(pugi::xml_node node, T& record) {
    EachAttribute(node, [&](std::string_view name, const char* text) {
        bool taken = false;
        FieldAccess::Walk<T>(record, [&](std::string_view field, auto& value) {
            if (field != name) return;
            taken = true;
            try {
                ParseField(text, value);
            } catch (const std::runtime_error& error) {
                throw DefinitionFault(node, std::string(name) + ": " + error.what());
            }
        });
        if (!taken) throw DefinitionFault(node, std::string(name) + " is not known here");
    });
}
}
