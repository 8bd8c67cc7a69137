#pragma once

#include <array>
#include <string>

#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/pictures/Table.h"

/// The player's buildings. Each row serves all pictures of one: on the town's map, on a tile, and in a scene of its
/// own.
namespace table {

using Thing = void (*)(Brush&);

/// What a building grows to, from its first stage on.
using Stages = std::array<Thing, 6>;

struct Home {
    /// The names of all its pictures end with it.
    const char* name;
    Stages stages;
    /// How many pixels it has on the town's map; none where it stands outside.
    int width = 0;
    int height = 0;
    /// Level ground, or a part of the town's wall.
    bool isOpen = false;

    /// Tells how the names of a stage's pictures end, and what they show.
    template <class Tell>
    void forEachStage(const Tell& tell) const {
        if (stages[1] == nullptr) return tell(name + std::string("*"), stages[0]);
        for (size_t i = 0; i < stages.size() && stages[i] != nullptr; ++i)
            tell(i == 0 ? name : name + ("_" + std::to_string(i)), stages[i]);
    }
};

template <void (*Build)(Brush&, int)>
inline constexpr Stages kGrowing{building::grown<Build, 0>, building::grown<Build, 1>, building::grown<Build, 2>,
                                 building::grown<Build, 3>, building::grown<Build, 4>, building::grown<Build, 5>};

template <const Ink& House>
inline constexpr Home kHall{"hall",
                            {building::hall<0, House>, building::hall<1, House>, building::hall<2, House>,
                             building::hall<3, House>, building::hall<4, House>}};

inline constexpr Home kHomes[] = {
    {"storage",
     {building::firstBarn, building::smallBarn, building::storehouse, building::depot, building::granary},
     400,
     370},
    {"house",
     {building::firstHut, building::hut, built<building::house, building::kTeal>, building::townhouse, building::manor},
     330,
     310},
    {"infirmary",
     {building::firstInfirmary, building::smallInfirmary, building::infirmary, building::infirmary, building::hospital},
     392,
     370},
    {"market",
     {building::firstMarket, building::smallMarket, building::market, building::market, building::marketHall},
     458,
     404},
    {"seminary",
     {building::firstChapel, building::chapel, building::seminary, building::seminary, building::academy},
     410,
     432},
    {"tavern", {building::tavern}, 400, 370},
    {"plaza", {building::plaza}, 380, 340, true},
    {"farm", kGrowing<building::mills>},
    {"smelter", kGrowing<building::works>},
};

/// Of his fields and works outside the wall there are two other kinds each.
inline constexpr Home kOtherFields[] = {{"farm_b", kGrowing<building::pasture>},
                                        {"farm_c", kGrowing<building::orchard>},
                                        {"smelter_b", kGrowing<building::adit>},
                                        {"smelter_c", kGrowing<building::orePit>}};

/// Where soldiers of the player's house stand.
inline constexpr Home kPosts[] = {
    {"wall",
     {building::firstGate, building::lowGate, building::cityWall, building::cityWall, building::highGate},
     420,
     380,
     true},
    {"camp",
     {building::recruits, building::firstCamp, building::camp, building::stockade, building::barracks},
     420,
     370},
};

}  // namespace table
