#include "fx_technique_use.h"

#include "orv_sound.h"

namespace Orvane {
COMPONENT(FXTechniqueUse)

void FXTechniqueUse::Init(TechniqueType type) {
    _goFx->SetEffect(FindPickUpKind(type).flash);
    GetNode().SetActive(true);
    ORVSound::PlaySound("yinxiao_qianhuangse");
}
}
