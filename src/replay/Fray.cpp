#include "replay/Fray.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <utility>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "replay/Arms.h"
#include "replay/Tactics.h"
#include "uikit/BMLayout.h"

namespace {

using Deed = Brawler::Deed;

// Lengths are in the pixels of the widest screen.
/// Behind all who fight and lie there.
constexpr int kRanksZ = -5000;
/// No more are seen of a side.
constexpr float kMost = 9;
/// Neighbours have so many faces.
constexpr int kFaces = 3;

/// Where two of them meet between the ranks of both sides, behind those in front: each pair has room of its own, so
/// that everybody sees who wins.
constexpr Point kMeetings[] = {{0, 450}, {-116, 380}, {118, 380}, {-234, 450}, {234, 450}, {4, 312}};

/// Where they wait, as their side sees it: in ranks behind those who stand in front. Riders need more room, and those
/// who shoot stand behind all others.
enum Group : uint8_t { Foot, Horse, Bows };
constexpr Point kFoot[] = {{-120, 360}, {-148, 402}, {-176, 444}, {-206, 360}, {-234, 402},
                           {-262, 444}, {-292, 360}, {-320, 402}, {-348, 444}};
constexpr Point kHorse[] = {{-130, 360}, {-176, 402}, {-222, 444}, {-278, 360}, {-324, 402}, {-370, 444}};
constexpr Point kBows[] = {{-348, 444}, {-320, 402}, {-292, 360}, {-262, 444}, {-234, 402},
                           {-206, 360}, {-176, 444}, {-148, 402}, {-120, 360}};
constexpr std::span<const Point> kPlacesOfGroups[] = {kFoot, kHorse, kBows};

/// From somebody to whoever stands nearest to him; who stands behind him is farther away than he seems.
float findRoom(Point place, const std::vector<Point>& taken) {
    float room = Ground::kWidth;
    for (const Point other : taken) room = std::min(room, std::hypot(place.x - other.x, 2 * (place.y - other.y)));
    return room;
}

/// The first place of his group where nobody stands in him, or else the one with the most room.
Point findPlace(std::span<const Point> places, const std::vector<Point>& taken) {
    constexpr float kElbows = 62;
    const auto getRoom = [&taken](Point place) { return findRoom(place, taken); };
    const auto free = std::ranges::find_if(places, [&](Point place) { return getRoom(place) >= kElbows; });
    return free != places.end() ? *free : *std::ranges::max_element(places, {}, getRoom);
}

Group getGroup(int type) {
    if (!fightsHandToHand(type)) return Bows;
    return isOnHorse(type) ? Horse : Foot;
}

constexpr float kAfterFoes = 64;
/// Of the ground, from the middle.
constexpr float kMostWon = 92;

/// From somebody's breast to a touch that is meant for him.
constexpr float kFinger = 46;

/// From somebody's feet to those of his foe.
float getReach(int type) {
    return isOnHorse(type) ? 80 : 52;
}

}  // namespace

bool Fray::init() {
    setContentSize(BMLayout::size());
    schedule({this, &Fray::update});
    return true;
}

int Fray::countSeen(int64_t men) const {
    // However many their foes are, a handful is seen as one.
    constexpr int64_t kHandful = 5;
    // The first ranks are some of them.
    const int64_t behind = men - static_cast<int64_t>(countInFront(men));
    if (m_fMenInOne <= 1) return toInt(behind);
    return toInt(std::max<int64_t>(std::lround(static_cast<float>(men) / m_fMenInOne), std::min(behind, kHandful)));
}

std::vector<Brawler*> Fray::getStanding(BattleSide side) {
    std::vector<Brawler*> standing;
    for (Brawler& man : m_lstMen) {
        if (man.side == side && man.stands()) standing.push_back(&man);
    }
    return standing;
}

void Fray::muster(const OfBoth<Side>& sides, const Ground& ground, float middle) {
    forget();
    // Those who stand there are seen on their way.
    const float depth = m_lstMen.empty() ? ground.depth : m_oGround.depth;
    m_oGround = ground;
    m_oGround.depth = depth;
    m_fDepth = ground.depth;
    m_fMiddle = middle;
    const auto most = static_cast<float>(std::max(sides[0].men, sides[1].men));
    // The field thins out with each round.
    m_fMenInOne = std::max(most / kMost, m_fMenInOne);
    for (const BattleSide which : kBothSides) {
        muster(getSide(sides, which), which);
        Weak<Ranks>& ranks = getSide(m_arrRanks, which);
        const Side& side = getSide(sides, which);
        if (ranks != nullptr && ranks->haveOneOf(side.beaten)) std::exchange(ranks, {})->shrink(0);
        if (ranks == nullptr) ranks = add(Ranks::create(side, which, ground), {.z = kRanksZ});
        Weak<Catapults>& catapults = getSide(m_arrCatapults, which);
        // Where they storm a wall they stand in front.
        if (catapults == nullptr && side.engines != 0 && isManned(side.team.soldierType))
            catapults = add(Catapults::create(side, which, ground), {.z = kRanksZ - 1});
    }
}

void Fray::forget() {
    constexpr std::ptrdiff_t kLying = 24;
    constexpr float kFades = 0.7f;
    auto lying = std::ranges::count(m_lstMen, Deed::Lies, &Brawler::deed);
    for (Brawler& man : m_lstMen) {
        if (man.deed != Deed::Lies || lying <= kLying) continue;
        man.body->run(sequence(fadeOut(kFades), removeSelf()));
        man.body = nullptr;
        --lying;
    }
    for (Brawler& man : m_lstMen) {
        if (man.foe != nullptr && man.foe->body == nullptr) man.foe = nullptr;
    }
    std::erase_if(m_lstMen, [](const Brawler& man) { return man.body == nullptr; });
}

void Fray::muster(const Side& side, BattleSide which) {
    const int lost = isManned(side.team.soldierType) ? side.team.countBefore - side.team.countAfter : 0;
    getSide(m_arrStrengths, which) = {side.men, side.men - lost};
    std::vector<ItemSimple> kinds = side.kinds;
    const bool areAllIn = side.men > side.team.countBefore;
    if (kinds.empty()) {
        if (areAllIn) kinds = getWaiting(side.team);
        kinds.insert(kinds.begin(), {side.team.soldierType, side.team.countBefore});
    }
    // Of a mammoth's riders nobody is seen beside it.
    std::erase_if(kinds, [](const ItemSimple& kind) {
        return !isManned(kind.soldierType) || rideMammoth(kind.soldierType) || kind.count <= 0;
    });
    // Those who are relieved make room.
    const auto isOneOf = [&](const Brawler& man) {
        return std::ranges::any_of(kinds, [&](const ItemSimple& kind) {
            return getLooks(side.team.roleName, kind.soldierType, side.colours) % kNeighbour == man.getType();
        });
    };
    for (Brawler* man : getStanding(which)) {
        if (!areAllIn && !kinds.empty() && !isOneOf(*man)) man->deed = Deed::Leaves;
    }
    // Those who shoot stand behind the others.
    std::ranges::stable_partition(kinds, [](const ItemSimple& kind) { return fightsHandToHand(kind.soldierType); });
    int64_t men = 0;
    int64_t all = 0;
    for (ItemSimple& kind : kinds) {
        men += kind.count;
        // A horse needs more room than a man.
        if (isOnHorse(kind.soldierType)) kind.count = (2 * kind.count + 2) / 3;
        all += kind.count;
    }
    const auto standing = static_cast<int>(getStanding(which).size());
    int seen = men > 0 ? toInt((countSeen(side.men) * all + men - 1) / men) : 0;
    // Nobody comes alone.
    if (standing > 0 && seen == standing + 1) seen = standing;
    std::vector<Point> taken = closeRanks(which);
    for (int i = standing; i < seen && all > 0; ++i) {
        // Each kind has its share.
        int64_t number = all * (2 * i + 1) / (2 * seen);
        auto kind = kinds.begin();
        while (number >= kind->count) number -= kind++->count;
        addMan(side, which, getLooks(side.team.roleName, kind->soldierType, side.colours) + kNeighbour * (i % kFaces),
               taken);
    }
}

Point Fray::findHome(BattleSide side, int type, std::vector<Point>& taken) const {
    const Point home = taken.emplace_back(findPlace(kPlacesOfGroups[getGroup(type)], taken));
    return {m_fMiddle + forward(side, home.x), home.y};
}

void Fray::addMan(const Side& side, BattleSide which, int looks, std::vector<Point>& taken) {
    const auto place = static_cast<int>(taken.size());
    const Point home = findHome(which, looks % kNeighbour, taken);
    for (const Fighter::Pose pose : {Fighter::kRuns, Fighter::kStrides, Fighter::kSwings, Fighter::kStrikes,
                                     Fighter::kParries, Fighter::kReels, Fighter::kLies})
        pictures().readAhead(Fighter::getPicture(looks, pose));
    Sprite* body = add(Sprite::create(Fighter::getPicture(looks, Fighter::kStands)), {.anchor = Fighter::kFeet});
    if (body == nullptr) return;
    // Whoever stands behind comes a little later.
    const float edge = Brawler::kEdge + 0.2f * std::abs(home.x);
    const Point from = side.comes ? Point{-forward(which, edge), home.y} : home;
    m_lstMen.push_back({body, &m_oGround, which, looks, place, side.light, from, home});
    m_lstMen.back().show(0, forward(which, 1));
}

Brawler* Fray::findFoe(const Brawler& man) {
    constexpr float kForEachOther = 400;
    Brawler* best = nullptr;
    float least = 0;
    for (Brawler* foe : getStanding(other(man.side))) {
        const auto others = std::ranges::count_if(m_lstMen, [&](const Brawler& one) {
            return &one != &man && one.foe == foe && one.deed == Deed::Fights && fightsHandToHand(one.getType());
        });
        // Those who shoot are reached last.
        const float isBehind = fightsHandToHand(foe->getType()) ? 0 : 1;
        const float cost =
            (foe->place - man.place).length() + kForEachOther * (static_cast<float>(others) + 3 * isBehind);
        if (best != nullptr && cost >= least) continue;
        best = foe;
        least = cost;
    }
    return best;
}

std::optional<Point> Fray::findMeeting(const Brawler& man) const {
    std::optional<Point> nearest;
    for (const Point meeting : kMeetings) {
        const Point place = meeting + Point{m_fMiddle, 0};
        const auto isThere = [place](const Brawler& one) {
            constexpr float kRoom = 84;
            const Point way = one.spot - place;
            constexpr float kBeside = 24;
            return one.deed == Deed::Fights && fightsHandToHand(one.getType()) && std::abs(way.x) < kRoom &&
                   std::abs(way.y) < kBeside;
        };
        if (nearest && (place - man.place).length() >= (*nearest - man.place).length()) continue;
        if (std::ranges::none_of(m_lstMen, isThere)) nearest = place;
    }
    return nearest;
}

void Fray::engage(Brawler& man) {
    Brawler* foe = findFoe(man);
    man.foe = foe;
    if (foe == nullptr) {
        const bool areEngines = getSide(m_arrStrengths, other(man.side)).men == 0;
        man.deed = areEngines ? Deed::Storms : Deed::Cheers;
        // They go after those who run.
        man.spot.x += forward(man.side, areEngines ? 0 : kAfterFoes);
        return;
    }
    man.beat = 0;
    if (!fightsHandToHand(man.getType())) {
        man.deed = Deed::Fights;
        return;
    }
    const bool hasFought = std::exchange(man.deed, Deed::Waits) != Deed::Waits;
    const float reach = getReach(man.getType()) + getReach(foe->getType());
    const auto hasMet = [foe](const Brawler& one) {
        return one.foe == foe && one.deed == Deed::Fights && fightsHandToHand(one.getType());
    };
    const std::optional<Point> meeting = findMeeting(man);
    if (!meeting || std::ranges::any_of(m_lstMen, hasMet)) {
        if (hasFought) regroup(man);
        return;
    }
    for (Brawler* one : {&man, foe}) {
        one->spot = *meeting - Point{forward(one->side, reach / 2), 0};
        one->deed = Deed::Fights;
    }
    foe->foe = &man;
    // He wards off the first blow.
    foe->beat = 2;
}

void Fray::regroup(Brawler& man) {
    std::vector<Point> taken;
    for (const Brawler* one : getStanding(man.side)) {
        if (one != &man && one->deed == Deed::Waits)
            taken.emplace_back(forward(man.side, one->spot.x - m_fMiddle), one->spot.y);
    }
    man.spot = findHome(man.side, man.getType(), taken);
}

void Fray::charge() {
    m_bIsOn = true;
    for (const Weak<Ranks>& ranks : m_arrRanks) {
        if (ranks != nullptr) ranks->charge();
    }
    for (const Weak<Catapults>& catapults : m_arrCatapults) {
        if (catapults != nullptr) catapults->shoot();
    }
    // First those who are more push the others back.
    constexpr float kFirstPush = 46;
    const int64_t more = m_arrStrengths[0].men - m_arrStrengths[1].men;
    m_fPush = std::clamp(m_fPush + (more > 0 ? kFirstPush : -kFirstPush), -kMostWon, kMostWon);
    // In turns, so that nobody is without a foe while others have several.
    const OfBoth<std::vector<Brawler*>> sides{getStanding(BattleSide::Attack), getStanding(BattleSide::Defence)};
    for (size_t i = 0; i < std::max(sides[0].size(), sides[1].size()); ++i) {
        for (const std::vector<Brawler*>& side : sides) {
            if (i < side.size() && side[i]->deed != Deed::Fights) engage(*side[i]);
        }
    }
}

void Fray::fall(std::optional<BattleSide> stormed) {
    for (const BattleSide side : kBothSides) {
        const auto [men, left] = getSide(m_arrStrengths, side);
        const float lost = static_cast<float>(men - left) / static_cast<float>(std::max<int64_t>(men, 1));
        const auto standing = static_cast<float>(getStanding(side).size());
        // Of the last few nobody stands behind the first ranks.
        fell(side, toInt(countSeen(left) == 0 ? standing : std::lround(lost * standing)), side == stormed, left == 0);
        m_fPush -= forward(side, 2 * kMostWon * lost);
        if (getSide(m_arrRanks, side) != nullptr) getSide(m_arrRanks, side)->shrink(left);
    }
    m_fPush = std::clamp(m_fPush, -kMostWon, kMostWon);
}

void Fray::lose(BattleSide side, int64_t men) {
    Strength& strength = getSide(m_arrStrengths, side);
    const float lost = static_cast<float>(men) / static_cast<float>(std::max<int64_t>(strength.men, 1));
    fell(side, toInt(std::lround(lost * static_cast<float>(getStanding(side).size()))), false, false);
    strength.men -= men;
    if (getSide(m_arrRanks, side) != nullptr) getSide(m_arrRanks, side)->shrink(strength.men);
}

void Fray::fell(BattleSide side, int falling, bool isStormed, bool areLast) {
    constexpr float kAll = 0.65f;
    std::vector<Brawler*> standing = getStanding(side);
    // Those in the thick of it fall first.
    std::ranges::stable_sort(standing, {}, [](const Brawler* man) { return std::abs(man->spot.x); });
    for (int i = 0; i < falling; ++i) {
        Brawler* man = standing[static_cast<size_t>(i)];
        man->isBlownAway = isStormed;
        man->doom = isStormed ? 0 : kAll * static_cast<float>(i) / static_cast<float>(falling);
        // Of the last ones some run for their lives.
        man->flees = areLast && i % 3 == 2 && !isStormed;
    }
}

void Fray::knockOver(Brawler& man) {
    man.deed = Deed::Falls;
    man.wait = 0;
    if (!isOnHorse(man.getType())) return;
    // His horse runs home without him.
    Sprite* horse = add(Sprite::create(formatStr("battle/horse_%d.png", man.looks)), {.anchor = Fighter::kFeet});
    if (horse == nullptr) return;
    Brawler bolts = man;
    bolts.body = horse;
    bolts.pose = Fighter::kRuns;
    bolts.deed = Deed::Leaves;
    m_lstMen.push_back(bolts);
}

void Fray::rout(BattleSide losers) {
    for (Brawler* man : getStanding(losers)) man->deed = Deed::Leaves;
    const std::vector<Brawler*> winners = getStanding(other(losers));
    for (Brawler* man : winners) man->deed = Deed::Waits;
    for (Brawler* man : winners) engage(*man);
    // Others may come in their place.
    if (const Ref<Ranks> beaten = std::exchange(getSide(m_arrRanks, losers), {}).lock()) beaten->shrink(0);
    if (const Ref<Ranks> ranks = getSide(m_arrRanks, other(losers)).lock()) ranks->pursue();
}

void Fray::fallBack(BattleSide side) {
    m_bIsOn = false;
    for (Brawler* man : getStanding(side)) {
        man->deed = Deed::Waits;
        man->foe = nullptr;
    }
    closeRanks(side);
}

std::vector<Point> Fray::closeRanks(BattleSide side) {
    std::vector<Point> taken;
    for (Brawler* man : getStanding(side)) {
        const Point home = findHome(side, man->getType(), taken);
        if (man->deed == Deed::Fights) continue;
        man->deed = Deed::Waits;
        man->spot = home;
    }
    return taken;
}

std::optional<BattleSide> Fray::findTouched(Point world) const {
    const Brawler* nearest = nullptr;
    for (const Brawler& man : m_lstMen) {
        if (!man.stands() || man.getDistance(world) > Ground::toUnits(kFinger)) continue;
        if (nearest == nullptr || man.getDistance(world) < nearest->getDistance(world)) nearest = &man;
    }
    return nearest != nullptr ? std::optional(nearest->side) : std::nullopt;
}

void Fray::answer(Point world, BattleSide side) {
    for (Brawler* man : getStanding(side)) {
        if (man->getDistance(world) <= Ground::toUnits(kFinger))
            man->answer(Fighter::chooseAnswer(man->looks, false), 0);
    }
}

void Fray::urge(Point world, BattleSide side, float around) {
    constexpr float kLunge = 34;
    constexpr float kReels = -26;
    const auto isUrged = [&](const Brawler& man) {
        return man.side == side && man.stands() && man.getDistance(world) <= Ground::toUnits(around);
    };
    for (Brawler& foe : m_lstMen) {
        if (foe.stands() && foe.foe != nullptr && isUrged(*foe.foe)) foe.answer(Fighter::kReels, kReels);
    }
    for (Brawler& man : m_lstMen) {
        if (isUrged(man)) man.answer(Fighter::kStrikes, kLunge);
    }
}

void Fray::deepen(float seconds) {
    constexpr float kDeeper = 0.34f;
    const float step = kDeeper / kDeepens * seconds;
    m_oGround.depth += std::clamp(m_fDepth - m_oGround.depth, -step, step);
    for (const Brawler& man : m_lstMen) {
        if (man.body != nullptr) man.show(0, forward(man.side, 1));
    }
}

void Fray::update(float seconds) {
    constexpr float kPace = 110;
    constexpr float kStones = 40;
    seconds *= m_fPace;
    if (m_oGround.depth != m_fDepth) deepen(seconds);
    m_fWon += std::clamp(m_fPush - m_fWon, -kPace * seconds, kPace * seconds);
    for (Brawler& man : m_lstMen) {
        if (man.body == nullptr) continue;
        if (man.meetsDoom(seconds)) knockOver(man);
        // Whoever waits goes on as soon as there is room for him.
        if (man.needsFoe() || (m_bIsOn && man.deed == Deed::Waits)) engage(man);
        man.act(seconds, m_fWon);
        // Behind stones he would seem to lie in the air.
        if (m_fMiddle != 0 && man.body != nullptr && man.deed == Deed::Lies && man.place.x > kStones)
            man.body->setVisible(false);
    }
}
