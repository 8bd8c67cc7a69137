/*
 * Holds what the hats and helmets share, and picks the one that a figure wears. A Rim is a tilted
 * plane around the head with an oval on it; the band, the hoop and the cut all take their tilt
 * from it, so they fit onto each other. headgear() looks up a function by its kind and hands it a
 * Wearer, which only refers to its caller's things and lasts for that one call.
 */
#include "sandbox/painter/sculpture/Headgear.h"

#include "sandbox/painter/Rows.h"

#include <numbers>

namespace sculpture {

namespace hats {

namespace {

constexpr float kRadians = std::numbers::pi_v<float> / 180;
/// The head's middle, and how much longer it is than wide.
constexpr float kMiddle = -1.4f;
// A rim 9.3 wide so measures about 10.9 towards the front.
constexpr float kLong = 1.17f;

}  // namespace

float Rim::above(const Vector& at) const {
    // Measured straight up, not square to the plane, and less than 0 below it. With a height of
    // 3.1 and a rise of 13 degrees the rim lies at 5.4 when it is 10 before the middle, so y = 6
    // is 0.6 above.
    return at.y - height - std::tan(rise * kRadians) * (at.z - kMiddle);
}

Vector Rim::at(float aside, float out) const {
    // The height follows z, so each such place lies in the plane that above() measures from. The
    // angle is that of an oval: it is exact at the quarters and a little off between them.
    const float x = (wide + out) * std::sin(aside * kRadians);
    const float z = (kLong * wide + out) * std::cos(aside * kRadians);
    return {x, height + std::tan(rise * kRadians) * z, kMiddle + z};
}

std::vector<Section> Rim::band(float from, float to, const Section& section, float upwards) const {
    constexpr float kStep = 45;
    // No piece spans more than 45 degrees: 90 to 270 makes 4 pieces and 5 sections. The end must
    // lie beyond the start, or there would be no piece to divide by.
    const int pieces = static_cast<int>(std::ceil((to - from) / kStep));
    std::vector<Section> sections;
    for (int i = 0; i <= pieces; ++i) {
        const Vector place = at(between(from, to, static_cast<float>(i) / static_cast<float>(pieces)));
        const Vector out = Vector{place.x, 0, place.z - kMiddle}.unit();
        // Of the given section the place serves as an offset and the direction isn't used, since
        // each section looks out from the head.
        sections.push_back({place + section.at, (out + Vector{0, upwards, 0}).unit(), section.width, section.thick});
    }
    return sections;
}

void hoop(const Wearer& wearer, const Stuff& stuff, const Rim& rim, float high) {
    Body& body = wearer.add(stuff);
    // The ring is tilted, so it must be longer in its own plane to reach as far as the rim: at 13
    // degrees 10.9 becomes 11.2.
    Chisel(body).ring({0, rim.height, kMiddle}, {rim.wide, high, kLong * rim.wide / std::cos(rim.rise * kRadians)},
                      0.5f, {.nod = -rim.rise});
    body.relief = [rim, high](const Vector& at) {
        const float along = std::atan2(at.x, at.z - kMiddle) * rim.wide;
        return rivets(along, 0.9f * rim.above(at) / high, 3.6f) + wear(at);
    };
}

void cutBelow(const Chisel& chisel, const Rim& rim) {
    constexpr float kDeep = 12;
    // The slab's middle lies as deep as half its height, so its top is the rim's plane.
    chisel.carve().at({0, rim.height, kMiddle}, {.nod = -rim.rise}).slab({0, -kDeep, 0}, {40, kDeep, 40}, 0);
}

void gem(const Wearer& wearer, const Vector& at, float radius, const Ink& stone, const Ink& setting) {
    const Vector out = Vector{at.x, 0, at.z - kMiddle}.unit();
    const float aside = std::atan2(out.x, out.z) / kRadians;
    Chisel(wearer.add(metalOf(setting))).ball(at, {1.4f * radius, 1.4f * radius, 0.6f * radius}, {.aside = aside});
    Body& body = wearer.add(metalOf(stone));
    body.stuff.gloss = 1;
    // The stone sticks out 0.4 + 0.7 = 1.1 radii and its setting 0.6, but the setting is wider, so
    // it shows as a border.
    Chisel(body).ball(at + out * (0.4f * radius), {radius, radius, 0.7f * radius}, {.aside = aside});
}

}  // namespace hats

void headgear(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    using namespace hats;
    using Kind = void (*)(const Wearer&);
    /// In the order of the kinds, after the bare head.
    constexpr std::array<Kind, 14> kKinds{helmet, hornedHelmet, pointedHat,   featherCap, hood,    crown,    circlet,
                                          turban, kettleHat,    wingedHelmet, pelt,       antlers, kerchief, nightcap};
    // The bare head has no row, so it must be kept out before rows are counted from Helmet. A new
    // kind needs its function at the same place in the table.
    if (looks.headgear != Looks::Headgear::Bare)
        rowFor(kKinds, looks.headgear, Looks::Headgear::Helmet)({sculpture, bones, looks});
}

}  // namespace sculpture
