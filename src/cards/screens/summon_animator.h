// The fan of cards on the summon page. It sways while it waits; at a summon it gathers, trembles, and bursts open.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/image.h"

namespace Orvane {

class SummonAnimator : public Component {
public:
    static constexpr float OpenSeconds = 1.5f;

    void ShowPack(int packId);  // deals a new fan
    void Open(int packId);      // the finer the pack, the more it sparkles

protected:
    void OnFrame() override;

private:
    void Deal();
    float SideOf(size_t card) const;  // 0 for the middle one, -1 for the next to the left

    Tween _moving;

    Ref<Node> _fan, _rays;
    std::vector<Ref<Image>> _cards;
    std::vector<Ref<EffectView>> fxSummons;
    FIELDS(_fan, _rays, _cards, fxSummons)
};
}
