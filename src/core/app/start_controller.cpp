#include "start_controller.h"

#include "engine/game_loop.h"
#include "engine/ui/graphics.h"
#include "engine/ui/image.h"

namespace Orvane {
TRAIT(StartController)

// While other threads draw the view of the start, the scene is made.
void StartController::OnStarted() {
    std::vector<Image*> images;
    GetNode().CollectBelow(images);
    std::vector<PictureWish> wishes;
    for (Image* image : images)
        if (!image->picture.empty()) wishes.push_back({image->picture, image->GetNode().Area().w});
    auto& graphics = Graphics::Get();
    if (graphics.HasScreen()) graphics.pictures.Prepare(wishes);
    GameLoop::Get().LoadScene(GAME_SCENE);
    graphics.pictures.Finish();
}
}
