// A speech bubble that follows a unit, and goes back to its pool after so many seconds.
// Whoever takes it from the pool switches it on before Show.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/sprite.h"
#include "engine/ui/text.h"

namespace Orvane {

int LandOfTheMoment();  // what somebody says in one is out of place in the next

class DialogBox : public Component {
public:
    // `words` are made anew when the language changes.
    void Show(std::function<std::string()> words, float duration, float scale);
    void Hide();
    Vec2 Centre() const;  // of the bubble, in the world
    Vec2 Size() const { return spriteRenderer->size * GetNode().Scale().x; }

    Ref<Node> follower;
    Vec2 transformModifier{0, .5f};  // from the follower
    std::function<void()> OnClose;   // when its time is up; set after Show

protected:
    void OnCreated() override;

private:
    void OnLateFrame() override { Follow(); }
    void Follow();
    void KeepInView();
    void FitToText();
    Routine Watch(float duration);

    Tween _sequence;

    bool waitsForReader = true;  // its time runs only while the player can read it
    std::string phrase;          // the text that all that is said in it is put into
    Vec2 padding{.15f, .15f};
    Ref<Text> textMesh;
    Ref<Sprite> spriteRenderer;  // stands on its lower edge, so that a long text grows away from the speaker
    FIELDS(waitsForReader, phrase, padding, textMesh, spriteRenderer)
};
}
