/*
 * Shows one side of a battle round: its soldiers, leader, followers and sign. Creation settles who
 * stands where, who will fall and who strikes; after that the army is moved by commands such as
 * march, charge and fight. Soldiers are kept by place in a map, the leader apart from them.
 * Whoever is hit moves from the map to the list of the fallen, so later commands for the soldiers
 * pass him by. Fighters are children of the field and not of this node, so they must be sent off
 * or removed on their own.
 */
#include "replay/Army.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/ArmySign.h"
#include "replay/Battery.h"
#include "replay/Tactics.h"
#include "uikit/BMLayout.h"

namespace {

// All lengths are in the pixels of the widest screen.
/// Of the lord and his number.
constexpr float kNameX = 64;
constexpr float kNameY = -52;
constexpr float kNameAbove = 452;
/// Until nobody is seen any more.
constexpr float kToTheEdge = 420;

/// Of the pictures of those who stand in front.
constexpr float kTall = 1;
constexpr float kRidersTall = 1.04f;
constexpr float kLeaderTall = 1;
constexpr float kEngineTall = 1.2f;

/// After each round.
constexpr float kCloseUp = 0.4f;

/// Above the last one who runs.
constexpr Point kFlag{-60, 190};

float getTall(int soldierType) {
    return !isManned(soldierType) ? kEngineTall : isOnHorse(soldierType) ? kRidersTall : kTall;
}

/// Of the row in which they stand while the player is asked, and the room in it where nobody hides his neighbour.
constexpr float kRowY = 40;
constexpr float kRidersRoom = 164;
float getRoom(int soldierType) {
    constexpr float kOnFoot = 98;
    return isOnHorse(soldierType) ? kRidersRoom : kOnFoot;
}

Formation::Kind getKind(const ItemPiece& team) {
    using enum Formation::Kind;
    // The beast goes before the leader, and the leader before horses: a team on a mammoth counts
    // as Drivers even when a hero leads it.
    if (rideMammoth(team.soldierType)) return Drivers;
    return team.hero != nullptr ? Led : isOnHorse(team.soldierType) ? Riders : Men;
}

bool canStrike(const ItemPiece& team) {
    return team.hero != nullptr || fightsHandToHand(team.soldierType);
}

void sendHome(Fighter& one, float seconds) {
    one.runHome(seconds);
    // He is removed just when his run ends, as both take the same time.
    one.run(sequence(delay(seconds), removeSelf()));
}

/// He has had enough.
void desert(Fighter& one, float wait, float seconds) {
    one.run(sequence(delay(wait), call({&one, [&one, seconds] { sendHome(one, seconds); }})));
}

/// How soldiers threaten their foes: horses paw the ground.
Fighter::Pose getPose(Threat threat) {
    return threat == Threat::Volley ? Fighter::kStrikes : Fighter::kStands;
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
    m_eKind = getKind(team);
    m_eFoesKind = getKind(options.foe);
    m_iOthers = options.others;
    m_iMen = team.countBefore;
    m_oLight = options.light;
    m_vecFalling = chooseFallen(team, options.foe, m_oFormation);
    setPosition({mirror(m_eSide, kCampX) * BMLayout::size().width, options.ground.feet * BMLayout::size().height});
    if (isManned(m_iType)) {
        m_pFollowers = add(Followers::create({options.colours, team, options.ground}));
        m_pFollowers->setScale(forward(m_eSide, Ground::toUnits(1)), Ground::toUnits(1));
        // The leader has to be there before any soldier is added, because getType asks for him
        // when it decides where the men of another kind stand.
        addLeader(options);
    }
    // The same choice with the sides swapped tells who falls over there. Both armies reckon alike
    // from the same formation, so the striker's target is one who really goes down.
    const std::vector<size_t> targets = chooseFallen(options.foe, team, m_oFormation);
    const bool areOnFoot = fightsHandToHand(m_iType) && !isOnHorse(m_iType);
    // Men on foot who beat shooters get a rider at place 0, if the foe there is to fall. This is
    // settled before the soldiers are added, since their type and picture depend on it.
    if (areOnFoot && !fightsHandToHand(m_iFoesType) && isStronger(team, options.foe) && contains(targets, 0))
        m_iRiders = options.riders;
    options.survivors.empty() ? addSoldiers(options) : closeRanks(options);
    // Who loses more doesn't come to strike.
    const bool isWeaker =
        m_eSide == BattleSide::Attack ? isStronger(options.foe, team) : !isStronger(team, options.foe);
    // When neither side is stronger, the attacker doesn't count as weaker but the defender does,
    // so only one of them comes to strike. The weaker side may still plan a blow if its foe has
    // nobody who can.
    if (!isWeaker || !canStrike(options.foe)) planBlow(targets);
    if (!options.isNamed && !options.isNamedAbove) return true;
    // Below them it stays in sight when all come nearer.
    const Point place = options.isNamedAbove ? Point{0, kNameAbove} : Point{forward(m_eSide, kNameX), kNameY};
    m_pSign = add(ArmySign::create(team, options.colours), {.at = place * Ground::toUnits(1), .z = 1});
    return true;
}

void Army::readAhead(const ItemPiece& team, Colours colours) {
    const int looks = getLooks(team.roleName, team.soldierType, colours);
    const auto read = [](const std::string& picture) { pictures().readAhead(picture); };
    if (!isManned(team.soldierType)) return;
    if (team.hero != nullptr) read(getLook(team, colours).getHomecomer());
    const auto men = static_cast<int>(choosePlaces(team, Formation()).size());
    // The numbers are built as in getLooksOf, a base and a step for each man. If one of them
    // changes, the other has to follow, or the wrong pictures are read.
    for (int man = 0; man < men; ++man) read(formatStr("battle/warrior_%d.png", looks + kNeighbour * man));
}

void Army::addLeader(const Options& options) {
    const auto& hero = options.team.hero;
    // A hero on a mammoth gets no figure of his own, so m_pLeader stays null and the other methods
    // have to ask for it.
    if (hero == nullptr || rideMammoth(m_iType)) return;
    m_pLeader = Ref(m_pField->add(Fighter::create({.side = m_eSide,
                                                   .ground = m_oGround,
                                                   .home = getLeadersPlace(),
                                                   .hero = getLook(options.team, options.colours),
                                                   .tall = kLeaderTall,
                                                   .light = options.light})));
    // The place where he stood before, if there is one: he walks from there to his own instead of
    // appearing in it.
    if (!options.leader) return;
    m_pLeader->stand(*options.leader);
    m_pLeader->runTo(getLeadersPlace(), kCloseUp);
}

int Army::getType(size_t place) const {
    // A rider at place 0 wins over the men of another kind, who would stand there too when there
    // is no leader. With a leader they stand in the last lane of the front, at kLanes - 1.
    if (hasRiders() && place == 0) return m_iRiders;
    // Whoever shoots doesn't stand before a leader.
    const size_t ofOthers = m_pLeader != nullptr ? Formation::kLanes - 1 : 0;
    return m_iOthers != 0 && place == ofOthers ? m_iOthers : m_iType;
}

Point Army::getHome(size_t place) const {
    return m_oFormation.getHome(m_eSide, place, m_eKind);
}

int Army::getLooksOf(const Options& options, size_t place) const {
    const int type = getType(place);
    // What isn't manned has no neighbours with other looks, so it always takes the first picture.
    const size_t man = isManned(type) ? place : 0;
    return getLooks(options.team.roleName, type, options.colours) + kNeighbour * static_cast<int>(man);
}

Ref<Fighter> Army::addSoldier(const Options& options, size_t place, int looks) {
    const int type = getType(place);
    Fighter* soldier = m_pField->add(
        Fighter::create({.side = m_eSide,
                         .ground = m_oGround,
                         .home = getHome(place),
                         .looks = looks,
                         .tall = getTall(type),
                         .light = options.light,
                         .isOnTerrace = m_eSide == BattleSide::Defence && m_oFormation.getScenery() != nullptr}));
    if (isManned(type)) soldier->prepare({Fighter::kRuns, getStance(place)});
    // A place must be given out only once: for a second soldier emplace would return the first,
    // while the new figure stood on the field unknown to the map.
    return m_mapSoldiers.emplace(place, soldier).first->second;
}

void Army::addSoldiers(const Options& options) {
    for (const size_t place : choosePlaces(options.team, m_oFormation))
        addSoldier(options, place, getLooksOf(options, place));
}

// Carries the survivors over into new places. Each place in turn takes the nearest one left whose
// way of fighting suits it; where none is left, somebody new runs in from beyond the edge. Places
// that come first choose first, so the total way isn't always the shortest.
void Army::closeRanks(const Options& options) {
    constexpr float kLate = 0.35f;
    constexpr float kNobodysWay = 10'000;
    std::vector<Survivor> left = options.survivors;
    for (const size_t place : choosePlaces(options.team, m_oFormation)) {
        const Point home = getHome(place);
        const bool shoots = !fightsHandToHand(getType(place));
        // Looks are a base plus multiples of kNeighbour, so the remainder is free of the
        // neighbour's number and tells how he fights.
        const auto distance = [=](const Survivor& one) {
            // Nobody takes up another weapon.
            const bool fits = fightsHandToHand(one.looks % kNeighbour) != shoots;
            return fits ? (one.place - home).length() : kNobodysWay;
        };
        const auto next = std::ranges::min_element(left, {}, distance);
        // The end is tested first, as nobody may be left to measure. A misfit is given kNobodysWay
        // as his distance, so if even the nearest has that much, nobody fits.
        const bool isThere = next != left.end() && distance(*next) < kNobodysWay;
        const Survivor man = isThere ? *next : Survivor{home - Point{kToTheEdge, 0}, getLooksOf(options, place + 1)};
        // Taken out of the list, so that he can't fill a second place.
        if (isThere) left.erase(next);
        Fighter* soldier = addSoldier(options, place, man.looks).get();
        // Nobody runs about on a wall.
        if (m_eSide == BattleSide::Defence && hasWall()) continue;
        soldier->stand(man.place);
        const auto come = [this, soldier, home, place] { soldier->runTo(home, kCloseUp, getStance(place)); };
        // Others are on their way home from there.
        soldier->run(sequence(delay(isThere ? 0 : kLate), call({soldier, come})));
    }
}

Ref<Fighter> Army::findStriker(size_t place) const {
    const auto soldier = m_mapSoldiers.find(place);
    // The leader isn't in the map. If his place is asked for, he is the answer, or null when there
    // is none.
    if (soldier == m_mapSoldiers.end()) return place == m_oFormation.getLeadersPlace() ? m_pLeader : nullptr;
    const bool strikes = fightsHandToHand(getType(place)) && m_oFormation.isInFront(place, m_pLeader != nullptr);
    return strikes ? soldier->second : nullptr;
}

void Army::planBlow(const std::vector<size_t>& targets) {
    for (const size_t place : targets) {
        // Places with the same number face each other, so the first falling foe with a fit striker
        // opposite decides. If there is none, m_oBlow stays empty, and charge and fight go on
        // without a striker.
        if (const Ref<Fighter> striker = findStriker(place); striker != nullptr) return planBlow(striker, place);
    }
}

void Army::planBlow(const Ref<Fighter>& striker, size_t place) {
    constexpr float kOnFoot = 112;
    constexpr float kFromHorse = 130;
    const bool isLeader = striker == m_pLeader;
    const bool rides = isLeader || isOnHorse(getType(place));
    const Arms& arms = getArms(getType(place));
    const float reach = isLeader ? kLeadersReach : arms.reach;
    // A leader cuts with what he holds, or rides down whoever stands in front.
    const Hit hit = !isLeader ? arms.hit : place == 0 ? Hit::Ride : Hit::Cut;
    striker->prepare({Fighter::kSwings, Fighter::kStrikes});
    prepareImpact(hit);
    const float breast = getBreast(m_iFoesType);
    // Some stand above those who strike them.
    const Point foe = m_oFormation.getHome(other(m_eSide), place, m_eFoesKind);
    // The foe's place is measured from his own side, so its sign is turned. If he stands at 100 as
    // we count, with his breast 45 before his feet and an axe reaching 170, the blow lands at 55
    // and the distance handed on is 215.
    const Point from = m_oFormation.getPlaceOfBlow(m_eSide, striker->getHome(), -foe.x, reach + breast);
    const Point lands{-foe.x - breast, foe.y};
    m_oBlow = {striker, from, {toField(lands, rides ? kFromHorse : kOnFoot), toField(lands, 0), hit}};
}

std::vector<Ref<Fighter>> Army::getAll() const {
    std::vector<Ref<Fighter>> all;
    for (const auto& [place, soldier] : m_mapSoldiers) all.push_back(soldier);
    // The leader comes last. The list holds its own references, so the map may change while
    // somebody goes through it.
    if (m_pLeader != nullptr) all.push_back(m_pLeader);
    return all;
}

bool Army::falls(size_t place) const {
    return contains(m_vecFalling, place);
}

Point Army::toField(Point place, float up) const {
    // The height shrinks with the size of things at that depth, so a blow meets the same part of
    // the body near and far.
    return m_oGround.at(m_eSide, place) + Point{0, Ground::toUnits(up * m_oGround.getSize(place.y))};
}

std::vector<Point> Army::getReadyPlaces(float up) const {
    std::vector<Point> places;
    for (const auto& [place, soldier] : m_mapSoldiers) places.push_back(toField(soldier->getHome(), up));
    return places;
}

// Brings the men in from beyond the edge. A wait shortens the run and doesn't delay the arrival:
// with 2 seconds and a wait of 0.5 they run for 1.5. If the others are already there, leader and
// followers are left as they are.
void Army::march(float seconds, bool areOthersThere, float wait) {
    const auto come = [&](Fighter& one) {
        one.stand(one.getHome() - Point{kToTheEdge, 0});
        if (wait <= 0) return one.runTo(one.getHome(), seconds);
        // The times are copied, because this runs after march has returned.
        const auto start = [=, &one] { one.runTo(one.getHome(), seconds - wait); };
        one.run(sequence(delay(wait), call({&one, start})));
    };
    for (const auto& [place, soldier] : m_mapSoldiers) come(*soldier);
    if (areOthersThere) return;
    if (m_pLeader != nullptr) come(*m_pLeader);
    if (m_pFollowers != nullptr) m_pFollowers->march(kToTheEdge, seconds);
}

void Army::descend(float seconds) {
    // There they stand closer together.
    constexpr float kHill = 400;
    constexpr float kCloser = 0.2f;
    constexpr float kLooksDown = 0.35f;
    for (const Ref<Fighter>& one : getAll()) {
        // Depth shrinks to a fifth up there: homes at 0 and 100 start at 400 and 420. The way
        // sideways stays the same, so they come straight down.
        one->stand({one->getHome().x, kHill + kCloser * one->getHome().y});
        const auto come = [=, fighter = one.get()] { fighter->runTo(fighter->getHome(), seconds - kLooksDown); };
        one->run(sequence(delay(kLooksDown), call({one.get(), come})));
    }
    if (m_pFollowers != nullptr) m_pFollowers->march(kToTheEdge, seconds);
}

void Army::winGround(float seconds) {
    // Horses reach farther.
    const Point on{isOnHorse(m_iType) ? 0.0f : 40.0f, 0};
    // Men with a wall between them and the foe have no ground to win, and neither has what isn't
    // manned.
    if (!isManned(m_iType) || hasWall()) return;
    for (const auto& [place, soldier] : m_mapSoldiers) {
        soldier->runTo(soldier->getHome() + on, seconds, Fighter::kSwings);
        soldier->fight(seconds);
    }
}

void Army::wakeUp(float sleep) {
    constexpr float kBetween = 0.12f;
    constexpr float kYawns = 0.4f;
    if (!isManned(m_iType) || isOnHorse(m_iType)) return;
    for (const auto& [place, soldier] : m_mapSoldiers) {
        soldier->take(Fighter::kSits);
        // They wake one after the other: the one at place 2 starts 0.24 seconds after the sleep
        // ends, trembles for 0.4 and then stands.
        soldier->run(sequence(delay(sleep + kBetween * static_cast<float>(place)), soldier->taking(Fighter::kTrembles),
                              delay(kYawns), soldier->taking(Fighter::kStands)));
    }
}

void Army::shout(float seconds) {
    if (!isManned(m_iType)) return;
    for (const auto& [place, soldier] : m_mapSoldiers) soldier->hop(seconds, 11);
}

void Army::loseHeart() {
    if (!isManned(m_iType)) return;
    for (const auto& [place, soldier] : m_mapSoldiers) soldier->stagger();
}

void Army::rise() {
    constexpr float kBetween = 0.3f;
    for (const auto& [place, soldier] : m_mapSoldiers) soldier->rise(kBetween * static_cast<float>(place + 1));
}

void Army::prepareFor(Threat threat) const {
    // Uses the same choice of pose as threaten, so what is prepared here is what will be shown
    // there.
    for (const auto& [place, soldier] : m_mapSoldiers) soldier->prepare({getPose(threat)});
}

void Army::lineUp(float apart) {
    standInRow(apart, Fighter::kStands, true);
}

void Army::threaten(Threat threat) {
    constexpr float kApart = 96;
    const float apart = threat == Threat::Catapults ? Battery::kRoom : kApart;
    // A horse before their bows would look like a charge.
    standInRow(apart, getPose(threat), threat == Threat::Charge);
}

// Lines up leader and soldiers in one row that grows backwards from the given distance. The
// beast's men and those on a wall don't form one.
void Army::standInRow(float apart, Fighter::Pose pose, bool isLed) {
    constexpr float kStepsBack = 0.4f;
    constexpr Point kBehindAll{-800, 0};
    // Up there each has his place.
    if (m_eSide == BattleSide::Defence && hasWall()) return take(pose);
    // Nobody looks at anything else than the beast.
    if (rideMammoth(m_iType)) {
        for (const Ref<Fighter>& one : getAll()) one->runTo(kBehindAll, kStepsBack);
        return;
    }
    float end = -apart;
    const auto stand = [&](Fighter& one, float room) {
        // Each stands in the middle of his own room. With 96 apart, a leader with room 164 stands
        // at -178, the row goes on at -260, and the next man on foot with room 98 stands at -309.
        one.runTo({end - room / 2, kRowY}, kStepsBack, pose);
        end -= room;
    };
    // A leader who isn't wanted in the row goes behind it, so he leaves no gap.
    if (m_pLeader != nullptr) isLed ? stand(*m_pLeader, kRidersRoom) : m_pLeader->runTo(kBehindAll, kStepsBack);
    for (const auto& [place, soldier] : m_mapSoldiers) stand(*soldier, getRoom(getType(place)));
    addToRow(end, pose);
}

// Fills the row with men who are in the team but have no figure. From -358 with room 98 there is
// space for two, at -407 and -505; a third would pass -600.
void Army::addToRow(float from, Fighter::Pose pose) {
    constexpr float kLast = -600;
    constexpr float kComes = 0.4f;
    // Place 0 may hold a rider or a man of another kind, so one of the team's own type is looked
    // for as a model.
    const auto man =
        std::ranges::find_if(m_mapSoldiers, [this](const auto& one) { return getType(one.first) == m_iType; });
    if (man == m_mapSoldiers.end() || !isManned(m_iType)) return;
    const float room = getRoom(m_iType);
    const int looks = man->second->getLooks();
    const int leftOut = m_iMen - static_cast<int>(m_mapSoldiers.size());
    // Counting goes on after the highest place, so that the new ones don't repeat the looks of
    // those already there.
    auto number = static_cast<int>(m_mapSoldiers.rbegin()->first);
    for (int i = 0; i < leftOut && from - room > kLast; ++i) {
        ++number;
        const Point place{from - room / 2, kRowY};
        Fighter* one = m_pField->add(Fighter::create({.side = m_eSide,
                                                      .ground = m_oGround,
                                                      .home = place,
                                                      .looks = asNeighbour(looks, number),
                                                      .tall = getTall(m_iType),
                                                      .light = m_oLight}));
        one->stand(place - Point{kToTheEdge, 0});
        one->runTo(place, kComes, pose);
        one->await(number);
        // They are kept out of the map, so blows and cheers don't reach them. stepBack sends them
        // home; the references are weak because the field owns them.
        m_vecInRow.emplace_back(one);
        from -= room;
    }
}

void Army::stare(float seconds, bool hasCome) {
    if (!isManned(m_iType) || isOnHorse(m_iType)) return;
    for (const auto& [place, soldier] : m_mapSoldiers) {
        soldier->take(hasCome ? Fighter::kLaughs : Fighter::kTrembles);
        soldier->hop(seconds, hasCome ? 9 : 4);
    }
}

void Army::prepareForBlow() const {
    for (const auto& [place, soldier] : m_mapSoldiers) {
        if (!isManned(getType(place))) continue;
        soldier->prepare({Fighter::kParries});
        // Whoever is going to fall never cheers, so each gets only the poses that he will need.
        falls(place) ? soldier->prepareToFall() : soldier->prepare({Fighter::kCheers});
    }
}

Fighter::Pose Army::getStance(size_t place) const {
    // The cases go from the strongest reason to the weakest: being driven back comes before any
    // weapon, and shooters aim whoever stands against them. After the last case men on foot hold
    // out their weapons against riders, except those who will fall.
    if (m_oFormation.isDrivenBack(m_eSide) && !isOnHorse(getType(place))) return Fighter::kTrembles;
    if (!fightsHandToHand(getType(place))) return Fighter::kStrikes;
    if (isOnHorse(getType(place))) return Fighter::kStands;
    if (!fightsHandToHand(m_iFoesType)) return Fighter::kParries;
    // Nobody rides against a spear.
    return isOnHorse(m_iFoesType) && !falls(place) ? Fighter::kStrikes : Fighter::kStands;
}

void Army::takeStance() {
    prepareForBlow();
    for (const auto& [place, soldier] : m_mapSoldiers) {
        // Shooters are left out here; raiseWeapons is for them.
        if (fightsHandToHand(getType(place))) soldier->take(getStance(place));
    }
}

void Army::take(Fighter::Pose pose) {
    for (const auto& [place, soldier] : m_mapSoldiers) soldier->take(pose);
}

void Army::raiseWeapons() {
    for (const auto& [place, soldier] : m_mapSoldiers) {
        if (!fightsHandToHand(getType(place))) soldier->take(Fighter::kStrikes);
    }
}

void Army::charge(float seconds) {
    // He is there a moment before his blow, and draws back for it.
    constexpr float kSwing = 0.17f;
    // He arrives 0.17 seconds before the end and draws back on the way, so that the strike in
    // fight starts from the right place.
    if (m_oBlow) m_oBlow->striker->runTo(m_oBlow->from, seconds - kSwing, Fighter::kSwings);
    // Nobody overtakes him.
    constexpr float kMost = 66;
    // How far the others follow: a striker who goes 200 forward lets them go 66, and one who has
    // to step back leaves them where they are.
    const float press = m_oBlow ? std::clamp(m_oBlow->from.x - m_oBlow->striker->getHome().x, 0.0f, kMost) : 0;
    for (const auto& [place, soldier] : m_mapSoldiers) {
        // Asked before falls, as a striker may be among the falling and would otherwise stop to
        // parry.
        if (m_oBlow && soldier == m_oBlow->striker) continue;
        if (falls(place)) {
            // Whoever only awaits the blow tries to ward it off.
            soldier->run(sequence(delay(seconds - kSwing), soldier->taking(Fighter::kParries)));
        } else if (fightsHandToHand(getType(place))) {
            // Those who win press on.
            if (m_oBlow) soldier->runTo(soldier->getHome() + Point{press, 0}, seconds, Fighter::kSwings);
            soldier->fight(seconds + 0.1f * static_cast<float>(place));
        }
    }
    // All others press forward behind them.
    if (m_oBlow && m_pFollowers != nullptr) m_pFollowers->pressForward(seconds);
}

// Plays the moment of the blow: the own striker hits, and those chosen to fall go down or run.
// Each of their places must still be in the map, since an empty node has no soldier to give; a
// second call would find them gone.
void Army::fight(const Army& foe, bool isStormed) {
    constexpr float kBetweenMen = 0.12f;
    constexpr float kTrots = 3.4f;
    if (m_pSign != nullptr) m_pSign->countOut();
    if (m_oBlow) m_oBlow->striker->strike(m_oBlow->impact);
    // Arrows leave something behind, and magic doesn't.
    const bool isShot = isManned(m_iFoesType) && getArms(m_iFoesType).spent != nullptr;
    // A storm goes before the foe's own blow; without either, men fall as if shot.
    const Hit hit = isStormed ? Hit::Storm : foe.m_oBlow ? foe.m_oBlow->impact.hit : Hit::Shot;
    const bool areHit = foe.m_oBlow || !fightsHandToHand(m_iFoesType);
    float wait = Fighter::kUntilHit;
    for (const size_t place : m_vecFalling) {
        const Ref<Fighter> soldier = m_mapSoldiers.extract(place).mapped();
        // One blow or volley fells just the first of them; the rest drop their arms and run. If
        // nothing hits them, the first runs too. In a storm, and among what isn't manned, they
        // fall without exception.
        if (!isStormed && isManned(getType(place)) && (!areHit || place != m_vecFalling.front())) {
            soldier->run(sequence(delay(wait), call({soldier.get(), &Fighter::dropArms})));
            desert(*soldier, wait, kTrots);
        } else {
            soldier->fall(wait, m_oFormation.getSeat(m_eSide, place, soldier->getPlace()), hit, isShot);
            m_vecFallen.push_back(soldier);
        }
        // They go one by one, 0.12 seconds apart, but a storm throws them up together.
        if (!isStormed) wait += kBetweenMen;
    }
    if (isStormed) loseHeart();
}

void Army::bleed() {
    constexpr float kBetweenMen = 0.16f;
    // Whoever is to strike stays on his feet.
    if (m_oBlow)
        std::erase_if(m_vecFalling, [this](size_t place) { return m_mapSoldiers.at(place) == m_oBlow->striker; });
    float wait = 0;
    // The list is emptied, so a fight after this finds nobody left to fall and doesn't look for
    // soldiers who are gone from the map.
    for (const size_t place : std::exchange(m_vecFalling, {})) {
        const Ref<Fighter> soldier = m_mapSoldiers.extract(place).mapped();
        soldier->fall(wait, m_oFormation.getSeat(m_eSide, place, soldier->getPlace()), Hit::Cut, false);
        m_vecFallen.push_back(soldier);
        wait += kBetweenMen;
    }
}

void Army::catchArrows() {
    for (const auto& [place, soldier] : m_mapSoldiers) {
        if (hasShield(getType(place)) && !isOnHorse(getType(place))) soldier->catchArrow();
    }
}

void Army::becomeSheep() {
    // Not all of them have such luck.
    for (size_t i = 0; i < m_vecFalling.size(); i += 2) {
        const auto soldier = m_mapSoldiers.find(m_vecFalling[i]);
        if (soldier != m_mapSoldiers.end()) soldier->second->becomeSheep();
    }
}

void Army::stepBack(bool yields) {
    constexpr float kSeconds = 0.45f;
    constexpr Point kYields{-64, 0};
    // Those who only filled up the row leave first. Some may be gone already, hence the lock.
    for (const Weak<Fighter>& one : std::exchange(m_vecInRow, {})) {
        if (const Ref<Fighter> man = one.lock(); man != nullptr) sendHome(*man, kSeconds);
    }
    for (const Ref<Fighter>& one : getAll()) {
        const Point place = yields ? one->getHome() + kYields : one->getHome();
        // Whoever is there stays.
        if (place != one->getPlace()) one->runTo(place, kSeconds);
    }
    if (m_pFollowers != nullptr) m_pFollowers->stepBack(kSeconds);
}

void Army::runAway(float seconds) {
    // The followers aren't touched here: goHome, runForLife and flee each move them in their own
    // way before calling this.
    if (m_pSign != nullptr) m_pSign->run(sequence(delay(1.5f), hide()));
    for (const Ref<Fighter>& one : getAll()) one->runHome(seconds);
}

void Army::goHome(float seconds) {
    if (m_pFollowers != nullptr) m_pFollowers->goHome(Ground::kWidth, seconds);
    runAway(seconds);
}

void Army::runForLife(float seconds) {
    // The fallen get up and run, too; goHome leaves them lying.
    for (const Ref<Fighter>& one : m_vecFallen) one->runHome(seconds);
    if (m_pFollowers != nullptr) m_pFollowers->yield(Ground::kWidth, seconds);
    runAway(seconds);
}

void Army::pursue(float seconds) {
    // Each keeps his depth and runs straight across the ground, so their ways don't cross.
    for (const Ref<Fighter>& one : getAll()) one->runTo({Ground::kWidth, one->getPlace().y}, seconds);
    if (m_pFollowers != nullptr)
        m_pFollowers->run(moveBy(seconds, {forward(m_eSide, 1.5f * Ground::toUnits(Ground::kWidth)), 0}));
}

void Army::cheer(float seconds) {
    if (!isManned(m_iType)) return;
    for (const auto& [place, soldier] : m_mapSoldiers) soldier->cheer(seconds);
}

void Army::raiseBanner() {
    if (m_pFollowers != nullptr) m_pFollowers->raiseBanner();
}

void Army::countUp(float seconds) {
    if (m_pSign != nullptr) m_pSign->countUp(seconds);
}

void Army::hideSign() {
    if (m_pSign != nullptr) m_pSign->setVisible(false);
}

void Army::triumph() {
    if (m_mapSoldiers.empty() || !isManned(m_iType)) return;
    constexpr float kWay = 1.2f;
    constexpr float kAfterFoes = 100;
    constexpr float kUpToWall = 60;
    const float way = m_oFormation.getWall() != nullptr ? kUpToWall : kAfterFoes;
    for (const Ref<Fighter>& one : getAll()) one->runTo(one->getHome() + Point{way, 0}, kWay, Fighter::kCheers);
    // The cheering starts when they have arrived, so that it doesn't break into the run.
    run(sequence(delay(kWay), call({this, [this] { cheer(8); }})));
}

// Clears the field but for the soldier at place 0, who stays to watch. The leader is only hidden,
// and showLeader brings him back.
void Army::lookOn(float seconds) {
    constexpr float kFlight = 0.7f;
    /// Behind his leader.
    constexpr Point kPlace{-300, 200};
    if (m_pLeader != nullptr) m_pLeader->setVisible(false);
    for (const Ref<Fighter>& one : m_vecFallen) one->runHome(kFlight);
    for (const auto& [place, soldier] : m_mapSoldiers)
        place == 0 ? soldier->runTo(kPlace, seconds, Fighter::kCheers) : soldier->runHome(kFlight);
}

Sprite* Army::showWhiteFlag() {
    return m_pField->add(
        Sprite::create("shot/whiteFlag.png"),
        {.at = m_oGround.at(m_eSide, kFlag), .z = 1, .anchor = {0.1f, 0}, .scale = Ground::toUnits(1.4f)});
}

void Army::flee(float seconds) {
    if (m_pFollowers != nullptr) m_pFollowers->yield(Ground::kWidth, seconds);
    runAway(seconds);
    // The flag goes one width of the ground backwards in the same time as the men run, then
    // removes itself, as it belongs to the field.
    if (Sprite* flag = showWhiteFlag())
        flag->run(sequence(moveBy(seconds, {forward(m_eSide, -Ground::toUnits(Ground::kWidth)), 0}), removeSelf()));
}

void Army::hideTall(float seconds, bool withLeader) {
    if (m_pFollowers != nullptr) m_pFollowers->hideBanner(seconds);
    // The leader is shown again by an action of this node, so the army has to stay until then.
    if (withLeader && m_pLeader != nullptr)
        run(sequence(on(m_pLeader.get(), hide()), delay(seconds), on(m_pLeader.get(), ::show())));
}

void Army::showLeader() {
    if (m_pLeader != nullptr) m_pLeader->setVisible(true);
}

std::vector<Army::Survivor> Army::getSurvivors() const {
    std::vector<Survivor> left;
    // Where they stand now, not their homes, and how they look: closeRanks starts from this. The
    // fallen and the leader aren't among them, and it has to be asked before leave.
    for (const auto& [place, soldier] : m_mapSoldiers) left.push_back({soldier->getPlace(), soldier->getLooks()});
    return left;
}

std::optional<Point> Army::findLeader() const {
    return m_pLeader != nullptr ? std::optional(m_pLeader->getPlace()) : std::nullopt;
}

void Army::leave(bool isRelieved) {
    constexpr float kGetUp = 0.05f;
    constexpr float kSeconds = 0.8f;
    for (const auto& [place, soldier] : m_mapSoldiers) {
        // Without relief the figures go at once, so that others can take over their places without
        // standing in them twice. What isn't manned can't run and is removed either way.
        if (!isRelieved || !isManned(m_iType)) {
            soldier->removeFromParent();
            continue;
        }
        sendHome(*soldier, kSeconds);
    }
    // The fallen get up and run home whether or not there is relief. They are the field's
    // children, so they still finish their way after this node is gone.
    for (const Ref<Fighter>& one : m_vecFallen) desert(*one, kGetUp, kSeconds);
    if (m_pLeader != nullptr) m_pLeader->removeFromParent();
    removeFromParent();
}
