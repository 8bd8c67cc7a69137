/*
 * Brings a city's map to life with smoke, people, animals, boats, clouds and glitter on the water.
 * The add functions take their points in pixels of the ground's picture, 1024 high and counted
 * from the top; toMap turns them into units of the map, so the same numbers fit whatever size the
 * map has. Each one hangs its sprite into the map and leaves if there is no picture. What moves is
 * then driven by actions the sprite runs itself, so nothing here is stored or called again.
 */
#include "city/CityLife.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <vector>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/Particles.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/maps/MapLife.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/BMAnimateUtil.h"
#include "uikit/widgets/SheetAnimations.h"
#include "uikit/widgets/Steps.h"

namespace {

/// People, boats, smoke and the shadows of clouds stay behind all buildings and their names; birds fly over
/// everything.
constexpr int kGroundZ = -1;
/// From the fountain down, people are before all buildings but the gate: paving reaches far into their street.
constexpr int kFrontZ = 2;
// In pixels from the top of the picture: at 550 or more one stands before the buildings.
constexpr float kFront = 550;
// Just below CityGround::kSignsZ, so that signs are still drawn over birds.
constexpr int kSkyZ = 999;
// CityLayer counts places by their tags, which are building types there. This one has to differ
// from those it counts.
constexpr int kDecoration = 117;

// Points are given for a picture of this height, whatever the real one has; callGround in
// CityLayer.cpp reckons with the same.
constexpr float kPictureHeight = 1024;

/// People are larger than their houses would have them.
constexpr float kPeople = 1.2f;

/// Where they stand in their pictures.
constexpr Point kSole{0.5f, 0.06f};

/// Pixels of the ground's picture in a second.
constexpr float kStride = 12;

/// Units of the map for each pixel of the picture.
float getScale(const Node& map) {
    // On a map 512 units high a pixel is 0.5 units.
    return map.getHeight() / kPictureHeight;
}

// Turns the y axis around as well: on a map 512 high, (200, 424) becomes (200, 600) * 0.5 = (100,
// 300).
Point toMap(const Node& map, Point ofPicture) {
    return Point{ofPicture.x, kPictureHeight - ofPicture.y} * getScale(map);
}

/// Pictures are made for a map that is seen at half its size.
float getLooksScale(const Node& map) {
    return getScale(map) / BMLayout::toUnits(2);
}

/// On his way to the right, towards us or away.
SheetAnimation getWalk(Walker who, bool comes) {
    // The value of Walker is the index here, so the names must keep the order of its values; at
    // throws for one beyond them. An f in the file's name is for coming, a b for going away.
    constexpr std::array kNames{"man", "woman", "elder", "girl"};
    const std::string name = kNames.at(static_cast<size_t>(who));
    return {.folder = "AdrMain/",
            .file = name + (comes ? "f" : "b") + ".pvr.ccz",
            .digits = 3,
            .last = 4,
            .secondsPerFrame = 0.3f};
}

/// Those who are farther away look smaller.
float getSizeAt(const Node& map, Point place) {
    // Takes pixels of the picture, not units of the map. Up to y = 230 people have 0.72 of their
    // size, at 440 it is 0.72 + 0.28 * 0.5 = 0.86, and from 650 on the whole.
    constexpr float kFar = 230;
    constexpr float kNear = 650;
    constexpr float kSmallest = 0.72f;
    const float near = std::clamp((place.y - kFar) / (kNear - kFar), 0.0f, 1.0f);
    return getLooksScale(map) * (kSmallest + (1 - kSmallest) * near);
}

int getPeopleZ(Point place) {
    return place.y < kFront ? kGroundZ : kFrontZ;
}

/// Goes along a path and back for ever, always at the same pace, and is told its way at each bend.
void wander(Node& wanderer, const Node& map, std::span<const Point> path, float size,
            const std::function<void(Point from, Point to)>& turn) {
    // Needs at least two points, or there is no leg to walk. Points and the callback are copied
    // into the actions, since the path may be gone when they run.
    std::vector<Point> round(path.begin(), path.end());
    // The way back leaves out the last point, which is there already: A, B, C becomes A, B, C, B,
    // A. It ends where it began, so the loop has no jump.
    round.insert(round.end(), path.rbegin() + 1, path.rend());
    std::vector<Ref<Action>> legs;
    for (size_t i = 1; i < round.size(); ++i) {
        const Point from = round[i - 1];
        const Point to = round[i];
        // Time follows from length, which keeps the pace even: 120 pixels take 10 seconds.
        const float seconds = (to - from).length() / kStride;
        // Comes before the move of its leg, so that the wanderer has turned before he sets out.
        legs.push_back(call({&wanderer, [turn, from, to] { turn(from, to); }}));
        // The size changes evenly along the leg and is exact at the bends only.
        legs.push_back(together(moveTo(seconds, toMap(map, to)), scaleTo(seconds, size * getSizeAt(map, to))));
    }
    wanderer.setScale(size * getSizeAt(map, round.front()));
    wanderer.run(forever(sequence(legs)));
}

}  // namespace

// Unlike the others it takes a point of the map, and undoes toMap to find the distance: on a map
// 512 high, (100, 300) is (200, 424) in the picture again.
float getPeopleScale(const Node& map, Point ofMap) {
    return kPeople * getSizeAt(map, {ofMap.x / getScale(map), kPictureHeight - ofMap.y / getScale(map)});
}

void addSmoke(Node& map, Point chimney) {
    Particles* smoke = map.add(Particles::create("particles/BurstPipe.plist"),
                               {.at = toMap(map, chimney), .z = kGroundZ, .tag = kDecoration});
    if (smoke == nullptr) return;
    smoke->setScale(0.13f * getLooksScale(map), 0.14f * getLooksScale(map));
    smoke->setDecoration(true);
}

// The shadow is what moves along the path; the person is its child, standing on its middle, and so
// gets place and size from it. The person itself only plays the steps.
void addWalker(Node& map, std::span<const Point> path, Walker who) {
    Sprite* shadow =
        map.add(Sprite::create("life/shadow.png"), {.at = toMap(map, path.front()), .z = kGroundZ, .tag = kDecoration});
    if (shadow == nullptr) return;
    shadow->setDecoration(true);
    std::string look;
    // Asked here just for the name of a picture to begin with; the steps start with the first leg.
    BMAnimateUtil::getAnimatePvrCcz(getWalk(who, true), &look);
    Sprite* walker = shadow->add(Sprite::create(look), {.at = shadow->at(0.5f, 0.5f), .anchor = kSole});
    if (walker == nullptr) return;
    walker->setDecoration(true);
    // Both pointers last as long as the callback can be called: it runs as an action of the
    // shadow, and the walker is the shadow's child.
    wander(*shadow, map, path, kPeople, [shadow, walker, who](Point from, Point to) {
        const Point way = to - from;
        // A leg has one layer from end to end, the lower of its two ends. From y = 500 to 600 he
        // stays behind the houses, and steps before them only with the next leg.
        shadow->setZOrder(std::min(getPeopleZ(from), getPeopleZ(to)));
        // Without this the steps of the last leg would go on beneath the new ones.
        walker->stopAllActions();
        // y counts downwards here, so a growing y comes towards us. A level way counts as coming.
        walker->run(forever(BMAnimateUtil::getAnimatePvrCcz(getWalk(who, way.y >= 0))));
        walker->setFlipX(way.x < 0);
    });
}

// Runs the path once, after waiting unseen, and is then gone. Its layer is that of the first point
// and stays so on the whole way.
void addRunner(Node& map, std::span<const Point> path, int looks, float wait) {
    // 60 pixels a second: a leg of 300 takes 5 seconds.
    constexpr float kPace = 5 * kStride;
    constexpr float kStepSeconds = 0.2f;
    constexpr float kLeap = 6;
    /// In pixels, as high as people are in their pictures.
    constexpr float kHigh = 92;
    Sprite* shadow = map.add(Sprite::create("life/shadow.png"),
                             {.at = toMap(map, path.front()), .z = getPeopleZ(path.front()), .tag = kDecoration});
    if (shadow == nullptr) return;
    shadow->setDecoration(true);
    Sprite* man = shadow->add(Sprite::create(formatStr("battle/run_%d.png", looks)),
                              {.at = shadow->at(0.5f, 0.5f), .anchor = kSole, .height = BMLayout::toUnits(kHigh)});
    if (man == nullptr) return;
    man->setDecoration(true);
    man->run(forever(takeSteps(1, kStepSeconds, kLeap)));
    // Hides first, or he would stand at the start of his path while he waits.
    std::vector<Ref<Action>> legs{hide(), delay(wait), show()};
    for (size_t i = 1; i < path.size(); ++i) {
        const Point way = path[i] - path[i - 1];
        const float seconds = way.length() / kPace;
        // Seen from the front only when he goes down more than sideways: (30, 40) is coming, (40,
        // 30) is not. Ways up use the picture from the side too.
        const bool comes = way.y > std::abs(way.x);
        legs.push_back(call({man, [man, looks, way, comes] {
                                 man->setPicture(formatStr(comes ? "battle/come_%d.png" : "battle/run_%d.png", looks));
                                 man->setFlipX(way.x < 0);
                             }}));
        legs.push_back(
            together(moveTo(seconds, toMap(map, path[i])), scaleTo(seconds, kPeople * getSizeAt(map, path[i]))));
    }
    // Takes the shadow off the map, and the man with it as its child.
    legs.push_back(removeSelf());
    shadow->setScale(kPeople * getSizeAt(map, path.front()));
    shadow->run(sequence(legs));
}

// Goes to and fro like a walker and shrinks with distance, but isn't turned at the bends: its
// picture has to look right both ways.
void addBoat(Node& map, std::span<const Point> path) {
    Sprite* boat =
        map.add(Sprite::create("growth/boat.png"), {.at = toMap(map, path.front()), .z = kGroundZ, .tag = kDecoration});
    if (boat == nullptr) return;
    boat->setDecoration(true);
    wander(*boat, map, path, 1, [](Point, Point) {});
}

// Gives the sprite back so that the caller can let it act; null when there are no pictures.
Sprite* addScene(Node& map, Point at, const char* pictures, float secondsPerPicture) {
    Sprite* scene = map.add(createAnimated(pictures, 2, secondsPerPicture),
                            {.at = toMap(map, at), .z = getPeopleZ(at), .tag = kDecoration, .anchor = kSole});
    // The position is in units of the map by now, which is what getPeopleScale takes.
    if (scene != nullptr) scene->setScale(getPeopleScale(map, scene->getPosition()));
    return scene;
}

// Keeps the size it has at the start for the whole way, so both ends should lie about equally far
// off. The pictures must face towards the second point.
void addChase(Node& map, Point from, Point to, const char* pictures) {
    constexpr float kStep = 0.16f;
    Sprite* chase = addScene(map, from, pictures, kStep);
    if (chase == nullptr) return;
    constexpr float kPace = 4 * kStride;
    const float seconds = (to - from).length() / kPace;
    const float scale = chase->getScale();
    // Turned by a negative width, in no time, at each end. The last step turns it back, so that
    // each round starts as the first did. At 48 pixels a second, 240 pixels take 5 seconds one
    // way.
    chase->run(forever(sequence(moveTo(seconds, toMap(map, to)), scaleTo(0, -scale, scale),
                                moveTo(seconds, toMap(map, from)), scaleTo(0, scale))));
}

void addOwnBanner(Node& map, Point at) {
    Sprite* banner = map.add(Sprite::create(formatStr("life/banner_%d.png", getOwnLivery())),
                             {.at = toMap(map, at), .z = kGroundZ, .tag = kDecoration});
    if (banner == nullptr) return;
    banner->setScale(getLooksScale(map));
    banner->setDecoration(true);
}

void addTree(Node& map, Point at) {
    Sprite* tree = map.add(Sprite::create(inSeason("life/tree.png")),
                           {.at = toMap(map, at), .z = kGroundZ, .tag = kDecoration, .anchor = {0.5f, 0.08f}});
    if (tree == nullptr) return;
    // Given as a factor of the distance, so trees farther up the picture are smaller, as people
    // are.
    tree->setScale(1.5f * getSizeAt(map, at));
    tree->setDecoration(true);
    recallTouch(*tree);
}

void addGarden(Node& map, Point at, const char* picture) {
    // In pixels of the picture and the same everywhere: gardens don't shrink with distance.
    constexpr float kWide = 130;
    Sprite* garden = map.add(Sprite::create(inSeason(picture)), {.at = toMap(map, at),
                                                                 .z = kGroundZ,
                                                                 .tag = kDecoration,
                                                                 .anchor = {0.5f, 0.24f},
                                                                 .width = kWide * getScale(map)});
    if (garden == nullptr) return;
    garden->setDecoration(true);
    garden->getFrame()->getTexture()->keepAsShown();
    recallTouch(*garden);
}

void addGeese(Node& map, Point at) {
    Sprite* geese = map.add(
        Sprite::create("life/geese.png"),
        {.at = toMap(map, at), .z = kGroundZ, .tag = kDecoration, .anchor = {0.5f, 0.2f}, .width = 40 * getScale(map)});
    if (geese != nullptr) geese->setDecoration(true);
}

void addCat(Node& map, Point at) {
    constexpr float kSize = 15;
    Sprite* cat =
        map.add(Sprite::create("victory/cat.png"), {.at = toMap(map, at), .tag = kDecoration, .anchor = {0.5f, 0.05f}});
    if (cat == nullptr) return;
    const float size = kSize * getScale(map);
    // Found from the picture's own height, so another picture gives a cat of the same size: 15
    // pixels are 7.5 units on a map 512 high, and a sprite of 30 gets the scale 0.25.
    const float scale = size / cat->getHeight();
    cat->setScale(scale);
    cat->setDecoration(true);
    const Point hop{0, 0.5f * size};
    // Sits, crouches to 0.8 of its height, leaps and lands, once in about 5.5 seconds. The scales
    // are absolute, hence the factor in each. The way down is exactly the way up reversed, or the
    // cat would creep off with each round.
    cat->run(forever(sequence(delay(3.5f), sineOut(scaleTo(0.2f, 1.08f * scale, 0.8f * scale)),
                              together(sineOut(moveBy(0.16f, hop)), scaleTo(0.16f, scale)),
                              sineIn(moveBy(0.16f, hop * -1)), delay(1.5f))));
}

// Jumps back to its start at each round instead of flying home, so both ends belong where the
// player can't see them.
void addPigeon(Node& map, Point from, Point to, float seconds) {
    Sprite* pigeon = map.add(createPigeon(), {.at = toMap(map, from), .z = kSkyZ, .tag = kDecoration});
    if (pigeon == nullptr) return;
    pigeon->setScale(getLooksScale(map));
    pigeon->setDecoration(true);
    pigeon->setFlipX(to.x < from.x);
    pigeon->run(forever(sequence(placeAt(toMap(map, from)), moveTo(seconds, toMap(map, to)))));
}

void addCloud(Node& map, Point from, Point to, float seconds) {
    Sprite* cloud =
        map.add(Sprite::create("map/cloud.png"), {.at = toMap(map, from), .z = kGroundZ, .tag = kDecoration});
    if (cloud == nullptr) return;
    cloud->setScale(2.8f * getLooksScale(map));
    cloud->setDecoration(true);
    // It has just come over the edge when the player comes.
    constexpr float kDone = 0.08f;
    // On a way of 1000 pixels it begins 80 from the start.
    const Point here = toMap(map, from + (to - from) * kDone);
    // The round is cut where the cloud first appears: 92 of 100 seconds to the end, a jump to the
    // start, then 8 seconds back to here. Sharing the time like the way keeps its pace even across
    // the cut.
    cloud->run(forever(sequence(placeAt(here), moveTo(seconds * (1 - kDone), toMap(map, to)), placeAt(toMap(map, from)),
                                moveTo(seconds * kDone, here))));
}

void addGlitter(Node& map, std::span<const Point> water) {
    constexpr float kShines = 0.5f;
    float wait = 0;
    for (const Point at : water) {
        Sprite* glint =
            map.add(Sprite::create("map/glint.png"), {.at = toMap(map, at), .z = kGroundZ, .tag = kDecoration});
        if (glint == nullptr) return;
        glint->setScale(getLooksScale(map));
        glint->setDecoration(true);
        glint->setOpacity(0);
        // What is waited before is taken off after, so each round lasts 0.3 + 0.5 + 0.5 + 2.2 =
        // 3.5 seconds and the glints keep their distance in time. For that the wait mustn't go
        // beyond 2.2.
        glint->run(forever(sequence(delay(0.3f + wait), fadeTo(kShines, 255), fadeTo(kShines, 0), delay(2.2f - wait))));
        wait = wait > 1.6f ? 0.1f : wait + 0.7f;
    }
}
