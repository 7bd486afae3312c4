// The widget that it joins turns see-through while it would hide the hero or his words. It takes touches all the same.
//
//   <SideKey><GiveWay/></SideKey>
#include "battle/dialog_box.h"
#include "battle/role_entity.h"
#include "engine/drawing/painter.h"
#include "engine/scene/prefab.h"
#include "engine/ui/canvas.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
constexpr Vec2 Chest{0, 1.2f};             // world units above the hero's feet
constexpr float Near = .3f, Clear = 1.1f;  // world units from there: it is at its faintest, and whole again
constexpr float WordsHaste = 5;            // they only want to be uncovered: it is whole again that much sooner

float Gap(const Rect& one, const Rect& other) {
    Vec2 way{std::max(one.x - other.Right(), other.x - one.Right()),
             std::max(one.y - other.Top(), other.y - one.Top())};
    return Vec2{std::max(way.x, 0.f), std::max(way.y, 0.f)}.Length();
}

class GiveWay : public Component {
    void OnDraw(Painter& painter) override {
        constexpr float faintest = .35f;
        RoleEntity* hero = ORVGame::Hero();
        if (!hero || !hero->IsActive()) return;

        const Camera& camera = ORVGame::Instance()->_mainCamera->camera;
        auto gapTo = [&](Vec2 centre, Vec2 size) {
            Rect seen = Rect::Around(camera.ToCanvas(centre), size * camera.Scale());
            return Gap(seen, AreaOnScreen(GetNode())) / camera.Scale();
        };
        float gap = gapTo(hero->GetPosition() + Chest, {});
        if (const DialogBox* words = hero->Words())
            gap = std::min(gap, Near + WordsHaste * gapTo(words->Centre(), words->Size()));
        painter.now.alpha *= std::lerp(faintest, 1.f, std::clamp((gap - Near) / (Clear - Near), 0.f, 1.f));
    }

    FIELDS()
};

TRAIT(GiveWay)
}
}
