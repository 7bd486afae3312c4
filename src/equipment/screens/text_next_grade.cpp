#include "text_next_grade.h"

namespace Orvane {
COMPONENT(TextNextGrade)

void TextNextGrade::SetColor(bool changed) { nextGradeStat->SetColor(changed ? Color::Hex(0xFFE346) : White); }
}
