/*
 * Plays the scenes that follow a battle or an opened chest, and lends their pieces to other
 * screens. Two passing layers do it: a small one, where a chest opens and its contents fly to the
 * bag, and one for the whole window with land, hero, soldiers, lines and buttons. Both are built
 * completely in init, and what follows is timed by delays counted from there, so the seconds among
 * the constants form one timetable: the chest opens, the loot flies out, the loot goes home. One
 * function puts either layer into the popup layer and remembers the latest one weakly, so that
 * others can ask whether it still runs.
 */
#include "uikit/boxes/Victory.h"

#include <algorithm>
#include <climits>

#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Openings.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/BattleSides.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/Reading.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/EffectsLayer.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// A word that stays for as long as its screen.
constexpr float kTurnSeconds = 20;
/// Paler than the word.
constexpr uint8_t kRaysOpacity = 130;
/// Of the window, from edge to edge.
constexpr float kRaysWidth = 1.5f;
constexpr float kWordWidth = 0.86f;
/// How those look who have lost.
constexpr Color kInTheRain{150, 162, 190};
/// In place of the light, when a battle is lost.
constexpr Color kGloom{150, 32, 26};
constexpr Color kGlory{255, 178, 74};

// The loot, in the pixels of pictures.
constexpr float kLootY = -205;
// From middle to middle: four pieces stand at -276, -92, 92 and 276, which leaves 64 between two
// pictures of 120.
constexpr float kLootStep = 184;
constexpr float kLootSize = 120;
constexpr float kLootBurst = 300;
constexpr float kAmountY = -92;
// The fourth piece starts at 0.5 + 3 * 0.12 = 0.86 seconds and has settled at 1.24, before all go
// home at 1.9. Both movements run on the same node, so with more pieces or a longer flight the
// last one must still settle before kUntilHome, or the two would pull at its place and size
// together.
constexpr size_t kMostLoot = 4;
constexpr float kBetweenLoot = 0.12f;
constexpr float kFlight = 0.28f;

// A chest shakes, opens, and what lay in it goes home.
constexpr float kChestHeight = 280;
// A quarter of the whole shaking, which takes 0.28 seconds and so begins at 0.22.
constexpr float kShake = 0.07f;
constexpr float kUntilOpen = 0.5f;
constexpr float kUntilHome = 1.9f;
constexpr float kWayHome = 0.45f;

/// A chest, and what flies out of it.
class LootLayer final : public PassingLayer {
public:
    static Ref<LootLayer> create(const Ref<Node>& chest, const Rewards& loot) { return make<LootLayer>(chest, loot); }
    bool init(const Ref<Node>& chest, const Rewards& loot);

private:
    Node* addLoot(const Reward& reward, float x, float wait);
    void sendHome(Node* loot) const;
};

// The layer lasts for the wait and the way home together, 2.35 seconds, so that the loot arrives
// before it passes. The row is centred: two pieces stand half a step to either side, three at -1,
// 0 and 1 steps. What comes after the fourth is not shown, and with no loot at all the chest just
// opens.
bool LootLayer::init(const Ref<Node>& chest, const Rewards& loot) {
    if (!PassingLayer::init({0.5f, 0.6f}, kUntilHome + kWayHome)) return false;
    // What is gained flies to the bars.
    followReading(this);
    getGroup()->add(chest);
    const size_t count = std::min(loot.size(), kMostLoot);
    for (size_t i = 0; i < count; ++i) {
        const float x = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        sendHome(addLoot(loot[i], BMLayout::toUnits(kLootStep * x), kUntilOpen + kBetweenLoot * static_cast<float>(i)));
    }
    return true;
}

// Burst, picture and number hang on one empty node, so that they fly, grow and fade together. It
// starts small and hidden, and is shown after its wait, or it would be seen before the chest is
// open. A reward without a picture still shows its number.
Node* LootLayer::addLoot(const Reward& reward, float x, float wait) {
    Node* flying = getGroup()->add(Node::create(), {.scale = 0.2f});
    flying->setPassesOpacity(true);
    flying->setVisible(false);
    flying->add(makeLightBurst(kLootBurst, wait + kFlight));
    if (const Ref<Sprite> picture = createRewardPicture(reward)) {
        const float side = std::max(picture->getWidth(), picture->getHeight());
        flying->add(picture, {.scale = BMLayout::toUnits(kLootSize) / side});
    }
    flying->add(NamePlate::create("+" + std::to_string(reward.amount), {.size = 40, .color = kOnBoard.good}),
                {.at = {0, BMLayout::toUnits(kAmountY)}});
    // In a high arc, out of the middle.
    const Point end{x, BMLayout::toUnits(kLootY)};
    // Two points that bend the way, then its end. The second lies straight above the end, so the
    // piece comes down upright onto its place.
    const Curve way{{x / 2, BMLayout::toUnits(150)}, {x, BMLayout::toUnits(60)}, end};
    flying->run(
        sequence(delay(wait), ::show(), together(curveTo(kFlight, way), scaleTo(kFlight, 1.15f)), scaleTo(0.1f, 1)));
    return flying;
}

// The bag's place is counted in the layer, but the loot is a child of the group, so the group's
// position is taken off. This runs beside the flight, with its own delay from the same start.
void LootLayer::sendHome(Node* loot) const {
    const Point home = Point{EffectsLayer::sm_fBackPackX, 0} - getGroup()->getPosition();
    loot->run(sequence(delay(kUntilHome), together(sineIn(moveTo(kWayHome, home)), sineIn(scaleTo(kWayHome, 0.15f)))));
}

// Needs two pictures, called like the chest with "_shut.png" and "_open.png" after it. If the
// first is not there, the burst of light still comes.
Ref<Node> createChest(const std::string& picture, float height = kChestHeight) {
    Ref<Node> moment = Node::create();
    moment->setPassesOpacity(true);
    moment->add(makeLightBurst(2.2f * height, kUntilOpen));
    if (Sprite* chest = moment->add(Sprite::create(picture + "_shut.png"))) {
        chest->setScale(BMLayout::toUnits(height) / chest->getHeight());
        // The name is copied into the step, since the caller's string may be gone when the chest
        // opens.
        const auto open = [picture](Node* opened) { static_cast<Sprite*>(opened)->setPicture(picture + "_open.png"); };
        // The turns are relative, and -6, 12 and -6 add up to nothing: the chest stands straight
        // again at 0.5 seconds, just when its picture changes.
        chest->run(sequence(delay(kUntilOpen - 4 * kShake), rotateBy(kShake, -6), rotateBy(2 * kShake, 12),
                            rotateBy(kShake, -6), call({chest, open})));
    }
    return moment;
}

// The layer that was shown last, without keeping it alive. The holder is made at the first call
// and not destroyed when the program ends, so nobody can meet it half gone at exit.
Weak<Node>& shownLoot() {
    static auto* shown = new Weak<Node>;
    return *shown;
}

/// In front of all screens.
Node* showInFront(const Ref<Node>& layer) {
    Node* popup = getPopupLayer();
    // Without a popup layer the new one is dropped, and what was remembered before stays as it is.
    if (popup == nullptr) return nullptr;
    shownLoot() = popup->add(layer);
    return shownLoot().get();
}

// The rays lie at -2 and the letters at 0, which leaves -1 to callers. The rays turn by 150
// degrees in 20 seconds, or by 80 the other way for a defeat; this is not repeated, so they stand
// still on a screen that stays longer.
Ref<Node> createWord(std::string_view word, Color light, bool isGlad) {
    const float width = BMLayout::size().width;
    Ref<Node> moment = Node::create();
    moment->setPassesOpacity(true);
    if (Sprite* rays = moment->add(Sprite::create("moment/rays.png"), {.z = -2})) {
        rays->setColor(light);
        rays->setOpacity(kRaysOpacity);
        rays->setScale(kRaysWidth * width / rays->getWidth());
        rays->run(rotateBy(kTurnSeconds, isGlad ? 150 : -80));
    }
    PanelTitle* letters = moment->add(PanelTitle::create(word, {.size = 120, .maxWidth = kWordWidth * width}));
    if (isGlad) return moment;
    letters->setMetal(kSteelLetters);
    // It sinks to one side, and comes to rest.
    letters->setRotation(-8);
    // From -8 past the level to 4, back to -2, and to 0, in 0.59 seconds altogether.
    letters->run(sequence(powerIn(rotateTo(0.35f, 4), 2), rotateTo(0.12f, -2), rotateTo(0.12f, 0)));
    return moment;
}

// What a battle came to, from its top down: fractions of the window, and pixels of pictures.
constexpr float kWordY = 0.922f;
constexpr float kSunY = 0.67f;
constexpr float kSunWidth = 1100;
/// What he stands on, and his men, hide his foot.
constexpr float kHeroY = 0.475f;
// He reaches from 0.475 up to 0.885, below the middle of the word at 0.922. Whoever changes one of
// the three has to look at the others.
constexpr float kHeroHeight = 0.41f;
constexpr float kBeatenY = 0.42f;
/// The banner that they fought under, when all is lost.
constexpr Point kStandard{0.305f, 0.47f};
constexpr float kStandardHeight = 0.3f;
constexpr Point kPlace{0.35f, 0.515f};
constexpr float kPlaceHeight = 0.2f;
constexpr Point kCaptive{-0.35f, 0.46f};
constexpr float kCaptiveHeight = 0.2f;
constexpr float kRanksY = 0.397f;
constexpr float kSoldierHeight = 0.15f;
/// On the foot of his frame, where his men leave room for it.
constexpr float kNameY = 0.484f;
constexpr float kNameWidth = 0.2f;
/// The men beside it, and the next ones, from the middle.
constexpr float kFirstMan = 0.15f;
// The four men of a side stand at 0.15, 0.254, 0.358 and 0.462 from the middle; the edge of the
// window is at 0.5.
constexpr float kBetweenMen = 0.104f;
constexpr float kTilesY = 0.255f;
/// The chest stands behind what was in it.
constexpr float kChestY = 0.365f;
constexpr float kLootChest = 215;
constexpr float kTilesWidth = 0.95f;
constexpr float kMostTile = 150;
constexpr size_t kMostTiles = 5;
/// Below the loot, or below what would help.
constexpr float kHelpY = 0.285f;
constexpr float kWaysY = 0.19f;
constexpr float kLinesY = 0.09f;
constexpr float kLineStep = 38;
constexpr float kFootY = 0.045f;
constexpr float kReportX = 0.86f;
constexpr uint8_t kNightfall = 250;

constexpr float kUntilTouch = 0.6f;
// Just after the chest has opened at 0.5. The fifth tile leaves at 1.03, lands at 1.31 and shows
// its full number at 1.75, within the 2.6 seconds that the layer has on the field.
constexpr float kUntilTiles = 0.55f;
/// So long it waits for a tap, if at all.
constexpr float kToRead = 8;
constexpr float kToSee = 2.6f;

/// Buttons are heard before the layer.
constexpr int kTouches = INT_MIN + 1;

// Has three depths: the land at 0, the group with the pictures and texts at 1, and the menus of
// the buttons at 2. Within the group the sun, the place, the banner and the confetti lie at -1,
// captive and hero at 0, the men at 1 and 2, his name at 3, chest and lines at 4, and the tiles at
// 5.
class OutcomeLayer final : public PassingLayer {
public:
    static Ref<OutcomeLayer> create(const Outcome& outcome) { return make<OutcomeLayer>(outcome); }
    bool init(const Outcome& outcome);
    bool touchBegan(const Touch& touch) override;

private:
    // The group has its origin in the middle of the window, so a share counted from the foot loses
    // a half: 0.922 becomes 0.422 of the height above the middle.
    Point getPlace(float y) const { return {0, (y - 0.5f) * getHeight()}; }
    void addField(const Outcome& outcome);
    /// Stands at a place from the middle of the window and its foot, as high as told: all are shares of it.
    Sprite* addPicture(const std::string& picture, Point place, float height, int order);
    void addHero(const Outcome& outcome);
    void addRanks(const Outcome& outcome);
    void addWord(const Outcome& outcome);
    void throwConfetti();
    void addLoot(const Rewards& loot);
    /// Out of the chest.
    void addTile(const Reward& reward, Point start, Point place, float side, float wait);
    /// What a lord does who wants to win the next time.
    void addHelp();
    void addLines(const Outcome& outcome);
    /// A button that leads away from here.
    void addWay(Text text, Point place, const Callback<>& open, ButtonSize size, ButtonRank rank);
    void addFoot(const Callback<>& report);
    void leave() override;

    // False for the first 0.6 seconds, while taps are taken but lead nowhere.
    bool m_bHears = false;
    // Stays null on the field, where the battle's own ground is to be seen.
    Node* m_pField = nullptr;
    // They belong to the group, and are noted here for their way home in leave().
    std::vector<Node*> m_vecTiles;
};

// On the field it is brief and does not darken what lies below: word, confetti, loot and lines,
// then the early return. Elsewhere night falls, and land, hero, men and foot are added, with help
// after a defeat.
bool OutcomeLayer::init(const Outcome& outcome) {
    const bool isField = outcome.isOnField;
    if (!PassingLayer::init({0.5f, 0.5f}, isField ? kToSee : kToRead, isField ? uint8_t{0} : kNightfall)) return false;
    // Nobody knows what lies below it: taps end here.
    takeTouches(kTouches);
    run(sequence(delay(kUntilTouch), call({this, [this] { m_bHears = true; }})));
    getGroup()->setZOrder(1);
    addWord(outcome);
    if (outcome.hasWon) throwConfetti();
    if (!outcome.loot.empty()) addLoot(outcome.loot);
    addLines(outcome);
    if (isField) return true;
    addField(outcome);
    addHero(outcome);
    addRanks(outcome);
    if (!outcome.hasWon) addHelp();
    addFoot(outcome.report);
    return true;
}

// Of the two scales that would fit the width or the height it takes the larger, so no edge stays
// bare: with 0.8 and 1.1 it is 1.1, and the sides reach beyond the window. The picture hangs on
// the layer and not in the group, so it fades by itself, here and in leave().
void OutcomeLayer::addField(const Outcome& outcome) {
    const std::string won = formatStr("victory/won_%d.png", static_cast<int>(outcome.land));
    m_pField = add(Sprite::create(outcome.hasWon ? won : "victory/lost.png"), {.at = at(0.5f, 0.5f)});
    m_pField->setScale(std::max(getWidth() / m_pField->getWidth(), getHeight() / m_pField->getHeight()));
    m_pField->setOpacity(0);
    m_pField->run(fadeIn(kFade));
}

// Scales by the height alone, and the width follows the picture. Null comes back if there is no
// such picture, so callers who go on with the result must ask first.
Sprite* OutcomeLayer::addPicture(const std::string& picture, Point place, float height, int order) {
    const Point at = getPlace(place.y) + Point{place.x * getWidth(), 0};
    Sprite* sprite = getGroup()->add(Sprite::create(picture), {.at = at, .z = order, .anchor = {0.5f, 0}});
    if (sprite != nullptr) sprite->setScale(height * getHeight() / sprite->getHeight());
    return sprite;
}

// Zero means nobody, for the hero as for the captive. Without a hero his name is left out too,
// because the return comes before it, while place, captive or banner are still shown.
void OutcomeLayer::addHero(const Outcome& outcome) {
    if (outcome.hasWon) {
        getGroup()->add(makeRays(kSunWidth, kTurnSeconds), {.at = getPlace(kSunY), .z = -1});
        if (!outcome.place.empty()) setOnFire(addPicture(outcome.place, kPlace, kPlaceHeight, -1), outcome.land);
        if (outcome.captive != 0)
            addPicture(HeroLook(outcome.captive).getFigure(HeroLook::Mood::Beaten), kCaptive, kCaptiveHeight, 0);
    } else {
        addPicture("victory/standard.png", kStandard, kStandardHeight, -1);
    }
    if (outcome.hero == 0) return;
    if (outcome.hasWon) {
        const Role* lord = getMyRole();
        // Without a role there is no flag, and createWinner then does without it.
        const Ref<Sprite> flag =
            lord != nullptr ? createFlags("ensign", Colours::Own, lord->getName(), lord->getRaceType()) : nullptr;
        getGroup()->add(createWinner(outcome.hero, flag, kHeroHeight * getHeight()), {.at = getPlace(kHeroY)});
    } else {
        // No bright land lies behind him.
        if (Sprite* hero =
                addPicture(HeroLook(outcome.hero).getFigure(HeroLook::Mood::Beaten), {0, kBeatenY}, kHeroHeight, 0))
            hero->setColor(kInTheRain);
    }
    if (!outcome.name.empty())
        getGroup()->add(NamePlate::create(outcome.name, {.size = 34, .maxWidth = kNameWidth * getWidth()}),
                        {.at = getPlace(kNameY), .z = 3});
}

// The men are counted from left to right: 0 to 3 come in from the edge, 4 to 7 go out again. Odd
// ones stand a little higher, smaller and behind the even ones. If there are fewer kinds than men,
// the kinds repeat in turn. The empty list has to return first, as the remainder by its size would
// divide by zero.
void OutcomeLayer::addRanks(const Outcome& outcome) {
    if (outcome.soldiers.empty()) return;
    constexpr int kMen = 8;
    constexpr int kLooks = 5;
    constexpr int kNeighbour = 1'000'000;
    for (int i = 0; i < kMen; ++i) {
        // A million is added for each further look of a soldier: the kinds 101 and 205 give 101,
        // 1000205, 2000101, 3000205, 4000101, and then 205.
        const int looks =
            outcome.soldiers[static_cast<size_t>(i) % outcome.soldiers.size()] + kNeighbour * (i % kLooks);
        const char* pose = outcome.hasWon ? "cheer" : "fallen";
        const bool isBehind = i % 2 == 1;
        const bool isLeft = i < kMen / 2;
        const auto fromMiddle = static_cast<float>(isLeft ? kMen / 2 - 1 - i : i - kMen / 2);
        const float x = (isLeft ? -1.0f : 1.0f) * (kFirstMan + kBetweenMen * fromMiddle);
        Sprite* man = addPicture(formatStr("battle/%s_%d.png", pose, looks), {x, kRanksY + (isBehind ? 0.022f : 0)},
                                 kSoldierHeight * (isBehind ? 0.92f : 1), isBehind ? 1 : 2);
        if (man == nullptr) continue;
        man->setAnchor({0.46f, 0.05f});
        // All look at him.
        man->setFlipX(x > 0);
        if (!outcome.hasWon) {
            man->setColor(kInTheRain);
            continue;
        }
        const Point up{0, BMLayout::toUnits(isBehind ? 12 : 18)};
        // The delay is repeated as well, so it sets a man's rhythm and not just his start: man 0
        // hops every 0.28 seconds, man 1 every 0.68. So the row does not hop as one.
        man->run(forever(sequence(delay(0.08f * static_cast<float>(i * 5 % 7)), sineOut(moveBy(0.14f, up)),
                                  sineIn(moveBy(0.14f, up * -1)))));
    }
}

// On the field the word is victory whatever hasWon says, so isOnField belongs to battles that were
// won.
void OutcomeLayer::addWord(const Outcome& outcome) {
    if (outcome.isOnField) {
        getGroup()->add(createVictoryWord(TranslateUI(Text::Victory)), {.at = getPlace(kWordY)});
        return;
    }
    const TextStyle style{.size = 120, .maxWidth = kWordWidth * getWidth()};
    const Text text = outcome.hasWon ? Text::Victory : Text::Defeat;
    PanelTitle* word = getGroup()->add(PanelTitle::create(TranslateUI(text), style), {.at = getPlace(kWordY), .z = 4});
    if (!outcome.hasWon) word->setMetal(kSteelLetters);
}

// As 37 and 48 have no common divisor, i * 37 % 48 gives every piece a column of its own: piece 1
// starts 37 / 48 - 0.5 = 0.27 of the width right of the middle. All start above the top edge, at
// 0.53 of the height from the middle, and end 0.13 below the middle.
void OutcomeLayer::throwConfetti() {
    constexpr ColorAlpha kColors[] = {{255, 208, 90, 255}, {226, 66, 58, 255}, {74, 140, 236, 255}, {98, 190, 84, 255}};
    constexpr int kPieces = 48;
    constexpr float kFall = 2.4f;
    // It is gone before it reaches what there is to read.
    constexpr float kFallWay = 0.66f;
    const Size size = Size{9, 16} * BMLayout::toUnits(1);
    for (int i = 0; i < kPieces; ++i) {
        // Scattered, but the same each time.
        const float x = static_cast<float>(i * 37 % kPieces) / kPieces - 0.5f;
        const float sway = static_cast<float>(i * 11 % 7 - 3) * 0.03f;
        Node* piece = getGroup()->add(ColorLayer::create(kColors[i % std::size(kColors)], size),
                                      {.at = Point{x * getWidth(), 0.53f * getHeight()}, .z = -1});
        piece->setRotation(40 * static_cast<float>(i));
        // Waiting and fading take 0.7 and 0.3 of the fall, so a piece has just vanished when it
        // removes itself. The last one starts at 2.35 seconds.
        piece->run(sequence(delay(0.05f * static_cast<float>(i)),
                            together(moveBy(kFall, {sway * getWidth(), -kFallWay * getHeight()}), rotateBy(kFall, 640),
                                     sequence(delay(0.7f * kFall), fadeOut(0.3f * kFall))),
                            removeSelf()));
    }
}

// Needs at least one reward, because the width is divided by their number; init asks for that.
// Rewards after the fifth get no tile.
void OutcomeLayer::addLoot(const Rewards& loot) {
    run(sequence(delay(kUntilOpen), call({this, [] { AudioMgr::sharedInstance().musicGetCoins(); }})));
    const size_t count = std::min(loot.size(), kMostTiles);
    // Five tiles have 0.19 of the window's width each, unless that is more than 195 pixels of
    // pictures. The tile itself is the step divided by 1.3, so the space between two is three
    // tenths of a tile.
    const float step =
        std::min(kTilesWidth * getWidth() / static_cast<float>(count), BMLayout::toUnits(1.3f * kMostTile));
    const Point chest = getPlace(kChestY);
    getGroup()->add(createChest("SecondUIIcon/box_gold", kLootChest), {.at = chest, .z = 4});
    for (size_t i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * step;
        addTile(loot[i], chest, getPlace(kTilesY) + Point{x, 0}, step / 1.3f,
                kUntilTiles + kBetweenLoot * static_cast<float>(i));
    }
}

void OutcomeLayer::addTile(const Reward& reward, Point start, Point place, float side, float wait) {
    Node* tile = getGroup()->add(Node::create(), {.at = start, .z = 5, .scale = 0.2f});
    tile->setPassesOpacity(true);
    tile->setVisible(false);
    // The other bursts get their size in pixels of pictures, but side is in units already, hence
    // the factor.
    tile->add(makeLightBurst(BMLayout::factor().value * 2.2f * side, wait + kFlight));
    if (Sprite* ground = tile->add(Sprite::create("SecondUIIcon/daojuxiaodi.png")))
        ground->setScale(0.94f * side / ground->getWidth());
    if (const Ref<Sprite> picture = createRewardPicture(reward))
        tile->add(picture, {.scale = 0.84f * side / std::max(picture->getWidth(), picture->getHeight())});
    if (Sprite* frame = tile->add(Sprite::create(getRewardFrame(reward)))) frame->setScale(side / frame->getWidth());
    NamePlate* amount = tile->add(NamePlate::create("+0", {.size = 36, .color = kOnBoard.good, .maxWidth = side}),
                                  {.at = {0, -0.42f * side}, .z = 1});
    const TextStyle style{.size = 24, .box = {1.15f * side, 0}};
    tile->add(Label::create(getRewardName(reward), style), {.at = {0, -0.6f * side}, .anchor = {0.5f, 1}});
    // It counts up once it is there.
    constexpr int kSteps = 12;
    std::vector<Ref<Action>> counting{delay(wait + kFlight)};
    for (int i = 1; i <= kSteps; ++i) {
        // Multiplied first and divided then, so that the twelfth step shows the exact amount: 100
        // counts 8, 16, 25 and on to 100, while 5 begins with 0, 0, 1. Twelve times the amount
        // must not overflow.
        const auto show = [amount, part = reward.amount * i / kSteps] { amount->setText("+" + std::to_string(part)); };
        counting.insert(counting.end(), {call({amount, show}), delay(0.04f)});
    }
    amount->run(sequence(counting));
    const Point up{0, 0.12f * getHeight()};
    // In shares of the height, it leaves the chest at 0.365, bends towards 0.448 and 0.375, and
    // ends at 0.255, coming down from straight above.
    const Curve way{start + (place - start) / 3 + up, {place.x, place.y + up.y}, place};
    tile->run(
        sequence(delay(wait), ::show(), together(curveTo(kFlight, way), scaleTo(kFlight, 1.15f)), scaleTo(0.1f, 1)));
    m_vecTiles.push_back(tile);
}

void OutcomeLayer::addHelp() {
    constexpr float kAside = 0.24f;
    const auto train = [] { openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)); };
    const auto raise = [] { openFromBelow("HeroMainLayer", iTAG_HEROES); };
    for (const auto& [x, picture, text, open] :
         {std::tuple{-kAside, "victory/train.png", Text::TrainMoreSoldiers, Callback<>(this, train)},
          {kAside, "victory/raise.png", Text::TrainYourHero, Callback<>(this, raise)}}) {
        getGroup()->add(Sprite::create(picture), {.at = getPlace(kHelpY) + Point{x * getWidth(), 0}, .z = 4});
        // The picture is placed in the group, from the middle, but the button on the layer, from
        // its left edge: 0.24 becomes 0.74.
        addWay(text, {0.5f + x, kWaysY}, open, ButtonSize::LLL, ButtonRank::Act);
    }
}

void OutcomeLayer::addLines(const Outcome& outcome) {
    const TextStyle style{.size = 27, .color = kOnBoard.caption, .maxWidth = 0.74f * getWidth()};
    // The last one stands lowest.
    float up = kLineStep * static_cast<float>(outcome.lines.size());
    // They grow upwards from a fixed lowest line: three lines stand 76, 38 and 0 above it.
    for (const std::string& line : outcome.lines) {
        up -= kLineStep;
        // At night it needs no plate.
        const Ref<Node> words =
            outcome.isOnField ? Ref<Node>(NamePlate::create(line, style)) : Ref<Node>(Label::create(line, style));
        getGroup()->add(words, {.at = getPlace(kLinesY) + Point{0, BMLayout::toUnits(up)}, .z = 4});
    }
}

void OutcomeLayer::addFoot(const Callback<>& report) {
    const Ref<Label> hint = Label::create(TranslateUI(Text::TapToGoOn), {.font = "Title", .size = 32});
    getGroup()->add(hint, {.at = getPlace(kFootY), .z = 4});
    hint->run(forever(sequence(scaleTo(0.6f, 1.06f), scaleTo(0.6f, 1))));
    if (!report) return;
    addWay(Text::ShowReport, {kReportX, kFootY}, report, ButtonSize::S, ButtonRank::Quiet);
}

// A tap takes the layer off at once, without leave(): nothing fades or flies home in front of the
// screen that opens. The callback is copied, since the reference does not outlast this call.
void OutcomeLayer::addWay(Text text, Point place, const Callback<>& open, ButtonSize size, ButtonRank rank) {
    const auto go = [this, open] {
        removeFromParent();
        open();
    };
    MenuItem* button = uiAddButton(this, TranslateUI(text), place.x, place.y, {this, go}, size, rank);
    button->getParent()->setZOrder(2);
    // The layer takes every touch, so a menu that was asked after it would get none. The cast
    // throws if the button's parent is not a menu.
    dynamic_cast<Menu&>(*button->getParent()).setTouchPriority(INT_MIN);
}

// True comes back even when the tap does nothing, or it would go on to what lies below.
bool OutcomeLayer::touchBegan(const Touch& touch) {
    // Some still tap to skip the battle.
    if (m_bHears) PassingLayer::touchBegan(touch);
    return true;
}

// The fading in is stopped first, since an early tap may find it unfinished and both would set the
// opacity. Tiles are children of the group, so the bag's place is counted from there. The base
// class then ends the layer.
void OutcomeLayer::leave() {
    if (m_pField != nullptr) {
        m_pField->stopAllActions();
        m_pField->run(fadeOut(kFade));
    }
    const Point home = Point{EffectsLayer::sm_fBackPackX, 0} - getGroup()->getPosition();
    for (Node* tile : m_vecTiles) tile->run(together(sineIn(moveTo(kFade, home)), sineIn(scaleTo(kFade, 0.2f))));
    PassingLayer::leave();
}

}  // namespace

// His foot is the origin. The flag stands behind him and the heap before him, sunk by a fifth of
// his height so that it hides his feet. The flag is held near its left edge, at a tenth of its
// width, and sways about that point; its top comes to 0.91 of his height.
Ref<Node> createWinner(int hero, const Ref<Sprite>& flag, float height) {
    // In heights of the hero.
    // It stays below the word above him.
    constexpr float kFlagHeight = 0.87f;
    constexpr Point kFlagFoot{0.25f, 0.04f};
    constexpr float kHeapWidth = 1.5f;
    constexpr float kHeapFoot = -0.2f;
    Ref<Node> winner = Node::create();
    winner->setPassesOpacity(true);
    if (flag != nullptr) {
        winner->add(flag,
                    {.at = kFlagFoot * height, .anchor = {0.1f, 0}, .scale = kFlagHeight * height / flag->getHeight()});
        // It is never quite still.
        flag->run(forever(sequence(sineInOut(rotateTo(1.1f, 3)), sineInOut(rotateTo(1.3f, -2)))));
    }
    if (Sprite* figure = winner->add(Sprite::create(HeroLook(hero).getFigure(HeroLook::Mood::Triumphant)),
                                     {.z = 1, .anchor = {0.5f, 0}}))
        figure->setScale(height / figure->getHeight());
    if (Sprite* heap = winner->add(Sprite::create("victory/trophies.png"),
                                   {.at = {0, kHeapFoot * height}, .z = 2, .anchor = {0.5f, 0}}))
        heap->setScale(kHeapWidth * height / heap->getWidth());
    return winner;
}

// Takes null, so that a picture that was not found can be passed on unasked. The flames become
// children of the place, and so move and scale with it; their places are shares of its picture.
void setOnFire(Node* place, FieldLook land) {
    if (place == nullptr || (land != FieldLook::Woods && land != FieldLook::VarnsCamp)) return;
    constexpr std::tuple<float, float, float> kFires[] = {
        {0.3f, 0.62f, 1.5f}, {0.7f, 0.68f, 1.8f}, {0.5f, 0.45f, 1.3f}};
    for (const auto& [x, y, size] : kFires) {
        // The second number differs with the size, 0.095, 0.098 and 0.093, so that the three fires
        // do not burn alike.
        const Ref<Sprite> flames = createAnimated("city_burning", 0.08f + 0.01f * size);
        if (flames != nullptr) place->add(flames, {.at = place->at(x, y), .z = 1, .scale = size});
    }
}

// Asks for the layer and not for what is in it: an outcome without loot counts as well, for as
// long as it is on stage.
bool isLootShown() {
    return shownLoot() != nullptr && shownLoot()->isRunning();
}

Ref<Node> createVictoryWord(std::string_view word) {
    return createWord(word, kGlory, true);
}

Ref<Node> createDefeatWord(std::string_view word) {
    return createWord(word, kGloom, false);
}

Node* showOutcome(const Outcome& outcome) {
    return showInFront(OutcomeLayer::create(outcome));
}

// The chest comes as a finished node with its own timing; it and the loot keep together because
// both count from kUntilOpen.
Node* showChest(const std::string& chest, const Rewards& contents) {
    return showInFront(LootLayer::create(createChest(chest), contents));
}
