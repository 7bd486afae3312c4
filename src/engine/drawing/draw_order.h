// The draw order of the world: by layer, in it by order, and then as it was added.
//
//   for (auto& sprite : sprites) order.Add(sprite.layer, sprite.order, &sprite);
//   order.Each([&](Sprite* sprite) { sprite->Draw(painter); });
#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

namespace Orvane::inline Engine {

template <class Item> class DrawOrder {
public:
    void Add(int layer, int order, Item item) {
        // The sign bit is turned, so that negative orders come first.
        uint64_t key = uint64_t(uint32_t(layer) ^ 0x80000000u) << 32 | (uint32_t(order) ^ 0x80000000u);
        _entries.push_back({key, uint32_t(_entries.size()), item});
    }
    // Calls for each in its order, and is empty afterwards. It keeps its room: a steady picture allocates nothing.
    template <class Function> void Each(Function draw) {
        std::sort(_entries.begin(), _entries.end(),
                  [](const Entry& a, const Entry& b) { return a.key != b.key ? a.key < b.key : a.added < b.added; });
        for (auto& entry : _entries) draw(entry.item);
        _entries.clear();
    }

private:
    struct Entry {
        uint64_t key;
        uint32_t added;
        Item item;
    };
    std::vector<Entry> _entries;
};
}
