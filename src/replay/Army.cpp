#include "replay/Army.h"

#include <algorithm>
#include <cmath>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/Formation.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"

namespace {

// All lengths are in the pixels of the widest screen.
/// Of the lord and his number.
constexpr float kNameY = -52;
constexpr float kNameAbove = 452;
/// Until nobody is seen any more.
constexpr float kToTheEdge = 420;

/// Of the pictures of those who stand in front.
constexpr float kTall = 1.16f;
constexpr float kRidersTall = 1.26f;
constexpr float kLeaderTall = 1.42f;
constexpr float kEngineTall = 1.2f;

/// How far the others press forward.
constexpr float kPress = 40;
/// Above the last one who runs.
constexpr Point kFlag{-60, 190};

constexpr int kManyMen = 40;
/// Behind the first ranks of so many there are others, down to the horizon.
constexpr int kHostOf = 12;
constexpr float kHostSize = 0.84f;
constexpr Point kHost{-150, 396};
/// They take turns, so that neighbours differ.
constexpr size_t kMen = 5;
/// Where those of a team stand who are seen in front.
std::vector<Point> getHomes(const ItemPiece& team, FieldLook look) {
    const std::span<const Point> places = getFormation(team.soldierType, look);
    std::vector<Point> homes(places.begin(), places.end());
    // The second place is their leader's.
    if (team.hero != nullptr) homes.erase(homes.begin() + 1);
    const auto men = static_cast<size_t>(std::max(team.countBefore, 0));
    homes.resize(std::min({men, homes.size(), team.soldierType < 100'000 ? 1 : homes.size()}));
    return homes;
}

}  // namespace

bool Army::init(const Options& options) {
    const ItemPiece& team = options.team;
    m_eSide = options.side;
    m_pField = options.field;
    m_oGround = options.ground;
    m_iType = team.soldierType;
    m_iCount = team.countBefore;
    m_iLeft = team.countAfter;
    m_eManner = getManner(team, options.foe);
    m_eFoesManner = getManner(options.foe, team);
    m_bIsStronger = isStronger(team, options.foe);
    m_bIsFoeLed = options.foe.hero != nullptr;
    m_bHasOthers = options.others != 0;
    // Each other time he leaves it to his men.
    m_bLeaderStorms =
        team.hero != nullptr && m_eManner == Manner::Storms && m_bIsStronger && !m_bIsFoeLed && options.round % 2 == 1;
    m_iFoes = getHomes(options.foe, options.look).size();
    setPosition({mirror(m_eSide, kCampX) * BMLayout::size().width, options.ground.feet * BMLayout::size().height});
    m_pFollowing = add(Node::create());
    m_pFollowing->setScale(forward(m_eSide, Ground::toUnits(1)), Ground::toUnits(1));
    if (isManned(m_iType)) {
        addHost(options);
        addBanner(options.colours, team);
        addLeader(options);
        if (options.hasWarBanner) addWarBanner(options);
    }
    if (options.riders != 0 && m_eManner == Manner::Storms && m_bIsStronger) addRiders(options);
    addRanks(options);
    if (options.look == FieldLook::Ruins && m_eSide == BattleSide::Defence && options.round == 0 && !runs())
        climbColumns(options.litter != nullptr ? *options.litter : *m_pField);
    if (options.isNamed || options.isNamedAbove) addSign(options);
    return true;
}

void Army::readAhead(const ItemPiece& team, Colours colours) {
    const int looks = getLooks(team.roleName, team.soldierType, colours);
    const auto read = [](const std::string& picture) { pictures().readAhead(picture); };
    if (!isManned(team.soldierType)) return;
    if (team.countBefore >= kHostOf) read(formatStr("battle/host_%d.png", looks));
    if (team.hero != nullptr) read(getLook(team, colours).getRider());
    const int men = std::min(team.countBefore, 3);
    for (int man = 0; man < men; ++man) read(formatStr("battle/warrior_%d.png", looks + kNeighbour * man));
}

void Army::addSign(const Options& options) {
    Sprite* plate = add(createInColours("lord", options.colours),
                        {.at = {0, Ground::toUnits(options.isNamedAbove ? kNameAbove : kNameY)}, .z = 1});
    if (plate == nullptr) return;
    const TextStyle style{.font = "Title", .size = 34, .maxWidth = 0.7f * plate->getWidth()};
    m_pCount = plate->add(Label::create(std::to_string(m_iCount), style), {.at = plate->at(0.5f, 0.33f)});
    const std::string& lord = options.team.roleName;
    const TextStyle name{.font = "Name", .size = 22, .color = kOnCloth.caption, .maxWidth = 0.8f * plate->getWidth()};
    plate->add(Label::create(lord.empty() ? TranslateUI(Text::RebelTroops) : lord, name),
               {.at = plate->at(0.5f, 0.74f)});
}

void Army::addBanner(Colours colours, const ItemPiece& team) {
    constexpr int kMammothRiders = 4;
    const float scale = BMLayout::factor().value;
    const float depth = m_oGround.depth;
    if (SoldierKind{m_iType}.house() == kMammothRiders) {
        // The beast itself comes with them.
        m_pFollowing->add(Sprite::create("battle/mammoth.png"),
                          {.at = {-60, 200}, .z = -200, .anchor = {0.4f, 0.05f}, .scale = scale});
        return;
    }
    const auto raise = [&](Point at, float size) {
        m_vecBanners.push_back(m_pFollowing->add(
            createFlags("banner", colours, team),
            {.at = {at.x, at.y * depth}, .z = -toInt(at.y), .anchor = {0.1f, 0}, .scale = size * scale}));
    };
    raise({-60, 300}, 1.2f);
    // A large one has another, farther back.
    if (m_iCount >= kManyMen) raise({-205, 330}, 0.9f);
}

void Army::addHost(const Options& options) {
    if (m_iCount < kHostOf) return;
    const int looks = getLooks(options.team.roleName, m_iType, options.colours);
    m_pHost = m_pFollowing->add(Sprite::create(formatStr("battle/host_%d.png", looks)),
                                {.at = {kHost.x, kHost.y * m_oGround.depth},
                                 .z = -toInt(kHost.y),
                                 .anchor = {0.5f, 0},
                                 .scale = kHostSize * m_oGround.getSize(0) * BMLayout::factor().value});
    if (m_pHost != nullptr) m_pHost->setColor(seenFrom(options.light, kHost.y));
}

void Army::addLeader(const Options& options) {
    const auto& hero = options.team.hero;
    if (hero == nullptr) return;
    m_pLeader = Ref(m_pField->add(Fighter::create({.side = m_eSide,
                                                   .ground = m_oGround,
                                                   .home = kLeadersPlace,
                                                   .hero = getLook(options.team, options.colours),
                                                   .tall = kLeaderTall,
                                                   .light = options.light})));
}

void Army::addWarBanner(const Options& options) {
    constexpr Point kPlace{124, 286};
    constexpr float kBearerTall = 1.75f;
    const int looks = getLooks(options.team.roleName, m_iType, options.colours);
    m_pBearer = m_pFollowing->add(Sprite::create(formatStr("battle/leader_%d.png", looks)),
                                  {.at = {kPlace.x, kPlace.y * m_oGround.depth},
                                   .z = -toInt(kPlace.y),
                                   .anchor = {0.5f, 0.05f},
                                   .scale = kBearerTall * m_oGround.getSize(kPlace.y) * BMLayout::factor().value});
}

void Army::addRanks(const Options& options) {
    const auto getLooksOf = [&](int type) { return getLooks(options.team.roleName, type, options.colours); };
    std::vector<Point> homes = getHomes(options.team, options.look);
    // The field belongs to those who ride.
    if (hasRiders()) homes.resize(1);
    const bool areMen = isManned(m_iType);
    for (size_t i = 0; i < homes.size(); ++i) {
        const size_t man = areMen ? (i + static_cast<size_t>(options.round)) % kMen : 0;
        const int looks = getLooksOf(isOther(i) ? options.others : m_iType) + kNeighbour * static_cast<int>(man);
        const float tall = !areMen ? kEngineTall : isOnHorse(m_iType) ? kRidersTall : kTall;
        m_vecSoldiers.emplace_back(m_pField->add(Fighter::create({.side = m_eSide,
                                                                  .ground = m_oGround,
                                                                  .home = homes[i],
                                                                  .looks = looks,
                                                                  .tall = tall,
                                                                  .light = options.light})));
        if (!areMen) continue;
        m_vecSoldiers.back()->prepare({Fighter::kRuns, Fighter::kStrikes});
    }
}

void Army::addRiders(const Options& options) {
    // One behind the other, nearer to us than all who fight.
    constexpr Point kPlaces[] = {{-560, -24}, {-930, -24}, {-1300, -24}};
    const int looks = getLooks(options.team.roleName, options.riders, options.colours);
    for (size_t i = 0; i < std::size(kPlaces); ++i)
        m_vecRiders.emplace_back(m_pField->add(Fighter::create({.side = m_eSide,
                                                                .ground = m_oGround,
                                                                .home = kPlaces[i],
                                                                .looks = looks + kNeighbour * static_cast<int>(i),
                                                                .tall = kRidersTall,
                                                                .light = options.light})));
    for (const Ref<Fighter>& rider : m_vecRiders) rider->prepare({Fighter::kRuns});
}

void Army::climbColumns(Node& ground) {
    if (!isManned(m_iType)) return;
    // The farther back, the higher.
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) m_vecSoldiers[i]->climb(ground, static_cast<int>(i % 3) + 1);
}

std::vector<Ref<Fighter>> Army::getAll() const {
    std::vector<Ref<Fighter>> all = m_vecSoldiers;
    if (m_pLeader != nullptr) all.push_back(m_pLeader);
    return all;
}

size_t Army::countPairs() const {
    if (m_eManner != Manner::Meets) return 0;
    const size_t room = m_pLeader != nullptr || m_bIsFoeLed ? kPairs - 1 : kPairs;
    return std::min({m_vecSoldiers.size(), m_iFoes, room});
}

std::vector<Point> Army::getMeetings(float up) const {
    std::vector<Point> meetings;
    for (size_t pair = 0; pair < countPairs(); ++pair) {
        const Point at = getPair(pair);
        meetings.push_back(m_oGround.at(BattleSide::Attack, at) +
                           Point{0, Ground::toUnits(up * m_oGround.getSize(at.y))});
    }
    return meetings;
}

Point Army::getReadyPlace(size_t man) const {
    // Above the heads of those who ride past them.
    const float up = hasRiders() ? 280 : 0;
    return m_vecSoldiers[man]->getHome() + Point{0, up};
}

std::vector<Point> Army::getReadyPlaces(float up) const {
    std::vector<Point> places;
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        const Point at = getReadyPlace(i);
        places.push_back(m_oGround.at(m_eSide, at) + Point{0, Ground::toUnits(up * m_oGround.getSize(at.y))});
    }
    return places;
}

void Army::march(float seconds, bool areOthersThere) {
    const auto come = [&](Fighter& one) {
        one.stand(one.getHome() - Point{kToTheEdge, 0});
        one.runTo(one.getHome(), seconds);
    };
    for (const Ref<Fighter>& soldier : m_vecSoldiers) come(*soldier);
    if (areOthersThere) return;
    if (m_pLeader != nullptr) come(*m_pLeader);
    const Point way{forward(m_eSide, Ground::toUnits(kToTheEdge)), 0};
    m_pFollowing->setPosition(way * -1);
    m_pFollowing->run(moveTo(seconds, {}));
}

void Army::shout(float seconds) {
    if (!isManned(m_iType)) return;
    for (const Ref<Fighter>& one : m_vecSoldiers) one->hop(seconds, 11);
}

void Army::takeHeart() {
    constexpr float kBetween = 0.1f;
    if (m_pBearer == nullptr) return;
    m_pBearer->add(makeLightBurst(420, 0), {.at = m_pBearer->at(0.45f, 0.8f), .z = -1});
    m_pBearer->add(makeRays(360, 3), {.at = m_pBearer->at(0.45f, 0.8f), .z = -2});
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        Fighter* one = m_vecSoldiers[i].get();
        run(sequence(delay(kBetween * static_cast<float>(i + 1)), call({one, [one] { one->cheer(0.4f); }})));
    }
}

void Army::loseHeart() {
    for (const Ref<Fighter>& one : m_vecSoldiers) one->stagger();
}

void Army::duck() {
    constexpr float kSeconds = 0.5f;
    if (m_eManner != Manner::Meets || isOnHorse(m_iType)) return;
    for (const Ref<Fighter>& one : m_vecSoldiers)
        one->run(sequence(one->taking(Fighter::kParries), delay(kSeconds), one->taking(Fighter::kStands)));
}

void Army::rise() {
    constexpr float kBetween = 0.3f;
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) m_vecSoldiers[i]->rise(kBetween * static_cast<float>(i + 1));
}

void Army::stare(float seconds, bool hasCome) {
    if (!isManned(m_iType) || isOnHorse(m_iType)) return;
    for (const Ref<Fighter>& one : m_vecSoldiers) {
        one->take(hasCome ? Fighter::kLaughs : Fighter::kTrembles);
        one->hop(seconds, hasCome ? 9 : 4);
    }
}

void Army::prepareForBlow() const {
    if (!isManned(m_iType)) return;
    const auto [first, end] = chooseFallen();
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        const bool falls = i >= first && i < end;
        falls ? m_vecSoldiers[i]->prepare({Fighter::kReels, Fighter::kTumbles, Fighter::kSits})
              : m_vecSoldiers[i]->prepare({Fighter::kParries, Fighter::kCheers});
    }
}

void Army::advance(float seconds) {
    prepareForBlow();
    if (m_eManner != Manner::Storms && m_eManner != Manner::Braces) return;
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        if (isOther(i)) continue;
        m_vecSoldiers[i]->runTo(getReadyPlace(i), seconds,
                                m_eManner == Manner::Storms ? Fighter::kParries : Fighter::kStrikes);
    }
}

void Army::raiseWeapons() {
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        if (m_eManner == Manner::Shoots || isOther(i)) m_vecSoldiers[i]->take(Fighter::kStrikes);
    }
}

Point Army::getPlaceOfBlow(size_t man) const {
    if (m_eManner == Manner::Meets) {
        const Point meeting = getPair(man);
        const float reach = isOnHorse(m_iType) ? kLancesLength : kArmsLength;
        return {forward(m_eSide, meeting.x) - reach * m_oGround.getSize(meeting.y), meeting.y};
    }
    return ::getPlaceOfBlow(m_eManner, m_vecSoldiers[man]->getHome());
}

void Army::charge(float seconds) {
    if (!runs()) return;
    sendRiders(seconds);
    sendMen(seconds);
    sendLeader(seconds);
    // All others press forward behind them.
    m_pFollowing->run(moveBy(seconds, {forward(m_eSide, Ground::toUnits(kPress)), 0}));
}

void Army::sendRiders(float seconds) {
    constexpr float kThrough = 2200;
    for (const Ref<Fighter>& rider : m_vecRiders) {
        rider->runTo(rider->getHome() + Point{kThrough, 0}, 3 * seconds);
        rider->run(sequence(delay(3 * seconds), removeSelf()));
    }
}

void Army::sendMen(float seconds) {
    size_t running = m_vecSoldiers.size();
    if (m_eManner == Manner::Braces) running = 0;
    if (m_eManner == Manner::Meets) running = countPairs();
    // Those who are weaker don't come out from below their shields, nor do those for whom others ride.
    if (m_eManner == Manner::Storms)
        running = m_bIsStronger && !hasRiders() && !m_bLeaderStorms ? std::min(running, m_iFoes) : 0;
    // Riders are beyond their foes a moment after the blow.
    const float longer = m_eManner == Manner::Rides ? 4.2f : 1;
    const Fighter::Pose then = m_eManner == Manner::Balks ? Fighter::kParries : Fighter::kStrikes;
    for (size_t i = 0; i < running; ++i) {
        if (!isOther(i)) m_vecSoldiers[i]->runTo(getPlaceOfBlow(i), longer * seconds, then);
    }
}

void Army::sendLeader(float seconds) {
    // Either he strikes or his men, so that one sees who does.
    const bool strikes = m_bIsFoeLed || m_bLeaderStorms || (m_bIsStronger && m_eManner != Manner::Storms);
    if (m_pLeader == nullptr || !strikes) return;
    m_pLeader->runTo(kLeadersFight - Point{m_bIsFoeLed ? kLancesLength : 0, 0}, seconds, Fighter::kStrikes);
}

std::pair<size_t, size_t> Army::chooseFallen() const {
    const size_t standing = m_vecSoldiers.size();
    // Nobody catches those who ride through all others.
    if (m_eManner == Manner::Rides) return {standing, standing};
    const float share = static_cast<float>(m_iCount - m_iLeft) / static_cast<float>(std::max(m_iCount, 1));
    // One stays as long as anybody does.
    const size_t most = m_iLeft > 0 && standing > 0 ? standing - 1 : standing;
    const auto beaten = static_cast<size_t>(std::ceil(static_cast<float>(standing) * std::clamp(share, 0.0f, 1.0f)));
    const size_t first = m_bIsStronger ? standing - std::min(beaten, most) : 0;
    return {first, first + std::min(beaten, most)};
}

std::pair<Point, float> Army::getFall(size_t man) const {
    constexpr float kEdge = -326;
    const bool isFirst = man % 2 == 0;
    const Point at = m_vecSoldiers[man]->getPlace();
    // Over the heads of those who have stopped his horse.
    if (m_eFoesManner == Manner::Braces && m_eManner == Manner::Balks) return {{320, isFirst ? -6.0f : 220.0f}, 230};
    // Out of the lane.
    if (m_eFoesManner == Manner::Rides) return {{at.x - 10, at.y + (isFirst ? -14.0f : 36.0f)}, 120};
    return {{std::max(at.x - 60, kEdge), std::max(at.y - 8, 0.0f)}, 60};
}

void Army::fight() {
    constexpr float kUntilHit = 0.1f;
    /// One falls against the next.
    constexpr float kBetween = 0.1f;
    if (m_pCount != nullptr) m_pCount->setText(std::to_string(m_iLeft));
    const auto [first, end] = chooseFallen();
    if (m_pHost != nullptr && m_iLeft < kHostOf / 2) {
        m_pHost->run(sequence(moveBy(0.9f, {-kToTheEdge, 0}), removeSelf()));
        m_pHost = nullptr;
    }
    // They strike in turns with their foes.
    for (size_t i = 0; i < countPairs(); ++i)
        m_vecSoldiers[i]->exchangeBlows((i % 2 == 0) == (m_eSide == BattleSide::Attack));
    for (size_t i = first; i < end; ++i) {
        const float wait = kUntilHit + kBetween * static_cast<float>(i - first);
        const auto [place, height] = getFall(i);
        m_vecSoldiers[i]->fall(wait, place, height);
        m_vecFallen.push_back(m_vecSoldiers[i]);
    }
    m_vecSoldiers.erase(m_vecSoldiers.begin() + static_cast<std::ptrdiff_t>(first),
                        m_vecSoldiers.begin() + static_cast<std::ptrdiff_t>(end));
}

void Army::catchArrows() {
    constexpr int kShieldBearers = 150;
    if (SoldierKind{m_iType}.inHouse() != kShieldBearers) return;
    for (const Ref<Fighter>& soldier : m_vecSoldiers) soldier->catchArrow();
}

void Army::becomeSheep() {
    const auto [first, end] = chooseFallen();
    // Not all of them have such luck.
    for (size_t i = first; i < end; i += 2) m_vecSoldiers[i]->becomeSheep();
}

void Army::stepBack() {
    constexpr float kSeconds = 0.45f;
    for (const Ref<Fighter>& one : getAll()) {
        // Whoever has ridden through them comes round again.
        if (one->getPlace().x > kToTheEdge) one->stand(one->getHome() - Point{kToTheEdge, 0});
        one->runTo(one->getHome(), kSeconds);
    }
    m_pFollowing->run(moveTo(kSeconds, {}));
}

void Army::runAway(float seconds) {
    for (const Ref<Node>& part : m_pFollowing->getChildren()) part->setScaleX(-part->getScaleX());
    m_pFollowing->run(moveBy(seconds, {forward(m_eSide, -Ground::toUnits(Ground::kWidth)), 0}));
    for (const Ref<Fighter>& one : getAll()) one->runHome(seconds);
}

void Army::goHome(float seconds) {
    if (m_pCount != nullptr) m_pCount->getParent()->run(sequence(delay(1.5f), hide()));
    runAway(seconds);
}

void Army::runForLife(float seconds) {
    // Whoever has ridden through his foes rides on.
    std::erase_if(m_vecSoldiers, [](const Ref<Fighter>& one) { return one->getPlace().x > kToTheEdge; });
    for (const Ref<Fighter>& one : m_vecFallen) one->runHome(seconds);
    goHome(seconds);
}

void Army::cheer(float seconds) {
    if (!isManned(m_iType)) return;
    for (const Ref<Fighter>& soldier : m_vecSoldiers) soldier->cheer(seconds);
}

void Army::hideSign() {
    if (m_pCount != nullptr) m_pCount->getParent()->setVisible(false);
}

void Army::triumph() {
    if (m_vecSoldiers.empty() || !isManned(m_iType)) return;
    constexpr float kWay = 0.9f;
    const std::vector<Ref<Fighter>> all = getAll();
    const size_t men = m_vecSoldiers.size();
    // On both sides of their leader, who comes last.
    for (size_t i = 0; i < all.size(); ++i)
        all[i]->runTo(getPlaceOfTriumph(i == men ? 0 : i + all.size() - men), kWay, Fighter::kCheers);
    run(sequence(delay(kWay), call({this, [this] { cheer(8); }})));
}

void Army::lookOn(float seconds) {
    constexpr float kFlight = 0.7f;
    if (m_pLeader != nullptr) m_pLeader->setVisible(false);
    for (const Ref<Fighter>& one : m_vecFallen) one->runHome(kFlight);
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i)
        m_vecSoldiers[i]->runTo(getPlaceInRing(i), seconds, i % 2 == 0 ? Fighter::kCheers : Fighter::kStands);
}

void Army::flee(float seconds) {
    goHome(seconds);
    Sprite* flag = m_pField->add(
        Sprite::create("shot/whiteFlag.png"),
        {.at = m_oGround.at(m_eSide, kFlag), .z = 1, .anchor = {0.1f, 0}, .scale = Ground::toUnits(1.4f)});
    if (flag != nullptr)
        flag->run(sequence(moveBy(seconds, {forward(m_eSide, -Ground::toUnits(Ground::kWidth)), 0}), removeSelf()));
    m_pFollowing->run(sequence(delay(seconds), hide()));
}

void Army::hideTall(float wait, float seconds, bool withLeader) {
    constexpr float kFade = 0.12f;
    // Whatever they do meanwhile.
    for (Sprite* banner : m_vecBanners) {
        if (banner == nullptr) continue;
        run(sequence(delay(wait), on(banner, fadeOut(kFade)), delay(seconds - 2 * kFade), on(banner, fadeIn(kFade))));
    }
    if (withLeader && m_pLeader != nullptr)
        run(sequence(delay(wait), on(m_pLeader.get(), hide()), delay(seconds), on(m_pLeader.get(), ::show())));
}

void Army::vanish() {
    setVisible(false);
    for (const Ref<Fighter>& one : getAll()) one->setVisible(false);
}

void Army::leave(bool isRelieved) {
    constexpr float kSeconds = 1.2f;
    for (const Ref<Fighter>& soldier : m_vecSoldiers) {
        if (!isRelieved || !isManned(m_iType)) {
            soldier->removeFromParent();
            continue;
        }
        soldier->runHome(kSeconds);
        soldier->run(sequence(delay(kSeconds), removeSelf()));
    }
    for (const Ref<Fighter>& rider : m_vecRiders) rider->removeFromParent();
    if (m_pLeader != nullptr) m_pLeader->removeFromParent();
    removeFromParent();
}
