#include "replay/Army.h"

#include <algorithm>
#include <cmath>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/HeroLook.h"

namespace {

// All lengths are in the pixels of the widest screen.
constexpr float kWidestScreen = 768;
/// Of the lord and his number.
constexpr float kNameY = -52;
constexpr float kNameAbove = 452;
/// From the middle of an army to that of the screen.
constexpr float kToTheMiddle = 0.275f * kWidestScreen;
/// How far in front of its middle it begins.
constexpr float kFront = 46;
/// Until nobody is seen any more.
constexpr float kToTheEdge = 330;

// How far from the middle of the screen the first ones stop.
constexpr float kAtArmsLength = 112;
/// Of whoever shoots: he is reached beyond it.
constexpr float kAtSwordsLength = 64;
constexpr float kAtBowshot = 150;
constexpr float kFaceToFace = 104;
/// In front of its rider.
constexpr float kHorse = 28;

constexpr int kManyMen = 40;
/// Behind the first ranks of so many there are others, down to the horizon.
constexpr int kHostOf = 12;
constexpr Point kHost{-140, 200};
/// Where somebody is who leads others, and how far they move for him.
struct Captain {
    Point at;
    float scale;
    Point men;
};
/// Nobody stands before him.
constexpr Captain kAhead{{-20, -40}, 1.15f, {-112, 48}};
/// He is seen above their heads.
constexpr Captain kBehind{{-74, 62}, 1.25f, {24, -14}};

/// Between the winners, at the end.
constexpr float kForLeader = 400;

constexpr float kBetweenPictures = 0.06f;

/// Engines, towers and traps are large.
constexpr int kMostEngines = 3;

/// How a kind of soldiers stands in the field.
struct Formation {
    int most;
    /// Between neighbours of the first rank.
    float step;
    /// How far each rank stands before the first one, or behind it.
    std::array<float, 2> ahead;
};
/// Two ranks, the second one in the gaps of the first.
constexpr Formation kBlock{4, 112, {0, -66}};
/// On other grounds they come as the head of an arrow, close their flanks, or lie in loose groups between the trees.
constexpr Formation kArrowhead{4, 112, {0, -96}};
constexpr Formation kHorns{4, 112, {-20, -20}};
constexpr Formation kLoose{3, 128, {4, -70}};
/// Each shoots past those before him.
constexpr Formation kLine{4, 114, {0, -60}};
constexpr Formation kWedge{3, 170, {0, -70}};
/// In an open half circle.
constexpr Formation kCircle{4, 118, {-20, -50}};
constexpr Formation kBattery{kMostEngines, 150, {0, -60}};

/// Where somebody stands on his picture.
constexpr Point kFeet{0.46f, 0.05f};

/// The class of those who have horses.
constexpr int kRiders = 3;
/// A wall, a tower or a trap: engines have wheels.
bool isBuilding(int soldierType) {
    return !isManned(soldierType) && (soldierType < 100'000 || SoldierKind{soldierType}.grade() != 3);
}
bool rides(int soldierType) {
    const SoldierKind kind{soldierType};
    return isManned(soldierType) && kind.soldierClass() == kRiders && kind.grade() != 2;
}
const Formation& getBlock(FieldLook ground) {
    switch (ground) {
        case FieldLook::Ruins:
        case FieldLook::Storm:
            return kArrowhead;
        case FieldLook::Tombs:
        case FieldLook::VarnsCamp:
            return kHorns;
        case FieldLook::Woods:
        case FieldLook::Rocks:
            return kLoose;
        default:
            return kBlock;
    }
}
const Formation& getFormation(int soldierType, FieldLook ground = FieldLook::Meadow) {
    constexpr int kMages = 2;
    constexpr int kArchers = 4;
    if (!isManned(soldierType)) return kBattery;
    if (rides(soldierType)) return kWedge;
    const int soldierClass = SoldierKind{soldierType}.soldierClass();
    return soldierClass == kMages ? kCircle : soldierClass == kArchers ? kLine : getBlock(ground);
}
bool fightsHandToHand(int soldierType) {
    return isManned(soldierType) && getArms(soldierType).shot == nullptr;
}

/// How many stand for so many. Whoever meets a larger army has fewer, so that one sees who is stronger.
int getShown(int count, int soldierType, int foes) {
    if (soldierType < 100'000) return std::min(count, 1);
    if (!isManned(soldierType)) return std::clamp(count, 0, kMostEngines);
    const int most = getFormation(soldierType).most;
    const float share = std::min(1.0f, static_cast<float>(count) / static_cast<float>(std::max(foes, 1)));
    return std::clamp(toInt(std::round(static_cast<float>(most) * std::sqrt(share))), std::min(count, 2),
                      std::max(count, 0));
}

/// Of those who can be counted like soldiers.
int countFoes(const ItemPiece& team, const ItemPiece& foe) {
    return isManned(team.soldierType) && isManned(foe.soldierType) ? foe.countBefore : 0;
}
int getShown(const ItemPiece& team, const ItemPiece& foe) {
    return getShown(team.countBefore, team.soldierType, countFoes(team, foe));
}

struct Spot {
    Point at;
    float scale;
    /// How many stand between him and the foe.
    int column;
    /// How many stand before him, as the player sees it.
    int row;
};

/// Those who are farther away lie in the haze.
Color seenFrom(Color light, int row) {
    const auto dim = [row](uint8_t part, int by) { return static_cast<uint8_t>(part - std::min(by * row, int{part})); };
    return {dim(light.red, 26), dim(light.green, 23), dim(light.blue, 13)};
}

/// Where the ground ends soon, they are smaller, too.
float getRoom(float depth) {
    return 0.4f + 0.6f * depth;
}

/// Fewer are larger.
float getSize(int shown) {
    return std::clamp(1.95f / std::pow(static_cast<float>(std::max(shown, 1)), 0.16f), 1.2f, 1.55f);
}

/// Where one of so many stands. Those further away are smaller, and more of them stand side by side.
Spot getSpot(int place, float size, int soldierType, FieldLook ground) {
    // In which rank each of them stands: the first ones fill the nearest.
    constexpr std::array kRows{0, 1, 0, 1};
    constexpr std::array kUp{0.0f, 128.0f};
    constexpr std::array kSizes{1.22f, 0.94f};
    const Formation& formation = getFormation(soldierType, ground);
    const auto here = kRows.begin() + std::min<std::ptrdiff_t>(place, std::ssize(kRows) - 1);
    const auto row = static_cast<size_t>(*here);
    const auto column = static_cast<int>(std::count(kRows.begin(), here, *here));
    // No rank is quite straight, and no man as tall as the next.
    const auto wavers = static_cast<float>(place * 5 % 7 - 3);
    const float step = formation.step * size * kSizes[row] / kSizes[0];
    return {
        .at = {kFront + formation.ahead[row] - static_cast<float>(column) * step + 3 * wavers, kUp[row] + 2 * wavers},
        .scale = kSoldierSize * size * kSizes[row] * (1 + 0.03f * wavers),
        .column = column,
        .row = *here};
}

}  // namespace

bool Army::init(const Options& options) {
    const auto& [side, colours, team, foe, fallen, depth, ground, light, isNamed, others, leadsCharge, isNamedAbove,
                 first] = options;
    m_eSide = side;
    m_pFallen = fallen;
    m_iType = team.soldierType;
    m_iCount = team.countBefore;
    m_iFirst = static_cast<size_t>(first);
    m_bIsManned = isManned(m_iType);
    const bool strikes = fightsHandToHand(m_iType);
    m_bStrikes = strikes;
    // Whoever shoots is met where he stands.
    const bool isStruck = fightsHandToHand(foe.soldierType);
    const float stop = (strikes    ? (isStruck ? kAtArmsLength : kAtSwordsLength)
                        : isStruck ? kAtBowshot
                                   : kFaceToFace) +
                       (rides(m_iType) ? kHorse : 0);
    // The front lies where the stronger ones have come to.
    const float push = strikes && isStruck ? getPush(team, foe) * kWidestScreen : 0;
    m_fCharge = m_bIsManned ? kToTheMiddle - kFront - stop + push : 0;
    const int shown = getShown(team, foe);
    m_iLooks = getLooks(team.roleName, m_iType, colours);
    m_iOthersLooks = others != 0 ? getLooks(team.roleName, others, colours) : m_iLooks;
    loadPictures(m_bIsManned ? std::min(static_cast<size_t>(shown), kMen) : 1);
    const float scale = BMLayout::size().width / kWidestScreen;
    m_pRanks = add(Node::create());
    m_pRanks->setScale(forward(side, scale), scale);
    if (m_bIsManned) addFollowing(options);
    if (m_bIsManned) addBanner(colours, team);
    // Nobody fights giants.
    addRanks(shown, getRoom(depth) * std::min(getSize(shown), 1.15f * getSize(getShown(foe, team))), options);
    if (isNamed || isNamedAbove) addSign(options);
    return true;
}

void Army::addSign(const Options& options) {
    Sprite* plate = add(createInColours("lord", options.colours),
                        {.at = {0, (options.isNamedAbove ? kNameAbove : kNameY) * m_pRanks->getScaleY()}, .z = 1});
    const TextStyle style{.font = "Title", .size = 34, .maxWidth = 0.7f * plate->getWidth()};
    m_pCount = plate->add(Label::create(std::to_string(m_iCount), style), {.at = plate->at(0.5f, 0.33f)});
    const std::string& lord = options.team.roleName;
    const TextStyle name{.font = "Name", .size = 22, .color = kOnCloth.caption, .maxWidth = 0.8f * plate->getWidth()};
    plate->add(Label::create(lord.empty() ? TranslateUI(Text::RebelTroops) : lord, name),
               {.at = plate->at(0.5f, 0.74f)});
}

void Army::loadPictures(size_t men) {
    for (size_t place = 0; place < men; ++place) {
        const size_t man = getMan(place);
        getPicture(kStands, man);
        if (!m_bIsManned) return;
        getPicture(kStrikes, man);
        // The others are needed later, and would keep the battle from its beginning.
        const float wait = kBetweenPictures * static_cast<float>(2 * place + 1);
        run(sequence(delay(wait), call({this, [this, man] { getPicture(kKneels, man); }}), delay(kBetweenPictures),
                     call({this, [this, man] { getPicture(kCheers, man); }})));
    }
}

const Ref<SpriteFrame>& Army::getPicture(Pose pose, size_t man) {
    constexpr const char* kNames[] = {"battle/warrior_", "battle/strike_", "battle/cheer_", "battle/fallen_"};
    Ref<SpriteFrame>& known = m_arrPictures[pose][man];
    if (known != nullptr || (!m_bIsManned && pose != kStands)) return known;
    const int looks = man % 2 == 1 ? m_iOthersLooks : m_iLooks;
    const int number = looks + 1'000'000 * static_cast<int>(man);
    const Ref<Sprite> picture = Sprite::create(kNames[pose] + std::to_string(number) + ".png");
    if (picture != nullptr) known = picture->getFrame();
    return known;
}

void Army::addBanner(Colours colours, const ItemPiece& team) {
    constexpr int kMammothRiders = 4;
    if (SoldierKind{m_iType}.house() == kMammothRiders) {
        // The beast itself comes with them.
        m_pRanks->add(Sprite::create("battle/mammoth.png"),
                      {.at = {-60, 60}, .z = -100, .anchor = {0.4f, 0.05f}, .scale = BMLayout::factor().value});
        return;
    }
    const float scale = BMLayout::factor().value;
    m_pRanks->add(createFlags("banner", colours, team),
                  {.at = Point{-96 + m_oAside.x, 170}, .z = -170, .anchor = {0.1f, 0}, .scale = 1.3f * scale});
    // A large one has another, farther back.
    if (m_iCount < kManyMen) return;
    m_pRanks->add(createFlags("banner", colours, team),
                  {.at = Point{-205, 240}, .z = -240, .anchor = {0.1f, 0}, .scale = 0.9f * scale});
}

void Army::addFollowing(const Options& options) {
    const auto put = [&](const std::string& picture, Point at, int row) {
        at.y *= options.depth;
        Sprite* sprite =
            m_pRanks->add(Sprite::create(picture), {.at = at,
                                                    .z = -toInt(at.y),
                                                    .anchor = {0.5f, 0},
                                                    .scale = getRoom(options.depth) * BMLayout::factor().value});
        if (sprite != nullptr) sprite->setColor(seenFrom(options.light, row));
        return sprite;
    };
    if (m_iCount >= kHostOf) m_pHost = put(formatStr("battle/host_%d.png", m_iLooks), kHost, 2);
    const auto& hero = options.team.hero;
    if (hero == nullptr) return;
    const bool isAhead = m_bStrikes && options.leadsCharge;
    const Captain& captain = isAhead ? kAhead : kBehind;
    const HeroLook look(hero->getBaseHeroId());
    m_pLeader = put(isAhead ? look.getCharge() : look.getRider(), captain.at, 0);
    // Where the ground ends soon, there is less sky above him, too.
    const float room = isAhead ? 1 : getRoom(options.depth);
    if (m_pLeader != nullptr) m_pLeader->setScale(room * captain.scale * m_pLeader->getScale());
    m_oAside = captain.men;
}

void Army::hideLeader(float wait, float seconds) {
    constexpr float kFade = 0.12f;
    if (m_pLeader == nullptr) return;
    m_pLeader->run(sequence(delay(wait), fadeOut(kFade), delay(seconds - 2 * kFade), fadeIn(kFade)));
}

void Army::addRanks(int count, float size, const Options& options) {
    for (int i = 0; i < count; ++i) {
        Spot spot = getSpot(i, size, m_iType, options.ground);
        spot.at = spot.at + m_oAside;
        spot.at.y *= options.depth;
        const size_t man = getMan(static_cast<size_t>(i));
        if (getPicture(kStands, man) == nullptr) return;
        Sprite* soldier =
            m_pRanks->add(Sprite::create(getPicture(kStands, man)), {.at = spot.at,
                                                                     .z = -toInt(spot.at.y) - 30 * spot.column,
                                                                     .anchor = kFeet,
                                                                     .scale = spot.scale * BMLayout::factor().value});
        soldier->setColor(seenFrom(options.light, spot.row));
        m_vecSoldiers.push_back({soldier, man});
        if (spot.column == 0) setPose(m_vecSoldiers.back(), kStrikes);
    }
}

void Army::setPose(const Soldier& soldier, Pose pose) {
    if (const Ref<SpriteFrame>& picture = getPicture(pose, soldier.man)) soldier.sprite->setFrame(picture);
}

void Army::shout(float seconds) {
    if (m_bIsManned) hop(seconds, 11);
}

void Army::hop(float seconds, float height) {
    constexpr float kStep = 0.12f;
    const int times = static_cast<int>(seconds / (2 * kStep));
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        const float up = height * (i % 2 == 0 ? 1 : 0.6f);
        m_vecSoldiers[i].sprite->run(
            sequence(delay(0.05f * static_cast<float>(i % 3)),
                     repeat(times, sequence(sineOut(moveBy(kStep, {0, up})), sineIn(moveBy(kStep, {0, -up}))))));
    }
}

void Army::go(float seconds, float way) {
    const float scale = m_pRanks->getScaleX();
    m_pRanks->run(moveBy(seconds, {way * scale, 0}));
    if (m_bIsManned) hop(seconds, rides(m_iType) ? 20 : 9);
}

void Army::march(float seconds) {
    // Riders come from farther away, at a gallop.
    const float way = (rides(m_iType) ? 1.7f : 1) * kToTheEdge;
    m_pRanks->setPosition({-way * m_pRanks->getScaleX(), 0});
    go(seconds, way);
}

void Army::raiseWeapons() {
    for (const Soldier& soldier : m_vecSoldiers) setPose(soldier, kStrikes);
}

void Army::charge(float seconds) {
    go(seconds, m_fCharge);
}

void Army::strike() {
    constexpr float kBlow = 0.09f;
    if (m_pLeader != nullptr && m_bStrikes)
        m_pLeader->run(together(sequence(moveBy(kBlow, {26, 10}), moveBy(0.24f, {-26, -10})),
                                sequence(rotateBy(kBlow, 9), rotateBy(0.24f, -9))));
    const float turn = m_bIsManned ? 16.0f : 5.0f;
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        const float wait = 0.04f * static_cast<float>(i * 3 % 5);
        // Into the foe, and thrown back by his shield.
        if (m_bIsManned)
            m_vecSoldiers[i].sprite->run(
                sequence(delay(wait), moveBy(kBlow, {16, 0}), moveBy(0.06f, {-26, 5}), moveBy(0.2f, {10, -5})));
        m_vecSoldiers[i].sprite->run(sequence(
            delay(wait), repeat(2, sequence(rotateBy(kBlow, turn), rotateBy(kBlow, -turn - 4), rotateBy(kBlow, 4)))));
    }
}

void Army::catchShots(const char* shot) {
    constexpr int kShieldBearers = 150;
    if (SoldierKind{m_iType}.inHouse() != kShieldBearers) return;
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        // Every other one holds his shield aside.
        if (m_vecSoldiers[i].man % 2 == 1) continue;
        Sprite* man = m_vecSoldiers[i].sprite;
        const float higher = 0.05f * static_cast<float>(i * 2 % 3);
        Sprite* stuck = man->add(Sprite::create(shot), {.at = man->at(0.47f, 0.44f + higher), .anchor = {0, 0.5f}});
        if (stuck == nullptr) return;
        // It came from the foe.
        stuck->setFlipX(true);
        stuck->setRotation(-14 - 9 * static_cast<float>(i % 3));
    }
}

void Army::setCount(int count) {
    if (m_pCount != nullptr) m_pCount->setText(std::to_string(count));
    const float share = static_cast<float>(m_iCount - count) / static_cast<float>(std::max(m_iCount, 1));
    const int standing = static_cast<int>(m_vecSoldiers.size());
    // One stays as long as anybody does.
    const int fallen = std::clamp(toInt(std::ceil(static_cast<float>(standing) * share)), 0,
                                  std::max(standing - (count > 0 ? 1 : 0), 0));
    m_iCount = count;
    if (m_pHost != nullptr && count < kHostOf / 2) {
        m_pHost->run(together(moveBy(0.8f, {-kToTheEdge, 0}), fadeOut(0.8f)));
        m_pHost = nullptr;
    }
    // Some sink on their knees, the others run.
    for (int i = 0; i < fallen; ++i)
        fall(m_vecSoldiers[static_cast<size_t>(i)], 0.05f * static_cast<float>(i), i % 3 == 2);
    m_vecSoldiers.erase(m_vecSoldiers.begin(), m_vecSoldiers.begin() + fallen);
}

void Army::fall(const Soldier& soldier, float wait, bool runs) {
    constexpr float kFall = 0.42f;
    soldier.sprite->stopAllActions();
    const Ref<SpriteFrame>& picture = getPicture(runs ? kStands : kKneels, soldier.man);
    if (picture == nullptr || !m_bIsManned) {
        soldier.sprite->run(sequence(delay(wait), together(rotateBy(kFall, -12), fadeOut(kFall)), removeSelf()));
        return;
    }
    soldier.sprite->run(sequence(delay(wait), removeSelf()));
    // He is seen also when his army has gone.
    Point from = m_pFallen->toNode(m_pRanks->toWorld(soldier.sprite->getPosition()));
    const Point scale{m_pRanks->getScaleX(), m_pRanks->getScaleY()};
    Sprite* man = m_pFallen->add(Sprite::create(picture), {.at = from, .anchor = kFeet});
    man->setScale(scale.x * soldier.sprite->getScale(), scale.y * soldier.sprite->getScale());
    man->setColor(soldier.sprite->getColor());
    man->setVisible(false);
    // Sooner or later he takes to his heels.
    constexpr float kStep = 0.11f;
    const Point hop{0, 12 * scale.y};
    const auto turn = [man, away = getPicture(kStands, soldier.man)] {
        man->setFrame(away);
        man->setScaleX(-man->getScaleX());
    };
    const auto flight =
        sequence(call({man, turn}),
                 togetherWithFirst(moveBy(1.2f, {-(kToTheMiddle + kToTheEdge) * scale.x, 0}),
                                   repeat(6, sequence(sineOut(moveBy(kStep, hop)), sineIn(moveBy(kStep, hop * -1))))),
                 removeSelf());
    if (runs) {
        man->setZOrder(-toInt(from.y));
        man->run(sequence(delay(wait), ::show(), flight));
        return;
    }
    // No two kneel alike, and nobody below those who go on: they come to lie before them.
    const int dice = toInt(from.y) + 5 * static_cast<int>(m_pFallen->getChildren().size());
    const float front = m_pFallen->toNode(m_pRanks->toWorld({})).y;
    // Who waits for the foe has men close behind him.
    const float backwards = m_bStrikes ? 20 + 46 * static_cast<float>(dice % 4) : 8 * static_cast<float>(dice % 4);
    const Point end{from.x - backwards * scale.x, front - (14 + static_cast<float>(dice * 23 % 24)) * scale.y};
    // Nobody flies over the horse of whoever rides ahead: he falls beside it.
    if (m_oAside.y > 0) from.y = std::min(from.y, end.y);
    man->setPosition(from);
    const Point back = end - from;
    man->setZOrder(-toInt(end.y));
    // The blow throws him back, and he sinks on his knee.
    const Point up{0, (14 + static_cast<float>(dice % 5) * 4) * scale.y};
    const auto sway = [this](float degrees) { return sineInOut(rotateTo(0.3f, forward(m_eSide, degrees))); };
    man->setRotation(forward(m_eSide, -10));
    man->run(sequence(
        delay(wait), ::show(),
        together(curveTo(kFall, {from + back / 3 + up, end - back * 0.3f + up, end}), sineIn(rotateTo(kFall, 0))),
        repeat(3, sequence(sway(-2), sway(2))), rotateTo(0.1f, 0), delay(0.1f * static_cast<float>(dice % 5)), flight));
}

void Army::stepBack(bool leaves) {
    if (leaves && isBuilding(m_iType)) {
        for (const Soldier& one : m_vecSoldiers) one.sprite->run(fadeOut(0.5f));
        return;
    }
    if (leaves) {
        runAway(1.1f);
        // He turns his back on nobody.
        if (m_pLeader != nullptr) m_pLeader->setScaleX(-m_pLeader->getScaleX());
        return;
    }
    for (const Soldier& soldier : m_vecSoldiers) setPose(soldier, kStands);
    go(0.45f, -m_pRanks->getPosition().x / m_pRanks->getScaleX());
}

void Army::runAway(float seconds) {
    for (const Soldier& soldier : m_vecSoldiers) setPose(soldier, kStands);
    for (const Ref<Node>& part : m_pRanks->getChildren()) part->setScaleX(-part->getScaleX());
    if (m_pCount != nullptr) m_pCount->getParent()->run(sequence(delay(1.5f), hide()));
    go(seconds, -kToTheEdge - m_pRanks->getPosition().x / m_pRanks->getScaleX());
}

void Army::cheer(float seconds) {
    for (const Soldier& soldier : m_vecSoldiers) setPose(soldier, kCheers);
    if (m_bIsManned) hop(seconds, 24);
}

void Army::triumph() {
    if (m_vecSoldiers.empty() || !m_bIsManned) return;
    constexpr float kWay = 0.9f;
    go(kWay, kToTheMiddle - m_pRanks->getPosition().x / m_pRanks->getScaleX());
    // On both sides of their leader, the ranks behind one another.
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        constexpr size_t kInRank = 6;
        const size_t rank = i / kInRank;
        const auto back = static_cast<float>(rank);
        const auto fromLeader = static_cast<float>(i % kInRank / 2);
        const float side = i % 2 == 0 ? 1 : -1;
        Sprite* soldier = m_vecSoldiers[i].sprite;
        const Point place{side * (kForLeader / 2 - 26 * back + (96 - 16 * back) * fromLeader),
                          16 * fromLeader + 66 * back};
        soldier->setZOrder(-toInt(place.y));
        // They turn to one another, not to a foe.
        soldier->setFlipX(place.x > 0);
        soldier->run(sequence(delay(kWay), forever(sequence(sineInOut(rotateTo(0.3f, i % 2 == 0 ? 9 : -5)),
                                                            sineInOut(rotateTo(0.3f, i % 2 == 0 ? -4 : 10))))));
        soldier->run(together(moveBy(kWay, place - soldier->getPosition()),
                              scaleTo(kWay, (1.16f - 0.2f * back) * kSoldierSize * BMLayout::factor().value)));
        setPose(m_vecSoldiers[i], kCheers);
    }
    run(sequence(delay(kWay), call({this, [this] { cheer(8); }})));
}

void Army::flee(float seconds) {
    runAway(seconds);
    m_pRanks->add(Sprite::create("shot/whiteFlag.png"),
                  {.at = {0, 110}, .z = -1, .anchor = {0.1f, 0}, .scale = BMLayout::factor().value});
    m_pRanks->run(sequence(delay(seconds), hide()));
}
