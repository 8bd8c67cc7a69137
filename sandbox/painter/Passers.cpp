#include <cmath>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/People.h"

using namespace ink;

namespace people {

namespace {

/// Somebody on his way, in 100 by 100 units: his feet at 92, his shoulders at 34, his head above them.
struct Walker {
    Brush& brush;
    /// From -1 to 1: which foot is in front.
    float step;

    Walker(Brush& painter, int number) : brush(painter), step(std::sin(static_cast<float>(number) * 1.5708f)) {}

    void shadow() const {
        brush.soft(3, [&] { brush.ellipse({53, 92}, 21, 5).fill(0, 0.4f); });
    }

    void legs(const Ink& hose, const Ink& boots) const {
        for (const float side : {-1.0f, 1.0f}) {
            const float lift = 4 * std::max(0.0f, side * step);
            const Point hip{50 + side * 5.5f, 60};
            const Point foot{50 + side * 7, 90 - lift};
            brush.path({hip, foot - Point{0, 6}}).line(hose.dark, 10).line(hose.middle, 7);
            brush.path({foot - Point{0, 10}, foot}).line(boots.dark, 11).line(boots.middle, 7.6f);
        }
    }
    /// The arms swing against the legs.
    void arm(float side, const Ink& sleeve, const Ink& hand) const {
        const float swing = -side * step * 5;
        const Point elbow{50 + side * 19, 49 + swing * 0.3f};
        const Point wrist{50 + side * 18, 60 + swing};
        brush.bend({{50 + side * 13, 38}, elbow, wrist}).line(sleeve.dark, 10).line(sleeve.middle, 7);
        brush.circle(wrist + Point{0, 2}, 3.4f).shade(hand, 1.4f);
    }
    void turnSpear(const std::function<void()>& parts) const { brush.turned({72, 58}, step * 3, parts); }
    void head(const Ink& skin) const {
        brush.box({46, 26, 8, 10}, 3).fill(skin.middle);
        brush.ellipse({50, 19}, 9.6f, 11).shade(skin, 2);
    }
    void face() const {
        for (const float x : {46.4f, 53.6f}) brush.ellipse({x, 20}, 1.3f, 1.9f).fill(0x20120a);
        brush.path({{48, 25.4f}, {52, 25.4f}}).line(0x9a4a34, 1.2f);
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
        man.legs(kSteel, kIron);
        brush.curve({{35, 37}, {50, 33}, {65, 37}, {62, 54}, {66, 72}, {50, 75}, {34, 72}, {38, 54}})
            .shade(kSteel, 2.4f);
        man.arm(-1, kSteel, kLeather);
        man.head(kSkin);
        man.face();
        brush.curve({{39, 24}, {39, 12}, {50, 4}, {61, 12}, {61, 24}, {57, 17}, {50, 15}, {43, 17}}).shade(kSteel, 2);
        man.turnSpear([&] {
            brush.box({70, 2, 4, 86}, 2).shade(kWood, 1.4f);
            brush.polygon({{72, -8}, {77, 3}, {72, 8}, {67, 3}}).shade(kSilver, 1.6f);
        });
        brush.bend({{63, 39}, {70, 48}, {72, 55}}).line(kSteel.dark, 10).line(kSteel.middle, 7);
        brush.circle({72, 57}, 4).shade(kLeather, 1.5f);
    });
}

void colours(Brush& brush, int number) {
    paintSoldier(brush, [&] {
        const Walker man(brush, number);
        brush.curve({{40, 37}, {50, 40}, {60, 37}, {59, 54}, {63, 73}, {50, 77}, {37, 73}, {41, 54}}).shade(kCloth, 2);
        brush.path({{40, 56}, {60, 56}}).line(kLeather.dark, 3.4f);
        brush.curve({{51, 6}, {50, -4}, {39, -6}, {30, 2}, {31, 12}, {40, 5}}).shade(kCloth, 1.6f);
        const Point shield{29, 58 + man.step * 4};
        brush.circle(shield, 14).shade(kCloth, 2.4f);
        brush.circle(shield, 4).shade(kSilver, 1.4f);
        man.turnSpear([&] {
            brush
                .curve({{74, 6},
                        {74, 6},
                        {84, 3},
                        {99, 8},
                        {99, 8},
                        {92, 16},
                        {99, 25},
                        {99, 25},
                        {84, 22},
                        {74, 27},
                        {74, 27}})
                .shade(kCloth, 2);
        });
    });
}

void townsman(Brush& brush, int number, bool away) {
    brush.within(brush.all(), [&] {
        const Walker man(brush, number);
        man.shadow();
        man.legs(kThatch, kWood);
        for (const float side : {-1.0f, 1.0f}) man.arm(side, kSapphire, kSkin);
        brush.curve({{35, 38}, {43, 33}, {57, 33}, {65, 38}, {62, 52}, {67, 72}, {50, 75}, {33, 72}, {38, 52}})
            .shade(kSapphire, 2.4f);
        brush.bend({{37, 55}, {50, 57}, {63, 55}}).line(kLeather.dark, 4.6f).line(kLeather.light, 2.4f);
        man.head(away ? kWood : kSkin);
        if (!away) {
            brush.curve({{44, 33}, {50, 42}, {56, 33}}).shade(kCloth, 1.2f);
            man.face();
        } else {
            // What he carries home.
            brush.curve({{40, 38}, {50, 34}, {61, 38}, {62, 54}, {50, 58}, {39, 54}}).shade(kThatch, 2);
        }
        brush.curve({{39, 17}, {41, 6}, {52, 2}, {62, 8}, {61, 17}, {50, 14}}).shade(kRuby, 2);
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
                {{38, 36}, {50, 33}, {62, 36}, {60, 52}, {70 + sway, 88}, {50 + sway, 92}, {30 + sway, 88}, {40, 52}})
            .shade(kRuby, 2.4f);
        if (!away)
            brush.curve({{42, 54}, {50, 55}, {58, 54}, {61 + sway, 80}, {50 + sway, 83}, {39 + sway, 80}})
                .shade(kCloth, 1.4f);
        woman.head(away ? kCloth : kSkin);
        if (!away) woman.face();
        brush.curve({{38, 26}, {39, 11}, {50, 4}, {61, 11}, {62, 26}, {57, 16}, {50, 13}, {43, 16}})
            .shade(kCloth, 1.8f);
        // Bread and apples.
        brush.ellipse({69, 62}, 9, 5.5f).shade(kThatch, 1.6f);
        for (const float x : {65.0f, 70.0f, 74.0f}) brush.circle({x, 58}, 2.6f).fill(kRuby.middle);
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
