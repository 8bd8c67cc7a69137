/*
 * Gives a body the look of cut stones: the relief sinks the joints, and the dye darkens them and
 * shades the blocks. The body gets no shape here; it is returned for that.
 */
#include "sandbox/painter/sculpture/Stonework.h"

namespace sculpture {

Body& stonework(Sculpture& sculpture, const Place& place, uint32_t color, float high) {
    const float wide = 1.83f * high;
    const auto alongRow = [high, wide](const Vector& at) {
        const bool isOdd = std::fmod(std::abs(std::floor(at.y / high)), 2.0f) != 0;
        // Every other row shifts by half a stone. Depth counts too, or a side wall would show no
        // upright joints.
        return (at.x + 0.8f * at.z) / wide + (isOdd ? 0.0f : 0.5f);
    };
    const auto joint = [high, alongRow](const Vector& at) {
        const float along = alongRow(at);
        // 0 in the middle of a stone, 1 at its joint.
        const float x = std::abs(along - std::floor(along) - 0.5f) * 2;
        const float y = std::abs(at.y / high - std::floor(at.y / high) - 0.5f) * 2;
        return std::max(smooth(0.9f, 1, x), smooth(0.82f, 1, y));
    };
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(color)});
    body.relief = [joint, high](const Vector& at) { return -0.12f * high * joint(at); };
    body.dye = [joint, alongRow, high](const Vector& at, Stuff& stuff) {
        const float block = std::sin(7 * std::floor(at.y / high) + 3 * std::floor(alongRow(at)));
        stuff.colour = stuff.colour * (1 + 0.12f * block) * (1 - 0.45f * joint(at));
    };
    return body;
}

}  // namespace sculpture
