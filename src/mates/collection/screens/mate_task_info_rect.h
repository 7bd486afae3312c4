// The overview of expedition levels: from which best stage each holds, and how likely it makes each grade.
#pragma once
#include "engine/ui/gauge.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/text.h"
#include "mates/collection/mate_task_system.h"

namespace Orvane {

// The column of one level.
class MateTaskInfoRectUIElement : public Component {
public:
    void SetData(const MateTaskSystem::MateTaskTable& table);

private:
    Ref<Text> levelText, bestStageText;
    std::vector<Ref<Text>> probabilityTexts;
    Ref<Node> blocker, hightlight;
    FIELDS(levelText, bestStageText, probabilityTexts, blocker, hightlight)
};

class MateTaskInfoRect : public Component {
public:
    void Open();
    void Close() { GetNode().SetActive(false); }

protected:
    void OnCreated() override;

private:
    void ShowArrow();

    std::vector<Ref<MateTaskInfoRectUIElement>> uIElements;
    Ref<Gauge> gaugeCurrent;
    Ref<ScrollView> scrollRect;
    Ref<Node> rightArrow;
    FIELDS(uIElements, gaugeCurrent, scrollRect, rightArrow)
};
}
