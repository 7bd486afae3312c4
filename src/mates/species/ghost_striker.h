// The base of the mates that keep an aura on the hero and strike all who stand around him.
#pragma once
#include "mates/ghost_entity.h"

namespace Orvane {

class GhostStriker : public GhostEntity {
protected:
    struct Look {
        Ref<Node> RoleEntity::* aura;
        const char* wave;  // the effect of a strike
        Color fontColor;
    };
    virtual Look GetLook() const = 0;

    void OnRefresh() override;
    void OnAction() override;
    void OnDisabled() override;
};
}
