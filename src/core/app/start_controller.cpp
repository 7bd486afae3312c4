#include "start_controller.h"

#include "engine/game_loop.h"
#include "engine/ui/graphics.h"
#include "engine/ui/image.h"
#include "view_login.h"

namespace Orvane {
TRAIT(StartController)

namespace {
// Other threads draw the pictures that a branch shows, in the sizes that it will ask for.
void PreparePictures(const Node& branch) {
    std::vector<Image*> images;
    branch.CollectBelow(images);
    std::vector<PictureWish> wishes;
    for (Image* image : images) {
        if (image->picture.empty() || !image->IsActive()) continue;

        bool isStretched = image->slice.empty() && image->tile.x == 0;
        wishes.push_back({image->picture, isStretched ? image->GetNode().Area().w : image->tile.x});
    }
    Graphics::Get().pictures.Prepare(wishes);
}
}

// The window's size counts from here on. Before, the scene would have had hundreds of figures drawn, and the view of
// the start would come after them all.
void StartController::OnStarted() {
    Node& scene = GameLoop::Get().LoadScene(GAME_SCENE);
    if (!Graphics::Get().HasScreen()) return;

    Pictures& pictures = Graphics::Get().pictures;
    pictures.Update(Graphics::Get().GetScreen().Detail());
    PreparePictures(GetNode());
    life.Start([&, this] { return ShowView(scene); });
}

// It is sharp from its first picture, and the start does not wait for it.
Routine StartController::ShowView(Ref<Node> scene) {
    ViewLogin& view = *ViewLogin::Instance();
    view._all->alpha = 0;
    co_await Until([] { return Graphics::Get().pictures.IsReady(); });
    view._all->alpha = 1;
    PreparePictures(*scene);
}
}
