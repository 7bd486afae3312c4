/*
 * Sets out one column per expedition level and marks the player's own among them. Opening makes
 * and fills the columns before the panel shows; after that, scrolling makes this code update only
 * the arrow.
 */
#include "mate_task_info_rect.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(MateTaskInfoRectUIElement)
COMPONENT(MateTaskInfoRect)

void MateTaskInfoRectUIElement::SetData(const MateTaskSystem::MateTaskTable& table) {
    constexpr uint32_t gradeIconColors[] = {0xdac2bf, 0x5cb560, 0x5f8af8, 0xd052e0, 0xddad39};
    int reached = PlayerDataController::Instance()->GetMateTaskLevel();

    levelText->Set(Utils::GetThousandCommaText(table.level));
    bestStageText->Set(Utils::GetThousandCommaText(table.stage));
    blocker->SetActive(table.level < reached);
    hightlight->SetActive(table.level == reached);

    for (size_t grade = 0; grade < probabilityTexts.size(); ++grade) {
        probabilityTexts[grade]->Set(StringUtils::GetPrettyPercentString(table.gradeProbPers[grade]));
        // Only the player's own level shows the colours of the grades: at level 3 the texts of
        // column 2 all take the first colour. No column may have more texts than there are
        // colours.
        probabilityTexts[grade]->SetColor(Color::Hex(gradeIconColors[table.level == reached ? grade : 0]));
    }
}

void MateTaskInfoRect::OnCreated() {
    Hear(scrollRect->onScroll, [this] { ShowArrow(); });
}

void MateTaskInfoRect::Open() {
    auto tables = MateTaskSystem::TaskTables();
    while (uIElements.size() < tables.size()) uIElements.push_back(Prefabs::Get().Copy(*uIElements.front()));
    for (size_t i = 0; i < tables.size(); ++i) uIElements[i]->SetData(tables[i]);

    GetNode().SetActive(true);
    gaugeCurrent->SetValue(MateTaskSystem::LevelProgress());
    ShowArrow();
}

void MateTaskInfoRect::ShowArrow() {
    // The arrow needs something to scroll to, and goes once the position passes 0.75.
    constexpr float nearlyAllSeen = .75f;
    rightArrow->SetActive(scrollRect->MaxOffset() > 0 && scrollRect->Position() <= nearlyAllSeen);
}
}
