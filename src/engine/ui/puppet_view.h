// A puppet in the world or on a screen. There it stands on the lower edge of its box. All that a Puppet can do, it can:
//
//   <PuppetView name="_skeleton" puppet="EntityEnemy1" skins="Skin2" entrance="Spawn"/>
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
    // Whenever it is shown: what it does once before it stands idle, and what plays over all it does.
    std::string greeting, entrance;
    FIELDS(puppet, skins, greeting, entrance, speed, color, grey, mirrored, detail)

    // Another figure in the same clothes and colours. It stands idle.
    void SetPuppet(const std::string& name);

protected:
    void OnMade() override;
    void OnEnabled() override;
    void OnFrame() override { Advance(Delta()); }
    void OnDraw(Painter& painter) override;
};
}
