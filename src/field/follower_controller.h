// The camera follow: keeps the battle's camera on the hero, and leans it slowly towards the living enemies, but never
// so far that he fights under the keys and bars of the HUD. It stands in the World whose camera it moves.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/canvas.h"

namespace Orvane {

class Entity;

class FollowerController : public Component {
public:
    static Ref<FollowerController> Instance() { return _instance; }

    Optional<Node> playerObject;      // whom it follows
    float cameraSize = 12;            // half the height that the camera sees at first, world units
    float cameraTrackingSpeed = .2f;  // share of the remaining way that a frame covers
    Vec2 aim;                         // from his feet to what lies in the middle of the picture, world units
    bool _notArea = false;            // it only follows: no lean, no rise in a rush, no holding
    FIELDS(playerObject, cameraSize, cameraTrackingSpeed, aim, _notArea)

    std::vector<Ref<Node>> offsetCorrecterList;  // the living enemies, which enter and remove themselves
    bool forceCorrectMode = false;               // the camera is held at `forceCorrectOffSet`
    Vec2 forceCorrectOffSet;

    void Init();  // begins to follow, if there is somebody to follow
    void SetUpdate(bool update) { _update = update; }
    void ForceMove(Vec2 feet) { GetCamera().position = feet + aim; }
    void FaceEnemies();                // leans towards them quickly, for a boss that must not land outside the picture
    void ShowToo(const Entity& boss);  // who is about to land: the view widens until it will hold all of him
    void ShowNoMore() { WidenTo(1); }
    float UsualSize() const { return GetCamera().size / _widened; }  // what it goes back to
    void SetUsualSize(float size) { GetCamera().size = size * _widened; }
    Vec2 CorrectedCenter() const;  // of the enemies; the origin without any
    Camera& GetCamera() const { return _world->camera; }

protected:
    void OnCreated() override;
    void OnStarted() override { Init(); }
    void OnLateFrame() override;

private:
    void Lean(Vec2 hero, Vec2 tracked);
    void KeepFightInView(Vec2 hero);
    Vec2 LeanThatShows(const Entity* unit, Vec2 lean) const;
    void WidenTo(float factor);

    static inline Ref<FollowerController> _instance;
    Ref<World> _world;
    Vec2 corrector;  // drifts between the camera and the enemies
    Vec2 offSet;     // of the camera's target from the hero
    bool _update = false;

    float _widened = 1;  // factor of the camera's size
    Tween _widening;
};

namespace Utils {
// What the window shows of the HUD's canvas, and beside it.
const Rect& WindowOnCanvas();

// Whether it lies in the part of the world that the window shows.
bool CheckObjectIsInCamera(const Node& object);
}
}
