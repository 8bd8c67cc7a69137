/*
 * Keeps the pictures on the region map in step with the node cache. showAround clears what is far
 * away or on another land, turns each cell around the middle into a NodeLook and hands it to
 * refresh, which rebuilds a node only if that look differs from the one in m_mapShown. build
 * spreads the parts of a place over the layers through put, which also records them, so that they
 * can go together. Pointers and falling parts stay out of that record and have their own ends.
 */
#include "map/MapNodes.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NodeId.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "map/NodeRecord.h"
#include "map/ProtectionCover.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopOrders.h"
#include "model/world/Coord.h"
#include "model/world/WildHelper.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Roots.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

constexpr int kMapSize = 240;

/// Cells in each direction from the middle.
struct Reach {
    int x;
    int y;

    bool contains(Point way) const {
        return std::abs(way.x) <= static_cast<float>(x) && std::abs(way.y) <= static_cast<float>(y);
    }
};
/// What the window shows.
constexpr Reach kWindow{4, 6};
/// Wonders are so large that they reach into it from here.
constexpr Reach kSurroundings{10, 10};

/// The player's own castle stands out among all others.
constexpr float kOwnSize = 1.42f;
// The ground around camps and beasts.
constexpr float kRingDepth = 10;
constexpr float kRing = 1.6f;
/// From a place's foot to the middle of its name, in pixels.
constexpr float kBelowPlace = 6;
/// Names keep to their cell.
constexpr float kWidestName = 138;
constexpr float kNameSize = 21;
/// The round badge with a city's level, at the left end of its plate.
constexpr float kBadgeSize = 34;

/// Below a village, smaller than the names of cities.
constexpr float kGainSize = 26;
/// On the castle of an enemy.
constexpr float kWarSign = 62;
constexpr float kGainLetters = 17;
/// Of the place that calls him.
constexpr float kGoalLetters = 24;
constexpr float kGoalGain = 21;
constexpr float kGoalRing = 1.15f;
constexpr float kBelowGoal = 14;

/// In seconds, and in pixels.
constexpr float kFlagWaits = 0.5f;
constexpr float kFlagFalls = 2.4f;
constexpr float kFlagWay = 80;
/// Above a place that he has just won.
constexpr float kFlagRises = 0.4f;
constexpr float kFlagFlies = 4;
constexpr float kLargeFlag = 2.2f;

/// How large a goal is where nothing stands.
constexpr float kPointedSide = 80;
/// Of what is seen of it.
constexpr float kPointerDip = 0.06f;
/// Of its width, as high as a place is without the smoke above it.
constexpr float kBelowSmoke = 1.15f;
constexpr float kFoot = 0.1f;
constexpr float kLight = 1.5f;

/// What lies farther down stands in front. In a row the castles of one house come together, and are drawn at once.
int getOrder(Point cell, const NodeLook& look) {
    // Each row has four slots: in row 10 a picture without a level gets 43, and row 11 starts at
    // 44. The value for a house must therefore stay below 4.
    const int house = look.level > 0 ? static_cast<int>(getRaceTypeByScale(look.scale)) : 3;
    return 4 * static_cast<int>(cell.y) + house;
}

/// Of its longest line; the place of a text in several lines may be wider.
float measure(const Label& name) {
    float width = 0;
    for (const std::string& line : name.getLines()) {
        // Laid out again without a maxWidth, so that the line can't break a second time.
        const auto alone = Label::create(line, {.font = name.getStyle().font, .size = name.getStyle().size});
        width = std::max(width, alone->getWidth());
    }
    return std::min(width, name.getWidth());
}

}  // namespace

bool MapNodes::init(const Ref<NodeCache>& cache) {
    m_pCache = cache;
    for (const char* sheet : {"BattleMap/battle_not_city", "BattleMap/battle_nodes", "BattleMap/battle_icons"}) {
        pictures().loadSheet(std::string(sheet) + ".plist", std::string(sheet) + ".pvr.ccz");
    }
    // Added in the order of the enum, so a kind that is listed later is drawn above the earlier
    // ones. Moving an entry in Layer changes what hides what.
    for (Node*& layer : m_arrLayers) layer = add(Node::create());
    return Node::init();
}

void MapNodes::showAround(Point cell) {
    clearFar(cell);
    const auto range = [](float middle, int reach) {
        const int at = static_cast<int>(middle);
        // Near the edge the range is cut: around 5 it is 0 to 15, around 235 it is 225 to 239.
        return std::pair(std::max(at - reach, 0), std::min(at + reach, kMapSize - 1));
    };
    const auto [left, right] = range(cell.x, kSurroundings.x);
    const auto [top, bottom] = range(cell.y, kSurroundings.y);
    const NodeCache::NodeInfo home = getHomeRecord();
    for (int x = left; x <= right; ++x) {
        for (int y = top; y <= bottom; ++y) {
            const int nodeId = combine(ShownLand::sm_eLandType, x, y);
            // Beyond the window the cache isn't asked. There getNodeLook has only the id to go by,
            // except for the player's own castle.
            const bool isInWindow = kWindow.contains(getCell(nodeId) - cell);
            const NodeCache::NodeInfo* node = isInWindow ? m_pCache->getNodeInfoByNodeId(nodeId) : nullptr;
            // The player's own castle needn't wait for the server.
            if (nodeId == home.nodeid() && node == nullptr) node = &home;
            NodeLook look = getNodeLook(nodeId, node);
            if (!isInWindow) look.gain = nullptr;
            if (nodeId == m_iGoal && look.gain != nullptr) look.goal = m_oGoal;
            refresh(nodeId, look);
        }
    }
    // Comes last, because isWon reads the looks that the loop has just brought up to date.
    if (isWon(m_iPointed)) pointAt(0);
}

// Judges by the look on the screen, not by the cache: a place that isn't shown, or one without a
// flag, counts as not won.
bool MapNodes::isWon(int nodeId) const {
    const auto found = m_mapShown.find(nodeId);
    if (found == m_mapShown.end() || found->second.look.flag == nullptr) return false;
    const FlagType side = found->second.look.side;
    return side == FlagType::Blue || side == FlagType::Green;
}

void MapNodes::setGoal(int nodeId, const GoalLook& look) {
    m_iGoal = nodeId;
    m_oGoal = look;
}

// The layer that holds a part tells its kind. What belongs to a name must lie in one of these
// three, or seatNames passes it over.
bool MapNodes::isNamePart(const Node& part) const {
    const Node* layer = part.getParent();
    return layer == m_arrLayers[kPlates] || layer == m_arrLayers[kLevels] || layer == m_arrLayers[kNames];
}

void MapNodes::seatNames(SignRoom& room) const {
    // The player's own castle first, then the place that calls him.
    const auto getRank = [](const NodeLook& look) {
        return look.side == FlagType::Blue ? 0 : look.goal != GoalLook{} ? 1 : 2;
    };
    for (const int rank : {0, 1, 2}) {
        for (const auto& [nodeId, shown] : m_mapShown) {
            if (getRank(shown.look) != rank) continue;
            // Plate, badge and letters of one place are handed over in one list, since they make
            // up one name. For a place without a name the list is empty.
            std::vector<Node*> name;
            for (const Ref<Node>& part : shown.parts) {
                if (isNamePart(*part)) name.push_back(part.get());
            }
            room.seat(name);
        }
    }
}

void MapNodes::pointAt(int nodeId, float seconds) {
    // Both parts are held weakly, because they may have faded and removed themselves already.
    for (const Weak<Node>& part : m_arrPointer) {
        if (Node* before = part.get()) before->removeFromParent();
    }
    m_iPointed = isWon(nodeId) ? 0 : nodeId;
    if (m_iPointed == 0) return;
    const Point cell = getPosiFromCoord(getCell(nodeId), BMLayout::factor().value);
    const float side = BMLayout::toUnits(kPointedSide);
    Rect seen{cell.x - side / 2, cell.y - side / 2, side, side};
    if (const auto* place = dynamic_cast<const BuildSprite*>(getPlace(nodeId)))
        seen = place->getTransform().apply(place->getSeenPart());
    // The higher of two points: ten pixels below the cell, or a tenth of the way up the seen part.
    // So the light doesn't sink below a picture that stands high.
    const float foot = std::max(cell.y - BMLayout::toUnits(kRingDepth), seen.y + kFoot * seen.height);
    Sprite* light = m_arrLayers[kRings]->add(createLight(), {.at = {cell.x, foot}});
    if (light == nullptr) return;
    // These parts don't go into m_mapShown, so a place that is rebuilt doesn't lose its pointer.
    // addArrow may give null, which the loop below skips.
    m_arrPointer = {light, addArrow(nodeId, seen)};
    nameThing(*light, Thing::SoughtPlace);
    const float scale = kLight * seen.width / light->getWidth();
    light->setScale(scale);
    light->run(forever(sequence(sineInOut(scaleTo(0.4f, 1.12f * scale)), sineInOut(scaleTo(0.4f, scale)))));
    for (const Weak<Node>& part : m_arrPointer) {
        if (!part) continue;
        part->setPassesOpacity(true);
        // The guide says the rest to a young lord. A grown one finds it until he has been there.
        if (getMyRole()->getLevel() <= kLastGuidedLevel)
            part->run(sequence(delay(seconds), fadeOut(0.4f), removeSelf()));
    }
}

Node* MapNodes::addArrow(int nodeId, Rect seen) const {
    // Above a wonder it would lie on the village behind it.
    const auto place = m_mapShown.find(nodeId);
    if (place != m_mapShown.end() && place->second.look.wonder > 0) return nullptr;
    // The lower of two heights: on a seen part 100 wide and 150 tall the arrow stands at 115, not
    // at 141, since what is above counts as smoke. At 100 by 100 it stands at 94.
    const float up = std::min((1 - kPointerDip) * seen.height, kBelowSmoke * seen.width);
    return m_arrLayers[kFigures]->add(createPointer(),
                                      {.at = {seen.x + seen.width / 2, seen.y + up}, .anchor = {0.5f, 0}});
}

// Takes 2.9 seconds: 0.5 of waiting, then 2.4 of falling, the last 0.48 of them fading. The part
// isn't recorded in m_mapShown, so a refresh of its node leaves it alone.
void MapNodes::drop(const Ref<Node>& part, Layer layer, const Place& from) {
    if (part == nullptr) return;
    part->setPassesOpacity(true);
    m_arrLayers[layer]->add(part, from);
    // Whatever lay before the map is gone by then.
    part->run(sequence(delay(kFlagWaits),
                       together(sineIn(moveBy(kFlagFalls, {0, -BMLayout::toUnits(kFlagWay)})),
                                sequence(delay(0.8f * kFlagFalls), fadeOut(0.2f * kFlagFalls))),
                       removeSelf()));
}

// Takes the blue flag whatever the node shows by now, so it doesn't matter whether the look has
// changed already.
void MapNodes::lowerFlag(int nodeId) {
    const Point place = getPosiFromCoord(getCell(nodeId), BMLayout::factor().value);
    drop(createFlag(getFlagPicture(FlagType::Blue)), kFlags, {.at = place, .anchor = {0, 0}});
}

void MapNodes::tellLoss(int nodeId) {
    const NodeCache::NodeInfo* node = m_pCache->getNodeInfoByNodeId(nodeId);
    if (node == nullptr || NodeType{node->nodetype()} != NodeType::Village) return;
    const Point place = getPosiFromCoord(getCell(nodeId), BMLayout::factor().value);
    const std::string bonus = formatStr(TranslateUI(Text::LostOf), WildHelper::getFeatureDesc(nodeId));
    const Ref<NamePlate> words = NamePlate::create(bonus, {.size = 28, .color = kOnBoard.bad});
    // No button lies on them.
    Node& names = *m_arrLayers[kNames];
    const Rect free = getFreeArea();
    const float half = words->getWidth() / 2;
    const float left = names.toNode({free.x, 0}).x + half;
    // Words wider than the free area would put right below left, which std::clamp doesn't allow.
    // Then both are the same, and the words begin at the area's left edge.
    const float right = std::max(names.toNode({free.right(), 0}).x - half, left);
    // They start as high above the place as drop lets them sink, so they end on it.
    drop(words, kNames, {.at = {std::clamp(place.x, left, right), place.y + BMLayout::toUnits(kFlagWay)}});
}

void MapNodes::raiseFlag(int nodeId) {
    const auto found = m_mapShown.find(nodeId);
    if (found == m_mapShown.end()) return;
    const auto& parts = found->second.parts;
    // The flag must have been built already, so the nodes have to be shown with their new look
    // before this is called. Without a part in this layer nothing happens.
    const auto flag =
        std::ranges::find(parts, m_arrLayers[kFlags], [](const Ref<Node>& part) { return part->getParent(); });
    if (flag == parts.end()) return;
    (*flag)->setScale(0);
    (*flag)->run(
        sequence(sineOut(scaleTo(kFlagRises, kLargeFlag)), delay(kFlagFlies), sineInOut(scaleTo(kFlagRises, 1))));
}

void MapNodes::clearFar(Point cell) {
    // The ids are gathered first, because refresh erases from m_mapShown and would break a loop
    // running over it. An empty look means removal.
    std::vector<int> far;
    for (const auto& [nodeId, shown] : m_mapShown) {
        const bool isHere = getLandId(nodeId) == ShownLand::sm_eLandType;
        if (!isHere || !kSurroundings.contains(getCell(nodeId) - cell)) far.push_back(nodeId);
    }
    for (const int nodeId : far) refresh(nodeId, {});
}

void MapNodes::refresh(int nodeId, const NodeLook& look) {
    const auto found = m_mapShown.find(nodeId);
    // Nothing is done for an empty look that isn't shown, nor for a look that is shown already.
    // This keeps frequent calls of showAround cheap.
    if (found == m_mapShown.end() ? look == NodeLook{} : look == found->second.look) return;
    if (found != m_mapShown.end()) {
        for (const Ref<Node>& part : found->second.parts) part->removeFromParent();
        m_mapShown.erase(found);
    }
    if (look == NodeLook{}) return;
    // The look is stored before build, which reads it from there. A reference into a std::map
    // stays valid while others are added.
    Shown& shown = m_mapShown.emplace(nodeId, Shown{look}).first->second;
    build(nodeId, shown);
}

Node* MapNodes::getPlace(int nodeId) const {
    const auto found = m_mapShown.find(nodeId);
    // A shown node can be without parts, when build got no picture for it.
    const bool isSeen = found != m_mapShown.end() && !found->second.parts.empty();
    return isSeen ? found->second.parts.front().get() : nullptr;
}

// Parts are listed in the order of the calls, and null ones are left out. getPlace and the taps on
// names rely on the first being the place itself, so build must put it before all others.
template <class T>
T* MapNodes::put(Shown& shown, Layer layer, const Ref<T>& part, const Place& place) {
    T* added = part != nullptr ? m_arrLayers[layer]->add(part, place) : nullptr;
    if (added != nullptr) shown.parts.emplace_back(added);
    return added;
}

void MapNodes::build(int nodeId, Shown& shown) {
    const NodeLook& look = shown.look;
    const Point cell = getCell(nodeId);
    const Point at = getPosiFromCoord(cell, BMLayout::factor().value);
    const bool isPlace = look.name.empty() || look.wonder > 0;
    const Ref<BuildSprite> picture =
        look.level > 0 ? BuildSprite::create(findCastle(look.picture, look.side, look.level, getLandId(nodeId)))
                       : BuildSprite::create(look.picture);
    Sprite* place = put(shown, isPlace ? kPlaces : kCastles, picture,
                        {.at = at, .z = getOrder(cell, look), .tag = nodeId, .anchor = look.anchor});
    if (place == nullptr) return;
    if (look.wonder > 0 && !look.isWonBack) showWonder(*place, look.wonder, true);
    const float scale = look.scale * (nodeId == getNodeIdOfMyCity() ? kOwnSize : 1);
    // Has to come before the name and the cover, since both are laid out from the seen part as the
    // place's transform gives it.
    place->setScale(scale);
    // Castles tell by their roofs whose they are.
    if (look.level == 0)
        put(shown, kRings, createRing(look.side), {.at = at - Point{0, BMLayout::toUnits(kRingDepth)}, .scale = kRing});
    const float height = place->getHeight() * scale;
    if (look.wonder > 0) {
        addWonderName(shown, at);
    } else if (!look.name.empty()) {
        const Rect seen = place->getTransform().apply(getSeenPart(*place));
        addName(shown, {at.x, seen.y - BMLayout::toUnits(kBelowPlace)});
    }
    // With a scaled height of 100 the signs lie 46 below the cell's point. A goal takes the place
    // of the plain gain, because its plate shows the gain too.
    const Point foot = at - Point{0, height * 0.46f};
    if (look.goal != GoalLook{})
        addGoal(shown, foot);
    else if (look.gain != nullptr)
        addGain(shown, foot);
    if (look.isProtected) addCover(shown, dynamic_cast<const BuildSprite&>(*place));
    if (look.isShielded)
        put(shown, kShields, Sprite::create("SecondUIIcon/icon_fangyu.png"), {.at = at, .anchor = {-0.25f, 0.75f}});
    if (look.level > 0 && look.side == FlagType::Red)
        put(shown, kFlags, Sprite::create("emblem/swords.png"),
            {.at = at + Point{-0.36f, 0.2f} * height, .height = BMLayout::toUnits(kWarSign)});
    if (look.flag != nullptr) put(shown, kFlags, createFlag(look.flag), {.at = at, .anchor = {0, 0}});
    if (look.isBurning) addAnimation(shown, kFires, "city_burning", at);
    if (!look.victim.empty()) addVictim(shown, at);
    if (look.isConfused) addAnimation(shown, kConfusions, "anim_hun_luan", at);
}

// The rect is in the coordinates of the castle's layer. It fits the cover's layer too, as init
// adds all layers at the same place.
void MapNodes::addCover(Shown& shown, const BuildSprite& castle) {
    if (Sprite* cover = put(shown, kCovers, createCover(), {}))
        spanCover(*cover, castle.getTransform().apply(castle.getSeenPart()));
}

void MapNodes::addName(Shown& shown, Point at) {
    const NodeLook& look = shown.look;
    const float badge = look.level > 0 ? BMLayout::toUnits(kBadgeSize) : 0;
    const TextStyle style{
        .font = "Name", .size = kNameSize, .color = kOnBoard.value, .maxWidth = BMLayout::toUnits(kWidestName)};
    Label* name = put(shown, kNames, Label::create(look.name, style),
                      {.at = at + Point{0.4f * badge, 0}, .anchor = {0.5f, 0.5f}});
    // A text 100 wide with a badge of 34 gets a plate of 152. The badge's middle then lies 59 to
    // the left, and 59 + 17 = 76 brings it flush with the plate's end.
    const Size size{measure(*name) * 1.18f + badge, name->getHeight() * 1.08f};
    addPlate(shown, getNamePlate(look.side), at, size);
    if (Sprite* lord = addZhuHouIconToNode(name, look.lordOf, {.at = name->at(1, 0.5f), .tag = 0, .scale = 0.3f}))
        lord->setAnchor({0, 0.5f});
    if (look.level > 0) addLevel(shown, at - Point{(size.width - badge) / 2, 0});
}

// The picture is stretched in width and height separately to fit the size. The cast below throws
// unless the first part is a TouchSprite, so the place must have been put before.
void MapNodes::addPlate(Shown& shown, const char* picture, Point at, Size size) {
    Sprite* plate = put(shown, kPlates, Sprite::create(picture), {.at = at});
    if (plate == nullptr) return;
    plate->setScale(size.width / plate->getWidth(), size.height / plate->getHeight());
    // Whoever taps a name means its place.
    dynamic_cast<TouchSprite&>(*shown.parts.front()).addTouchedToo(*plate);
}

void MapNodes::addLevel(Shown& shown, Point at) {
    const float size = BMLayout::toUnits(kBadgeSize);
    if (Sprite* disc = put(shown, kLevels, Sprite::create("growth/level.png"), {.at = at}))
        disc->setScale(size / disc->getHeight());
    // The number keeps to 0.72 of the badge, about 24 pixels of 34, which leaves the rim free.
    const TextStyle style{.font = "Name", .size = kNameSize, .maxWidth = 0.72f * size};
    put(shown, kNames, Label::create(std::to_string(shown.look.level), style), {.at = at, .anchor = {0.5f, 0.5f}});
}

void MapNodes::addGain(Shown& shown, Point at) {
    const float size = BMLayout::toUnits(kGainSize);
    const std::string text = formatStr("+%d%%", shown.look.gainRate);
    // Text and sign are centred as a pair. With a text 40 wide, a size of 26 and a square sign,
    // the sign reaches from -33 to -7 and the text from -7 to 33. The plate of 84.2 leaves 9.1 at
    // each end.
    const Label* name = put(shown, kNames, Label::create(text, {.font = "Name", .size = kGainLetters}),
                            {.at = at + Point{size / 2, 0}, .anchor = {0.5f, 0.5f}});
    const float width = name->getWidth() + 1.7f * size;
    addPlate(shown, getNamePlate(shown.look.side), at, {width, size});
    if (Sprite* sign =
            put(shown, kLevels, Sprite::create(shown.look.gain), {.at = at - Point{name->getWidth() / 2, 0}}))
        sign->setScale(size / sign->getHeight());
}

// Odds and gain go into one NamePlate, so the whole sign is a single part for seatNames. The light
// goes into the lowest layer, beneath the place.
void MapNodes::addGoal(Shown& shown, Point at) {
    const NodeLook& look = shown.look;
    const Ref<NamePlate> sign =
        NamePlate::create(TranslateUI(look.goal.odds), {.size = kGoalLetters, .color = kOnBoard.value});
    sign->setGround(look.goal.plate);
    sign->setSign(look.goal.dial);
    const Ref<Label> gain = Label::create(formatStr("+%d%%", look.gainRate), {.font = "Name", .size = kGoalGain});
    const Ref<Node> line = Node::create();
    const float height = gain->getHeight();
    line->setContentSize({1.2f * height + gain->getWidth(), height});
    line->add(Sprite::create(look.gain), {.at = {height / 2, height / 2}, .height = height});
    line->add(gain, {.at = {1.2f * height, 0}, .anchor = {0, 0}});
    sign->setSecondLine(line);
    put(shown, kNames, sign, {.at = at - Point{0, BMLayout::toUnits(kBelowGoal)}});
    dynamic_cast<TouchSprite&>(*shown.parts.front()).addTouchedToo(*sign);
    put(shown, kRings, createLight(),
        {.at = shown.parts.front()->getPosition() - Point{0, BMLayout::toUnits(kRingDepth)}, .scale = kGoalRing});
}

// NamePlate brings its own ground, so addPlate isn't used, and the plate has to be joined to the
// taps on its place here.
void MapNodes::addWonderName(Shown& shown, Point at) {
    const TextStyle style{.size = 30, .color = getNameColor(FlagType::Yellow)};
    NamePlate* name =
        put(shown, kNames, NamePlate::create(shown.look.name, style), {.at = at - Point{0, BMLayout::toUnits(30)}});
    // What one of an alliance wins belongs to all of them.
    const FlagType side = shown.look.side;
    name->setGround(getNamePlate(side == FlagType::Blue ? FlagType::Green : side));
    dynamic_cast<TouchSprite&>(*shown.parts.front()).addTouchedToo(*name);
}

void MapNodes::addVictim(Shown& shown, Point at) {
    constexpr Point kFeet{52, -34};
    constexpr float kHigh = 74;
    constexpr Point kHop{0, 6};
    const float pixel = BMLayout::toUnits(1);
    Sprite* lord = put(shown, kFires, Sprite::create(getCaller(shown.look.victim)),
                       {.at = at + kFeet * pixel, .z = 1, .anchor = {0.5f, 0}, .height = kHigh * pixel});
    if (lord == nullptr) return;
    dynamic_cast<TouchSprite&>(*shown.parts.front()).addTouchedToo(*lord);
    // Each hop goes up and down by the same way, so he doesn't drift however long this runs: three
    // hops in 0.51 seconds, then a rest of 1.4.
    lord->run(
        forever(sequence(repeat(3, sequence(moveBy(0.09f, kHop * pixel), moveBy(0.08f, kHop * -pixel))), delay(1.4f))));
    lord->setDecoration(true);
}

void MapNodes::addAnimation(Shown& shown, Layer layer, const char* animation, Point at) {
    put(shown, layer, createAnimated(animation), {.at = at});
}
