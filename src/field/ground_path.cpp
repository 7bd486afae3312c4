#include "ground_path.h"

#include "island.h"

namespace Orvane {
COMPONENT(GroundPath)

namespace {
constexpr float SectionGap = .4f;
constexpr float BranchShare = .72f;  // of the width
constexpr float MostStray = .02f;    // world units by which a side may cut a bend short: about a pixel

// A Catmull-Rom curve through the places.
std::vector<Vec2> CurveThrough(const std::vector<float>& numbers) {
    int count = int(numbers.size() / 2);
    auto place = [&](int index) {
        size_t at = 2 * size_t(std::clamp(index, 0, count - 1));
        return Vec2{numbers[at], numbers[at + 1]};
    };

    std::vector<Vec2> curve;
    for (int i = 0; i + 1 < count; ++i) {
        Vec2 from = place(i);
        Vec2 to = place(i + 1);
        Vec2 leaving = (to - place(i - 1)) / 2;
        Vec2 arriving = (place(i + 2) - from) / 2;
        int steps = 1 + int(Distance(from, to) / SectionGap);
        for (int step = 0; step < steps; ++step) {
            float t = float(step) / float(steps);
            curve.push_back(Lerp(from, to, t * t * (3 - 2 * t)) + (leaving * (1 - t) - arriving * t) * (t * (1 - t)));
        }
    }
    return curve;
}

// Whether a side runs all but straight between two of its places.
bool IsStraight(const std::vector<Vec2>& side, size_t from, size_t to) {
    Vec2 across = (side[to] - side[from]).Normalized().Rotated(90);
    return std::all_of(&side[from], &side[to],
                       [&](Vec2 place) { return std::abs(Dot(place - side[from], across)) <= MostStray; });
}
}

void GroundPath::LayOut() {
    const std::vector<Section> strands[]{Sections(branch, BranchShare), Sections(points, 1)};
    for (size_t band = 0; band < widths.size(); ++band)
        for (const auto& strand : strands) AddBand(strand, widths[band], colors.at(band));

    Island* island = GetNode().FindAbove<Island>();
    if (!island) return;
    for (const auto& strand : strands)
        for (const Section& section : strand) {
            Vec2 half = (section.left - section.right) * (widths.at(0) / 2);
            Vec2 middle = section.middle + section.right * widths[0] + half;
            island->MakeBare(middle, std::hypot(half.x, half.y / Flat));
        }
}

std::vector<GroundPath::Section> GroundPath::Sections(const std::vector<float>& places, float share) const {
    std::vector<Vec2> curve = CurveThrough(places);
    std::vector<Section> sections;
    for (size_t i = 0; i + 1 < curve.size(); ++i) {
        float fromEnd = float(std::min(i, curve.size() - 2 - i)) * SectionGap;
        float open = taper > 0 ? std::sqrt(std::min(1.f, fromEnd / taper)) : 1;
        Vec2 along = curve[i + 1] - curve[i];
        Vec2 across = Vec2{-along.y / Flat, along.x}.Normalized() * Vec2{1, Flat} * (share * open / 2);
        auto wander = [&](Vec2 at) { return 1 + rough * (Noise(at / 2.6f) * 1.4f + Noise(at / .9f) * .6f - 1); };
        Vec2 aside = across * widths.at(0);
        sections.push_back({curve[i], across * wander(curve[i] + aside), -across * wander(curve[i] - aside)});
    }
    return sections;
}

void GroundPath::AddBand(const std::vector<Section>& sections, float width, Color color) {
    constexpr size_t SectionsInPiece = 10;
    constexpr int Columns = 4;
    std::vector<Vec2> lefts, rights;
    for (const Section& section : sections) {
        lefts.push_back(section.middle + section.left * width);
        rights.push_back(section.middle + section.right * width);
    }

    for (size_t first = 0; first + 1 < sections.size(); first += SectionsInPiece) {
        size_t last = std::min(first + SectionsInPiece, sections.size() - 1);
        std::vector<Corner> corners;
        for (size_t i = first, kept = first; i <= last; ++i) {
            if (i > first && i < last && IsStraight(lefts, kept, i + 1) && IsStraight(rights, kept, i + 1)) continue;

            kept = i;
            Vec2 fringe = (lefts[i] - rights[i]).Normalized() * Shapes::Fringe;
            corners.insert(corners.end(), {{lefts[i] + fringe, color.WithAlpha(0)},
                                           {lefts[i], color},
                                           {rights[i], color},
                                           {rights[i] - fringe, color.WithAlpha(0)}});
        }
        _shapes.AddSheet(std::move(corners), Columns);
    }
}
}
