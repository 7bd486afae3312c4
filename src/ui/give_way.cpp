// The widget that it joins turns see-through while it would hide the hero or his words. It takes touches all the same.
//
//   <SideKey><GiveWay/></SideKey>
//   <Panel><GiveWay onWords="0.08"/></Panel>     fainter there, as its own text would run into them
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
constexpr float ClearOfWords = .16f;       // they only want to be uncovered
constexpr float Faintest = .35f;

float Gap(const Rect& one, const Rect& other) {
    Vec2 way{std::max(one.x - other.Right(), other.x - one.Right()),
             std::max(one.y - other.Top(), other.y - one.Top())};
    return Vec2{std::max(way.x, 0.f), std::max(way.y, 0.f)}.Length();
}

float Fade(float faintest, float wayOut) { return std::lerp(faintest, 1.f, std::clamp(wayOut, 0.f, 1.f)); }

class GiveWay : public Component {
    void OnDraw(Painter& painter) override {
        RoleEntity* hero = ORVGame::Hero();
        if (!hero || !hero->IsActive()) return;

        const Camera& camera = ORVGame::Instance()->_mainCamera->camera;
        auto gapTo = [&](Vec2 centre, Vec2 size) {
            Rect seen = Rect::Around(camera.ToCanvas(centre), size * camera.Scale());
            return Gap(seen, AreaOnScreen(GetNode())) / camera.Scale();
        };
        float alpha = Fade(Faintest, (gapTo(hero->GetPosition() + Chest, {}) - Near) / (Clear - Near));
        if (const DialogBox* words = hero->Words())
            alpha = std::min(alpha, Fade(onWords, gapTo(words->Centre(), words->Size()) / ClearOfWords));
        painter.now.alpha *= alpha;
    }

    float onWords = Faintest;
    FIELDS(onWords)
};

TRAIT(GiveWay)
}
}
