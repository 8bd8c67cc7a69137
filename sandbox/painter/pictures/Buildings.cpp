#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows buildings() {
    return {
        {"shijiantishidi01?", edgeTab, 132, 50},
        {"jiasu[np]", roundButton, 60, 60, &kEmerald, emblem::hourglass},
        {"fangdajing?", roundButton, 60, 60, &kSapphire, emblem::eye},
        {"shijiantishianniu?", edgeTab, 56, 110, nullptr, emblem::arrowRight},
        {"shijiantishidi02", panel, 450, 380, &kNight},
        {"icon_hall", onTile, 150, 150, &kGrass, built<building::keep, kRuby>},
        {"icon_storage", onTile, 150, 150, &kGrass, building::storehouse},
        {"icon_house", onTile, 150, 150, &kGrass, built<building::house, kRuby>},
        {"icon_market", onTile, 150, 150, &kGrass, building::market},
        {"icon_seminary", onTile, 150, 150, &kGrass, building::seminary},
        {"icon_infirmary", onTile, 150, 150, &kGrass, building::infirmary},
        {"icon_plaza", onTile, 150, 150, &kGrass, building::plaza},
        {"icon_tavern", onTile, 150, 150, &kGrass, building::tavern},
        {"icon_wall", onTile, 150, 150, &kGrass, building::cityWall},
        {"icon_camp", onTile, 150, 150, &kGrass, building::camp},
        {"icon_farm", onTile, 150, 150, &kGrass, building::farm},
        {"icon_smelter", onTile, 150, 150, &kGrass, building::smelter},
        {"techIcon/*", technology, 100, 120},
        {"yinzhangyimanji", stamp, 170, 110, &kAmber, nullptr, "MAX"},
        {"texiao_jianzhu*", burst, 220, 220, &kGold},
        {"inner_*hall*", icon, 500, 480, nullptr, built<building::keep, kRuby>},
        {"inner_*storage*", icon, 320, 300, nullptr, building::storehouse},
        {"inner_*house*", icon, 240, 230, nullptr, built<building::house, kRuby>},
        {"inner_*market*", icon, 360, 320, nullptr, building::market},
        {"inner_*seminary*", icon, 320, 340, nullptr, building::seminary},
        {"inner_*infirmary*", icon, 330, 310, nullptr, building::infirmary},
        {"inner_*plaza*", icon, 380, 340, nullptr, building::plaza},
        {"inner_*tavern*", icon, 340, 320, nullptr, building::tavern},
        {"inner_*wall*", icon, 400, 360, nullptr, building::cityWall},
        {"inner_*camp*", icon, 380, 340, nullptr, building::camp},
        {"inner_*", icon, 300, 280, nullptr, built<building::house, kSapphire>},
        {"outer_*farm*", icon, 100, 94, nullptr, building::farm},
        {"outer_*", icon, 100, 94, nullptr, building::smelter},
    };
}

}  // namespace table
