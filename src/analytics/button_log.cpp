/*
 * Counts button presses in the list held by GameEventManager, which sends and empties it. A
 * GameEventButton hooks itself to its Button at the start and passes its three texts on with each
 * click.
 */
#include "button_log.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "engine/ui/button.h"
#include "game_event_manager.h"

namespace Orvane {
TRAIT(GameEventButton)

void ButtonInteractionData::Add(Detail detail) {
    // Presses are the same when all three texts match. A new entry starts with COUNT 1, so a third
    // press makes it 3.
    auto known = std::ranges::find(datas, detail.Key(), &Detail::Key);
    if (known == datas.end())
        datas.push_back(std::move(detail));
    else
        ++known->COUNT;
}

void GameEventDataContainer::LogButtonInteractionDetail(const std::string& BUTTON_DESC, const std::string& CATEGORY,
                                                        const std::string& SUB_CATEGORY) {
    if (auto events = GameEventManager::Instance())
        events->buttonInteractionData.Add({BUTTON_DESC, CATEGORY, SUB_CATEGORY});
}

void GameEventButton::OnStarted() {
    if (buttonDesc.empty()) return;
    if (auto* button = Find<Button>())
        button->OnClick([this] { OnClickButton(); });
    else
        LogError("button component not exist :: {}", buttonDesc);
}

void GameEventButton::OnClickButton() const {
    // eventEnabled is asked only here; direct calls to LogButtonInteractionDetail are counted
    // regardless.
    if (auto events = GameEventManager::Instance(); events && events->eventEnabled)
        GameEventDataContainer::LogButtonInteractionDetail(buttonDesc, category, subCategory);
}
}
