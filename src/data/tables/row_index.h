// The rows of a table by the content of some columns: made once, then asked without searching or allocating.
//
//   RowIndex<&SkinSpecData::weapon_type, &SkinSpecData::grad> skins;
//   skins.Fill(spec.spec_skin);
//   for (const SkinSpecData* skin : skins.All(int(eWeaponClass::Bow), 5)) Show(*skin);     // in the order of the table
#pragma once
#include <span>
#include <string_view>
#include <tuple>
#include <unordered_map>
#include <vector>

namespace Orvane {

// The columns are pointers to members, and the first one decides the row type. The index stores
// pointers into the table given to Fill, so that table must outlive it and must not move its rows;
// call Fill again after a change.
template <auto first, auto... more> class RowIndex {
    template <class T, class Owner> static Owner OwnerOf(T Owner::*);
    template <class T, class Owner> static T TypeOf(T Owner::*);
    // Text columns are compared as views, which keeps look-ups free of allocation; every other
    // column type becomes an int.
    template <auto column> using KeyOf =
        std::conditional_t<std::is_same_v<decltype(TypeOf(column)), std::string>, std::string_view, int>;
    using Key = std::tuple<KeyOf<first>, KeyOf<more>...>;
    struct Hash {
        size_t operator()(const Key& key) const {
            size_t sum = 0;
            // Multiplying before each addition makes the order of the columns count: (2, 5) and
            // (5, 2) get different sums.
            auto add = [&](const auto& part) {
                sum = sum * 0x9E3779B97F4A7C15u + std::hash<std::decay_t<decltype(part)>>()(part);
            };
            std::apply([&](const auto&... part) { (add(part), ...); }, key);
            return sum;
        }
    };

public:
    using Row = decltype(OwnerOf(first));

    // Counts the rows of each key first, then gives each key one block of _rows. Keys A, B, A give
    // A the slots 0 and 1 and B the slot 2.
    void Fill(const std::vector<Row>& table) {
        std::unordered_map<Key, size_t, Hash> sizes;
        auto keyOf = [](const Row& row) { return Key(row.*first, row.*more...); };
        for (const auto& row : table) ++sizes[keyOf(row)];

        // Takes its full size before any span points into it, since growing later would leave the
        // spans dangling.
        _rows.assign(table.size(), nullptr);
        _groups.clear();
        _groups.reserve(sizes.size());
        auto next = _rows.begin();
        for (const auto& row : table) {
            auto [group, isNew] = _groups.try_emplace(keyOf(row));
            if (isNew) {
                group->second = {next, 0};
                next += sizes[group->first];
            }
            auto& rows = group->second;
            // Lengthens the span by one slot inside its reserved block, and back() is then that
            // slot.
            rows = {rows.begin(), rows.size() + 1};
            rows.back() = &row;
        }
    }
    std::span<const Row* const> All(KeyOf<first> key, KeyOf<more>... keys) const {
        auto group = _groups.find(Key(key, keys...));
        return group == _groups.end() ? std::span<const Row* const>() : group->second;
    }
    const Row* First(KeyOf<first> key, KeyOf<more>... keys) const {
        auto rows = All(key, keys...);
        return rows.empty() ? nullptr : rows.front();
    }

private:
    std::vector<const Row*> _rows;
    std::unordered_map<Key, std::span<const Row*>, Hash> _groups;
};
}
