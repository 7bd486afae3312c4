/*
 * Dresses one lightning bolt when Init is called: glow if few bolts are out, then a shake and a
 * sound.
 */
#include "fx_thunder.h"

#include "abilities/cast_effects.h"
#include "effects/orv_sound.h"

namespace Orvane {
COMPONENT(FXThunder)

void FXThunder::Init() {
    constexpr int MostInFull = 11;
    const Pools& pools = Pools::Get();
    // The last bolt of a storm is not counted.
    if (_fx) _fx->SetActive(pools.CountOut(Plain) + pools.CountOut(Storm) <= MostInFull);

    Tremble(/*strength=*/.15f);
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_013");
}
}
