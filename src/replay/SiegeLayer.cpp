#include "replay/SiegeLayer.h"

#include <algorithm>

#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "replay/Army.h"
#include "replay/HeroCut.h"
#include "replay/ReplayRound.h"
#include "replay/Shake.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Siege.h"
#include "uikit/TextLook.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// In the pixels of the painted field, which is higher than the men need: places count from its middle.
constexpr Point kTowerFoot{0, -160};
/// About which the upper part turns as it falls, as a share of its picture.
constexpr Point kHinge{0.62f, 0.38f};

constexpr float kStageY = 0.575f;
constexpr float kStageOfFight = 0.35f;
/// When they fight.
constexpr float kNearer = 1.14f;

/// The player's, behind those with axes.
constexpr int kOwnArchers = 126040;
constexpr int kFresh = 900;
/// His picture.
constexpr int kLordVarn = 1110700;
constexpr float kArrival = 2.4f;
/// The first ranks leave room for the orders.
constexpr float kFeetOfSiege = 0.305f;
constexpr float kDepthOfSiege = 0.74f;
/// While orders lie before them.
constexpr float kDepthOfOrders = 0.4f;

constexpr float kBandY = 0.645f;
// In the sky, on both sides of the tower's sun.
constexpr float kQuestionY = 0.945f;
/// Near his thumbs, on both sides of the middle.
constexpr float kOrdersY = 0.012f;
constexpr float kOrderX = 0.245f;
constexpr float kOrderWidth = 0.47f;
constexpr float kOrderHeight = 412;
constexpr float kOrderRim = 7;
/// So long he may think.
constexpr float kPatience = 4.5f;

constexpr float kTowerFalls = 0.85f;
constexpr float kStoneFlies = 0.55f;
constexpr float kRubbleY = 20;
/// After the last blow.
constexpr float kLastLook = 1.5f;
constexpr float kNightfall = 0.5f;

enum SiegeOrder : int { kStageZ = 1, kStonesZ, kDuskZ };

/// The player hasn't chosen his house yet: a sun is on his flags.
constexpr RaceType kSun{3};

ItemPiece makeTeam(int64_t id, int soldierType, int before, int after) {
    constexpr int64_t kOwnTeam = 1;
    ItemPiece team;
    team.teamId = id;
    team.house = id == kOwnTeam ? kSun : kWolves;
    team.roleName = TranslateUI(id == kOwnTeam ? Text::You : Text::LordVarn);
    team.soldierType = soldierType;
    team.countBefore = before;
    team.countAfter = after;
    return team;
}

/// His men have all but won; then the riders come.
std::vector<BattlePiece> writeStory() {
    constexpr int kOwnFoot = 126050;
    constexpr int kArchers = 125040;
    constexpr int kRiders = 125030;
    std::vector<BattlePiece> story(2);
    story[0] = {BattleStage::Melee, makeTeam(1, kOwnFoot, 400, 330), makeTeam(2, kArchers, 500, 60)};
    story[1] = {BattleStage::Melee, makeTeam(1, kOwnFoot, 330, 30), makeTeam(3, kRiders, kFresh, kFresh - 80)};
    return story;
}

/// The tower falls and the sky turns red even where their pictures are missing.
Ref<Node> createPart(const char* picture, Size size = {}) {
    if (const Ref<Sprite> part = Sprite::create(picture)) return part;
    const Ref<Node> empty = Node::create();
    empty->setContentSize(size);
    return empty;
}

}  // namespace

bool SiegeLayer::init(const Siege& siege) {
    if (!Layer::init()) return false;
    setMirrored(*this, false);
    m_vecPieces = writeStory();
    addField();
    AudioMgr::sharedInstance().musicBgReplay();
    m_pDusk = add(ColorLayer::create({0, 0, 0, 255}), {.z = kDuskZ});
    m_pDusk->run(fadeTo(kNightfall, 0));
    for (const BattleSide side : kBothSides) addArmy(side, m_vecPieces.front(), kDepthOfOrders)->march(kNightfall);
    askForOrder(siege);
    return true;
}

void SiegeLayer::askForOrder(const Siege& siege) {
    m_pChoice = add(Node::create(), {.z = kStonesZ});
    Sprite* band = m_pChoice->add(createInColours("call", Colours::Own), {.at = at(0.5f, kQuestionY)});
    const TextStyle style{.font = "Title", .size = 46, .maxWidth = 0.84f * band->getWidth()};
    band->add(Label::create(TranslateUI(Text::WhatIsYourOrder), style), {.at = band->at(0.5f, 0.5f)});
    addOrder(siege, Siege::Order::Shoot, {Text::ArchersShoot, Text::StrikesFromAfar, "siege/shoot.png"});
    addOrder(siege, Siege::Order::Charge, {Text::AllCharge, Text::BreaksTheirRanks, "siege/charge.png"});
    // His men can't wait for ever.
    m_pChoice->run(sequence(delay(kPatience), call({this, [=, this] { obey(siege, Siege::Order::Charge); }})));
}

void SiegeLayer::addOrder(const Siege& siege, Siege::Order order, const OrderLook& look) {
    const Size size{kOrderWidth * getWidth(), BMLayout::toUnits(kOrderHeight)};
    const float x = order == Siege::Order::Shoot ? 0.5f - kOrderX : 0.5f + kOrderX;
    Node* card =
        m_pChoice->add(NineSlice::create("SpecialUI/tile.png", size), {.at = at(x, kOrdersY), .anchor = {0.5f, 0}});
    const float rim = BMLayout::toUnits(kOrderRim);
    card->add(Sprite::create(look.picture),
              {.at = card->at(0.5f, 1) - Point{0, rim}, .anchor = {0.5f, 1}, .width = size.width - 2 * rim});
    const TextStyle style{.font = "Title", .size = 28, .color = kOnBoard.good, .maxWidth = 0.92f * size.width};
    card->add(Label::create(TranslateUI(look.effect), style), {.at = card->at(0.5f, 0.29f)});
    MenuItem* button = uiAddButton(card, TranslateUI(look.text), 0.5f, 0.125f,
                                   {this, [=, this] { obey(siege, order); }}, ButtonSize::LLL, ButtonRank::Main);
    const float scale = 0.94f * size.width / button->getWidth();
    button->setScale(scale);
    button->run(forever(sequence(scaleTo(0.4f, 1.04f * scale), scaleTo(0.4f, scale))));
}

void SiegeLayer::obey(const Siege& siege, Siege::Order order) {
    if (m_pChoice == nullptr) return;
    m_pChoice->removeFromParent();
    m_pChoice = nullptr;
    siege.ordered(order);
    if (order == Siege::Order::Shoot) shootArrows();
    // No orders lie before them any more.
    m_pStage->run(sineInOut(together(moveTo(0.6f, at(0.5f, kStageOfFight)), scaleTo(0.6f, kNearer))));
    fight();
}

void SiegeLayer::shootArrows() {
    constexpr int kArrows = 70;
    constexpr float kSeconds = 0.75f;
    AudioMgr::sharedInstance().musicShots();
    for (int i = 0; i < kArrows; ++i) {
        // Scattered, but the same each time.
        const Point spread{static_cast<float>(i * 37 % kArrows) / kArrows,
                           static_cast<float>(i * 23 % kArrows) / kArrows};
        const Point start = at(0.45f * spread.x, 0.05f + 0.1f * spread.y);
        const Point end = at(0.58f + 0.4f * spread.y, 0.36f + 0.14f * spread.x);
        const Point up{0, 0.45f * getHeight()};
        Sprite* arrow = add(Sprite::create("shot/arrow.png"), {.at = start, .z = kStonesZ, .scale = 1.3f});
        arrow->setRotation(-70);
        arrow->setVisible(false);
        arrow->run(sequence(delay(0.014f * static_cast<float>(i)), ::show(),
                            together(curveTo(kSeconds, {start + up, end + up, end}), rotateTo(kSeconds, 64)),
                            delay(0.6f), fadeOut(0.3f), removeSelf()));
    }
}

void SiegeLayer::fight() {
    showRound(0);
    const float met = ReplayRound::getLength(m_vecPieces[0], 0);
    const float first = met + kArrival;
    const float all = first + ReplayRound::getLength(m_vecPieces[1], 0) + kLastLook;
    for (int i = 0; i < 4; ++i)
        throwStone(at(0.12f + 0.17f * static_cast<float>(i * 3 % 5), 0.4f), 0.4f + 0.8f * static_cast<float>(i));
    run(sequence(delay(met), call({this, &SiegeLayer::showArrival}), delay(kArrival),
                 call({this, [this] { showRound(1); }}), delay(kTowerFalls), call({this, &SiegeLayer::breakTower}),
                 delay(all - first - kTowerFalls - kNightfall), on(m_pDusk, fadeTo(kNightfall, 255)),
                 call({this, &SiegeLayer::end})));
}

void SiegeLayer::addField() {
    // A little larger than the window, for it shakes.
    Node* field = add(createPart("siege/field.png", getContentSize()), {.at = at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    field->setScale(1.03f * std::max(getWidth() / field->getWidth(), getHeight() / field->getHeight()));
    m_pTower = field->add(Node::create(), {.at = field->at(0.5f, 0.5f) + kTowerFoot * BMLayout::toUnits(1), .z = 1});
    m_pTower->add(Sprite::create("siege/foot.png"), {.anchor = {0.5f, 0}});
    m_pTop = m_pTower->add(createPart("siege/top.png"), {.z = 1, .anchor = kHinge});
    m_pTop->setPosition({(kHinge.x - 0.5f) * m_pTop->getWidth(), kHinge.y * m_pTop->getHeight()});
    // It burns already.
    for (const Point fire : {Point{104, 120}, Point{-96, 96}})
        m_pTower->add(createAnimated("city_burning"), {.at = fire * BMLayout::toUnits(1), .z = 2, .scale = 0.8f});
    m_pStage = add(Node::create(), {.at = at(0.5f, kStageY), .z = kStageZ, .anchor = {0.5f, 0.5f}});
    m_pStage->setContentSize(getContentSize());
    m_pArena = m_pStage->add(Node::create(), {.z = 2});
    m_pAbove = m_pStage->add(Node::create(), {.z = 3});
}

void SiegeLayer::showRound(size_t round) {
    if (m_pRound != nullptr) m_pRound->leave();
    for (const Weak<Army>& army : m_vecWaiting) {
        if (army != nullptr) army->leave();
    }
    // They stand there already.
    const BattlePiece& before = m_vecPieces[round];
    m_pRound =
        m_pStage->add(ReplayRound::create({.piece = m_vecPieces[round],
                                           .before = &before,
                                           .after = round + 1 < m_vecPieces.size() ? &m_vecPieces[round + 1] : nullptr,
                                           .winners = BattleSide::Defence,
                                           .field = m_pArena,
                                           .above = m_pAbove,
                                           .feet = kFeetOfSiege,
                                           .depth = kDepthOfSiege,
                                           .areNamed = true,
                                           .archers = kOwnArchers}));
}

Army* SiegeLayer::addArmy(BattleSide side, const BattlePiece& piece, float depth) {
    Army* army = m_pStage->add(Army::create({.side = side,
                                             .colours = getColours(side, BattleSide::Attack),
                                             .team = getSide(piece, side),
                                             .foe = getSide(piece, other(side)),
                                             .field = m_pArena,
                                             .feet = kFeetOfSiege,
                                             .depth = depth,
                                             .light = getLight(FieldLook::Meadow),
                                             .others = side == BattleSide::Attack ? kOwnArchers : 0,
                                             .isNamedAbove = true}),
                               {.z = 1});
    m_vecWaiting.emplace_back(army);
    return army;
}

void SiegeLayer::showArrival() {
    AudioMgr::sharedInstance().musicTroopReady();
    // They take the place of those who have fallen, in a cloud of dust.
    const float camp = mirror(BattleSide::Defence, Army::kCampX);
    addArmy(BattleSide::Defence, m_vecPieces[1], kDepthOfSiege)->march(1.3f);
    for (int i = 0; i < 6; ++i)
        m_pStage->add(
            makeEffect({.animation = "chuchang", .secondsPerFrame = 0.12f, .wait = 0.2f * static_cast<float>(i)}),
            {.at = at(camp + 0.07f * static_cast<float>(i % 3 - 1), kFeetOfSiege + 0.03f), .z = 2, .scale = 1.7f});
    add(HeroCut::create({.side = BattleSide::Defence,
                         .colours = Colours::Foe,
                         .figure = HeroLook(kLordVarn).getFigure(HeroLook::Mood::Fierce),
                         .title = TranslateUI(Text::VarnsRiders),
                         .text = std::to_string(kFresh) + " " + TranslateUI(Text::Soldiers),
                         .sign = "emblem/people.png",
                         .seconds = kArrival}),
        {.at = at(0.5f, kBandY), .z = kStonesZ});
    run(shake(5));
}

void SiegeLayer::throwStone(Point end, float wait) {
    const Point camp = at(1.1f, 0.62f);
    Sprite* stone = add(Sprite::create("shot/stone.png"), {.at = camp, .z = kStonesZ, .scale = 1.3f});
    stone->setFlipX(true);
    const float high = BMLayout::toUnits(260);
    const Point third = (end - camp) / 3;
    stone->run(sequence(delay(wait),
                        curveTo(kStoneFlies, {camp + third + Point{0, high}, end - third + Point{0, high}, end}),
                        removeSelf()));
    for (const auto& [blow, scale] : {std::pair{"bao1", 0.6f}, {"chuchang", 1.1f}})
        add(makeEffect({.animation = blow, .secondsPerFrame = 0.1f, .wait = wait + kStoneFlies}),
            {.at = end, .z = kStonesZ, .scale = scale});
}

void SiegeLayer::breakTower() {
    const Point hit = m_pTower->toWorld(m_pTop->getPosition() + Point{0, BMLayout::toUnits(60)});
    for (int i = 0; i < 3; ++i)
        throwStone(hit + Point{0, BMLayout::toUnits(70 * static_cast<float>(i - 1))}, 0.12f * static_cast<float>(i));
    const auto fall = [this] {
        AudioMgr::sharedInstance().musicFallen();
        run(shake(16));
        for (const auto& [fire, scale] :
             {std::pair{Point{-50, -36}, 2.2f}, {Point{-104, -70}, 1.2f}, {Point{6, -80}, 1.3f}})
            m_pTower->add(createAnimated("city_burning"),
                          {.at = m_pTop->getPosition() + fire * BMLayout::toUnits(1), .z = 1, .scale = scale});
        // The sky turns red.
        Node* field = m_pTower->getParent();
        field->add(ColorLayer::create({150, 20, 0, 0}, field->getContentSize()))->run(fadeTo(0.8f, 84));
        for (const float x : {-90.0f, 0.0f, 90.0f})
            m_pTower->add(makeEffect({.animation = "chuchang", .secondsPerFrame = 0.14f, .wait = 0.5f}),
                          {.at = {BMLayout::toUnits(x + 90), BMLayout::toUnits(90)}, .z = 3, .scale = 1.8f});
        m_pTop->run(together(powerIn(rotateBy(0.9f, 96), 2),
                             powerIn(moveBy(0.9f, {BMLayout::toUnits(90), BMLayout::toUnits(-190)}), 2)));
        m_pTop->run(sequence(delay(0.75f), fadeOut(0.2f), removeSelf()));
        // It comes out of the dust.
        Node* rubble = m_pTower->add(createPart("siege/rubble.png"),
                                     {.at = {0, BMLayout::toUnits(kRubbleY)}, .z = 2, .anchor = {0.5f, 0.5f}});
        rubble->setOpacity(0);
        rubble->run(sequence(delay(0.75f), fadeIn(0.3f)));
    };
    run(sequence(delay(kStoneFlies), call({this, fall})));
}

void SiegeLayer::end() {
    closeScreen(this);
}
