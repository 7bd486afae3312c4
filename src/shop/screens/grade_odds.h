// One line of a table of odds: a grade, and the chance to draw it.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class GradeOdds : public Component {
public:
    static const char* Letter(int grade);

    void Show(int grade, const std::string& nameKey, const std::string& chance);  // the name has the letter in {0}

private:
    Ref<Image> _imgGrade, _imgLetter;
    Ref<Text> _txtName, _txtPer;
    FIELDS(_imgGrade, _imgLetter, _txtName, _txtPer)
};
}
