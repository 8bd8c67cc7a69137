/*
 * Plays the lords without an account, who talk to a player, write to him, raid him and help him.
 * Timed handlers registered at the end of the file choose a saying or a visit, while other code
 * can call a visit by its word or report a conquest. What is said passes through a choice that
 * remembers in the player's state what he has heard, and then goes out at once or waits in his
 * fightTalk until the fight has been shown. Raids and sieges first find or raise a troop, and then
 * send it to a goal with an order.
 */
#include "sandbox/world/Neighbours.h"

#include <algorithm>

#include "base/NodeId.h"
#include "base/TimeText.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "model/world/MarchTime.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/League.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int64_t kMinute = 60'000;
// Both the shortest wait between visits and the width of the random part on top of it, so visits
// are 40 to 79 minutes apart.
constexpr int kLeastMinutes = 40;
/// They talk much while somebody has just come, and less as the evening goes on.
constexpr int64_t kSeeHim = 6'000;
// Each saying lengthens the silence after it by half a minute: 75 seconds, then 105, then 135,
// until kLongestSilence caps it.
constexpr int64_t kFirstSilence = 75'000;
constexpr int64_t kLongestSilence = 20 * kMinute;

// Tilda has apples and no soldiers, Edda builds and runs out of iron, Osric comes by at night, and Bertram knows
// better.
const Letter kLetters[] = {
    {"Tilda", "Apples", "The orchard is full again. Osric has counted my apples. Twice."},
    {"Tilda", "My scarecrow",
     "Somebody has robbed my scarecrow. It wore my second-best hat. If your scouts see it, please tell me."},
    {"Tilda", "Rain",
     "Three days of rain, and the mill turns by itself. If you are short of grain, look at the market: I'm selling."},
    {"Bertram", "An offer", "The Iron Oath has a chair for you, and a wall behind it.", false},
    {"Bertram", "Advice", "Whoever counts his men after the battle has counted them too late. Send scouts first."},
    {"Osric", "Your wall", "Nice wall. I counted its stones last night."},
    {"Osric", "Lost riders",
     "My riders lost their way in the dark and ended up at your storage. They were impressed. I thought you should "
     "know."},
    {"Osric", "A bet", "I have bet against you in the trial tower. Please take your time on the next floor."},
    {"Edda", "Marble", "I have marble for ten towers and iron for half a nail. Do you sell any?"},
    {"Edda", "A crack",
     "I passed your city today. There is a crack in the wall, left of the gate. Raise it a level, and nobody will "
     "see."},
};

/// What somebody says to the whole realm, and from which hour of the day to which.
struct Saying {
    // Looked up by name when the line is spoken. If no such neighbour is in the world, nothing is
    // said.
    const char* speaker;
    const char* text;
    // The first hour in which it fits. This one is included and the one in until is not, so 5 to
    // 10 means 5:00 up to 9:59.
    int from = 0;
    int until = 24;
};
// At least one row has to fit every hour, because speak hands on the rows that fit and chooseWords
// needs one to choose from. At five in the morning only Tilda's greeting fits. The texts have to
// differ from each other, since speak finds the speaker again by the text, and they hold no {}
// that would be replaced before that search.
constexpr Saying kSayings[] = {
    {"Edda", "Still awake? So are my masons.", 0, 5},
    {"Tilda", "I can't sleep either. The stars are so bright!", 0, 5},
    {"Osric", "Whose dog barks all night? Mine doesn't. He is busy.", 0, 5},
    {"Tilda", "Good morning, realm! The bread is in the oven.", 5, 10},
    {"Bertram", "The Iron Oath has been up since dawn. Who else?", 6, 11},
    {"Edda", "Who sells iron? I pay well.", 7, 20},
    {"Tilda", "The tomb near my city is open again!", 8, 21},
    {"Osric", "Somebody left his gate open last night. Thank you.", 7, 12},
    {"Tilda", "Who has seen my cow? Careful, she bites.", 8, 20},
    {"Edda", "My new tower leans a little. It's meant to.", 9, 20},
    {"Bertram", "Want a wonder? Take a village beside it first!", 10, 22},
    {"Osric", "The mammoth comes at seven. Bring bandages.", 14, 19},
    {"Bertram", "The mammoth is here. Who rides with me?", 19, 22},
    {"Tilda", "Does anybody else hear wolves?", 20, 24},
    {"Tilda", "It's market day! Fair prices, and no Osric.", 8, 13},
    {"Osric", "I was at the market. Nobody saw me.", 13, 18},
    {"Bertram", "Scouts first, then riders, then songs.", 6, 22},
    {"Edda", "Ask your alliance to help you build. It's free!", 7, 23},
    {"Tilda", "I sent my hero for mushrooms. He brought a sword.", 9, 22},
    {"Osric", "A full storage is an invitation.", 15, 24},
    {"Edda", "A wild mine brings you iron while you sleep.", 7, 22},
    {"Bertram", "War with me? Gladly. But count my towers first.", 8, 23},
    {"Tilda", "The wonder gave me coins this morning. Go, too!", 8, 18},
    {"Osric", "A water bucket costs less than a city.", 16, 24},
    {"Edda", "Never hire a mason who whistles.", 9, 19},
    {"Bertram", "Heal your injured. They won't forget it.", 7, 22},
    {"Tilda", "Apples for soldiers! Who trades?", 8, 20},
    {"Edda", "My scholars know now why water is wet.", 10, 21},
    {"Osric", "If you find a hat on your wall, it's mine.", 6, 12},
    {"Bertram", "Can you hold a spear? The Iron Oath wants you.", 9, 21},
    {"Edda", "One more stone, and I go to bed. I promise.", 21, 24},
    {"Osric", "Sleep well, all of you. I shall be awake.", 21, 24},
};

/// To a lord whom they know.
const Sentences kWelcomes{"{} is back! Hide the cake.", "Good to see you, {}! I still have your ladder.",
                          "Look, {} is awake! Good morning."};
/// When he has a village more.
const Sentences kOfVillages{"{} has a new village. And I have a new neighbour!",
                            "A village for {}! The cows know it already.", "{} takes villages like I take apples."};

// An alliance id of 0 means none, so two lords without an alliance aren't allies although their
// ids are equal.
bool areAllies(const Lord& one, const Lord& other) {
    return one.getRole().allianceid() != 0 && one.getRole().allianceid() == other.getRole().allianceid();
}

// Collects the texts that suit this player, lets chooseWords take one that he hasn't heard, and
// finds the whole letter again by its text. So no two letters may share a text, and none may
// contain a {} gap.
void write(World& world, Lord& player) {
    Sentences letters;
    for (const Letter& letter : kLetters) {
        const Lord* writer = findNeighbour(world, letter.from);
        // Drops only a letter that isn't meant for allies and whose writer is in the player's
        // alliance: Bertram doesn't offer a chair to somebody who already sits in it.
        if (letter.isForAllies || writer == nullptr || !areAllies(*writer, player)) letters.push_back(letter.text);
    }
    sendLetter(world, player, *std::ranges::find(kLetters, chooseWords(player, letters), &Letter::text));
}

/// Each fits into the chat bar, which moves longer ones through.
void speak(World& world, Lord& player) {
    // As the clock on the player's screen tells it.
    const int hour = getSecondOfDay(world.now()) / 3600;
    // Only what fits the hour is offered to chooseWords, so what he has heard of other hours stays
    // remembered when these run out.
    Sentences sayings;
    for (const Saying& saying : kSayings) {
        if (hour >= saying.from && hour < saying.until) sayings.emplace_back(saying.text);
    }
    const std::string text = chooseWords(player, sayings);
    const auto* saying = std::ranges::find(kSayings, text, &Saying::text);
    if (const Lord* speaker = findNeighbour(world, saying->speaker)) say(world, player, *speaker, kRealmChannel, text);
}

// Tilda says one of the sentences in the realm's channel, with the player's name in the gap.
void speakOf(World& world, Lord& player, const Sentences& sentences, Moment moment) {
    const Lord* speaker = findNeighbour(world, "Tilda");
    if (speaker != nullptr)
        say(world, player, *speaker, kRealmChannel, chooseWords(player, sentences, player.getRole().name()), moment);
}

// Delivers what say has put aside until a fight is over on the screen. The same test picks what is
// told and what is then removed, so a saying that isn't due yet stays in the list.
void talkOfFights(World& world, Lord& player) {
    const auto isTime = [&world](const systemMessage& saying) { return saying.sendtime() <= world.now(); };
    for (const systemMessage& saying : player.fightTalk) {
        if (isTime(saying)) world.tell(player, saying);
    }
    eraseFrom(&player.fightTalk, isTime);
}

// Soldier ids are reckoned from the spearmen of the lord's race: axemen are 100 below them and
// lancers another 20, so spearmen with the id 1210 would give 1110 and 1090.
int getLancers(const Lord& lord) {
    return getAxemen(lord) - 20;
}

/// Those who fell are replaced until the next visit.
void recruit(World& world, Lord& lord) {
    // One troop of type 1 is enough, wherever it is and whatever is left of it. So a lord gets no
    // second company while the first still exists.
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        if (troop.type() == 1) return;
    }
    TroopInfo& troop = addTroop(world, lord, "Black Company");
    addSoldiers(troop, getAxemen(lord), 100 + world.random(100), world.makeId());
    addSoldiers(troop, getLancers(lord), 50 + world.random(50), world.makeId());
}

/// A troop that can set out, and isn't larger than this. Whoever has none calls for volunteers, unless they are away.
TroopInfo* findRaiders(World& world, Lord& lord, int people) {
    constexpr const char* kVolunteers = "Outriders";
    for (TroopInfo& troop : *lord.getLogin().mutable_troopinfo()) {
        // The first that fits is taken, not the largest.
        if (troop.type() == 1 && troop.status() <= 1 && countPeople(troop) <= people) return &troop;
    }
    const auto isTheirs = [](const TroopInfo& one) { return one.name() == kVolunteers; };
    // Volunteers are recognised by their name, and a lord has one such troop at most. If they are
    // at home but more than are allowed now, say 30 where the limit has sunk to 20, nobody goes
    // either. A limit of 0 raises none.
    if (people == 0 || std::ranges::any_of(lord.getLogin().troopinfo(), isTheirs)) return nullptr;
    TroopInfo& troop = addTroop(world, lord, kVolunteers);
    addSoldiers(troop, getAxemen(lord), people, world.makeId());
    return &troop;
}

/// Nobody harms those who are new here.
bool isSpared(const World& world, const Lord& player) {
    return isProtected(player, world.now()) || player.getRole().level() < kExperienced;
}

/// Somebody goes to see what the player has, with no more than a third of the soldiers whom he will meet.
void attack(World& world, Lord& player) {
    if (isSpared(world, player)) return;
    const int home = player.getCity().nodeid();
    int people = 0;
    // Only soldiers at home count. Those on a march or guarding another place don't make the raid
    // larger.
    for (const TroopInfo& troop : player.getLogin().troopinfo()) people += isAt(troop, home) ? countPeople(troop) : 0;
    for (const auto& lord : world.getLords()) {
        // Equal alliance ids exclude a lord, also when both are 0: a player without an alliance is
        // raided only by lords who have one.
        if (!lord->getAccount().empty() || lord->getRole().allianceid() == player.getRole().allianceid()) continue;
        // The division rounds down: 50 soldiers at home allow 16 raiders, and 2 allow none, so
        // that no volunteers are raised.
        TroopInfo* troop = findRaiders(world, *lord, people / 3);
        if (troop == nullptr) continue;
        // The first team stands for the whole troop: spies scout, and others rob.
        const bool isSpy = SoldierKind{troop->teaminfo(0).soldiertype()}.isSpy();
        sendTroop(world, *lord, *troop, findGoal(world, player, home), isSpy ? Order::Scout : Order::Rob);
        // One raid is enough for one visit. Without this return every lord who finds a troop would
        // come.
        return;
    }
}

bool isWonder(const Goal& goal) {
    return goal.type == NodeType::SmallWonder || goal.type == NodeType::MiddleWonder;
}

/// The troops of other alliances meet there, and fight for it. The first of them stays if it is to be occupied.
void attackTogether(World& world, const Lord& player, const Goal& goal, Order order) {
    // Troops are gathered first and sent afterwards, because the march time that they share is
    // known only when the slowest has been found.
    std::vector<std::pair<Lord*, TroopInfo*>> troops;
    int longest = 0;
    for (const auto& lord : world.getLords()) {
        const int64_t theirs = lord->getRole().allianceid();
        if (!lord->getAccount().empty() || theirs == 0 || theirs == player.getRole().allianceid()) continue;
        // Before the search, so that a lord whose company was wiped out can take part in this very
        // attack.
        recruit(world, *lord);
        for (TroopInfo& troop : *lord->getLogin().mutable_troopinfo()) {
            // The check for teams also protects the look at the first team below.
            const bool isFree = troop.type() == 1 && troop.status() <= 1 && !troop.teaminfo().empty();
            // A troop joins only from the same land as the goal.
            if (!isFree || resolve(troop.nodeid()).land != resolve(goal.nodeId).land) continue;
            if (SoldierKind{troop.teaminfo(0).soldiertype()}.isSpy()) continue;
            troops.emplace_back(lord.get(), &troop);
            // With ways of 60 and 90 seconds, both troops are given 90.
            longest = std::max(longest, getWayMillis(*lord, troop, goal));
        }
    }
    // They arrive together.
    for (const auto& [lord, troop] : troops)
        sendTroop(world, *lord, *troop, goal, std::exchange(order, Order::Attack), longest);
}

/// Somebody wants the wonder back that the player has taken. Otherwise it goes against the castle of one of his allies.
void besiege(World& world, Lord& player) {
    if (player.getRole().level() < kExperienced) return;
    for (const TroopInfo& troop : player.getLogin().troopinfo()) {
        // Passes over troops that are still under way. Only one that has settled at a place can be
        // holding a wonder.
        if (troop.status() > kInside) continue;
        const Goal goal = findGoal(world, player, troop.nodeid());
        if (isWonder(goal)) return attackTogether(world, player, goal, Order::Occupy);
    }
    // Without a wonder and without an ally nothing happens.
    const Lord* ally = findAlly(world, player);
    if (ally != nullptr)
        attackTogether(world, player, findGoal(world, player, ally->getCity().nodeid()), Order::Attack);
}

/// Somebody who isn't the player's friend wants to be, unless some wait for an answer already.
void befriend(World& world, Lord& player) {
    constexpr int kMostWaiting = 3;
    if (player.state.getfriendrequestinfo().requestinfo_size() >= kMostWaiting) return;
    for (const auto& lord : world.getLords()) {
        // Goes on to the next lord until a request has really been made, so one who can't ask
        // doesn't use up the visit.
        if (lord->getAccount().empty() && askForFriendship(world, player, *lord)) return;
    }
}

void burn(World& world, Lord& player) {
    if (isSpared(world, player) || player.state.has_burncity()) return;
    setFire(world, player);
    // Asked again because setFire may leave the city as it was. The ally warns only of a fire that
    // is there.
    if (player.state.has_burncity())
        speakAsAlly(world, player, "Smoke over your city, " + player.getRole().name() + "! Put it out!");
}

/// Each at his own pace, and so one passes another in the rankings.
void growStronger(World& world) {
    constexpr int kPaces = 5;
    constexpr int kGainPerStrength = 5;
    for (const auto& lord : world.getLords()) {
        if (!lord->getAccount().empty()) continue;
        loginToCp::RoleInfo& role = lord->getRole();
        // The pace is 1 to 5 and follows from the id, so a lord keeps it. At level 10 with id 7 it
        // is 3, and the gain is 30.
        const int gain = role.level() * static_cast<int>(1 + role.id() % kPaces);
        // A gain of 30 adds 6 strength. Below 5 the division gives 0, and the lower bound of 1
        // keeps even the weakest growing.
        role.set_currstrength(role.currstrength() + std::max(gain / kGainPerStrength, 1));
        role.set_exploit(role.exploit() + gain);
        role.set_totalexploit(role.totalexploit() + gain);
        role.set_coin(role.coin() + gain);
    }
}

/// What neighbours do by themselves now and then, and the words at which they do it at once.
struct Visit {
    const char* word;
    void (*pay)(World& world, Lord& player);
};
// The timer draws from this table with the same chance for each row, so a new row makes the others
// rarer. The timer also recognises burn by its function, to keep fires apart.
constexpr Visit kVisits[] = {{"mail", write},  {"talk", speak}, {"raid", attack},  {"friend", befriend},
                             {"war", quarrel}, {"fire", burn},  {"siege", besiege}};

}  // namespace

void sendLetter(World& world, Lord& player, const Letter& letter) {
    sendEmail mail;
    auto& info = *mail.add_emailinfo();
    info.set_sendrolename(letter.from);
    info.set_title(letter.title);
    info.set_content(letter.text);
    info.set_sendtime(world.now());
    info.set_emailtype(0);
    info.set_emailid(static_cast<int>(world.makeId()));
    world.tell(player, mail);
}

// What a lord has heard is kept with the last message that he was told.

std::string chooseWords(Lord& player, const Sentences& sentences, std::string_view filling) {
    // Keeps sentences as they are written, with their gap. Filled ones would never match the list
    // again, and each new name would make an old sentence look new.
    auto* heard = player.state.mutable_systemmessage()->mutable_inputmeta();
    const auto isNew = [heard](std::string_view one) { return std::ranges::find(*heard, one) == heard->end(); };
    // When he has heard them all, only those of this list are forgotten and it starts over: the
    // fourth welcome is the first one again. What he has heard from other lists stays.
    if (std::ranges::none_of(sentences, isNew))
        eraseFrom(heard, [&](const std::string& one) { return std::ranges::find(sentences, one) != sentences.end(); });
    // Takes the first unheard one in the order of the list. The list mustn't be empty, or there is
    // nothing to find here.
    std::string text(*std::ranges::find_if(sentences, isNew));
    *heard->Add() = text;
    // Only the first gap is filled, and a sentence without one is returned unchanged.
    if (const size_t gap = text.find("{}"); gap != std::string::npos) text.replace(gap, 2, filling);
    return text;
}

void say(World& world, Lord& player, const Lord& speaker, Channel channel, const std::string& text, Moment moment) {
    // Longer than the longest battle is shown, with all that it has brought.
    constexpr int64_t kSeesFight = 75'000;
    systemMessage saying;
    saying.set_msgtype(channel);
    saying.set_roleid(speaker.getId());
    saying.set_rolename(speaker.getRole().name());
    saying.set_content(text);
    // A saying about a fight gets a time 75 seconds ahead, which is both what the player reads as
    // its time and when talkOfFights lets it out.
    saying.set_sendtime(world.now() + (moment == Moment::FightIsSeen ? kSeesFight : 0));
    if (moment == Moment::FightIsSeen) return player.fightTalk.push_back(saying);
    world.tell(player, saying);
}

// Returns whether there was an ally to speak, so a caller can let something follow only when the
// words were said.
bool speakAsAlly(World& world, Lord& player, const std::string& text, Moment moment) {
    const Lord* ally = findAlly(world, player);
    if (ally != nullptr) say(world, player, *ally, kAllianceChannel, text, moment);
    return ally != nullptr;
}

// The troop has no soldiers yet: the caller adds them before it is sent. It stands at the lord's
// own city, and its type 1 is what recruit, findRaiders and attackTogether look for.
TroopInfo& addTroop(World& world, Lord& lord, const char* name) {
    TroopInfo& troop = *lord.getLogin().add_troopinfo();
    troop.set_id(world.makeId());
    troop.set_cityid(lord.getCity().id());
    troop.set_name(name);
    troop.set_type(1);
    troop.set_nodeid(lord.getCity().nodeid());
    troop.set_nodename(lord.getCity().name());
    return troop;
}

int getAxemen(const Lord& lord) {
    return getSpearmen(lord.getRole().racetype()) - 100;
}

// Passes over lords with an account, so a player who calls himself Tilda is never taken for her.
// Null if nobody has that name.
Lord* findNeighbour(World& world, std::string_view name) {
    return world.findLord(
        [name](const Lord& lord) { return lord.getAccount().empty() && lord.getRole().name() == name; });
}

Lord* findStranger(const World& world, const Lord& player) {
    for (const auto& lord : world.getLords()) {
        // Two lords without an alliance count as allies here, unlike in areAllies, because both
        // ids are 0.
        const bool isAlly = lord->getRole().allianceid() == player.getRole().allianceid();
        if (lord->getAccount().empty() && !isAlly) return lord.get();
    }
    return nullptr;
}

// Pays the visit at once and leaves the timer alone, so the next one comes when it would have come
// anyway. The visit's own conditions still hold, and a new player is spared here, too. An unknown
// word does nothing.
void callNeighbour(World& world, Lord& player, const std::string& word) {
    for (const Visit& visit : kVisits) {
        if (visit.word == word) visit.pay(world, player);
    }
}

void hearOfConquest(World& world, Lord& winner, const Goal& goal) {
    // Of other places only a village is worth a word, and only when a player has taken it.
    if (!isWonder(goal)) {
        if (!winner.getAccount().empty() && goal.type == NodeType::Village)
            speakOf(world, winner, kOfVillages, Moment::FightIsSeen);
        return;
    }
    // A neighbour boasts to every player in the world, while a player's own victory below is
    // cheered by an ally and brings gifts.
    if (winner.getAccount().empty()) {
        for (const auto& lord : world.getLords()) {
            if (!lord->getAccount().empty())
                say(world, *lord, winner, kRealmChannel, goal.name + " is ours again. Come and get it!",
                    Moment::FightIsSeen);
        }
        return;
    }
    // His soldiers go home, and others guard it.
    const Sentences cheers{"{} is ours! My men guard it.",       "{} is ours! I'm sewing a larger flag.",
                           "{} is ours! My cook dances.",        "{} is ours! Who dusts it?",
                           "{} is ours! I have told my mother.", "{} is ours! May I sit there, too?"};
    speakAsAlly(world, winner, chooseWords(winner, cheers, goal.name), Moment::FightIsSeen);
    bringWonderGifts(world, winner, goal.nodeId);
}

void addNeighbours(World& world) {
    world.often(talkOfFights);
    // The realm is never silent for long, but leaves those alone who are new in it.
    world.often([next = int64_t{0}, silence = kFirstSilence, isSeen = false](World& world, Lord& player) mutable {
        constexpr int kSettled = 3;
        // A next of 0 means that the clock hasn't started. The first call starts it, and he is
        // greeted six seconds later at the earliest.
        if (next == 0) next = world.now() + kSeeHim;
        if (world.now() < next || player.getRole().level() < kSettled) return;
        const bool isKnown = player.getRole().level() >= kExperienced;
        // The exchange comes first so that the first saying uses up the welcome for everybody.
        // Otherwise somebody who becomes experienced while he plays would be welcomed back in the
        // middle of it.
        if (!std::exchange(isSeen, true) && isKnown)
            speakOf(world, player, kWelcomes, Moment::Now);
        else
            speak(world, player);
        next = world.now() + silence;
        silence = std::min(silence + kMinute / 2, kLongestSilence);
    });
    // Nobody comes in the first minutes.
    world.often([next = int64_t{0}, nextFire = int64_t{0}](World& world, Lord& player) mutable {
        constexpr int64_t kFireMillis = 16 * kHour;
        // Settled before next is moved on, because the line below would make the time lie ahead
        // again.
        const bool isTime = next != 0 && world.now() >= next;
        // The first call only sets the time, which keeps the first 40 minutes quiet.
        if (next == 0 || isTime) next = world.now() + (kLeastMinutes + world.random(kLeastMinutes)) * kMinute;
        if (!isTime) return;
        growStronger(world);
        const Visit& visit = kVisits[world.random(std::size(kVisits))];
        if (visit.pay == burn) {
            // A city that burned all day would be no home.
            if (world.now() < nextFire) return speak(world, player);
            // The 16 hours run from the moment when the timer chooses a fire. Until they are over,
            // a further choice of fire turns into a saying. A fire that is called by its word
            // doesn't count for this.
            nextFire = world.now() + kFireMillis;
        }
        visit.pay(world, player);
    });
}
