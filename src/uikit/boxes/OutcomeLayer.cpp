#include "uikit/boxes/OutcomeLayer.h"

#include <algorithm>
#include <climits>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Openings.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/ChestLayer.h"
#include "uikit/boxes/VictoryParts.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/BattleSides.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/widgets/EffectsLayer.h"

namespace {

// What a battle came to, from its top down: fractions of the window, and pixels of pictures.
constexpr float kWordY = 0.922f;
/// On the ribbon before whoever has won.
constexpr float kWonWordY = 0.449f;
constexpr float kRibbonY = 0.432f;
constexpr float kWordRoom = 0.86f;
constexpr float kFeatY = 0.972f;
constexpr float kSunY = 0.74f;
constexpr float kSunWidth = 1100;
constexpr float kSunTurns = 20;
/// How those look who have lost.
constexpr Color kInTheRain{150, 162, 190};
/// The ribbon hides his foot.
constexpr float kHeroY = 0.482f;
constexpr float kHeroHeight = 0.495f;
constexpr float kBeatenY = 0.4f;
constexpr float kBeatenHeight = 0.4f;
/// What he stands on then.
constexpr float kLostGroundY = 0.3f;
/// The banner that they fought under, when all is lost.
constexpr Point kStandard{0.305f, 0.47f};
constexpr float kStandardHeight = 0.3f;
/// Behind him.
constexpr float kRanksY = 0.5f;
constexpr float kBeatenRanksY = 0.43f;
constexpr float kSoldierHeight = 0.19f;
constexpr float kNameY = 0.525f;
/// On what he stands on.
constexpr float kBeatenNameY = 0.38f;
constexpr float kNameWidth = 0.2f;
/// The men beside it, and the next ones, up to the window's edge.
constexpr float kFirstMan = 0.15f;
constexpr float kBetweenMen = 0.104f;
constexpr float kLastMan = 0.475f;
constexpr float kTilesY = 0.284f;
/// The chest stands where what was in it shines afterwards.
constexpr float kChestY = 0.296f;
constexpr float kChestLeaves = 0.25f;
/// Behind each thing, in its widths.
constexpr float kShineWidth = 2.1f;
constexpr float kLootChest = 215;
constexpr float kTilesWidth = 0.95f;
constexpr float kMostTile = 150;
constexpr size_t kMostTiles = 5;
/// Below the loot, or below what would help.
constexpr float kHelpY = 0.285f;
constexpr float kWaysY = 0.19f;
constexpr float kLinesY = 0.093f;
constexpr float kLineStep = 38;
constexpr float kFootY = 0.042f;
constexpr float kReportX = 0.86f;
constexpr uint8_t kNightfall = 250;

constexpr float kUntilTouch = 0.6f;
constexpr float kUntilTiles = 0.55f;
/// So long it waits for a tap, if at all.
constexpr float kToRead = 8;
constexpr float kToSee = 2.6f;

/// Buttons are heard before the layer.
constexpr int kTouches = INT_MIN + 1;

/// Who stands where after a battle, from the middle.
struct Composition {
    float hero;
    float heroHeight;
    HeroLook::Mood mood;
    Point place;
    float placeHeight;
};
constexpr Point kCaptive{-0.31f, 0.43f};
constexpr float kCaptiveHeight = 0.39f;

/// What was won, and what it has cost, is seen at once.
const Composition& compose(const Outcome& outcome) {
    using enum HeroLook::Mood;
    static constexpr Composition kLost{0, kBeatenHeight, Calm, {}, 0};
    static constexpr Composition kBeforeTheCamp{-0.14f, kHeroHeight, Triumphant, {0.14f, 0.52f}, 0.44f};
    static constexpr Composition kWithCaptive{0.08f, 0.45f, Triumphant, {-0.33f, 0.58f}, 0.3f};
    static constexpr Composition kThoughtful{0.16f, kHeroHeight, Stern, {-0.28f, 0.54f}, 0.34f};
    static constexpr Composition kGlad{-0.16f, kHeroHeight, Triumphant, {0.3f, 0.54f}, 0.32f};
    static constexpr Composition kAlone{0, kHeroHeight, Triumphant, {}, 0};
    if (!outcome.hasWon) return kLost;
    if (outcome.captive != 0) return kWithCaptive;
    if (outcome.place.empty()) return kAlone;
    if (outcome.land == FieldLook::VarnsCamp) return kBeforeTheCamp;
    return outcome.wasDear ? kThoughtful : kGlad;
}

}  // namespace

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

void OutcomeLayer::addField(const Outcome& outcome) {
    const std::string won = formatStr("victory/won_%d.png", static_cast<int>(outcome.land));
    m_pField = add(Sprite::create(outcome.hasWon ? won : "victory/lost.png"), {.at = at(0.5f, 0.5f)});
    if (m_pField == nullptr) return;
    m_pField->setScale(std::max(getWidth() / m_pField->getWidth(), getHeight() / m_pField->getHeight()));
    m_pField->setOpacity(0);
    m_pField->run(fadeIn(kFade));
}

Sprite* OutcomeLayer::addPicture(const std::string& picture, Point place, float height, int order) {
    const Point at = getPlace(place.y) + Point{place.x * getWidth(), 0};
    return getGroup()->add(Sprite::create(picture),
                           {.at = at, .z = order, .anchor = {0.5f, 0}, .height = height * getHeight()});
}

void OutcomeLayer::addHero(const Outcome& outcome) {
    const Composition& scene = compose(outcome);
    const Point aside{scene.hero * getWidth(), 0};
    // His flag flies towards the middle, unless his weapon would hide whom he has caught.
    const bool isTurned = scene.hero > 0 && outcome.captive == 0;
    if (outcome.hasWon) {
        getGroup()->add(makeRays(kSunWidth, kSunTurns), {.at = getPlace(kSunY) + aside, .z = -1});
        if (!outcome.place.empty()) {
            Sprite* place = addPicture(outcome.place, scene.place, scene.placeHeight, -1);
            // What rises beside it isn't cut by the flag.
            if (place != nullptr) place->setFlipX(isTurned);
            setOnFire(place, outcome.land);
        }
        if (outcome.captive != 0)
            addPicture(HeroLook(outcome.captive, getLivery("", kWolves, Colours::Foe)).getCaptive(), kCaptive,
                       kCaptiveHeight, 0);
    } else {
        addPicture("victory/standard.png", kStandard, kStandardHeight, -1);
    }
    if (outcome.hero == 0) return;
    if (outcome.hasWon) {
        const Role* lord = getMyRole();
        const Ref<Sprite> flag =
            lord != nullptr ? createFlags("ensign", Colours::Own, lord->getName(), lord->getRaceType()) : nullptr;
        Node* winner = getGroup()->add(createWinner(outcome.hero, flag, scene.heroHeight * getHeight(), scene.mood),
                                       {.at = getPlace(kHeroY) + aside});
        winner->setScale(isTurned ? -1 : 1, 1);
    } else {
        // No bright land lies behind him.
        Sprite* hero =
            addPicture(HeroLook(outcome.hero, getOwnLivery()).getLoser(), {scene.hero, kBeatenY}, scene.heroHeight, 2);
        if (hero != nullptr) hero->setColor(kInTheRain);
        getGroup()->add(Sprite::create("victory/ground.png"),
                        {.at = getPlace(kLostGroundY), .z = 1, .anchor = {0.5f, 0}, .width = getWidth()});
    }
    if (!outcome.name.empty())
        getGroup()->add(NamePlate::create(outcome.name, {.size = 34, .maxWidth = kNameWidth * getWidth()}),
                        {.at = getPlace(outcome.hasWon ? kNameY : kBeatenNameY) + aside, .z = 3});
}

void OutcomeLayer::addRanks(const Outcome& outcome) {
    if (outcome.soldiers.empty()) return;
    constexpr int kMen = 8;
    // They leave room for him.
    const float middle = compose(outcome).hero;
    const int left = 1 + static_cast<int>((kLastMan + middle - kFirstMan) / kBetweenMen);
    constexpr int kLooks = 5;
    constexpr int kNeighbour = 1'000'000;
    for (int i = 0; i < kMen; ++i) {
        const int looks =
            outcome.soldiers[static_cast<size_t>(i) % outcome.soldiers.size()] + kNeighbour * (i % kLooks);
        const char* pose = outcome.hasWon ? "cheer" : "fallen";
        const bool isBehind = i % 2 == 1;
        const bool isLeft = i < left;
        const auto fromHim = static_cast<float>(isLeft ? left - 1 - i : i - left);
        const float x = middle + (isLeft ? -1.0f : 1.0f) * (kFirstMan + kBetweenMen * fromHim);
        Sprite* man = addPicture(formatStr("battle/%s_%d.png", pose, looks),
                                 {x, (outcome.hasWon ? kRanksY : kBeatenRanksY) + (isBehind ? 0.022f : 0)},
                                 kSoldierHeight * (isBehind ? 0.92f : 1), -1);
        if (man == nullptr) continue;
        man->setAnchor({0.46f, 0.05f});
        // All look at him.
        man->setFlipX(!isLeft);
        if (!outcome.hasWon) {
            man->setColor(kInTheRain);
            continue;
        }
        const Point up{0, BMLayout::toUnits(isBehind ? 12 : 18)};
        man->run(forever(sequence(delay(0.08f * static_cast<float>(i * 5 % 7)), sineOut(moveBy(0.14f, up)),
                                  sineIn(moveBy(0.14f, up * -1)))));
    }
}

void OutcomeLayer::addWord(const Outcome& outcome) {
    if (outcome.isOnField) {
        getGroup()->add(createVictoryWord(TranslateUI(Text::Victory)), {.at = getPlace(kWordY)});
        return;
    }
    const TextStyle style{.size = 120, .maxWidth = kWordRoom * getWidth()};
    const Text text = outcome.hasWon ? Text::Victory : Text::Defeat;
    const float y = outcome.hasWon ? kWonWordY : kWordY;
    PanelTitle* word = getGroup()->add(PanelTitle::create(TranslateUI(text), style), {.at = getPlace(y), .z = 4});
    if (outcome.hasWon) getGroup()->add(createRibbon(), {.at = getPlace(kRibbonY), .z = 2});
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
        const float sway = static_cast<float>(i * 11 % 7 - 3) * 0.03f;
        Node* piece = getGroup()->add(ColorLayer::create(kColors[i % std::size(kColors)], size),
                                      {.at = Point{x * getWidth(), 0.53f * getHeight()}, .z = -1});
        piece->setRotation(40 * static_cast<float>(i));
        piece->run(sequence(delay(0.05f * static_cast<float>(i)),
                            together(moveBy(kFall, {sway * getWidth(), -kFallWay * getHeight()}), rotateBy(kFall, 640),
                                     sequence(delay(0.7f * kFall), fadeOut(0.3f * kFall))),
                            removeSelf()));
    }
}

void OutcomeLayer::addLoot(const Rewards& loot) {
    run(sequence(delay(ChestLayer::kUntilOpen), call({this, [] { AudioMgr::sharedInstance().musicGetCoins(); }})));
    const size_t count = std::min(loot.size(), kMostTiles);
    const float step =
        std::min(kTilesWidth * getWidth() / static_cast<float>(count), BMLayout::toUnits(1.3f * kMostTile));
    const Point chest = getPlace(kChestY);
    Node* box = getGroup()->add(ChestLayer::createChest("SecondUIIcon/box_gold", kLootChest), {.at = chest, .z = 4});
    const float untilEmpty = kUntilTiles + ChestLayer::kBetween * static_cast<float>(count) + ChestLayer::kFlight;
    box->run(sequence(delay(untilEmpty), fadeOut(kChestLeaves), removeSelf()));
    for (size_t i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * step;
        addTile(loot[i], chest, getPlace(kTilesY) + Point{x, 0}, step / 1.3f,
                kUntilTiles + ChestLayer::kBetween * static_cast<float>(i));
    }
}

void OutcomeLayer::addTile(const Reward& reward, Point start, Point place, float side, float wait) {
    Node* tile = getGroup()->add(Node::create(), {.at = start, .z = 5, .scale = 0.2f});
    tile->setPassesOpacity(true);
    tile->setVisible(false);
    tile->add(makeLightBurst(BMLayout::factor().value * 2.2f * side, wait + ChestLayer::kFlight));
    tile->add(Sprite::create("moment/rays.png"), {.z = -1, .width = kShineWidth * side});
    tile->add(Sprite::create("SecondUIIcon/daojuxiaodi.png"), {.width = 0.94f * side});
    if (const Ref<Sprite> picture = createRewardPicture(reward))
        tile->add(picture, {.width = 0.84f * side, .height = 0.84f * side});
    tile->add(Sprite::create(getRewardFrame(reward)), {.width = side});
    NamePlate* amount = tile->add(NamePlate::create("+0", {.size = 36, .color = kOnBoard.good, .maxWidth = side}),
                                  {.at = {0, -0.42f * side}, .z = 1});
    const TextStyle style{.size = 24, .box = {1.15f * side, 0}};
    tile->add(Label::create(getRewardName(reward), style), {.at = {0, -0.6f * side}, .anchor = {0.5f, 1}});
    // It counts up once it is there.
    constexpr int kSteps = 12;
    std::vector<Ref<Action>> counting{delay(wait + ChestLayer::kFlight)};
    for (int i = 1; i <= kSteps; ++i) {
        const auto show = [amount, part = reward.amount * i / kSteps] { amount->setText("+" + std::to_string(part)); };
        counting.insert(counting.end(), {call({amount, show}), delay(0.04f)});
    }
    amount->run(sequence(counting));
    const Point up{0, 0.12f * getHeight()};
    const Curve way{start + (place - start) / 3 + up, {place.x, place.y + up.y}, place};
    tile->run(sequence(delay(wait), ::show(),
                       together(curveTo(ChestLayer::kFlight, way), scaleTo(ChestLayer::kFlight, 1.15f)),
                       scaleTo(0.1f, 1)));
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
        getGroup()->add(words, {.at = getPlace(kLinesY) + Point{0, BMLayout::toUnits(up)}, .z = 4});
    }
}

void OutcomeLayer::addFoot(const Callback<>& report) {
    // A tap elsewhere does the same.
    addButton(Text::GoOn, {0.5f, kFootY}, {this, [this] { leave(); }}, ButtonSize::L, ButtonRank::Main);
    if (!report) return;
    addWay(Text::ShowReport, {kReportX, kFootY}, report, ButtonSize::S, ButtonRank::Quiet);
}

void OutcomeLayer::addWay(Text text, Point place, const Callback<>& open, ButtonSize size, ButtonRank rank) {
    const auto go = [this, open] {
        removeFromParent();
        open();
    };
    addButton(text, place, {this, go}, size, rank);
}

void OutcomeLayer::addButton(Text text, Point place, const MenuItem::Call& act, ButtonSize size, ButtonRank rank) {
    MenuItem* button = uiAddButton(this, TranslateUI(text), place.x, place.y, act, size, rank);
    button->getParent()->setZOrder(2);
    dynamic_cast<Menu&>(*button->getParent()).setTouchPriority(INT_MIN);
}

bool OutcomeLayer::touchBegan(const Touch& touch) {
    // Some still tap to skip the battle.
    if (m_bHears) PassingLayer::touchBegan(touch);
    return true;
}

void OutcomeLayer::fade() {
    if (m_pField != nullptr) {
        m_pField->stopAllActions();
        m_pField->run(fadeOut(kFade));
    }
    const Point home = Point{EffectsLayer::sm_fBackPackX, 0} - getGroup()->getPosition();
    for (Node* tile : m_vecTiles) tile->run(together(sineIn(moveTo(kFade, home)), sineIn(scaleTo(kFade, 0.2f))));
}
