#include "coin_layer.h"

#include "orv_game.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(CoinLayer)

namespace {
const Camera& FieldCamera() { return ORVGame::Instance()->_mainCamera->camera; }
}

void CoinLayer::OnCreated() {
    World::OnCreated();
    _instance = this;
}

// The pages of the tabs lie below the bars, and no coin may cross a page.
void CoinLayer::OnFrame() {
    constexpr int belowPages = 15, aboveBars = 35;
    order = DialogManager::IsAnyOpened() ? belowPages : aboveBars;
}

void CoinLayer::DrawAll(Painter& painter) {
    camera = FieldCamera();
    World::DrawAll(painter);
}

Affine CoinLayer::View() const { return FieldCamera().Place(); }
}
