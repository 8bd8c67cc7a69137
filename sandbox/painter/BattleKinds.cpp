/*
 * Paints the moving effects, the scenery and the missiles of a battle from vector shapes. The
 * number of a Subject is a frame for the effects; for camp, rampart and wilds it packs the ground
 * into its hundreds, the house into its tens and the side into its units. These three go through
 * halfOfField, which paints sky and ground as if both halves were one wide field. Positions come
 * from scatter, a fixed function of an index, so two halves with the same ground meet without a
 * seam. What is painted later hides what came before.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/SiegeScene.h"

using namespace ink;

// The series of a battle. Each is painted in 100 by 100 units, its first picture has the number 1.

namespace kind {

namespace {

/// How far a series has come with this picture: 0 to 1, or from one number to another.
float progress(const Subject& subject, int last, int first = 1) {
    // Picture 4 of 7 gives 3 / 6 = 0.5. Numbers past the last one stay at 1, so a series can hold
    // its final state while something else goes on. The two ends must differ, as their distance is
    // the divisor.
    return std::clamp(static_cast<float>(subject.number - first) / static_cast<float>(last - first), 0.0f, 1.0f);
}
/// Quick at first.
float easeOut(float share) {
    // Half of the time gives 1 - 0.25 = 0.75 of the way.
    return 1 - (1 - share) * (1 - share);
}
/// From 0 to 1: spreads things without a pattern.
float scatter(int i, int what = 0) {
    // The same i and what give the same value wherever they are asked for, and what picks another
    // series for the same i, such as one for x and one for y. Unsigned numbers wrap on overflow,
    // which the mixing needs. One is added to i because 0 would stay 0 through the multiplications
    // when what is 0.
    uint32_t bits = static_cast<uint32_t>(i + 1) * 2'654'435'761U + static_cast<uint32_t>(what) * 40'503U;
    // A shift binds tighter than the exclusive or. Multiplying carries bits upwards only; the
    // shifts bring the high ones down again, where the remainder below can feel them.
    bits = (bits ^ bits >> 15) * 2'246'822'519U;
    // The result goes from 0 to 0.999 in steps of a thousandth, so 1 itself is not reached.
    return static_cast<float>((bits ^ bits >> 13) % 1000) / 1000;
}
// As y grows downwards on a picture, 0 degrees lies to the right of the middle and 90 degrees
// below it.
Point onCircle(Point middle, float radius, float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return middle + Point{std::cos(angle), std::sin(angle)} * radius;
}

/// A cloud without an edge, lit from above.
void puff(Brush& brush, Point at, float radius, float opacity) {
    // Three discs fade to nothing at their rims, which is why no outline shows. Their order
    // matters: the shade lies under the light.
    constexpr uint32_t kShade = 0xa98f6d;
    constexpr uint32_t kLight = 0xf0dfc0;
    // The shade is larger than the cloud and moved down to the right, so that it looks out from
    // under it on that side.
    const Point low{at.x + radius * 0.15f, at.y + radius * 0.2f};
    brush.circle(low, radius * 1.12f).fillOut(kShade, kShade, 0.85f * opacity, 0);
    brush.circle(at, radius).fillOut(kLight, kLight, opacity, 0);
    brush.circle({at.x - radius * 0.2f, at.y - radius * 0.25f}, radius * 0.6f).fillOut(kLight, kLight, opacity, 0);
}

// The stroke of a blade: a lens with its points at 50 - reach and 50 + reach, drawn level and then
// turned around the middle of the square. The value thick is half of its height. A reach above 50
// would leave the square; clash goes up to 47.
void cutAcross(Brush& brush, float degrees, float reach, float thick) {
    brush.turned({50, 50}, degrees, [&] {
        const auto lens = [&](float half) -> Brush& {
            return brush.curve({{50 - reach, 50},
                                {50 - reach * 0.4f, 50 - half * 0.75f},
                                {50, 50 - half},
                                {50 + reach * 0.4f, 50 - half * 0.75f},
                                {50 + reach, 50},
                                {50 + reach * 0.4f, 50 + half * 0.75f},
                                {50, 50 + half},
                                {50 - reach * 0.4f, 50 + half * 0.75f}});
        };
        // The amber lens comes first and is 1.6 units higher on both sides, so the white one
        // leaves a glowing rim of it.
        lens(thick + 1.6f).fill(kAmber.middle, 0.75f);
        lens(thick).fill(0xffffff);
    });
}

/// A flame that stands on its foot.
void fire(Brush& brush, Point foot, float width, float height) {
    // The glow is laid first, so that the flame stands out before it.
    brush.circle({foot.x, foot.y - height * 0.3f}, width * 1.1f).fillOut(kAmber.light, kAmber.middle, 0.6f, 0);
    // The emblem fills its square, and the flame is higher than wide.
    const float size = std::max(width, height);
    // The square is centred over the foot and sinks a little below it: with a size of 18 it
    // reaches from 17.28 above the foot to 0.72 under it.
    brush.within({foot.x - size / 2, foot.y - size * 0.96f, size, size}, [&] { emblem::flame(brush); });
}

/// The colours of the side that a picture's last digit tells: 4 is nobody's. Without a number, others. The player's
/// flags show those of his house.
const Ink& sideOf(const Subject& subject, const Ink& otherwise) {
    // The result refers to one of the lasting inks or to what the caller passed as otherwise, so
    // that one must outlive the use of the result.
    constexpr const Ink* kSides[] = {&kSapphire, &kRuby, &kEmerald, &kCoal};
    const int side = subject.number % 10;
    // Number 312 gives side 2 and house 0: the tens count houses from 1, and a 0 there becomes -1,
    // which means no house.
    const int house = subject.number / 10 % 10 - 1;
    // Only side 1 takes the ink of its house. Without a house, or with one past the end of the
    // table, it falls through to sapphire.
    if (side == 1 && house >= 0 && house < static_cast<int>(std::size(kHouseInks))) return *kHouseInks[house];
    // A last digit of 0 or from 5 to 9 names no side and gets the other ink.
    return side > 0 && side <= 4 ? *kSides[side - 1] : otherwise;
}
/// The digit before it tells whose animal its flags show: 1 for the first house, 0 for none.
emblem::Beast beastOf(const Subject& subject) {
    // The house is read here for whichever side the number names, while sideOf looks at it for
    // side 1 only.
    return emblem::beastOf(subject.number / 10 % 10 - 1);
}

// Tells halfOfField which part of the doubled width a picture shows.
enum class BattleHalf : uint8_t { Left, Right };

/// Where sky and ground meet, as a share of the height.
constexpr float kHorizon = 0.38f;
/// What stands there is as large as on a picture of this height.
constexpr float kScene = 660;
// The scenery measures its heights in shares of kScene and takes this one as its horizon. It
// differs from kHorizon, so halfOfField moves the scene until both meet.
constexpr float kSceneHorizon = 0.56f;

/// The hour of a battle, and its ground.
struct Ground {
    /// From above to the horizon.
    uint32_t sky[3];
    // Shines around the sun, in its rays, under the low clouds and on the ground below it, and
    // edges the blades of grass in the foreground.
    uint32_t light;
    /// How far it shines.
    float brightness;
    // The farthest mountains fade into this towards their feet.
    uint32_t lightOnHills;
    // From the farthest range to the nearest. The first is painted with edges, the others as soft
    // hills.
    uint32_t hills[3];
    /// Low and high ones.
    uint32_t clouds[2];
    // The ground at the horizon. The road mixes it in too, above all at night.
    uint32_t far;
    // The ground at the lower edge of the picture; foreground darkens it further for its grass.
    uint32_t near;
    // Its three tones are spread over the blades, the patches use them as well.
    Ink grass;
    // Brings stars and mist, and lets the road sink into the ground. Torches don't depend on it
    // but on the brightness.
    bool isNight = false;
};
// The place of an entry is the number of its ground, and kLitter and kLandmarks are read with the
// same number. A ground that is added, moved or taken away here needs the same change in both of
// them, or it gets the things of another one or reads past their end.
constexpr Ground kGrounds[] = {
    // A meadow in the evening.
    {{0x1d2448, 0x5b3f6e, 0xf09a55},
     0xffd08a,
     1,
     0xd98a6a,
     {0x8f5a6e, 0x5d3f5c, 0x3d3148},
     {0xe2825a, 0x7a5585},
     0xa89a52,
     0x2c3820,
     {0xd6c877, 0x7f8b45, 0x2f3a20}},
    // Ruins by day.
    {{0x2f6fb8, 0x6aa9de, 0xd8eefa},
     0xfff6d0,
     0.8f,
     0xb8cede,
     {0x7f9fba, 0x6f9a7c, 0x557f54},
     {0xffffff, 0xf2f8ff},
     0xc2cc74,
     0x4f7a34,
     {0xe2e48a, 0x8db04a, 0x3f6428}},
    // Tombs at night.
    {{0x070c1e, 0x142348, 0x33527a},
     0xcfe4ff,
     0.5f,
     0x52719a,
     {0x2a4062, 0x1d2f4c, 0x142238},
     {0x5a78a2, 0x2a3f68},
     0x4a6470,
     0x101c24,
     {0x7f9c9c, 0x39555a, 0x101e24},
     true},
    // A hideout in the woods, early in the morning.
    {{0x2b5a63, 0x6fa79a, 0xf2eebc},
     0xfff2b0,
     0.8f,
     0x9cc0a0,
     {0x5f8f84, 0x3f7060, 0x285040},
     {0xfbf3cc, 0x9ccabc},
     0x8fa24c,
     0x1d3a1e,
     {0xb4c860, 0x4f7a34, 0x18321a}},
    // A den among rocks, when the sun has gone.
    {{0x2a1220, 0x7a2a34, 0xf27a3a},
     0xffb060,
     0.9f,
     0xc2603c,
     {0x7a3430, 0x542428, 0x381a20},
     {0xe2603c, 0x7a2c3c},
     0xb0764a,
     0x3a241c,
     {0xd8a068, 0x8f5c3c, 0x3a221a}},
    // Ripe corn at noon.
    {{0x2a7cc8, 0x78c2ec, 0xf2f6dc},
     0xfff8d8,
     0.9f,
     0xc6dcae,
     {0x8fb6b8, 0x78a870, 0x5c8c4c},
     {0xffffff, 0xf4fafc},
     0xe6cc68,
     0x7e742c,
     {0xf6e08a, 0xc4a444, 0x5c4a18}},
    // A storm comes over the hills.
    {{0x18252e, 0x3f5a66, 0xa4b8a8},
     0xdcead2,
     0.5f,
     0x7f978c,
     {0x5a747a, 0x425c5c, 0x2f4644},
     {0x6f868c, 0x2c3e46},
     0x7d9060,
     0x22342a,
     {0xa4b878, 0x587048, 0x1c2c20}},
    // Lord Varn's camp at night: his fires light the clouds.
    {{0x0a0a22, 0x32183c, 0xb0422a},
     0xff8a3c,
     0.7f,
     0x8a4038,
     {0x46223c, 0x301830, 0x1e1024},
     {0xc05036, 0x40224a},
     0x96704e,
     0x221820,
     {0xb48c60, 0x6c5040, 0x201620},
     true},
    // A ford on a fresh morning.
    {{0x3a78c0, 0x8cc4ea, 0xffecc8},
     0xfff4cc,
     0.8f,
     0xbcd4e0,
     {0x88a8cc, 0x6ca088, 0x4a8460},
     {0xffffff, 0xe4f0fa},
     0xa8cc68,
     0x356a34,
     {0xcce87c, 0x68a040, 0x285828}},
    // The snow land, when the sun has just risen.
    {{0x4a6ca8, 0x98b8e0, 0xffdcd0},
     0xfff0e0,
     0.9f,
     0xe4ecf8,
     {0x8ca4cc, 0xb4c8e4, 0xd4e0f2},
     {0xffffff, 0xc4d4ec},
     0xf0f5fd,
     0x8ca6cc,
     {0xffffff, 0xb4c8e2, 0x6480a8}},
    // The wasteland in the heat.
    {{0x1c84b8, 0x7cccdc, 0xfff2c4},
     0xfff8d0,
     0.9f,
     0xf2d090,
     {0xcc9058, 0xe0b070, 0xd09c58},
     {0xfffcf0, 0xd8f0f0},
     0xf6dc9c,
     0xb0763a,
     {0xffecb4, 0xd0a058, 0x7c5028}},
};
// Number 312 lies on ground 3. The remainder brings larger numbers back into the table: with
// eleven grounds, 1100 is ground 0 again.
size_t getGround(const Subject& subject) {
    return static_cast<size_t>(subject.number / 100) % std::size(kGrounds);
}

/// The sky over the whole field. The sun stands low between both sides, and behind names and numbers it is calm.
void country(Brush& brush, const Ground& ground) {
    // The width is that of both halves together when halfOfField calls this, so the middle of it
    // is the seam between the two pictures.
    const uint32_t glow = ground.light;
    const auto& hills = ground.hills;
    const float w = brush.width();
    const float h = brush.height();
    const float horizon = h * kHorizon;
    // Both parts of the sky are a little higher than they need to be, so that no gap shows where
    // they meet or where the ground begins.
    brush.box({0, 0, w, horizon * 0.55f + 1}).fillDown(ground.sky[0], ground.sky[1]);
    brush.box({0, horizon * 0.55f, w, horizon * 0.45f + 2}).fillDown(ground.sky[1], ground.sky[2]);
    // By day the condition fails at once, and there are no stars. They keep to the upper four
    // fifths of the sky, away from the haze at the horizon.
    for (int i = 0; ground.isNight && i < 70; ++i)
        brush.circle({w * scatter(i, 11), horizon * 0.8f * scatter(i, 12)}, 0.8f + scatter(i, 13)).fill(0xe8f2ff, 0.7f);
    // It stands on the seam, so each half of the field shows half of the sun.
    const Point sun{w / 2, horizon - h * 0.03f};
    brush.ellipse(sun, w * 0.5f, h * 0.17f).fillOut(glow, glow, 0.9f * ground.brightness, 0);
    // Eleven thin triangles fan out from the sun, from far left to far right. They are so faint
    // that they brighten the sky only where they lie over it together with the glow.
    for (int i = -5; i <= 5; ++i) {
        const float lean = 0.17f * static_cast<float>(i);
        const float far = w * 0.62f;
        brush
            .polygon({sun,
                      {sun.x + far * (lean - 0.04f) * 1.6f, sun.y - far},
                      {sun.x + far * (lean + 0.04f) * 1.6f, sun.y - far}})
            .fill(glow, 0.05f);
    }
    brush.circle(sun, w * 0.06f).fillOut(0xfffbe6, 0xffe3a0, 1, 0.8f);
    for (int i = 0; i < 22; ++i) {
        // This one value sets the height of a cloud, its colour and how much light it gets from
        // below, so that low clouds glow and high ones don't.
        const float up = scatter(i, 2);
        const Point at{w * scatter(i, 7), horizon - h * (0.05f + 0.2f * up)};
        const float half = w * (0.05f + 0.08f * scatter(i));
        brush.ellipse(at, half, h * 0.008f).fill(mixed(ground.clouds[0], ground.clouds[1], up), 0.5f);
        brush.ellipse({at.x, at.y + h * 0.003f}, half * 0.8f, h * 0.003f).fill(glow, 0.5f * (1 - up));
    }
    // From back to front, each range lower than the one behind it: 112, 79 and 46 units at most.
    // They are measured by kScene and not by the height of the picture, so they keep their size
    // beside the tents and towers.
    for (int layer = 0; layer < 3; ++layer) {
        const float foot = horizon + 3;
        const float up = kScene * (0.17f - 0.05f * static_cast<float>(layer));
        // The outline starts and ends outside the field and below the horizon. There battleground
        // covers its lower edge later on.
        std::vector<Point> line{{-w * 0.1f, foot + 20}};
        for (int i = 0; i <= 15; ++i)
            line.push_back({w * (static_cast<float>(i) / 14 - 0.03f), foot - up * (0.15f + 0.85f * scatter(i, layer))});
        line.push_back({w * 1.1f, foot + 20});
        if (layer == 0) {
            // Mountains have edges.
            brush.polygon(line).fillDown(hills[0], ground.lightOnHills);
        } else {
            // The same kind of points as for the mountains, but joined smoothly.
            brush.curve(line).fill(hills[layer]);
        }
    }
}

/// Trodden grass, coarser towards our feet, with a road from one side to the other.
void battleground(Brush& brush, const Ground& ground) {
    const Ink& grass = ground.grass;
    const float w = brush.width();
    const float h = brush.height();
    const float top = h * kHorizon;
    brush.box({0, top, w, h - top}).fillDown(ground.far, ground.near);
    // The shine lies around the point under the sun. Its upper half spills over the feet of the
    // hills and softens the line of the horizon.
    brush.ellipse({w / 2, top}, w * 0.42f, h * 0.16f).fillOut(ground.light, ground.light, 0.6f * ground.brightness, 0);
    const float road = top + (h - top) * 0.46f;
    // By day the road is mostly brown; at night four fifths of it are the colour of the far
    // ground, so that it hardly shows.
    const uint32_t trodden = mixed(0xa4805a, ground.far, ground.isNight ? 0.8f : 0.2f);
    for (int i = 0; i < 26; ++i) {
        // The patches are moved only within their own 26th of the width. As they are much wider
        // than that, the road has no holes in spite of the scattering.
        const Point at{w * (static_cast<float>(i) + scatter(i)) / 26, road + h * 0.12f * (scatter(i, 3) - 0.5f)};
        brush.ellipse(at, w * 0.09f, h * 0.04f).fillOut(trodden, trodden, 0.55f, 0);
    }
    for (int i = 0; i < 44; ++i) {
        const float deep = scatter(i, 4);
        const Point at{w * scatter(i), top + (h - top) * (0.06f + 0.94f * deep)};
        const float across = w * (0.04f + 0.1f * deep);
        // Half of the doubled field lies outside the picture. Leaving a patch out changes none of
        // the others, since their places hang on the index alone and not on how many were painted.
        if (!brush.reaches({at.x - across, at.y - 20, 2 * across, 40})) continue;
        const uint32_t color = i % 2 == 0 ? grass.dark : mixed(grass.light, grass.middle, 0.4f);
        brush.ellipse(at, across, h * (0.006f + 0.012f * deep)).fillOut(color, color, 0.4f, 0);
    }
    for (int i = 0; i < 330; ++i) {
        // It grows with the index, so blades near our feet are painted later and cover those
        // behind them.
        const float deep = (static_cast<float>(i) + scatter(i, 9)) / 330;
        // The square keeps blades small over most of the field: 3 units at the horizon, 6.75
        // halfway down and 18 at the lower edge.
        const float size = 3 + 15 * deep * deep;
        const Point at{w * scatter(i, 5), top + (h - top) * deep};
        if (!brush.reaches({at.x - size, at.y - size, 2 * size, size})) continue;
        const uint32_t color = i % 3 == 0 ? grass.light : i % 3 == 1 ? grass.middle : grass.dark;
        for (const float lean : {-0.5f, 0.1f, 0.6f})
            brush.path({at, {at.x + lean * size, at.y - size}}).line(color, 0.8f + 1.4f * deep, 0.75f);
    }
}

/// An open tent with light in it, striped in the ink of its side. The foot's middle is told.
void tent(Brush& brush, Point foot, float high, const Ink& stripes = kRuby) {
    constexpr Ink kTent{0xf0d9b4, 0xc09468, 0x4b2a16};
    const float half = high * 0.72f;
    const Point top{foot.x, foot.y - high};
    // The shadow, the pole and the pennant come first, so the cloth hides the foot of the pole.
    brush.ellipse(foot, half * 1.4f, high * 0.16f).fill(0, 0.25f);
    brush.path({top, {top.x, top.y - high * 0.2f}}).line(kTent.dark, 2.5f);
    brush.polygon({{top.x, top.y - high * 0.22f}, {top.x + high * 0.26f, top.y - high * 0.14f}, {top.x, top.y - 2}})
        .shade(stripes, 1);
    // Points that are named twice make corners, at the top and at both feet. The single ones
    // between them let the walls sag: at 0.42 of the height a straight wall would be 0.58 of the
    // half width from the middle, this one is 0.42.
    brush
        .curve({top,
                top,
                {foot.x + half * 0.42f, foot.y - high * 0.42f},
                {foot.x + half, foot.y},
                {foot.x + half, foot.y},
                {foot.x - half, foot.y},
                {foot.x - half, foot.y},
                {foot.x - half * 0.42f, foot.y - high * 0.42f}})
        .shade(kTent, 2);
    // This must follow the cloth directly, as it cuts the stripes off at the outline that was
    // drawn last.
    brush.inside([&] {
        for (const float x : {-0.72f, 0.46f})
            brush.polygon({top, {foot.x + half * (x + 0.26f), foot.y}, {foot.x + half * x, foot.y}})
                .fill(stripes.middle, 0.85f);
    });
    // Its door is folded back.
    brush.polygon({{foot.x, foot.y - high * 0.7f}, {foot.x + half * 0.3f, foot.y}, {foot.x - half * 0.3f, foot.y}})
        .fillDown(0xffe29a, 0xe2701c)
        .line(kTent.dark, 1.5f);
}

// The teeth rise above wall.y, so the whole is higher than the rectangle by one tooth. As y grows
// downwards, top() is the lower edge on the picture. The tooth must be greater than 0, or the loop
// doesn't end.
void battlements(Brush& brush, const Rect& wall, float tooth, const Ink& stone) {
    std::vector<Point> line{{wall.x, wall.top()}, {wall.x, wall.y}};
    // A tooth is begun only where it fits before the right edge, and the gap after it is cut off
    // there. A tower that is 0.2 wide with teeth of 0.033 gets them at 0, 0.066 and 0.132.
    for (float x = wall.x; x < wall.right() - tooth; x += tooth * 2) {
        line.insert(line.end(), {{x, wall.y - tooth},
                                 {x + tooth, wall.y - tooth},
                                 {x + tooth, wall.y},
                                 {std::min(x + tooth * 2, wall.right()), wall.y}});
    }
    line.push_back({wall.right(), wall.top()});
    brush.polygon(line).shade(stone, 1.8f);
    brush.inside([&] {
        // Stones may reach over the edge of the wall; inside cuts them off at its outline, teeth
        // included.
        for (int i = 0; i < 22; ++i) {
            const Point at{wall.x + wall.width * scatter(i), wall.y + wall.height * scatter(i, 4)};
            brush.box({at.x, at.y, tooth * 1.1f, tooth * 0.5f}, 1.5f)
                .fill(i % 2 == 0 ? stone.light : stone.dark, 0.35f);
        }
    });
}

// What tells one ground from another, each in 100 by 100 units, on its lower edge.

void column(Brush& brush) {
    constexpr Ink kMarble{0xf6f0e2, 0xc2b8a4, 0x5c5648};
    // The first four points are the broken upper end, at heights of their own.
    brush.polygon({{39, 24}, {46, 18}, {53, 26}, {61, 16}, {62, 92}, {38, 92}}).shade(kMarble, 3);
    for (const float x : {44.0f, 50.0f, 56.0f}) brush.path({{x, 30}, {x, 90}}).line(kMarble.dark, 1.6f, 0.5f);
    brush.box({31, 90, 38, 10}, 2).shade(kMarble, 3);
}

void gravestone(Brush& brush) {
    constexpr Ink kSlate{0x9fb4c8, 0x52687e, 0x162232};
    // The rounded box goes down to 120, but what fills it ends at 100. So the stone is round above
    // and cut off straight at the ground.
    brush.box({30, 46, 40, 74}, 20).inside([&] { brush.box({30, 40, 40, 60}).fillDown(kSlate.light, kSlate.middle); });
    brush.path({{50, 58}, {50, 82}}).line(kSlate.dark, 5);
    brush.path({{41, 66}, {59, 66}}).line(kSlate.dark, 5);
}

// It reaches beyond its square, from -20 to 120 across and up to -10. That works because within
// scales and moves what is painted, and doesn't cut it off.
void crag(Brush& brush) {
    constexpr Ink kRock{0xd07a50, 0x7a4034, 0x301418};
    brush.polygon({{-20, 100}, {2, 42}, {20, 30}, {38, -10}, {60, 4}, {74, 44}, {94, 58}, {120, 100}}).shade(kRock, 2);
    // The right side lies in the shade. It shares its outer points with the rock, so the shade
    // ends exactly at the outline.
    brush.polygon({{38, -10}, {60, 4}, {74, 44}, {94, 58}, {120, 100}, {64, 100}, {52, 50}}).fill(kRock.dark, 0.45f);
}

void stook(Brush& brush) {
    constexpr Ink kStraw{0xffe48a, 0xd8a83c, 0x6a4414};
    brush.ellipse({50, 97}, 44, 8).fill(0x2a1c08, 0.35f);
    // The sheaf is narrow at 48, where the red band goes around it, and its ears spread above in
    // five points.
    brush.polygon({{18, 98}, {40, 48}, {16, 8}, {34, 14}, {50, 0}, {66, 14}, {84, 8}, {60, 48}, {82, 98}})
        .shade(kStraw, 3);
    for (const float x : {30.0f, 42.0f, 58.0f, 70.0f})
        brush.path({{x, 94}, {50, 48}, {x, 14}}).line(kStraw.dark, 2, 0.5f);
    brush.box({36, 44, 28, 10}, 4).shade(kRuby, 2);
}

void stump(Brush& brush) {
    brush.ellipse({50, 96}, 46, 9).fill(0x0a140a, 0.4f);
    brush.polygon({{30, 58}, {70, 58}, {74, 86}, {92, 98}, {8, 98}, {26, 86}}).shade(kWood, 3);
    brush.ellipse({50, 58}, 20, 8).shade(kParchment, 3);
    brush.ellipse({50, 58}, 10, 4).line(kWood.middle, 2);
}

// What lies on the whole ground, from one side of the field to the other.

/// From the hills towards our feet, between both armies.
void river(Brush& brush) {
    const float w = brush.width();
    const float top = brush.height() * kHorizon;
    const float deep = brush.height() - top;
    // A point on the bank: share goes from 0 at the horizon to 1 at the lower edge, side is -1 for
    // the left bank and 1 for the right one. The river widens towards us, from 0.012 to 0.202 of
    // the width on either side of its middle, and its bends grow with it. Values between -1 and 1
    // lie in the water.
    const auto shore = [&](float share, float side) {
        const float bend = 0.07f * std::sin(2.5f + 9 * share) * (0.25f + share);
        return Point{w * (0.5f + bend + side * (0.012f + 0.19f * share)), top + deep * share};
    };
    // The outline goes down one bank and back up the other one. A value above 1 makes it wider
    // than the river.
    const auto water = [&](float wider) -> Brush& {
        std::vector<Point> line;
        for (int i = 0; i <= 10; ++i) line.push_back(shore(0.1f * static_cast<float>(i), -wider));
        for (int i = 10; i >= 0; --i) line.push_back(shore(0.1f * static_cast<float>(i), wider));
        return brush.polygon(line);
    };
    // The sand is painted first, and the water leaves a strip of it on both sides.
    water(1.16f).fillDown(0xe8dca0, 0x7c6a3c);
    water(1).fillDown(0xe4f6fc, 0x1c5c94);
    for (int i = 0; i < 60; ++i) {
        const float share = scatter(i, 21);
        // These glints stay within three quarters of the way to either bank, so few of them touch
        // the shore.
        const Point at = shore(share, 1.5f * scatter(i, 22) - 0.75f);
        const float half = w * (0.008f + 0.04f * share) * (0.5f + scatter(i, 23));
        brush.ellipse(at, half, 0.8f + 2.4f * share).fill(i % 3 == 0 ? 0x1a4c80 : 0xffffff, 0.55f);
    }
    for (int i = 0; i < 26; ++i) {
        const float share = 0.08f + 0.9f * scatter(i, 24);
        // Stones lie at 1.08, on the strip of sand between the water at 1 and its outer edge at
        // 1.16.
        const Point at = shore(share, i % 2 == 0 ? 1.08f : -1.08f);
        const float size = 3 + 15 * share * (0.6f + 0.6f * scatter(i, 25));
        brush.ellipse(at, size, size * 0.6f).shade(kStone, 1.6f);
    }
}

/// Of an old yard, broken here and there.
void paving(Brush& brush) {
    const float w = brush.width();
    const float top = brush.height() * kHorizon;
    const float deep = brush.height() - top;
    constexpr int kRows = 9;
    // Where four slabs meet, seen from a low place. The power makes near rows deeper: the first
    // takes 0.037 of the way, the last one 0.162. Columns spread from the middle, number 5, and
    // are 0.06 of the width apart at the horizon and 0.21 at our feet.
    const auto corner = [&](int row, float column) {
        const float share = std::pow(static_cast<float>(row) / kRows, 1.5f);
        return Point{w * (0.5f + (column - 5) * (0.06f + 0.15f * share)), top + deep * (0.03f + 0.97f * share)};
    };
    for (int row = 0; row < kRows; ++row) {
        for (int column = 0; column < 10; ++column) {
            const int slab = 10 * row + column;
            // About a third of the slabs are missing, and the grass below shows through. A slab is
            // known by its own number, so the same ones are missing in both halves.
            if (scatter(slab, 31) < 0.34f) continue;
            // Odd rows are moved by half a slab, so the joints of one row don't meet those of the
            // next.
            const auto x = static_cast<float>(column) + 0.5f * static_cast<float>(row % 2) - 0.25f;
            brush
                .polygon({corner(row, x + 0.05f), corner(row, x + 0.95f), corner(row + 1, x + 0.95f),
                          corner(row + 1, x + 0.05f)})
                .fill(mixed(0xf0e8d0, 0x9c9480, scatter(slab, 32)), 0.75f)
                .line(0x4a5638, 1.6f, 0.7f);
        }
    }
}

/// The sky lies in them.
void puddles(Brush& brush) {
    const float w = brush.width();
    const float top = brush.height() * kHorizon;
    for (int i = 0; i < 15; ++i) {
        // Puddles are spread evenly in depth and painted from far to near; chance decides only
        // where they lie across the field, and how large they are.
        const float deep = (static_cast<float>(i) + 0.5f) / 15;
        const Point at{w * scatter(i, 41), top + (brush.height() - top) * deep};
        const float half = w * (0.03f + 0.11f * deep) * (0.7f + 0.6f * scatter(i, 42));
        // The wet edge is a little larger than the water and has to lie under it.
        brush.ellipse(at, half * 1.06f, half * 0.24f).fill(0x1c2a24, 0.7f);
        brush.ellipse(at, half, half * 0.2f).fillDown(0x5c7c8c, 0xd4e8e4);
        brush.ellipse(at - Point{half * 0.2f, 0}, half * 0.5f, half * 0.08f).line(0xffffff, 1.6f, 0.6f);
    }
}

/// What tells the ground of a battle from all others, also between and below the soldiers.
struct Litter {
    // Paints the whole field at once, from the horizon down. It may be null, as may the next one.
    void (*lies)(Brush&) = nullptr;
    // Paints one thing in a square of 100 units that stands on its lower edge; strew repeats it at
    // many places.
    void (*stands)(Brush&) = nullptr;
    /// Of the field's width, where it stands nearest.
    float size = 0.1f;
};
// In the order of kGrounds, whose number is used to read it.
constexpr Litter kLitter[] = {{nullptr, plant::bush, 0.1f},
                              {paving, column, 0.15f},
                              {nullptr, gravestone, 0.13f},
                              {nullptr, stump, 0.13f},
                              {nullptr, crag, 0.11f},
                              {nullptr, stook, 0.13f},
                              {puddles, nullptr},
                              {nullptr, stump, 0.1f},
                              {river, nullptr},
                              {nullptr, plant::snowyPine, 0.17f},
                              {nullptr, plant::cactus, 0.15f}};

void strew(Brush& brush, const Litter& litter) {
    if (litter.lies != nullptr) litter.lies(brush);
    // Rivers and puddles are enough by themselves.
    if (litter.stands == nullptr) return;
    // Far behind the soldiers, and at the edges before them.
    constexpr Point kSpots[] = {{0.31f, 0.05f}, {0.72f, 0.06f}, {0.44f, 0.09f}, {0.6f, 0.12f},  {0.04f, 0.16f},
                                {0.95f, 0.2f},  {0.5f, 0.24f},  {0.03f, 0.62f}, {0.97f, 0.66f}, {0.34f, 0.7f},
                                {0.62f, 0.75f}, {0.1f, 0.82f},  {0.86f, 0.86f}};
    const float top = brush.height() * kHorizon;
    // The spots are listed from far to near, so what stands nearer covers what is behind it.
    for (const Point spot : kSpots) {
        // At a depth of 0.05 a thing has 0.39 of its full size, at 0.86 nearly all of it.
        const float size = brush.width() * litter.size * (0.35f + 0.75f * spot.y);
        const Point foot{brush.width() * spot.x, top + (brush.height() - top) * spot.y};
        brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { litter.stands(brush); });
    }
}

/// Its light reaches far.
void burningTorch(Brush& brush, Point at, float size) {
    // The point at is where the flame meets the handle. The glow lies behind both, and the flame
    // is painted last, over the end of the wood.
    brush.circle(at - Point{0, size * 0.4f}, size * 2.2f).fillOut(0xffb04c, 0xff7a2c, 0.55f, 0);
    brush.path({at + Point{0, size * 0.9f}, at}).line(kWood.dark, size * 0.24f);
    brush.within({at.x - size / 2, at.y - size * 0.92f, size, size}, [&] { emblem::flame(brush); });
}

/// Where the sky gives little light torches burn at both edges: nothing hides those who fight.
void addTorches(Brush& brush, const Ground& ground) {
    constexpr float kDusky = 0.7f;
    // A brightness of exactly 0.7 still counts as dusky. So a ground may get torches without being
    // a night, as the one with the storm does.
    if (ground.brightness > kDusky) return;
    const float w = brush.width();
    const float h = brush.height();
    for (const float x : {0.05f, 0.95f}) {
        const Point flame{w * x, h * (x < 0.5f ? 0.72f : 0.78f)};
        brush.circle(flame, w * 0.24f).fillOut(0xffa04c, 0xff7a2c, 0.3f, 0);
        // The second line is thinner, so the first one remains as a dark edge of 2 units on both
        // sides.
        brush.path({{flame.x - 4, h}, flame}).line(kWood.dark, 11).line(kWood.middle, 7);
        burningTorch(brush, flame, 48);
    }
}

/// Lies over the ground at night.
void mist(Brush& brush) {
    const float w = brush.width();
    for (int i = 0; i < 12; ++i) {
        // The banks of mist have their own twelfth of the width, and hang from just below the
        // horizon to a fifth of the height further down.
        const Point at{w * (static_cast<float>(i) + scatter(i)) / 12,
                       brush.height() * (kHorizon + 0.02f + 0.2f * scatter(i, 5))};
        brush.ellipse(at, w * (0.14f + 0.1f * scatter(i, 6)), 26).fillOut(0xb8cce4, 0xb8cce4, 0.34f, 0);
    }
}

/// One side of a field that goes on in the other one: what stands there, behind the edge of the ground and on it.
void halfOfField(Brush& brush, const Subject& subject, BattleHalf half, const std::function<void()>& behind,
                 const std::function<void()>& before) {
    const size_t number = getGround(subject);
    const Ground& ground = kGrounds[number];
    const float w = brush.width();
    // Paints on a field of twice the width, from which the right half is shown when the part
    // before w is skipped. Both halves need the same ground and the same size for their edges to
    // fit.
    const auto whole = [&](const std::function<void()>& paint) {
        brush.spread(2 * w, half == BattleHalf::Left ? 0 : w, 1, paint);
    };
    // The square of 100 by 100 scales nothing, it only moves the scene up or down. On a picture
    // 1000 high the horizon is at 380 and that of the scene at 369.6, so it goes down by 10.4.
    const Rect scene{0, brush.height() * kHorizon - kScene * kSceneHorizon, 100, 100};
    // The order makes the depth: the sky, what stands behind the edge of the ground, the ground
    // that hides its feet, what stands on it, and the mist over everything.
    whole([&] { country(brush, ground); });
    brush.within(scene, behind);
    whole([&] {
        battleground(brush, ground);
        strew(brush, kLitter[number]);
    });
    brush.within(scene, before);
    if (ground.isNight) whole([&] { mist(brush); });
}

}  // namespace

// Seven pictures of dust that is thrown up, drifts to both sides and thins out.
void dust(Brush& brush, const Subject& subject) {
    constexpr float kGround = 84;
    constexpr int kEachSide = 7;
    const float t = progress(subject, 7);
    const float out = easeOut(t);
    // It stays dense for long and then goes quickly: 0.97 at first, 0.73 halfway and 0.02 in the
    // last picture.
    const float opacity = 0.95f * (1 - t * t) + 0.02f;
    brush.within(brush.all(), [&] {
        brush.ellipse({50, kGround + 2}, 30 + 16 * out, 4.5f).fillOut(kEarth.dark, kEarth.dark, 0.45f * opacity, 0);
        for (const float side : {-1.0f, 1.0f}) {
            for (int i = 0; i < kEachSide; ++i) {
                // A low bank: highest a third from the middle, flat towards its end.
                const float place = (static_cast<float>(i) + 0.5f) / kEachSide;
                // The limit of 1 stops the sine at the end of its half wave, where the bank is
                // flat; beyond it the puffs would get smaller than nothing. The second puff, at
                // 0.21, is nearly the highest.
                const float hill = std::sin(std::numbers::pi_v<float> * std::min(place + 0.25f, 1.0f));
                const float full = 4 + 8 * hill + (i % 2 == 0 ? 3.0f : 0.0f);
                const float radius = full * (0.35f + 0.65f * out);
                // Puffs further out also travel further, so the bank stretches. The last one ends
                // about 41 units from the middle, still in the picture but for its faded rim.
                const float away = 4 + 26 * place + (2 + 12 * place) * out;
                // A puff sits with its lower part in the ground. The right side uses other
                // scattered numbers than the left one, or both would rise as mirror images.
                const float rise = radius * 0.4f + (3 + 9 * scatter(i + (side > 0 ? 3 : 0))) * t;
                puff(brush, {50 + side * away, kGround - rise}, radius, opacity * (1 - 0.35f * place * t));
            }
        }
        // Grains of earth hop up, and fall back before the dust is gone.
        for (int i = 0; i < 10; ++i) {
            // Grains are already in the air in the first picture, at a sine of 0.45, and are down
            // again when t reaches 0.65. That is before the fifth picture, whose t is 0.67.
            const float leap = std::sin(std::numbers::pi_v<float> * std::min(0.15f + 1.3f * t, 1.0f));
            const float side = i % 2 == 0 ? 1.0f : -1.0f;
            const Point grain{50 + side * (15 + 27 * scatter(i, 3) + 6 * t), kGround - (16 + 18 * scatter(i)) * leap};
            // The fourfold leap keeps grains solid in flight and lets them vanish just as they
            // land.
            brush.circle(grain, 0.8f + 0.8f * scatter(i)).fill(kEarth.middle, std::min(4 * leap, 1.0f));
        }
    });
}

// Four pictures of two blades that meet: the strokes get longer and thinner, the flash shrinks,
// and sparks fly out.
void clash(Brush& brush, const Subject& subject) {
    const float t = progress(subject, 4);
    // The cube holds the brightness back at first: it is 0.97 in the second picture, 0.78 in the
    // third and 0.25 in the last.
    const float faded = 1 - 0.75f * t * t * t;
    const Point middle{50, 50};
    brush.within(brush.all(), [&] {
        brush.faint(faded, [&] {
            brush.circle(middle, 24 + 12 * t).fillOut(kAmber.light, kAmber.middle, 0.9f, 0);
            for (const float turn : {-38.0f, 38.0f}) cutAcross(brush, turn, 34 + 13 * t, 3.4f - 2.6f * t);
            brush.star(middle, 4, 27 - 12 * t, 3.6f - 2 * t).fill(0xffffff);
            brush.circle(middle, 11 - 6 * t).fillOut(0xffffff, 0xffffff, 1, 0);
            constexpr int kSparks = 22;
            for (int i = 0; i < kSparks; ++i) {
                const float angle = 360.0f * static_cast<float>(i) / kSparks + 9 * scatter(i);
                // Sparks start outside the flash and slow down on their way. The limit of 46 in
                // the next line keeps them within the square, but for their fall.
                const float far = 24 + (6 + 17 * scatter(i, 1)) * easeOut(t);
                const Point at = onCircle(middle, std::min(far, 46.0f), angle) + Point{0, 9 * t * t};
                // Six of the 22 are splinters, steel and wood by turns. They tumble by 300 degrees
                // through the series, while sparks keep their direction.
                if (i % 4 == 0) {
                    const float size = 2.2f + 1.4f * scatter(i);
                    const Ink& splinter = i % 8 == 0 ? kSteel : kWood;
                    brush.turned(at, angle + 300 * t, [&] {
                        brush
                            .polygon({{at.x - size, at.y},
                                      {at.x + size * 0.6f, at.y - size * 0.8f},
                                      {at.x + size, at.y + size * 0.7f}})
                            .shade(splinter, 0.6f);
                    });
                } else {
                    // Thin at its tail.
                    const float length = 7 - 4 * t;
                    // The spark is drawn level and turned around its tip by the angle at which it
                    // flies, so its tail points back to the middle.
                    brush.turned(at, angle, [&] {
                        brush.polygon({{at.x - length, at.y}, {at.x, at.y - 1}, {at.x + 1.6f, at.y}, {at.x, at.y + 1}})
                            .line(kAmber.middle, 1)
                            .fill(kGold.light);
                    });
                }
            }
        });
    });
}

// Ten pictures: the shield breaks and comes to rest in the first six, and the dust needs the other
// four to settle.
void fallen(Brush& brush, const Subject& subject) {
    const float way = progress(subject, 6);
    // Slow at both ends and quick between them: the second picture is at 0.2 of the time but only
    // at 0.1 of the way.
    const float t = way * way * (3 - 2 * way);
    const float settled = progress(subject, 10);
    // What lies on the ground reaches far to both sides.
    const float size = std::min(brush.width(), brush.height());
    // The square is smaller than the picture and a little off its middle, since the halves of the
    // shield, the helmet and the dust go beyond it.
    brush.within({size * 0.1f, size * 0.17f, size * 0.77f, size * 0.77f}, [&] {
        brush.ellipse({50, 89}, 36 + 18 * t, 7).fillOut(0, 0, 0.6f, 0);
        // The banner sinks, its cloth is torn.
        brush.turned({64, 90}, 4 + 19 * t, [&] {
            brush.box({60, -2, 4, 92}, 1.5f).shade(kWood, 1.2f);
            brush.polygon({{62, -14}, {66.6f, -3}, {62, 3}, {57.4f, -3}}).shade(kSilver, 1.4f);
            brush
                .curve({{61, 4},
                        {47, 1},
                        {31, 7},
                        {31, 7},
                        {38, 14},
                        {29, 21},
                        {29, 21},
                        {41, 25},
                        {35, 35},
                        {35, 35},
                        {49, 31},
                        {61, 36}})
                .shade(kCloth, 1.6f);
            brush.path({{56, 14}, {44, 13}}).line(kCloth.dark, 1.4f, 0.5f);
        });
        // Both halves turn around points near their lower ends while they slide apart, this one
        // less than the other, so that they don't fall as mirror images.
        brush.turned({38 - 9 * t, 84}, -17 * t, [&] {
            brush.within({-8 * t, 4 * t, 100, 100}, [&] { emblem::halfShield(brush, true); });
        });
        brush.turned({60 + 6 * t, 84}, 30 * t, [&] {
            brush.within({7 * t, 5 * t, 100, 100}, [&] { emblem::halfShield(brush, false); });
        });
        // The flash has 1, 0.72 and 0.44 of its strength in these pictures. Without the condition
        // it would drop below 0 from the fifth one on, and with it the width of the line.
        if (subject.number <= 3) {
            // It bursts in a flash.
            const float flash = 1 - 1.4f * way;
            brush.path(emblem::kCrack)
                .line(kAmber.light, 8, 0.35f * flash)
                .line(0xffffff, 3.4f * flash, 0.5f + 0.5f * flash);
        }
        // His helmet drops to the front.
        const Point helmet{46 - 26 * t, 34 + 48 * t * t};
        // The helmet goes from 46, 34 to 20, 82. Its height follows the square of t, so it drops
        // faster and faster while it moves evenly to the side.
        brush.turned(helmet, -25 * t, [&] {
            brush.within({helmet.x - 17, helmet.y - 17, 34, 34}, [&] {
                brush.curve({{14, 84}, {12, 46}, {28, 18}, {50, 10}, {72, 18}, {88, 46}, {86, 84}, {50, 74}})
                    .shade(kSteel, 6);
                brush.bend({{{26, 56}, {30, 36}, {44, 24}}}).line(0xffffff, 6, 0.8f);
                brush.polygon({{44, 10}, {56, 10}, {56, 84}, {50, 98}, {44, 84}}).shade(kGold, 4);
                brush.bend({{{13, 82}, {50, 72}, {87, 82}}}).line(kGold.dark, 10).line(kGold.middle, 6);
            });
        });
        // The dust is painted last and hides where things meet the ground. In the tenth picture
        // settled is 1, and nothing is left of it.
        for (int i = 0; i < 9; ++i) {
            const float away = (static_cast<float>(i) - 4) * (6 + 6 * t);
            const float radius = (8 + 5 * scatter(i)) * (0.7f + 0.5f * t);
            puff(brush, {50 + away, 89 - radius * 0.3f - 9 * settled * scatter(i, 3)}, radius, 0.7f * (1 - settled));
        }
    });
}

// The cloth opens in the first six pictures, and a gleam runs over it from the seventh to the
// tenth. From the eleventh on it lies still.
void unrolling(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kWine);
    const float t = progress(subject, 6);
    // Half of the width, from 0.07 of the picture to 0.47, fast at first. The rest at the sides is
    // for the rods.
    const float half = brush.width() * (0.07f + 0.4f * (1 - (1 - t) * (1 - t) * (1 - t)));
    const float middle = brush.width() / 2;
    const float h = brush.height();
    const Rect cloth{middle - half, h * 0.16f, 2 * half, h * 0.68f};
    brush.box({cloth.x, cloth.y + 3, cloth.width, cloth.height}, 2).shadow(4, 0.5f);
    brush.box(cloth).fillDown(ink.middle, ink.dark);
    // A calm ground for the words, lighter where the cloth bulges.
    brush.ellipse({middle, cloth.y + cloth.height * 0.4f}, half, cloth.height * 0.5f)
        .fillOut(ink.light, ink.middle, 0.4f, 0);
    // The gold seams run 4 units inside both edges; top() is the lower one here.
    for (const float y : {cloth.y + 4, cloth.top() - 4}) {
        brush.path({{cloth.x, y}, {cloth.right(), y}}).line(kGold.dark, 2.4f).line(kGold.middle, 1.2f);
    }
    if (subject.number >= 7 && subject.number <= 10) {
        // The gleam is at 0.22 of the cloth in the seventh picture and at 0.88 in the tenth. It
        // counts from 6 so that it has already left the edge when it first shows.
        const float x = cloth.x + cloth.width * progress(subject, 11, 6) * 1.1f;
        brush.box(cloth).inside([&] {
            // Four faint stripes lie on one another, the narrowest in the middle of the others.
            // Their opacities add up there, which gives the gleam soft edges.
            for (const float half : {15.0f, 11.0f, 7.0f, 3.0f}) {
                brush
                    .polygon({{x + 10 - half, cloth.y},
                              {x + 10 + half, cloth.y},
                              {x - 10 + half, cloth.top()},
                              {x - 10 - half, cloth.top()}})
                    .fill(0xffffff, 0.05f);
            }
        });
    }
    // The rods come after the cloth, as they have to cover its cut ends.
    for (const float x : {cloth.x, cloth.right()}) {
        brush.box({x - 3.4f, h * 0.08f, 6.8f, h * 0.84f}, 3).shadow(1.5f, 0.5f).shade(kGold, 1);
        for (const float y : {h * 0.08f, h * 0.92f}) brush.circle({x, y}, 5).shade(kGold, 1);
    }
}

void burningTown(Brush& brush, const Subject& subject) {
    // The last picture leads to the first one.
    constexpr float kPictures = 20;
    // Picture 20 has t = 0, which is where picture 1 goes on. Whatever moves here must be the same
    // at 0 and at 1, or the loop would jump.
    const float t = static_cast<float>(subject.number % static_cast<int>(kPictures)) / kPictures;
    struct Flame {
        Point foot;
        float width;
        float height;
        float phase;
    };
    // Their feet go from far to near, so the front flames cover those behind.
    constexpr Flame flames[] = {{{45, 44}, 14, 18, 0.6f}, {{30, 52}, 16, 20, 0}, {{61, 54}, 17, 22, 0.3f}};
    brush.within(brush.all(), [&] {
        for (int i = 0; i < 8; ++i) {
            // Eight puffs share one path, an eighth of the time apart, and start again at the fire
            // when their age passes 1.
            const float age = std::fmod(t + static_cast<float>(i) / 8, 1.0f);
            const Point from = flames[i % 3].foot;
            const float radius = 4 + 9 * age;
            // A puff appears within the first quarter of its age and is gone at the end, so nobody
            // sees it jump back to its fire.
            const float seen = 0.75f * std::min(age * 4, 1.0f) * (1 - age);
            const Point at{from.x + 4 + 24 * age + 2 * scatter(i), from.y - 12 - 32 * age};
            for (const float size : {1.0f, 0.75f}) {
                brush.circle(at, radius * size).fillOut(0x6f6860, 0x5d5750, seen, 0);
            }
        }
        for (const Flame& flame : flames) {
            // Two whole waves fit into the series, which keeps the loop closed. The flames differ
            // in phase, so they don't leap together; their height goes from 0.72 to 1 of the full
            // one.
            const float leap = std::sin(2 * std::numbers::pi_v<float> * (2 * t + flame.phase));
            fire(brush, flame.foot, flame.width, flame.height * (0.86f + 0.14f * leap));
        }
    });
}

void camp(Brush& brush, const Subject& subject) {
    const Ink& ink = sideOf(subject, kRuby);
    const float w = brush.width();
    // Heights are shares of the scene and not of the picture, since halfOfField puts the horizon
    // of the scene where it belongs.
    const float h = kScene;
    const auto spears = [&] {
        // Their points stand at heights of their own.
        for (int i = 0; i < 15; ++i) {
            // Fifteen spears on seventeen places: they end at 0.85 of the width and leave the side
            // towards the enemy open. Their shafts go down below the horizon, where the ground
            // hides them.
            const float x = w * (static_cast<float>(i) + 0.5f) / 17;
            const float top = h * (0.485f + 0.03f * scatter(i));
            brush.path({{x, top}, {x + 2, h * 0.58f}}).line(0x3a140d, 2.4f);
            brush.polygon({{x, top - 10}, {x + 3.4f, top}, {x, top + 4}, {x - 3.4f, top}}).fill(0xe9a26a);
        }
    };
    halfOfField(brush, subject, BattleHalf::Left, spears, [&] {
        prop::standard(brush, {w * 0.06f, h * 0.6f}, h * 0.17f, ink, beastOf(subject));
        prop::standard(brush, {w * 0.62f, h * 0.585f}, h * 0.14f, ink, beastOf(subject));
        // The three tents follow the height of their feet, from 0.585 to 0.61, so the nearest and
        // largest one is painted last.
        tent(brush, {w * 0.8f, h * 0.585f}, h * 0.07f, ink);
        tent(brush, {w * 0.47f, h * 0.595f}, h * 0.075f, ink);
        tent(brush, {w * 0.25f, h * 0.61f}, h * 0.1f, ink);
        const Point fire{w * 0.71f, h * 0.61f};
        brush.circle({fire.x, fire.y - 8}, h * 0.09f).fillOut(0xffc35a, 0xff8a2c, 0.6f, 0);
        brush.within({fire.x - 13, fire.y - 25, 26, 26}, [&] { emblem::flame(brush); });
    });
}

void rampart(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = kScene;
    constexpr Ink kWall{0xd0c4b4, 0x85776c, 0x2f2830};
    // The wall goes on to 1.04 of the width, so that its end isn't seen at the outer edge. Its
    // foot is below the horizon, under the ground.
    const auto wall = [&] { battlements(brush, {w * 0.16f, h * 0.5f, w * 0.88f, h * 0.095f}, w * 0.03f, kWall); };
    halfOfField(brush, subject, BattleHalf::Right, wall, [&] {
        // The towers stand on the ground and not behind it, so they are painted with the later
        // group and cover the wall.
        for (const float x : {0.08f, 0.7f}) {
            const Rect tower{w * x, h * 0.43f, w * 0.2f, h * 0.17f};
            battlements(brush, tower, w * 0.033f, kWall);
            const Rect window{tower.x + tower.width * 0.4f, tower.y + h * 0.03f, tower.width * 0.2f, h * 0.035f};
            brush.circle({window.x + window.width / 2, window.y + window.height / 2}, w * 0.08f)
                .fillOut(0xffc35a, 0xffc35a, 0.45f, 0);
            brush.box(window, window.width / 2).fillDown(0xfff0b8, 0xe2913c).line(kWall.dark, 1.4f);
            // A long banner below the window.
            const float left = tower.x + tower.width * 0.32f;
            // The middle of its lower edge is higher than the corners, which gives the cloth two
            // tails.
            const float right = tower.x + tower.width * 0.68f;
            brush
                .polygon({{left, h * 0.505f},
                          {right, h * 0.505f},
                          {right, h * 0.575f},
                          {(left + right) / 2, h * 0.56f},
                          {left, h * 0.575f}})
                .shade(sideOf(subject, kSapphire), 1.4f);
        }
        // The gate.
        brush.box({w * 0.42f, h * 0.53f, w * 0.14f, h * 0.1f}, w * 0.06f).inside([&] {
            // The arch around it reaches down to 0.63 of the scene, but the dark ends at 0.598. So
            // only the upper corners are round, and the gate stands straight on the ground.
            brush.box({w * 0.42f, h * 0.53f, w * 0.14f, h * 0.068f}).fillDown(0x0e1a2c, 0x2b1c12);
            // The bars begin above the gate and are cut off by its arch.
            for (int i = 0; i < 6; ++i)
                brush.box({w * (0.425f + 0.024f * static_cast<float>(i)), h * 0.5f, 2.5f, h * 0.1f})
                    .fill(kIron.light, 0.8f);
        });
    });
}

void wilds(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = kScene;
    struct Landmark {
        // Paints into a square of 100 units, standing on its lower edge.
        void (*paint)(Brush&);
        // Spread over the width of the picture, so more of them also stand closer together.
        int count;
        // As a share of kScene; chance adds up to half of it.
        float size;
        /// How high it is fenced in; lights are on a high palisade.
        float fence;
    };
    // The hideout lies deep in the woods.
    constexpr Landmark kLandmarks[] = {{plant::pine, 8, 0.1f, 1},   {column, 6, 0.15f, 0},
                                       {gravestone, 9, 0.085f, 0},  {plant::pine, 15, 0.17f, 1},
                                       {crag, 8, 0.14f, 0},         {plant::tree, 9, 0.12f, 1},
                                       {crag, 7, 0.12f, 1},         {crag, 6, 0.17f, 1.7f},
                                       {plant::tree, 12, 0.13f, 1}, {plant::snowyPine, 12, 0.17f, 1},
                                       {plant::cactus, 6, 0.12f, 1}};
    // The table follows the order of kGrounds and must have as many entries, since the number is
    // limited by the size of that one.
    const Landmark& landmark = kLandmarks[getGround(subject)];
    const auto landmarks = [&] {
        // Counting from 1 leaves the first part of the width free, where the other army is. They
        // stand just below the horizon, and the ground hides their feet.
        for (int i = 1; i <= landmark.count; ++i) {
            const float size = h * landmark.size * (1 + 0.5f * scatter(i, 3));
            const float x = w * (static_cast<float>(i) + 0.3f * scatter(i)) / static_cast<float>(landmark.count);
            brush.within({x - size / 2, h * 0.575f - size, size, size}, [&] { landmark.paint(brush); });
        }
    };
    halfOfField(brush, subject, BattleHalf::Right, landmarks, [&] {
        // Sharpened logs, none as high as the next.
        for (int i = 2; landmark.fence > 0 && i < 24; ++i) {
            const float x = w * (static_cast<float>(i) + 0.5f) / 24;
            // The gap is the way in, and the two standards below stand at its sides.
            if (x > w * 0.4f && x < w * 0.58f) continue;
            // A fence of 1 is up to 0.085 of the scene high, one of 1.7 up to 0.145. The logs are
            // nearly as wide as they are apart, 0.04 of the width to 0.042, so they form a closed
            // wall.
            const float top = h * (0.6f - 0.085f * landmark.fence + 0.018f * scatter(i));
            const float half = w / 50;
            brush.polygon({{x, top - 9}, {x + half, top}, {x + half, h * 0.6f}, {x - half, h * 0.6f}, {x - half, top}})
                .shade(kWood, 1.4f);
            // Logs 3, 8, 18 and 23 carry a torch; 13 would be next in the row, but it lies in the
            // gap.
            if (landmark.fence > 1 && i % 5 == 3) burningTorch(brush, {x, top - 6}, w * 0.07f);
        }
        prop::standard(brush, {w * 0.4f, h * 0.61f}, h * 0.15f, sideOf(subject, kCoal), beastOf(subject));
        prop::standard(brush, {w * 0.6f, h * 0.61f}, h * 0.13f, sideOf(subject, kCoal), beastOf(subject));
        const Point fire{w * 0.88f, h * 0.625f};
        brush.circle({fire.x, fire.y - 8}, h * 0.08f).fillOut(0xffc35a, 0xffa03c, 0.6f, 0);
        brush.within({fire.x - 16, fire.y - 30, 32, 32}, [&] { emblem::flame(brush); });
    });
}

void sideBoard(Brush& brush, const Subject& subject) {
    const Ink& ink = sideOf(subject, kNight);
    // The margin of 2 units leaves room for the line around the board.
    const Rect all{2, 2, brush.width() - 4, brush.height() - 4};
    brush.box(all, 12).fillDown(mixed(ink.middle, ink.dark, 0.6f), mixed(ink.dark, 0x0a0a14, 0.5f), 0.94f);
    brush.inside([&] { brush.ellipse({0, 0}, all.width * 0.7f, all.height).fillOut(ink.light, ink.middle, 0.4f, 0); });
    // The edge is drawn after the shine, which would otherwise lie over it.
    brush.box(all, 12).line(ink.light, 2, 0.5f);
}

void banner(Brush& brush, const Subject& subject) {
    prop::standard(brush, {brush.width() * 0.1f, brush.height()}, brush.height() * 0.95f, sideOf(subject, kRuby),
                   beastOf(subject));
}

void houseCount(Brush& brush, const Subject& subject) {
    surface::plate(brush, sideOf(subject, kNight));
}

void onslaught(Brush& brush, const Subject& subject) {
    const Ink& ink = sideOf(subject, kRuby);
    const float w = brush.width();
    const float h = brush.height();
    const float lean = h * 0.4f;
    const auto band = [&](float top, float foot) -> Brush& {
        // How far an edge is moved to the right at this height: by the whole lean above, by
        // nothing at the foot. As each band takes its corners from here, the gold edges continue
        // the slant of the large one. The picture must be wider than the lean.
        const auto x = [&](float y) { return lean * (1 - y / h); };
        return brush.polygon({{x(top), top}, {w - lean + x(top), top}, {w - lean + x(foot), foot}, {x(foot), foot}});
    };
    band(4, h - 4).fillAlong({0, 0}, mixed(ink.dark, 0x0a0a18, 0.3f), {w, 0}, ink.middle);
    brush.inside([&] {
        // Light breaks out where he stands.
        brush.ellipse({w * 0.29f, h * 0.55f}, w * 0.34f, h * 0.95f)
            .fillOut(mixed(ink.light, 0xffffff, 0.5f), ink.light, 0.95f, 0);
        // Streaks of speed, one in each 46th of the height. They may start left of the picture or
        // run out of it on the right, since inside cuts them off at the band.
        for (int i = 0; i < 46; ++i) {
            const float y = h * (static_cast<float>(i) + scatter(i)) / 46;
            const float from = w * (scatter(i, 1) * 1.2f - 0.3f);
            const float length = w * (0.16f + 0.4f * scatter(i, 2));
            const float thick = 1 + 4 * scatter(i, 3);
            brush
                .polygon({{from, y},
                          {from + length * 0.8f, y - thick},
                          {from + length, y},
                          {from + length * 0.8f, y + thick}})
                .fill(i % 3 == 0   ? ink.dark
                      : i % 3 == 1 ? 0xffffff
                                   : ink.light,
                      i % 3 == 1 ? 0.28f : 0.4f);
        }
        // Calm behind the words.
        brush.ellipse({w * 0.66f, h * 0.5f}, w * 0.3f, h * 0.42f).fillOut(ink.dark, ink.dark, 0.75f, 0);
    });
    // These come after the clipped part and lie over the upper and lower edge of the band, where
    // the streaks were cut.
    for (const auto& [top, foot] : {std::pair{2.0f, 13.0f}, {h - 13, h - 2}})
        band(top, foot).fillAlong({0, 0}, kGold.middle, {w, 0}, kGold.light).line(kGold.dark, 1.6f);
}

void foreground(Brush& brush, const Subject& subject) {
    // Here the number itself is the ground, not its hundreds: 7 means what 700 means for the
    // halves of the field.
    const size_t number = static_cast<size_t>(subject.number) % std::size(kGrounds);
    const Ground& ground = kGrounds[number];
    const float w = brush.width();
    const float h = brush.height();
    // Of the grass.
    const float high = 170;
    const uint32_t dark = mixed(ground.near, 0x05070c, 0.55f);
    // One colour from clear to 0.85, so the field gets darker towards the lower edge without a
    // visible border.
    brush.box({0, h - high, w, high}).fillAlong({0, h - high}, dark, {0, h}, dark, 0, 0.85f);
    // After the darkness, which would dim the flames, and before the grass, which grows in front
    // of their handles.
    addTorches(brush, ground);
    const auto tuft = [&](Point foot, float size) {
        for (int blade = -4; blade <= 4; ++blade) {
            const auto aside = static_cast<float>(blade);
            // Nine blades fan out from one foot; the middle one has the full height, the outermost
            // 0.76 of it.
            const Point tip = foot + Point{aside * size * 0.17f, -size * (1 - 0.06f * std::abs(aside))};
            brush.polygon({foot + Point{aside * 2 - 3.4f, 4}, tip, foot + Point{aside * 2 + 3.4f, 4}})
                .fill(dark)
                .line(ground.light, 0.8f, 0.3f);
        }
    };
    for (int i = 0; i < 26; ++i) {
        const float x = (static_cast<float>(i) + scatter(i, 3)) / 26;
        // The feet are below the edge of the picture, so no tuft seems to float. The tufts are 31
        // to 47 units high.
        tuft({w * x, h + 3}, high * 0.24f * (0.75f + 0.4f * scatter(i, 5)));
    }
}

void arrowInFlight(Brush& brush, const Subject&) {
    const float y = brush.height() / 2;
    const float w = brush.width();
    // The trail widens towards the tip: the arrow flies to the right, as do the fire and the stone
    // below.
    brush.polygon({{0, y - 1.2f}, {w * 0.6f, y - 4}, {w * 0.6f, y + 4}}).fill(0xffffff, 0.3f);
    brush.box({12, y - 1.8f, w - 26, 3.6f}, 1.5f).shade(kParchment, 1);
    for (const float side : {-1.0f, 1.0f}) {
        brush.polygon({{6, y + side * 8}, {20, y + side * 8}, {28, y}, {14, y}}).shade(kCloth, 1);
    }
    brush.polygon({{w - 1, y}, {w - 18, y - 7}, {w - 14, y}, {w - 18, y + 7}}).shade(kSilver, 1.2f);
}

void fireInFlight(Brush& brush, const Subject&) {
    // A drop with its round end ahead and a tail of 2.9 radii behind it. With the middle half a
    // height from the right edge, the picture has to be about 1.72 times as wide as high to hold
    // the whole tail.
    const auto drop = [&](float share, const Point middle) -> Brush& {
        const float r = brush.height() * 0.42f * share;
        return brush.curve({{middle.x + r, middle.y},
                            {middle.x + r * 0.6f, middle.y - r * 0.85f},
                            {middle.x - r * 0.4f, middle.y - r * 0.8f},
                            {middle.x - r * 2.9f, middle.y - r * 0.1f},
                            {middle.x - r * 0.4f, middle.y + r * 0.8f},
                            {middle.x + r * 0.6f, middle.y + r * 0.85f}});
    };
    const Point middle{brush.width() - brush.height() * 0.5f, brush.height() / 2};
    brush.circle(middle, brush.height() / 2).fillOut(kAmber.light, kAmber.middle, 0.8f, 0);
    // From large to small, each leaving a rim of the one before.
    drop(1, middle).fill(kAmber.middle);
    drop(0.74f, middle).fill(kRuby.middle);
    drop(0.5f, middle).fill(kAmber.light);
    brush.circle({middle.x + 1, middle.y}, brush.height() * 0.14f).fill(0xffffff);
}

void stoneInFlight(Brush& brush, const Subject&) {
    const float h = brush.height();
    const Point middle{brush.width() - h * 0.48f, h / 2};
    const float r = h * 0.43f;
    // The streak is narrow at its far end and nearly as high as the stone where it meets it; the
    // stone is painted over that end.
    brush.polygon({{0, h * 0.42f}, {middle.x, h * 0.1f}, {middle.x, h * 0.9f}, {0, h * 0.58f}}).fill(0xffffff, 0.25f);
    brush
        .polygon({{middle.x - r, middle.y - r * 0.2f},
                  {middle.x - r * 0.5f, middle.y - r * 0.9f},
                  {middle.x + r * 0.4f, middle.y - r * 0.95f},
                  {middle.x + r, middle.y - r * 0.1f},
                  {middle.x + r * 0.6f, middle.y + r * 0.8f},
                  {middle.x - r * 0.4f, middle.y + r * 0.95f}})
        .shade(kStone, 2);
    brush
        .polygon({{middle.x - r * 0.5f, middle.y - r * 0.7f},
                  {middle.x + r * 0.3f, middle.y - r * 0.75f},
                  {middle.x, middle.y - r * 0.1f}})
        .fill(0xffffff, 0.3f);
    brush.path({{middle.x, middle.y - r * 0.1f}, {middle.x + r * 0.1f, middle.y + r * 0.6f}})
        .line(kStone.dark, 1.4f, 0.6f);
}

}  // namespace kind
