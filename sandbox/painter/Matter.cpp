/*
 * Makes the stuffs that things are built of, each a kind of surface with a colour, and a dye that
 * draws wooden boards. The dye runs later, for one place at a time, and changes only the colour it
 * is handed.
 */
#include "sandbox/painter/Matter.h"

#include <cmath>

namespace matter {

using sculpture::Vector;

Stuff metal(uint32_t color) {
    return {Stuff::Kind::Metal, sculpture::colour(color)};
}
Stuff cloth(uint32_t color) {
    return {Stuff::Kind::Cloth, sculpture::colour(color)};
}
Stuff leather(uint32_t color) {
    return {Stuff::Kind::Leather, sculpture::colour(color)};
}
Stuff glass(uint32_t color) {
    return {Stuff::Kind::Eye, sculpture::colour(color)};
}

// `high` must not be 0. The board's number shifts the fibres, so that neighbours differ. Within
// 0.22 of a joint the colour darkens, down to 0.3 at the joint itself.
Body::Dye boards(float high) {
    return [high](const Vector& at, Stuff& stuff) {
        const float board = at.y / high + 100;
        const float number = std::floor(board);
        const float edge = std::min(board - number, number + 1 - board) * high;
        const float fibre = 0.5f + 0.5f * std::sin(at.x * 0.8f + 2.2f * std::sin(at.y * 2.6f + number) + number * 2.4f);
        const float joint = sculpture::between(0.3f, 1, smooth(0.0f, 0.22f, edge));
        stuff.colour = stuff.colour * (sculpture::between(0.74f, 1.14f, fibre) * joint);
    };
}

}  // namespace matter
