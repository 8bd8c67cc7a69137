#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/DioramaParts.h"
#include "sandbox/painter/People.h"

using namespace diorama;

namespace people {

namespace {

/// The one in the middle of the last row bears the banner.
constexpr std::array kFeet{Place{0, -16, 0}, Place{-23, -6, 0}, Place{23, -5, 0}, Place{-11, 16, 0}, Place{12, 18, 0}};
constexpr Point kMiddle{48, 80};

/// What his men wear: their own things, and those in the colour of whoever sent them.
struct Outfit {
    Matter cloth;
    Matter steel;
    Matter leather;
    Matter skin;
    Matter wood;
};
constexpr Matter kUndyed{{0xffffff, 0xc8c8c8, 0x585858}};
constexpr Outfit kWhole{kUndyed,
                        {{0xd4dcea, 0x7c899c, 0x28303e}, Kind::Metal},
                        {{0x9c7450, 0x64442c, 0x281810}},
                        {{0xffdcb8, 0xe0a880, 0x7c4c34}},
                        kTimber};
constexpr Matter kUnseen{{}, Kind::Unseen};
constexpr Outfit kColours{kUndyed, kUnseen, kUnseen, kUnseen, kUnseen};

/// His stride goes from -1 to 1.
void man(Diorama& art, Place foot, float stride, const Outfit& outfit) {
    const auto at = [&](float x, float near, float up) { return foot + Place{x, near, up}; };
    for (const float side : {-1.0f, 1.0f}) {
        const float step = 3.6f * side * stride;
        art.round(at(2.4f * side, 0, 15), 2.6f, at(2.6f * side, step, 4), 2, outfit.leather);
        art.ball(at(2.6f * side, step + 1, 2), {2.2f, 3.4f, 2.2f}, outfit.leather);
        art.ball(at(6 * side, 0, 25.4f), {3.2f, 3, 3}, outfit.steel);
        art.round(at(6.4f * side, 0, 25), 2, at(7.4f * side, 2.6f - step, 16), 1.7f, outfit.steel);
    }
    art.round(at(0, 0, 11), 6.6f, at(0, 0, 19), 4.8f, outfit.cloth);
    art.round(at(0, 0, 18), 4.9f, at(0, 0, 19.6f), 4.9f, outfit.leather);
    art.round(at(0, 0, 19.6f), 4.8f, at(0, 0, 28), 5.2f, outfit.cloth);
    art.ball(at(0, 0.8f, 32), {4.2f, 4.2f, 4.6f}, outfit.skin);
    art.ball(at(0, -0.4f, 34), {5, 5, 4.8f}, outfit.steel);
    art.round(at(0, 0, 33.4f), 5.6f, at(0, 0, 34.4f), 5.4f, outfit.steel);
}

/// With his shield before him, and his spear upright.
void arm(Diorama& art, Place foot, const Outfit& outfit) {
    const Place shield = foot + Place{-6.4f, 6, 17};
    art.round(shield, 6.4f, shield + Place{-0.4f, 1.2f, 0.4f}, 6.2f, outfit.steel);
    art.round(shield, 5.4f, shield + Place{-0.6f, 1.8f, 0.6f}, 5.2f, outfit.cloth);
    art.ball(shield + Place{-0.6f, 1.8f, 0.6f}, {1.8f, 1.8f, 1.8f}, outfit.steel);
    const Place hand = foot + Place{8.4f, 3, 0};
    art.round(hand, 0.8f, hand + Place{1, 0, 46}, 0.7f, outfit.wood);
    art.round(hand + Place{1, 0, 45}, 1.8f, hand + Place{1, 0, 53}, 0.1f, outfit.steel);
}

Diorama raise(int number, const Outfit& outfit) {
    Diorama art;
    const auto turn = static_cast<float>(number) * std::numbers::pi_v<float> / 2;
    for (size_t i = 0; i < kFeet.size(); ++i) {
        man(art, kFeet[i], std::sin(turn + 2.4f * static_cast<float>(i)), outfit);
        if (i > 0) arm(art, kFeet[i], outfit);
    }
    const Place pole = kFeet[0] + Place{8, 3, 0};
    art.round(pole, 1.1f, pole + Place{0, 0, 74}, 1, outfit.wood);
    art.ball(pole + Place{0, 0, 75}, {2, 2, 2}, outfit.steel);
    pennon(art, pole + Place{0, 0, 74}, {30, 22}, outfit.cloth.ink, 0.25f * static_cast<float>(number));
    return art;
}

}  // namespace

void troop(Brush& brush, int number) {
    brush.within(brush.all(), [&] {
        // Dust hangs behind them.
        const float drift = std::sin(static_cast<float>(number) * 1.5708f);
        for (const auto& [at, size] : {std::pair{Point{22, 84}, 13.0f}, {Point{80, 86}, 12.0f}, {Point{50, 93}, 15.0f}})
            brush.ellipse(at + Point{2 * drift, -drift}, size, 0.55f * size).fillOut(0xf0dcb4, 0xe0c898, 0.5f, 0);
        raise(number, kWhole).paint(brush, kMiddle);
    });
}

void troopColours(Brush& brush, int number) {
    brush.within(brush.all(), [&] {
        const Rect seen{-kMiddle.x, -kMiddle.y, 100, 100};
        brush.box({0, 0, 100, 100}).print(raise(number, kColours).drawAlone(seen, brush.pixels()), {0, 0, 100, 100});
    });
}

}  // namespace people
