#include "sandbox/painter/Places.h"

#include <deque>
#include <string>

#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

template <void (*Subject)(Brush&), const Ink& Hour>
void inCountry(Brush& brush) {
    scenery::country(brush, Subject, Hour);
}

struct Place {
    const char* name;
    void (*paint)(Brush&);
};
/// Many are called like the emblems of what a list tells.
constexpr Place kPlaces[] = {
    {"swords", place::camp},
    {"letter", place::desk},
    {"handshake", place::table},
    {"trophy", place::hallOfFame},
    {"shield", place::battlement},
    {"coin", place::stalls},
    {"gate", place::gate},
    {"rebels", place::stockade},
    {"siege", place::siege},
    {"council", place::council},
    {"board", place::noticeBoard},
    {"maps", place::mapRoom},
    {"herald", place::herald},
    {"smithy", place::smithy},
    {"outpost", place::outpost},
    {"hourglass", inCountry<scenery::buildingSite, kMorning>},
    {"store", inCountry<building::storehouse, kHarvest>},
};

struct Shape {
    const char* name;
    int height;
};
/// As much as a list leaves free.
constexpr Shape kShapes[] = {{"", 330}, {"high_", 430}, {"tall_", 560}, {"flat_", 220}};

void place(Brush& brush, const Subject& subject) {
    scenery::vista(brush, [&] { subject.row.sign(brush); });
}

}  // namespace

Rows places() {
    static std::deque<std::string> names;
    Rows rows;
    for (const Place& one : kPlaces) {
        for (const Shape& shape : kShapes) {
            const std::string& name = names.emplace_back(std::string("vista/") + shape.name + one.name);
            rows.push_back({name.c_str(), place, 724, shape.height, nullptr, one.paint});
        }
    }
    return rows;
}

}  // namespace table
