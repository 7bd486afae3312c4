// Pictures by address: the SVG files of the game, drawn at the size they have on screen.
//
// An address is the path of a file below one of the folders, without ".svg"; "group[name]" is the file group/name.
// What is named ahead is drawn by worker threads. What is not is drawn when it is first asked for, and what exists at
// another size is shown in that size until a worker has the right one.
#pragma once
#include <array>
#include <atomic>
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
    bool IsMissing() const { return _svg.empty(); }

private:
    friend class Pictures;
    struct Copy {
        int width;  // pixels
        Look look;
        Patch patch;      // none yet: a worker is at it
        int lastUse = 0;  // number of the frame
    };
    std::string _name, _svg;
    Vec2 _size{96, 96};
    std::vector<Copy> _copies;
};

// What a screen or a map will need: an address, and where it is not drawn in its own size, its width in canvas units.
struct PictureWish {
    std::string name;
    float width = 0;
    Look look = Look::Plain;
};

class Pictures {
public:
    // The first folder that has a file wins.
    Pictures(Pages& pages, std::vector<std::filesystem::path> folders);
    ~Pictures();
    Pictures(const Pictures&) = delete;

    // Never fails: a missing or broken file is logged once and drawn as a placeholder.
    Picture& Find(std::string_view name);
    // The picture as it is drawn `width` canvas units wide. Ask anew for each frame.
    const Patch& At(Picture& picture, float width, Look look = Look::Plain);

    void Prepare(const std::vector<PictureWish>& wishes);
    bool IsReady() const;  // nothing is with the workers
    void Finish();         // waits for them

    // Once a frame, before drawing: takes over what the workers have done. `detail` is pixels per canvas unit.
    void Update(float detail);
    // Lets go of all that has not been drawn since the last call. For black screens.
    void Trim();

private:
    struct Job {
        Picture* picture;
        int width;
        Look look;
        Surface result;
    };
    int Pixels(const Picture& picture, float width) const;
    void Order(Picture& picture, int width, Look look);
    void Work();
    void TakeOver(Job& job);

    Pages& _pages;
    std::vector<std::filesystem::path> _folders;
    std::map<std::string, std::unique_ptr<Picture>, std::less<>> _pictures;
    float _detail = 1;
    int _frame = 1, _lastTrim = 0;

    std::vector<std::thread> _workers;
    mutable std::mutex _mutex;
    std::condition_variable _ordered, _done;
    std::deque<Job> _orders;
    std::vector<Job> _results;
    int _underWay = 0;  // ordered and not yet taken over
    bool _ends = false;
};
}
