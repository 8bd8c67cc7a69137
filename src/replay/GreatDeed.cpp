/*
 * Shows soldiers large before the darkened battle while they do what turns a round, and decides
 * beforehand in which rounds that happens. planDeeds() gives out the choices over the rounds, and
 * keepRare() strikes out what was seen lately, by a short string in the settings. A GreatDeed sets
 * up its whole show in init(): first the actors from a fixed table, then what belongs to the
 * choice. It ends after kSeconds or earlier through pass(), and both ways lead to end(), which
 * removes it and calls back. Places are written for one side and mirrored for the other.
 */
#include "replay/GreatDeed.h"

#include <span>

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "localdb/Settings.h"
#include "replay/Air.h"
#include "replay/Arms.h"
#include "replay/Ground.h"
#include "replay/Shouts.h"
#include "replay/Volley.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/Steps.h"

namespace {

/// Of the player's settings: what soldiers did by themselves in each of the last battles.
constexpr const char* kDeeds = "greatDeeds";

/// Up to the numbers of both sides.
constexpr float kUpToNumbers = 0.712f;
// Entering, the longest wait of an actor and fading take 0.2 + 0.45 + 0.15 = 0.8 seconds. kSeconds
// has to be longer, or the last pause in addActor() would be negative.
constexpr float kEnters = 0.2f;
/// Whoever taps before that still means the drum or his order.
constexpr float kUntilThere = 0.35f;
constexpr float kFadesOut = 0.15f;
constexpr float kShotsNearBy = 1.5f;
/// Where somebody's feet are on his picture.
constexpr Point kFeetOfActors{0.47f, 0.05f};

/// Somebody who is seen large. Places and sizes are shares of the window, as his side sees it.
struct Actor {
    // Lower feet mean that he is nearer: within a company nobody who stands lower is given a
    // smaller height.
    Point feet;
    /// Of his picture.
    float height;
    /// Until he does what he has come for.
    float wait;
};

struct Company {
    /// Their pictures: before they do it, and then.
    const char* waits;
    // May be the same as before, and then the change shows nothing new.
    const char* acts;
    /// The farthest one first.
    std::span<const Actor> actors;
};

constexpr Actor kHornblower[] = {{{0.34f, 0.05f}, 0.84f, 0}};
constexpr Actor kBannerman[] = {{{0.42f, 0.03f}, 0.66f, 0}};
/// Nobody's weapon touches another one, and no head hides one.
constexpr Actor kSpearmen[] = {
    {{0.09f, 0.305f}, 0.37f, 0.15f}, {{0.24f, 0.21f}, 0.46f, 0.3f}, {{0.42f, 0.03f}, 0.58f, 0.45f}};
constexpr Actor kMarksmen[] = {{{0.13f, 0.21f}, 0.42f, 0}, {{0.38f, 0.03f}, 0.62f, 0}};
/// Shoulder to shoulder.
constexpr Actor kShieldWall[] = {{{0.1f, 0.26f}, 0.42f, 0}, {{0.28f, 0.15f}, 0.5f, 0}, {{0.46f, 0.03f}, 0.6f, 0}};
/// Where they are halfway.
constexpr Actor kGallopers[] = {
    {{0.82f, 0.2f}, 0.46f, 0}, {{0.06f, 0.2f}, 0.46f, 0}, {{0.52f, 0.03f}, 0.6f, 0}, {{-0.3f, 0.03f}, 0.6f, 0}};
/// Behind their leader.
constexpr Actor kChargers[] = {
    {{0.12f, 0.3f}, 0.34f, 0.1f}, {{0.86f, 0.27f}, 0.34f, 0.2f}, {{0.1f, 0.08f}, 0.44f, 0.3f}};

/// Nobody leads them: the boldest runs before all others.
constexpr Actor kLeaderless[] = {{{0.12f, 0.3f}, 0.36f, 0.1f},
                                 {{0.84f, 0.27f}, 0.36f, 0.2f},
                                 {{0.15f, 0.08f}, 0.46f, 0.3f},
                                 {{0.5f, 0.02f}, 0.64f, 0.4f}};

// The table is read by the number of the choice, so its entries have to keep the order of Choice.
// A charge without a leader's picture takes kBrave, whose last man runs where the leader would
// gallop.
const Company& getCompany(const GreatDeed::Options& options) {
    static constexpr Company kBrave{"warrior", "strike", kLeaderless};
    static constexpr Company kCompanies[] = {{"horn", "horn", kHornblower},    {"leader", "leader", kBannerman},
                                             {"warrior", "strike", kSpearmen}, {"strike", "strike", kMarksmen},
                                             {"strike", "strike", kGallopers}, {"warrior", "strike", kChargers},
                                             {"guard", "guard", kShieldWall}};
    const bool isLed = options.choice != Choice::Charge || !options.leader.empty();
    return isLed ? kCompanies[static_cast<size_t>(options.choice)] : kBrave;
}

/// Neighbours differ.
std::string getPicture(const char* pose, const GreatDeed::Options& options, size_t who) {
    return formatStr("deed/%s_%d.png", pose, options.looks + kNeighbour * static_cast<int>(who));
}

/// Whether a choice turns a round: soldiers do where they meet those against whom they are trained.
bool turns(Choice choice, const BattlePiece& piece, BattleSide side, const Luggage& luggage) {
    constexpr int kArchers = 4;
    constexpr int kShieldBearers = 150;
    const int own = getSide(piece, side).soldierType;
    const int foe = getSide(piece, other(side)).soldierType;
    const SoldierKind kind{own};
    switch (choice) {
        // Horn and banner don't look at the round at all: whoever has them could use them in any.
        case Choice::Horn:
            return luggage.hasHorn;
        case Choice::Banner:
            return luggage.hasBanner;
        case Choice::Spears:
            return kind.inHouse() == kShieldBearers && isOnHorse(foe);
        case Choice::Bows:
            return isManned(own) && kind.soldierClass() == kArchers && fightsHandToHand(foe);
        // The riders may be the soldiers themselves or come from the luggage. Their foes are men
        // who don't fight hand to hand.
        case Choice::Riders:
            return (isOnHorse(own) || luggage.riders != 0) && isManned(foe) && !fightsHandToHand(foe);
        case Choice::Charge:
        case Choice::Shields:
            // He orders it himself.
            return false;
    }
    return false;
}

}  // namespace

// Each choice gets the first round that it turns and that is still free, so a round has one deed
// at most and no choice comes twice. The order decides: horn and banner fit any round and would
// take those which are the only ones for the others, so they come last. If spears and horn both
// fit the first round, the spears get it and the horn the next free one, if there is one. No
// rounds give an empty list.
std::vector<std::optional<Choice>> planDeeds(const std::vector<BattlePiece>& battle, BattleSide side,
                                             const Luggage& luggage) {
    std::vector<std::optional<Choice>> deeds(battle.size());
    for (const Choice choice : {Choice::Spears, Choice::Bows, Choice::Riders, Choice::Horn, Choice::Banner}) {
        size_t round = 0;
        while (round < battle.size() && (deeds[round] || !turns(choice, battle[round], side, luggage))) ++round;
        if (round < battle.size()) deeds[round] = choice;
    }
    return deeds;
}

// Keeps at most one deed that soldiers do by themselves: the first whose digit isn't among those
// of the last two battles. With "03" stored, bows (3) are struck out and riders (4) stay; then
// "034" is cut to "34". Each call counts as a battle, so it may run just once for each.
void keepRare(std::vector<std::optional<Choice>>& deeds) {
    constexpr size_t kRests = 2;
    constexpr char kNone = '0';
    Settings& settings = Settings::sharedInstance();
    std::string before = settings.getStringForKey(kDeeds);
    char seen = kNone;
    for (std::optional<Choice>& deed : deeds) {
        // These two are left as they are and never stored. The horn has the number 0 in the table
        // of getCompany(), so '0' is free to mean that nothing was seen.
        if (!deed || *deed == Choice::Horn || *deed == Choice::Banner) continue;
        const char digit = static_cast<char>(kNone + static_cast<int>(*deed));
        const bool isRare = seen == kNone && before.find(digit) == std::string::npos;
        isRare ? void(seen = digit) : deed.reset();
    }
    // Added even where nothing was seen, or an old deed would never be forgotten: "30" becomes
    // "300" and then "00", and the bows may come again.
    before += seen;
    if (before.size() > kRests) before.erase(0, before.size() - kRests);
    settings.setValueForKey(before, kDeeds);
}

// Banner and charge share the team's oath. Spears, bows, riders and shields take the order and the
// sign that getArms() has for the team's soldiers.
GreatDeed::Call GreatDeed::getCall(Choice choice, const ItemPiece& team) {
    switch (choice) {
        case Choice::Horn:
            return {Text::AllCharge, "emblem/horn.png"};
        case Choice::Banner:
        case Choice::Charge:
            return {getOath(team), "emblem/banner.png"};
        default:
            return {getArms(team.soldierType).order, getArms(team.soldierType).sign};
    }
}

// Both poses are asked for before the first actor is made, because the second is needed in the
// middle of the show. The queued end() comes after kUntilThere and the rest, which are kSeconds
// together.
bool GreatDeed::init(const Options& options) {
    setContentSize(BMLayout::size());
    const Company& company = getCompany(options);
    for (size_t who = 0; who < company.actors.size(); ++who) {
        for (const char* pose : {company.waits, company.acts}) pictures().readAhead(getPicture(pose, options, who));
    }
    begin(options);
    m_oEnded = options.ended;
    run(sequence(delay(kUntilThere), call({this, [this] { m_bAreThere = true; }}), delay(kSeconds - kUntilThere),
                 call({this, &GreatDeed::end})));
    return true;
}

// Turns shares of the window into a place in it. The side mirrors x, while y is the same for both.
Point GreatDeed::getPlace(BattleSide side, Point place) const {
    return at(mirror(side, place.x), place.y);
}

// The actors have to be there before the effects, as stopShots() goes through m_vecActors and
// would find nobody to hit. Spears and riders need nothing besides their own movement.
void GreatDeed::begin(const Options& options) {
    AudioMgr& audio = AudioMgr::sharedInstance();
    darkenSky(*this, {.top = kUpToNumbers, .seconds = kSeconds, .dark = 170});
    for (size_t who = 0; who < getCompany(options).actors.size(); ++who) addActor(options, who);
    switch (options.choice) {
        case Choice::Horn:
            blowHorn(options.side);
            return audio.musicTroopReady();
        case Choice::Banner:
            shine(options.side);
            return audio.musicTroopReady();
        case Choice::Charge:
            if (!options.leader.empty()) addLeader(options);
            shine(options.side);
            return audio.musicFlight();
        case Choice::Bows:
            // All who stand behind them shoot, too: above their heads.
            rainShots(*this, {.side = options.side,
                              .from = {-0.25f, 0.4f, 0.2f, 0.2f},
                              .to = {0.6f, 0.08f, 0.6f, 0.3f},
                              .high = 0.16f,
                              .wait = 0.3f,
                              .size = kShotsNearBy});
            return audio.musicShots();
        case Choice::Shields:
            stopShots(options);
            return audio.musicShots();
        default:
            return audio.musicFlight();
    }
}

// He starts behind his place by the length of way and moves forward as his side does. Most
// companies stop there, change their pose and fade; riders go on without a stop, twice as far. The
// order in the table is also the order of drawing, so nearer ones cover those farther off.
void GreatDeed::addActor(const Options& options, size_t who) {
    constexpr float kGallop = 1.15f;
    constexpr int kLeaps = 4;
    const Company& company = getCompany(options);
    const Actor& actor = company.actors[who];
    const bool passes = options.choice == Choice::Riders;
    const Point way{forward(options.side, passes ? kGallop : 1) * getWidth(), 0};
    Sprite* one =
        add(Sprite::create(getPicture(company.waits, options, who)), {.at = getPlace(options.side, actor.feet) - way,
                                                                      .z = static_cast<int>(who) + 1,
                                                                      .anchor = kFeetOfActors,
                                                                      .height = actor.height * getHeight()});
    if (one == nullptr) return;
    m_vecActors.emplace_back(one);
    one->setFlipX(options.side == BattleSide::Defence);
    // The light behind him is his child, and so are the arrows in his shield: this way they fade
    // together with him.
    one->setPassesOpacity(true);
    one->add(Sprite::create("deed/light.png"), {.at = one->at(kFeetOfActors.x, kFeetOfActors.y), .z = -1});
    if (passes) {
        // Halfway through he is at his own place. Unmirrored, the one at 0.52 starts at -0.63 and
        // ends at 1.67 of the width.
        one->run(together(moveBy(kSeconds, way * 2), takeSteps(kLeaps, kSeconds, 26)));
        return;
    }
    // The name is made now and kept in the call, because options belongs to the caller and may be
    // gone when the pose changes.
    const auto act = [one, picture = getPicture(company.acts, options, who)] { one->setPicture(picture); };
    // The pause takes up whatever actor.wait leaves, so the parts add up to kSeconds for
    // everybody, and they all fade at the same time.
    one->run(sequence(sineOut(moveBy(kEnters, way)), delay(actor.wait), call({one, act}),
                      delay(kSeconds - kEnters - kFadesOut - actor.wait), fadeOut(kFadesOut)));
}

// He rides in from behind, leaps in the middle and rides out in front. The middle part is what
// entering and leaving spare of kSeconds. His order 9 puts him before his men, who have 1 to 3.
void GreatDeed::addLeader(const Options& options) {
    constexpr int kBeforeAll = 9;
    constexpr float kHigh = 0.7f;
    constexpr float kLeaves = 0.25f;
    constexpr Point kComesFrom{-0.4f, 0.02f};
    constexpr Point kGallops{0.5f, 0.02f};
    constexpr Point kGoesTo{1.6f, 0.02f};
    const float gallops = kSeconds - kEnters - kLeaves;
    const auto place = [&](Point point) { return getPlace(options.side, point); };
    Sprite* leader =
        add(Sprite::create(options.leader),
            {.at = place(kComesFrom), .z = kBeforeAll, .anchor = {0.5f, 0.03f}, .height = kHigh * getHeight()});
    if (leader == nullptr) return;
    m_vecActors.emplace_back(leader);
    leader->setFlipX(options.side == BattleSide::Defence);
    leader->run(sequence(sineOut(moveTo(kEnters, place(kGallops))), takeSteps(3, gallops, 26),
                         sineIn(moveTo(kLeaves, place(kGoesTo)))));
}

void GreatDeed::pass() {
    if (m_bAreThere) end();
}

// Taking it off its parent may drop the last reference, so self keeps it alive until m_oEnded has
// been called. Whoever is called finds it removed already.
void GreatDeed::end() {
    const Ref<GreatDeed> self(this);
    removeFromParent();
    m_oEnded();
}

// The foes' shots rain from the other side, and arrows then stick in the shields. They are made at
// once but hidden, and appear one by one from 0.6 seconds on.
void GreatDeed::stopShots(const Options& options) {
    constexpr float kUntilHit = 0.6f;
    constexpr float kBetween = 0.02f;
    /// Of their pictures: where each holds his shield.
    constexpr Point kShield{0.52f, 0.42f};
    constexpr float kSpread = 0.09f;
    constexpr int kArrows = 5;
    const Arms& arms = getArms(options.foes);
    rainShots(*this, {.side = other(options.side),
                      .from = {-0.25f, 0.3f, 0.3f, 0.3f},
                      .to = {0.42f, 0.2f, 0.5f, 0.34f},
                      .high = 0.16f,
                      .shot = arms.shot,
                      .size = kShotsNearBy});
    // Magic leaves nothing that could stick in a shield.
    if (arms.isMagic) return;
    // Counts on from one man to the next, so that no two arrows get the same number. Three men
    // with five each make 15, and the last one shows after 0.6 + 14 * 0.02 = 0.88 seconds.
    int dice = 0;
    for (const Weak<Sprite>& actor : m_vecActors) {
        for (int i = 0; i < kArrows; ++i, ++dice) {
            const Point place = kShield + Point{scatter(dice), scatter(dice + 3)} * kSpread;
            Sprite* arrow = actor->add(Sprite::create("shot/stuck_arrow.png"),
                                       {.at = actor->at(place.x, place.y), .anchor = {0, 0.5f}, .scale = 2});
            if (arrow == nullptr) return;
            arrow->setFlipX(true);
            arrow->setRotation(-14 + 16 * scatter(dice + 5));
            arrow->setVisible(false);
            arrow->run(sequence(delay(kUntilHit + kBetween * static_cast<float>(dice)), ::show()));
        }
    }
}

// The first wave leaves when the hornblower has entered, and the others follow by 0.16 seconds,
// the last at 1.0. Each flies forward for half a second, grows from 0.6 to 3 and is removed.
void GreatDeed::blowHorn(BattleSide side) {
    constexpr int kWaves = 6;
    constexpr int kInFront = 9;
    constexpr float kFlies = 0.5f;
    constexpr float kBetween = 0.16f;
    const Point way{forward(side, 0.6f * getWidth()), 0.04f * getHeight()};
    for (int i = 0; i < kWaves; ++i) {
        Sprite* wave = add(Sprite::create("field/blast.png"),
                           {.at = getPlace(side, {0.52f, 0.46f}), .z = kInFront, .scale = 0.6f});
        if (wave == nullptr) return;
        wave->setFlipX(side == BattleSide::Defence);
        wave->setVisible(false);
        wave->run(sequence(delay(kEnters + kBetween * static_cast<float>(i)), ::show(),
                           together(moveBy(kFlies, way), scaleTo(kFlies, 3)), removeSelf()));
    }
}

// Serves banner and charge alike, from one place. The rays stay for the whole show, while the
// burst is over as soon as everybody has entered.
void GreatDeed::shine(BattleSide side) {
    const Point cloth = getPlace(side, {0.3f, 0.52f});
    add(makeRays(1200, kSeconds), {.at = cloth});
    add(makeLightBurst(760, kEnters), {.at = cloth});
}
