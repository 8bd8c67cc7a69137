/*
 * Paints one cottage by its number and direction, either built anew or printed from a picture kept
 * since the first call. cottage() asks the brush for its pixels: above 1.2 it hands a Diorama from
 * build() to stand(), otherwise it prints a Grain from smallOne(), whose list comes from the same
 * build(). Both ways take scale and foot from kUnit and kFoot, so a cottage keeps its place
 * whichever is used.
 */
#include <array>
#include <vector>

#include "sandbox/painter/Architecture.h"
#include "sandbox/painter/Buildings.h"

using namespace architecture;
using diorama::Diorama;

namespace building {

namespace {

constexpr std::array<Matter, 6> kRoofs{{{{0xe08a62, 0xa84c34, 0x481a14}, Kind::Tiles},
                                        {{0xcc7454, 0x8e3e2c, 0x3c1614}, Kind::Tiles},
                                        {{0xd4a060, 0x986434, 0x442818}, Kind::Straw},
                                        {{0x7c94ac, 0x46607c, 0x1c2c40}, Kind::Tiles},
                                        {{0xd0b478, 0x947840, 0x40301c}, Kind::Straw},
                                        {{0xbc7866, 0x7c443c, 0x34181a}, Kind::Tiles}}};
constexpr Point kFoot{49, 77};
/// A cottage's parts are as large as those of other buildings.
constexpr float kUnit = 2;

// The roof goes by number % 6 and the walls by number % 4: number 7 gets the second roof and
// limestone.
Diorama build(size_t number, bool isTurned) {
    Diorama art;
    const Plot plot(art, isTurned ? Plot::Lie::GableSide : Plot::Lie::LongSide);
    const Hall home{{}, {27, 20, 12}, 14};
    const Matter& roof = kRoofs[number % kRoofs.size()];
    if (number % 4 == 3) {
        plot.raise(home, kLimestone, roof);
    } else {
        plot.frame(home, roof);
    }
    plot.chimney(isTurned ? Place{-2, 3, 14} : Place{-5, -2, 14}, 13);
    plot.windows(home, Side::Long, {-8, 8}, 4.6f, {3.6f, 3});
    plot.door(home.on(Side::Long, 0, 0), Side::Long, {4, 5});
    plot.windows(home, Side::Gable, {-4, 4}, 4.6f, {3.4f, 3});
    return art;
}

/// Small ones stand in hundreds: each kind is drawn once.
const Grain& smallOne(size_t number, bool isTurned, const Rect& seen) {
    // Filled once, with the seen of the first call; later values are ignored, so callers must pass
    // a constant one.
    static const std::vector<Grain> all = [&] {
        std::vector<Grain> drawn;
        for (size_t i = 0; i < 2 * kRoofs.size(); ++i) drawn.push_back(build(i / 2, i % 2 == 1).drawAlone(seen, kUnit));
        return drawn;
    }();
    // Two pictures per roof, the turned one second: 8 turned gives 8 % 6 * 2 + 1 = 5, drawn as
    // build(2, true).
    return all[number % kRoofs.size() * 2 + (isTurned ? 1 : 0)];
}

}  // namespace

void cottage(Brush& brush, int number, bool isTurned) {
    constexpr float kSmall = 1.2f;
    const auto which = static_cast<size_t>(number);
    if (brush.pixels() > kSmall) {
        stand(brush, build(which, isTurned), kUnit, kFoot);
        return;
    }
    // It has its light already.
    brush.keepPlain();
    // The box of 100 in the art's own units, counted from kFoot: it begins at -24.5, -38.5 and is
    // 50 wide.
    constexpr Rect kSeen{-kFoot.x / kUnit, -kFoot.y / kUnit, 100 / kUnit, 100 / kUnit};
    brush.box({0, 0, 100, 100}).print(smallOne(which, isTurned, kSeen), {0, 0, 100, 100});
}

}  // namespace building
