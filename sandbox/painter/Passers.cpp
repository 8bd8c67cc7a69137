#include <cmath>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/figures/Looks.h"

using namespace ink;

namespace people {

namespace {

/// Somebody on his way, in 100 by 100 units: his feet at 92, his shoulders at 46, and a large head above them.
struct Walker {
    Brush& brush;
    /// From -1 to 1: which foot is in front.
    float step;

    Walker(Brush& painter, int number) : brush(painter), step(std::sin(static_cast<float>(number) * 1.5708f)) {}

    void shadow() const {
        brush.soft(3, [&] { brush.ellipse({53, 92}, 23, 5).fill(0, 0.45f); });
    }

    void legs(const Ink& hose, const Ink& boots) const {
        for (const float side : {-1.0f, 1.0f}) {
            const float lift = 5 * std::max(0.0f, side * step);
            const Point hip{50 + side * 6, 70};
            const Point foot{50 + side * 7.5f, 90 - lift};
            brush.path({hip, foot - Point{0, 5}}).line(hose.dark, 12).line(hose.middle, 8);
            brush.path({foot - Point{0, 6}, foot}).line(boots.dark, 13).line(boots.middle, 9);
        }
    }
    /// The arms swing against the legs.
    void arm(float side, const Ink& sleeve, const Ink& hand) const {
        const float swing = -side * step * 5;
        const Point elbow{50 + side * 20, 59 + swing * 0.3f};
        const Point wrist{50 + side * 19, 68 + swing};
        brush.bend({{50 + side * 13, 49}, elbow, wrist}).line(sleeve.dark, 11).line(sleeve.middle, 7.4f);
        brush.circle(wrist + Point{0, 2}, 4.2f).shade(hand, 1.6f);
    }
    void turnSpear(const std::function<void()>& parts) const { brush.turned({73, 66}, step * 3, parts); }
    void head(const Ink& skin) const { brush.ellipse({50, 29}, 16, 16.5f).shade(skin, 2.4f); }
    void face() const {
        for (const float x : {43.6f, 56.4f}) {
            brush.ellipse({x, 31}, 2.7f, 4).fill(0x20120a);
            brush.circle({x - 0.9f, 29.4f}, 1.1f).fill(0xffffff);
            brush.ellipse({x + (x < 50 ? -4 : 4), 37}, 3, 1.8f).fill(0xe0604a, 0.5f);
        }
        brush.bend({{46.4f, 38.6f}, {50, 40.6f}, {53.6f, 38.6f}}).line(0x8a3a28, 1.7f);
    }
};

/// His helmet and his spear reach above him.
void paintSoldier(Brush& brush, const std::function<void()>& parts) {
    const Rect all = brush.all();
    brush.within({all.width * 0.04f, all.height * 0.08f, all.width * 0.92f, all.height * 0.92f}, parts);
}

}  // namespace

void walker(Brush& brush, int number) {
    paintSoldier(brush, [&] {
        const Walker man(brush, number);
        man.shadow();
        man.legs(kSteel, kLeather);
        brush.curve({{34, 50}, {50, 44}, {66, 50}, {63, 62}, {67, 77}, {50, 80}, {33, 77}, {37, 62}})
            .shade(kSteel, 2.6f);
        man.arm(-1, kSteel, kLeather);
        man.head(kSkin);
        man.face();
        brush.curve({{32, 32}, {31, 16}, {50, 4}, {69, 16}, {68, 32}, {61, 22}, {50, 20}, {39, 22}})
            .shade(kSteel, 2.6f);
        brush.bend({{38, 22}, {40, 14}, {48, 9}}).line(0xffffff, 2, 0.7f);
        man.turnSpear([&] {
            brush.box({71, 8, 4.4f, 84}, 2).shade(kWood, 1.6f);
            brush.polygon({{73, -6}, {79, 7}, {73, 13}, {67, 7}}).shade(kSilver, 1.8f);
        });
        brush.bend({{63, 51}, {71, 58}, {73, 64}}).line(kSteel.dark, 11).line(kSteel.middle, 7.6f);
        brush.circle({73, 66}, 4.8f).shade(kLeather, 1.6f);
    });
}

void colours(Brush& brush, int number) {
    paintSoldier(brush, [&] {
        const Walker man(brush, number);
        brush.curve({{40, 49}, {50, 52}, {60, 49}, {60, 62}, {64, 78}, {50, 82}, {36, 78}, {40, 62}})
            .shade(kCloth, 2.2f);
        brush.path({{39.6f, 64}, {60.4f, 64}}).line(kLeather.dark, 3.6f);
        // A plume.
        brush.curve({{52, 7}, {48, -4}, {34, -8}, {22, 2}, {22, 16}, {32, 8}, {42, 8}}).shade(kCloth, 2);
        const Point shield{29, 66 + man.step * 4};
        brush.circle(shield, 15).shade(kCloth, 2.6f);
        brush.circle(shield, 4.6f).shade(kSilver, 1.6f);
        man.turnSpear([&] {
            brush
                .curve({{75, 10},
                        {75, 10},
                        {85, 7},
                        {100, 12},
                        {100, 12},
                        {93, 21},
                        {100, 31},
                        {100, 31},
                        {85, 28},
                        {75, 33},
                        {75, 33}})
                .shade(kCloth, 2.2f);
        });
    });
}

void townsman(Brush& brush, int number, bool away) {
    brush.within(brush.all(), [&] {
        const Walker man(brush, number);
        man.shadow();
        man.legs(kThatch, kWood);
        for (const float side : {-1.0f, 1.0f}) man.arm(side, kLeaf, kSkin);
        brush.curve({{35, 50}, {43, 45}, {57, 45}, {65, 50}, {62, 62}, {67, 77}, {50, 80}, {33, 77}, {38, 62}})
            .shade(kLeaf, 2.6f);
        brush.bend({{37, 65}, {50, 67}, {63, 65}}).line(kLeather.dark, 5).line(kLeather.light, 2.6f);
        man.head(away ? kWood : kSkin);
        if (!away) {
            man.face();
        } else {
            // What he carries home.
            brush.curve({{37, 50}, {50, 46}, {64, 50}, {65, 68}, {50, 73}, {36, 68}}).shade(kThatch, 2.4f);
        }
        brush.curve({{32, 27}, {33, 10}, {52, 4}, {68, 13}, {68, 27}, {50, 21}}).shade(kWine, 2.4f);
    });
}

void townswoman(Brush& brush, int number, bool away) {
    brush.within(brush.all(), [&] {
        const Walker woman(brush, number);
        woman.shadow();
        for (const float side : {-1.0f, 1.0f}) woman.arm(side, kCloth, kSkin);
        const float sway = woman.step * 2;
        brush
            .curve(
                {{38, 48}, {50, 45}, {62, 48}, {61, 60}, {72 + sway, 89}, {50 + sway, 93}, {28 + sway, 89}, {39, 60}})
            .shade(kAmethyst, 2.6f);
        if (!away)
            brush.curve({{42, 63}, {50, 64}, {58, 63}, {62 + sway, 83}, {50 + sway, 86}, {38 + sway, 83}})
                .shade(kCloth, 1.6f);
        if (away) {
            brush.curve({{32, 26}, {50, 8}, {68, 26}, {70, 44}, {62, 52}, {38, 52}, {30, 44}}).shade(kRed, 2.4f);
        } else {
            for (const float x : {33.5f, 66.5f}) brush.ellipse({x, 38}, 5, 12).shade(kRed, 2.2f);
        }
        if (!away) {
            woman.head(kSkin);
            woman.face();
        }
        brush.curve({{32, 29}, {33, 12}, {50, 5}, {67, 12}, {68, 29}, {58, 20}, {42, 20}}).shade(kCloth, 2.2f);
        // Bread and apples.
        brush.ellipse({71, 71}, 10, 6).shade(kThatch, 1.8f);
        for (const float x : {66.0f, 71.0f, 76.0f}) brush.circle({x, 66}, 3).fill(kRuby.middle);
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
