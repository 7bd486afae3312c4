// The picture of an expedition: its land and its grade, and on the road its mates, behind whom the land rolls by.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

struct MateTask;

class MateTaskScene : public Component {
public:
    void Show(MateTask& task);

protected:
    void OnFrame() override;

private:
    float speed = 35;  // of the ground, canvas units a second
    Ref<Image> _horizon, areaImage, gradeIcon;
    Ref<Text> gradeIconText;
    std::vector<Ref<Node>> mateImageRoots;
    std::vector<Ref<Image>> mateImages;
    FIELDS(speed, _horizon, areaImage, gradeIcon, gradeIconText, mateImageRoots, mateImages)
};
}
