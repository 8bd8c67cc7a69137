#include "replay/Army.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/Tactics.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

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
/// From his horse's feet to the point of his weapon.
constexpr float kLeadersReach = 215;

/// Above the last one who runs.
constexpr Point kFlag{-60, 190};
/// They take turns, so that neighbours differ.
constexpr size_t kMen = 5;

bool contains(const std::vector<size_t>& ranks, size_t rank) {
    return std::ranges::find(ranks, rank) != ranks.end();
}

float getTall(int soldierType) {
    return !isManned(soldierType) ? kEngineTall : isOnHorse(soldierType) ? kRidersTall : kTall;
}

}  // namespace

bool Army::init(const Options& options) {
    const ItemPiece& team = options.team;
    m_eSide = options.side;
    m_pField = options.field;
    m_oGround = options.ground;
    m_oFormation = options.formation;
    m_iType = team.soldierType;
    m_iFoesType = options.foe.soldierType;
    m_iOthers = options.others;
    m_iLeft = team.countAfter;
    m_vecFalling = chooseFallen(team, options.foe, m_oFormation.getWay());
    setPosition({mirror(m_eSide, kCampX) * BMLayout::size().width, options.ground.feet * BMLayout::size().height});
    if (isManned(m_iType)) {
        m_pFollowers =
            add(Followers::create({options.colours, team, options.ground, options.light, options.hasWarBanner}));
        m_pFollowers->setScale(forward(m_eSide, Ground::toUnits(1)), Ground::toUnits(1));
        addLeader(options);
    }
    const std::vector<size_t> targets = chooseFallen(options.foe, team, m_oFormation.getWay());
    const bool areOnFoot = fightsHandToHand(m_iType) && !isOnHorse(m_iType);
    if (areOnFoot && !fightsHandToHand(m_iFoesType) && isStronger(team, options.foe) && !targets.empty()) {
        m_iRiders = options.riders;
        m_iRidersRank = targets.front();
    }
    addRanks(options);
    planBlows(targets);
    if (options.before) closeRanks(*options.before);
    if (options.isOnColumns) climbColumns(options.litter != nullptr ? *options.litter : *m_pField);
    if (options.isNamed || options.isNamedAbove) addSign(options);
    return true;
}

void Army::readAhead(const ItemPiece& team, Colours colours) {
    const int looks = getLooks(team.roleName, team.soldierType, colours);
    const auto read = [](const std::string& picture) { pictures().readAhead(picture); };
    if (!isManned(team.soldierType)) return;
    if (team.countBefore >= Followers::kHostOf) read(formatStr("battle/host_%d.png", looks));
    if (team.hero != nullptr) read(getLook(team, colours).getRider());
    const int men = std::min(team.countBefore, 3);
    for (int man = 0; man < men; ++man) read(formatStr("battle/warrior_%d.png", looks + kNeighbour * man));
}

void Army::addSign(const Options& options) {
    Sprite* plate = add(createInColours("lord", options.colours),
                        {.at = {0, Ground::toUnits(options.isNamedAbove ? kNameAbove : kNameY)}, .z = 1});
    if (plate == nullptr) return;
    const TextStyle style{.font = "Title", .size = 34, .maxWidth = 0.7f * plate->getWidth()};
    m_pCount =
        plate->add(Label::create(std::to_string(options.team.countBefore), style), {.at = plate->at(0.5f, 0.33f)});
    const std::string& lord = options.team.roleName;
    const TextStyle name{.font = "Name", .size = 22, .color = kOnCloth.caption, .maxWidth = 0.8f * plate->getWidth()};
    plate->add(Label::create(lord.empty() ? TranslateUI(Text::RebelTroops) : lord, name),
               {.at = plate->at(0.5f, 0.74f)});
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

int Army::getType(size_t rank) const {
    if (hasRiders() && rank == m_iRidersRank) return m_iRiders;
    return m_iOthers != 0 && rank % 2 == 1 ? m_iOthers : m_iType;
}

void Army::addRanks(const Options& options) {
    const size_t men = countInFront(options.team, options.foe);
    for (size_t rank = 0; rank < men; ++rank) {
        const int type = getType(rank);
        const bool isNew = options.before && contains(options.before->fallen, rank);
        const size_t man = isManned(type) ? (rank + (isNew ? Formation::kRanks : 0)) % kMen : 0;
        const int looks = getLooks(options.team.roleName, type, options.colours) + kNeighbour * static_cast<int>(man);
        m_vecSoldiers.emplace_back(m_pField->add(Fighter::create({.side = m_eSide,
                                                                  .ground = m_oGround,
                                                                  .home = m_oFormation.getHome(m_eSide, rank),
                                                                  .looks = looks,
                                                                  .tall = getTall(type),
                                                                  .light = options.light})));
        if (isManned(type)) m_vecSoldiers.back()->prepare({Fighter::kRuns, Fighter::kStrikes});
    }
}

void Army::planBlows(const std::vector<size_t>& targets) {
    for (const size_t rank : targets) {
        const bool leads = rank >= m_vecSoldiers.size();
        if (leads ? m_pLeader == nullptr || rank != Formation::kLeadersRank : !fightsHandToHand(getType(rank)))
            continue;
        const float reach = leads ? kLeadersReach : getArms(getType(rank)).reach;
        // Whoever is about to fall as well comes to meet him.
        const bool isMet = falls(rank) && fightsHandToHand(m_iFoesType);
        m_vecBlows.push_back({leads ? m_pLeader : m_vecSoldiers[rank], rank,
                              m_oFormation.getPlaceOfBlow(m_eSide, rank, reach + getBreast(m_iFoesType), isMet)});
    }
}

void Army::closeRanks(const Before& before) {
    constexpr float kSeconds = 0.5f;
    for (size_t rank = 0; rank < m_vecSoldiers.size(); ++rank) {
        Fighter& one = *m_vecSoldiers[rank];
        one.stand(contains(before.fallen, rank) ? one.getHome() - Point{kToTheEdge, 0}
                                                : before.formation.getHome(m_eSide, rank));
        one.runTo(one.getHome(), kSeconds);
    }
}

void Army::climbColumns(Node& ground) {
    // The farther back, the higher.
    for (size_t rank = 0; rank < m_vecSoldiers.size(); ++rank)
        m_vecSoldiers[rank]->climb(ground, static_cast<int>(rank) + 1);
}

std::vector<Ref<Fighter>> Army::getAll() const {
    std::vector<Ref<Fighter>> all = m_vecSoldiers;
    if (m_pLeader != nullptr) all.push_back(m_pLeader);
    return all;
}

bool Army::falls(size_t rank) const {
    return contains(m_vecFalling, rank);
}

Point Army::toField(Point place, float up) const {
    return m_oGround.at(m_eSide, place) + Point{0, Ground::toUnits(up * m_oGround.getSize(place.y))};
}

std::vector<Point> Army::getBlows(float up) const {
    std::vector<Point> blows;
    for (const Blow& blow : m_vecBlows) {
        const float reach = blow.striker == m_pLeader ? kLeadersReach : getArms(getType(blow.rank)).reach;
        blows.push_back(toField(blow.from + Point{reach, 0}, up));
    }
    return blows;
}

Point Army::getPlaceOfLoss(float up) const {
    return toField(m_oFormation.getHome(m_eSide, m_vecFalling.empty() ? 0 : m_vecFalling.front()), up);
}

std::vector<Point> Army::getReadyPlaces(float up) const {
    std::vector<Point> places;
    for (const Ref<Fighter>& one : m_vecSoldiers) places.push_back(toField(one->getHome(), up));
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
    if (m_pFollowers != nullptr) m_pFollowers->march(kToTheEdge, seconds);
}

void Army::shout(float seconds) {
    if (!isManned(m_iType)) return;
    for (const Ref<Fighter>& one : m_vecSoldiers) one->hop(seconds, 11);
}

void Army::takeHeart() {
    constexpr float kBetween = 0.1f;
    if (m_pFollowers == nullptr || !m_pFollowers->shine()) return;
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
    if (!fightsHandToHand(m_iType) || isOnHorse(m_iType)) return;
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
    for (size_t rank = 0; rank < m_vecSoldiers.size(); ++rank) {
        if (!isManned(getType(rank))) continue;
        falls(rank) ? m_vecSoldiers[rank]->prepare({Fighter::kReels, Fighter::kTumbles, Fighter::kSits})
                    : m_vecSoldiers[rank]->prepare({Fighter::kParries, Fighter::kCheers});
    }
}

void Army::takeStance() {
    prepareForBlow();
    for (size_t rank = 0; rank < m_vecSoldiers.size(); ++rank) {
        if (!fightsHandToHand(getType(rank)) || isOnHorse(getType(rank))) continue;
        // Nobody rides against a spear.
        const bool braces = isOnHorse(m_iFoesType) && !falls(rank);
        m_vecSoldiers[rank]->take(!fightsHandToHand(m_iFoesType) ? Fighter::kParries
                                  : braces                       ? Fighter::kStrikes
                                                                 : Fighter::kStands);
    }
}

void Army::raiseWeapons() {
    for (size_t rank = 0; rank < m_vecSoldiers.size(); ++rank) {
        if (!fightsHandToHand(getType(rank))) m_vecSoldiers[rank]->take(Fighter::kStrikes);
    }
}

void Army::charge(float seconds) {
    for (const Blow& blow : m_vecBlows) blow.striker->runTo(blow.from, seconds, Fighter::kParries);
    // All others press forward behind them.
    if (m_pFollowers != nullptr && fightsHandToHand(m_iType)) m_pFollowers->pressForward(seconds);
}

void Army::fight() {
    constexpr float kUntilHit = 0.1f;
    constexpr float kThrown = 60;
    if (m_pCount != nullptr) m_pCount->setText(std::to_string(m_iLeft));
    if (m_pFollowers != nullptr && m_iLeft < Followers::kHostOf / 2) m_pFollowers->scatter();
    for (size_t i = 0; i < m_vecBlows.size(); ++i) m_vecBlows[i].striker->strike(kBetweenBlows * static_cast<float>(i));
    for (size_t i = 0; i < m_vecFalling.size(); ++i) {
        const size_t rank = m_vecFalling[i];
        const float wait = kUntilHit + kBetweenBlows * static_cast<float>(i);
        m_vecSoldiers[rank]->fall(wait, m_oFormation.getSeat(m_eSide, rank), kThrown);
        m_vecFallen.push_back(m_vecSoldiers[rank]);
    }
    std::erase_if(m_vecSoldiers,
                  [this](const Ref<Fighter>& one) { return std::ranges::find(m_vecFallen, one) != m_vecFallen.end(); });
}

void Army::catchArrows() {
    constexpr int kShieldBearers = 150;
    if (SoldierKind{m_iType}.inHouse() != kShieldBearers) return;
    for (const Ref<Fighter>& soldier : m_vecSoldiers) soldier->catchArrow();
}

void Army::becomeSheep() {
    // Not all of them have such luck.
    for (size_t i = 0; i < m_vecFalling.size(); i += 2) m_vecSoldiers[m_vecFalling[i]]->becomeSheep();
}

void Army::stepBack() {
    constexpr float kSeconds = 0.45f;
    for (const Ref<Fighter>& one : getAll()) one->runTo(one->getHome(), kSeconds);
    if (m_pFollowers != nullptr) m_pFollowers->stepBack(kSeconds);
}

void Army::runAway(float seconds) {
    if (m_pFollowers != nullptr) m_pFollowers->goHome(Ground::kWidth, seconds);
    for (const Ref<Fighter>& one : getAll()) one->runHome(seconds);
}

void Army::goHome(float seconds) {
    if (m_pCount != nullptr) m_pCount->getParent()->run(sequence(delay(1.5f), hide()));
    runAway(seconds);
}

void Army::runForLife(float seconds) {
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
    if (m_pFollowers != nullptr) m_pFollowers->run(sequence(delay(seconds), hide()));
}

void Army::hideTall(float wait, float seconds, bool withLeader) {
    if (m_pFollowers != nullptr) m_pFollowers->hideBanners(wait, seconds);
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
    if (m_pLeader != nullptr) m_pLeader->removeFromParent();
    removeFromParent();
}
