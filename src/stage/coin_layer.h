// The layer on which coins fly: a second world, seen as the field is, that lies above the HUD.
#pragma once
#include "engine/ui/canvas.h"

namespace Orvane {

class CoinLayer : public World {
public:
    static Ref<CoinLayer> Instance() { return _instance; }

    void DrawAll(Painter& painter) override;
    Affine View() const override;

protected:
    void OnCreated() override;

private:
    void OnFrame() override;

    static inline Ref<CoinLayer> _instance;
    FIELDS_OF(World)
};
}
