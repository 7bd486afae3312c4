// Drives the running program as a person would: finds what is shown, and works it with touches and keys.
// What a person could not do throws std::runtime_error, which says why. It needs no test framework.
//
//   Click("DialogTask/_claim");
//   Find<Text>("DialogTask/_cells[2]/_count")
//
// A path names nodes from the outside in, and may leave out any in between. A node goes by each name that its prefab
// gives it, or without one by its class. "_cells[2]" is the node of just that name, or else the third "_cells" shown.
#pragma once
#include <filesystem>
#include <functional>

#include "engine/drawing/screen.h"
#include "engine/scene/node.h"
#include "engine/ui/user_interface.h"

namespace Orvane {

class GameDriver {
public:
    // Shown is what is switched on, lies on a canvas that is drawn, and is not faded out. It may still be covered.
    static std::vector<Node*> FindAll(std::string_view path);  // in the order of the tree
    static bool IsShown(std::string_view path) { return !FindAll(path).empty(); }
    static Node& Find(std::string_view path) { return TheOnly(FindAll(path), path); }
    template <class T> static T& Find(std::string_view path) {
        std::vector<Node*> found = FindAll(path);
        std::erase_if(found, [](Node* node) { return !node->Find<T>(); });
        Node& only = TheOnly(found, TypeName<T>() + " " + std::string(path));
        return *only.Find<T>();
    }
    static std::string TextAt(std::string_view path);

    // A finger goes down in the middle of the node, which nothing may cover, as soon as a press there counts.
    static void Click(std::string_view path) { Click(Find(path)); }
    static void Click(const Node& node);
    static void ClickAt(Vec2 place);  // canvas units of the screen, whatever lies there
    static void Hold(std::string_view path, double seconds);
    static void Drag(std::string_view path, Vec2 way, double seconds = .3);  // lets go while it moves: a list rolls on
    static std::string WhyUnreachable(const Node& node);                     // empty: a finger gets there

    static void Press(Key key, double seconds = 0);  // held so long, and at least for a frame
    static void Write(const std::string& text);      // into the input that is selected

    static void PlayFor(double seconds);
    [[nodiscard]] static bool PlayUntil(const std::function<bool()>& holds, double seconds = 60);

    // What the player sees now, also saved as a PNG file. The program must have a screen.
    static Snapshot Picture(const std::filesystem::path& file);

private:
    static Node& TheOnly(const std::vector<Node*>& found, std::string_view wanted);
    static Vec2 Reach(const Node& node);
};
}
