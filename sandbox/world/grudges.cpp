/*
 * Makes a neighbour without an account, robbed by a player, take revenge in steps. resentRobbery
 * writes the grudge into the player's state, and settleGrudge, called often, moves it on whenever
 * its time has come: a threat, a call to the riders, the ride, the raid, a closing letter and an
 * hour of peace. The step and its operand are kept with the grudge, so nothing else has to be
 * remembered between calls. The other functions only read the step, to show the ride or to choose
 * an answer, except mournCastle, which can put off the next step.
 */
#include <algorithm>
#include <optional>
#include <string_view>

#include "base/NumberText.h"
#include "model/guide/MissionIds.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/March.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/Revenge.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

// Whoever has been robbed by the player writes to him, and sends riders to fetch it.

namespace {

/// The player first sees how the battle has ended.
constexpr int64_t kFindsPen = 40'000;
// Between the threatening letter and the first look for whether the player is at home.
constexpr int64_t kSaddles = 35'000;
// How long the ride takes. findRobbedRide subtracts it from the arrival to get the departure, so
// both have to use the same value.
constexpr int64_t kRides = 50'000;
// With kPatience this makes 30 looks, 3 seconds apart, so about 90 seconds of waiting before they
// ride anyway.
constexpr int64_t kLooksAgain = 3'000;
/// So often he waits for somebody to be at home.
constexpr int kPatience = 30;
/// After others have been at the player's gate.
constexpr int64_t kRest = 15'000;
/// From then on he writes as before.
constexpr int64_t kRemembers = kHour;

// So many ride, beside those who won't come past the wall.
constexpr int kFewest = 12;
// Raised by as many as the wall can shoot, see countRiders.
constexpr int kMost = 300;

// A gap in a threat takes the grain. A call has two gaps, first the number of riders and then the
// player's name, and new sentences have to keep that order.
struct Grudge {
    Sentences threats;
    Sentences calls;
};
const Grudge kLords{
    {"{} grain gone, and muddy boots all over my yard! My riders are coming to fetch it. Will anybody be at home?",
     "You could have knocked! My riders bring you the bill: {} grain.",
     "My storage has an echo now. My riders come for my {} grain."},
    {"To the horses, all {}! {} has my grain.", "Saddle up, all {}! We visit {}.",
     "All {} ride with me! {} has eaten my supper!"}};
const Grudge kPeasants{{"That was my porridge, for the whole winter! My cousins want to talk to you. They have horses.",
                        "My goat saw you. She has told all my cousins. They are saddling their horses.",
                        "One spoon is all that you left me. My cousins ride over to fetch the soup."},
                       {"To the horses, all {} cousins! {} has my porridge.",
                        "Saddle up, all {} cousins! {} has my soup!", "Bring a bag, all {} cousins! We visit {}."}};
const Sentences kAfterDefeat{"They all came home on foot, and talk about your cook. Keep the grain. I keep the peace.",
                             "My riders came home on foot. I'll keep bees from now on. Please don't like honey.",
                             "I give up. Next time knock, and I'll carry it out to you."};
const Sentences kAfterConquest{"{} sits in my chair now. It wobbles!", "{} has my castle. I got away with the goat.",
                               "{} has my keys! Water the roses, please."};
const Sentences kWithoutCastle{"My riders won't come. Their horses live in your stable now. Be kind to them!",
                               "You have my castle, so you have my riders, too. They say that your cook is better."};
const Sentences kAfterVictory{"Now we are even. Your yard needed a broom, too.",
                              "My grain is home again. It sends its regards.",
                              "Nice storage. Nobody was at home, so we let ourselves in."};

/// Whoever speaks to him meanwhile, and later.
const Sentences kOnHisWay{"Not now! I'm saddling my horse.", "My riders bring you my answer.",
                          "I'll tell you at your gate. I only look for my other boot."};
const Sentences kAtPeace{"Let us stay with words. They eat less than riders.",
                         "Peace is peace. My riders have learned to knit."};

// What was taken, and from whom, is kept as the end of the player's march. Its operands tell what comes next, and how
// many ride, or how often he has looked.

enum Step { kThreatens, kCallsRiders, kComes, kGivesUp, kIsEven, kIsSettled };

// Needs a grudge that plan has written, as it reads the first operand unasked. The steps are saved
// as numbers and compared by order, so a new one must not be put just anywhere among them.
Step getStep(const marchEnd& grudge) {
    return static_cast<Step>(string2int(grudge.inputmeta(0)));
}

// Drops the second operand along with the old step. Whoever needs the number of riders or of looks
// has to add it after this call.
void plan(marchEnd& grudge, Step step, int64_t time) {
    grudge.clear_inputmeta();
    grudge.add_inputmeta(std::to_string(step));
    grudge.set_fightendtime(time);
}

/// As many as were told of when they set out.
Raid gatherRiders(const Lord& robbed, const marchEnd& grudge) {
    constexpr int kRider = 120'130;
    // Without a second operand it is the fewest, 12. They want exactly the grain and iron that
    // were taken.
    return {.leader = robbed.getRole().name(),
            .soldierType = kRider + 1000 * robbed.getRole().racetype(),
            .riders = std::max(grudge.inputmeta_size() > 1 ? string2int(grudge.inputmeta(1)) : 0, kFewest),
            .wanted = {grudge.robgrain(), grudge.robiron()}};
}

/// Whoever trains men before they come just holds the gate. They are no army.
int countRiders(World& world, Lord& player, const Lord& robbed, const marchEnd& grudge) {
    // Half of the spearmen whom the player could train at once count as his defence; an odd number
    // is rounded down.
    const int spearmen = countSpearmenAtOnce(player) / 2;
    const int most = kMost + countShotFromWall(player);
    // At least 12 ride, even against a player who could hold fewer.
    return std::max(countRidersHeld(world, player, gatherRiders(robbed, grudge), spearmen, most), kFewest);
}

void setOut(World& world, Lord& player, const Lord& robbed, marchEnd& grudge) {
    // One text serves the call and the operand, so as many arrive as were announced.
    const std::string riders = std::to_string(countRiders(world, player, robbed, grudge));
    std::string call = chooseWords(player, isPeasant(robbed) ? kPeasants.calls : kLords.calls, riders);
    constexpr std::string_view kGap = "{}";
    // The first gap already holds the riders; the one that is left takes the player's name.
    if (const size_t gap = call.find(kGap); gap != std::string::npos)
        call.replace(gap, kGap.size(), player.getRole().name());
    say(world, player, robbed, kRealmChannel, call);
    grudge.set_actionid(world.makeId());
    plan(grudge, kComes, world.now() + kRides);
    grudge.add_inputmeta(riders);
    // Comes last because findRobbedRide tells of a ride only when the step is kComes and its time
    // is set.
    announce(world, player, *findRevenge(world, player));
}

void settleGrudge(World& world, Lord& player) {
    if (!player.state.has_marchend()) return;
    marchEnd& grudge = *player.state.mutable_marchend();
    const bool isSettled = getStep(grudge) == kIsSettled;
    // A step is due at its time. A settled grudge stays an hour longer, so that answerRobber still
    // has a peaceful word for the player.
    if (grudge.fightendtime() + (isSettled ? kRemembers : 0) > world.now()) return;
    const Lord* robbed = findNeighbour(world, grudge.robrolename());
    // Also ends a grudge whose neighbour can't be found any more, whatever its step.
    if (robbed == nullptr || isSettled) return player.state.clear_marchend();
    const std::string& name = robbed->getRole().name();
    const auto write = [&](const char* title, const Sentences& sentences) {
        sendLetter(world, player, {name, title, chooseWords(player, sentences, std::to_string(grudge.robgrain()))});
    };
    const Grudge& words = isPeasant(*robbed) ? kPeasants : kLords;
    const Step step = getStep(grudge);
    // Without it nobody sends riders any more.
    const bool hasCastle = findOccupier(world, robbed->getCity().nodeid()) != &player;
    // If the player took the castle before the first letter, the matter ends without one. After
    // the threat, the next step explains in a letter why nobody comes.
    if (step == kThreatens) {
        if (!hasCastle) return plan(grudge, kIsSettled, world.now());
        write("My grain", words.threats);
        return plan(grudge, kCallsRiders, world.now() + kSaddles);
    }
    // Asked only before they set out. Riders already on their way still arrive, even if their
    // castle falls meanwhile.
    if (step == kCallsRiders && !hasCastle) {
        write("Peace", kWithoutCastle);
        return plan(grudge, kIsSettled, world.now());
    }
    // The raid is over, and this letter tells how it went. It follows kFindsPen after the fight,
    // so the player has seen the end first.
    if (step == kGivesUp || step == kIsEven) {
        step == kIsEven ? write("We are even", kAfterVictory) : write("Peace", kAfterDefeat);
        return plan(grudge, kIsSettled, world.now());
    }
    // The ride ends here in any case, even when the gate turns out to be taken and they have to be
    // called again.
    if (step == kComes) arrive(world, player, grudge.actionid());
    // Holds for riders about to leave and for those who have just come. Both go back to
    // kCallsRiders without an operand, so the looks are counted from 0 again, and a new ride gets
    // a new action id.
    if (!isGateFree(world, player) || findVarnsRide(player)) return plan(grudge, kCallsRiders, world.now() + kRest);
    if (step == kCallsRiders) {
        // As many come as match those who are at home. Who is never there finds out what he was asked.
        const bool isHome = findMarches(world, [&](const March& march) { return &march.lord == &player; }).empty();
        const int looks = grudge.inputmeta_size() > 1 ? string2int(grudge.inputmeta(1)) : 0;
        if (isHome || looks >= kPatience) return setOut(world, player, *robbed, grudge);
        // The count has to be added after plan, which clears it. The first look finds 0 and leaves
        // 1; the one that finds 30 sends the riders off.
        plan(grudge, step, world.now() + kLooksAgain);
        return grudge.add_inputmeta(std::to_string(looks + 1));
    }
    // Has to come before plan, since gatherRiders reads their number from the operand that plan
    // clears.
    const bool isRobbed = raidGate(world, player, gatherRiders(*robbed, grudge));
    plan(grudge, isRobbed ? kIsEven : kGivesUp, world.now() + kFindsPen);
}

}  // namespace

void resentRobbery(World& world, Lord& robber, const Lord& robbed, const Loot& loot) {
    // Only a player who robs a neighbour without an account is resented; both other cases end
    // here.
    const bool isPlayers = !robber.getAccount().empty() && robbed.getAccount().empty();
    // His cousins come later, by themselves.
    const bool isAskedFor = isPeasant(robbed) && getMission(robber) == kRobPeasant;
    // Iron alone is no reason, since the letters speak of grain. A grudge that still runs isn't
    // replaced, but one that waits for its closing letter or is settled gives way to the new one.
    if (!isPlayers || isAskedFor || loot.grain == 0 || isRobbedAngry(robber)) return;
    marchEnd& grudge = *robber.state.mutable_marchend();
    grudge.set_robrolename(robbed.getRole().name());
    grudge.set_robgrain(loot.grain);
    grudge.set_robiron(loot.iron);
    plan(grudge, kThreatens, world.now() + kFindsPen);
}

void mournCastle(World& world, Lord& winner, const Lord& beaten) {
    // The other way round than a player's loss: an account has won and a neighbour without one was
    // beaten.
    if (winner.getAccount().empty() || !beaten.getAccount().empty()) return;
    say(world, winner, beaten, kRealmChannel, chooseWords(winner, kAfterConquest, winner.getRole().name()),
        Moment::FightIsSeen);
    if (!winner.state.has_marchend()) return;
    // Changes only the time and leaves the step and its operand as they are. A ride in kComes
    // isn't moved, because its departure is worked out from its arrival.
    marchEnd& grudge = *winner.state.mutable_marchend();
    // His next letter can wait for that, too.
    if (grudge.robrolename() == beaten.getRole().name() && getStep(grudge) < kComes)
        grudge.set_fightendtime(world.now() + kFindsPen);
}

std::optional<Revenge> findRobbedRide(World& world, const Lord& player) {
    if (!player.state.has_marchend()) return std::nullopt;
    const marchEnd& grudge = player.state.marchend();
    const Lord* robbed = findNeighbour(world, grudge.robrolename());
    // Before they set out and after the raid there is no ride to show.
    if (robbed == nullptr || getStep(grudge) != kComes) return std::nullopt;
    // The departure is the arrival less kRides: riders due at 90'000 left at 40'000.
    return Revenge{grudge.actionid(),
                   robbed->getId(),
                   robbed->getRole().name(),
                   robbed->getCity().nodeid(),
                   grudge.fightendtime() - kRides,
                   grudge.fightendtime()};
}

// True while he threatens, calls his riders or rides, which are the steps before kGivesUp.
bool isRobbedAngry(const Lord& player) {
    return player.state.has_marchend() && getStep(player.state.marchend()) < kGivesUp;
}

// Nothing when the player has no grudge with this very neighbour, so the caller can find other
// words. After the raid he already speaks of peace, even before his closing letter.
std::string answerRobber(Lord& player, const Lord& robbed) {
    if (!player.state.has_marchend() || player.state.marchend().robrolename() != robbed.getRole().name()) return "";
    return chooseWords(player, isRobbedAngry(player) ? kOnHisWay : kAtPeace);
}

// A call moves a grudge on by one step at most, so delays between calls only stretch the times
// above.
void addGrudges(World& world) {
    world.often(settleGrudge);
}
