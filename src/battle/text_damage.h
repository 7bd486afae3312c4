// A damage number: leaps from whoever was hit, and fades.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/sprite.h"
#include "engine/ui/text.h"

namespace Orvane {

class TextDamage : public Component {
public:
    static constexpr Color Hurt{1, 0, 0, 1};  // what the hero's side takes; such a number sinks instead
    static constexpr int UsualSize = 55;

    struct Look {
        Color color = White;
        bool isCritical = false;
        bool isWound = false;  // the hero's own, which no colour of a blow may hide
        int fontSize = UsualSize;
        int direction = 0;  // to the left -1, to the right 1, either way 0
        std::string text;   // in place of the number
    };
    static void CreateTextDamage(int64_t amount, Vec2 position, const Look& look);

private:
    void ActDamage(int64_t amount, const Look& look);
    Tween Leap(int direction);
    Tween Sink();

    Color txtColor = White;       // for a look without a colour
    Color criticalColor = White;  // of a critical hit that would be white
    Color darkOutline, lightOutline, woundOutline;
    Ref<Node> _root;
    Ref<Text> _txtMesh;
    Ref<Sprite> sprCritical;
    FIELDS(txtColor, criticalColor, darkOutline, lightOutline, woundOutline, _root, _txtMesh, sprCritical)
};
}
