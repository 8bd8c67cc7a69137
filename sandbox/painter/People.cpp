#include "sandbox/painter/People.h"

#include <cmath>

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"

using namespace ink;

namespace people {

namespace {

struct Looks {
    bool woman;
    const Ink* cloth;
    const Ink* metal;
    const Ink* hair;
    uint32_t skin;
    int head;
    bool beard;
};

constexpr std::array<const Ink*, 6> kCloths{&kRuby, &kSapphire, &kEmerald, &kAmethyst, &kAmber, &kTurquoise};
constexpr std::array<const Ink*, 3> kMetals{&kSteel, &kGold, &kBronze};
constexpr Ink kRedHair{0xe08a4c, 0xa8451c, 0x4a1a08};
constexpr Ink kWhiteHair{0xffffff, 0xcfd3da, 0x6a707c};
constexpr std::array<const Ink*, 5> kHairs{&kWood, &kCoal, &kGold, &kRedHair, &kWhiteHair};
constexpr std::array<uint32_t, 3> kSkins{0xf6cfa8, 0xe2ae80, 0xb97c50};

/// Spreads neighbouring numbers over all looks.
unsigned mixed(int number, unsigned about) {
    return (static_cast<unsigned>(number) * 2654435761U + about * 40503U) >> 13;
}

template <class List>
auto pick(const List& list, int number, unsigned about) {
    return list[mixed(number, about) % list.size()];
}

Looks looksOf(int number) {
    const bool woman = mixed(number, 1) % 3 == 0;
    return {woman,
            pick(kCloths, number, 2),
            pick(kMetals, number, 3),
            pick(kHairs, number, 4),
            pick(kSkins, number, 5),
            static_cast<int>(mixed(number, 6) % 4),
            !woman && mixed(number, 7) % 2 == 0};
}

void shoulders(Brush& brush, const Looks& looks) {
    brush.curve({{4, 112}, {8, 84}, {30, 74}, {50, 72}, {70, 74}, {92, 84}, {96, 112}}).shade(*looks.cloth, 2);
    for (const float side : {-1.0f, 1.0f}) {
        const float x = 50 + side * 36;
        brush.curve({{x - 16, 100}, {x - 14, 82}, {x, 76}, {x + 14, 82}, {x + 16, 100}}).shade(*looks.metal, 2);
        brush.curve({{x - 11, 98}, {x - 9, 86}, {x, 82}, {x + 9, 86}, {x + 11, 98}})
            .line(looks.metal->dark, 1.3f, 0.6f);
    }
    brush.curve({{34, 76}, {50, 70}, {66, 76}, {60, 88}, {50, 91}, {40, 88}}).shade(*looks.metal, 1.8f);
    brush.circle({50, 84}, 4).shade(kRuby, 1.2f);
}

void face(Brush& brush, const Looks& looks) {
    const uint32_t dark = 0x3a2013;
    brush.box({42, 60, 16, 18}, 5).fill(looks.skin).line(kSkin.dark, 1.2f, 0.6f);
    for (const float x : {30.0f, 70.0f}) brush.ellipse({x, 46}, 4, 6).fill(looks.skin).line(kSkin.dark, 1.3f, 0.8f);
    const float jaw = looks.woman ? 7.0f : 10.0f;
    brush
        .curve({{50, 20},
                {66, 25},
                {70, 44},
                {65, 60},
                {50 + jaw, 69},
                {50, 71},
                {50 - jaw, 69},
                {35, 60},
                {30, 44},
                {34, 25}})
        .fillOut(looks.skin, looks.skin)
        .hollow(4, 0.16f)
        .line(kSkin.dark, 1.5f);
    for (const float side : {-1.0f, 1.0f}) {
        const float x = 50 + side * 9;
        brush.ellipse({x, 46}, 4.6f, looks.woman ? 3.2f : 2.5f).fill(0xffffff).line(dark, 1);
        brush.circle({x, 46}, 2.2f).fill(looks.cloth->dark);
        brush.path({{x - 5.5f, 40.5f - side}, {x + 5.5f, 40.5f + side}})
            .line(looks.hair->dark, looks.woman ? 1.5f : 2.6f);
    }
    brush.path({{50, 46}, {47.5f, 55}, {51, 56}}).line(kSkin.dark, 1.5f, 0.8f);
    brush.curve({{43, 62}, {50, 60.5f}, {57, 62}, {50, 65}}).fill(looks.woman ? 0xc2463f : 0x9a5a44);
}

void beard(Brush& brush, const Looks& looks) {
    brush.curve({{32, 52}, {38, 58}, {50, 57}, {62, 58}, {68, 52}, {66, 68}, {56, 82}, {50, 85}, {44, 82}, {34, 68}})
        .shade(*looks.hair, 1.3f);
    brush.curve({{44, 63}, {50, 62}, {56, 63}, {50, 66}}).fill(0x5a2a20);
}

void hairBehind(Brush& brush, const Looks& looks) {
    if (looks.woman) {
        brush
            .curve({{50, 12}, {74, 20}, {80, 50}, {84, 84}, {66, 92}, {50, 70}, {34, 92}, {16, 84}, {20, 50}, {26, 20}})
            .shade(*looks.hair, 1.5f);
    }
}

void hairInFront(Brush& brush, const Looks& looks) {
    if (looks.woman) {
        brush.curve({{28, 48}, {27, 24}, {50, 10}, {73, 24}, {72, 48}, {66, 32}, {52, 24}, {36, 32}})
            .shade(*looks.hair, 1.3f);
    } else {
        brush.curve({{28, 44}, {27, 24}, {50, 10}, {73, 24}, {72, 44}, {67, 30}, {56, 28}, {44, 31}, {33, 31}})
            .shade(*looks.hair, 1.3f);
    }
}

void onTheHead(Brush& brush, const Looks& looks) {
    if (looks.head == 1) {
        brush.polygon({{29, 12}, {37, 22}, {50, 6}, {63, 22}, {71, 12}, {69, 32}, {50, 28}, {31, 32}})
            .shade(kGold, 1.5f);
        brush.circle({50, 22}, 2.8f).shade(kRuby, 0.8f);
    } else if (looks.head == 2 && !looks.woman) {
        brush.curve({{26, 60}, {24, 26}, {50, 7}, {76, 26}, {74, 60}, {67, 54}, {66, 36}, {50, 33}, {34, 36}, {33, 54}})
            .shade(*looks.metal, 1.8f);
        brush.box({47, 8, 6, 42}, 2).shade(kGold, 1.2f);
    } else if (looks.head == 3) {
        brush.curve({{22, 78}, {20, 34}, {50, 2}, {80, 34}, {78, 78}, {70, 58}, {68, 32}, {50, 20}, {32, 32}, {30, 58}})
            .shade(*looks.cloth, 1.8f);
    }
}

void bust(Brush& brush, const Looks& looks) {
    hairBehind(brush, looks);
    shoulders(brush, looks);
    face(brush, looks);
    if (looks.beard) beard(brush, looks);
    hairInFront(brush, looks);
    onTheHead(brush, looks);
}

/// As wide as the picture, standing on its lower edge.
void standing(Brush& brush, const Looks& looks) {
    const float size = std::min(brush.width(), brush.height() * 0.94f);
    brush.within({(brush.width() - size) / 2, brush.height() - size, size, size}, [&] { bust(brush, looks); });
}

void ground(Brush& brush, const Ink& ink) {
    brush.box(brush.all()).fillOut(ink.middle, ink.dark);
    const Point middle{brush.width() / 2, brush.height() * 0.4f};
    brush.star(middle, 12, brush.height(), brush.height() * 0.12f).fill(0xffffff, 0.07f);
    brush.box(brush.all()).hollow(brush.width() * 0.08f, 0.4f);
}

/// A tall window that lets the evening in, between pillars and banners.
void hall(Brush& brush, const Ink& cloth) {
    const float width = brush.width();
    const float height = brush.height();
    brush.box(brush.all()).fillDown(0x4a4038, 0x1c1612);
    for (const float y : steps(0, height, height / 11)) brush.path({{0, y}, {width, y}}).line(0x120d0a, 2, 0.35f);
    brush
        .curve({{width * 0.24f, height},
                {width * 0.24f, height * 0.32f},
                {width / 2, height * 0.03f},
                {width * 0.76f, height * 0.32f},
                {width * 0.76f, height}})
        .fillDown(0xfff0b8, 0xd2672c)
        .line(kStone.dark, 12)
        .line(kStone.middle, 7);
    brush.star({width / 2, height * 0.42f}, 16, height, height * 0.1f).fill(0xfff3cf, 0.13f);
    for (const float x : {0.04f, 0.83f}) {
        const float left = width * x;
        const float right = left + width * 0.13f;
        brush
            .polygon({{left, 0},
                      {right, 0},
                      {right, height * 0.6f},
                      {(left + right) / 2, height * 0.53f},
                      {left, height * 0.6f}})
            .shade(cloth, 2)
            .line(kGold.middle, 2.5f);
        brush.star({(left + right) / 2, height * 0.3f}, 5, width * 0.04f, width * 0.017f).shade(kGold, 1);
    }
}

void framed(Brush& brush, Looks looks, bool woman) {
    looks.woman = woman;
    looks.beard = looks.beard && !woman;
    ground(brush, *looks.cloth);
    standing(brush, looks);
}

}  // namespace

void portrait(Brush& brush, int number) {
    const Looks looks = looksOf(number);
    framed(brush, looks, looks.woman);
}
void man(Brush& brush, int number) {
    framed(brush, looksOf(number), false);
}
void woman(Brush& brush, int number) {
    framed(brush, looksOf(number), true);
}

void ruler(Brush& brush, bool woman) {
    const Looks lady{true, &kEmerald, &kGold, &kRedHair, 0xf9d6b2, 1, false};
    const Looks lord{false, &kRuby, &kSteel, &kWood, 0xefc095, 1, true};
    const Looks& looks = woman ? lady : lord;
    hall(brush, *looks.cloth);
    standing(brush, looks);
}

void speaker(Brush& brush, int number) {
    standing(brush, looksOf(number));
}

void soldier(Brush& brush, int number) {
    using Weapon = void (*)(Brush&);
    // The number's digits are 12, house, grade, class and 0; the wall is a building.
    constexpr std::array<const Ink*, 5> houses{&kSapphire, &kRuby, &kEmerald, &kAmber, &kAmethyst};
    constexpr std::array<Weapon, 7> weapons{emblem::trap, emblem::tower, emblem::staff,   emblem::horse,
                                            emblem::bow,  emblem::spear, emblem::ballista};
    const bool isWall = number < 100'000;
    const int grade = number / 100 % 10;
    const Ink& ink = *houses[static_cast<size_t>(number / 1000 % 10) % houses.size()];
    const Weapon weapon = weapons[static_cast<size_t>(number / 10 % 10) % weapons.size()];
    ground(brush, ink);
    const float size = brush.width();
    if (isWall || grade >= 3) {
        const Weapon engine = isWall ? emblem::wall : grade == 3 ? emblem::catapult : weapon;
        brush.within({size * 0.1f, 0, size * 0.8f, brush.height()}, [&] { engine(brush); });
        return;
    }
    brush.within({size * 0.02f, brush.height() - size * 0.98f, size * 0.96f, size * 0.96f}, [&] {
        brush.curve({{2, 104}, {8, 70}, {32, 58}, {68, 58}, {92, 70}, {98, 104}}).shade(ink, 2);
        brush.within({22, 8, 56, 62}, [&] { emblem::helmet(brush); });
        brush.box({30, 66, 40, 38}, 6).shade(kSteel, 2);
    });
    brush.within({size * 0.36f, brush.height() - size * 0.64f, size * 0.62f, size * 0.62f},
                 [&] { (number % 1000 == 230 ? emblem::cloak : weapon)(brush); });
}

void walker(Brush& brush, int number) {
    const float swing = number % 2 == 0 ? 5.0f : -5.0f;
    brush.within(brush.all(), [&] {
        brush.ellipse({50, 92}, 26, 6).fill(0, 0.3f);
        for (const float side : {-1.0f, 1.0f})
            brush.box({46 + side * 9 + side * swing * 0.4f, 66 + side * swing * 0.5f, 9, 24}, 3).shade(kLeather, 2);
        brush.curve({{30, 74}, {32, 42}, {50, 34}, {68, 42}, {70, 74}, {50, 80}}).shade(kSteel, 3);
        brush.curve({{26, 78}, {30, 42}, {42, 40}, {36, 82}}).shade(kRuby, 2);
        brush.circle({50, 26}, 14).shade(kSteel, 3);
        brush.box({42, 24, 16, 5}, 2).fill(0x140d08);
        brush.turned({72, 56}, swing, [&] { brush.box({71, 16, 5, 66}, 2).shade(kWood, 1.5f); });
        brush.polygon({{73, 4}, {79, 18}, {67, 18}}).shade(kSilver, 2);
    });
}

void townsman(Brush& brush, int number, bool away) {
    const float swing = number % 2 == 0 ? 6.0f : -6.0f;
    brush.within(brush.all(), [&] {
        brush.ellipse({52, 92}, 26, 7).fill(0, 0.3f);
        for (const float side : {-1.0f, 1.0f})
            brush.box({45 + side * 9, 64 + side * swing * 0.5f, 10, 26}, 4).shade(kLeather, 2);
        for (const float side : {-1.0f, 1.0f})
            brush.turned({50 + side * 17, 44}, -side * 8, [&] {
                brush.box({45 + side * 20, 42 + side * swing * 0.4f, 10, 28}, 5).shade(kSapphire, 2);
            });
        brush.curve({{30, 76}, {34, 42}, {50, 36}, {66, 42}, {70, 76}, {50, 80}}).shade(kSapphire, 2.5f);
        brush.box({32, 62, 36, 5}).fill(kLeather.dark);
        brush.circle({50, 24}, 15).shade(away ? kWood : kSkin, 2.5f);
        if (away) return;
        brush.curve({{34, 22}, {38, 9}, {50, 6}, {62, 9}, {66, 22}, {50, 17}}).shade(kWood, 2);
        for (const float x : {44.0f, 56.0f}) brush.circle({x, 25}, 1.8f).fill(0x20120a);
    });
}

void pigeon(Brush& brush, int number) {
    constexpr float kBeats = 16;
    const float beat = std::cos(static_cast<float>(number) * 4 * 3.14159f / kBeats);
    brush.within(brush.all(), [&] {
        const auto wing = [&](float root, float shade) {
            const float tip = 46 - 36 * beat;
            brush
                .curve({{root + 10, 48},
                        {root - 2, (48 + tip) / 2},
                        {root - 16, tip},
                        {root - 20, tip + 8},
                        {root - 12, 54}})
                .shade(kSilver, 2.5f)
                .fill(kSteel.dark, shade);
        };
        wing(58, 0.35f);
        brush.polygon({{24, 48}, {4, 42}, {6, 56}}).shade(kSteel, 2);
        brush.curve({{18, 50}, {40, 42}, {68, 42}, {78, 50}, {60, 60}, {36, 60}}).shade(kSilver, 2.5f);
        brush.circle({79, 44}, 9).shade(kSteel, 2.5f);
        brush.polygon({{87, 42}, {97, 45}, {87, 48}}).shade(kAmber, 1);
        brush.circle({81, 42}, 1.6f).fill(0x20120a);
        wing(50, 0);
    });
}

}  // namespace people
