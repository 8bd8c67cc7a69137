/*
 * Shows the two maps of the game in a view that can be moved: the town, made of two pictures with
 * buildings on them, and a region of the tile map with castles, special places, a march and a
 * battle. Both build a whole map node first and hand it to a MapView at the end. Red crosses from
 * addMark show where a coordinate lies, to compare with where the pictures stand.
 */
#include "base/BMClock.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/TileMap.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/world/Coord.h"
#include "tools/toolkit/Pages.h"
#include "tools/toolkit/Words.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/Sides.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// The type must have a row in the table, as the row is used unchecked. Cells are 100 points wide,
// so cell 3, 2 lies at 300, 200 before the change to units.
void addBuilding(Node& ground, int type, int index) {
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(type);
    const Point cell = getCoordByType(type, index);
    auto* building = ground.add(BuildSprite::create(row->getModelName()), {.at = cell * BMLayout::toUnits(100)});
    building->add(NamePlate::create(nameOf(type), {.font = "Helvetica-Bold", .size = 46}),
                  {.at = building->at(0.5f, 1)});
}

/// Shows where a place of the map is.
void addMark(Node& map, Point coord) {
    const float step = BMLayout::toUnits(10);
    const Point at = getPosiFromCoord(coord, BMLayout::factor().value);
    // Two bars make a cross 10 points long and 2 thick. A ColorLayer is placed by its lower left
    // corner, so half its size is taken off to centre it on the spot.
    map.add(ColorLayer::create({255, 0, 0, 255}, {step, step / 5}), {.at = at - Point{step / 2, step / 10}, .z = 9});
    map.add(ColorLayer::create({255, 0, 0, 255}, {step / 5, step}), {.at = at - Point{step / 10, step / 2}, .z = 9});
}

}  // namespace

void addTown(FieldSheet& sheet) {
    const auto left = Sprite::create("AdrMain/inner_bg_left.pkm");
    const auto right = Sprite::create("AdrMain/inner_bg_right.pvr.ccz");
    const auto town = Node::create();
    town->setContentSize({left->getWidth() + right->getWidth(), left->getHeight()});
    town->setAnchor({0.5f, 0.5f});
    town->setScale(BMLayout::ipad() ? 0.5f : BMLayout::iphone4() ? 0.56f : 0.677f);
    town->add(left, {.at = {0, 0}, .anchor = {0, 0}});
    // Starts where the left half ends; both are anchored at their lower left corner so that they
    // meet without a seam.
    town->add(right, {.at = {left->getWidth(), 0}, .anchor = {0, 0}});
    // Counts through the types as numbers, so they must follow one another and each needs a row
    // and a cell.
    for (int type = iTYPE_TOWN_HALL; type <= iTYPE_MILITARY_CAMP; ++type) addBuilding(*left, type, 0);
    // Houses share one type, and the index picks the cell.
    for (int house = 1; house < 4; ++house) addBuilding(*left, iTYPE_TOWN_HOUSE, house);
    sheet.add(MapView::create(town, {.sideways = true, .largestScale = VarMgr::sm_fFactorMaxScale}));
}

void addRegion(FieldSheet& sheet) {
    const float factor = BMLayout::factor().value;
    const auto land = TileMap::create("AdrMain/battle_map.tmx");
    land->setScale(factor);
    constexpr Point kMiddle{50, 50};
    for (int i = 0; i < 9; ++i) {
        // A block of three by three: x runs from 47 to 49 and y from 46 to 48. For i = 5 that is
        // 49, 47. The race follows the column.
        const Point coord = kMiddle + Point{static_cast<float>(i % 3) - 3, static_cast<float>(i / 3) - 4};
        land->add(BuildSprite::create(getPngCastleByRaceType(static_cast<RaceType>(i % 3))),
                  {.at = getPosiFromCoord(coord, factor), .anchor = {0.613f, 0.387f}});
        addMark(*land, coord);
    }
    using enum NodeType;
    const std::pair<NodeType, Point> places[] = {{Village, {-3, 0}},     {Diamond, {-2, 0}},     {Village, {-1, 0}},
                                                 {SmallWonder, {2, -3}}, {MiddleWonder, {2, 0}}, {Tower, {-2, 3}},
                                                 {Fortress, {2, 3}}};
    for (const auto& [type, shift] : places) {
        const MiracleLook look = fillMiracleData(type);
        land->add(BuildSprite::create(look.picture),
                  {.at = getPosiFromCoord(kMiddle + shift, factor), .anchor = look.anchor, .scale = look.scale});
        addMark(*land, kMiddle + shift);
    }
    // Begun 2 seconds ago by the server's clock, so the march is already on its way when the page
    // appears.
    const MarchWay way{
        .path = {{47, 49}, {50, 49}, {50, 52}, {51, 54}}, .speed = 1000, .millisBegin = getMillisServer() - 2000};
    land->add(createRoute(way), {.z = 7});
    land->add(createMarch(way, getColorByFlagType(FlagType::Green)), {.z = 9});
    // Stands on the castle at 49, 46, the third one placed above. The z values put the route
    // lowest of the three, then the battle, then the march.
    land->add(createBattle(), {.at = getPosiFromCoord({49, 46}, factor), .z = 8});
    const auto name = Label::create(nameOf(iTYPE_TOWN_SEMINARY), {.size = 48, .color = {255, 127, 0}});
    addOutline(*name);
    land->add(name, {.at = getPosiFromCoord({52, 51}, factor), .z = 5});
    auto* view = sheet.add(MapView::create(land));
    view->showPoint(getPosiFromCoord(kMiddle, factor));
}
