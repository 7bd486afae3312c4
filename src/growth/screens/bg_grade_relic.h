// The badge of a grade of relics: its letter on a plate, in a light of its colour.
#pragma once
#include "engine/ui/image.h"

namespace Orvane {

class BGGradeRelic : public Component {
public:
    void SetGrade(int grade);

private:
    Ref<Image> _imageGrade, _imageBg, _light;
    FIELDS(_imageGrade, _imageBg, _light)
};
}
