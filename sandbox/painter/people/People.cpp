#include "sandbox/painter/people/People.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/people/Bearing.h"
#include "sandbox/painter/people/Entrances.h"

using namespace ink;

namespace people {

namespace {

using namespace traits;

/// In the light of his place.
void paint(Brush& brush, const Looks& looks) {
    sculpture::Light light = figure::lightOf(looks.scene);
    if (looks.fire != nullptr) {
        light.ground = sculpture::colour(looks.fire->middle) * 2.2f;
        light.rim = sculpture::colour(looks.fire->light) * 2.6f;
    }
    figure::paint(brush, looks, light);
}

/// Whether a hat or his hair rises above his head.
bool isHigh(const Looks& looks) {
    return looks.hair == Bun || (looks.headgear != Bare && looks.headgear != Hood && looks.headgear != Circlet);
}

/// Where he moves to, so that there is room for his tool: -1 for our left. Folded arms hold it on the other side.
float towardsRoom(const Looks& looks) {
    if (looks.tool == Unarmed) return 0;
    return looks.isTurnedRound() == (looks.hold == Folded) ? -1 : 1;
}

/// High pictures show somebody down to his hips, square ones his head and his tool.
void standing(Brush& brush, const Looks& looks, void (*part)(Brush&, const Looks&) = paint) {
    const float width = brush.width();
    const float height = brush.height();
    const auto paintAt = [&](float left, float top, float size) {
        brush.within({left, top, size, size}, [&] { part(brush, looks); });
    };
    const bool hasHat = isHigh(looks);
    // On the highest ones he has as much of the place above him as they leave.
    if (height > width * 1.5f) {
        const float size = 1.42f * width;
        const float aside = 0.05f * towardsRoom(looks);
        return paintAt((width - size) / 2 + aside * size, height - 1.3f * size, size);
    }
    if (height > width * 1.1f) {
        // On a small one his name hides what lies below his shoulders.
        const bool isSmall = width < 200;
        const float size = (isSmall ? 1.5f : 1.24f) * looks.near * std::max(width, height / 1.3f);
        // Bare heads are lower than hats, and a tool needs room on its side. Who comes nearer keeps his eyes at their
        // place.
        constexpr float kEyes = 0.567f;
        const float top = kEyes - (kEyes - (hasHat ? 0.175f : 0.25f) - (isSmall ? 0.0f : 0.04f)) / looks.near;
        const float aside = 0.06f * towardsRoom(looks);
        return paintAt((width - size) / 2 + aside * size, -top * size, size);
    }
    const float size = width * (hasHat ? 1.66f : 1.9f);
    // Whoever turns his head has his face in the middle.
    const float aside = looks.isTurnedRound() ? 0.09f : -0.11f;
    paintAt((width - size) / 2 + aside * width, -height * (hasHat ? 0.46f : 0.66f), size);
}

/// Of his picture's width: his free hand needs room before him, and so do a shield and the head of an axe.
float roomBefore(const Looks& looks) {
    if (looks.tool == Unarmed) return 0.04f;
    if (looks.tool == Shield) return 0.075f;
    const bool isBroad = looks.tool == Axe || looks.tool == Hammer;
    return isBroad ? -0.06f * towardsRoom(looks) : 0;
}

/// Somebody who speaks, cut out as a whole: he looks at his words, which stand on his right. Tools need room beside
/// him. Below the picture's foot lies what is further down than so many of his hundredths.
void speaking(Brush& brush, Looks looks, float share, float foot) {
    if (looks.gaze == Left) looks.tilt = -looks.tilt;
    looks.gaze = Right;
    // A banner is too wide for either side, and what he carries would hide them.
    if (looks.tool == Banner) looks.tool = Unarmed;
    looks.hand = looks.tool == Unarmed ? Main : Other;
    const float width = share * brush.width();
    brush.lit(
        [&] {
            brush.within({(brush.width() - width) / 2 - roomBefore(looks) * width, brush.height() - foot / 100 * width,
                          width, width},
                         [&] { figure::paint(brush, looks); });
        },
        [&] {
            brush.graded({0.3f * brush.width(), 0.1f * brush.height()}, 0x8a8680,
                         {0.85f * brush.width(), 0.95f * brush.height()}, 0x74707e);
            brush.gleam(Point{0.9f, -0.35f} * (width * 0.014f), 0xffc070, 0.9f);
        });
}

/// Somebody at a place of the picture, which his story fills.
void inScene(Brush& brush, const Looks& looks, const Rect& place) {
    const auto somebody = [&](void (*part)(Brush&, const Looks&)) { brush.within(place, [&] { part(brush, looks); }); };
    figure::scene(brush, looks, [&] { somebody(paint); });
    if (looks.spell != nullptr) somebody(figure::conjure);
}

void framed(Brush& brush, const Looks& looks) {
    figure::scene(brush, looks, [&] { standing(brush, looks); });
    if (looks.spell != nullptr) standing(brush, looks, figure::conjure);
}

/// On the picture's foot.
void dragon(Brush& brush, float size) {
    brush.within({(brush.width() - size) / 2, brush.height() - size, size, size}, [&] { figure::dragon(brush); });
}

}  // namespace

Looks looksOfFollower(const Looks& lord, int neighbour) {
    const auto* house = std::ranges::find(kHouseInks, lord.cloth);
    const int guard = house != std::end(kHouseInks)
                          ? backdrop::ofHouse(backdrop::kGuard, static_cast<int>(house - std::begin(kHouseInks)))
                          : backdrop::kGuard;
    Looks looks = soldierOf(guard + neighbour * kNeighbour);
    looks.cloth = lord.cloth;
    looks.beast = lord.beast;
    looks.tool = Unarmed;
    looks.hand = Main;
    looks.mood = Laugh;
    return looks;
}

void portrait(Brush& brush, int picture) {
    if (!isDragon(picture)) return framed(brush, looksOfHero(picture));
    Looks looks;
    looks.scene = Hoard;
    // Broad pictures show his whole head.
    figure::scene(brush, looks, [&] { dragon(brush, std::min(brush.width(), 1.2f * brush.height())); });
}
void wide(Brush& brush, int picture, Spirit spirit) {
    if (isDragon(picture)) return portrait(brush, picture);
    const Looks looks = inSpirit(looksOfHero(picture), spirit);
    // Down to the belt, and below it where there is room.
    const float size = brush.height() * (isHigh(looks) ? 0.98f : 1.06f);
    const float aside = looks.hold == Raised ? 0 : 0.04f * towardsRoom(looks);
    inScene(brush, looks,
            {(brush.width() - size) / 2 + aside * size, -size * (isHigh(looks) ? 0.2f : 0.31f), size, size});
}
void poster(Brush& brush, int picture) {
    if (isDragon(picture)) return dragon(brush, brush.width());
    entrance::paint(brush, inSpirit(looksOfHero(picture), Spirit::Triumphant), entrance::Part::Himself);
}
void doorstep(Brush& brush, int picture) {
    entrance::paint(brush, inSpirit(looksOfHero(picture), Spirit::Triumphant), entrance::Part::Place);
}
void splinter(Brush& brush, int picture) {
    entrance::splinter(brush, looksOfHero(picture));
}

namespace {

/// On the picture's foot; he is half as high again as the size.
void standing(Brush& brush, int picture, const Looks& looks, float size) {
    if (isDragon(picture)) return dragon(brush, size);
    brush.within({(brush.width() - size) / 2, brush.height() - 1.5f * size, size, size},
                 [&] { figure::whole(brush, looks); });
}

}  // namespace

void statue(Brush& brush, int picture) {
    Looks looks = inSpirit(looksOfHero(picture), Spirit::Triumphant);
    looks.hold = Upright;
    standing(brush, picture, looks, brush.width());
}
void captain(Brush& brush, int picture) {
    Looks looks = looksOfHero(picture);
    // What he holds stays above his own place.
    looks.hold = Upright;
    looks.isSheltered = true;
    standing(brush, picture, looks, 0.76f * brush.height());
}
void aside(Brush& brush, int picture, Deed deed) {
    if (isDragon(picture)) return portrait(brush, picture);
    const Looks looks = inDeed(looksOfHero(picture), deed);
    /// His middle in shares of the picture's width, how large he is in shares of its height, and how much of himself is
    /// above it. Where the picture goes on below him, that is another share of it. From one height on his place fades,
    /// and from the other on there is nothing but room for words.
    struct Stand {
        float middle;
        float size;
        float above;
        float below = 0;
        float fades = 2;
        float gone = 3;
    };
    /// In the order of the deeds.
    constexpr Stand kStands[] = {{0.77f, 1.06f, 0.15f},
                                 {0.77f, 1.1f, 0.2f, 0.28f, 0.84f, 1},
                                 {0.78f, 0.9f, 0.03f},
                                 {0.82f, 0.95f, 0.3f, 0.44f, 0.64f, 0.78f}};
    const Stand& stand = rowFor(kStands, deed);
    const float width = brush.width();
    const float height = (1 - stand.below) * brush.height();
    const float size = stand.size * height;
    const float above = isHigh(looks) ? std::min(stand.above, 0.25f) : stand.above;
    const auto somebody = [&](void (*part)(Brush&, const Looks&)) {
        brush.within({stand.middle * width - size / 2, -above * size, size, size}, [&] { part(brush, looks); });
    };
    figure::scene(brush, looks, [&] { somebody(paint); });
    if (looks.spell != nullptr) somebody(figure::conjure);
    constexpr uint32_t kSheet = kPaper.light;
    // Beside him stands what it is about.
    if (deed == Deed::LooksOn || deed == Deed::Learns)
        brush.box(brush.all()).fillAlong({0.46f * width, 0}, kSheet, {0.62f * width, 0}, kSheet, 1, 0);
    // His story stands on the night beside him.
    if (deed == Deed::Tells)
        brush.box(brush.all()).fillAlong({0.5f * width, 0}, kNight.dark, {0.7f * width, 0}, kNight.dark, 0.86f, 0);
    brush.box(brush.all()).fillAlong({0, stand.gone * height}, kSheet, {0, stand.fades * height}, kSheet, 1, 0);
}
void soulOf(Brush& brush, int picture) {
    const auto crystal = [&]() -> Brush& {
        return brush.polygon({{50, -4}, {82, 14}, {92, 46}, {80, 84}, {50, 104}, {20, 84}, {8, 46}, {18, 14}});
    };
    crystal().fillDown(kAmethyst.light, kAmethyst.dark);
    brush.inside([&] {
        brush.within({-63, -81, 226, 226}, [&] { figure::paint(brush, looksOfHero(picture)); });
        brush.polygon({{0, -10}, {60, -10}, {26, 50}, {0, 60}}).fill(0xffffff, 0.22f);
        brush.polygon({{100, 30}, {74, 60}, {60, 110}, {100, 110}}).fill(kAmethyst.dark, 0.3f);
    });
    crystal().line(kAmethyst.dark, 7).line(kAmethyst.light, 3.5f);
}
void lord(Brush& brush) {
    framed(brush, looksOfRuler(false, backdrop::ownCloth(brush)));
}
void lady(Brush& brush) {
    framed(brush, looksOfRuler(true, backdrop::ownCloth(brush)));
}
void ruler(Brush& brush, bool woman) {
    const float size = 1.44f * brush.width();
    Looks looks = looksOfRuler(woman, backdrop::ownCloth(brush));
    looks.gaze = Right;
    inScene(brush, looks, {-0.21f * size, -0.295f * size, size, size});
}

void framedLord(Brush& brush, const Looks& looks) {
    framed(brush, looks);
}

void commander(Brush& brush) {
    Looks looks = looksOfCommander();
    // It would end at the picture's edge.
    looks.cape = nullptr;
    looks.tool = Unarmed;
    looks.mood = Worried;
    looks.gesture = Looks::Gesture::Worries;
    speaking(brush, looks, 0.86f, 134);
}

void sovereign(Brush& brush, bool woman, const Ink& house) {
    Looks looks = looksOfRuler(woman, house);
    looks.cape = nullptr;
    looks.hold = Upright;
    speaking(brush, looks, 0.8f, 134);
}

void leader(Brush& brush, int picture) {
    const float size = brush.height();
    if (isDragon(picture)) return dragon(brush, size);
    Looks looks = looksOfHero(picture);
    looks.isSheltered = true;
    speaking(brush, looks, size / brush.width(), 110);
}

void hero(Brush& brush, int picture, Spirit spirit) {
    if (isDragon(picture)) return figure::dragon(brush);
    Looks looks = inSpirit(looksOfHero(picture), spirit);
    looks.isSheltered = true;
    figure::paint(brush, looks);
}

namespace {

/// Around somebody's chest, so high up.
void rope(Brush& brush, float y) {
    constexpr uint32_t kShade = 0x4a2e18;
    const auto round = [&](float down) -> Brush& {
        return brush.bend(
            {{-10, y - 5 + down}, {20, y + 1 + down}, {50, y + 4 + down}, {80, y + 1 + down}, {110, y - 5 + down}});
    };
    round(1.4f).line(kShade, 4.6f, 0.7f);
    round(0).line(0xb08850, 3.6f);
    round(-1).line(0xecd098, 1.2f);
    // It is twisted.
    for (const float x : steps(-8, 108, 3.4f)) {
        const float sag = 4 - 9 * std::pow((x - 50) / 60, 2.0f);
        brush.path({{x - 1.2f, y + sag + 1.6f}, {x + 1.2f, y + sag - 1.6f}}).line(kShade, 0.9f, 0.8f);
    }
}

/// Beams that have come down on somebody: he looks out between them.
void gateAround(Brush& brush) {
    const auto beam = [&brush](Point from, Point to) {
        brush.path({from + Point{1, 2}, to + Point{1, 2}}).line(0x1c100a, 11, 0.6f);
        brush.path({from, to}).line(kWood.dark, 10).line(kWood.middle, 7.6f);
        brush.path({from - Point{1.4f, 1.4f}, to - Point{1.4f, 1.4f}}).line(kWood.light, 1.6f, 0.8f);
    };
    for (const float x : {-12.0f, 14.0f, 86.0f, 112.0f}) beam({x, 66}, {x - 3, 140});
    for (const float y : {91.0f, 113.0f}) {
        beam({-26, y + 3}, {126, y - 3});
        for (const float x : {-12.0f, 14.0f, 86.0f, 112.0f}) brush.circle({x - 1, y}, 2.6f).shade(kIron, 0.8f);
    }
}

}  // namespace

void captive(Brush& brush, int picture, bool isBuried) {
    Looks looks = inSpirit(looksOfHero(picture), Spirit::Beaten);
    const bool givesUp = looks.headgear == Nightcap;
    // Long hair would fall over his mouth.
    if (looks.hair == Long) looks.pose = Front;
    looks.tool = Unarmed;
    looks.cape = nullptr;
    brush.lit([&] { isDragon(picture) ? figure::dragon(brush) : figure::paint(brush, looks); },
              [&] {
                  if (isBuried) return gateAround(brush);
                  for (const float y : {95.0f, 102.0f, 109.0f}) {
                      if (!givesUp) rope(brush, y);
                  }
              });
}

void face(Brush& brush, int picture, Spirit spirit) {
    Looks looks = inSpirit(looksOfHero(picture), spirit);
    looks.tool = Unarmed;
    looks.hold = Upright;
    looks.pose = Front;
    looks.cape = nullptr;
    brush.within({-17.5f, -22, 135, 135}, [&] { figure::paint(brush, looks); });
}

void bannerman(Brush& brush, bool woman, const Ink& house, bool isCrowned) {
    Looks looks = looksOfBannerman(woman, house);
    if (isCrowned) {
        looks.headgear = Crown;
        looks.gear = &kGold;
        looks.mood = Laugh;
    }
    brush.lit([&] { figure::bannerman(brush, looks); },
              [&] {
                  brush.gleam({-2.4f, -1}, mixed(house.light, 0xfff6d0, 0.5f), 0.9f);
              });
}

void merisse(Brush& brush, Temper temper) {
    struct Bearing {
        Looks::Mood mood;
        Looks::Gesture gesture;
        float nod;
        float tilt;
    };
    /// In the order of the tempers.
    constexpr Bearing kBearings[] = {
        {Smirk, Looks::Gesture::Worries, 1, 4},       {Laugh, Looks::Gesture::OnHeart, -4, 5},
        {Worried, Looks::Gesture::Worries, 5, -5},    {Firm, Looks::Gesture::Warns, 2, 3},
        {Surprised, Looks::Gesture::Worries, -4, -6}, {Proud, Looks::Gesture::OnHeart, -6, 5}};
    const Bearing& bearing = rowFor(kBearings, temper);
    Looks looks = looksOfAdviser();
    looks.mood = bearing.mood;
    looks.gesture = bearing.gesture;
    looks.nod = bearing.nod;
    looks.tilt = bearing.tilt;
    speaking(brush, looks, 1.2f, 123);
}

}  // namespace people
