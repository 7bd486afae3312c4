// The node that it joins turns see-through while it would hide the hero. It takes touches all the same.
//
//   <SideKey><GiveWay/></SideKey>
//   <UnitParts><GiveWay figure="3.6 4"/></UnitParts>
#include "battle/role_entity.h"
#include "engine/drawing/painter.h"
#include "engine/scene/prefab.h"
#include "engine/ui/canvas.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
constexpr Vec2 Chest{0, 1.2f};             // world units above the hero's feet
constexpr float Near = .3f, Clear = 1.1f;  // world units from there: it is at its faintest, and whole again

float Gap(Vec2 point, const Rect& area) {
    Vec2 nearest{std::clamp(point.x, area.x, area.Right()), std::clamp(point.y, area.y, area.Top())};
    return (point - nearest).Length();
}

class GiveWay : public Component {
    void OnDraw(Painter& painter) override {
        RoleEntity* hero = ORVGame::Hero();
        if (!hero || !hero->IsActive()) return;

        float gap = figure == Vec2() ? GapToWidget(hero->GetPosition()) : GapToUnit(hero->GetPosition());
        painter.now.alpha *= std::lerp(faintest, 1.f, std::clamp((gap - Near) / (Clear - Near), 0.f, 1.f));
    }

    float GapToWidget(Vec2 feet) const {
        const Camera& camera = ORVGame::Instance()->_mainCamera->camera;
        return Gap(camera.ToCanvas(feet + Chest), AreaOnScreen(GetNode())) / camera.Scale();
    }

    // A unit that stands level with the hero or behind him hides nothing of him.
    float GapToUnit(Vec2 feet) const {
        Vec2 ownFeet = GetNode().WorldPosition();
        Rect body = Rect::Around(ownFeet + Vec2{0, figure.y / 2}, figure);
        return std::max(Gap(feet + Chest, body), Clear - (feet.y - ownFeet.y));
    }

    Vec2 figure;  // width and height of a unit, world units; none for a widget
    float faintest = .35f;
    FIELDS(figure, faintest)
};

TRAIT(GiveWay)
}
}
