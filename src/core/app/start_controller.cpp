#include "start_controller.h"

#include "engine/game_loop.h"
#include "engine/ui/graphics.h"
#include "engine/ui/image.h"

namespace Orvane {
TRAIT(StartController)

namespace {
// Other threads draw the pictures that a branch shows, in the sizes that it will ask for.
void PreparePictures(const Node& branch) {
    if (!Graphics::Get().HasScreen()) return;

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

// The view of the start is drawn while the scene is made, and the scene while the player is signed in.
void StartController::OnStarted() {
    PreparePictures(GetNode());
    Node& scene = GameLoop::Get().LoadScene(GAME_SCENE);
    Graphics::Get().pictures.Finish();
    PreparePictures(scene);
}
}
