// A puppet in the world or on a screen, its feet on the node's pivot. All that a Puppet can do, it can:
//
//   <PuppetView name="_skeleton" puppet="EntityEnemy1" skins="Skin2"/>
//   <PuppetView name="_preview" puppet="Hero1" greeting="Attack" scale="1.5"/>
//
//   Hear(_skeleton->onEvent, [this](std::string_view event) { if (event == "Attack_Hit") Attack(); });
//   _skeleton->Play("Move");
#pragma once
#include "engine/drawing/puppet.h"
#include "view.h"

namespace Orvane::inline Engine {

class PuppetView : public View, public Puppet {
public:
    std::string puppet;  // its name in assets/puppets
    std::vector<std::string> skins;
    std::string greeting;  // what it does once whenever it is shown
    FIELDS(puppet, skins, greeting, speed, color, grey, mirrored)

    // Another figure in the same clothes and colours. It stands idle.
    void SetPuppet(const std::string& name);

protected:
    void OnMade() override;
    void OnEnabled() override;
    void OnFrame() override { Advance(Delta()); }
    void OnDraw(Painter& painter) override;
};
}
