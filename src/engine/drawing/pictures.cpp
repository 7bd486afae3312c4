#include "pictures.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <pugixml.hpp>
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace Orvane::inline Engine {

constexpr size_t MostCopies = 6;       // sizes and looks of one picture side by side, before the oldest goes
constexpr unsigned MostWorkers = 4;    // each takes the memory of the picture that it draws
constexpr float UsualDetail = .5f;     // of the window that Pages::UsualCount is enough for
constexpr float CoarseSide = 48;       // pixels, of a square one that a frame draws by itself
constexpr int MostDrawnHere = 24'000;  // letters of SVG, which tell the time that small ones take
constexpr char Placeholder[] =
    R"(<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96"><rect x="4" y="4" width="88" height="88" rx="12" )"
    R"(fill="#FF00C8" stroke="#3A2342" stroke-width="6"/><path d="M28 28L68 68M68 28L28 68" stroke="#FFFFFF" )"
    R"(stroke-width="12" stroke-linecap="round"/></svg>)";

// Pages are never given back, so their number grows only with the window, or when all on them is in sight at once.
static bool IsCrowdedOut(const SDL_Surface& picture, const Pages& pages, float detail) {
    float enlargement = std::max(1.f, detail / UsualDetail);
    return pages.Count() >= Pages::UsualCount * enlargement * enlargement && !pages.HasRoom(picture);
}

Pictures::Pictures(Pages& pages, std::vector<std::filesystem::path> folders, float detail)
    : _pages(pages), _folders(std::move(folders)), _detail(detail) {}

Pictures::~Pictures() {
    {
        std::lock_guard lock(_mutex);
        _ends = true;
    }
    _ordered.notify_all();
    for (auto& worker : _workers) worker.join();
}

Picture& Pictures::Find(std::string_view name) {
    auto known = _pictures.find(name);
    if (known == _pictures.end()) {
        known = _pictures.emplace(name, std::make_unique<Picture>()).first;
        known->second->_name = name;
    }
    Load(*known->second);
    return *known->second;
}

// At its first use, and again after Trim has let its text go.
void Pictures::Load(Picture& picture) {
    if (!picture._content.empty()) return;

    std::string path = picture._name;
    if (size_t group = path.find('['); group != std::string::npos && path.back() == ']') {
        path.pop_back();
        path[group] = '/';
    }
    std::string searched;
    for (auto& folder : _folders) {
        auto file = folder / (path + ".svg");
        searched += (searched.empty() ? "" : " or ") + folder.string();
        if (!std::filesystem::exists(file)) continue;
        auto fault = picture.Read(ReadFile(file));
        if (fault.empty()) return;
        LogError("{}:{}", file.string(), fault);
        searched.clear();
        break;
    }
    if (!searched.empty()) LogError("{}.svg: no such picture in {}", path, searched);
    picture._missing = true;
    picture.Read(Placeholder);
}

std::string Picture::Read(const std::string& svg) {
    pugi::xml_document document;
    auto result = document.load_buffer(svg.data(), svg.size());
    auto root = document.child("svg");
    _size = {root.attribute("width").as_float(), root.attribute("height").as_float()};
    std::string view = root.attribute("viewBox").value();
    float left = 0, top = 0, width = _size.x, height = _size.y;
    std::sscanf(view.c_str(), "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &left, &top, &width, &height);
    if (_size.x <= 0 || _size.y <= 0) _size = {width, height};
    _corner = {left * _size.x / width, -(top + height) * _size.y / height};
    if (!result || _size.x <= 0 || _size.y <= 0) {
        auto line = 1 + std::count(svg.begin(), svg.begin() + std::min(size_t(result.offset), svg.size()), '\n');
        return fmt::format("{}: {}", line, result ? "no <svg> with a size" : result.description());
    }
    if (view.empty()) view = fmt::format("0 0 {} {}", _size.x, _size.y);
    // Both sides fill their pixels to the edge, or maps would show a seam where their halves meet.
    _opening = fmt::format("<svg viewBox=\"{}\" preserveAspectRatio=\"none\"", view);
    for (std::string name : {"viewBox", "preserveAspectRatio", "width", "height"}) root.remove_attribute(name.c_str());
    for (auto attribute : root.attributes()) _opening += fmt::format(" {}=\"{}\"", attribute.name(), attribute.value());
    _content = svg.substr(svg.find('>', root.offset_debug()));
    return {};
}

int Pictures::Pixels(const Picture& picture, float width) const {
    float natural = picture._size.x, largest = Pages::Largest * std::min(1.f, natural / picture._size.y);
    return int(std::clamp((width > 0 ? width : natural) * _detail + .5f, 1.f, std::max(1.f, largest)));
}

Picture::Copy* Pictures::FindCopy(Picture& picture, int width, Look look) {
    for (auto& copy : picture._copies)
        if (copy.width == width && copy.look == look) return &copy;
    return nullptr;
}

Patch Pictures::At(Picture& picture, float width, Look look) {
    int pixels = Pixels(picture, width);
    Picture::Copy* best = nullptr;
    for (auto& copy : picture._copies)
        if (copy.look == look && copy.patch.page >= 0) {
            if (copy.width == pixels) {
                copy.lastUse = _frame;
                return copy.patch;
            }
            // The next larger one, or the largest.
            bool enough = copy.width > pixels;
            if (!best || (best->width > pixels ? enough && copy.width < best->width : copy.width > best->width))
                best = &copy;
        }
    if (!best) return DrawHere(picture, pixels, look);

    ++_standIns;
    best->lastUse = _frame;
    Patch patch = best->patch;
    // One wish a frame: two sizes side by side would put each other's out for ever. The next has its turn afterwards.
    if (picture._wishedIn == _frame) return patch;

    // Only a size that stays: what grows in a tween would be drawn anew in each frame.
    if (picture._wished == pixels) Order(picture, pixels, look);
    picture._wished = pixels;
    picture._wishedIn = _frame;
    return patch;
}

// Many are often seen for the first time in the same frame.
Patch Pictures::DrawHere(Picture& picture, int width, Look look) {
    Load(picture);
    // What has been in sight until now keeps its look meanwhile.
    for (auto& copy : picture._copies)
        if (copy.patch.page >= 0 && copy.lastUse == _frame - 1) {
            copy.lastUse = _frame;
            ++_standIns;
            Patch patch = copy.patch;
            Order(picture, width, look);
            return patch;
        }

    int coarse = std::clamp(int(CoarseSide * std::sqrt(picture._size.x / picture._size.y)), 1, width);
    bool hasTime = _drawnHere < MostDrawnHere;
    if (coarse < width || !hasTime) {
        ++_standIns;
        Order(picture, width, look);
    }
    if (!hasTime) return {};

    _drawnHere += int(picture._content.size());
    Job job{&picture, coarse, look, Draw(picture, coarse, look)};
    TakeOver(job);
    return FindCopy(picture, coarse, look)->patch;
}

void Pictures::Prepare(const std::vector<PictureWish>& wishes) {
    if (_detail == 0) return;  // the window has not been measured yet

    for (auto& wish : wishes) {
        auto& picture = Find(wish.name);
        Order(picture, Pixels(picture, wish.width), wish.look);
    }
}

void Pictures::Order(Picture& picture, int width, Look look) {
    if (FindCopy(picture, width, look)) return;
    picture._copies.push_back({width, look, _frame, {}});
    ++_underWay;
    if (_workers.empty())
        for (unsigned i = 0; i < std::clamp(std::thread::hardware_concurrency(), 2u, MostWorkers); ++i)
            _workers.emplace_back([this] { Work(); });
    std::lock_guard lock(_mutex);
    _orders.push_back({&picture, width, look, nullptr});
    _ordered.notify_one();
}

void Pictures::Work() {
    std::unique_lock lock(_mutex);
    while (true) {
        _ordered.wait(lock, [this] { return _ends || !_orders.empty(); });
        if (_ends) return;
        Job job = std::move(_orders.front());
        _orders.pop_front();
        lock.unlock();
        job.result = Draw(*job.picture, job.width, job.look);
        lock.lock();
        _results.push_back(std::move(job));
        _done.notify_one();
    }
}

// Also called by workers: what it reads of a picture does not change while it is ordered.
Surface Pictures::Draw(const Picture& picture, int width, Look look) const {
    int height = std::max(1, int(width * picture._size.y / picture._size.x + .5f));
    auto svg = fmt::format("{} width=\"{}\" height=\"{}\"{}", picture._opening, width, height, picture._content);
    auto* stream = SDL_RWFromConstMem(svg.data(), int(svg.size()));
    Surface drawn(IMG_LoadSVG_RW(stream));
    SDL_RWclose(stream);
    if (!drawn) return drawn;

    Surface pixels(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    if (look == Look::Plain) return pixels;

    for (int y = 0; pixels && y < pixels->h; ++y) {
        auto* row = reinterpret_cast<uint32_t*>(static_cast<char*>(pixels->pixels) + y * pixels->pitch);
        for (int x = 0; x < pixels->w; ++x) {
            uint32_t pixel = row[x], light = (pixel >> 16 & 255) * 77 + (pixel >> 8 & 255) * 150 + (pixel & 255) * 29;
            light = light * 4 / 5 >> 8;  // less contrast, and a little plum
            row[x] = look == Look::White ? pixel | 0xFFFFFF
                                         : (pixel & 0xFF000000) | (light + 38) << 16 | (light + 32) << 8 | (light + 46);
        }
    }
    return pixels;
}

void Pictures::Forget(Picture& picture, auto isUnused) {
    std::erase_if(picture._copies, [&](auto& copy) {
        bool goes = copy.patch.page >= 0 && isUnused(copy);
        if (goes) _pages.Remove(copy.patch);
        return goes;
    });
}

void Pictures::TakeOver(Job& job) {
    auto& picture = *job.picture;
    auto* copy = FindCopy(picture, job.width, job.look);
    if (copy && copy->patch.page >= 0) return;  // was needed at once in the meantime

    if (job.result)
        MakeRoom(*job.result);
    else
        LogError("{}.svg: cannot be drawn", picture._name);
    Picture::Copy made{job.width, job.look, _frame, job.result ? _pages.Add(*job.result) : _pages.Spot(0)};

    if (auto* ordered = FindCopy(picture, job.width, job.look))
        *ordered = made;
    else
        picture._copies.push_back(made);
}

void Pictures::MakeRoom(const SDL_Surface& newcomer) {
    constexpr size_t rounds = 8;
    auto lacksRoom = [&] { return IsCrowdedOut(newcomer, _pages, _detail); };
    auto forgetAll = [&](auto gives) {
        for (auto& [name, picture] : _pictures) Forget(*picture, gives);
    };
    if (!lacksRoom()) return;

    std::vector<int> lastUses;
    for (auto& [name, picture] : _pictures)
        for (auto& copy : picture->_copies)
            if (copy.lastUse < _frame - 1) lastUses.push_back(copy.lastUse);

    std::ranges::sort(lastUses);
    for (size_t round = 1; round <= rounds && !lastUses.empty() && lacksRoom(); ++round) {
        int latest = lastUses[(lastUses.size() - 1) * round / rounds];
        forgetAll([&](auto& copy) { return copy.lastUse <= latest; });
    }

    // A few pictures in sight can lie so scattered that a large one fits nowhere. They leave a page, and are drawn anew
    // when they are asked for. Only smaller ones do, or two would drive each other out for ever.
    for (int page = _pages.Count() - 1; page > 0 && lacksRoom(); --page) {
        _drawnHere = std::numeric_limits<int>::min();  // none of them may be missing meanwhile
        forgetAll([&](auto& copy) {
            bool isSmaller = copy.patch.width * copy.patch.height < newcomer.w * newcomer.h;
            return copy.patch.page == page && isSmaller && copy.lastUse < _frame;
        });
    }
}

void Pictures::Finish() {
    while (_underWay) {
        std::unique_lock lock(_mutex);
        _done.wait(lock, [this] { return !_results.empty(); });
        lock.unlock();
        Update(_detail);
    }
}

void Pictures::Update(float detail) {
    _detail = detail;
    _drawnHere = 0;
    ++_frame;
    if (!_underWay) return;
    std::vector<Job> results;
    {
        std::lock_guard lock(_mutex);
        results.swap(_results);
    }
    for (auto& job : results) {
        TakeOver(job);
        --_underWay;
        auto& copies = job.picture->_copies;
        if (copies.size() <= MostCopies) continue;
        auto oldest = std::min_element(copies.begin(), copies.end(), [](auto& a, auto& b) {
                          return a.lastUse < b.lastUse;
                      })->lastUse;
        Forget(*job.picture, [&](auto& copy) { return copy.lastUse == oldest && oldest < _frame - 1; });
    }
}

void Pictures::Release(const std::vector<std::string>& names) {
    for (auto& name : names)
        if (auto known = _pictures.find(name); known != _pictures.end())
            Forget(*known->second, [](auto&) { return true; });
}

void Pictures::Trim() {
    for (auto& [name, picture] : _pictures) Forget(*picture, [&](auto& copy) { return copy.lastUse <= _lastTrim; });
    _lastTrim = _frame;

    std::lock_guard lock(_mutex);
    bool areWorkersReading = std::ssize(_results) < _underWay;
    if (areWorkersReading) return;

    for (auto& [name, picture] : _pictures)
        if (picture->_copies.empty() && !picture->_missing) std::string().swap(picture->_content);
}
}
