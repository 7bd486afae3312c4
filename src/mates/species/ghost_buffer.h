// The base of the mates that give the hero a timed buff. A sign on each of the two shows that it holds.
#pragma once
#include "mates/ghost_entity.h"

namespace Orvane {

class GhostBuffer : public GhostEntity {
public:
    Ref<Node> _goFx;
    FIELDS_OF(GhostEntity, _goFx)

protected:
    virtual Buff GetBuff() const = 0;
    virtual Ref<Node> HeroSign() const = 0;

    void OnRefresh() override;
    void OnAction() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void ShowSigns(bool shown);
};
}
