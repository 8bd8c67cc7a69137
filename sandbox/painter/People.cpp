/*
 * Paints the people of the game as busts: heroes by picture number, the lord and lady, and a few
 * set scenes. What somebody looks like is data, a constant Looks that goes to paintBust; the
 * functions here choose the Looks, paint a background and place the figure on it. The background
 * must come first, since the figure is painted over it. Numbers that aren't in the hero table get
 * the stranger's looks.
 */
#include "sandbox/painter/People.h"

#include <algorithm>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Faces.h"

using namespace ink;

namespace people {

namespace {

using enum Looks::Headgear;
using Hair = Looks::Hair;
using Beard = Looks::Beard;
using Build = Looks::Build;

// These five are skins and the next three hair. Each ink runs from light through middle to dark,
// and Looks points to them, so they have to stay constants that live as long as the program.
constexpr Ink kFair{0xffecd8, 0xf3c9a2, 0x8d5736};
constexpr Ink kTanned{0xf0c193, 0xd69b69, 0x6f3f22};
constexpr Ink kBrown{0xcb9166, 0xa3683f, 0x4a2814};
constexpr Ink kBlack{0x9a6544, 0x74462a, 0x2f180b};
constexpr Ink kWan{0xeef0ea, 0xc9cdc4, 0x5b6460};
// Declared in this namespace, these names are found before inks of the same name that come in
// through the using directive.
constexpr Ink kRed{0xe58a4a, 0xa8451c, 0x4a1a08};
constexpr Ink kBlond{0xffe9a0, 0xd9a83c, 0x6f4210};
constexpr Ink kGrey{0xffffff, 0xc3c8d0, 0x5a606c};

// One row of the hero table: the picture number is the key that looksOf searches for.
struct Hero {
    int picture;
    Looks looks;
};

// Values are matched to the fields of Looks by position alone. The first one, true for a woman,
// and the eighth are both plain bools, so swapping them would still compile.
constexpr Looks kLord{false,         Crown, &kGold, Hair::Short, &kWood, Beard::Short,
                      Build::Strong, false, &kFair, &kRuby,      &kGold};
constexpr Looks kLady{true,        Crown, &kGold, Hair::Long, &kRed, Beard::None,
                      Build::Slim, false, &kFair, &kEmerald,  &kGold};
constexpr Looks kMerisse{true,        Circlet, &kGold, Hair::Long,  &kBlond, Beard::None,
                         Build::Slim, false,   &kFair, &kTurquoise, &kSilver};
// Serves twice: as the face of 11069 and as the answer for a number without a row.
constexpr Looks kStranger{false,       Hood,  &kNight,  Hair::Short, &kCoal, Beard::None,
                          Build::Slim, false, &kTanned, &kNight,     &kIron};

/// Each hero has a face of his own, which fits his name and his calling.
constexpr Hero kHeroes[] = {
    {11001, {false, None, &kSteel, Hair::Short, &kWood, Beard::None, Build::Slim, false, &kFair, &kSapphire, &kSteel}},
    {11002, {true, Helmet, &kSteel, Hair::Long, &kRed, Beard::None, Build::Strong, false, &kFair, &kSapphire, &kSteel}},
    {11003,
     {false, FeatherCap, &kLeaf, Hair::Long, &kRed, Beard::Short, Build::Slim, false, &kTanned, &kLeaf, &kBronze}},
    {11004, {true, None, &kSteel, Hair::Bun, &kBlond, Beard::None, Build::Strong, false, &kFair, &kNavy, &kSilver}},
    {11005, {false, Horns, &kIron, Hair::Wild, &kBlond, Beard::Full, Build::Broad, false, &kFair, &kWine, &kIron}},
    {11006,
     {true, PointedHat, &kAmethyst, Hair::Long, &kGrey, Beard::None, Build::Slim, false, &kTanned, &kAmethyst,
      &kSilver}},
    {11007,
     {false, None, &kSteel, Hair::Short, &kCoal, Beard::Moustache, Build::Slim, false, &kTanned, &kSlate, &kGold}},
    {11008, {true, Hood, &kCloth, Hair::Short, &kCoal, Beard::None, Build::Slim, false, &kBrown, &kCloth, &kGold}},
    {11009, {true, Circlet, &kGold, Hair::Bun, &kCoal, Beard::None, Build::Slim, false, &kFair, &kRuby, &kSilver}},
    {11010, {false, None, &kSteel, Hair::Bald, &kCoal, Beard::Full, Build::Broad, false, &kBrown, &kLeather, &kIron}},
    {11011, {true, Hood, &kNight, Hair::Short, &kCoal, Beard::None, Build::Slim, false, &kTanned, &kNight, &kIron}},
    {11012,
     {false, Helmet, &kGold, Hair::Short, &kGrey, Beard::Moustache, Build::Strong, false, &kFair, &kRuby, &kGold}},
    {11013, {true, PointedHat, &kAmber, Hair::Wild, &kRed, Beard::None, Build::Slim, false, &kFair, &kAmber, &kGold}},
    {11014, {false, Hood, &kAmber, Hair::Short, &kCoal, Beard::Short, Build::Slim, false, &kBlack, &kAmber, &kBronze}},
    {11015, {true, Helmet, &kGold, Hair::Long, &kBlond, Beard::None, Build::Strong, false, &kBrown, &kEmerald, &kGold}},
    {11016,
     {false, FeatherCap, &kTurquoise, Hair::Long, &kGrey, Beard::None, Build::Slim, false, &kTanned, &kTurquoise,
      &kSilver}},
    {11017, {true, Horns, &kIron, Hair::Wild, &kRed, Beard::None, Build::Broad, true, &kFair, &kWine, &kIron}},
    {11018, {false, Crown, &kGold, Hair::Long, &kGrey, Beard::Long, Build::Slim, false, &kFair, &kNavy, &kGold}},
    {11019, {true, Circlet, &kGold, Hair::Long, &kCoal, Beard::None, Build::Slim, false, &kBrown, &kGold, &kGold}},
    {11020, {false, Helmet, &kIron, Hair::Short, &kWood, Beard::Full, Build::Broad, true, &kTanned, &kRuby, &kIron}},
    {11021, {true, Horns, &kGold, Hair::Long, &kGrey, Beard::None, Build::Slim, false, &kBrown, &kRuby, &kGold}},
    {11022, {false, Horns, &kGold, Hair::Wild, &kCoal, Beard::Long, Build::Broad, true, &kTanned, &kCoal, &kGold}},
    {11069, kStranger},
    {11101, {false, None, &kSteel, Hair::Wild, &kCoal, Beard::Short, Build::Broad, true, &kTanned, &kLeaf, &kLeather}},
    {11102, {true, PointedHat, &kCoal, Hair::Wild, &kGrey, Beard::None, Build::Slim, false, &kWan, &kLeaf, &kLeather}},
    {11103,
     {false, None, &kSteel, Hair::Bald, &kWood, Beard::Moustache, Build::Broad, false, &kFair, &kThatch, &kLeather}},
    {11104, {true, None, &kSteel, Hair::Wild, &kCoal, Beard::None, Build::Strong, true, &kFair, &kWine, &kSteel}},
    {11105, {false, Hood, &kCloth, Hair::Bald, &kGrey, Beard::None, Build::Slim, false, &kWan, &kCloth, &kIron}},
    {11506,
     {false, Horns, &kBronze, Hair::Wild, &kWood, Beard::Full, Build::Broad, false, &kTanned, &kSlate, &kBronze}},
};
// Has no row in the table, because it isn't painted from Looks. That's why portrait asks for this
// number before it calls looksOf.
constexpr int kDragon = 11106;

// Goes through the table from the start, so of two rows with the same number the first would win.
// The result refers to a constant and stays valid; a number that isn't found is no error.
const Looks& looksOf(int picture) {
    const auto* hero =
        std::find_if(std::begin(kHeroes), std::end(kHeroes), [&](const Hero& one) { return one.picture == picture; });
    return hero != std::end(kHeroes) ? hero->looks : kStranger;
}

/// Head and shoulders fill the picture; its lower edge cuts off the chest.
void standing(Brush& brush, const Looks& looks) {
    // The bust is a square centred across the picture, with 0.11 of its size below the lower edge.
    // In 100 by 100 the height decides: it is 88 large, starts at 6 across and about 21.7 down,
    // and loses 9.7 at the bottom. In 80 by 120 the width decides: 89.6, so that 4.8 is cut off on
    // each side as well.
    const float size = std::min(brush.width() * 1.12f, brush.height() * 0.88f);
    brush.within({(brush.width() - size) / 2, brush.height() - size * 0.89f, size, size},
                 [&] { paintBust(brush, looks); });
}

/// The same for everybody, so that only the frame tells the quality.
void dusk(Brush& brush) {
    // Three layers: the evening from top to bottom, a pale light at the upper left that fades to
    // nothing, and black that is clear in the middle and grows to 0.3 at the edges.
    const Rect all = brush.all();
    brush.box(all).fillDown(0x64748f, 0x1a2032);
    brush.ellipse({all.width * 0.34f, all.height * 0.3f}, all.width * 0.7f, all.height * 0.5f)
        .fillOut(0xcbbd9c, 0x8a8f9c, 0.6f, 0);
    brush.box(all).fillOut(0, 0, 0, 0.3f);
}

/// A tall window that lets the evening in, between pillars and banners.
void hall(Brush& brush, const Ink& cloth) {
    const float width = brush.width();
    const float height = brush.height();
    brush.box(brush.all()).fillDown(0x4a4038, 0x1c1612);
    // The distance is a part of the height, so there are about eleven courses in a picture of any
    // size. The window comes after them and covers them.
    for (const float y : steps(0, height, height / 11)) brush.path({{0, y}, {width, y}}).line(0x120d0a, 2, 0.35f);
    // The frame is two strokes on the same outline: 7 of the middle stone over 12 of the dark one
    // leaves a dark edge of 2.5 on both sides.
    brush
        .curve({{width * 0.24f, height},
                {width * 0.24f, height * 0.32f},
                {width / 2, height * 0.03f},
                {width * 0.76f, height * 0.32f},
                {width * 0.76f, height}})
        .fillDown(0xfff0b8, 0xd2672c)
        .line(kStone.dark, 12)
        .line(kStone.middle, 7);
    // The rays are as long as the picture is high and start inside the window, so they cross its
    // frame and run over the walls. The banners are painted later and stay clear of them.
    brush.star({width / 2, height * 0.42f}, 16, height, height * 0.1f).fill(0xfff3cf, 0.13f);
    // Each banner is 0.13 of the width, so both keep the same distance of 0.04 from their edge: in
    // a picture 400 wide they span 16 to 68 and 332 to 384.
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
        // Its points reach 0.04 of the width from the middle, and the banner 0.065, so the star
        // stays on the cloth.
        brush.star({(left + right) / 2, height * 0.3f}, 5, width * 0.04f, width * 0.017f).shade(kGold, 1);
    }
}

void framed(Brush& brush, const Looks& looks) {
    dusk(brush);
    standing(brush, looks);
}

}  // namespace

// The dragon takes the same dusk as the heroes, but an emblem in place of a bust.
void portrait(Brush& brush, int picture) {
    if (picture != kDragon) return framed(brush, looksOf(picture));
    dusk(brush);
    // A square as wide as the picture, set on its lower edge: in 58 by 64 it starts at 6, and only
    // dusk shows above it.
    brush.within({0, brush.height() - brush.width(), brush.width(), brush.width()}, [&] { emblem::dragon(brush); });
}
// A bust enclosed in a crystal. The measures are fixed numbers for a picture of 100 by 100 units;
// the crystal's points, at -4 and 104, run a little past it.
void soulOf(Brush& brush, int picture) {
    // Lays the same outline anew each time it is called, because other shapes are painted between
    // the filling and the edge. It returns the brush so that a fill or line can follow directly.
    const auto crystal = [&]() -> Brush& {
        return brush.polygon({{50, -4}, {82, 14}, {92, 46}, {80, 84}, {50, 104}, {20, 84}, {8, 46}, {18, 14}});
    };
    crystal().fillDown(kAmethyst.light, kAmethyst.dark);
    // Bust, gleam and shade are all larger than the crystal in places and must be kept inside it.
    // The gleam at the upper left and the shade at the lower right lie over the face, as if it
    // were behind glass.
    brush.inside([&] {
        brush.within({6, 14, 88, 88}, [&] { paintBust(brush, looksOf(picture)); });
        brush.polygon({{0, -10}, {60, -10}, {26, 50}, {0, 60}}).fill(0xffffff, 0.22f);
        brush.polygon({{100, 30}, {74, 60}, {60, 110}, {100, 110}}).fill(kAmethyst.dark, 0.3f);
    });
    // The edge comes last to cover the border where the bust is cut off. The light stroke of 3.5
    // over the dark one of 7 leaves 1.75 dark on each side.
    crystal().line(kAmethyst.dark, 7).line(kAmethyst.light, 3.5f);
}
void lord(Brush& brush) {
    framed(brush, kLord);
}
void lady(Brush& brush) {
    framed(brush, kLady);
}

// The banners in the hall take the ink of the ruler's own clothes. The pointer is followed without
// a check, so both Looks must have a cloth.
void ruler(Brush& brush, bool woman) {
    const Looks& looks = woman ? kLady : kLord;
    hall(brush, *looks.cloth);
    standing(brush, looks);
}

// Paints no background: whatever is on the brush around the figure stays as it was.
void speaker(Brush& brush, bool woman) {
    standing(brush, woman ? kLady : kLord);
}

// Her looks have a constant of their own and no number, so portrait can't show her. Like the
// speaker she stands without a background.
void merisse(Brush& brush) {
    standing(brush, kMerisse);
}

}  // namespace people
