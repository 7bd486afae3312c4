// A column that draws a separator line between every two of its rows that are shown.
//
//   <StatLine name="_stats"> rows </StatLine>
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
