/*
 * Builds the window that tells how a battle ended and leads the player out of it. init() lays the
 * parts out from one Outcome, with far fewer of them when it is shown on the field. addGains() may
 * leave the spoils in m_pSpoils, which then hold back the buttons and are offered each tap before
 * it can close anything. The Go On button ends in leave(), which either closes the layer or first
 * plays the homecoming. Buttons made by addWay() skip the homecoming and open another screen.
 * m_oSeen is called at most once, by whichever of these ways out comes first.
 */
#include "uikit/outcomes/OutcomeLayer.h"

#include <algorithm>
#include <climits>
#include <utility>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/render/Pictures.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionManager.h"
#include "model/troops/Troop.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/MoreMen.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/outcomes/CasualtyRow.h"
#include "uikit/outcomes/Conquest.h"
#include "uikit/outcomes/DefeatScene.h"
#include "uikit/outcomes/HomecomingScene.h"
#include "uikit/outcomes/MeritBar.h"
#include "uikit/outcomes/Spoils.h"
#include "uikit/outcomes/TriumphScene.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/outcomes/WonderScene.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/people/LordParts.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

// What a battle came to, from its top down: fractions of the window, and pixels of pictures.
constexpr float kWordY = 0.922f;
/// On the ribbon before whoever has won.
constexpr float kWonWordY = 0.545f;
// Heights are counted from the window's foot, and getPlace() turns them into offsets from its
// middle: 0.54 lies 0.04 of the height above it.
constexpr float kRibbonY = 0.54f;
// In pixels of the picture. The names' height and the room for the loot are worked out from it
// too, so a change here moves both.
constexpr float kRibbonHeight = 150;
/// Of their usual size, for letters that reach far above and below their line.
constexpr float kTallLetters = 0.72f;
/// On the ribbon's upper edge.
constexpr float kNameWidth = 0.4f;
constexpr float kMedalsWidth = 0.12f;
/// Of those who cheer behind it.
constexpr float kTriumphUp = 0.093f;
constexpr float kWordRoom = 0.86f;
// The merit bar and the plate of the feat both use this height.
constexpr float kFeatY = 0.972f;
/// All that was won stands on one line.
constexpr float kLootFoot = 0.205f;
constexpr float kLootWidth = 0.98f;
/// What else a conquest has brought stands higher.
constexpr float kAboveGain = 0.075f;
constexpr float kTrophysWords = 0.25f;
constexpr float kTrophysLetters = 27;
constexpr float kMenY = 0.106f;
constexpr float kMenWidth = 0.94f;
constexpr float kMeritWidth = 0.8f;
/// Below the ribbon.
constexpr float kSavedY = 0.466f;
/// In pixels: their plate has room above what was won.
constexpr float kSavedRoom = 54;
/// Of what the healers were paid, below it.
constexpr float kPriceRoom = 40;
constexpr float kSavedWidth = 0.7f;
/// Below what would help.
constexpr float kHelpY = 0.257f;
constexpr float kHelpX = 0.26f;
constexpr float kWayX = 0.645f;
/// Above those who are injured.
constexpr float kLostHintY = 0.158f;
// The lowest line on the field stands here, and the others are stacked above it.
constexpr float kLinesY = 0.104f;
/// Why all was lost, below the word.
constexpr float kReasonY = 0.834f;
constexpr float kLineStep = 38;
constexpr float kFootY = 0.042f;
constexpr float kReportX = 0.86f;
// Nearly opaque, out of 255. On the field init() passes 0 instead, so that the field stays in
// sight.
constexpr uint8_t kNightfall = 250;

// Both in seconds: how long taps are ignored after something new appears, and how long the buttons
// wait when there are spoils to look at.
constexpr float kUntilTouch = 0.6f;
constexpr float kUntilLoot = 1.4f;

/// Above all buttons.
constexpr int kHomecomingZ = 3;
/// Buttons are heard before the layer.
constexpr int kTouches = INT_MIN + 1;

/// On both sides of a single prize there is room for them.
bool hasTrophies(const Outcome& outcome) {
    // addWord() asks this as well: where trophies hang, the feat is written on the right one's
    // cloth, and a plate at the top would say it twice.
    return !outcome.lord.empty() && outcome.loot.size() == 1 && !outcome.conquest;
}

// A wonder has its own picture whether it was won or lost, so the picture of defeat is left to
// battles without one. readAhead() uses the same name, or it would load a picture that is never
// shown.
std::string getField(const Outcome& outcome) {
    if (!outcome.hasWon && !outcome.wonder) return "victory/lost.png";
    return formatStr("victory/won_%d.png",
                     static_cast<int>(outcome.wonder ? getWonderLook(outcome.land) : outcome.land));
}

}  // namespace

// The order matters. m_oOutcome must be filled before addMen() and addGains(), which read it
// instead of the argument, and addGains() must run before addFoot(), since addButton() looks at
// m_pSpoils to choose its delay.
bool OutcomeLayer::init(const Outcome& outcome) {
    const bool isField = outcome.isOnField;
    m_oSeen = outcome.seen;
    if (!PassingLayer::init({0.5f, 0.5f}, kLongest, isField ? uint8_t{0} : kNightfall)) return false;
    // Nobody knows what lies below it: taps end here.
    takeTouches(kTouches);
    hearSoon();
    getGroup()->setZOrder(1);
    m_oOutcome = outcome;
    // No more can be saved than were wounded: with room for 50 and 30 wounded, 30 are told of.
    // tellsOfSaved() relies on this number.
    m_oOutcome.men.saved = std::min(outcome.saved.count, outcome.men.wounded);
    if (outcome.areWelcomed) HomecomingScene::readAhead(outcome);
    addWord(outcome);
    if (outcome.hasWon) throwConfetti();
    addLines(outcome);
    // On the field there is just the word, the lines, confetti after a victory and the Go On
    // button. The report is not offered there, even if the outcome has one.
    if (isField) {
        addFoot({});
        return true;
    }
    if (outcome.merit)
        getGroup()->add(createMeritBar(*outcome.merit, kMeritWidth * getWidth()), {.at = getPlace(kFeatY), .z = 4});
    addField(outcome);
    addScene(outcome);
    addMen();
    addGains();
    addFoot(outcome.report);
    return true;
}

// The row is left out when nobody was counted or when no kinds of soldiers are known.
void OutcomeLayer::addMen() {
    if (m_oOutcome.men.getAll() > 0 && !m_oOutcome.soldiers.empty())
        getGroup()->add(createCasualtyRow(m_oOutcome, kMenWidth * getWidth()), {.at = getPlace(kMenY), .z = 4});
}

void OutcomeLayer::addGains() {
    // A wonder shows neither spoils nor help, won or lost. m_pSpoils stays null, so its buttons
    // don't wait.
    if (m_oOutcome.wonder) return;
    if (!m_oOutcome.hasWon) return addHelp();
    if (m_oOutcome.conquest) {
        addConquest(m_oOutcome);
    } else if (!m_oOutcome.loot.empty()) {
        // The spoils get their height from getLootRoom(), which already leaves out what
        // tellOfSaved() needs, so both can be shown together.
        const Size room{kLootWidth * getWidth(), getLootRoom()};
        m_pSpoils = getGroup()->add(Spoils::create(m_oOutcome.loot, room), {.at = getPlace(kLootFoot), .z = 1});
    }
    if (hasTrophies(m_oOutcome)) {
        // The lord's arms hang on the left and the fallen defender on the right. hasTrophies() has
        // made sure that a single prize stands between them.
        addTrophy(Sprite::create(getArms(m_oOutcome.lord)), 0.14f, writeOnCloth(m_oOutcome.lord), {-1, 0});
        addTrophy(Sprite::create(formatStr("battle/fallen_%d.png", m_oOutcome.defender)), 0.25f,
                  writeOnCloth(m_oOutcome.feat), {1, 0});
    }
    if (tellsOfSaved()) tellOfSaved();
}

// A wonder comes first, as its scene serves both victory and defeat. Those who cheer are moved up
// by kTriumphUp, to stand behind the ribbon; the other scenes stay in the middle.
void OutcomeLayer::addScene(const Outcome& outcome) {
    const Size window = getContentSize();
    const bool isTriumph = outcome.hasWon && !outcome.wonder;
    const Ref<Node> scene = outcome.wonder ? Ref<Node>(WonderScene::create(outcome, window))
                            : isTriumph    ? Ref<Node>(TriumphScene::create(outcome, window))
                                           : Ref<Node>(DefeatScene::create(outcome, window));
    getGroup()->add(scene, {.at = {0, isTriumph ? kTriumphUp * getHeight() : 0}, .z = -1, .anchor = {0.5f, 0.5f}});
}

void OutcomeLayer::readAhead(const Outcome& outcome) {
    pictures().readAhead(getField(outcome));
    if (outcome.hasWon && !outcome.wonder) TriumphScene::readAhead(outcome);
}

void OutcomeLayer::addField(const Outcome& outcome) {
    const Ref<Sprite> field = Sprite::create(getField(outcome));
    // The larger ratio fills the window without a gap, and the rest is cut off. A picture of 640
    // by 960 in a window of 640 by 1136 is scaled by 1.18, which makes it about 757 wide.
    if (field != nullptr) field->setScale(std::max(getWidth() / field->getWidth(), getHeight() / field->getHeight()));
    addGround(field);
    // Only a result that follows directly on the battle gets the short zoom below; any other rises
    // as a whole.
    if (!outcome.endsBattle) return riseFromBelow(*getGroup());
    // Nobody sees an empty field between the last blow and those who cheer.
    constexpr float kNearer = 1.15f;
    constexpr float kSteps = 0.2f;
    // The group starts 15 percent too large and settles to its usual size in a fifth of a second.
    // This runs even if the picture of the field could not be made.
    getGroup()->setScale(kNearer);
    getGroup()->run(sineOut(scaleTo(kSteps, 1)));
    if (field == nullptr) return;
    // Whatever still moves or fades the field is stopped first, or it could change the opacity set
    // here.
    field->stopAllActions();
    field->setOpacity(255);
}

void OutcomeLayer::addWord(const Outcome& outcome) {
    if (outcome.isOnField) {
        getGroup()->add(createVictoryWord(TranslateUI(Text::Victory)), {.at = getPlace(kWordY)});
        return;
    }
    // A defeat has the top of the window to itself and is written larger. A victory must fit on
    // the ribbon.
    const TextStyle style{.size = outcome.hasWon ? 100.0f : 120.0f, .maxWidth = kWordRoom * getWidth()};
    const Text text = outcome.hasWon ? Text::Victory : Text::Defeat;
    const float y = outcome.hasWon ? kWonWordY : kWordY;
    PanelTitle* word = getGroup()->add(PanelTitle::create(TranslateUI(text), style), {.at = getPlace(y), .z = 4});
    if (outcome.hasWon) {
        // For scripts read from the right the word shrinks from 100 to 72, so that it stays within
        // the ribbon.
        if (word->isReadFromRight()) word->setFontSize(kTallLetters * style.size);
        getGroup()->add(createRibbon(kRibbonHeight), {.at = getPlace(kRibbonY), .z = 2});
        addNames(outcome);
    }
    // A defeat has neither ribbon nor names, just letters of another metal.
    if (!outcome.hasWon) word->setMetal(kSteelLetters);
    // Either there is nothing to praise, or addGains() writes it on the trophy's cloth.
    if (outcome.feat.empty() || hasTrophies(outcome)) return;
    const bool isHeadline = outcome.conquest && outcome.conquest->isCastle;
    const TextStyle praise{
        .size = isHeadline ? 38.0f : 34.0f, .color = kOnBoard.good, .maxWidth = kWordRoom * getWidth()};
    getGroup()->add(NamePlate::create(outcome.feat, praise), {.at = getPlace(kFeatY), .z = 4});
}

// For a wonder its name stands in the middle and the medals apart from it, beside the hero.
// Otherwise both share one plate, such as "Name +120". Without medals their text stays empty, and
// addOnRibbon() then adds nothing.
void OutcomeLayer::addNames(const Outcome& outcome) {
    const std::string medals = outcome.medals > 0 ? formatStr("+%lld", outcome.medals) : "";
    if (outcome.wonder) {
        addOnRibbon(outcome.wonder->name, 0.5f, kNameWidth);
        // Whoever has won it stands beside it.
        addOnRibbon(medals, WonderScene::kHeroX, kMedalsWidth, getResourceIcon(RsType::Exploit));
    } else if (medals.empty()) {
        addOnRibbon(outcome.name, 0.5f, kNameWidth);
    } else {
        addOnRibbon(outcome.name + " " + medals, 0.5f, kNameWidth, getResourceIcon(RsType::Exploit));
    }
}

void OutcomeLayer::addOnRibbon(const std::string& words, float x, float width, const std::string& sign) {
    if (words.empty()) return;
    // x is a fraction from the left, so 0.5 is the middle and gives no offset. Half the ribbon's
    // height, 75 pixels, leads from its middle line to its upper edge.
    const Point edge{(x - 0.5f) * getWidth(), BMLayout::toUnits(kRibbonHeight / 2)};
    getGroup()
        ->add(NamePlate::create(words, {.size = 34, .maxWidth = width * getWidth()}),
              {.at = getPlace(kRibbonY) + edge, .z = 4})
        ->setSign(sign);
}

// From the foot of the loot to the ribbon's middle is 0.335 of the height. Off this go 60 pixels
// for the ribbon, 54 more if saved men are told of, and 40 more if the healers were paid: 154
// pixels at most.
float OutcomeLayer::getLootRoom() const {
    const float price = m_oOutcome.saved.coins > 0 ? kPriceRoom : 0;
    const float saved = tellsOfSaved() ? kSavedRoom + price : 0;
    // Up to the ribbon, which hides where the light comes from.
    return (kRibbonY - kLootFoot) * getHeight() - BMLayout::toUnits(0.4f * kRibbonHeight + saved);
}

void OutcomeLayer::addConquest(const Outcome& outcome) {
    // A copy, since merit is taken out and the rest cut down to two. The outcome keeps its full
    // list, and Conquest is told how many trophies stand beside it.
    Rewards trophies = outcome.loot;
    // Merit is nothing to be looked at beside a whole village.
    std::erase_if(trophies, [](const Reward& one) { return one.what == Reward{RsType::Exploit}.what; });
    constexpr size_t kMost = 2;
    trophies.resize(std::min(trophies.size(), kMost));
    getGroup()->add(Conquest::create(outcome, {getWidth(), getLootRoom()}, trophies.size()),
                    {.at = getPlace(kLootFoot), .z = 1});
    const TextStyle style{.size = kTrophysLetters, .maxWidth = kTrophysWords * getWidth()};
    // The first trophy goes to the right and the second to the left, as the sign changes after
    // each.
    float side = 1;
    for (const Reward& one : trophies) {
        // Resources are written as "+500 Name" and things as "Name ×3".
        const bool isThing = !std::holds_alternative<RsType>(one.what);
        const std::string words = isThing ? formatStr("%s ×%d", getRewardName(one), one.amount)
                                          : formatStr("+%d %s", one.amount, getRewardName(one));
        addTrophy(createLargePrizePicture(one), 0.1f, NamePlate::create(words, style), {side, kAboveGain});
        side = -side;
    }
}

Ref<Label> OutcomeLayer::writeOnCloth(const std::string& words) const {
    constexpr float kHeight = 66;
    // The width is fixed and the height left open, so the words wrap. makeFittingLabel() then gets
    // 66 pixels as the height to fit them into.
    const TextStyle style{.font = "Title", .size = kTrophysLetters, .box = {kTrophysWords * getWidth(), 0}};
    Ref<Label> label = makeFittingLabel(words, style, BMLayout::toUnits(kHeight));
    addOutline(*label);
    return label;
}

// The node's origin is the line between picture and words: the picture stands on it and the words
// hang below. side.x chooses left or right by its sign, and side.y raises the whole by a fraction
// of the height.
void OutcomeLayer::addTrophy(const Ref<Sprite>& picture, float height, const Ref<Node>& words, Point side) {
    constexpr float kAside = 0.31f;
    constexpr float kWait = 1;
    Node* trophy = getGroup()->add(
        Node::create(), {.at = getPlace(kLootFoot + side.y) + Point{side.x * kAside * getWidth(), 0}, .z = 3});
    trophy->add(picture, {.anchor = {0.5f, 0}, .height = height * getHeight()});
    trophy->add(words, {.anchor = {0.5f, 1}});
    popUp(*trophy, kWait);
}

// Call it only where tellsOfSaved() holds, as addGains() does: the picture is taken from the first
// kind of soldier, and an empty list has none.
void OutcomeLayer::tellOfSaved() {
    constexpr float kMan = 74;
    // It hides no letter.
    constexpr float kBeside = 24;
    constexpr float kWait = 0.8f;
    // Everything is shifted right by 24 pixels to make up for the soldier, who sticks out on the
    // left of the plate.
    Node* group =
        getGroup()->add(Node::create(), {.at = getPlace(kSavedY) + Point{BMLayout::toUnits(kBeside), 0}, .z = 4});
    NamePlate* words = group->add(NamePlate::create(formatStr(TranslateUI(Text::MenSaved), m_oOutcome.men.saved),
                                                    {.size = 34, .maxWidth = kSavedWidth * getWidth()}));
    if (m_oOutcome.saved.coins > 0) {
        // The sign is turned round, so that what was paid is written as a loss.
        const std::string coins = num2str(-m_oOutcome.saved.coins);
        NamePlate* price = words->add(NamePlate::create(formatStr(TranslateUI(Text::HealersPay), coins), {.size = 25}));
        price->setSign(getResourceIcon(RsType::Coin));
        // The price is a child of the plate and moves with it. It hangs below the plate's lower
        // edge, in the room that kPriceRoom keeps free in getLootRoom().
        price->setPosition({words->getWidth() / 2, -0.7f * price->getHeight()});
    }
    group->add(
        Sprite::create(formatStr("victory/home_%d.png", m_oOutcome.soldiers.front())),
        {.at = {-words->getWidth() / 2 - BMLayout::toUnits(kBeside), 0}, .z = 1, .height = BMLayout::toUnits(kMan)});
    popUp(*group, kWait);
}

// Each piece waits 0.05 seconds longer than the one before, so the last starts after 2.35 seconds
// and is gone after 4.75. It starts just above the window, fades over the last 30 percent of its
// fall, and then removes itself, so nothing has to be cleaned up.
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
        // The remainder less 3 runs from -3 to 3, so a piece drifts at most 0.09 of the width to
        // either side.
        const float sway = static_cast<float>(i * 11 % 7 - 3) * 0.03f;
        Node* piece = getGroup()->add(ColorLayer::create(kColors[i % std::size(kColors)], size),
                                      {.at = Point{x * getWidth(), 0.53f * getHeight()}, .z = -1});
        piece->setRotation(40 * static_cast<float>(i));
        // It stays hidden until its own delay is over.
        piece->setVisible(false);
        piece->run(sequence(delay(0.05f * static_cast<float>(i)), ::show(),
                            together(moveBy(kFall, {sway * getWidth(), -kFallWay * getHeight()}), rotateBy(kFall, 640),
                                     sequence(delay(0.7f * kFall), fadeOut(0.3f * kFall))),
                            removeSelf()));
    }
}

// The cause of the defeat picks one picture and one button. Too few soldiers lead to the camp and
// a weak hero to the heroes; without a hero the player forms a troop if one is free, and recruits
// one if not.
void OutcomeLayer::addHelp() {
    const DefeatCause cause = m_oOutcome.cause;
    // Whoever hasn't built it yet learns in his city how he gets it.
    const auto visit = [](int type) {
        if (openBuilding(CityHelper::getBuildingByType(type)) == nullptr) showInnerCity();
    };
    // The wait for more men is announced before the camp opens, and holds even if there is no camp
    // yet and the inner city is shown instead.
    const auto train = [visit] {
        awaitMoreMen();
        visit(iTYPE_MILITARY_CAMP);
    };
    const auto raise = [] { openFromBelow("HeroMainLayer", iTAG_HEROES); };
    const auto recruit = [visit] { visit(iTYPE_TOWN_TAVERN); };
    const auto form = [] {
        openScreen("TroopGroupLayer", Ref<Troop>(), {.slide = ExitDirection::Down, .covers = true});
    };
    const bool needsSoldiers = cause == DefeatCause::FewSoldiers;
    const std::string picture =
        needsSoldiers ? formatStr("victory/train_%d.png", static_cast<int>(getMyHouse())) : "victory/raise.png";
    getGroup()->add(Sprite::create(picture), {.at = getPlace(kHelpY) + Point{(kHelpX - 0.5f) * getWidth(), 0}, .z = 4});
    // The cases are asked in this order: FewSoldiers first, then each cause but NoHero. Whether a
    // hero is free is asked only when NoHero is left.
    const auto& [text, open] = needsSoldiers ? std::pair{Text::TrainMoreSoldiers, Callback<>(this, train)}
                               : cause != DefeatCause::NoHero  ? std::pair{Text::TrainYourHero, Callback<>(this, raise)}
                               : MissionManager::hasFreeHero() ? std::pair{Text::BuildTroop, Callback<>(this, form)}
                                                               : std::pair{Text::Recruit, Callback<>(this, recruit)};
    addWay(text, {kWayX, kHelpY}, open, ButtonSize::LLL, ButtonRank::Act);
    const TextStyle quiet{.size = 27, .color = kOnBoard.value, .maxWidth = kMenWidth * getWidth()};
    getGroup()->add(Label::create(m_oOutcome.hint, quiet), {.at = getPlace(kLostHintY), .z = 4});
}

void OutcomeLayer::addLines(const Outcome& outcome) {
    // Lines are placed by an offset that shrinks by 38 pixels before each one. Three lines on the
    // field stand at 76, 38 and 0 above kLinesY; below the word they stand at 0, -38 and -76 from
    // kReasonY.
    TextStyle style{.size = 29, .color = kOnBoard.value, .maxWidth = 0.84f * getWidth()};
    // On the field the last one stands lowest; below the word the first one is read first.
    float up = outcome.isOnField ? kLineStep * static_cast<float>(outcome.lines.size()) : kLineStep;
    if (!outcome.isOnField) style.font = "Title";
    for (const std::string& line : outcome.lines) {
        up -= kLineStep;
        // At night it needs no plate.
        const Ref<Node> words =
            outcome.isOnField ? Ref<Node>(NamePlate::create(line, style)) : Ref<Node>(Label::create(line, style));
        getGroup()->add(
            words, {.at = getPlace(outcome.isOnField ? kLinesY : kReasonY) + Point{0, BMLayout::toUnits(up)}, .z = 4});
        // Only the first line below the word keeps the title's letters.
        style.font = "Arial";
    }
}

void OutcomeLayer::addFoot(const Callback<>& report) {
    // A tap elsewhere does the same.
    const auto goOn = [this] {
        constexpr float kUntilSeen = 0.9f;
        // Whoever taps twice hasn't seen yet what follows.
        if (m_pHomecoming != nullptr) return;
        // He sees all of it at once, and goes on with the same tap.
        if (!showLoot()) return leave();
        if (m_pSpoils != nullptr) m_pSpoils->hurry();
        scheduleOnce({this, &OutcomeLayer::leave}, kUntilSeen);
    };
    addButton(Text::GoOn, {0.5f, kFootY}, {this, goOn}, ButtonSize::LLL, ButtonRank::Main);
    if (!report) return;
    addWay(Text::ShowReport, {kReportX, kFootY}, report, ButtonSize::S, ButtonRank::Quiet);
}

// The way out is noted as seen, then the layer goes, and only then does the next screen open. As
// leave() isn't called, no homecoming is played.
void OutcomeLayer::addWay(Text text, Point place, const Callback<>& open, ButtonSize size, ButtonRank rank) {
    const auto go = [this, open] {
        noteSeen();
        removeFromParent();
        open();
    };
    addButton(text, place, {this, go}, size, rank);
}

void OutcomeLayer::addButton(Text text, Point place, const MenuItem::Call& act, ButtonSize size, ButtonRank rank) {
    MenuItem* button = uiAddButton(this, TranslateUI(text), place.x, place.y, act, size, rank);
    button->getParent()->setZOrder(2);
    // Kept in the order they were added: touchBegan() takes the first one, and fade() lets all of
    // them fade.
    m_vecButtons.push_back(button);
    // Nobody goes before he has seen what he has won.
    riseFromBelow(*button, m_pSpoils != nullptr ? kUntilLoot : kGroundThere);
    // The lowest number is asked first, and the layer itself listens at one above it. The cast
    // needs the button to sit directly in a Menu; with any other parent it throws.
    dynamic_cast<Menu&>(*button->getParent()).setTouchPriority(INT_MIN);
}

bool OutcomeLayer::showLoot() {
    return m_pSpoils != nullptr && m_pSpoils->hurry();
}

// The spoils have the first say: a tap completes them, or else explains the prize it hits. This
// happens even while the layer doesn't hear yet. Only a tap that they don't use may close the
// layer, and true is returned so that nothing below gets it.
bool OutcomeLayer::touchBegan(const Touch& touch) {
    if (m_pHomecoming != nullptr) return !m_bHears || PassingLayer::touchBegan(touch);
    // Some still tap to skip the battle: that ends nothing that they want to see.
    const bool isShown = showLoot();
    const bool isRead = isShown || (m_pSpoils != nullptr && m_pSpoils->explain(touch.location, *this));
    if (!m_bHears || isRead) return true;
    // Whoever taps what he has won, or those who won it, wants to look at them longer.
    const float height = toNode(touch.location).y / getHeight();
    // Height is a fraction from the foot. After a victory a tap at 0.3 only makes the button pop,
    // while one at 0.7 goes on. With a victory addHelp() has not run, so the first button is Go
    // On.
    if (m_oOutcome.hasWon && height > kFootY && height < kSavedY)
        m_vecButtons.front()->run(pop());
    else
        PassingLayer::touchBegan(touch);
    return true;
}

// Used twice, when the layer opens and when the homecoming begins, so that a tap meant for the
// earlier picture doesn't close the new one.
void OutcomeLayer::hearSoon() {
    m_bHears = false;
    run(sequence(delay(kUntilTouch), call({this, [this] { m_bHears = true; }})));
}

void OutcomeLayer::noteSeen() {
    // The callback is taken out before it is called, so a second way out, or a call that leads
    // back here, finds it empty.
    if (const Callback<> seen = std::exchange(m_oSeen, {})) seen();
}

void OutcomeLayer::passBy() {
    // Dropped without being called: a layer that goes this way was not dismissed by the player.
    // After a homecoming this changes nothing, as leave() has noted it already.
    m_oSeen = {};
    PassingLayer::passBy();
}

void OutcomeLayer::leave() {
    noteSeen();
    // Asked and cleared in one step: the first call starts the homecoming, and a second one closes
    // the layer.
    if (!std::exchange(m_oOutcome.areWelcomed, false)) return PassingLayer::leave();
    // A leave() that Go On has scheduled may still be pending. It would find areWelcomed cleared
    // and close the layer in the midst of the homecoming.
    unscheduleAll();
    m_pHomecoming =
        add(HomecomingScene::create(m_oOutcome, getContentSize()), {.at = at(0.5f, 0.5f), .z = kHomecomingZ});
    if (m_pHomecoming == nullptr) return PassingLayer::leave();
    m_pHomecoming->setOpacity(0);
    // Runs only after the homecoming has faded in completely. Hidden any earlier, the old picture
    // would vanish while the new one is still half transparent.
    const auto hideOthers = [this] {
        for (const Ref<Node>& child : getChildren()) child->setVisible(child == m_pHomecoming);
    };
    m_pHomecoming->run(sequence(fadeIn(kFade), call({this, hideOthers})));
    hearSoon();
    scheduleOnce({this, &OutcomeLayer::passBy}, HomecomingScene::kSeconds);
}

void OutcomeLayer::fade() {
    // The buttons take the fixed kFade, while the homecoming lasts as long as getFadeSeconds()
    // says.
    for (Node* button : m_vecButtons) button->run(fadeOut(kFade));
    if (m_pHomecoming == nullptr) return;
    // It may just be coming.
    m_pHomecoming->stopAllActions();
    // With the fade-in stopped above, the two fades don't pull at the same opacity, and hideOthers
    // no longer runs.
    m_pHomecoming->run(fadeOut(getFadeSeconds()));
}
