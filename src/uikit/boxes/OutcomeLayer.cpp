/*
 * Shows how a battle ended. On the field there are only the word, confetti, loot and lines;
 * otherwise a picture fills the window, with the winners' scene or the beaten and two ways to get
 * stronger, the casualties and the buttons. Taps pass through touchBegan(): the first one during
 * the landing of the prizes finishes it, a later one leaves. Leaving may first lead to a
 * homecoming scene, after which leave() runs once more and the layer goes. Nearly all parts hang
 * in the group of PassingLayer, while the field, the buttons and the homecoming are children of
 * the layer itself.
 */
#include "uikit/boxes/OutcomeLayer.h"

#include <algorithm>
#include <climits>
#include <utility>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Openings.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/CasualtyRow.h"
#include "uikit/boxes/HomecomingScene.h"
#include "uikit/boxes/Prize.h"
#include "uikit/boxes/TriumphScene.h"
#include "uikit/boxes/VictoryParts.h"
#include "uikit/boxes/Windfall.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/Livery.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/EffectsLayer.h"

namespace {

// What a battle came to, from its top down: fractions of the window, and pixels of pictures.
constexpr float kWordY = 0.922f;
/// On the ribbon before whoever has won.
constexpr float kWonWordY = 0.46f;
constexpr float kRibbonY = 0.447f;
constexpr float kRibbonHeight = 150;
constexpr float kWordRoom = 0.86f;
constexpr float kFeatY = 0.972f;
/// How those look who have lost.
constexpr Color kInTheRain{150, 162, 190};
constexpr float kBeatenY = 0.4f;
constexpr float kBeatenHeight = 0.4f;
/// What he stands on then.
constexpr float kLostGroundY = 0.3f;
/// The banner that they fought under, when all is lost.
constexpr Point kStandard{0.305f, 0.47f};
constexpr float kStandardHeight = 0.3f;
/// Behind him.
constexpr float kBeatenRanksY = 0.43f;
constexpr float kSoldierHeight = 0.19f;
/// On what he stands on.
constexpr float kNameY = 0.38f;
constexpr float kNameWidth = 0.2f;
/// The men beside it, and the next ones, up to the window's edge.
constexpr float kFirstMan = 0.15f;
constexpr float kBetweenMen = 0.104f;
/// All that was won stands on one line.
constexpr float kLootFoot = 0.222f;
constexpr float kFirstPrize = 226;
constexpr float kPrize = 124;
constexpr float kBetweenPrizes = 30;
constexpr float kLootWidth = 0.96f;
constexpr size_t kMostPrizes = 5;
constexpr float kMenY = 0.105f;
constexpr float kMenWidth = 0.96f;
/// Below what would help.
constexpr float kHelpY = 0.285f;
constexpr float kWaysY = 0.19f;
constexpr float kLinesY = 0.093f;
/// Why all was lost, below the word.
constexpr float kReasonY = 0.843f;
constexpr float kLineStep = 38;
constexpr float kFootY = 0.042f;
constexpr float kReportX = 0.86f;
constexpr uint8_t kNightfall = 250;

constexpr float kUntilTouch = 0.6f;
constexpr float kUntilLoot = 0.35f;
/// After the first prize.
constexpr float kUntilOthers = 0.45f;
constexpr float kBetweenLandings = 0.12f;
// With five prizes the others set off at 0.8, 0.92, 1.04 and 1.16 seconds, so the last has time to
// arrive before a tap stops counting as a wish to hurry.
constexpr float kUntilAllIsThere = 2;
/// So long it waits for a tap, if at all.
constexpr float kToRead = 8;
constexpr float kToSee = 2.6f;

/// Above all buttons.
constexpr int kHomecomingZ = 3;
/// Buttons are heard before the layer.
constexpr int kTouches = INT_MIN + 1;

}  // namespace

// The order matters little for what lies above what, as the parts carry their own z; but the early
// return for the field must stay behind the word, the loot and the lines, which both kinds share.
bool OutcomeLayer::init(const Outcome& outcome) {
    const bool isField = outcome.isOnField;
    if (!PassingLayer::init({0.5f, 0.5f}, isField ? kToSee : kToRead, isField ? uint8_t{0} : kNightfall)) return false;
    // Nobody knows what lies below it: taps end here.
    takeTouches(kTouches);
    // Until then taps are swallowed without effect, so that one meant for the battle does not
    // close its result.
    run(sequence(delay(kUntilTouch), call({this, [this] { m_bHears = true; }})));
    getGroup()->setZOrder(1);
    // Kept as a copy, because leave() needs it long after this call; its areWelcomed then tells
    // whether the homecoming is still to come.
    if (outcome.areWelcomed) m_oWelcomed = outcome;
    addWord(outcome);
    if (outcome.hasWon) throwConfetti();
    if (!outcome.loot.empty()) addLoot(outcome.loot);
    addLines(outcome);
    if (isField) return true;
    addField(outcome);
    if (outcome.hasWon) {
        getGroup()->add(TriumphScene::create(outcome, getContentSize()), {.z = -1, .anchor = {0.5f, 0.5f}});
    } else {
        addBeaten(outcome);
        addHelp();
    }
    // The row is drawn with the first kind of soldier, so it is left out when no kinds are given.
    if (outcome.men.getAll() > 0 && !outcome.soldiers.empty())
        getGroup()->add(createCasualtyRow(outcome.men, outcome.soldiers.front(), kMenWidth * getWidth()),
                        {.at = getPlace(kMenY), .z = 4});
    addFoot(outcome.report);
    return true;
}

void OutcomeLayer::addField(const Outcome& outcome) {
    const std::string won = formatStr("victory/won_%d.png", static_cast<int>(outcome.land));
    m_pField = add(Sprite::create(outcome.hasWon ? won : "victory/lost.png"), {.at = at(0.5f, 0.5f)});
    if (m_pField == nullptr) return;
    // The larger of the two ratios covers the whole window and lets the rest stick out. For a
    // window of 1000 by 2000 and a picture of 1000 by 1000 they are 1 and 2, so it is drawn at 2.
    m_pField->setScale(std::max(getWidth() / m_pField->getWidth(), getHeight() / m_pField->getHeight()));
    m_pField->setOpacity(0);
    m_pField->run(fadeIn(kFade));
}

// The place is where the feet stand: x is a share of the window's width to the side of getPlace(),
// so 0 adds nothing, and y goes to getPlace(). The height is a share of the window's. The result
// is null if there is no picture, so callers check it before they change it.
Sprite* OutcomeLayer::addPicture(const std::string& picture, Point place, float height, int order) {
    const Point at = getPlace(place.y) + Point{place.x * getWidth(), 0};
    return getGroup()->add(Sprite::create(picture),
                           {.at = at, .z = order, .anchor = {0.5f, 0}, .height = height * getHeight()});
}

void OutcomeLayer::addBeaten(const Outcome& outcome) {
    addPicture("victory/standard.png", kStandard, kStandardHeight, -1);
    getGroup()->add(Sprite::create("victory/ground.png"),
                    {.at = getPlace(kLostGroundY), .z = 1, .anchor = {0.5f, 0}, .width = getWidth()});
    constexpr int kMen = 8;
    constexpr int kLooks = 5;
    constexpr int kNeighbour = 1'000'000;
    for (int i = 0; i < kMen && !outcome.soldiers.empty(); ++i) {
        // Goes round the kinds of soldiers and, apart from that, round five looks a million apart.
        // With the one kind 12, man 0 gets fallen_12, man 1 fallen_1000012, and man 5 fallen_12
        // again.
        const int looks =
            outcome.soldiers[static_cast<size_t>(i) % outcome.soldiers.size()] + kNeighbour * (i % kLooks);
        // Every second man stands a little higher and smaller, which makes two ranks of one row.
        const bool isBehind = i % 2 == 1;
        const float side = i < kMen / 2 ? -1 : 1;
        // The first four go to the left and the others to the right, from the middle outwards: man
        // 0 stands at -0.15, man 3 at -0.462, man 4 at 0.15.
        const float x = side * (kFirstMan + kBetweenMen * static_cast<float>(i % (kMen / 2)));
        Sprite* man = addPicture(formatStr("battle/fallen_%d.png", looks), {x, kBeatenRanksY + (isBehind ? 0.022f : 0)},
                                 kSoldierHeight * (isBehind ? 0.92f : 1), -1);
        if (man == nullptr) continue;
        man->setAnchor({0.46f, 0.05f});
        // The men on the right are mirrored.
        man->setFlipX(side > 0);
        man->setColor(kInTheRain);
    }
    // Without a hero there is no name plate either, even if a name is given.
    if (outcome.hero == 0) return;
    // No bright land lies behind him.
    Sprite* hero = addPicture(HeroLook(outcome.hero, getOwnLivery()).getLoser(), {0, kBeatenY}, kBeatenHeight, 2);
    if (hero != nullptr) hero->setColor(kInTheRain);
    if (!outcome.name.empty())
        getGroup()->add(NamePlate::create(outcome.name, {.size = 34, .maxWidth = kNameWidth * getWidth()}),
                        {.at = getPlace(kNameY), .z = 3});
}

// On the field only the word is shown, and a feat is left out. Elsewhere a victory stands on its
// ribbon, whose z of 2 keeps it below the word's 4, and a defeat stands near the top in steel
// letters.
void OutcomeLayer::addWord(const Outcome& outcome) {
    if (outcome.isOnField) {
        getGroup()->add(createVictoryWord(TranslateUI(Text::Victory)), {.at = getPlace(kWordY)});
        return;
    }
    const TextStyle style{.size = outcome.hasWon ? 100.0f : 120.0f, .maxWidth = kWordRoom * getWidth()};
    const Text text = outcome.hasWon ? Text::Victory : Text::Defeat;
    const float y = outcome.hasWon ? kWonWordY : kWordY;
    PanelTitle* word = getGroup()->add(PanelTitle::create(TranslateUI(text), style), {.at = getPlace(y), .z = 4});
    if (outcome.hasWon) getGroup()->add(createRibbon(kRibbonHeight), {.at = getPlace(kRibbonY), .z = 2});
    if (!outcome.hasWon) word->setMetal(kSteelLetters);
    if (outcome.feat.empty()) return;
    getGroup()->add(
        NamePlate::create(outcome.feat, {.size = 34, .color = kOnBoard.good, .maxWidth = kWordRoom * getWidth()}),
        {.at = getPlace(kFeatY), .z = 4});
}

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
        // Gives one of seven steps from -0.09 to 0.09 of the width, so neighbours drift apart.
        const float sway = static_cast<float>(i * 11 % 7 - 3) * 0.03f;
        Node* piece = getGroup()->add(ColorLayer::create(kColors[i % std::size(kColors)], size),
                                      {.at = Point{x * getWidth(), 0.53f * getHeight()}, .z = -1});
        piece->setRotation(40 * static_cast<float>(i));
        // Pieces set off 0.05 seconds apart, the last one after 2.35. Each falls for 2.4 seconds,
        // fades during the last 0.72 of them, and then removes itself.
        piece->run(sequence(delay(0.05f * static_cast<float>(i)),
                            together(moveBy(kFall, {sway * getWidth(), -kFallWay * getHeight()}), rotateBy(kFall, 640),
                                     sequence(delay(0.7f * kFall), fadeOut(0.3f * kFall))),
                            removeSelf()));
    }
}

// Must not be called with empty loot: count - 1 would wrap around, and there would be no first
// prize to start from. init() checks this. Of longer loot only the first five are shown as prizes.
void OutcomeLayer::addLoot(const Rewards& loot) {
    const size_t count = std::min(loot.size(), kMostPrizes);
    const float whole = kFirstPrize + static_cast<float>(count - 1) * (kPrize + kBetweenPrizes);
    // Five prizes need 226 + 4 * 154 = 842 pixels. If that is more than 0.96 of the window, all of
    // them and their gaps shrink by the same factor.
    const float unit = std::min(BMLayout::toUnits(1), kLootWidth * getWidth() / whole);
    const float first = kFirstPrize * unit;
    const float other = kPrize * unit;
    const float gap = kBetweenPrizes * unit;
    const Point foot = getPlace(kLootFoot);
    m_bIsLanding = true;
    run(sequence(delay(kUntilAllIsThere), call({this, [this] { m_bIsLanding = false; }})));
    // What can be heaped up lies below all others.
    const auto heaped = std::ranges::find_if(loot, Windfall::canBe);
    // The search goes through the whole loot, so a heap can also come from a reward beyond the
    // first five.
    if (heaped != loot.end())
        m_pWindfall = getGroup()->add(Windfall::create(*heaped, {0.98f * getWidth(), 0.3f * getHeight()}, kUntilOthers),
                                      {.at = foot, .z = 1});
    // The first one stands in the middle, with as many on its left as fit there evenly.
    const size_t before = (count - 1) / 2;
    // The left edge of the row, which is centred on the foot; each addNext() moves it on by a
    // prize and a gap.
    float x = -whole * unit / 2;
    const auto addNext = [&](size_t i) {
        const float side = i == 0 ? first : other;
        const auto rank = i == 0 ? Prize::Rank::First : Prize::Rank::Other;
        m_vecPrizes.push_back(getGroup()->add(Prize::create(loot[i], side, rank),
                                              {.at = foot + Point{x + side / 2, side / 2}, .z = i == 0 ? 4 : 5}));
        x += side + gap;
    };
    // Five prizes stand in the order 1, 2, 0, 3, 4 and four in the order 1, 0, 2, 3. As they are
    // stored from left to right, the first reward ends up at index before, which the code below
    // relies on.
    for (size_t i = 1; i <= before; ++i) addNext(i);
    addNext(0);
    for (size_t i = before + 1; i < count; ++i) addNext(i);
    float wait = kUntilLoot + kUntilOthers;
    const Point start = m_vecPrizes[before]->getPosition();
    // The others start from the place of the first one, each 0.12 seconds after the one before,
    // from left to right. None starts until 0.45 seconds after the first is due to land.
    for (Prize* prize : m_vecPrizes) {
        if (prize == m_vecPrizes[before]) continue;
        prize->flyFrom(start, wait);
        wait += kBetweenLandings;
    }
    m_vecPrizes[before]->land(kUntilLoot, {this, [this] { shake(); }});
}

void OutcomeLayer::shake() {
    AudioMgr::sharedInstance().musicGetCoins();
    const Point down{0, -BMLayout::toUnits(9)};
    // The three moves add up to nothing (-1 + 1.6 - 0.6), so the group ends exactly where it was.
    getGroup()->run(sequence(moveBy(0.04f, down), moveBy(0.06f, down * -1.6f), moveBy(0.05f, down * 0.6f)));
}

// True only if there was still something to hurry, and then the tap is used up. The flag is
// cleared at once, so the next tap leaves; the timer from addLoot() clears it too when nobody
// taps.
bool OutcomeLayer::hurry() {
    if (!std::exchange(m_bIsLanding, false)) return false;
    for (Prize* prize : m_vecPrizes) prize->finish();
    if (m_pWindfall != nullptr) m_pWindfall->finish();
    return true;
}

void OutcomeLayer::addHelp() {
    constexpr float kAside = 0.24f;
    const auto train = [] { openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)); };
    const auto raise = [] { openFromBelow("HeroMainLayer", iTAG_HEROES); };
    // The pictures count from the middle and the buttons from the left edge, hence 0.5f + x: -0.24
    // puts both at 0.26 of the width.
    for (const auto& [x, picture, text, open] :
         {std::tuple{-kAside, "victory/train.png", Text::TrainMoreSoldiers, Callback<>(this, train)},
          {kAside, "victory/raise.png", Text::TrainYourHero, Callback<>(this, raise)}}) {
        getGroup()->add(Sprite::create(picture), {.at = getPlace(kHelpY) + Point{x * getWidth(), 0}, .z = 4});
        addWay(text, {0.5f + x, kWaysY}, open, ButtonSize::LLL, ButtonRank::Act);
    }
}

void OutcomeLayer::addLines(const Outcome& outcome) {
    const TextStyle style{.size = 29, .color = kOnBoard.value, .maxWidth = 0.84f * getWidth()};
    // The last one stands lowest.
    float up = kLineStep * static_cast<float>(outcome.lines.size());
    for (const std::string& line : outcome.lines) {
        up -= kLineStep;
        // At night it needs no plate.
        const Ref<Node> words =
            outcome.isOnField ? Ref<Node>(NamePlate::create(line, style)) : Ref<Node>(Label::create(line, style));
        getGroup()->add(
            words, {.at = getPlace(outcome.isOnField ? kLinesY : kReasonY) + Point{0, BMLayout::toUnits(up)}, .z = 4});
    }
}

void OutcomeLayer::addFoot(const Callback<>& report) {
    // A tap elsewhere does the same.
    addButton(Text::GoOn, {0.5f, kFootY}, {this, [this] { leave(); }}, ButtonSize::L, ButtonRank::Main);
    if (!report) return;
    addWay(Text::ShowReport, {kReportX, kFootY}, report, ButtonSize::S, ButtonRank::Quiet);
}

// The layer is removed directly and not through leave(), so a homecoming that is still due is
// skipped when the player goes elsewhere.
void OutcomeLayer::addWay(Text text, Point place, const Callback<>& open, ButtonSize size, ButtonRank rank) {
    const auto go = [this, open] {
        removeFromParent();
        open();
    };
    addButton(text, place, {this, go}, size, rank);
}

void OutcomeLayer::addButton(Text text, Point place, const MenuItem::Call& act, ButtonSize size, ButtonRank rank) {
    MenuItem* button = uiAddButton(this, TranslateUI(text), place.x, place.y, act, size, rank);
    // Puts the menu above the group, which lies at 1, and below the homecoming at 3.
    button->getParent()->setZOrder(2);
    // One less than kTouches, or the layer would keep each touch before a button could get it. The
    // cast to a reference throws if the button's parent is no Menu.
    dynamic_cast<Menu&>(*button->getParent()).setTouchPriority(INT_MIN);
}

// Keeps every touch, even one that does nothing yet.
bool OutcomeLayer::touchBegan(const Touch& touch) {
    // Some still tap to skip the battle.
    if (m_bHears && !hurry()) PassingLayer::touchBegan(touch);
    return true;
}

// Runs twice when there is a homecoming. The first call clears the flag, drops the timers still
// pending on this layer, so that none ends the scene early, and shows the homecoming. The second,
// by the timer set here or by a tap, finds the flag cleared and really leaves. If the scene can't
// be made, the layer leaves at once.
void OutcomeLayer::leave() {
    if (!std::exchange(m_oWelcomed.areWelcomed, false)) return PassingLayer::leave();
    unscheduleAll();
    m_pHomecoming = add(HomecomingScene::create(m_oWelcomed, getContentSize()), {.z = kHomecomingZ});
    if (m_pHomecoming == nullptr) return PassingLayer::leave();
    m_pHomecoming->setOpacity(0);
    const auto hideOthers = [this] {
        // Only after the fade, as the old picture must still be seen through the scene while it
        // appears.
        for (const Ref<Node>& child : getChildren()) child->setVisible(child == m_pHomecoming);
    };
    m_pHomecoming->run(sequence(fadeIn(kFade), call({this, hideOthers})));
    scheduleOnce({this, &OutcomeLayer::leave}, HomecomingScene::kSeconds);
}

// With a homecoming only that scene fades, as it covers the rest. Otherwise the field fades and
// the prizes fly off, shrinking to a fifth.
void OutcomeLayer::fade() {
    if (m_pHomecoming != nullptr) {
        m_pHomecoming->run(fadeOut(kFade));
        return;
    }
    if (m_pField != nullptr) {
        // It may still be fading in when somebody leaves early.
        m_pField->stopAllActions();
        m_pField->run(fadeOut(kFade));
    }
    // The prizes move in the coordinates of their group, so its position is taken off the goal in
    // the window.
    const Point home = Point{EffectsLayer::sm_fBackPackX, 0} - getGroup()->getPosition();
    for (Prize* prize : m_vecPrizes) prize->run(together(sineIn(moveTo(kFade, home)), sineIn(scaleTo(kFade, 0.2f))));
}
