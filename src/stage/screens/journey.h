// What is seen between two stages of one land: the hero runs on along a strip of its ground, under its own sky, while
// the field is rebuilt behind the cover. It lies in the cover, in place of the night, and goes with it.
#pragma once
#include "engine/ui/group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "field/background.h"
#include "field/island.h"

namespace Orvane {

class Journey : public Component {
public:
    void Begin(uint64_t from, uint64_t to);  // stages. The cover begins to come
    void End();                              // night falls, if there is a cover at all

private:
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnDraw(Painter& painter) override;

    Image& Veil() const { return *GetNode().FindAbove<Image>(); }
    void TurnNumber(uint64_t to);
    void See(float share);
    void DrawAll(Painter& painter);
    void FollowHero(float seconds);
    Affine View() const;
    static void ClipToSeen(Painter& painter);
    void DrawHaze(Painter& painter, float density) const;
    void DrawDistance(Painter& painter, const Background& land) const;
    void DrawFar(Painter& painter, const Background& land, float lift) const;
    void DrawStrip(Painter& painter, Node& strip);
    void DrawParty(Painter& painter) const;
    void DrawWeather(Painter& painter, const Background& land) const;

    float walk = 0, rush = 0;  // world units a second: while the field is seen too, and behind the full cover
    float length = 0;          // world units after which the strip begins anew
    Ref<Node> _night;
    Ref<Group> _sign;
    Ref<Text> _number;
    FIELDS(walk, rush, length, _night, _sign, _number)

    bool _isUnderWay = false;
    Ref<Island> _island;  // of the field
    float _share = 0;     // of it that is seen, and not the night
    Color _dark, _day;    // of the cover
    float _way = 0;       // of the hero along the strip
    Vec2 _feet;           // his, on the screen
    int _painting = 0;    // of the strip, see Painter::DrawStill
    Tween _turn, _dusk;
};
}
