// The HUD's flying icons: what flies where.
#include "battle/orv_pool.h"
#include "core/angles.h"
#include "dialog_manager.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "engine/ui/canvas.h"
#include "events/screens/dialog_season_spring.h"
#include "flying_icon.h"
#include "game_resource_controller.h"
#include "game_ui_controller.h"
#include "stage/game_controller.h"
#include "ui_element_currency.h"

namespace Orvane {
namespace {
constexpr float SecondsBetweenIcons = .048f;
constexpr float Spread = 4 * UnitsPerWorldUnit;
constexpr float SmallGlow = .4f;

struct Route {
    std::string_view key;
    Optional<Node> GameController::* target;
    void (GameController::*pulse)();
    const char* pool;
    std::optional<CurrencyType> currency;  // none: the picture is that of a piece of equipment
    float glowScale = 1;
};

const Route routes[] = {
    {"gold", &GameController::_tsGoldDropPos, &GameController::GoldIconScaleTween, "FXGet", CurrencyType::GOLD},
    {"gem", &GameController::_tsGemDropPos, &GameController::GemIconScaleTween, "FXGet", CurrencyType::GEM},
    {"gem_chest", &GameController::_tsSeasonPassDropPos, &GameController::SeasonPassIconScaleTween, "FXGet2",
     CurrencyType::GEM},
    {"ability_point", &GameController::_tsAbilityStoneDropPos, &GameController::BottomRoleIconScaleTween, "FXGet",
     CurrencyType::ABILITY_STONE, SmallGlow},
    {"equipment", &GameController::_tsAbilityStoneDropPos, &GameController::BottomRoleIconScaleTween, "FXGet", {}},
};

// Null while it has no place on the HUD.
const Route* RouteOf(std::string_view key) {
    const Route* route = std::ranges::find(routes, key, &Route::key);
    auto controls = GameController::Instance();
    return route != std::end(routes) && controls && *controls.*route->target ? route : nullptr;
}

Node& TargetOf(const Route& route) { return *(*GameController::Instance().*route.target); }

UIElementCurrency* CounterOf(std::string_view key) {
    const Route* route = RouteOf(key);
    return route ? TargetOf(*route).FindAbove<UIElementCurrency>() : nullptr;
}

DialogModel* TopDialog() { return DialogManager::Instance()->LastOpened(); }

// Its counter is not on the HUD, but in the season's dialog.
void StartDiceFlight(Vec2 from) {
    Ref<DialogSeasonSpring> dialog =
        DialogManager::Instance()->GetDialog<DialogSeasonSpring>(DialogType::DialogSeasonSpring);
    if (!dialog || !dialog->IsOpened()) return;

    auto arrive = [dialog] { dialog->DoubleDiceFlyComplete(); };
    if (FlyingIcon* icon = GameUIController::CreateGetFX(from, PlaceOnScreen(dialog->DiceIcon()), arrive, "FXGetDice"))
        icon->SetLook(GameResourceController::_diceSprite, /*glowScale=*/1);
}

// Covered: a dialog has come before it could start, so it lands at once.
void StartFlight(std::string_view key, Vec2 from, uint64_t load, bool isCovered) {
    if (key == "dice") return StartDiceFlight(from);

    const Route* route = RouteOf(key);
    if (!route) return;

    auto arrive = [route, load] {
        (*GameController::Instance().*route->pulse)();
        if (auto* counter = CounterOf(route->key)) counter->Land(load);
    };
    if (isCovered) return arrive();

    FlyingIcon* icon = GameUIController::CreateGetFX(from, PlaceOnScreen(TargetOf(*route)), arrive, route->pool);
    if (!icon) return;

    icon->SetLook(route->currency ? GameResourceController::GetCurrencyIcon(*route->currency)
                                  : GameResourceController::GetSprite(fmt::format("qingshang_{}", load)),
                  route->glowScale);
}
}

void GameUIController::SpawnFXGet(const std::string& key, int count, const Node& from, uint64_t load) {
    if (!Instance()) return;
    UIElementCurrency* counter = CounterOf(key);
    if (counter) counter->Await(load);

    // The place is taken now: what the icons come from may close before the last has left.
    for (int i = 0; i < count; ++i) {
        uint64_t share = counter ? load / uint64_t(count - i) : load;
        auto start = [key, share, place = PlaceOnScreen(from), top = Ref<DialogModel>(TopDialog())] {
            StartFlight(key, place, share, /*isCovered=*/TopDialog() && TopDialog() != top.Get());
            ORVSound::PlaySingleSound("yinxiao_ETC_dedao_gui");
        };
        After(float(i) * SecondsBetweenIcons, start).Real();
        if (counter) load -= share;
    }
}

FlyingIcon* GameUIController::CreateGetFX(Vec2 from, Vec2 to, std::function<void()> tweenCompleteCallback,
                                          const std::string& pool) {
    FlyingIcon* icon = PopIcon(pool, from);
    if (!icon) return nullptr;

    Random& random = GameLoop::Get().random;
    Vec2 direction = Utils::Rotate2D((to - from).Normalized(), random.Range(-90.f, 90.f));  // radians: any way at all
    icon->Fly({.turn = from + direction * random.Range(-Spread, Spread),
               .to = to,
               .swingSeconds = random.Range(.35f, .45f),
               .onArrival = std::move(tweenCompleteCallback)});
    return icon;
}

void GameUIController::CreateAbilityGetFX(Vec2 viewportPosition) {
    auto controls = GameController::Instance();
    if (!controls || !controls->_tsAbilityStoneDropPos) return;

    Vec2 from = (viewportPosition - Vec2{.5f, .5f}) * Screen::Canvas.Size();
    FlyingIcon* icon = PopIcon("Drop", from);
    if (!icon) return;

    Random& random = GameLoop::Get().random;
    Vec2 to = PlaceOnScreen(*controls->_tsAbilityStoneDropPos);
    icon->Fly({.turn = {to.x + random.Range(-Spread, Spread), from.y + random.Range(1.f, 3.f) * UnitsPerWorldUnit},
               .to = to,
               .swingSeconds = random.Range(.5f, .6f),
               .onArrival = [controls] { controls->BottomRoleIconScaleTween(); }});
}

FlyingIcon* GameUIController::PopIcon(const std::string& pool, Vec2 at) {
    if (!Instance()) return nullptr;

    auto* icon = ORVObjectPool::Instance()->PopComponentFromPool<FlyingIcon>(pool, Instance()->FXRoot.Get());
    if (icon) PutAt(icon->GetNode(), at);
    return icon;
}
}
