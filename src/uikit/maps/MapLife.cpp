/*
 * Lets whatever stands on a map answer a touch. startle looks through the map's nodes for the
 * nearest sprite whose picture name fits a row of kHabits; that row decides the sound, the remark,
 * the gesture and what flies out. The gesture is played by a double laid over the sprite, and
 * flying things are added to the map itself. Some sprites look different afterwards, which is kept
 * for the session so that recallTouch can bring it back. Where nobody is hit, geese come near or
 * crows fly up.
 */
#include "uikit/maps/MapLife.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>
#include <map>
#include <string>
#include <string_view>
#include <tuple>

#include "base/Lifetime.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/Animation.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/widgets/BMAnimateUtil.h"

namespace {

/// What is seen of somebody while he answers; he himself goes on unseen.
constexpr int kDouble = 120;
// How long a changed look waits. Things that fall back are gone after about 1.32 seconds, just
// before it; a longer fall needs a longer time here.
constexpr float kSeconds = 1.4f;
/// Before all that stands on the map.
constexpr int kFlyingZ = 998;
/// Whoever is smaller can still be hit, in pixels of the window.
constexpr float kFinger = 44;

/// What comes flying out, so many at a time, as large as told in pixels; it falls back, or flies away.
struct Flight {
    /// Null for pigeons.
    const char* picture;
    int count;
    // The width that release scales each thing to, whatever the size of its picture.
    float size;
    /// How high it leaps, in pixels.
    float high = 0;
    Color color = {255, 255, 255};
};
// After the picture come count, size and leap: five apples, 9 pixels wide, that leap 8 pixels
// high.
constexpr Flight kApples{"life/apple.png", 5, 9, 8};
constexpr Flight kPetals{"growth/petal.png", 9, 17, 46, {255, 170, 196}};
constexpr Flight kStraw{"growth/petal.png", 7, 10, 34, {240, 206, 120}};
constexpr Flight kDrops{"growth/petal.png", 8, 10, 30, {214, 240, 255}};
constexpr Flight kFish{"life/fish.png", 1, 32, 40};
constexpr Flight kSheep{"growth/sheep.png", 3, 34, 22};
// No leap is given, since flyAway has heights of its own.
constexpr Flight kBirds{nullptr, 4, 26};
/// Crows, wherever nobody lives. They are seen from afar, too.
constexpr Flight kFlock{nullptr, 4, 40, 0, {74, 74, 92}};
constexpr Flight kDust{"growth/petal.png", 10, 15, 34, {236, 214, 170}};

enum class Gesture : uint8_t { Rests, Leaps, Shakes, Rocks };

/// Who answers, how, and what is heard.
struct Habit {
    /// How the names of his pictures begin.
    std::string_view who;
    // With Rests no double is made, so the sprite stays as it is while the sound and the flights
    // go on.
    Gesture gesture;
    // Called without a check, so each row has to name a sound.
    void (AudioMgr::*sound)();
    // Slots left empty are null and are skipped.
    std::array<const Flight*, 2> flights = {};
    /// How he looks meanwhile, in two pictures; otherwise as before.
    std::array<const char*, 2> pictures = {};
    /// What people tell of him.
    Text tale = Text::None;
    /// How he looks from then on.
    const char* after = nullptr;
};
/// Wherever the ground is touched near them, they come.
constexpr std::string_view kGeese = "life/geese";
// The first row whose name begins the picture's name wins, so a longer beginning has to stand
// above a shorter one. "life/tree.png" fits "life/tree." and drops apples, then becomes
// "life/tree_1.png", which fits only "life/tree" and has just birds. With the two rows swapped the
// apples would never fall.
constexpr Habit kHabits[] = {
    {"man", Gesture::Leaps, &AudioMgr::musicLaughter, {}, {"growth/cheer_6.png", "growth/cheer_17.png"}},
    {"woman", Gesture::Leaps, &AudioMgr::musicLaughter, {&kApples}, {"growth/cheer_10.png", "growth/cheer_21.png"}},
    {"elder", Gesture::Leaps, &AudioMgr::musicLaughter, {}, {"growth/cheer_2.png", "growth/cheer_13.png"}},
    {"girl", Gesture::Leaps, &AudioMgr::musicLaughter, {}, {"growth/cheer_3.png", "growth/cheer_14.png"}},
    {"life/drill", Gesture::Leaps, &AudioMgr::musicLaughter, {&kStraw}, {"life/drill_2.png", "life/drill_3.png"}},
    {"life/forge", Gesture::Leaps, &AudioMgr::musicSwordCollide, {}, {"life/forge_2.png", "life/forge_3.png"}},
    {"life/market", Gesture::Leaps, &AudioMgr::musicMarket, {&kApples}, {"life/market_2.png", "life/market_3.png"}},
    {"life/chase", Gesture::Leaps, &AudioMgr::musicLaughter, {}, {"life/chase_2.png", "life/chase_3.png"}},
    {"life/sweep", Gesture::Leaps, &AudioMgr::musicLaughter, {&kStraw}, {"life/sweep_2.png", "life/sweep_3.png"}},
    {"life/chat", Gesture::Leaps, &AudioMgr::musicLaughter, {}, {"life/chat_2.png", "life/chat_3.png"}},
    {"life/captain", Gesture::Leaps, &AudioMgr::musicLaughter, {&kDrops}},
    {"life/feast", Gesture::Leaps, &AudioMgr::musicCheer, {&kPetals}},
    {"life/fear", Gesture::Leaps, &AudioMgr::musicGrumble},
    {"life/harvest", Gesture::Leaps, &AudioMgr::musicLaughter, {&kStraw}, {"life/harvest_2.png", "life/harvest_3.png"}},
    {"life/horses", Gesture::Leaps, &AudioMgr::musicFarm, {&kDust}, {"life/horses_2.png", "life/horses_3.png"}},
    {"life/robber", Gesture::Leaps, &AudioMgr::musicGrumble, {}, {"life/robber_2.png", "life/robber_3.png"}},
    {"life/tree.", Gesture::Shakes, &AudioMgr::musicBirds, {&kBirds, &kApples}, {}, Text::None, "life/tree_1.png"},
    {"life/tree", Gesture::Shakes, &AudioMgr::musicBirds, {&kBirds}},
    {"life/banner", Gesture::Shakes, &AudioMgr::musicCardCollide},
    {"victory/cat", Gesture::Leaps, &AudioMgr::musicMeow},
    {"growth/sleeper_6", Gesture::Leaps, &AudioMgr::musicGrumble, {}, {"growth/cheer_6.png", "growth/cheer_17.png"}},
    {"growth/sleeper_8", Gesture::Leaps, &AudioMgr::musicGrumble, {}, {"growth/cheer_8.png", "growth/cheer_19.png"}},
    {"growth/sleeper_9", Gesture::Leaps, &AudioMgr::musicGrumble, {}, {"growth/cheer_9.png", "growth/cheer_20.png"}},
    {"growth/site", Gesture::Shakes, &AudioMgr::musicCardCollide, {&kStraw}},
    {"growth/hamlet", Gesture::Rests, &AudioMgr::musicBirds, {&kBirds}},
    {"growth/pasture_1.",
     Gesture::Shakes,
     &AudioMgr::musicBirds,
     {&kBirds, &kApples},
     {},
     Text::ApplesInOrchard,
     "growth/harvest_1.png"},
    {"growth/pasture_2.",
     Gesture::Rests,
     &AudioMgr::musicFarm,
     {&kPetals},
     {},
     Text::BeesInLavender,
     "growth/harvest_2.png"},
    {"growth/harvest_1", Gesture::Shakes, &AudioMgr::musicBirds, {&kBirds}},
    {"growth/harvest_2", Gesture::Rests, &AudioMgr::musicFarm, {&kPetals}},
    // Under snow.
    {"growth/pasture_", Gesture::Rests, &AudioMgr::musicBirds, {&kBirds}},
    {"growth/pasture", Gesture::Rests, &AudioMgr::musicBleat, {&kSheep}},
    {"growth/freed", Gesture::Leaps, &AudioMgr::musicLaughter, {&kPetals}},
    {kGeese, Gesture::Leaps, &AudioMgr::musicFarm},
    {"growth/sheep", Gesture::Leaps, &AudioMgr::musicBleat},
    {"growth/boat", Gesture::Rocks, &AudioMgr::musicSplash, {&kDrops}},
    {"map/glint", Gesture::Rests, &AudioMgr::musicSplash, {&kFish, &kDrops}},
    {"menace/camp", Gesture::Rests, &AudioMgr::musicGrumble, {&kBirds}},
    {"battle_boss_mammoth", Gesture::Rocks, &AudioMgr::musicGrumble, {&kBirds}},
    // Other lords' riders, and those whom the player has beaten.
    {"hero_", Gesture::Leaps, &AudioMgr::musicJeer, {&kDust}},
    {"lord/caller", Gesture::Leaps, &AudioMgr::musicJeer},
};

// Null for a sprite without a picture or with one that no row knows; such a sprite can't be hit.
const Habit* findHabit(const Sprite& who) {
    if (who.getFrame() == nullptr) return nullptr;
    const std::string name = pictures().nameOf(*who.getFrame());
    const auto* habit =
        std::ranges::find_if(kHabits, [&name](const Habit& other) { return name.starts_with(other.who); });
    return habit != std::end(kHabits) ? habit : nullptr;
}

/// How far a touch is from the middle of what is seen of him, as a share of his reach; from 1 on it misses him.
float missBy(const Sprite& who, Point world) {
    const Rect seen = who.getWorldTransform().apply(getSeenPart(who));
    const float least = BMLayout::toUnits(kFinger);
    const Point way = world - Point{seen.x + seen.width / 2, seen.y + seen.height / 2};
    // The worse of the two directions counts. If the least reach is 44 and he is 60 wide and 200
    // high, his reach is 44 sideways and 100 upward; a touch 22 beside and 80 above his middle
    // misses by max(0.5, 0.8) = 0.8.
    return std::max(std::abs(way.x) / std::max(least, seen.width / 2),
                    std::abs(way.y) / std::max(least, seen.height / 2));
}

struct Found {
    Sprite* who = nullptr;
    const Habit* habit = nullptr;
    // Starts at 1, so the first one found has to be within his reach already; after that each has
    // to be nearer than the last.
    float miss = 1;
};

// Goes through the whole tree, children before their parent. A hidden node is passed over with all
// that hangs on it. On equal distance the one found first stays.
void findNearest(const Node& parent, Point world, Found& found) {
    for (const Ref<Node>& child : parent.getChildren()) {
        if (!child->isVisible()) continue;
        findNearest(*child, world, found);
        auto* sprite = dynamic_cast<Sprite*>(child.get());
        if (sprite == nullptr || sprite->getFrame() == nullptr) continue;
        const float miss = missBy(*sprite, world);
        // Names are compared only for those who are nearer than the best so far.
        const Habit* habit = miss < found.miss ? findHabit(*sprite) : nullptr;
        if (habit != nullptr) found = {sprite, habit, miss};
    }
}

// Each gesture ends where it began, so repeating it doesn't shift or tilt the double. Leaps and
// shakes last 5 × 0.28 = 1.4 seconds, rocking 3 × 0.42 = 1.26. The height matters to leaps alone.
Ref<Action> move(Gesture gesture, float high) {
    constexpr float kUp = 0.13f;
    switch (gesture) {
        case Gesture::Leaps:
            return repeat(5, sequence(sineOut(moveBy(kUp, {0, high})), sineIn(moveBy(kUp, {0, -high})), delay(0.02f)));
        case Gesture::Shakes:
            return repeat(5, sequence(rotateTo(0.07f, 4), rotateTo(0.14f, -4), rotateTo(0.07f, 0)));
        case Gesture::Rocks:
            return repeat(3, sequence(sineInOut(rotateTo(0.1f, 10)), sineInOut(rotateTo(0.2f, -10)),
                                      sineInOut(rotateTo(0.12f, 0))));
        default:
            return delay(kSeconds);
    }
}

/// His double moves in his place, wherever he is on his way.
void act(Sprite& who, const Habit& habit) {
    const Ref<Sprite> actor = Sprite::create(who.getFrame());
    if (habit.pictures[0] != nullptr) {
        // Both names become strings, so a row that gives the first picture has to give the second
        // as well.
        const std::vector<std::string> names(habit.pictures.begin(), habit.pictures.end());
        const Ref<Animation> waves = Animation::create(names, 0.14f);
        // Leaves before he is hidden, so without the pictures he simply stays in sight.
        if (waves == nullptr) return;
        actor->setFrame(waves->getFrames().front());
        actor->run(forever(animate(waves)));
    }
    const Point anchor = who.getAnchor();
    // As his child the double goes along with him. Both share the same anchor, at the same spot,
    // so the feet stay in place even if the waving pictures have another size.
    who.add(actor, {.at = who.at(anchor.x, anchor.y), .tag = kDouble, .anchor = anchor});
    actor->setFlipX(who.isFlipX());
    actor->setColor(who.getColor());
    // Hidden by opacity, because findNearest would pass over an invisible node together with its
    // children.
    who.setOpacity(0);
    // A leap is 16% of what is seen of him: 16 units for a height of 100. He is shown again just
    // before the double goes, so there is no moment without either.
    actor->run(sequence(move(habit.gesture, 0.16f * getSeenPart(who).height),
                        call({&who, [&who] { who.setOpacity(255); }}), removeSelf()));
}

/// His picture and where he stands.
using Known = std::tuple<std::string, int, int>;

// Needs a sprite with a picture. The place is cut to whole units: (120.7, 45.2) is known as 120
// and 45. Whoever has moved on or changed his picture is somebody else to this key.
Known asKnown(const Sprite& who) {
    const Point at = who.getPosition();
    return {pictures().nameOf(*who.getFrame()), static_cast<int>(at.x), static_cast<int>(at.y)};
}

/// How those who have been touched look since.
std::map<Known, const char*>& getTouched() {
    // The values are bare pointers to the texts in kHabits, which last as long as the program.
    static auto& touched = ofSession<std::map<Known, const char*>>();
    return touched;
}

/// Once what flies out of him has come down.
void changeLooks(Sprite& who, const char* after) {
    // Noted at once, under the picture he still wears; a map that is built anew during the delay
    // can recall the change already. After the delay recallTouch looks for the same key, so this
    // suits only those who stand still.
    getTouched()[asKnown(who)] = after;
    who.run(sequence(delay(kSeconds), call({&who, [&who] { recallTouch(who); }})));
}

/// Between -1 and 1, and never in rows.
float getSide(int number, int count) {
    // Steps of 0.618, wrapped at 1, spread any number of things without a pattern: the first three
    // get -0.7, 0.536 and -0.228. A single thing gets 0.3, a little to one side.
    return count > 1 ? 2 * std::fmod(0.15f + 0.618f * static_cast<float>(number), 1.0f) - 1 : 0.3f;
}

void flyAway(Sprite& bird, int number, float side, float unit) {
    // None is as high as its neighbour.
    const auto high = static_cast<float>(number * 3 % 4);
    // For birds 0 to 3 the value above is 0, 3, 2 and 1, so they rise by 200, 410, 340 and 270
    // pixels.
    bird.setFlipX(side < 0);
    bird.run(sequence(sineIn(moveBy(1.9f, Point{300 * side + 50, 200 + 70 * high} * unit)), removeSelf()));
    // Fading starts after 1.4 seconds and takes 0.5, so the bird is gone from sight just as its
    // flight of 1.9 seconds ends and removes it.
    bird.run(sequence(delay(1.4f), fadeOut(0.5f)));
}

void fallBack(Sprite& thing, float side, const Flight& flight, float unit) {
    constexpr float kUp = 0.34f;
    // It falls 12 pixels further than it leapt and so comes to lie below where it started.
    const float down = flight.high + 12;
    thing.run(sequence(sineOut(moveBy(kUp, Point{0, flight.high} * unit)),
                       sineIn(moveBy(1.4f * kUp, Point{0, -down} * unit)), fadeOut(0.5f), removeSelf()));
    // Rising and falling take 1 + 1.4 times kUp, so drift and spin, at 2.4 times kUp, stop just as
    // it lands; only then does it fade.
    thing.run(moveBy(2.4f * kUp, Point{(flight.count > 1 ? 38 : 20) * side * unit, 0}));
    thing.run(rotateBy(2.4f * kUp, 110 * side));
}

void release(Node& map, Rect from, const Flight& flight) {
    // As large in the window wherever the map is drawn to.
    const float unit = BMLayout::toUnits(1) / map.getScale();
    constexpr float kInHaste = 0.04f;
    for (int i = 0; i < flight.count; ++i) {
        const float side = getSide(i, flight.count);
        // They start around the middle of the given part: up to a quarter of its width to either
        // side, and at four heights from 0.5 to 0.74.
        const Point at{from.x + from.width * (0.5f + 0.25f * side),
                       from.y + from.height * (0.5f + 0.08f * static_cast<float>(i % 4))};
        Sprite* thing = map.add(flight.picture != nullptr ? Sprite::create(flight.picture) : createPigeon(kInHaste),
                                {.at = at, .z = kFlyingZ});
        if (thing == nullptr) return;
        // The unit above is divided by the map's scale: on a map drawn at half size it doubles,
        // and the thing looks as large in the window as before.
        thing->setScale(flight.size * unit / thing->getWidth());
        thing->setColor(flight.color);
        // Without a picture it is a pigeon and flies away; everything else falls back. Both ways
        // end with the thing removing itself.
        flight.picture != nullptr ? fallBack(*thing, side, flight, unit) : flyAway(*thing, i, side, unit);
    }
}

/// False when there are none within sight.
bool callGeese(const Node& map, Point to) {
    // Hearing and hop height are in pixels, the pace in pixels per second, the step in seconds. A
    // hop covers about 130 × 0.16 = 20.8 pixels, so 210 pixels take 10 hops and 1.6 seconds.
    constexpr float kHears = 300;
    constexpr float kPace = 130;
    constexpr float kStep = 0.16f;
    constexpr float kHop = 5;
    const float unit = BMLayout::toUnits(1) / map.getScale();
    for (const Ref<Node>& child : map.getChildren()) {
        auto* geese = dynamic_cast<Sprite*>(child.get());
        if (geese == nullptr || geese->getFrame() == nullptr ||
            !pictures().nameOf(*geese->getFrame()).starts_with(kGeese))
            continue;
        const Point way = to - geese->getPosition();
        // The first geese among the map's own children settle the answer; deeper nodes aren't
        // searched.
        if (way.length() > kHears * unit) return false;
        // At least one hop, or a touch right beside them would divide by 0 below.
        const int steps = std::max(1, static_cast<int>(way.length() / (kPace * unit * kStep)));
        // Each hop is two halves, one up and one down. The heights cancel out and the halves add
        // up to the whole way, so they end exactly at the touch.
        const Point half = way / (2 * static_cast<float>(steps));
        const Point up{0, kHop * unit};
        // Without this, an unfinished walk would add its moves to the new one and they would miss
        // the place.
        geese->stopAllActions();
        geese->setFlipX(way.x < 0);
        geese->run(repeat(steps, sequence(moveBy(kStep / 2, half + up), moveBy(kStep / 2, half - up))));
        return true;
    }
    return false;
}

}  // namespace

Ref<Sprite> createPigeon(float secondsPerFrame) {
    const SheetAnimation wings{
        .folder = "AdrMain/", .file = "pigeon.pvr.ccz", .digits = 3, .last = 16, .secondsPerFrame = secondsPerFrame};
    std::string look;
    // This call also fills in the name of the picture to start with, so it has to come before the
    // sprite is made. Without the animation the result is null.
    const Ref<Action> flaps = BMAnimateUtil::getAnimatePvrCcz(wings, &look);
    const Ref<Sprite> pigeon = flaps != nullptr ? Sprite::create(look) : nullptr;
    if (pigeon != nullptr) pigeon->run(forever(flaps));
    return pigeon;
}

// To be called once he stands in his place with his first picture, since both make up the key.
// Whoever isn't known keeps his looks.
void recallTouch(Sprite& who) {
    const auto touched = getTouched().find(asKnown(who));
    if (touched != getTouched().end()) who.setPicture(touched->second);
}

void startle(Node& map, Point world) {
    Found found;
    findNearest(map, world, found);
    // Flying things and geese are placed in the map's own coordinates, while the touch comes in
    // those of the world.
    const Affine toMap = map.getWorldTransform().inverse();
    // Where nobody lives there are birds.
    if (found.who == nullptr) {
        if (callGeese(map, toMap.apply(world))) return AudioMgr::sharedInstance().musicFarm();
        AudioMgr::sharedInstance().musicBirds();
        // A part of 1 by 1 lets crows and dust all start close to the finger.
        for (const Flight* flight : {&kFlock, &kDust}) release(map, toMap.apply(Rect{world.x, world.y, 1, 1}), *flight);
        return;
    }
    if (found.who->getChildByTag(kDouble) != nullptr) return;
    (AudioMgr::sharedInstance().*found.habit->sound)();
    if (found.habit->tale != Text::None) showRemark(TranslateUI(found.habit->tale));
    const Rect from = toMap.apply(found.who->getWorldTransform().apply(getSeenPart(*found.who)));
    if (found.habit->gesture != Gesture::Rests) act(*found.who, *found.habit);
    for (const Flight* flight : found.habit->flights) {
        if (flight != nullptr) release(map, from, *flight);
    }
    // The row for the new picture answers from then on. The harvest rows have no tale and no
    // further change, so the remark about apples or bees isn't repeated there.
    if (found.habit->after != nullptr) changeLooks(*found.who, found.habit->after);
}
