/*
 * Builds and runs the map of a training lesson: ground, portals, cities, villages, flags, fights
 * and marches. Each kind of sign has a layer of its own on m_pLand, and a cell's tag is the same
 * in whichever layer it is used, so signs are found, replaced and removed by that tag. init() has
 * to lay the ground before the sign layers, and these before portals and cities. Later
 * showAround() fills and clears the layer of places as the view moves, whereas cities stay until
 * removeCity().
 */
#include "training/WarLand.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/TileMap.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Things.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/Marches.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

constexpr int kCells = 60;
constexpr int kLand = 7;
constexpr int kReach = 10;
constexpr int kMarchesZ = 5;

/// Rows of land below the last one, so that what happens there stands above whoever speaks at the screen's lower edge.
constexpr float kRowsBelow = 5;

constexpr Point kPortals[] = {{9, 10}, {31, 6}, {52, 9}, {7, 27}, {56, 27}, {7, 44}, {56, 47}, {22, 53}, {42, 53}};
constexpr Point kPortalAnchor{0.673f, 0.22f};
constexpr Point kCastleAnchor{0.5f, 0.3f};
constexpr float kCastleSize = 205;
/// Of the castle's picture.
constexpr float kRingWidth = 0.98f;
constexpr float kNameBelow = 56;
constexpr Point kCoverAnchor{0.5f, 0.38f};
/// Below its name.
constexpr float kBeforeWall = 114;
constexpr Point kMiddleOfLand{30, 30};

constexpr float kTroopScale = 1.5f;
constexpr float kLootScale = 0.2f;
constexpr float kFlagScale = 1.4f;

constexpr ColorAlpha kMeadow{112, 160, 40, 255};
/// Behind what the adviser speaks of.
constexpr float kLightWidth = 330;

/// Rows count downwards.
Point toLand(Point cell, float factor) {
    // A cell is 100 pixels wide and high. With a factor of 2, the cell (30, 10) lies at (1500,
    // 2500): 30 * 100 / 2 and (60 - 10) * 100 / 2.
    return {cell.x * 100 / factor, (kCells - cell.y) * 100 / factor};
}

Ref<Sprite> createWalking(const Ref<Animation>& walk) {
    if (walk == nullptr) return nullptr;
    Ref<Sprite> walking = Sprite::create(walk->getFrames().front());
    walking->run(forever(animate(walk)));
    return walking;
}

// The coat is a second walking figure laid over the middle of the first. Only the coat takes the
// side's colour, so the man beneath keeps his own; without a coat he still walks.
Ref<Sprite> createSoldier(Point from, Point to, FlagType side) {
    Ref<Sprite> soldier = createWalking(getAnimHero(from, to));
    if (soldier == nullptr) return nullptr;
    Sprite* coat = soldier->add(createWalking(getAnimFlag(from, to)), {.at = soldier->at(0.5f, 0.5f)});
    if (coat != nullptr) coat->setColor(getColorByFlagType(side));
    return soldier;
}

/// A rider on his way from one cell to the other.
void showTroop(Node& troop, Point from, Point to, const MarchOrder& order) {
    troop.removeAll();
    troop.add(createSoldier(from, to, order.flag), {.at = {0, BMLayout::toUnits(10)}, .scale = kTroopScale});
    if (!order.hasLoot) return;
    // Over his head.
    for (const float x : {-28.0f, 0.0f, 28.0f})
        troop.add(Sprite::create("emblem/grain.png"), {.at = Point{x, 78} * BMLayout::toUnits(1), .scale = kLootScale});
}

Ref<NamePlate> createPlate(std::string_view text, Color color) {
    return NamePlate::create(text, {.size = 26, .color = color, .maxWidth = BMLayout::toUnits(190)});
}

}  // namespace

bool WarLand::init() {
    for (const char* sheet : {"BattleMap/battle_not_city", "BattleMap/battle_nodes", "BattleMap/battle_icons"}) {
        pictures().loadSheet(std::string(sheet) + ".plist", std::string(sheet) + ".pvr.ccz");
    }
    const Ref<TileMap> land = TileMap::create("WarGuide/war_guide_map.tmx");
    if (land == nullptr || !Node::init()) return false;
    // A plain pointer: the local reference keeps the map alive until addGround() adds it to this
    // node.
    m_pLand = land.get();
    addGround();
    // Marches pass behind flags and fires, and in front of cities.
    for (int sign = 0; sign < kSigns; ++sign) m_arrSigns[sign] = m_pLand->add(Node::create(), {.z = sign});
    addPortals();
    for (const WarCity& city : getWarCities()) addCity(city);
    addTitle();
    return true;
}

// The node is five rows, or 500 pixels, taller than the map, and the map is lifted by as much. The
// second map hangs lower by its whole height, so its upper edge meets the lower edge of the first.
void WarLand::addGround() {
    const float below = BMLayout::toUnits(100 * kRowsBelow);
    setContentSize({m_pLand->getWidth(), m_pLand->getHeight() + below});
    // Between the parts of the land nothing dark shows.
    add(ColorLayer::create(kMeadow, getContentSize()), {.at = {0, 0}, .z = -2});
    add(m_pLand, {.at = {0, below}});
    // The same meadows once more; only their topmost rows are seen.
    add(TileMap::create("WarGuide/war_guide_map.tmx"), {.at = {0, below - m_pLand->getHeight()}, .z = -1});
}

void WarLand::addPortals() {
    // Portals stand in the layer of cities, which keeps showAround() from putting a place on their
    // cells; that is why isCity() has to rule them out.
    for (const Point cell : kPortals) {
        const Point place = toLand(cell, BMLayout::factor().value);
        const int tag = getTag(cell);
        m_arrSigns[kCities]->add(BuildSprite::create("battle_portal.png"),
                                 {.at = place, .tag = tag, .anchor = kPortalAnchor});
        m_arrSigns[kCovers]->add(createAnimated("anim_portal"), {.at = place, .anchor = {0.5f, 0}, .scale = 0.5f});
        m_arrSigns[kCovers]->add(Sprite::create("BattleMap/protect.png"),
                                 {.at = place, .anchor = kCoverAnchor, .scale = 1.6f});
    }
}

void WarLand::addTitle() {
    const TextStyle style{.size = 45};
    m_arrSigns[kNames]->add(PanelTitle::create(TranslateUI(Text::TrainingGround), style),
                            {.at = toLand(kMiddleOfLand, BMLayout::factor().value)});
}

Point WarLand::toPoint(Point cell) const {
    return m_pLand->getPosition() + toLand(cell, BMLayout::factor().value);
}

Point WarLand::toCell(Point point) const {
    // Undoes toPoint(). With a factor of 2 and the land at (0, 250), the point (1510, 2740) gives
    // (30.2, 49.8) on the land, and so the cell (30, 10).
    const Point onLand = (point - m_pLand->getPosition()) * (BMLayout::factor().value / 100);
    return {std::round(onLand.x), std::round(kCells - onLand.y)};
}

int WarLand::getTag(Point cell) {
    return combine(kLand, static_cast<int>(cell.x), static_cast<int>(cell.y));
}

Point WarLand::getCell(int tag) {
    const NodePlace place = resolve(tag);
    return {static_cast<float>(place.x), static_cast<float>(place.y)};
}

bool WarLand::isPortal(Point cell) const {
    return std::ranges::find(kPortals, cell) != std::end(kPortals);
}

bool WarLand::isCity(Point cell) const {
    return !isPortal(cell) && isMarked(kCities, cell);
}

void WarLand::showAround(Point cell) {
    // The same middle again needs no work. removeCity() resets m_oShown because of this check:
    // otherwise the freed cell would stay bare until the view moved.
    if (cell == m_oShown) return;
    m_oShown = cell;
    Node* places = m_arrSigns[kPlaces];
    const auto isFar = [cell](const Ref<Node>& place) {
        const Point way = getCell(place->getTag()) - cell;
        return std::abs(way.x) > kReach || std::abs(way.y) > kReach;
    };
    // Gathered first, since removing a place changes the list of children that is being walked.
    std::vector<Ref<Node>> far;
    std::ranges::copy_if(places->getChildren(), std::back_inserter(far), isFar);
    for (const Ref<Node>& place : far) place->removeFromParent();

    // The upper end is left out, and both ends are kept on the land: around (5, 30) the columns
    // run from 0 to 14 and the rows from 20 to 39. A place exactly ten cells further on is not
    // added, but one that is already there stays.
    const auto from = [](float middle) { return std::max(static_cast<int>(middle) - kReach, 0); };
    const auto to = [](float middle) { return std::min(static_cast<int>(middle) + kReach, kCells); };
    for (int x = from(cell.x); x < to(cell.x); ++x) {
        for (int y = from(cell.y); y < to(cell.y); ++y) {
            const Point at{static_cast<float>(x), static_cast<float>(y)};
            const StaticNode* place = NodeMgr::sharedInstance().getNodeInfoEx(x, y);
            // Places left from the last call are not added twice, and cities and portals keep
            // their cells to themselves.
            if (place == nullptr || isMarked(kCities, at) || isMarked(kPlaces, at)) continue;
            const MiracleLook look = fillMiracleData(place->nodeType, static_cast<AddRate>(place->additionRate));
            places->add(BuildSprite::create(look.picture), {.at = toLand(at, BMLayout::factor().value),
                                                            .tag = getTag(at),
                                                            .anchor = look.anchor,
                                                            .scale = look.scale});
        }
    }
}

void WarLand::addCity(const WarCity& city) {
    const Point place = toLand(city.cell, BMLayout::factor().value);
    const int tag = getTag(city.cell);
    // It may stand where a village was.
    m_arrSigns[kPlaces]->removeByTag(tag);
    const std::string picture = std::string("siege/") + getWarCastle(city.race, city.side);
    BuildSprite* castle = m_arrSigns[kCities]->add(BuildSprite::create(findCastle(picture, city.side, kWarCityLevel)),
                                                   {.at = place, .tag = tag, .anchor = kCastleAnchor});
    // Without a castle there is no plate and no shield either, and isCity() denies the cell.
    if (castle == nullptr) return;
    castle->setScale(BMLayout::toUnits(kCastleSize) / castle->getHeight());
    // Neutral ones have none.
    if (const Ref<Sprite> ring = createRing(city.side)) {
        ring->setScale(kRingWidth * castle->getWidth() / ring->getWidth());
        castle->add(ring, {.at = castle->at(0.5f, 0.2f), .z = -1});
    }
    m_arrSigns[kPlates]
        ->add(createPlate(TranslateUI(city.name), getNameColor(city.side)),
              {.at = place - Point{0, BMLayout::toUnits(kNameBelow)}, .tag = tag})
        ->setLevel(kWarCityLevel);
    if (city.isShielded) mark(kShields, city.cell, Sprite::create("SecondUIIcon/icon_fangyu.png"), {-0.25f, 0});
}

void WarLand::removeCity(Point cell) {
    if (!isCity(cell)) return LOG_ERROR("Failed to remove castle of myself");
    // Flags, fights and fires on the cell are signs of their own and stay.
    for (const Sign sign : {kCities, kPlates, kShields}) m_arrSigns[sign]->removeByTag(getTag(cell));
    m_oShown = {-1, -1};
}

void WarLand::mark(Sign sign, Point cell, const Ref<Node>& shown, Point anchor) {
    Node* signs = m_arrSigns[sign];
    signs->removeByTag(getTag(cell));
    if (shown == nullptr) return;
    signs->add(shown, {.at = toLand(cell, BMLayout::factor().value), .tag = getTag(cell), .anchor = anchor});
}

bool WarLand::isMarked(Sign sign, Point cell) const {
    return m_arrSigns[sign]->getChildByTag(getTag(cell)) != nullptr;
}

void WarLand::showFight(Point cell, FlagType attackers) {
    // The cell has to be that of a city in getWarCities(), as its side dresses the defender. He
    // stands 34 pixels to the left and looks right, the attacker 34 to the right and looks left:
    // the sign of way turns place, look and thrust together.
    const auto city = std::ranges::find(getWarCities(), cell, &WarCity::cell);
    auto fight = Node::create();
    const float unit = BMLayout::toUnits(1);
    for (const auto& [side, way] : {std::pair{city->side, 1.0f}, {attackers, -1.0f}}) {
        Node* soldiers = fight->add(createSoldier({}, {way, 0}, side), {.at = Point{-34 * way, -kBeforeWall} * unit});
        if (soldiers == nullptr) return;
        const Point thrust{way * 10 * unit, 0};
        // Forth in 0.14 seconds and back in 0.3 over the same distance, so the fighters don't
        // drift however often this repeats.
        soldiers->run(forever(sequence(powerIn(moveBy(0.14f, thrust), 2), moveBy(0.3f, thrust * -1))));
    }
    fight->add(createAnimated("bao1", 0.14f), {.at = Point{0, 14 - kBeforeWall} * unit, .scale = 0.3f});
    mark(kFights, cell, fight, {0, 0});
}

void WarLand::setFlag(Point cell, FlagType flag) {
    const Ref<Sprite> banner = createFlag(getFlagPicture(flag));
    if (banner != nullptr) banner->setScale(kFlagScale);
    // If no banner could be made, this clears the cell, and getFlag() then answers yellow despite
    // the entry below.
    mark(kFlags, cell, banner, {0, 0});
    m_mapFlags[getTag(cell)] = flag;
}

FlagType WarLand::getFlag(Point cell) const {
    // The map still knows flags that were taken away, so the sign on the cell decides first. Flags
    // have to come through setFlag(): a cell marked only by mark() may have no entry, and at()
    // would throw.
    return isMarked(kFlags, cell) ? m_mapFlags.at(getTag(cell)) : FlagType::Yellow;
}

void WarLand::point(Point cell, bool toBeTapped) {
    stopPointing();
    if (const Ref<Sprite> light = Sprite::create("moment/rays.png")) {
        light->setScale(BMLayout::toUnits(kLightWidth) / light->getWidth());
        light->setDecoration(true);
        light->run(forever(rotateBy(12, 360)));
        mark(kLights, cell, light);
    }
    Node* place = m_arrSigns[isCity(cell) ? kCities : kPlaces]->getChildByTag(getTag(cell));
    if (place == nullptr) return LOG_WARN("Nothing stands at (%.0f, %.0f)", cell.x, cell.y);
    if (toBeTapped) nameThing(*place, Thing::Lesson);
    m_pPointed = place;
}

void WarLand::stopPointing() {
    m_arrSigns[kLights]->removeAll();
    // The pointer is weak, because showAround() or removeCity() may have taken the place away
    // meanwhile.
    if (Node* before = m_pPointed.get()) nameThing(*before, Thing::None);
    m_pPointed = nullptr;
}

void WarLand::march(const MarchOrder& order, const Callback<>& arrived) {
    const std::vector<Point>& path = order.path;
    const float factor = BMLayout::factor().value;
    Node* troop = m_pLand->add(Node::create(), {.at = toLand(path.front(), factor), .z = kMarchesZ});
    std::vector<Ref<Action>> way;
    for (size_t leg = 1; leg < path.size(); ++leg) {
        const Point from = path[leg - 1];
        const Point to = path[leg];
        // Time goes by the distance in cells: from (30, 30) to (33, 34) it is 5 cells, which take
        // 5 * sm_fMarchingRatio / speed seconds.
        const float seconds = (to - from).length() * VarMgr::sm_fMarchingRatio / static_cast<float>(order.speed);
        // The figure is made anew for each leg, since its look depends on the direction. The order
        // is copied into the function, which runs after march() has returned.
        way.push_back(call({troop, [troop, from, to, order] { showTroop(*troop, from, to, order); }}));
        way.push_back(moveTo(seconds, toLand(to, factor)));
    }
    // The arrival is told while the troop still stands there, and it goes right after. A path of
    // one cell has no legs and comes straight to this.
    way.push_back(call({this, [arrived] { arrived(); }}));
    way.push_back(removeSelf());
    troop->run(sequence(way));
}
