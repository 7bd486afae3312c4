// The frame of a cell in its grade's colour, and the grade's letter.
#pragma once
#include "engine/ui/image.h"

namespace Orvane {

class SlotGradedItem : public Component {
public:
    void SetGrade(int grade);
    void SetEmpty(const std::string& background);

    int Grade = 0;  // 0 while it is empty

private:
    Ref<Image> gradeBackground, gradeAlfabatIcon;
    FIELDS(gradeBackground, gradeAlfabatIcon)
};
}
