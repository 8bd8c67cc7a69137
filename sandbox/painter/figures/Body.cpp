#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

using Build = Looks::Build;
using Chest = Looks::Chest;

/// By how much the shoulders lie further out.
float breadth(const Looks& looks) {
    return looks.build == Build::Broad ? 4.0f : looks.build == Build::Slight || looks.isWoman() ? -3.0f : 0.0f;
}

bool wearsArmour(const Looks& looks) {
    return looks.chest != Chest::Robe && looks.chest != Chest::Apron && !looks.hasFur();
}

Brush& breast(Brush& brush) {
    return brush.curve({{29, 88}, {38, 81}, {49, 82}, {62, 81}, {74, 86}, {79, 104}, {71, 134}, {33, 134}, {24, 105}});
}

void plate(Brush& brush, const Ink& metal) {
    breast(brush).shade(metal, 1.8f);
    brush.inside([&] {
        // The ridge lies left of the middle: that turns the chest.
        brush.curve({{45, 78}, {41, 104}, {45, 140}, {90, 140}, {90, 78}}).fill(metal.dark, 0.18f);
        brush.bend({{{45, 80}, {41, 104}, {45, 130}}}).line(metal.dark, 1.3f, 0.7f);
        brush.bend({{{33, 90}, {31, 102}, {34, 114}}}).line(0xffffff, 3, 0.75f);
    });
}

void scales(Brush& brush, const Ink& metal) {
    breast(brush).fill(metal.dark);
    brush.inside([&] {
        // Each row lies over the one below it.
        for (int row = 9; row >= 0; --row) {
            const float y = 78 + static_cast<float>(row) * 5.6f;
            std::vector<Point> outline{{90, y - 4}, {14, y - 4}};
            for (const float x : steps(row % 2 == 0 ? 20.0f : 16.5f, 84, 7)) {
                outline.insert(outline.end(),
                               {{x, y}, {x + 0.9f, y + 5}, {x + 3.5f, y + 7.4f}, {x + 6.1f, y + 5}, {x + 7, y}});
            }
            brush.polygon(outline).fillDown(metal.light, metal.middle).rim(metal.dark, 1);
        }
        brush.curve({{56, 78}, {52, 104}, {58, 140}, {90, 140}, {90, 78}}).fill(metal.dark, 0.25f);
    });
    breast(brush).rim(metal.dark, 1.8f);
}

void jerkin(Brush& brush, const Ink& metal) {
    breast(brush).shade(kWood, 1.8f);
    brush.bend({{{42, 84}, {40, 104}, {43, 128}}}).line(kWood.dark, 1.6f, 0.8f);
    for (const float y : {94.0f, 102.0f, 110.0f}) {
        brush.path({{37, y}, {45.4f, y + 5}}).line(kWood.dark, 2.6f).line(kCloth.light, 1.4f);
        brush.path({{45.4f, y}, {37, y + 5}}).line(kWood.dark, 2.6f).line(kCloth.light, 1.4f);
    }
    brush.path({{73, 84}, {29, 120}}).line(kLeather.dark, 7).line(kLeather.light, 4.6f);
    brush.turned({56, 98}, -39, [&] { brush.box({52, 94.4f, 8, 7.2f}, 1.5f).shade(metal, 1.1f); });
}

void robe(Brush& brush, const Ink& cloth, const Ink& metal) {
    brush.bend({{{30, 94}, {33, 108}, {32, 130}}}).line(cloth.dark, 1.6f, 0.5f);
    brush.bend({{{72, 94}, {68, 110}, {71, 130}}}).line(cloth.dark, 1.6f, 0.5f);
    const auto lapel = [&](std::initializer_list<Point> points) { brush.curve(points).shade(metal, 1.3f); };
    lapel({{67, 76}, {75, 80}, {60, 102}, {50, 124}, {40, 124}, {52, 100}});
    lapel({{40, 77}, {34, 82}, {38, 102}, {48, 124}, {57, 124}, {47, 100}});
}

void apron(Brush& brush) {
    for (const float x : {35.0f, 68.0f})
        brush.path({{x, 78}, {x - 1, 94}}).line(kLeather.dark, 6).line(kLeather.light, 3.6f);
    brush.curve({{32, 88}, {50, 90}, {70, 88}, {76, 110}, {74, 136}, {30, 136}, {27, 110}}).shade(kLeather, 1.8f);
    brush.bend({{{34, 92}, {50, 94}, {69, 92}}}).line(kThatch.middle, 0.9f, 0.7f);
}

void belt(Brush& brush, const Ink& metal) {
    brush.bend({{{26, 124}, {44, 127}, {76, 124}}}).line(kLeather.dark, 8).line(kLeather.light, 5.4f);
    brush.box({39, 121.6f, 10, 9}, 2).shade(&metal == &kGold ? kSilver : kGold, 1.2f);
    brush.box({42, 124.4f, 4, 3.4f}, 1).fill(kLeather.dark);
}

void shoulderPlate(Brush& brush, const Looks& looks, Point middle, float radius) {
    const Ink& metal = *looks.metal;
    const auto at = [&](float x, float y) { return middle + Point{x, y} * radius; };
    brush.curve({at(-1, 0.5f), at(-0.86f, -0.5f), at(0, -1), at(0.86f, -0.5f), at(1, 0.5f), at(0, 0.86f)})
        .shade(metal, 1.7f);
    brush.bend({{at(-0.92f, 0.2f), at(0, 0.5f), at(0.92f, 0.2f)}}).line(metal.dark, 1.1f, 0.7f);
    brush.bend({{at(-0.62f, -0.2f), at(-0.4f, -0.56f), at(0, -0.72f)}}).line(0xffffff, 1.9f, 0.75f);
}

void arm(Brush& brush, const Looks& looks, std::initializer_list<Point> line) {
    const Ink& sleeve = looks.chest == Chest::Apron ? *looks.skin : *looks.cloth;
    const float width = looks.build == Build::Broad ? 18.0f : breadth(looks) < 0 ? 12.5f : 15.0f;
    std::vector<Point> points(line);
    brush.bend(points).line(sleeve.dark, width + 1.8f).line(sleeve.middle, width);
    for (Point& point : points) point += Point{-width * 0.2f, -1};
    brush.bend(points).line(sleeve.light, width * 0.26f, 0.55f);
}

void fingers(Brush& brush, const Ink& skin, Point at) {
    brush.box({at.x - 6.5f, at.y - 8.5f, 13, 17}, 5).shade(skin, 1.4f);
    for (int i = 0; i < 4; ++i)
        brush.box({at.x - 7, at.y - 8 + static_cast<float>(i) * 4.1f, 11.6f, 4.4f}, 2.2f).shade(skin, 0.9f);
    brush.turned(at, -14, [&] { brush.box({at.x - 4, at.y - 10.4f, 11.6f, 5}, 2.5f).shade(skin, 1); });
}

}  // namespace

void body(Brush& brush, const Looks& looks) {
    const float out = breadth(looks);
    const Ink& cloth = *looks.cloth;
    if (looks.chest != Chest::Apron) {
        brush.curve({{14 - out, 140}, {15 - out, 96}, {30, 80}, {52, 75}, {74, 80}, {90 + out, 96}, {92 + out, 140}})
            .fillDown(cloth.middle, cloth.dark)
            .rim(cloth.dark, 1.8f);
    }
    brush.curve({{21 - out, 140}, {19 - out, 98}, {32, 82}, {52, 77}, {70, 81}, {85 + out, 98}, {83 + out, 140}})
        .shade(looks.chest == Chest::Apron ? kCloth : cloth, 1.8f);
    switch (looks.chest) {
        case Chest::Plate:
            plate(brush, *looks.metal);
            break;
        case Chest::Scales:
            scales(brush, *looks.metal);
            break;
        case Chest::Jerkin:
            jerkin(brush, *looks.metal);
            break;
        case Chest::Robe:
            robe(brush, cloth, *looks.metal);
            break;
        case Chest::Apron:
            return apron(brush);
    }
    belt(brush, *looks.metal);
}

void neck(Brush& brush, const Looks& looks) {
    const Ink& skin = *looks.skin;
    const float slim = looks.isWoman() ? 3.0f : 0.0f;
    brush.curve({{45 + slim, 50}, {62 - slim, 50}, {62 - slim, 68}, {66, 79}, {54, 87}, {40, 79}, {44 + slim, 68}})
        .fillDown(skin.dark, skin.middle)
        .rim(skin.dark, 1.4f);
}

void collar(Brush& brush, const Looks& looks) {
    if (!wearsArmour(looks)) return;
    brush.curve({{36, 75}, {43, 78}, {53, 83}, {62, 79}, {70, 73}, {69, 82}, {60, 90}, {52, 92}, {43, 89}, {36, 83}})
        .shade(looks.chest == Chest::Jerkin ? *looks.cloth : *looks.metal, 1.7f);
    brush.circle({51, 87}, 3.8f).shade(kRuby, 1.1f);
    brush.circle({49.8f, 85.8f}, 1.1f).fill(0xffffff, 0.8f);
}

void fur(Brush& brush) {
    constexpr Ink kFur{0xf6ecd8, 0xc0a47c, 0x5d452c};
    constexpr Point kNeck{53, 72};
    // Layer upon layer, from the lower edge to the neck.
    for (const float reach : {1.0f, 0.8f, 0.6f}) {
        std::vector<Point> outline{{39, 70}, {45, 80}, {53, 84}, {62, 80}, {68, 70}};
        int tuft = 0;
        for (const float degrees : steps(-4, 186, 8.5f)) {
            // Tips and dips take turns; no two tufts are of one length.
            const float length = reach * (tuft % 2 == 0 ? 1.0f + 0.03f * static_cast<float>(tuft * 5 % 4) : 0.87f);
            const float angle = degrees * 0.01745f;
            outline.push_back(kNeck + Point{45 * std::cos(angle), 12 + 27 * std::sin(angle)} * length);
            ++tuft;
        }
        tufts(brush, outline).shade(kFur, 1.3f);
    }
}

void farArm(Brush& brush, const Looks& looks) {
    const float x = 20 - breadth(looks);
    arm(brush, looks, {{x, 96}, {x - 6, 114}, {x - 4, 138}});
    if (isInFarHand(looks.tool)) arm(brush, looks, {{x - 3, 138}, gripOf(looks.tool).hand + Point{0, 9}});
    if (wearsArmour(looks)) shoulderPlate(brush, looks, {x, 93}, 11 + breadth(looks) * 0.4f);
}

void nearArm(Brush& brush, const Looks& looks) {
    const float x = 83 + breadth(looks);
    arm(brush, looks, {{x, 96}, {x + 7, 114}, {x + 5, 138}});
    if (looks.tool != Looks::Tool::Unarmed && !isInFarHand(looks.tool))
        arm(brush, looks, {{x + 4, 138}, gripOf(looks.tool).hand + Point{1, 9}});
    if (wearsArmour(looks)) shoulderPlate(brush, looks, {x + 1, 92}, 13 + breadth(looks) * 0.4f);
}

void hand(Brush& brush, const Looks& looks, Point at, Hold hold) {
    const Ink& skin = gripOf(looks.tool).isBare || looks.chest == Chest::Apron ? *looks.skin : kLeather;
    if (hold == Hold::Fist) return fingers(brush, skin, at);
    brush
        .curve({{at.x - 11, at.y - 5},
                {at.x - 3, at.y + 0.4f},
                {at.x + 8, at.y - 3},
                {at.x + 10, at.y + 4},
                {at.x + 3, at.y + 10},
                {at.x - 6, at.y + 7}})
        .shade(skin, 1.4f);
    brush.bend({{{at.x - 8, at.y + 0.6f}, {at.x - 1, at.y + 4}, {at.x + 6, at.y + 2}}}).line(skin.dark, 0.9f, 0.7f);
}

}  // namespace figure
