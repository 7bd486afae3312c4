#include "fx_technique_use.h"

#include "looks.h"
#include "orv_sound.h"

namespace Orvane {
COMPONENT(FXTechniqueUse)

void FXTechniqueUse::Init(int type) {
    ShowOnly(_goFx, type);
    GetNode().SetActive(true);
    ORVSound::PlaySound("yinxiao_qianhuangse");
}
}
