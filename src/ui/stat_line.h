// Draws a separator line between every two rows that are shown of the column that it joins.
//
//   <Column><StatLine separator="Separator"/> rows </Column>
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class StatLine : public Component {
public:
    void UpdateGird();  // after rows were switched on or off

protected:
    void OnStarted() override { UpdateGird(); }

private:
    std::string separator;  // address of its prefab, which is tagged "Line"
    FIELDS(separator)
};
}
