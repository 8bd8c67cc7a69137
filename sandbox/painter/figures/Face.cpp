#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

using enum Looks::Mood;
using Age = Looks::Age;
using Build = Looks::Build;

constexpr uint32_t kLash = 0x20120a;
constexpr uint32_t kLips = 0xb5383a;
constexpr uint32_t kScar = 0x8f2a22;
constexpr float kEyes = 45.6f;

/// What differs between the two eyes: the far one is cut short by the nose.
struct Eye {
    float inner;
    float outer;
    float iris;
    float radius;
};
constexpr Eye kNear{48, 61, 53.6f, 3.4f};
constexpr Eye kFar{43.4f, 35.6f, 39, 2.9f};

Brush& outline(Brush& brush, const Looks& looks) {
    const bool isBroad = looks.build == Build::Broad && !looks.isWoman();
    const float jaw = looks.isWoman() ? -3.5f : isBroad ? 3.5f : 0.0f;
    const float chin = looks.isWoman() ? -1.0f : isBroad ? 1.5f : 0.0f;
    return brush.curve({{46, 14},
                        {60, 16},
                        {70, 27},
                        {72, 42},
                        {69 + jaw * 0.5f, 55},
                        {63 + jaw, 65 + chin * 0.5f},
                        {54 + jaw * 0.5f, 72 + chin},
                        {46, 74 + chin},
                        {39, 71 + chin},
                        {35, 63},
                        {33, 54},
                        {34.6f, 47},
                        {33, 39},
                        {34, 27},
                        {38, 18}});
}

void skinOf(Brush& brush, const Looks& looks) {
    const Ink& skin = *looks.skin;
    outline(brush, looks).fillDown(skin.light, skin.middle);
    brush.inside([&] {
        // Light always comes from the picture's left, wherever he looks.
        if (looks.looksRight()) {
            brush.curve({{46, 8}, {41, 30}, {42, 48}, {40, 60}, {46, 80}, {20, 80}, {20, 8}}).fill(skin.dark, 0.22f);
        } else {
            brush.curve({{66, 8}, {61, 32}, {64, 48}, {58, 62}, {48, 78}, {90, 80}, {90, 8}}).fill(skin.dark, 0.24f);
        }
        brush.ellipse({looks.looksRight() ? 57.0f : 43.0f, 28}, 10, 6).fillOut(0xffffff, 0xffffff, 0.45f, 0);
        const float red = looks.isWoman() ? 0.3f : 0.18f;
        brush.circle({57, 56}, 8).fillOut(0xd8402c, 0xd8402c, red, 0);
        brush.circle({36, 56}, 5).fillOut(0xd8402c, 0xd8402c, red * 0.7f, 0);
    });
    outline(brush, looks).rim(skin.dark, 1.7f);
}

void ear(Brush& brush, const Looks& looks) {
    const Ink& skin = *looks.skin;
    brush.ellipse({71, 48}, 4.8f, 7.6f).shade(skin, 1.5f);
    brush.bend({{{71, 43.4f}, {74, 46}, {72, 52}}}).line(skin.dark, 1, 0.7f);
}

/// How far the eyes are open.
float opennessOf(const Looks& looks) {
    if (looks.mood == Laugh) return 0.74f;
    if (looks.age == Age::Old) return 0.86f;
    if (looks.isWoman()) return 1.08f;
    return looks.mood == Firm ? 0.86f : 1.0f;
}

void eye(Brush& brush, const Looks& looks, const Eye& eye) {
    const float open = 4 * opennessOf(looks);
    const float wide = eye.outer - eye.inner;
    const auto at = [&](float share, float y) { return Point{eye.inner + wide * share, kEyes + y}; };
    brush
        .curve({at(0, 1), at(0.26f, -0.8f * open), at(0.62f, -0.94f * open), at(1, -0.5f), at(0.72f, 0.74f * open),
                at(0.3f, 0.8f * open)})
        .fill(0xfdf6ea);
    brush.inside([&] {
        const Point iris{eye.iris, kEyes - 0.2f};
        const float radius = eye.radius + (looks.isWoman() ? 0.3f : 0.0f);
        brush.circle(iris, radius).fillDown(0x2e1a0a, 0x7a4c22);
        brush.circle(iris, radius * 0.5f).fill(0x120904);
        brush.circle(iris + Point{looks.looksRight() ? 1.1f : -1.1f, -1.2f}, 1).fill(0xffffff);
    });
    // The lid is thickest over the iris; a woman's lashes go on beyond it.
    const float thick = looks.isWoman() ? 1.9f : 1.6f;
    const Point end = looks.isWoman() ? at(1.2f, -2.8f) : at(1.04f, -0.2f);
    brush
        .curve({at(0, 1.2f), at(0, 1.2f), at(0.26f, -0.8f * open - thick * 0.6f), at(0.62f, -0.94f * open - thick), end,
                end, at(0.9f, -0.3f * open), at(0.62f, -0.94f * open + 0.3f), at(0.28f, -0.8f * open + 0.4f)})
        .fill(kLash)
        .rim(kLash, 0.4f);
}

void brow(Brush& brush, const Looks& looks, const Eye& eye, float rise) {
    const float fall = looks.mood == Firm ? looks.isWoman() ? 41.0f : 42.4f : looks.mood == Smirk ? 39.6f : 38.4f;
    const float thick = looks.isWoman() ? 1.7f : looks.age == Age::Old ? 4.0f : 3.0f;
    const float wide = eye.outer - eye.inner;
    const auto at = [&](float share, float y) { return Point{eye.inner + wide * share, y - rise}; };
    brush
        .curve({at(-0.08f, fall - thick * 0.3f), at(0.5f, 37.4f - thick * 0.35f), at(1.16f, 39.8f),
                at(0.55f, 37.4f + thick * 0.6f), at(0.04f, fall + thick * 0.6f)})
        .fill(looks.age == Age::Old ? looks.hairInk->middle : looks.hairInk->dark);
}

void nose(Brush& brush, const Looks& looks) {
    const uint32_t dark = looks.skin->dark;
    if (looks.isWoman()) {
        brush.curve({{44.4f, 44}, {46.4f, 51}, {47.4f, 55.6f}, {44, 57.4f}, {42, 55}, {43.6f, 50}}).fill(dark, 0.14f);
        brush.bend({{{42.6f, 49}, {40, 54.4f}, {41, 57}, {44, 57}}}).rim(dark, 1.4f);
        brush.bend({{{46.6f, 54.4f}, {47.8f, 56}, {46.4f, 57.2f}}}).rim(dark, 1);
        return;
    }
    brush.curve({{44.4f, 42}, {47, 50}, {49.4f, 56}, {44, 58.4f}, {41, 56}, {44, 49}}).fill(dark, 0.16f);
    brush.bend({{{43.4f, 44}, {42.4f, 49.6f}, {38.6f, 54.6f}, {40, 58}, {44, 58}}}).rim(dark, 1.7f);
    brush.bend({{{47.6f, 53.6f}, {49.4f, 56}, {47.4f, 58}}}).rim(dark, 1.3f);
}

void openMouth(Brush& brush) {
    brush.curve({{38.4f, 61.4f}, {45, 62}, {53.4f, 60}, {51, 67}, {45.6f, 69.6f}, {41, 67}}).fill(0x6a1a18);
    brush.inside([&] {
        brush.curve({{36, 60}, {45, 60}, {55, 58}, {52, 63}, {45, 64.6f}, {40, 64}}).fill(0xfffaf0);
        brush.ellipse({46, 69.6f}, 4, 2.4f).fill(0xd8605a);
    });
    brush.rim(0x4a1210, 1.3f);
}

void mouth(Brush& brush, const Looks& looks) {
    if (looks.mood == Laugh) return openMouth(brush);
    // How far the corners rise above the middle.
    const float near = looks.mood == Firm ? 0.0f : looks.mood == Smirk ? 3.2f : 2.4f;
    const float far = looks.mood == Smile ? 2.0f : 0.0f;
    const Point left{looks.isWoman() ? 39.4f : 38.6f, 64.4f - far};
    const Point right{looks.isWoman() ? 50.4f : 52, 64.4f - near};
    const Point middle{44.4f, 64.6f + (near + far) * 0.26f};
    if (looks.isWoman()) {
        brush
            .curve({left,
                    {41.6f, middle.y - 2.4f},
                    {43.8f, middle.y - 1.6f},
                    {46, middle.y - 2.5f},
                    right,
                    {47.6f, middle.y + 2.3f},
                    {42.4f, middle.y + 2.3f}})
            .fill(kLips);
        brush.ellipse({44.6f, middle.y + 1.7f}, 2, 0.8f).fill(0xffffff, 0.4f);
    } else {
        brush.path({{42, 69}, {48, 69}}).line(looks.skin->dark, 1.2f, 0.5f);
    }
    brush.bend({{left, middle, right}}).rim(looks.isWoman() ? 0x6a1414 : 0x5a2418, looks.isWoman() ? 1.2f : 2.0f);
    if (near > 0 && !looks.isWoman())
        brush.bend({{right + Point{0.6f, -1.8f}, right + Point{1.8f, 0.2f}, right + Point{1.2f, 2}}})
            .line(looks.skin->dark, 1, 0.6f);
}

/// The old have more than grey hair.
void linesOfAge(Brush& brush, const Looks& looks) {
    const uint32_t dark = looks.skin->dark;
    const auto line = [&](std::initializer_list<Point> points, float opacity) {
        brush.bend(std::vector<Point>(points)).line(dark, 0.8f, opacity);
    };
    if (looks.age == Age::Young) return;
    line({{50, 51.4f}, {54, 52.4f}, {58, 51}}, looks.age == Age::Old ? 0.6f : 0.3f);
    if (looks.age != Age::Old) return;
    line({{37, 51}, {40, 52}, {42, 51.4f}}, 0.5f);
    line({{64, 45}, {68, 43}}, 0.6f);
    line({{64, 47.4f}, {68, 48.4f}}, 0.6f);
    line({{50, 57}, {54, 61}, {55, 67}}, 0.6f);
    line({{38, 28.4f}, {46, 27.4f}, {56, 28.6f}}, 0.45f);
    line({{39, 32.4f}, {46, 31.6f}, {54, 32.6f}}, 0.45f);
}

void scar(Brush& brush) {
    brush.path({{60, 32}, {57, 43}, {59, 57}}).line(0xf0b0a0, 3, 0.5f).line(kScar, 1.7f);
    brush.path({{56.6f, 37}, {61.4f, 38.4f}}).line(kScar, 1.1f);
    brush.path({{55.8f, 52}, {61, 52.4f}}).line(kScar, 1.1f);
}

}  // namespace

void face(Brush& brush, const Looks& looks) {
    ear(brush, looks);
    skinOf(brush, looks);
    linesOfAge(brush, looks);
    eye(brush, looks, kFar);
    eye(brush, looks, kNear);
    nose(brush, looks);
    mouth(brush, looks);
    brow(brush, looks, kFar, 0);
    brow(brush, looks, kNear, looks.mood == Smirk ? 2.0f : 0.0f);
    if (looks.mark == Looks::Mark::Scar) scar(brush);
}

}  // namespace figure
