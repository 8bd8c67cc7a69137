#include "replay/Fray.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "replay/Arms.h"
#include "replay/Tactics.h"
#include "uikit/BMLayout.h"

namespace {

// Lengths are in the pixels of the widest screen.
/// No more are seen of a side.
constexpr float kMost = 14;
/// Neighbours have so many faces.
constexpr int kFaces = 3;
constexpr float kTall = 1.06f;

/// Where two of them meet, before and behind one another, so that each is seen.
constexpr Point kMeetings[] = {{0, 236},   {-70, 320},  {84, 312},   {10, 392},  {-150, 400}, {168, 392},
                               {-60, 462}, {96, 462},   {-236, 330}, {250, 322}, {-222, 458}, {244, 456},
                               {-20, 170}, {-300, 400}, {310, 398},  {0, 500}};
constexpr float kRows[] = {300, 364, 424, 480};
constexpr float kEdge = 430;
constexpr float kAfterFoes = 64;
/// Of the ground, from the middle.
constexpr float kMostWon = 92;

/// From somebody's breast to a touch that is meant for him.
constexpr float kFinger = 46;
/// How far from the middle of the field they meet their foe: those who shoot keep back, those with shields let him
/// come, and riders break into his ranks.
float getHold(int type) {
    return !fightsHandToHand(type) ? 74 : isOnHorse(type) ? -44 : hasShield(type) ? 40 : 0;
}

/// From somebody's feet to those of his foe.
float getReach(int type) {
    return isOnHorse(type) ? 46 : 31;
}

}  // namespace

bool Fray::init() {
    setContentSize(BMLayout::size());
    schedule({this, &Fray::update});
    return true;
}

int Fray::countSeen(int64_t men) const {
    // The first ranks are some of them.
    if (m_fMenInOne <= 1) return toInt(men - static_cast<int64_t>(countInFront(men)));
    return toInt(std::lround(static_cast<float>(men) / m_fMenInOne));
}

std::vector<Fray::Man*> Fray::getStanding(BattleSide side) {
    std::vector<Man*> standing;
    for (Man& man : m_lstMen) {
        if (man.side == side && man.stands()) standing.push_back(&man);
    }
    return standing;
}

void Fray::muster(const OfBoth<Side>& sides, const Ground& ground, float middle) {
    forget();
    m_oGround = ground;
    m_fMiddle = middle;
    const auto most = static_cast<float>(std::max(sides[0].men, sides[1].men));
    // The field thins out with each round.
    m_fMenInOne = std::max(most / kMost, m_fMenInOne);
    for (const BattleSide which : kBothSides) muster(getSide(sides, which), which);
}

void Fray::forget() {
    constexpr std::ptrdiff_t kLying = 16;
    constexpr float kFades = 0.7f;
    auto lying = std::ranges::count(m_lstMen, Deed::Lies, &Man::deed);
    for (Man& man : m_lstMen) {
        if (man.deed != Deed::Lies || lying <= kLying) continue;
        man.body->run(sequence(fadeOut(kFades), removeSelf()));
        man.body = nullptr;
        --lying;
    }
    for (Man& man : m_lstMen) {
        if (man.foe != nullptr && man.foe->body == nullptr) man.foe = nullptr;
    }
    std::erase_if(m_lstMen, [](const Man& man) { return man.body == nullptr; });
}

void Fray::muster(const Side& side, BattleSide which) {
    const int lost = isManned(side.team.soldierType) ? side.team.countBefore - side.team.countAfter : 0;
    getSide(m_arrStrengths, which) = {side.men, side.men - lost};
    std::vector<ItemSimple> kinds{{side.team.soldierType, side.team.countBefore}};
    const bool areAllIn = side.men > side.team.countBefore;
    if (areAllIn) {
        for (const ItemSimple& kind : getWaiting(side.team)) kinds.push_back(kind);
    }
    std::erase_if(kinds, [](const ItemSimple& kind) { return !isManned(kind.soldierType) || kind.count <= 0; });
    // Those who are relieved make room.
    const auto isOneOf = [&](const Man& man) {
        return std::ranges::any_of(kinds, [&](const ItemSimple& kind) {
            return getLooks(side.team.roleName, kind.soldierType, side.colours) % kNeighbour == man.getType();
        });
    };
    for (Man* man : getStanding(which)) {
        if (!areAllIn && !kinds.empty() && !isOneOf(*man)) man->deed = Deed::Leaves;
    }
    int64_t all = 0;
    for (const ItemSimple& kind : kinds) all += kind.count;
    const auto standing = static_cast<int>(getStanding(which).size());
    int seen = countSeen(side.men);
    // Nobody comes alone.
    if (standing > 0 && seen == standing + 1) seen = standing;
    for (int i = standing; i < seen && all > 0; ++i) {
        // Each kind has its share.
        int64_t number = all * (2 * i + 1) / (2 * seen);
        auto kind = kinds.begin();
        while (number >= kind->count) number -= kind++->count;
        addMan(side, which, getLooks(side.team.roleName, kind->soldierType, side.colours) + kNeighbour * (i % kFaces));
    }
}

void Fray::addMan(const Side& side, BattleSide which, int looks) {
    constexpr float kFront = 128;
    constexpr float kFile = 64;
    const auto place = static_cast<int>(getStanding(which).size());
    const auto rows = static_cast<int>(std::size(kRows));
    constexpr float kSlant = 24;
    const float behind = kFront + kFile * static_cast<float>(place / rows) + kSlant * static_cast<float>(place % rows) +
                         12 * scatter(place);
    const Point home{m_fMiddle - forward(which, behind), kRows[place % rows]};
    for (const Fighter::Pose pose :
         {Fighter::kRuns, Fighter::kSwings, Fighter::kStrikes, Fighter::kParries, Fighter::kReels, Fighter::kLies})
        pictures().readAhead(Fighter::getPicture(looks, pose));
    Sprite* body = add(Sprite::create(Fighter::getPicture(looks, Fighter::kStands)), {.anchor = Fighter::kFeet});
    if (body == nullptr) return;
    const Point from = side.comes ? home - Point{forward(which, kEdge), 0} : home;
    m_lstMen.push_back({body, which, looks, place, side.light, from, home});
    show(m_lstMen.back(), 0, forward(which, 1));
}

Fray::Man* Fray::findFoe(const Man& man) {
    constexpr float kForEachOther = 400;
    Man* best = nullptr;
    float least = 0;
    for (Man* foe : getStanding(other(man.side))) {
        const auto others = std::ranges::count_if(
            m_lstMen, [&](const Man& one) { return &one != &man && one.foe == foe && one.stands(); });
        const float cost = (foe->place - man.place).length() + kForEachOther * static_cast<float>(others);
        if (best != nullptr && cost >= least) continue;
        best = foe;
        least = cost;
    }
    return best;
}

Point Fray::findMeeting(float ahead) const {
    constexpr float kRoom = 50;
    for (const Point meeting : kMeetings) {
        const Point place = meeting + Point{m_fMiddle + ahead, 0};
        const auto isThere = [&](const Man& man) {
            return man.stands() && man.deed != Deed::Waits && (man.spot - place).length() < kRoom;
        };
        if (std::ranges::none_of(m_lstMen, isThere)) return place;
    }
    return {m_fMiddle + ahead, kMeetings[0].y};
}

void Fray::engage(Man& man) {
    Man* foe = findFoe(man);
    man.foe = foe;
    if (foe == nullptr) {
        const bool areEngines = getSide(m_arrStrengths, other(man.side)).men == 0;
        man.deed = areEngines ? Deed::Storms : Deed::Cheers;
        // They go after those who run.
        man.spot = findMeeting(areEngines ? 0 : forward(man.side, kAfterFoes));
        return;
    }
    const float way = forward(man.side, 1);
    const float reach = getReach(man.getType()) + getReach(foe->getType());
    man.deed = Deed::Fights;
    man.beat = 0;
    if (foe->foe == nullptr) {
        Point meeting = findMeeting(0);
        for (const Man* one : {&man, foe}) meeting.x -= forward(one->side, getHold(one->getType()));
        man.spot = meeting - Point{way * reach / 2, 0};
        foe->spot = meeting + Point{way * reach / 2, 0};
        foe->foe = &man;
        foe->deed = Deed::Fights;
        // He wards off the first blow.
        foe->beat = 2;
    } else {
        man.spot = foe->spot - Point{way * reach, -14 * scatter(man.dice)};
    }
}

void Fray::charge() {
    // First those who are more push the others back.
    constexpr float kFirstPush = 46;
    const int64_t more = m_arrStrengths[0].men - m_arrStrengths[1].men;
    m_fPush = std::clamp(m_fPush + (more > 0 ? kFirstPush : -kFirstPush), -kMostWon, kMostWon);
    // In turns, so that nobody is without a foe while others have several.
    const OfBoth<std::vector<Man*>> sides{getStanding(BattleSide::Attack), getStanding(BattleSide::Defence)};
    for (size_t i = 0; i < std::max(sides[0].size(), sides[1].size()); ++i) {
        for (const std::vector<Man*>& side : sides) {
            if (i < side.size() && side[i]->foe == nullptr) engage(*side[i]);
        }
    }
}

void Fray::fall() {
    constexpr float kAll = 0.65f;
    for (const BattleSide side : kBothSides) {
        std::vector<Man*> standing = getStanding(side);
        const auto [men, left] = getSide(m_arrStrengths, side);
        const float lost = static_cast<float>(men - left) / static_cast<float>(std::max<int64_t>(men, 1));
        const int falling = toInt(std::lround(lost * static_cast<float>(standing.size())));
        // Those in the thick of it fall first.
        std::ranges::stable_sort(standing, {}, [](const Man* man) { return std::abs(man->spot.x); });
        for (int i = 0; i < falling; ++i) {
            Man* man = standing[static_cast<size_t>(i)];
            man->doom = kAll * static_cast<float>(i) / static_cast<float>(falling);
            // Of the last ones some run for their lives.
            man->flees = left == 0 && i % 3 == 2;
        }
        m_fPush -= forward(side, 2 * kMostWon * lost);
    }
    m_fPush = std::clamp(m_fPush, -kMostWon, kMostWon);
}

void Fray::knockOver(Man& man) {
    if (!man.stands()) return;
    man.deed = Deed::Falls;
    man.wait = 0;
    if (!isOnHorse(man.getType())) return;
    // His horse runs home without him.
    Sprite* horse = add(Sprite::create(formatStr("battle/horse_%d.png", man.looks)), {.anchor = Fighter::kFeet});
    if (horse == nullptr) return;
    Man bolts = man;
    bolts.body = horse;
    bolts.pose = Fighter::kRuns;
    bolts.deed = Deed::Leaves;
    m_lstMen.push_back(bolts);
}

void Fray::rout(BattleSide losers) {
    for (Man* man : getStanding(losers)) man->deed = Deed::Leaves;
    const std::vector<Man*> winners = getStanding(other(losers));
    for (Man* man : winners) man->deed = Deed::Waits;
    for (Man* man : winners) engage(*man);
}

float Fray::getDistance(const Man& man, Point world) {
    // From his breast.
    constexpr Point kBreast{0.46f, 0.32f};
    return (man.body->toWorld(man.body->at(kBreast.x, kBreast.y)) - world).length();
}

std::optional<BattleSide> Fray::findTouched(Point world) const {
    const Man* nearest = nullptr;
    for (const Man& man : m_lstMen) {
        if (!man.stands() || getDistance(man, world) > Ground::toUnits(kFinger)) continue;
        if (nearest == nullptr || getDistance(man, world) < getDistance(*nearest, world)) nearest = &man;
    }
    return nearest != nullptr ? std::optional(nearest->side) : std::nullopt;
}

void Fray::answer(Point world, BattleSide side, bool areOwn) {
    constexpr float kAround = 130;
    constexpr float kSeconds = 0.65f;
    for (Man* man : getStanding(side)) {
        if (getDistance(*man, world) > Ground::toUnits(areOwn ? kAround : kFinger)) continue;
        man->answers = kSeconds;
        take(*man, Fighter::chooseAnswer(man->looks, areOwn));
    }
}

void Fray::take(Man& man, Fighter::Pose pose) const {
    if (std::exchange(man.pose, pose) != pose) man.body->setPicture(Fighter::getPicture(man.looks, pose));
}

void Fray::show(Man& man, float up, float looks) const {
    const float size = kTall * m_oGround.getSize(man.place.y);
    const float scale = Ground::toUnits(size * BMLayout::factor().value);
    man.body->setPosition(m_oGround.at(BattleSide::Attack, man.place) + Point{0, Ground::toUnits(up * size)});
    man.body->setScale(looks < 0 ? -scale : scale, scale);
    const int order = -toInt(man.place.y) - (man.deed == Deed::Lies ? 20 : 0);
    if (man.body->getZOrder() == order) return;
    man.body->setZOrder(order);
    man.body->setColor(seenFrom(man.light, man.place.y / 2));
}

void Fray::update(float seconds) {
    constexpr float kPace = 110;
    m_fWon += std::clamp(m_fPush - m_fWon, -kPace * seconds, kPace * seconds);
    for (Man& man : m_lstMen) {
        if (man.body != nullptr) act(man, seconds);
    }
}

void Fray::meetDoom(Man& man, float seconds) {
    if (!man.doom) return;
    *man.doom -= seconds;
    if (*man.doom > 0) return;
    man.doom.reset();
    if (man.flees && man.stands()) man.deed = Deed::Leaves;
    knockOver(man);
}

void Fray::act(Man& man, float seconds) {
    meetDoom(man, seconds);
    if (man.answers > 0 && man.stands()) {
        man.answers -= seconds;
        return show(man, 22 * std::abs(std::sin(10 * man.answers)), forward(man.side, 1));
    }
    switch (man.deed) {
        case Deed::Waits:
            if (walk(man, man.spot, seconds)) take(man, Fighter::kStands);
            break;
        case Deed::Fights:
            if (man.foe == nullptr || !man.foe->stands()) engage(man);
            if (walk(man, man.spot + Point{m_fWon, 0}, seconds)) strike(man, seconds);
            break;
        case Deed::Storms:
            if (walk(man, man.spot, seconds)) strike(man, seconds);
            break;
        case Deed::Cheers:
            if (!walk(man, man.spot, seconds)) break;
            take(man, Fighter::kCheers);
            man.wait += seconds;
            show(man, 14 * std::abs(std::sin(9 * man.wait + static_cast<float>(man.dice))), forward(man.side, 1));
            break;
        case Deed::Falls:
            fly(man, seconds);
            break;
        case Deed::Lies:
            break;
        case Deed::Leaves:
            walk(man, {-forward(man.side, 2 * kEdge), man.place.y}, 1.7f * seconds);
            leave(man);
            break;
    }
}

bool Fray::walk(Man& man, Point goal, float seconds) const {
    constexpr float kOnFoot = 250;
    constexpr float kOnHorse = 390;
    constexpr float kClose = 3;
    const Point way = goal - man.place;
    const float length = way.length();
    if (length < kClose) return true;
    const float step = (isOnHorse(man.getType()) ? kOnHorse : kOnFoot) * seconds;
    man.place = step >= length ? goal : man.place + way * (step / length);
    // A push isn't a walk.
    constexpr float kPushed = 24;
    if (man.deed == Deed::Fights && length < kPushed && man.pose != Fighter::kRuns) return true;
    take(man, Fighter::kRuns);
    man.wait += seconds;
    show(man, 12 * std::abs(std::sin(13 * man.wait + static_cast<float>(man.dice))), way.x);
    return false;
}

void Fray::strike(Man& man, float seconds) {
    struct Beat {
        Fighter::Pose pose;
        float seconds;
        float up;
    };
    constexpr Beat kBeats[] = {
        {Fighter::kSwings, 0.2f, 4}, {Fighter::kStrikes, 0.24f, 0}, {Fighter::kParries, 0.44f, 0}};
    if (man.pose == Fighter::kRuns) man.wait = kBeats[man.beat].seconds;
    man.wait -= seconds;
    if (man.wait <= 0) {
        man.beat = (man.beat + 1) % static_cast<int>(std::size(kBeats));
        man.wait += kBeats[man.beat].seconds;
        if (kBeats[man.beat].pose == Fighter::kParries && !fightsHandToHand(man.getType())) shoot(man);
    }
    take(man, kBeats[man.beat].pose);
    show(man, kBeats[man.beat].up, man.foe != nullptr ? man.foe->place.x - man.place.x : forward(man.side, 1));
}

void Fray::shoot(const Man& man) {
    constexpr float kFlies = 0.22f;
    constexpr float kSize = 0.7f;
    const char* picture = getArms(man.getType()).shot;
    if (man.foe == nullptr || man.foe->body == nullptr || picture == nullptr) return;
    const Point up{0, Ground::toUnits(90 * m_oGround.getSize(man.place.y))};
    Sprite* shot = add(Sprite::create(picture), {.at = man.body->getPosition() + up, .scale = kSize});
    if (shot == nullptr) return;
    shot->setFlipX(man.side == BattleSide::Defence);
    shot->run(sequence(moveTo(kFlies, man.foe->body->getPosition() + up), removeSelf()));
}

void Fray::fly(Man& man, float seconds) const {
    constexpr float kFlies = 0.4f;
    constexpr float kHigh = 46;
    constexpr float kBack = 120;
    man.wait += seconds;
    man.place.x -= forward(man.side, kBack * seconds);
    const float share = std::min(man.wait / kFlies, 1.0f);
    if (share >= 1) man.deed = Deed::Lies;
    take(man, share < 1 ? Fighter::kReels : Fighter::kLies);
    show(man, 4 * kHigh * share * (1 - share), forward(man.side, 1));
}

void Fray::leave(Man& man) const {
    if (std::abs(man.place.x) < kEdge + 40 || forward(man.side, man.place.x) > 0) return;
    man.body->removeFromParent();
    man.body = nullptr;
}
