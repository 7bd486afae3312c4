// The widget that it joins turns see-through while it would hide the hero. It takes touches all the same.
//
//   <SideKey><GiveWay/></SideKey>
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
        constexpr float faintest = .35f;
        RoleEntity* hero = ORVGame::Hero();
        if (!hero || !hero->IsActive()) return;

        const Camera& camera = ORVGame::Instance()->_mainCamera->camera;
        float gap = Gap(camera.ToCanvas(hero->GetPosition() + Chest), AreaOnScreen(GetNode())) / camera.Scale();
        painter.now.alpha *= std::lerp(faintest, 1.f, std::clamp((gap - Near) / (Clear - Near), 0.f, 1.f));
    }

    FIELDS()
};

TRAIT(GiveWay)
}
}
