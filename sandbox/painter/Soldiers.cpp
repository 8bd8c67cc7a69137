#include <algorithm>
#include <array>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/People.h"

using namespace ink;

// A card is 100 wide here and about 127 high: its foot lies at 100, its top above 0. The lowest fifth may be hidden by
// a count, so that whatever tells the kind stands above it.

namespace people {

namespace {

constexpr uint32_t kPupil = 0x20120a;

/// The colours of the four houses' soldiers, and of those who ride mammoths.
constexpr std::array<const Ink*, 5> kHouseInks{&kSapphire, &kRuby, &kEmerald, &kAmber, &kSlate};

void houseGround(Brush& brush, const Ink& house) {
    const Rect all = brush.all();
    brush.box(all).fillDown(house.middle, house.dark);
    brush.ellipse({all.width / 2, all.height * 0.46f}, all.width * 0.62f, all.height * 0.48f)
        .fillOut(house.light, house.middle, 0.85f, 0);
    brush.box(all).hollow(all.width * 0.05f, 0.35f);
}

/// Brows that fall towards the nose, below the shadow of helmet or hood.
void sternEyes(Brush& brush, Point middle) {
    for (const float side : {-1.0f, 1.0f}) {
        brush.circle({middle.x + side * 5.6f, middle.y}, 1.9f).fill(kPupil);
        brush.path({{middle.x + side * 9, middle.y - 5.4f}, {middle.x + side * 2.4f, middle.y - 2.8f}})
            .line(kPupil, 2.2f);
    }
}

void nasalHelmet(Brush& brush) {
    brush.curve({{34, 62}, {32, 44}, {38, 31}, {50, 26}, {62, 31}, {68, 44}, {66, 62}, {62, 51}, {50, 46}, {38, 51}})
        .shade(kSteel, 2.2f);
    brush.polygon({{47.5f, 26}, {52.5f, 26}, {52.5f, 54}, {50, 59}, {47.5f, 54}}).shade(kGold, 1.4f);
}
void plumedHelmet(Brush& brush) {
    brush.curve({{50, 29}, {51, 18}, {63, 13}, {76, 20}, {81, 40}, {74, 56}, {70, 40}, {62, 29}}).shade(kCloth, 2);
    nasalHelmet(brush);
}
void turban(Brush& brush) {
    brush.curve({{64, 44}, {72, 46}, {74, 66}, {66, 74}, {62, 60}}).shade(kCloth, 2);
    brush.polygon({{46, 26}, {50, 10}, {54, 26}}).shade(kGold, 1.8f);
    brush.curve({{31, 48}, {30, 36}, {38, 26}, {50, 22}, {62, 26}, {70, 36}, {69, 48}, {50, 45}}).shade(kCloth, 2.2f);
    brush.bend({{{32, 40}, {48, 30}, {62, 26}}}).line(kCloth.dark, 1.6f, 0.7f);
    brush.bend({{{36, 46}, {54, 38}, {69, 38}}}).line(kCloth.dark, 1.6f, 0.7f);
    brush.circle({50, 40}, 4).shade(kEmerald, 1.6f);
}
void kettleHat(Brush& brush) {
    brush.curve({{35, 46}, {36, 32}, {50, 24}, {64, 32}, {65, 46}}).shade(kIron, 2.2f);
    brush.curve({{24, 50}, {36, 42}, {50, 40}, {64, 42}, {76, 50}, {62, 50}, {50, 47}, {38, 50}}).shade(kIron, 2.2f);
    brush.bend({{{40, 38}, {43, 31}, {49, 28}}}).line(0xffffff, 2, 0.6f);
}
void furCap(Brush& brush) {
    for (const float side : {-1.0f, 1.0f}) {
        const auto by = [&](float x, float y) { return Point{50 + side * x, y}; };
        brush.curve({by(14, 36), by(26, 30), by(28, 14), by(28, 14), by(34, 32), by(18, 44)}).shade(kParchment, 1.8f);
    }
    brush.curve({{32, 64}, {29, 44}, {38, 28}, {50, 23}, {62, 28}, {71, 44}, {68, 64}, {62, 50}, {50, 45}, {38, 50}})
        .shade(kWood, 2.2f);
    for (const float x : {39.0f, 46.0f, 54.0f, 61.0f}) brush.path({{x, 32}, {x, 40}}).line(kWood.light, 2, 0.8f);
}

/// Each land arms its soldiers in its own way.
void helmetedHead(Brush& brush, Point at, const Ink& house) {
    brush.within({at.x - 50, at.y - 50, 100, 100}, [&] {
        brush.curve({{37, 46}, {50, 40}, {63, 46}, {61, 62}, {50, 69}, {39, 62}}).shade(kSkin, 2);
        sternEyes(brush, {50, 54});
        constexpr std::array<void (*)(Brush&), 5> kHelmets{nasalHelmet, plumedHelmet, turban, kettleHat, furCap};
        const auto place = std::find(kHouseInks.begin(), kHouseInks.end(), &house) - kHouseInks.begin();
        kHelmets[static_cast<size_t>(place) % kHelmets.size()](brush);
    });
}

void hoodedHead(Brush& brush, Point at, const Ink& cloth) {
    brush.within({at.x - 50, at.y - 50, 100, 100}, [&] {
        brush.curve({{50, 20}, {66, 32}, {72, 56}, {70, 76}, {50, 80}, {30, 76}, {28, 56}, {34, 32}})
            .shade(cloth, 2.4f);
        brush.ellipse({50, 55}, 14, 16).fill(cloth.dark);
        brush.curve({{39, 50}, {50, 46}, {61, 50}, {59, 62}, {50, 69}, {41, 62}}).shade(kSkin, 0);
        sternEyes(brush, {50, 56});
    });
}

void shieldOfHouse(Brush& brush, const Rect& place, const Ink& house) {
    brush.within(place, [&] { emblem::houseShield(brush, house, 250 / place.width); });
}

void body(Brush& brush, const Ink& cloth) {
    brush.curve({{6, 106}, {8, 66}, {24, 52}, {50, 48}, {76, 52}, {92, 66}, {94, 106}}).shade(cloth, 2.5f);
}

/// A sleeve that ends in a glove around a shaft.
void armTo(Brush& brush, Point elbow, Point hand, const Ink& sleeve) {
    brush.path({elbow, hand}).line(sleeve.dark, 17).line(sleeve.middle, 12.5f);
    brush.path({elbow + Point{-3, -2}, hand + Point{-3, -2}}).line(sleeve.light, 2.6f, 0.6f);
    brush.circle(hand, 7.5f).shade(kLeather, 2);
}

void footSoldier(Brush& brush, const Ink& house, bool defends) {
    if (defends) {
        brush.box({83, -6, 6, 112}, 2).shade(kWood, 2);
        brush.polygon({{86, -25}, {95, -9}, {86, 4}, {77, -9}}).shade(kSilver, 2.2f);
    }
    body(brush, house);
    brush.curve({{28, 106}, {24, 66}, {50, 54}, {76, 66}, {72, 106}}).shade(kSteel, 2.5f);
    brush.bend({{{32, 94}, {31, 78}, {36, 68}}}).line(0xffffff, 3, 0.7f);
    brush.within({-22, -30, 120, 120}, [&] { helmetedHead(brush, {defends ? 54.0f : 46.0f, 50}, house); });
    if (defends) return shieldOfHouse(brush, {2, 42, 64, 64}, house);
    brush.box({73, -20, 7, 126}, 3).shade(kWood, 2.2f);
    const auto blade = [&] {
        brush.curve({{75, -6}, {63, -20}, {56, -14}, {53, 2}, {57, 18}, {63, 23}, {75, 10}}).shade(kSilver, 2.4f);
        brush.bend({{{59, -11}, {56.5f, 2}, {60, 15}}}).line(0xffffff, 2, 0.9f);
    };
    blade();
    brush.mirrored(76.5f, blade);
    armTo(brush, {92, 104}, {77, 68}, house);
}

void horseBelow(Brush& brush, const Ink& house) {
    brush.curve({{14, 50}, {4, 46}, {-2, 62}, {0, 84}, {8, 72}, {16, 66}}).shade(kCoal, 2);
    const auto leg = [&](Point hip, Point knee, Point hoof, const Ink& coat) {
        brush.path({hip, knee, hoof}).line(coat.dark, 11).line(coat.middle, 7);
        brush.path({hoof, hoof + Point{3, 1}}).line(kCoal.dark, 9);
    };
    leg({66, 64}, {84, 66}, {86, 82}, kLeather);
    leg({22, 64}, {12, 78}, {18, 92}, kLeather);
    leg({60, 66}, {72, 80}, {64, 94}, kWood);
    leg({30, 66}, {28, 80}, {38, 93}, kWood);
    brush
        .curve({{10, 56},
                {18, 44},
                {40, 46},
                {58, 42},
                {68, 26},
                {78, 14},
                {87, 16},
                {97, 32},
                {99, 40},
                {92, 44},
                {82, 37},
                {77, 50},
                {70, 66},
                {50, 71},
                {30, 71},
                {14, 68}})
        .shade(kWood, 2.5f);
    brush.polygon({{76, 17}, {77, 3}, {85, 15}}).shade(kWood, 2);
    brush.curve({{77, 10}, {65, 14}, {57, 28}, {53, 44}, {62, 40}, {69, 26}}).shade(kCoal, 2);
    brush.circle({86, 25}, 2.2f).fill(kPupil);
    brush.curve({{20, 45}, {54, 45}, {57, 62}, {38, 67}, {20, 62}}).shade(house, 2.2f);
}

void rider(Brush& brush, const Ink& house, bool defends) {
    horseBelow(brush, house);
    brush.curve({{22, 54}, {23, 26}, {38, 18}, {53, 26}, {54, 54}}).shade(kSteel, 2.4f);
    brush.within({-4, -42, 84, 84}, [&] { helmetedHead(brush, {50, 50}, house); });
    if (defends) return shieldOfHouse(brush, {14, 16, 50, 50}, house);
    brush.path({{2, 66}, {82, -12}}).line(kWood.dark, 7).line(kWood.light, 3.6f);
    brush.polygon({{70, 0}, {88, 12}, {58, 12}}).shade(house, 2.2f);
    brush.polygon({{94, -24}, {88, -5}, {76, -17}}).shade(kSilver, 2.2f);
    brush.circle({40, 29}, 6.5f).shade(kLeather, 2);
}

void archer(Brush& brush, const Ink& house, bool defends) {
    brush.turned({16, 50}, -14, [&] {
        brush.box({8, 20, 18, 60}, 4).shade(kLeather, 2.2f);
        for (const float x : {9.0f, 16.0f, 23.0f}) {
            brush.path({{x, 22}, {x, 4}}).line(kWood.dark, 2.5f);
            brush.polygon({{x - 3.5f, -10}, {x + 3.5f, -10}, {x + 3.5f, 8}, {x, 12}, {x - 3.5f, 8}})
                .shade(kCloth, 1.6f);
        }
    });
    body(brush, house);
    hoodedHead(brush, {42, 26}, house);
    brush.path({{66, -18}, {42, 54}, {74, 116}}).line(kCloth.light, 1.8f);
    brush.bend({{{64, -20}, {76, -12}, {92, 20}, {95, 48}, {91, 78}, {74, 116}}})
        .line(kWood.dark, 8)
        .line(kWood.light, 4.4f);
    brush.path({{40, 54}, {98, 49}}).line(kWood.dark, 4).line(kParchment.light, 2);
    brush.polygon({{107, 48}, {93, 41}, {95, 56}}).shade(kSteel, 1.8f);
    brush.circle({42, 54}, 6.5f).shade(kLeather, 2);
    if (defends) shieldOfHouse(brush, {-4, 46, 58, 58}, house);
}

void burningStaff(Brush& brush) {
    brush.box({85, 12, 6, 96}, 3).shade(kWood, 2);
    brush.circle({88, -2}, 24).fillOut(kAmber.light, kAmber.middle, 0.9f, 0);
    brush.curve({{89, -26}, {95, -12}, {102, 0}, {97, 15}, {88, 19}, {78, 14}, {75, 0}, {80, -8}, {84, -4}})
        .shade(kRuby, 2);
    brush.curve({{89, -9}, {95, 4}, {92, 14}, {87, 16}, {82, 11}, {83, 2}}).fill(0xffd23a);
}

void mage(Brush& brush, const Ink& house, bool defends) {
    if (defends) {
        brush.box({85, 8, 6, 98}, 3).shade(kWood, 2);
        brush.circle({88, 0}, 20).fillOut(kTurquoise.light, kTurquoise.middle, 0.9f, 0);
        brush.circle({88, 0}, 10).shade(kTurquoise, 2.2f);
    }
    brush.curve({{-2, 108}, {14, 72}, {30, 46}, {58, 46}, {74, 72}, {88, 108}}).shade(house, 2.5f);
    brush.polygon({{36, 50}, {54, 50}, {60, 108}, {28, 108}}).shade(kGold, 2);
    brush.curve({{32, 26}, {58, 26}, {60, 44}, {45, 52}, {30, 44}}).shade(kSkin, 2);
    sternEyes(brush, {45, 35});
    brush.curve({{28, 34}, {36, 43}, {45, 40}, {54, 43}, {62, 34}, {60, 60}, {45, 86}, {30, 60}}).shade(kCloth, 2.2f);
    brush.curve({{4, 23}, {26, 14}, {64, 14}, {86, 23}, {64, 27}, {45, 25}, {26, 27}}).shade(house, 2.4f);
    brush.curve({{25, 18}, {34, -3}, {46, -19}, {68, -25}, {59, -12}, {60, -1}, {65, 18}, {45, 22}}).shade(house, 2.4f);
    brush.path({{27, 14}, {45, 17}, {63, 14}}).line(kGold.dark, 5).line(kGold.middle, 3);
    if (!defends) {
        burningStaff(brush);
        return armTo(brush, {66, 98}, {87, 66}, house);
    }
    brush.within({-6, 42, 62, 62}, [&] { emblem::rune(brush); });
}

void spy(Brush& brush, const Ink& house) {
    brush.curve({{0, 108}, {10, 66}, {26, 46}, {58, 46}, {74, 66}, {82, 108}}).shade(kNight, 2.5f);
    brush.curve({{42, -12}, {60, 2}, {66, 30}, {62, 56}, {42, 60}, {22, 56}, {18, 30}, {24, 2}}).shade(kNight, 2.5f);
    brush.ellipse({42, 27}, 16, 17).fill(kNight.dark);
    brush.curve({{29, 22}, {42, 17}, {55, 22}, {54, 32}, {42, 36}, {30, 32}}).shade(kSkin, 0);
    sternEyes(brush, {42, 28});
    brush.curve({{28, 33}, {42, 36}, {56, 33}, {54, 46}, {42, 51}, {30, 46}}).shade(house, 2);
    // The falcon on his glove looks away from him.
    brush.curve({{66, 84}, {80, 66}, {94, 62}, {96, 72}, {80, 92}, {72, 100}}).shade(kLeather, 2.4f);
    brush.polygon({{74, 52}, {88, 52}, {78, 92}, {68, 92}}).shade(kWood, 2);
    brush.curve({{78, -6}, {91, 0}, {95, 16}, {92, 44}, {82, 66}, {72, 60}, {68, 40}, {68, 12}}).shade(kBronze, 2.4f);
    brush.curve({{84, 18}, {92, 24}, {90, 44}, {82, 60}, {79, 40}}).shade(kCloth, 0);
    for (const float y : {30.0f, 38.0f, 46.0f}) brush.path({{83, y}, {88, y}}).line(kWood.middle, 2);
    brush.polygon({{92, 4}, {104, 10}, {93, 16}}).shade(kGold, 1.8f);
    brush.circle({86, 7}, 2.8f).fill(0xffd23a).line(kPupil, 1.8f);
}

/// The number's digits are 12, house, grade, class and the place among its kind; the wall is a building.
constexpr int kWall = 100'000;

const Ink& inkOf(int number) {
    const auto house = static_cast<size_t>(number / 1000 % 10);
    return *kHouseInks[number >= kWall && house < kHouseInks.size() ? house : 0];
}

/// Without a ground.
void oneOf(Brush& brush, int number, const Rect& place) {
    const int grade = number / 100 % 10;
    const int kind = number / 10 % 10;
    const Ink& ink = inkOf(number);
    const auto engine = [&](void (*paint)(Brush&)) {
        brush.within({place.x, place.y + place.height * 0.04f, place.width, place.height * 0.8f},
                     [&] { paint(brush); });
    };
    if (number < kWall) return engine(emblem::wall);
    if (grade == 3) return engine(emblem::catapult);
    if (grade == 4) return engine(kind == 0 ? emblem::trap : kind == 1 ? emblem::tower : emblem::ballista);
    brush.within({place.x, place.top() - place.width, place.width, place.width}, [&] {
        if (grade == 2) return spy(brush, ink);
        const bool defends = grade == 1;
        if (kind == 2) return mage(brush, ink, defends);
        if (kind == 3) return rider(brush, ink, defends);
        if (kind == 4) return archer(brush, ink, defends);
        footSoldier(brush, ink, defends);
    });
}

}  // namespace

void soldier(Brush& brush, int number) {
    houseGround(brush, inkOf(number));
    oneOf(brush, number, {0, 0, brush.width(), brush.height()});
}

void troop(Brush& brush, int number, int strength) {
    houseGround(brush, inkOf(number));
    struct Place {
        float x;
        float foot;
        float size;
    };
    // The hindmost come first; a small troop is the end of a large one. Shares of the picture.
    constexpr Place kPlaces[] = {{0.3f, 0.6f, 0.42f},   {0.7f, 0.6f, 0.42f},  {0.1f, 0.72f, 0.48f},
                                 {0.88f, 0.72f, 0.48f}, {0.48f, 0.8f, 0.54f}, {0.22f, 0.99f, 0.64f},
                                 {0.74f, 1, 0.66f}};
    const float width = brush.width();
    const float height = brush.height();
    for (const Place& place : std::span(kPlaces).last(static_cast<size_t>(strength))) {
        const Size size{width * place.size, width * place.size * 1.27f};
        oneOf(brush, number,
              {width * place.x - size.width / 2, height * place.foot - size.height, size.width, size.height});
    }
}

void hiredAxeman(Brush& brush) {
    brush.within({8, 20, 84, 84}, [&] { footSoldier(brush, kAmber, false); });
}
void hiredArcher(Brush& brush) {
    brush.within({6, 18, 84, 84}, [&] { archer(brush, kAmber, false); });
}
void hiredRider(Brush& brush) {
    brush.within({5, 16, 88, 88}, [&] { rider(brush, kAmber, false); });
}

}  // namespace people
