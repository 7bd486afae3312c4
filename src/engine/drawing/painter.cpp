#include "painter.h"

#include <array>
#include <cmath>

namespace Orvane::inline Engine {

constexpr int TileSide = 16;  // pixels: shapes that share no tile cannot overlap

Painter::Painter(Screen& screen, Pages& pages) : _screen(screen), _pages(pages) { now.clip = screen.Visible(); }

Painter::~Painter() {
    for (auto& group : _groups) SDL_DestroyTexture(group.sheet.texture);
    SDL_DestroyTexture(_still.sheet.texture);
}

void Painter::Begin() {
    // Each batch is sooner or later the one that takes the largest shapes, and would keep their memory for good.
    constexpr size_t cornersOfATriangle = 3, mostTimesTheNeed = 2, alwaysKept = 10'000;  // triangles
    size_t kept = 0;
    for (const Batch& batch : _batches) kept += batch.indices.capacity() / cornersOfATriangle;
    if (!_gathered && kept > alwaysKept + mostTimesTheNeed * size_t(_triangles)) _batches.clear();

    _screen.Begin();
    now = {};
    now.clip = _screen.Visible();
    _calls = _triangles = _depth = 0;
    _columns = _screen.View().w / TileSide + 1;
    _rows = _screen.View().h / TileSide + 1;
    _topmost.assign(size_t(_columns) * _rows, 0);
}

void Painter::End() {
    while (_depth) EndGroup(1);  // left open by a branch that failed
    Flush();
}

// Software renderers look at two triangles at a time, and fill an upright quad several times faster as one.
static void FillPair(std::vector<int>& indices) {
    constexpr size_t pair = 6;
    if (indices.size() % pair) indices.insert(indices.end(), 3, indices.back());
}

void Painter::Flush() {
    for (auto& [paint, corners, indices] : std::span(_batches).first(std::exchange(_gathered, 0))) {
        FillPair(indices);
        if (paint.backdrop) {
            SDL_BlendMode over = _pages.ArePremultiplied() ? Pages::OverBlending() : SDL_BLENDMODE_BLEND;
            SDL_SetRenderDrawBlendMode(_screen.Renderer(), paint.backdrop == Cover::Opaque ? SDL_BLENDMODE_NONE : over);
            // SDL's own renderer cuts fractions off, which would leave a line free at the window's edge.
            if (!_screen.HasGraphicsLibrary())
                for (auto& [at, color, on] : corners) at = {at.x + .5f, at.y + .5f};
        }
        SDL_RenderGeometry(_screen.Renderer(), paint.backdrop ? nullptr : _pages.At(paint.page), corners.data(),
                           int(corners.size()), indices.data(), int(indices.size()));
        ++_calls;
        _triangles += int(indices.size()) / 3;
        if (_recording) {
            int first = int(_recording->corners.size());
            _recording->corners.insert(_recording->corners.end(), corners.begin(), corners.end());
            for (int index : indices) _recording->indices.push_back(first + index);
        }
        corners.clear();
        indices.clear();
    }
    std::ranges::fill(_topmost, 0);
}

void Painter::Turn(int page) { _paint = {page}; }

Painter::Batch& Painter::BatchFor(std::span<const SDL_Vertex> shape) {
    SDL_FPoint low = shape[0].position, high = low;
    for (auto& corner : shape.subspan(1)) {
        low = {std::min(low.x, corner.position.x), std::min(low.y, corner.position.y)};
        high = {std::max(high.x, corner.position.x), std::max(high.y, corner.position.y)};
    }
    auto tile = [](float pixel, int count) { return std::clamp(int(pixel) / TileSide, 0, count - 1); };
    int left = tile(low.x, _columns), right = tile(high.x, _columns);
    int top = tile(low.y, _rows), bottom = tile(high.y, _rows);
    auto tilesOf = [&](int row) { return std::span(_topmost).subspan(row * _columns + left, right - left + 1); };

    // Nothing lies above the last batch.
    int index = 0;
    for (int row = top; row <= bottom && index < _gathered - 1; ++row)
        for (uint16_t below : tilesOf(row)) index = std::max<int>(index, below);
    while (index < _gathered && _batches[index].paint != _paint) ++index;
    if (index == _gathered) {
        if (++_gathered > int(_batches.size())) _batches.emplace_back();
        _batches[index].paint = _paint;
    }

    for (int row = top; row <= bottom && index > 0; ++row) std::ranges::fill(tilesOf(row), uint16_t(index));
    FillPair(_batches[index].indices);
    return _batches[index];
}

SDL_Color Painter::Tint(Color color) const {
    color = color * now.tint;
    float alpha = std::clamp(color.a * now.alpha, 0.f, 1.f) * 255, share = _pages.ArePremultiplied() ? alpha : 255;
    auto part = [&](float value) { return Uint8(std::clamp(value, 0.f, 1.f) * share + .5f); };
    return {part(color.r), part(color.g), part(color.b),
            now.light && _pages.ArePremultiplied() ? Uint8(0) : Uint8(alpha + .5f)};
}

Affine Painter::ToPixels() const {
    const Rect& seen = _screen.Visible();
    float scale = _screen.Scale();
    return Affine{scale, 0, 0, -scale, -seen.x * scale, seen.Top() * scale} * now.place;
}

Rect Painter::ClipPixels() const {
    const Rect& seen = _screen.Visible();
    float scale = _screen.Scale();
    return {(now.clip.x - seen.x) * scale, (seen.Top() - now.clip.Top()) * scale, now.clip.w * scale,
            now.clip.h * scale};
}

// One side of an upright quad: cuts its ends, and the picture with them. False when nothing is left.
static bool CutSide(float& from, float& to, float& onFrom, float& onTo, float low, float high) {
    float start = std::clamp(from, low, high), end = std::clamp(to, low, high);
    if (start == end) return false;
    if (start != from || end != to) {
        float share = (onTo - onFrom) / (to - from), first = onFrom;
        onFrom = first + (start - from) * share;
        onTo = first + (end - from) * share;
        from = start;
        to = end;
    }
    return true;
}

// To whole pixels. A picture that was made for this size keeps it exactly; parts meet their neighbours.
static void Snap(float& from, float& to, int pixels) {
    // Layouts often end on half a pixel, where the least error would part a letter from its outline.
    constexpr float nearlyHalf = .49f;
    auto whole = [](float place) { return std::floor(place + nearlyHalf); };

    float length = to - from;
    from = whole(from);
    to = pixels && std::abs(std::abs(length) - pixels) < 1 ? from + std::copysign(float(pixels), length) : whole(to);
}

// For SDL's own renderer. From triangles SDL 3 draws an upright picture slowly and coarsely, or not at all where it is
// large. SDL 2 fills what is thinner than a pixel of its page with the plain tint.
static void CopyUpright(SDL_Renderer* renderer, SDL_Texture* picture, const SDL_Vertex& upperLeft,
                        const SDL_Vertex& lowerRight) {
    int width = 0, height = 0;
    SDL_QueryTexture(picture, nullptr, nullptr, &width, &height);
    auto whole = [](float from, float to, int least) {
        int low = int(std::lround(std::min(from, to))), high = int(std::lround(std::max(from, to)));
        return std::pair(low, std::max(high - low, least));
    };
    SDL_FPoint start = upperLeft.position, end = lowerRight.position;
    SDL_FPoint onStart = upperLeft.tex_coord, onEnd = lowerRight.tex_coord;
    auto [x, w] = whole(start.x, end.x, 0);
    auto [y, h] = whole(start.y, end.y, 0);
    auto [onX, onW] = whole(onStart.x * float(width), onEnd.x * float(width), 1);
    auto [onY, onH] = whole(onStart.y * float(height), onEnd.y * float(height), 1);
    SDL_Rect to{x, y, w, h}, on{onX, onY, onW, onH};
    int flip = (onStart.x > onEnd.x ? SDL_FLIP_HORIZONTAL : 0) | (onStart.y > onEnd.y ? SDL_FLIP_VERTICAL : 0);

    SDL_Color tint = upperLeft.color;
    SDL_SetTextureColorMod(picture, tint.r, tint.g, tint.b);
    SDL_SetTextureAlphaMod(picture, tint.a);
    SDL_RenderCopyEx(renderer, picture, &on, &to, 0, nullptr, SDL_RendererFlip(flip));
}

void Painter::Draw(const Patch& patch, const Rect& to, Color color) {
    if (patch.page < 0) return;
    Affine place = ToPixels();
    Rect clip = ClipPixels();
    SDL_Color tint = Tint(color);
    if ((tint.r | tint.g | tint.b | tint.a) == 0) return;

    float u0 = patch.on.x, u1 = u0 + patch.on.w, v0 = patch.on.y, v1 = v0 + patch.on.h;
    if (!place.IsTurned()) {
        float x0 = place.a * to.x + place.x, x1 = place.a * to.Right() + place.x;
        float y0 = place.d * to.Top() + place.y, y1 = place.d * to.y + place.y;
        // What grows or shrinks would tremble on whole pixels.
        if (now.crisp && now.place.a == 1 && now.place.d == 1) {
            Snap(x0, x1, patch.width);
            Snap(y0, y1, patch.height);
        }
        if (!CutSide(x0, x1, u0, u1, clip.x, clip.Right()) || !CutSide(y0, y1, v0, v1, clip.y, clip.Top())) return;
        // Software renderers take only what begins at the upper left for an upright quad.
        if (x0 > x1) std::swap(x0, x1), std::swap(u0, u1);
        if (y0 > y1) std::swap(y0, y1), std::swap(v0, v1);
        Turn(patch.page);
        SDL_Vertex corners[]{{{x0, y0}, tint, {u0, v0}},
                             {{x1, y0}, tint, {u1, v0}},
                             {{x1, y1}, tint, {u1, v1}},
                             {{x0, y1}, tint, {u0, v1}}};
        if (!_screen.HasGraphicsLibrary()) {
            if (_gathered) Flush();
            return CopyUpright(_screen.Renderer(), _pages.At(patch.page), corners[0], corners[2]);
        }
        return AddFan(corners);
    }
    // SDL's own renderer miscounts in larger triangles, and reads far beyond the page.
    constexpr float mostTurned = 200'000;  // pixels
    float size = std::abs(place.a * place.d - place.b * place.c) * to.w * to.h;
    if (size > mostTurned && !_screen.HasGraphicsLibrary()) {
        for (float x : {0.f, .5f})
            for (float y : {0.f, .5f})
                Draw(patch.Part({x, y, .5f, .5f}), {to.x + to.w * x, to.Top() - to.h * (y + .5f), to.w / 2, to.h / 2},
                     color);
        return;
    }
    auto corner = [&](float x, float y, float u, float v) {
        Vec2 at = place * Vec2{x, y};
        return SDL_Vertex{{at.x, at.y}, tint, {u, v}};
    };
    SDL_Vertex corners[]{corner(to.x, to.Top(), u0, v0), corner(to.Right(), to.Top(), u1, v0),
                         corner(to.Right(), to.y, u1, v1), corner(to.x, to.y, u0, v1)};
    Turn(patch.page);
    AddCut(corners, clip);
}

void Painter::AddFan(std::span<const SDL_Vertex> polygon) {
    if (polygon.size() < 3) return;

    auto& [paint, corners, indices] = BatchFor(polygon);
    int first = int(corners.size());
    for (const SDL_Vertex& corner : polygon) corners.push_back(corner);
    for (int i = 2; i < int(polygon.size()); ++i) {
        for (int corner : {0, i - 1, i}) indices.push_back(first + corner);
        // Side by side, SDL 2's own renderer takes some for an upright quad that are none, and drops them.
        if (!_screen.HasGraphicsLibrary()) FillPair(indices);
    }
}

void Painter::AddCut(std::span<const SDL_Vertex> polygon, const Rect& clip) {
    // How far inside each of the four edges a corner is.
    auto inside = [&](const SDL_Vertex& corner, int edge) {
        const SDL_FPoint& at = corner.position;
        return edge == 0   ? at.x - clip.x
               : edge == 1 ? clip.Right() - at.x
               : edge == 2 ? at.y - clip.y
                           : clip.Top() - at.y;
    };
    std::array<SDL_Vertex, 16> buffers[2];
    int cuts = 0;
    for (int edge = 0; edge < 4; ++edge) {
        size_t out = 0;
        for (auto& corner : polygon) out += inside(corner, edge) < 0;
        if (out == polygon.size()) return;
        if (!out) continue;
        auto& cut = buffers[cuts++ & 1];
        size_t count = 0;
        for (size_t i = 0; i < polygon.size(); ++i) {
            const SDL_Vertex &from = polygon[i], &to = polygon[(i + 1) % polygon.size()];
            float a = inside(from, edge), b = inside(to, edge);
            if (a >= 0) cut[count++] = from;
            if ((a >= 0) == (b >= 0)) continue;
            float t = a / (a - b);
            auto mix = [t](auto x, auto y) { return decltype(x)(x + (y - x) * t); };
            cut[count++] = {{mix(from.position.x, to.position.x), mix(from.position.y, to.position.y)},
                            {mix(from.color.r, to.color.r), mix(from.color.g, to.color.g),
                             mix(from.color.b, to.color.b), mix(from.color.a, to.color.a)},
                            {mix(from.tex_coord.x, to.tex_coord.x), mix(from.tex_coord.y, to.tex_coord.y)}};
        }
        polygon = {cut.data(), count};
    }
    AddFan(polygon);
}

void Painter::DrawSliced(const Patch& patch, Vec2 natural, const Edges& edges, const Rect& to, Color color) {
    float fitX = std::min(1.f, to.w / std::max(.01f, edges.left + edges.right));
    float fitY = std::min(1.f, to.h / std::max(.01f, edges.top + edges.bottom));
    float on[2][4]{{0, edges.left / natural.x, 1 - edges.right / natural.x, 1},
                   {0, edges.top / natural.y, 1 - edges.bottom / natural.y, 1}};
    float x[]{to.x, to.x + edges.left * fitX, to.Right() - edges.right * fitX, to.Right()};
    float y[]{to.Top(), to.Top() - edges.top * fitY, to.y + edges.bottom * fitY, to.y};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            Draw(
                patch.Part({on[0][column], on[1][row], on[0][column + 1] - on[0][column], on[1][row + 1] - on[1][row]}),
                {x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]}, color);
}

void Painter::DrawTiled(const Patch& patch, Vec2 tile, Vec2 shift, const Rect& to, Color color) {
    tile = {std::max(1.f, tile.x), std::max(1.f, tile.y)};
    float left = to.x + (shift.x - std::ceil(shift.x)) * tile.x;
    float top = to.Top() + (shift.y - std::floor(shift.y)) * tile.y;
    for (float y = top; y > to.y; y -= tile.y)
        for (float x = left; x < to.Right(); x += tile.x) {
            Rect whole{x, y - tile.y, tile.x, tile.y}, seen = whole.Cut(to);
            Draw(patch.Part({(seen.x - x) / tile.x, (y - seen.Top()) / tile.y, seen.w / tile.x, seen.h / tile.y}), seen,
                 color);
        }
}

void Painter::DrawFilled(const Patch& patch, FillFrom from, float amount, const Rect& to, Color color) {
    amount = std::clamp(amount, 0.f, 1.f);
    if (amount == 0 || patch.page < 0) return;
    if (amount == 1) return Draw(patch, to, color);
    float w = to.w * amount, h = to.h * amount, rest = 1 - amount;
    switch (from) {
        case FillFrom::Left:
            return Draw(patch.Part({0, 0, amount, 1}), {to.x, to.y, w, to.h}, color);
        case FillFrom::Right:
            return Draw(patch.Part({rest, 0, amount, 1}), {to.Right() - w, to.y, w, to.h}, color);
        case FillFrom::Bottom:
            return Draw(patch.Part({0, rest, 1, amount}), {to.x, to.y, to.w, h}, color);
        case FillFrom::Top:
            return Draw(patch.Part({0, 0, 1, amount}), {to.x, to.Top() - h, to.w, h}, color);
        default:
            break;
    }
    // A fan around the centre, from above it: to the corners that are passed, then to where the amount ends.
    std::array<Corner, 7> fan;
    size_t count = 0;
    auto add = [&](Vec2 on) {
        if (from == FillFrom::CounterClockwise) on.x = 1 - on.x;
        fan[count++] = {{to.x + on.x * to.w, to.Top() - on.y * to.h}, color, on};
    };
    add({.5f, .5f});
    add({.5f, 0});
    constexpr Vec2 corners[]{{1, 0}, {1, 1}, {0, 1}, {0, 0}};
    for (int i = 0; i < 4 && amount > .125f + i * .25f; ++i) add(corners[i]);
    Vec2 end = Vec2{0, -1}.Rotated(amount * 360);  // y grows downwards here, so it turns clockwise
    add(Vec2{.5f, .5f} + end * (.5f / std::max(std::abs(end.x), std::abs(end.y))));
    constexpr int triangles[]{0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};
    DrawTriangles({fan.data(), count}, {triangles, (count - 2) * 3}, patch);
}

void Painter::Fill(const Rect& to, Color color) {
    // In a small window a thin line would be rounded away: it keeps one pixel.
    float pixel = now.crisp ? 1 / _screen.Scale() : 0;
    Rect seen = to.IsEmpty() ? to : Rect{to.x, to.y, std::max(to.w, pixel), std::max(to.h, pixel)};
    Draw(_pages.Spot(_paint.page).Part({0, 0, 1, 1}), seen, color);
}

void Painter::DrawTriangles(std::span<const Corner> corners, std::span<const int> triangles, const Patch& patch) {
    const Patch& from = patch.page < 0 ? _pages.Spot(_paint.page) : patch;
    Turn(from.page);
    AddTriangles(corners, triangles, from);
}

void Painter::DrawBackdrop(std::span<const Corner> corners, std::span<const int> triangles, Cover cover) {
    _paint = {.backdrop = cover};
    AddTriangles(corners, triangles, {});
}

// A bit for each edge beyond which a point lies.
static int EdgesPassed(SDL_FPoint at, const Rect& clip) {
    return (at.x < clip.x) | (at.x > clip.Right()) << 1 | (at.y < clip.y) << 2 | (at.y > clip.Top()) << 3;
}

void Painter::AddTriangles(std::span<const Corner> corners, std::span<const int> triangles, const Patch& from) {
    if (triangles.empty() || now.alpha <= 0) return;

    Affine place = ToPixels();
    Rect clip = ClipPixels();
    _free.resize(corners.size());
    for (size_t i = 0; i < corners.size(); ++i) {
        const Corner& corner = corners[i];
        Vec2 at = place * corner.at;
        bool isAsLast = i > 0 && corner.color == corners[i - 1].color;
        _free[i] = {{at.x, at.y},
                    isAsLast ? _free[i - 1].color : Tint(corner.color),
                    {from.on.x + corner.on.x * from.on.w, from.on.y + corner.on.y * from.on.h}};
    }

    // The triangles that are seen whole share one batch and their corners.
    std::optional<ptrdiff_t> shared;
    int first = 0;
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
        auto passed = [&](int corner) { return EdgesPassed(_free[corner].position, clip); };
        if (passed(a) | passed(b) | passed(c)) {
            if (!(passed(a) & passed(b) & passed(c))) AddCut(std::array{_free[a], _free[b], _free[c]}, clip);
            continue;
        }

        if (!shared) {
            Batch& batch = BatchFor(_free);
            shared = &batch - _batches.data();
            first = int(batch.corners.size());
            batch.corners.insert(batch.corners.end(), _free.begin(), _free.end());
        }
        for (int corner : {a, b, c}) _batches[*shared].indices.push_back(first + corner);
    }
}

void Painter::DrawStill(int& painting, Cover cover, const std::function<void()>& draw) {
    Affine place = ToPixels();
    // While the view zooms, each picture would serve once.
    bool isZooming = std::exchange(_lastStillScale, place.a) != place.a;
    if (isZooming || place.IsTurned() || !_pages.ArePremultiplied()) return draw();

    auto moved = [&] {
        Vec2 way{_still.place.x - place.x, _still.place.y - place.y};
        return now.crisp ? Vec2{std::round(way.x), std::round(way.y)} : way;
    };
    auto holdsView = [&] {
        Rect clip = ClipPixels();
        Rect seen{clip.x + moved().x, clip.y + moved().y, clip.w, clip.h};
        return Rect{0, 0, float(_still.sheet.width), float(_still.sheet.height)}.Holds(seen);
    };
    bool isKept = painting != 0 && painting == _still.painting && place.a == _still.place.a &&
                  _screen.Detail() == _still.detail && holdsView();
    if (!isKept) {
        PaintStill(draw);
        painting = _still.painting;
    }
    Flush();
    LayDown(_still.sheet, moved(), cover);
}

void Painter::PaintStill(const std::function<void()>& draw) {
    constexpr int Margin = 160;  // pixels that it shows beyond each side of the window
    SDL_Rect view = _screen.View();
    Flush();
    AimAt(_still.sheet, view.w + 2 * Margin, view.h + 2 * Margin);

    auto kept = Keep();
    float pixel = 1 / _screen.Scale();
    Vec2 size = Vec2{float(_still.sheet.width), float(_still.sheet.height)} * pixel;
    now = {.place = Affine::Of(Vec2{Margin, -Margin} * pixel) * now.place};
    now.clip = {_screen.Visible().x, _screen.Visible().Top() - size.y, size.x, size.y};
    draw();
    Flush();
    AimAtGroup();

    _still.place = ToPixels();
    _still.detail = _screen.Detail();
    ++_still.painting;
}

void Painter::AimAtGroup() {
    if (_depth)
        SDL_SetRenderTarget(_screen.Renderer(), _groups[_depth - 1].sheet.texture);
    else
        _screen.Aim();
}

void Painter::AimAt(Sheet& sheet, int width, int height) {
    if (sheet.width != width || sheet.height != height) {
        SDL_DestroyTexture(sheet.texture);
        sheet = {
            SDL_CreateTexture(_screen.Renderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, height),
            width, height};
    }
    SDL_SetRenderTarget(_screen.Renderer(), sheet.texture);
    SDL_SetRenderDrawColor(_screen.Renderer(), 0, 0, 0, 0);
    SDL_RenderClear(_screen.Renderer());
}

// Nearest takes half the time where there is no graphics card.
static void SetFilter(SDL_Renderer* renderer, SDL_Texture* texture, SDL_ScaleMode filter) {
    SDL_ScaleMode last;
    SDL_GetTextureScaleMode(texture, &last);
    if (filter == last) return;

    SDL_RenderFlush(renderer);  // or what waits would be drawn with this texture
    SDL_SetTextureScaleMode(texture, filter);
}

void Painter::LayDown(const Sheet& sheet, Vec2 from, Cover cover) {
    SDL_BlendMode over = _pages.ArePremultiplied() ? Pages::OverBlending() : SDL_BLENDMODE_BLEND;
    SDL_SetTextureBlendMode(sheet.texture, cover == Cover::Opaque ? SDL_BLENDMODE_NONE : over);
    bool isOnWholePixels = from.x == std::round(from.x) && from.y == std::round(from.y);
    SetFilter(_screen.Renderer(), sheet.texture, isOnWholePixels ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);

    SDL_Color tint = Tint(White);
    Rect clip = ClipPixels();
    auto corner = [&](float x, float y) {
        return SDL_Vertex{{x, y}, tint, {(x + from.x) / float(sheet.width), (y + from.y) / float(sheet.height)}};
    };
    SDL_Vertex corners[]{corner(clip.x, clip.y), corner(clip.Right(), clip.y), corner(clip.Right(), clip.Top()),
                         corner(clip.x, clip.Top())};
    if (!_screen.HasGraphicsLibrary()) return CopyUpright(_screen.Renderer(), sheet.texture, corners[0], corners[2]);

    constexpr int triangles[]{0, 1, 2, 0, 2, 3};
    SDL_RenderGeometry(_screen.Renderer(), sheet.texture, corners, 4, triangles, 6);
    ++_calls;
    _triangles += 2;
}

void Painter::BeginGroup() {
    Flush();
    if (_depth == int(_groups.size())) _groups.emplace_back();
    Group& group = _groups[_depth++];
    group.outside = now;
    now.alpha = 1;
    SDL_Rect view = _screen.View();
    if (_pages.ArePremultiplied()) return AimAt(group.sheet, view.w, view.h);

    // Straight colours would darken in an empty picture, so this one begins with what lies below.
    std::vector<uint32_t> below(size_t(view.w) * view.h);
    SDL_RenderReadPixels(_screen.Renderer(), nullptr, SDL_PIXELFORMAT_ARGB8888, below.data(), view.w * 4);
    AimAt(group.sheet, view.w, view.h);
    SDL_RenderFlush(_screen.Renderer());  // or it would be cleared afterwards
    SDL_UpdateTexture(group.sheet.texture, nullptr, below.data(), view.w * 4);
}

void Painter::EndGroup(float alpha) {
    Flush();
    Group& group = _groups[--_depth];
    now = group.outside;
    AimAtGroup();

    auto kept = Keep();
    now.tint = White;  // it is in the picture already
    now.alpha *= alpha;
    LayDown(group.sheet, {}, Cover::Blended);
}
}
