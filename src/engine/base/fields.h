// Reflection over members by name: FIELDS serves JSON, CSV and prefabs alike.
#pragma once
#include <string_view>
#include <type_traits>
#include <utility>

namespace Orvane::inline Engine {
// The one door to a type's fields, so that FIELDS may stand in the private part of a class.
struct FieldAccess {
    template <class Type, class Object, class Visit> static void Walk(Object& object, Visit&& visit) {
        using Owner = std::conditional_t<std::is_const_v<Object>, const Type, Type>;
        static_assert(std::is_same_v<decltype(std::declval<Type&>().FieldsOwner()), Type*>,
                      "This type only inherits its base's FIELDS: its own members would be lost. Give it FIELDS_OF.");
        Type::Fields(static_cast<Owner&>(object), visit);  // a base sees its own members, also behind a namesake
    }
};
}
// FIELDS(a, b, c) gives a type one walk over its members by name; FIELDS_OF(Base, d, e) walks the base's first.
#define ORV_PARENS ()
#define ORV_SCAN(...) ORV_SCAN3(ORV_SCAN3(ORV_SCAN3(ORV_SCAN3(__VA_ARGS__))))
#define ORV_SCAN3(...) ORV_SCAN2(ORV_SCAN2(ORV_SCAN2(ORV_SCAN2(__VA_ARGS__))))
#define ORV_SCAN2(...) ORV_SCAN1(ORV_SCAN1(ORV_SCAN1(ORV_SCAN1(__VA_ARGS__))))
#define ORV_SCAN1(...) ORV_SCAN0(ORV_SCAN0(ORV_SCAN0(ORV_SCAN0(__VA_ARGS__))))
#define ORV_SCAN0(...) __VA_ARGS__
#define ORV_VISIT(member, ...)                     \
    visit(std::string_view(#member), self.member); \
    __VA_OPT__(ORV_VISIT_NEXT ORV_PARENS(__VA_ARGS__))
#define ORV_VISIT_NEXT() ORV_VISIT
#define FIELDS(...)                                                                  \
    friend struct ::Orvane::Engine::FieldAccess;                                     \
    auto FieldsOwner() -> decltype(this);                                            \
    template <class Self, class Visit>                                               \
    static void Fields([[maybe_unused]] Self& self, [[maybe_unused]] Visit& visit) { \
        __VA_OPT__(ORV_SCAN(ORV_VISIT(__VA_ARGS__)))                                 \
    }
#define FIELDS_OF(Base, ...)                                                          \
    friend struct ::Orvane::Engine::FieldAccess;                                      \
    auto FieldsOwner() -> decltype(this);                                             \
    template <class Self, class Visit> static void Fields(Self& self, Visit& visit) { \
        ::Orvane::Engine::FieldAccess::Walk<Base>(self, visit);                       \
        __VA_OPT__(ORV_SCAN(ORV_VISIT(__VA_ARGS__)))                                  \
    }
