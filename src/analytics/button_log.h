// Button statistics: how often which button was pressed, sent as one event every two minutes. Features count what is
// done; a button with a GameEventButton counts itself.
#pragma once
#include <string>
#include <vector>

#include "engine/base/fields.h"
#include "engine/scene/component.h"

namespace Orvane {

struct ButtonInteractionData {
    struct Detail {
        std::string BUTTON_DESC, CATEGORY, SUB_CATEGORY;
        int COUNT = 1;
        std::string Key() const { return BUTTON_DESC + "." + CATEGORY + "." + SUB_CATEGORY; }
        FIELDS(BUTTON_DESC, CATEGORY, SUB_CATEGORY, COUNT)
    };
    std::vector<Detail> datas;  // in the order of their first press

    void Add(Detail detail);
    FIELDS(datas)
};

namespace GameEventDataContainer {
void LogButtonInteractionDetail(const std::string& BUTTON_DESC, const std::string& CATEGORY,
                                const std::string& SUB_CATEGORY);
}

class GameEventButton : public Component {
public:
    std::string buttonDesc, category, subCategory;
    FIELDS(buttonDesc, category, subCategory)

private:
    void OnStarted() override;
    void OnClickButton() const;
};
}
