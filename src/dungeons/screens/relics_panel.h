// What the HUD has only in the relic dungeon: the time within which a floor counts, its buffs, and the way out.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"
#include "engine/ui/text.h"

namespace Orvane {

struct EnhanceDungeonData;

class RelicsPanel : public MonoSingleton<RelicsPanel> {
public:
    void Show(const EnhanceDungeonData& floor);
    void Hide() { _root->SetActive(false); }
    void ShowTime(float time, float maxTime);

    static void WriteBuffs(const EnhanceDungeonData& floor, const std::vector<Ref<Text>>& lines);

protected:
    void OnCreated() override;
    void OnLateFrame() override;  // so that the lock is right in a floor's first frame

private:
    Ref<Node> _root;
    Ref<Button> _exit;
    Ref<Gauge> sliderTime;
    Ref<Text> _txtTime;
    std::vector<Ref<Text>> _txtEnhanceBuff;
    Ref<Node> _goEnhanceLock;
    std::vector<Ref<Image>> _favouredWeapons;
    FIELDS(_root, _exit, sliderTime, _txtTime, _txtEnhanceBuff, _goEnhanceLock, _favouredWeapons)
};
}
