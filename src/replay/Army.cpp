#include "replay/Army.h"

#include <algorithm>
#include <cmath>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "replay/Formation.h"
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
constexpr float kToTheMiddle = (0.5f - Army::kCampX) * kWidestScreen;
/// Until nobody is seen any more.
constexpr float kToTheEdge = 420;

/// Of the pictures of those who stand in front.
constexpr float kTall = 1.3f;
constexpr float kLeaderTall = 1.45f;
constexpr float kEngineTall = 1.2f;

// From the middle of a fight to the feet of one of both.
constexpr float kArmsLength = 94;
constexpr float kLancesLength = 150;
constexpr float kLeadersLength = 165;
constexpr float kLeadersRoom = 48;
/// How far the others press forward.
constexpr float kPress = 70;
/// Above the last one who runs.
constexpr Point kFlag{-20, 190};
/// By a blow, until he lies there.
constexpr float kThrown = 36;
/// After the swords have met.
constexpr float kUntilHit = 0.14f;

constexpr int kManyMen = 40;
/// Behind the first ranks of so many there are others, down to the horizon.
constexpr int kHostOf = 12;
constexpr Point kHost{-150, 340};
/// Where he waits who rides ahead of his men.
constexpr Point kAhead{-210, 230};
/// Where he is seen above their heads, and how large.
constexpr Point kBehind{0, 230};
constexpr float kBehindTall = 1.3f;

constexpr float kBetweenPictures = 0.06f;

/// Where somebody stands on his picture.
constexpr Point kFeet{0.46f, 0.05f};

/// For how many men there is room in front: a horse takes more of it, and so does a leader.
int getRoomForMen(const ItemPiece& team, const ItemPiece& foe) {
    const int room = isOnHorse(team.soldierType) || isOnHorse(foe.soldierType) ? 2 : 3;
    return std::min(std::max(team.countBefore, 0), team.hero != nullptr ? room - 1 : room);
}

/// How many stand for so many: each has a foe of his own.
size_t getShown(const ItemPiece& team, const ItemPiece& foe) {
    const int count = std::max(team.countBefore, 0);
    if (team.soldierType < 100'000) return static_cast<size_t>(std::min(count, 1));
    if (!isManned(team.soldierType)) return static_cast<size_t>(std::min(count, 3));
    const int men = getRoomForMen(team, foe);
    if (!isManned(foe.soldierType)) return static_cast<size_t>(men);
    return static_cast<size_t>(std::min(men, getRoomForMen(foe, team) + (foe.hero != nullptr ? 1 : 0)));
}

/// Those who are farther away lie in the haze.
Color seenFrom(Color light, float up) {
    const auto dim = [up](uint8_t part, float by) {
        return static_cast<uint8_t>(std::max(static_cast<float>(part) - by * up / 150, 0.0f));
    };
    return {dim(light.red, 26), dim(light.green, 23), dim(light.blue, 13)};
}

/// Where the ground ends soon, they are smaller, too.
float getRoom(float depth) {
    return 0.4f + 0.6f * depth;
}

/// The units of such a length.
float toUnits(float pixels) {
    return pixels * BMLayout::size().width / kWidestScreen;
}

/// He leaps, so often that he is on his feet again in the end.
Ref<Action> hop(float seconds, float height) {
    constexpr float kStep = 0.1f;
    const Point up{0, toUnits(height)};
    return repeat(std::max(toInt(seconds / kStep / 2), 1),
                  sequence(sineOut(moveBy(kStep, up)), sineIn(moveBy(kStep, up * -1))));
}

}  // namespace

bool Army::init(const Options& options) {
    const ItemPiece& team = options.team;
    m_eSide = options.side;
    m_pField = options.field;
    m_iType = team.soldierType;
    m_iCount = team.countBefore;
    m_iRound = static_cast<size_t>(options.round);
    m_fDepth = options.depth;
    m_bIsManned = isManned(m_iType);
    m_bStrikes = ::fightsHandToHand(m_iType);
    const bool isStruck = ::fightsHandToHand(options.foe.soldierType);
    m_bMeets = m_bStrikes || isStruck;
    const auto isLed = [&](const ItemPiece& side) {
        return options.leadsCharge && side.hero != nullptr && ::fightsHandToHand(side.soldierType);
    };
    m_bIsLed = isLed(team);
    // The front lies where the stronger ones have come to.
    m_fPush = 0.25f * getPush(team, options.foe) * kWidestScreen;
    m_iLooks = getLooks(team.roleName, m_iType, options.colours);
    m_iOthersLooks = options.others != 0 ? getLooks(team.roleName, options.others, options.colours) : m_iLooks;
    const size_t shown = getShown(team, options.foe);
    m_iFoes = getShown(options.foe, team);
    const bool areRiders = ::isOnHorse(m_iType) || ::isOnHorse(options.foe.soldierType);
    m_oFight = getFight(options.fight, areRiders, std::min(shown, m_iFoes) < 2);
    if (m_bIsLed != isLed(options.foe)) m_fLeadersRoom = forward(m_eSide, m_bIsLed ? kLeadersRoom : -kLeadersRoom);
    loadPictures(shown, team.countAfter);
    setPosition({mirror(m_eSide, kCampX) * BMLayout::size().width, options.feet * BMLayout::size().height});
    m_pFollowing = add(Node::create());
    m_pFollowing->setScale(forward(m_eSide, toUnits(1)), toUnits(1));
    if (m_bIsManned) {
        addHost(options);
        addBanner(options.colours, team);
        addLeader(options);
    }
    addRanks(shown, options);
    if (options.isNamed || options.isNamedAbove) addSign(options);
    return true;
}

void Army::addSign(const Options& options) {
    Sprite* plate = add(createInColours("lord", options.colours),
                        {.at = {0, toUnits(options.isNamedAbove ? kNameAbove : kNameY)}, .z = 1});
    if (plate == nullptr) return;
    const TextStyle style{.font = "Title", .size = 34, .maxWidth = 0.7f * plate->getWidth()};
    m_pCount = plate->add(Label::create(std::to_string(m_iCount), style), {.at = plate->at(0.5f, 0.33f)});
    const std::string& lord = options.team.roleName;
    const TextStyle name{.font = "Name", .size = 22, .color = kOnCloth.caption, .maxWidth = 0.8f * plate->getWidth()};
    plate->add(Label::create(lord.empty() ? TranslateUI(Text::RebelTroops) : lord, name),
               {.at = plate->at(0.5f, 0.74f)});
}

void Army::loadPictures(size_t men, int left) {
    const auto [firstFallen, endOfFallen] = chooseFallen(men, left);
    int wait = 0;
    for (size_t place = 0; place < men; ++place) {
        const size_t man = getMan(place);
        getPicture(kStands, man);
        if (!m_bIsManned) return;
        getPicture(kStrikes, man);
        // The others are needed later, and would keep the battle from its beginning.
        const bool falls = place >= firstFallen && place < endOfFallen;
        for (const Pose pose : falls ? std::vector{kParries, kReels, kKneels} : std::vector{kParries, kCheers})
            run(sequence(delay(kBetweenPictures * static_cast<float>(++wait)),
                         call({this, [this, pose, man] { getPicture(pose, man); }})));
    }
}

const Ref<SpriteFrame>& Army::getPicture(Pose pose, size_t man) {
    constexpr const char* kNames[] = {"battle/warrior_", "battle/strike_", "battle/parry_",
                                      "battle/reel_",    "battle/cheer_",  "battle/fallen_"};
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
    const float scale = BMLayout::factor().value;
    if (SoldierKind{m_iType}.house() == kMammothRiders) {
        // The beast itself comes with them.
        m_pFollowing->add(Sprite::create("battle/mammoth.png"),
                          {.at = {-60, 200}, .z = -200, .anchor = {0.4f, 0.05f}, .scale = scale});
        return;
    }
    const auto raise = [&](Point at, float size) {
        m_vecBanners.push_back(m_pFollowing->add(
            createFlags("banner", colours, team),
            {.at = {at.x, at.y * m_fDepth}, .z = -toInt(at.y), .anchor = {0.1f, 0}, .scale = size * scale}));
    };
    raise({-60, 270}, 1.3f);
    // A large one has another, farther back.
    if (m_iCount >= kManyMen) raise({-205, 330}, 0.9f);
}

void Army::addHost(const Options& options) {
    if (m_iCount < kHostOf) return;
    m_pHost = m_pFollowing->add(Sprite::create(formatStr("battle/host_%d.png", m_iLooks)),
                                {.at = {kHost.x, kHost.y * m_fDepth},
                                 .z = -toInt(kHost.y),
                                 .anchor = {0.5f, 0},
                                 .scale = getRoom(m_fDepth) * BMLayout::factor().value});
    if (m_pHost != nullptr) m_pHost->setColor(seenFrom(options.light, kHost.y));
}

void Army::addLeader(const Options& options) {
    const auto& hero = options.team.hero;
    if (hero == nullptr) return;
    const HeroLook look = getLook(options.team, options.colours);
    if (m_bIsLed) {
        m_oLeader = {.sprite = Ref(m_pField->add(Sprite::create(look.getCharge()), {.anchor = {0.5f, 0}})),
                     .home = kAhead,
                     .tall = kLeaderTall};
        if (m_oLeader.sprite == nullptr) return;
        putHome(m_oLeader);
    } else {
        m_oLeader.sprite = Ref(m_pFollowing->add(
            Sprite::create(look.getRider()), {.at = kBehind,
                                              .z = -toInt(kBehind.y),
                                              .anchor = {0.5f, 0},
                                              .scale = kBehindTall * getRoom(m_fDepth) * BMLayout::factor().value}));
        if (m_oLeader.sprite == nullptr) return;
    }
    m_oLeader.sprite->setColor(options.light);
}

void Army::addRanks(size_t count, const Options& options) {
    const std::span<const Point> formation = getFormation(m_iType, options.ground);
    for (size_t i = 0; i < std::min(count, formation.size()); ++i) {
        const size_t man = getMan(i);
        if (getPicture(kStands, man) == nullptr) return;
        const Fighter soldier{.sprite = Ref(m_pField->add(Sprite::create(getPicture(kStands, man)), {.anchor = kFeet})),
                              .man = man,
                              .home = formation[i],
                              .tall = m_bIsManned ? kTall : kEngineTall};
        putHome(soldier);
        soldier.sprite->setColor(seenFrom(options.light, soldier.home.y));
        m_vecSoldiers.push_back(soldier);
        if (i == 0) setPose(soldier, kStrikes);
    }
}

Point Army::toField(Point place) const {
    return getPosition() + Point{forward(m_eSide, toUnits(kToTheMiddle + place.x)), toUnits(place.y * m_fDepth)};
}

size_t Army::countPairs() const {
    return std::min({getFighters().size(), m_iFoes, m_oFight.size()});
}

Point Army::getPair(size_t pair) const {
    const bool isLeaders = pair + 1 >= m_oFight.size();
    return isLeaders ? m_oFight.back() + Point{m_fLeadersRoom, 0} : m_oFight[pair];
}

Point Army::getMeeting(size_t pair, float up) const {
    const Point at = getPair(pair);
    return toField({forward(m_eSide, at.x) + m_fPush, at.y}) +
           Point{0, toUnits(up * getSizeAt(at.y) * getRoom(m_fDepth))};
}

float Army::getScaleAt(const Fighter& fighter, float up) const {
    return toUnits(fighter.tall * getSizeAt(up) * getRoom(m_fDepth) * BMLayout::factor().value);
}

void Army::putHome(const Fighter& fighter) const {
    const Point at = toField(fighter.home);
    const float scale = getScaleAt(fighter, fighter.home.y);
    fighter.sprite->setPosition(at);
    fighter.sprite->setZOrder(-toInt(at.y));
    fighter.sprite->setScale(forward(m_eSide, scale), scale);
}

void Army::setPose(const Fighter& soldier, Pose pose) {
    if (const Ref<SpriteFrame>& picture = getPicture(pose, soldier.man)) soldier.sprite->setFrame(picture);
}

std::vector<Army::Fighter> Army::getFighters() const {
    std::vector<Fighter> all = m_vecSoldiers;
    if (m_bIsLed && m_oLeader.sprite != nullptr) all.push_back(m_oLeader);
    return all;
}

void Army::runTo(const Fighter& fighter, float seconds, Point place) const {
    const Point end = toField(place);
    const float scale = getScaleAt(fighter, place.y);
    fighter.sprite->stopAllActions();
    fighter.sprite->setRotation(0);
    fighter.sprite->setZOrder(-toInt(end.y));
    fighter.sprite->run(together(moveBy(seconds, end - fighter.sprite->getPosition()), hop(seconds, 12),
                                 scaleTo(seconds, forward(m_eSide, scale), scale)));
}

void Army::march(float seconds, bool areOthersThere) {
    const Point way{forward(m_eSide, toUnits(kToTheEdge)), 0};
    const auto come = [&](Node& node) {
        node.setPosition(node.getPosition() - way);
        node.run(together(moveBy(seconds, way), hop(seconds, 12)));
    };
    for (const Fighter& soldier : m_vecSoldiers) come(*soldier.sprite);
    if (areOthersThere) return;
    come(*m_pFollowing);
    if (m_bIsLed && m_oLeader.sprite != nullptr) come(*m_oLeader.sprite);
}

void Army::shout(float seconds) {
    if (!m_bIsManned) return;
    for (const Fighter& one : m_vecSoldiers) one.sprite->run(hop(seconds, 11));
}

void Army::raiseWeapons() {
    for (const Fighter& soldier : m_vecSoldiers) setPose(soldier, kStrikes);
}

void Army::charge(float seconds) {
    if (!m_bIsManned || !m_bMeets) return;
    const std::vector<Fighter> fighters = getFighters();
    for (size_t i = 0; i < fighters.size(); ++i) {
        const bool isLeader = i == m_vecSoldiers.size();
        const float reach = isLeader ? kLeadersLength : isOnHorse(m_iType) ? kLancesLength : kArmsLength;
        runTo(fighters[i], seconds, getPlaceOfFight(isLeader ? m_oFight.size() - 1 : i, reach));
    }
    // All others press forward behind them.
    m_pFollowing->run(together(moveBy(seconds, {forward(m_eSide, toUnits(kPress)), 0}), hop(seconds, 8)));
}

Point Army::getPlaceOfFight(size_t place, float reach) const {
    const Point meeting = getPair(place);
    return {forward(m_eSide, meeting.x) + m_fPush - reach * getSizeAt(meeting.y), meeting.y};
}

std::pair<size_t, size_t> Army::chooseFallen(size_t standing, int left) const {
    const float share = static_cast<float>(m_iCount - left) / static_cast<float>(std::max(m_iCount, 1));
    // One stays as long as anybody does.
    const size_t most = left > 0 && standing > 0 ? standing - 1 : standing;
    const auto fallen = static_cast<size_t>(std::ceil(static_cast<float>(standing) * std::clamp(share, 0.0f, 1.0f)));
    const size_t first = m_fPush > 0 ? standing - std::min(fallen, most) : 0;
    return {first, first + std::min(fallen, most)};
}

void Army::fight(int left) {
    if (m_pCount != nullptr) m_pCount->setText(std::to_string(left));
    const auto [first, end] = chooseFallen(m_vecSoldiers.size(), left);
    m_iCount = left;
    if (m_pHost != nullptr && left < kHostOf / 2) {
        m_pHost->run(together(moveBy(0.8f, {-kToTheEdge, 0}), fadeOut(0.8f)));
        m_pHost = nullptr;
    }
    if (m_oLeader.sprite != nullptr && m_bIsLed)
        m_oLeader.sprite->run(repeat(3, sequence(thrust(30, -8), delay(0.1f))));
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        // They strike in turns with their foes.
        const bool begins = (i % 2 == 0) == (m_eSide == BattleSide::Attack);
        if (m_bIsManned && m_bMeets) exchangeBlows(m_vecSoldiers[i], begins);
    }
    // Some sink on their knees, the others run.
    for (size_t i = first; i < end; ++i)
        fall(m_vecSoldiers[i], 0.1f * static_cast<float>(i - first), (i - first) % 4 == 3);
    m_vecSoldiers.erase(m_vecSoldiers.begin() + static_cast<std::ptrdiff_t>(first),
                        m_vecSoldiers.begin() + static_cast<std::ptrdiff_t>(end));
}

Ref<Action> Army::thrust(float way, float degrees) const {
    constexpr float kBlow = 0.09f;
    const Point there{forward(m_eSide, toUnits(way)), 0};
    const float turn = forward(m_eSide, degrees);
    return together(sequence(moveBy(kBlow, there), moveBy(2 * kBlow, there * -1)),
                    sequence(rotateBy(kBlow, turn), rotateBy(2 * kBlow, -turn)));
}

void Army::exchangeBlows(const Fighter& soldier, bool begins) {
    const auto take = [this, soldier](Pose pose) {
        return call({this, [this, soldier, pose] { setPose(soldier, pose); }});
    };
    const auto strikes = sequence(take(kStrikes), thrust(24, 10), delay(0.12f));
    const auto parries = sequence(take(kParries), thrust(-12, -6), delay(0.12f));
    soldier.sprite->run(forever(begins ? sequence(strikes, parries) : sequence(parries, strikes)));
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

void Army::fall(const Fighter& soldier, float wait, bool runs) {
    constexpr float kFall = 0.42f;
    Sprite* man = soldier.sprite.get();
    if (!m_bIsManned) {
        man->run(sequence(delay(wait), together(rotateBy(kFall, -12), fadeOut(kFall)), removeSelf()));
        return;
    }
    const Ref<SpriteFrame> reels = getPicture(kReels, soldier.man);
    const Ref<SpriteFrame> kneels = getPicture(kKneels, soldier.man);
    const auto show = [man](const Ref<SpriteFrame>& picture) {
        return call({man, [man, picture] {
                         if (picture != nullptr) man->setFrame(picture);
                     }});
    };
    const auto stop = [man] {
        man->stopAllActions();
        man->setRotation(0);
    };
    // No two lie alike.
    const int dice = toInt(soldier.home.x) + toInt(soldier.home.y) + static_cast<int>(m_iRound);
    const float size = getSizeAt(soldier.home.y);
    const Point back =
        Point{forward(m_eSide, -kThrown - 9 * static_cast<float>(std::abs(dice) % 5)), -12} * toUnits(size);
    const Point up{0, toUnits(54 * size)};
    const auto land = [=, this] {
        stop();
        man->run(sequence(
            show(reels),
            together(curveBy(kFall, {back / 3 + up, back * 0.7f + up, back}),
                     sequence(rotateBy(kFall / 2, forward(m_eSide, -16)), rotateBy(kFall / 2, forward(m_eSide, 16)))),
            show(kneels), delay(runs ? 0.1f : 1.5f + 0.2f * static_cast<float>(std::abs(dice) % 4)),
            getFlight(soldier)));
    };
    // His foe's blow is still to come.
    man->run(sequence(delay(wait + kUntilHit), call({man, land})));
}

Ref<Action> Army::getFlight(const Fighter& soldier) {
    constexpr float kSeconds = 1.2f;
    const auto turn = [man = soldier.sprite.get(), away = getPicture(kStands, soldier.man)] {
        if (away != nullptr) man->setFrame(away);
        man->setScaleX(-man->getScaleX());
    };
    return sequence(call({soldier.sprite.get(), turn}), getWayHome(kSeconds), removeSelf());
}

void Army::stepBack() {
    constexpr float kSeconds = 0.45f;
    for (const Fighter& one : getFighters()) runTo(one, kSeconds, one.home);
    for (const Fighter& soldier : m_vecSoldiers) setPose(soldier, kStands);
    m_pFollowing->run(moveTo(kSeconds, {}));
}

void Army::goHome(float seconds) {
    for (const Fighter& one : getFighters()) {
        one.sprite->stopAllActions();
        one.sprite->setRotation(0);
        one.sprite->setScaleX(-one.sprite->getScaleX());
    }
    for (const Fighter& soldier : m_vecSoldiers) setPose(soldier, kStands);
    for (const Ref<Node>& part : m_pFollowing->getChildren()) part->setScaleX(-part->getScaleX());
    if (m_pCount != nullptr) m_pCount->getParent()->run(sequence(delay(1.5f), hide()));
    m_pFollowing->run(getWayHome(seconds));
    for (const Fighter& one : getFighters()) one.sprite->run(getWayHome(seconds));
}

Ref<Action> Army::getWayHome(float seconds) const {
    return together(moveBy(seconds, {forward(m_eSide, -toUnits(kWidestScreen)), 0}), hop(seconds, 12));
}

void Army::cheer(float seconds) {
    if (!m_bIsManned) return;
    for (const Fighter& soldier : m_vecSoldiers) {
        soldier.sprite->stopAllActions();
        soldier.sprite->setRotation(0);
        setPose(soldier, kCheers);
        soldier.sprite->run(hop(seconds, 24));
    }
}

void Army::triumph() {
    if (m_vecSoldiers.empty() || !m_bIsManned) return;
    constexpr float kWay = 0.9f;
    const std::vector<Fighter> fighters = getFighters();
    const size_t men = m_vecSoldiers.size();
    // On both sides of their leader, who comes last.
    for (size_t i = 0; i < fighters.size(); ++i) {
        const Point place = getPlaceOfTriumph(i == men ? 0 : i + fighters.size() - men);
        runTo(fighters[i], kWay, place);
        // They turn to one another, not to a foe.
        if (place.x > 0) fighters[i].sprite->setFlipX(true);
    }
    run(sequence(delay(kWay), call({this, [this] { cheer(8); }})));
}

void Army::flee(float seconds) {
    goHome(seconds);
    Sprite* flag = m_pField->add(Sprite::create("shot/whiteFlag.png"),
                                 {.at = toField(kFlag), .z = 1, .anchor = {0.1f, 0}, .scale = toUnits(1.4f)});
    if (flag != nullptr) flag->run(sequence(getWayHome(seconds), removeSelf()));
    m_pFollowing->run(sequence(delay(seconds), hide()));
}

void Army::hideTall(float wait, float seconds, bool withLeader) {
    constexpr float kFade = 0.12f;
    std::vector<Sprite*> tall = m_vecBanners;
    if (withLeader) tall.push_back(m_oLeader.sprite.get());
    // Whatever they do meanwhile.
    for (Sprite* one : tall) {
        if (one == nullptr) continue;
        run(sequence(delay(wait), on(one, fadeOut(kFade)), delay(seconds - 2 * kFade), on(one, fadeIn(kFade))));
    }
}

void Army::vanish() {
    setVisible(false);
    for (const Fighter& one : getFighters()) one.sprite->setVisible(false);
}

void Army::leave(bool isRelieved) {
    const bool runs = isRelieved && m_bIsManned;
    for (const Fighter& soldier : m_vecSoldiers) {
        soldier.sprite->stopAllActions();
        runs ? static_cast<void>(soldier.sprite->run(getFlight(soldier))) : soldier.sprite->removeFromParent();
    }
    if (m_bIsLed && m_oLeader.sprite != nullptr) m_oLeader.sprite->removeFromParent();
    removeFromParent();
}
