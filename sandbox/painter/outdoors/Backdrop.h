#pragma once

#include <functional>
#include <initializer_list>
#include <span>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Ink.h"
#include "sandbox/painter/people/People.h"

class Brush;

/// What broad scenes are put together from. They are 100 units high, and what matters lies about their middle.
namespace backdrop {

// How far a scene reaches to its sides.
inline constexpr float kLeft = -150;
inline constexpr float kRight = 440;
inline constexpr float kMiddle = 72;
// Where a scene fills a page, its sky or its walls go on up to here behind the texts, and its ground down to here.
inline constexpr float kPageTop = -230;
inline constexpr float kPageFoot = 370;

using light::glow;
/// With the light that stands in it.
void sky(Brush& brush, uint32_t top, uint32_t horizon, Point light, uint32_t color);
void stars(Brush& brush, int count, float below);
/// Heaped up by the wind, with the colours of the horizon and of the sky.
void clouds(Brush& brush, unsigned seed, uint32_t horizon, uint32_t above);
/// Mountains, paler the farther they are.
void mountains(Brush& brush, unsigned seed, float foot, float rise, uint32_t light, uint32_t dark);
/// Softly rolling ground.
void ground(Brush& brush, float top, float wave, uint32_t light, uint32_t dark);
/// Blades at the lower edge, near enough to be dark.
void grass(Brush& brush, uint32_t color);
/// Places from the left to the right, at least and at most so far from one another.
std::vector<float> scattered(unsigned seed, float least, float most);
void stand(Brush& brush, Point foot, float size, const std::function<void()>& paint);
void flame(Brush& brush, Point at, float size);

/// How the hour lies on those who stand in it, and the light that catches them from one side.
struct Hour {
    uint32_t shade;
    float depth;
    uint32_t light;
    /// Where the light comes from: left of somebody below 0, right of him above.
    float from = -1;
};
/// Somebody in a scene, by the number of a soldier; small numbers are townsfolk.
struct Figure {
    Point foot;
    float high;
    int who;
    people::Pose pose = people::Pose::Stands;
    bool looksLeft = false;
};
// Soldiers of the player's side and their foes.
using people::kNeighbour;
inline constexpr int kGuard = 100'126'100;
inline constexpr int kAxeman = 100'126'000;
inline constexpr int kArcher = 100'126'040;
inline constexpr int kRider = 100'126'030;
inline constexpr int kRebel = 200'129'000;
inline constexpr int kAnyHouse = 6;
/// The same soldier in the colours of one of the three houses; townsfolk wear what they like.
constexpr int ofHouse(int who, int house) {
    return who < kGuard / 2 ? who : who + (house - kAnyHouse) * 1000;
}
/// The same in the colours of the house that is painted for, if he is one of the player's.
int inOwnColours(const Brush& brush, int who);
/// What the player's own flags, tents and roofs have; blue for any house.
const Ink& ownCloth(const Brush& brush);
/// Those farther away come first.
void company(Brush& brush, const Hour& hour, std::span<const Figure> figures);
inline void company(Brush& brush, const Hour& hour, std::initializer_list<Figure> figures) {
    company(brush, hour, std::span(figures.begin(), figures.size()));
}

enum class Tool { None, Spear, Axe, Banner };
/// Somebody of a far crowd, seen against the light, which draws a line along his left side.
void shadowOf(Brush& brush, Point foot, float high, Tool tool, uint32_t rim, const Ink& cloth = ink::kNight);

void drift(Brush& brush, int count, uint32_t color, float largest);
/// Light that falls in from the upper left.
void beams(Brush& brush, Point from, uint32_t color, float opacity);
void banner(Brush& brush, float x, float top, float size, const Ink& cloth);

}  // namespace backdrop
