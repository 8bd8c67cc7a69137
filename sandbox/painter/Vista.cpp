#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Scenery.h"

using namespace ink;

namespace scenery {

namespace {

struct Hill {
    /// Of the height.
    float top;
    uint32_t light;
    uint32_t dark;
    /// Where it is highest, of the width.
    float middle;
};
constexpr std::array kHills{Hill{0.42f, 0x9dbfa6, 0x7fa98a, 0.3f}, Hill{0.56f, 0x8fb763, 0x5f8a3e, 0.75f},
                            Hill{0.72f, 0xa9c96c, 0x6d9142, 0.2f}};

void country(Brush& brush, const Ink& hour) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box(brush.all()).fillDown(hour.middle, hour.light);
    brush.circle({w * 0.1f, h * 0.16f}, h / 2).fillOut(0xffffff, 0xffffff, 0.95f, 0);
    for (const Point cloud : {Point{0.33f, 0.14f}, Point{0.42f, 0.24f}}) {
        for (const float x : {-0.04f, 0.0f, 0.035f})
            brush.ellipse({w * (cloud.x + x), h * cloud.y}, w * 0.05f, h * 0.045f).fillOut(0xffffff, 0xffffff, 0.8f, 0);
    }
    for (const Hill& hill : kHills) {
        if (&hill == &kHills.back()) {
            for (const Point tree : {Point{0.035f, 0.78f}, Point{0.385f, 0.8f}}) {
                const float size = h * 0.32f;
                brush.within({w * tree.x - size / 2, h * tree.y - size, size, size}, [&] { plant::tree(brush); });
            }
        }
        const float top = h * hill.top;
        brush
            .curve({{-w * 0.2f, h * 1.4f},
                    {-w * 0.1f, top + h * 0.07f},
                    {w * hill.middle, top},
                    {w * (hill.middle + 0.35f), top + h * 0.06f},
                    {w * 1.1f, top + h * 0.03f},
                    {w * 1.2f, h * 1.4f}})
            .fillDown(hill.light, hill.dark);
    }
}

}  // namespace

/// A fire between the tents, and who sits there.
void campfire(Brush& brush) {
    building::marquee(brush, {18, 74}, 34, kRuby, kGold);
    building::marquee(brush, {84, 72}, 32, kCloth, kSapphire);
    for (const Point at : {Point{34, 78}, Point{66, 80}})
        brush.within({at.x - 18, at.y - 34, 36, 36},
                     [&] { at.x < 50 ? people::hiredAxeman(brush) : people::hiredArcher(brush); });
    brush.ellipse({50, 90}, 22, 7).fillOut(0xffd873, 0xff9a3a, 0.7f, 0);
    brush.within({38, 68, 24, 26}, [&] { emblem::flame(brush); });
    for (const float lean : {-24.0f, 24.0f})
        brush.turned({50, 94}, lean, [&] { brush.box({38, 92, 24, 5}, 2).shade(kWood, 1); });
}

/// The dovecote, from which news flies.
void dovecote(Brush& brush) {
    masonry::tower(brush, {40, 92}, 17, 50, kParchment);
    for (const Point hole : {Point{32, 56}, Point{44, 58}, Point{32, 70}, Point{44, 72}})
        brush
            .curve({hole + Point{-3, 4}, hole + Point{-3, 4}, hole + Point{-3, -2}, hole + Point{0, -5},
                    hole + Point{3, -2}, hole + Point{3, 4}, hole + Point{3, 4}})
            .fill(0x2a1a0e);
    masonry::cone(brush, {40, 42}, 22, 26, kRuby);
    brush.curve({{33, 99}, {33, 99}, {33, 88}, {39, 83}, {45, 88}, {45, 100}, {45, 100}}).shade(kWood, 1);
    for (const Point at : {Point{74, 16}, Point{90, 40}, Point{10, 22}}) {
        brush.curve({at + Point{-11, 1}, at + Point{-2, -3}, at + Point{7, -3}, at + Point{10, 0}, at + Point{3, 4}})
            .shade(kCloth, 1);
        brush.curve({at + Point{-2, 0}, at + Point{-9, -11}, at + Point{-4, -12}, at + Point{4, -2}}).shade(kCloth, 1);
        brush.polygon({at + Point{10, -1}, at + Point{13, 0}, at + Point{10, 1}}).fill(kAmber.middle);
    }
    brush.within({66, 70, 30, 30}, [&] { emblem::letter(brush); });
}

/// Where friends meet: their colours stand around the table.
void roundTable(Brush& brush) {
    struct Standard {
        float x;
        const Ink& cloth;
    };
    for (const auto& [x, cloth] :
         {Standard{14, kRuby}, Standard{38, kSapphire}, Standard{62, kEmerald}, Standard{86, kAmethyst}})
        brush.within({x - 21, 6, 42, 58}, [&] { emblem::banner(brush, cloth); });
    brush.ellipse({50, 92}, 46, 9).fill(0, 0.25f);
    brush.box({42, 74, 16, 18}, 3).shade(kWood, 1.4f);
    brush.ellipse({50, 76}, 46, 17).shade(kWood, 1.6f);
    brush.ellipse({50, 73}, 46, 17).shade(kWood, 1.6f);
    brush.ellipse({50, 73}, 36, 12).line(kWood.dark, 1, 0.5f);
    for (const Point at : {Point{20, 72}, Point{38, 64}, Point{64, 64}, Point{80, 72}, Point{62, 82}, Point{36, 82}}) {
        brush.polygon({at + Point{-3.5f, -11}, at + Point{3.5f, -11}, at + Point{1.5f, -4}, at + Point{-1.5f, -4}})
            .shade(kGold, 0.9f);
        brush.ellipse(at + Point{0, -1}, 3, 1.4f).shade(kGold, 0.7f);
    }
    brush.within({40, 58, 20, 18}, [&] { emblem::bread(brush); });
}

/// Many hands make a house.
void buildingSite(Brush& brush) {
    const masonry::Block house{{46, 92}, 34, 30, 24};
    masonry::shadeBelow(brush, house);
    paint(brush, house, kStone);
    cover(brush, house, kEarth);
    masonry::door(brush, house.rightWall(), 15, 10, 17);
    for (const float along : {2.0f, 17.0f, 32.0f}) {
        const Point foot = house.leftWall().at(along, -4);
        brush.path({foot, foot - Point{0, 52}}).line(kWood.dark, 3.4f).line(kWood.light, 1.6f);
    }
    for (const float up : {14.0f, 34.0f})
        brush.path({house.leftWall().at(0, up), house.leftWall().at(35, up)}).line(kWood.dark, 4).line(kWood.light, 2);
    brush.within({46, -2, 52, 62}, [&] { emblem::crane(brush); });
    brush.within({74, 66, 24, 24}, [&] { emblem::hammer(brush); });
}

/// Three steps, the highest for the first.
void podium(Brush& brush) {
    for (const float x : {10.0f, 90.0f}) brush.within({x - 20, 10, 40, 66}, [&] { emblem::banner(brush, kRuby); });
    struct Step {
        float x;
        float height;
        const Ink& metal;
    };
    for (const auto& [x, height, metal] : {Step{24, 22, kSilver}, Step{76, 16, kBronze}, Step{50, 34, kGold}}) {
        const masonry::Block block{{x, 98}, 15, 15, height};
        paint(brush, block, kCloth);
        cover(brush, block, kCloth);
        brush.circle(block.leftWall().at(7.5f, height / 2), 4.5f).shade(metal, 0.9f);
    }
    brush.within({31, 10, 38, 46}, [&] { emblem::trophy(brush); });
}

/// Who keeps watch before the gate.
void watch(Brush& brush) {
    brush.within({2, 0, 96, 92}, [&] { building::cityWall(brush); });
    for (const float x : {14.0f, 86.0f}) brush.within({x - 20, 56, 40, 44}, [&] { people::hiredAxeman(brush); });
}

void vista(Brush& brush, void (*subject)(Brush&), const Ink& hour) {
    const float w = brush.width();
    const float h = brush.height();
    const Rect frame{3, 3, w - 6, h - 6};
    constexpr float kCorner = 10;
    brush.box(frame, kCorner);
    brush.inside([&] {
        country(brush, hour);
        brush.box(frame, kCorner).fill(hour.dark, 0.22f);
        brush.ellipse({w * 0.78f, h / 2}, w * 0.42f, h * 0.9f).fillOut(kBoard.dark, kBoard.dark, 0.75f, 0);
        if (subject == nullptr) return;
        const float size = h * 0.84f;
        brush.ellipse({w * 0.23f, h * 0.9f}, size * 0.6f, size * 0.12f).fillOut(0x1c2a10, 0x1c2a10, 0.55f, 0);
        brush.within({w * 0.22f - size / 2, h * 0.95f - size, size, size}, [&] { subject(brush); });
    });
    brush.box({w * 0.46f, h * 0.08f, w * 0.51f, h * 0.84f}, 8).fill(kBoard.dark, 0.72f).line(kGold.middle, 1.2f, 0.7f);
    brush.box(frame, kCorner).line(kGold.dark, 6).line(kGold.middle, 3).line(kGold.light, 1);
}

}  // namespace scenery
