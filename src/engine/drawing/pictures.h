// Pictures by address: the SVG files of the game, drawn at the size they have on screen.
//
// An address is the path of a file below one of the folders, without ".svg"; "group[name]" is the file group/name.
// Worker threads draw them, those that are named ahead before they are seen. What is not there yet is drawn coarsely
// when it is first asked for, or where a frame sees too many new ones, in one of the next. What exists at another size
// is shown in that size until a worker has the right one. When the pages are full, what has not been seen for the
// longest makes room.
#pragma once
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>
#include "pages.h"

namespace Orvane::inline Engine {

// White is the flash of a hit, Grey the disabled look.
enum class Look { Plain, White, Grey };

// One address. It stays valid as long as the Pictures it came from, so that components keep a pointer to it.
class Picture {
public:
    const std::string& Name() const { return _name; }
    Vec2 Size() const { return _size; }  // canvas units
    // Where it lies around the origin of its drawing: parts of a figure are drawn around their joints.
    Rect Area() const { return {_corner.x, _corner.y, _size.x, _size.y}; }
    bool IsMissing() const { return _missing; }

private:
    friend class Pictures;
    struct Copy {
        int width;  // pixels
        Look look;
        int lastUse;  // number of the frame
        Patch patch;  // none yet: a worker is at it
    };
    std::string Read(const std::string& svg);  // returns the line and what is wrong there, or nothing

    std::string _name;
    std::string _opening, _content;  // of the SVG: each size is written between the two
    Vec2 _size, _corner;
    bool _missing = false;
    std::vector<Copy> _copies;
    int _wished = 0, _wishedIn = 0;  // pixels that no copy has, and the frame that asked for them
};

// What a screen or a map will need: an address, and where it is not drawn in its own size, its width in canvas units.
struct PictureWish {
    std::string name;
    float width = 0;
    Look look = Look::Plain;
};

class Pictures {
public:
    // The first folder that has a file wins. `detail` is pixels per canvas unit, see Screen.
    Pictures(Pages& pages, std::vector<std::filesystem::path> folders, float detail);
    ~Pictures();
    Pictures(const Pictures&) = delete;

    // Never fails: a missing or broken file is logged once and drawn as a placeholder.
    Picture& Find(std::string_view name);
    // The picture as it is drawn `width` canvas units wide, 0: in its own size. Ask anew in each frame: it may be
    // coarse at first, or nothing yet.
    Patch At(Picture& picture, float width = 0, Look look = Look::Plain);
    // How often another size has been shown, or nothing, until the right one is there.
    int StandIns() const { return _standIns; }
    // Its pixels, at once and on no page: for the window's icon. None when it cannot be drawn.
    Surface Render(std::string_view name, int pixels) { return Draw(Find(name), pixels, Look::Plain); }

    void Prepare(const std::vector<PictureWish>& wishes);
    bool IsReady() const { return _underWay == 0; }  // everything prepared is on the pages
    void Finish();                                   // waits for it

    // Once a frame, before drawing: takes over what the workers have done.
    void Update(float detail);

    // For black screens: these must not be in the picture that is being drawn.
    void Release(const std::vector<std::string>& names);
    void Trim();  // all that has not been drawn since the last call

private:
    struct Job {
        Picture* picture;
        int width;
        Look look;
        Surface result;
    };
    void Load(Picture& picture);
    int Pixels(const Picture& picture, float width) const;
    static Picture::Copy* FindCopy(Picture& picture, int width, Look look);
    Patch DrawHere(Picture& picture, int width, Look look);
    void Order(Picture& picture, int width, Look look);
    Surface Draw(const Picture& picture, int width, Look look) const;
    void TakeOver(Job& job);
    void MakeRoom(const SDL_Surface& newcomer);
    void Forget(Picture& picture, auto isUnused);
    void Work();

    Pages& _pages;
    std::vector<std::filesystem::path> _folders;
    std::map<std::string, std::unique_ptr<Picture>, std::less<>> _pictures;
    float _detail;
    int _frame = 1, _lastTrim = 0;
    int _standIns = 0;
    int _underWay = 0;   // ordered and not yet taken over
    int _drawnHere = 0;  // in this frame, by the thread that asks: letters of SVG

    std::vector<std::thread> _workers;
    std::mutex _mutex;  // for what follows
    std::condition_variable _ordered, _done;
    std::deque<Job> _orders;
    std::vector<Job> _results;
    bool _ends = false;
};
}
