// The picture of a costume, on the plate of its grade.
#pragma once
#include "engine/ui/image.h"

namespace Orvane {

struct SkinSpecData;

class IconCostume : public Component {
public:
    void Init(const SkinSpecData& spec);

private:
    Ref<Image> _imgIcon, _imgBgGrade, _imgGradeAlafabat;
    Optional<Image> _imgLight;
    FIELDS(_imgIcon, _imgBgGrade, _imgGradeAlafabat, _imgLight)
};
}
