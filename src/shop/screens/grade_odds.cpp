/*
 * Fills one line of an odds table with the pictures, name and chance of a grade, then switches the
 * line on.
 */
#include "grade_odds.h"

#include "core/texts.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(GradeOdds)

const char* GradeOdds::Letter(int grade) {
    // Grades count from 1, so index 0 is blank: 1 gives C and 6 gives SSS. Beyond that, at()
    // throws.
    static constexpr std::array letters{"", "C", "B", "A", "S", "SS", "SSS"};
    return letters.at(grade);
}

void GradeOdds::Show(int grade, const std::string& nameKey, const std::string& chance) {
    _imgGrade->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(grade));
    _imgLetter->SetPicture(GameResourceController::GetGradeAlfabatIcon(grade));
    _txtName->Set(ToLocalizedString(nameKey, Letter(grade)));
    _txtPer->Set(chance);
    GetNode().SetActive(true);
}
}
