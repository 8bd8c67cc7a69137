#include <algorithm>
#include <array>

#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

using enum Looks::Mood;
using Age = Looks::Age;
using Mark = Looks::Mark;

constexpr uint32_t kLash = 0x20120a;
constexpr float kEyes = 45.6f;

/// In the order of the casts.
constexpr std::array kCasts{
    Features{},
    // Boyish
    Features{
        .cheeks = 1.5f, .chin = -2, .eyes = 1.1f, .brows = 0.8f, .noseLength = -2, .noseBreadth = -0.5f, .hook = -1.6f},
    // Hawk
    Features{.brow = -0.5f,
             .cheeks = -1,
             .jaw = -1.5f,
             .chin = 2.5f,
             .eyes = 0.86f,
             .slant = 0.8f,
             .brows = 1.1f,
             .noseLength = 2.4f,
             .hook = 2.2f,
             .mouth = 0.9f},
    // Bear
    Features{.brow = 0.5f,
             .cheeks = 2.5f,
             .jaw = 4,
             .eyes = 0.8f,
             .brows = 1.6f,
             .noseLength = 0.5f,
             .noseBreadth = 3,
             .mouth = 1.1f},
    // Round
    Features{.cheeks = 4,
             .jaw = 4.5f,
             .chin = -1,
             .eyes = 0.86f,
             .brows = 0.8f,
             .noseLength = -0.5f,
             .noseBreadth = 2,
             .hook = -1.2f,
             .mouth = 0.9f},
    // Gaunt
    Features{.cheeks = -3,
             .jaw = -2.5f,
             .chin = 4,
             .eyes = 0.94f,
             .slant = -0.8f,
             .noseLength = 1.5f,
             .noseBreadth = -0.6f,
             .hook = 0.8f,
             .mouth = 0.95f},
    // Fox
    Features{.cheeks = 0.5f,
             .jaw = -3,
             .chin = 1.6f,
             .eyes = 0.92f,
             .slant = 2.2f,
             .brows = 0.85f,
             .noseBreadth = -1,
             .hook = -0.8f},
    // Noble
    Features{.jaw = 1.5f, .chin = 2.2f, .eyes = 0.94f, .slant = 0.5f, .brows = 1.1f, .noseLength = 1.4f, .hook = 0.7f},
    // Ox
    Features{.brow = 0.8f,
             .jaw = 7,
             .chin = 3,
             .eyes = 0.74f,
             .brows = 1.7f,
             .noseLength = 1,
             .noseBreadth = 2,
             .hook = 1,
             .mouth = 1.25f},
};
static_assert(kCasts.size() == static_cast<size_t>(Looks::Cast::Ox) + 1);

/// Where the features lie: a head that is turned aside shows less of its far half.
struct View {
    float middle;
    float farShare;
    Point farEye;
    Point nearEye;
    /// How far the irises lie from the inner ends, as a share.
    float farIris;
    float nearIris;
};
const View& viewOf(const Looks& looks) {
    static constexpr std::array kViews{View{44.8f, 0.84f, {43.4f, 35.6f}, {48, 61}, 0.58f, 0.43f},
                                       View{44.8f, 0.84f, {43.4f, 35.6f}, {48, 61}, 0.42f, 0.54f},
                                       View{kMiddle, 1, {49.2f, 38.4f}, {58.8f, 69.6f}, 0.48f, 0.48f}};
    return kViews[static_cast<size_t>(looks.pose)];
}

void outline(Brush& brush, const Looks& looks) {
    const Features f = featuresOf(looks);
    const float cheeks = f.cheeks + f.jaw * 0.4f;
    if (looks.facesUs()) {
        brush.curve(evenly({{0, 11.6f},
                            {10, 13.4f},
                            {17.4f + f.brow, 21.4f},
                            {20 + f.brow, 35},
                            {19.6f + f.brow, 45},
                            {18.4f + cheeks * 0.8f, 54},
                            {14.4f + f.jaw * 0.9f, 64.5f + f.chin * 0.5f},
                            {7.6f + f.jaw * 0.5f, 72 + f.chin},
                            {0, 74 + f.chin}}));
        return;
    }
    brush.curve({{46, 14},
                 {60, 16},
                 {70 + f.brow, 27},
                 {72 + f.brow, 42},
                 {69 + cheeks, 55},
                 {63 + f.jaw, 65 + f.chin * 0.5f},
                 {54 + f.jaw * 0.6f, 72 + f.chin},
                 {46, 74 + f.chin},
                 {39 - f.jaw * 0.3f, 71 + f.chin},
                 {35 - f.jaw * 0.35f, 63 + f.chin * 0.4f},
                 {33 - cheeks * 0.35f, 54},
                 {34.6f, 47},
                 {33 - f.brow, 39},
                 {34, 27},
                 {38, 18}});
}

void skinOf(Brush& brush, const Looks& looks) {
    const Ink& skin = *looks.skin;
    const Features f = featuresOf(looks);
    outline(brush, looks);
    brush.fillDown(skin.light, skin.middle);
    brush.inside([&] {
        // Light always comes from the picture's left, wherever he looks.
        const auto shade = [&](std::initializer_list<Point> half) { brush.curve(half).fill(skin.dark, 0.23f); };
        if (looks.facesUs()) {
            const float right = looks.isHeadMirrored() ? -1.0f : 1.0f;
            const auto by = [&](float x, float y) { return Point{kMiddle + right * x, y}; };
            shade({by(16, 8), by(11, 32), by(14, 48), by(8, 62), by(2, 80), by(36, 90), by(36, 8)});
        } else if (looks.isHeadMirrored()) {
            shade({{46, 8}, {41, 30}, {42, 48}, {40, 60}, {46, 80}, {20, 90}, {20, 8}});
        } else {
            shade({{66, 8}, {61, 32}, {64, 48}, {58, 62}, {48, 80}, {90, 90}, {90, 8}});
        }
        brush.ellipse({looks.isHeadMirrored() ? 57.0f : 43.0f, 28}, 10, 6).fillOut(0xffffff, 0xffffff, 0.45f, 0);
        const float red = looks.isWoman() || f.cheeks > 1 ? 0.28f : 0.16f;
        const float far = looks.facesUs() ? 41.0f : 36.0f;
        const float near = looks.facesUs() ? 67.0f : 57.0f;
        brush.circle({near, 56}, 8).fillOut(0xd8402c, 0xd8402c, red, 0);
        brush.circle({far, 56}, looks.facesUs() ? 8.0f : 5.0f).fillOut(0xd8402c, 0xd8402c, red * 0.8f, 0);
        if (f.cheeks < -2) {
            // Hollow below the cheekbones.
            brush.curve({{near + 14, 50}, {near + 5, 56}, {near - 1, 62}, {near + 2, 70}, {near + 14, 66}})
                .fill(skin.dark, 0.24f);
            if (looks.facesUs())
                brush.curve({{far - 14, 50}, {far - 5, 56}, {far + 1, 62}, {far - 2, 70}, {far - 14, 66}})
                    .fill(skin.dark, 0.2f);
        }
    });
    outline(brush, looks);
    brush.rim(skin.dark, 1.7f);
}

void ears(Brush& brush, const Looks& looks) {
    const Ink& skin = *looks.skin;
    const auto ear = [&](float x) {
        brush.ellipse({x, 48}, 4.8f, 7.6f).shade(skin, 1.5f);
        brush.bend({{{x, 43.4f}, {x + 3, 46}, {x + 1, 52}}}).line(skin.dark, 1, 0.7f);
    };
    if (!looks.facesUs()) return ear(71);
    ear(74.6f);
    brush.mirrored(kMiddle, [&] { ear(74.6f); });
}

/// How far the eyes are open.
float opennessOf(const Looks& looks) {
    if (looks.mood == Laugh) return 0.74f;
    if (looks.mood == Worried) return 1.12f;
    if (looks.age == Age::Old) return 0.86f;
    if (looks.isWoman()) return looks.mood == Firm ? 0.94f : 1.06f;
    return looks.mood == Firm || looks.mood == Fierce ? 0.84f : 0.98f;
}

uint32_t irisOf(const Looks& looks) {
    if (looks.skin == &kBrown || looks.skin == &kBlack || looks.hairInk == &kCoal) return 0x6a3f1c;
    if (looks.hairInk == &kRed) return 0x4f9150;
    if (looks.hairInk == &kWood) return 0x8a6a2c;
    return looks.hairInk == &kBlond ? 0x3f86c4 : 0x6f93ad;
}

void eye(Brush& brush, const Looks& looks, Point ends, float irisShare) {
    const Features f = featuresOf(looks);
    const float size = f.eyes * (looks.isWoman() ? 1.0f : 0.92f);
    const float middle = (ends.x + ends.y) / 2;
    const float inner = middle + (ends.x - middle) * size;
    const float wide = (ends.y - ends.x) * size;
    const float open = 4.1f * opennessOf(looks) * size;
    const float rise = f.slant + (looks.mood == Worried ? -0.9f : 0.0f);
    const auto at = [&](float share, float y) { return Point{inner + wide * share, kEyes + y - rise * share}; };
    brush
        .curve({at(0, 1), at(0.26f, -0.8f * open), at(0.62f, -0.94f * open), at(1, -0.5f), at(0.72f, 0.74f * open),
                at(0.3f, 0.8f * open)})
        .fill(0xfdf6ea);
    brush.inside([&] {
        const Point iris = at(irisShare, -0.2f);
        const float radius = (std::abs(wide) > 9 ? 3.5f : 3.0f) * size;
        brush.circle(iris, radius).fillDown(0x2e1a0a, irisOf(looks));
        brush.circle(iris, radius * 0.5f).fill(0x120904);
        brush.circle(iris + Point{looks.isHeadMirrored() ? 1.1f : -1.1f, -1.2f}, 1).fill(0xffffff);
    });
    // The lid is thickest over the iris; a woman's lashes go on beyond it.
    const float thick = looks.isWoman() ? 1.9f : 1.5f;
    const Point end = looks.isWoman() ? at(1.18f, -2.4f) : at(1.04f, -0.2f);
    brush
        .curve({at(0, 1.2f), at(0, 1.2f), at(0.26f, -0.8f * open - thick * 0.6f), at(0.62f, -0.94f * open - thick), end,
                end, at(0.9f, -0.3f * open), at(0.62f, -0.94f * open + 0.3f), at(0.28f, -0.8f * open + 0.4f)})
        .fill(kLash)
        .rim(kLash, 0.4f);
    brush.bend({{at(0.2f, 0.84f * open), at(0.5f, 0.96f * open), at(0.86f, 0.5f * open)}})
        .line(looks.skin->dark, 0.9f, 0.55f);
}

void brow(Brush& brush, const Looks& looks, Point ends, float rise) {
    struct Arch {
        float inner;
        float peak;
        float outer;
    };
    const Arch arch = looks.mood == Firm      ? Arch{looks.isWoman() ? 40.8f : 42.2f, 37.4f, 39.8f}
                      : looks.mood == Fierce  ? Arch{43.8f, 38.6f, 36.4f}
                      : looks.mood == Worried ? Arch{36.4f, 37.2f, 41}
                      : looks.mood == Smirk   ? Arch{39.6f, 37.4f, 39.8f}
                                              : Arch{38.4f, 36.6f, 39.8f};
    const Features f = featuresOf(looks);
    const bool isGrey = looks.age == Age::Old;
    const float thick = f.brows * (looks.isWoman() ? 1.7f : isGrey ? 3.8f : 2.8f);
    const float wide = ends.y - ends.x;
    const auto at = [&](float share, float y) { return Point{ends.x + wide * share, y - rise - f.slant * share}; };
    brush
        .curve({at(-0.08f, arch.inner - thick * 0.3f), at(0.5f, arch.peak - thick * 0.35f), at(1.14f, arch.outer),
                at(0.55f, arch.peak + thick * 0.6f), at(0.04f, arch.inner + thick * 0.6f)})
        .fill(isGrey ? looks.hairInk->middle : looks.hairInk->dark);
    if (isGrey) brush.rim(looks.hairInk->dark, 0.6f);
}

void noseFromTheFront(Brush& brush, const Looks& looks) {
    const Features f = featuresOf(looks);
    const uint32_t dark = looks.skin->dark;
    const float low = f.noseLength + (looks.isWoman() ? -1.0f : 0.0f);
    const float out = 4.6f + f.noseBreadth * 0.8f + (looks.isWoman() ? -1.2f : 0.0f);
    const float thick = looks.isWoman() ? 1.1f : 1.5f;
    brush.curve({{56, 43}, {57.4f + f.hook * 0.4f, 50}, {kMiddle + out, 57 + low}, {54, 59.4f + low}, {55.4f, 52}})
        .fill(dark, 0.2f);
    brush.bend({{{56.6f, 44}, {57 + f.hook * 0.5f, 49}, {57.4f, 53 + low}}}).rim(dark, thick * 0.7f);
    brush.ellipse({52.6f, 53.4f + low}, 1.7f, 3).fill(0xffffff, 0.3f);
    brush.bend({{{kMiddle - out, 55 + low}, {kMiddle - out - 0.4f, 57.6f + low}, {51, 58.4f + low}}}).rim(dark, thick);
    brush.bend({{{kMiddle + out, 55 + low}, {kMiddle + out + 0.4f, 57.6f + low}, {57, 58.4f + low}}}).rim(dark, thick);
    brush.bend({{{51, 58.4f + low}, {54, 60 + low}, {57, 58.4f + low}}}).rim(dark, thick);
}

void nose(Brush& brush, const Looks& looks) {
    if (looks.facesUs()) return noseFromTheFront(brush, looks);
    const Features f = featuresOf(looks);
    const uint32_t dark = looks.skin->dark;
    const float low = f.noseLength;
    if (looks.isWoman()) {
        const Point tip{39.6f - low * 0.4f - f.noseBreadth * 0.3f, 54.4f + low + f.hook * 0.3f};
        brush.curve({{44.4f, 44}, {46.4f, 51}, {47.4f, 55.6f + low}, {44, 57.4f + low}, {42, 55}, {43.6f, 50}})
            .fill(dark, 0.14f);
        brush.bend({{{43.4f, 46.6f}, {42.4f - f.hook * 0.7f, 50}, tip, {41, 57 + low}, {44, 57 + low}}})
            .rim(dark, 1.4f);
        const float wing = 47.6f + f.noseBreadth * 0.5f;
        brush.bend({{{wing - 1.2f, 54.4f + low}, {wing, 56 + low}, {wing - 1.4f, 57.2f + low}}}).rim(dark, 1);
        return;
    }
    const float wing = 49.2f + f.noseBreadth * 0.6f;
    const Point tip{38.6f - low * 0.5f - f.noseBreadth * 0.5f, 54.6f + low + f.hook * 0.3f};
    brush.curve({{44.4f, 42}, {47, 50}, {wing, 56 + low}, {44, 58.4f + low}, {41, 56}, {44, 49}}).fill(dark, 0.16f);
    brush.bend({{{43.6f, 43.4f}, {42 - f.hook, 48.4f}, tip, {40.2f, 58 + low}, {44, 58 + low}}}).rim(dark, 1.7f);
    brush.bend({{{wing - 1.8f, 53.6f + low}, {wing, 56 + low}, {wing - 2, 58 + low}}}).rim(dark, 1.3f);
    if (f.noseBreadth > 1) brush.circle({tip.x + 3.4f, tip.y - 0.4f}, 2.2f).fillOut(0xd8402c, 0xd8402c, 0.35f, 0);
}

void mouth(Brush& brush, const Looks& looks) {
    const Features f = featuresOf(looks);
    const View& view = viewOf(looks);
    const float half = f.mouth * (looks.isWoman() ? 5.8f : 6.9f);
    const float low = f.chin * 0.4f + f.noseLength * 0.3f;
    const auto at = [&](float share, float y) {
        return Point{view.middle + half * share * (share < 0 ? view.farShare : 1), y + low};
    };
    if (looks.mood == Laugh) {
        brush.curve({at(-1, 61.6f), at(0, 62.2f), at(1.14f, 60.4f), at(0.84f, 67), at(0, 70), at(-0.7f, 67)})
            .fill(0x6a1a18);
        brush.inside([&] {
            brush.curve({at(-1.3f, 59), at(0, 60), at(1.4f, 58), at(1, 63.2f), at(0, 64.8f), at(-0.8f, 64.2f)})
                .fill(0xfffaf0);
            brush.ellipse(at(0.1f, 70), 4, 2.4f).fill(0xd8605a);
        });
        brush.rim(0x4a1210, 1.3f);
        return;
    }
    if (looks.mood == Fierce) {
        brush
            .curve({at(-1, 63.4f), at(-0.5f, 61.6f), at(0.5f, 61), at(1.15f, 62.4f), at(1.05f, 67.6f), at(0, 68.2f),
                    at(-0.95f, 67.4f)})
            .fill(0xfffaf0);
        brush.inside([&] {
            brush.path({at(-1.2f, 65), at(1.3f, 64.6f)}).line(0x6a1a18, 1.1f);
            for (const float share : {-0.6f, -0.2f, 0.2f, 0.6f, 1.0f})
                brush.path({at(share, 60), at(share, 70)}).line(0x6a1a18, 0.7f, 0.7f);
        });
        brush.rim(0x4a1210, 1.5f);
        return;
    }
    // How far the corners rise above the middle.
    const float near = looks.mood == Firm ? -0.3f : looks.mood == Smirk ? 3 : looks.mood == Worried ? -1.0f : 2.4f;
    const float far = looks.mood == Smile ? 2 : looks.mood == Worried ? -0.8f : 0;
    const Point left = at(-1, 64.4f - far);
    const Point right = at(1, 64.4f - near);
    const float middle = 64.6f + (near + far) * 0.26f;
    if (looks.isWoman()) {
        // Who wears armour paints no lips.
        const bool isPainted = looks.chest == Looks::Chest::Robe || looks.headgear == Looks::Headgear::Crown;
        const float full = looks.age == Age::Old ? 0.7f : 1;
        brush
            .curve({left, at(-0.5f, middle - 2.3f * full), at(-0.12f, middle - 1.6f * full),
                    at(0.26f, middle - 2.4f * full), right, at(0.5f, middle + 2.4f * full),
                    at(-0.38f, middle + 2.4f * full)})
            .fill(isPainted ? 0xb5383a : 0xb9604e);
        brush.ellipse(at(0, middle + 1.7f), 2, 0.8f).fill(0xffffff, 0.4f);
    } else {
        brush.path({at(-0.4f, 69), at(0.5f, 69)}).line(looks.skin->dark, 1.2f, 0.5f);
    }
    brush.bend({{left, at(0, middle), right}})
        .rim(looks.isWoman() ? 0x6a1414 : 0x5a2418, looks.isWoman() ? 1.2f : 2.0f);
    if (near > 0 && !looks.isWoman())
        brush.bend({{right + Point{0.6f, -1.8f}, right + Point{1.8f, 0.2f}, right + Point{1.2f, 2}}})
            .line(looks.skin->dark, 1, 0.6f);
}

/// The old have more than grey hair.
void linesOfAge(Brush& brush, const Looks& looks) {
    if (looks.age == Age::Young) return;
    const bool isOld = looks.age == Age::Old;
    const View& view = viewOf(looks);
    const auto line = [&](std::initializer_list<Point> points, float opacity) {
        brush.bend(std::vector<Point>(points)).line(looks.skin->dark, isOld ? 1.1f : 0.8f, opacity);
    };
    const auto nearSide = [&] {
        const float eye = view.nearEye.x;
        line({{eye + 1.6f, 51.6f}, {eye + 6, 53}, {eye + 10.6f, 51}}, isOld ? 0.7f : 0.3f);
        if (!isOld) return;
        line({{eye + 3, 54.6f}, {eye + 7, 55.4f}, {eye + 10, 54}}, 0.4f);
        line({{eye + 14.6f, 44.4f}, {eye + 18, 42.4f}}, 0.6f);
        line({{eye + 15, 46.6f}, {eye + 18.6f, 46.8f}}, 0.6f);
        line({{view.middle + 5, 57}, {view.middle + 9.4f, 61}, {view.middle + 10, 67.6f}}, 0.75f);
    };
    outline(brush, looks);
    brush.inside([&] {
        nearSide();
        if (looks.facesUs()) {
            brush.mirrored(kMiddle, nearSide);
        } else if (isOld) {
            line({{42.4f, 51.4f}, {40, 52.6f}, {37, 51.4f}}, 0.6f);
            line({{40.4f, 59.4f}, {37.4f, 62}, {37, 66}}, 0.5f);
        }
        if (!isOld) return;
        for (const float y : {27.6f, 31.2f, 34.6f})
            line({{view.middle - 7, y + 0.9f}, {view.middle + 1, y}, {view.middle + 11, y + 1.1f}}, 0.5f);
    });
}

void markOf(Brush& brush, const Looks& looks) {
    constexpr uint32_t kScar = 0x8f2a22;
    const View& view = viewOf(looks);
    const Point eye{(view.nearEye.x + view.nearEye.y) / 2, kEyes};
    const auto at = [&](float x, float y) { return eye + Point{x, y}; };
    if (looks.mark == Mark::Scar) {
        brush.path({at(5.4f, -14), at(2.4f, -2.6f), at(4.4f, 11.4f)}).line(0xf0b0a0, 3, 0.5f).line(kScar, 1.7f);
        brush.path({at(2, -8.6f), at(6.8f, -7.2f)}).line(kScar, 1.1f);
        brush.path({at(1.2f, 6.4f), at(6.4f, 6.8f)}).line(kScar, 1.1f);
    }
    if (looks.mark == Mark::Freckles) {
        for (const Point place : {Point{-4, 8}, Point{-0.6f, 10}, Point{2.6f, 7.6f}, Point{4.4f, 10.6f}, Point{7, 8.4f},
                                  Point{-13, 7}, Point{-17, 8.6f}, Point{-15, 10.6f}, Point{-7.6f, 6}})
            brush.circle(eye + place, 0.75f).fill(looks.skin->dark, 0.55f);
    }
    if (looks.mark == Mark::Patch) {
        brush.bend({{at(-26, -15), at(-4, -7), at(15, 4)}}).line(kCoal.dark, 2.2f);
        brush.curve({at(-7.4f, -5.6f), at(0, -7), at(7.4f, -4), at(6, 4), at(0, 7.6f), at(-6, 4)}).shade(kCoal, 1.4f);
    }
    if (looks.mark == Mark::Paint) {
        // Three strokes below each eye, as fingers leave them.
        for (const float x : {-4.0f, 0.6f, 5.2f})
            brush.path({at(x, 5.4f), at(x + 0.8f, 14)}).line(0x2456a0, 2.5f, 0.85f);
        const float far = (view.farEye.x + view.farEye.y) / 2;
        for (const float x : {-2.4f, 1.6f})
            brush.path({{far + x, kEyes + 5.4f}, {far + x, kEyes + 13}}).line(0x2456a0, 2.2f, 0.85f);
    }
}

}  // namespace

Features featuresOf(const Looks& looks) {
    Features f = kCasts[static_cast<size_t>(looks.cast)];
    if (looks.isWoman()) {
        f.jaw = f.jaw * 0.6f - 3.5f;
        f.chin = f.chin * 0.6f - 1;
        f.cheeks *= 0.7f;
        f.noseBreadth *= 0.5f;
        f.brows = 0.5f + f.brows * 0.5f;
        f.eyes = 0.4f + f.eyes * 0.6f;
    }
    return f;
}

std::vector<Point> evenly(std::initializer_list<Point> half) {
    std::vector<Point> points;
    for (const Point& point : half) points.push_back({kMiddle + point.x, point.y});
    for (const Point* point = half.end(); point-- != half.begin();) {
        if (point->x != 0) points.push_back({kMiddle - point->x, point->y});
    }
    return points;
}

void face(Brush& brush, const Looks& looks) {
    const View& view = viewOf(looks);
    ears(brush, looks);
    skinOf(brush, looks);
    linesOfAge(brush, looks);
    eye(brush, looks, view.farEye, view.farIris);
    eye(brush, looks, view.nearEye, view.nearIris);
    nose(brush, looks);
    mouth(brush, looks);
    brow(brush, looks, view.farEye, 0);
    brow(brush, looks, view.nearEye, looks.mood == Smirk ? 2.0f : 0.0f);
    markOf(brush, looks);
}

}  // namespace figure
