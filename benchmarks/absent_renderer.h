// While one of these lives, the graphics library draws nothing: what a frame takes then is the game's own work.
#pragma once

namespace Orvane {

struct AbsentRenderer {
    AbsentRenderer();
    ~AbsentRenderer();
};
}
