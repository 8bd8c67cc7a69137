#include "robot/Newcomer.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "engine/controls/EditBox.h"
#include "engine/scene/Stage.h"
#include "robot/NodeText.h"

namespace {

/// Until what slides in has arrived.
constexpr float kSettled = 0.5f;
/// Until a great moment is there as a whole.
constexpr float kThere = 1;
/// Until all loot is.
constexpr float kCounted = 2.2f;
/// Until what lay in a chest can be read.
constexpr float kUntilOpen = 0.3f;
/// Until the hammers have begun.
constexpr float kWorks = 0.5f;
/// What else is new looks the same.
constexpr size_t kShownGrowths = 2;
/// For a few lines.
constexpr float kUntilRead = 4;
/// Of a battle: each of them is seen as it is at its hottest.
constexpr float kRound = 3.3f;
/// The hand leaves him alone for a while with what he has done before.
constexpr float kUntilShown = 9;
constexpr float kLongestFight = 60;
constexpr float kNear = 20;
/// Between two looks at the whole screen.
constexpr float kBetweenLooks = 0.2f;
/// Where no more words are new, he has seen the page before.
constexpr int kFewWords = 5;
/// His first reward looks like the map before and after it.
constexpr int kShownReward = 2;
/// More than this, and he turns in circles.
constexpr int kMostDeeds = 400;

Sight called(const char* type) {
    return {type, [type](const Node& node) { return classOf(node) == type; }};
}

const Sight kHand = picture("SecondUIIcon/finger_point.png");
/// Where he has the choice, each offer lies in one, or stands on one.
const Sight kLight{"a light around an offer", [](const Node& node) {
                       return picture("AdrMain/yindaokuang.png").fits(node) || picture("guide/ground.png").fits(node);
                   }};
/// They float above the camp.
const Sight kDiamonds = picture("P_15047.png");
/// It leads to other offers.
const Sight kTab = picture("SecondUIBtn/zuofenyeweixuanzhong.png");
/// Whoever speaks waits with it for a tap.
const Sight kGoOn = picture("SecondUIIcon/dialog_triangle.png");
const Sight kBack = picture("SecondUIBtn/btn_back_n.png");
const Sight kWaiting = called("BMModalLayer");
const Sight kReplay = called("BattleRepLayer");
/// What he has chosen turns the battle.
const Sight kDeed{"somebody large before the lines",
                  [](const Node& node) { return pictureOf(node).starts_with("deed/"); }};
/// What he can order in a battle, and when he lets his men run.
const Sight kOrders = called("OrderCall");
/// He is wrong now and then.
constexpr const char* kAnswer = "Spears out!";
constexpr int kMostTaps = 3;
const Sight kNews = called("SysNoticeBoardLayer");
const Sight kLesson = called("WarGuideLayer");
/// What a battle came to.
const Sight kOutcome{"the outcome", [](const Node& node) { return classOf(node).ends_with("OutcomeLayer"); }};
/// Before it, the leaders run at each other.
const Sight kDuel{"a duel", [](const Node& node) { return pictureOf(node).starts_with("duel/crosses"); }};
/// Then those who have fought come home.
const Sight kHomecoming{"a homecoming", [](const Node& node) { return classOf(node).ends_with("HomecomingScene"); }};
/// His enemy writes to him.
const Sight kLetter{"a letter", [](const Node& node) { return classOf(node).ends_with("LetterLayer"); }};
const Sight kNewLevel = called("LevelUpLayer");
/// What a mission has earned flies to where it is counted.
const Sight kReward{"a reward", [](const Node& node) { return classOf(node).ends_with("RewardFlight"); }};
/// Somebody or something new shines before him.
const Sight kMoment{"a moment", [](const Node& node) { return classOf(node).ends_with("MomentLayer"); }};
/// A building gets its next level, or a new one stands there.
const Sight kGrowth{"a building that grows", [](const Node& node) { return classOf(node) == "Growth"; }};

}  // namespace

void Newcomer::studyVictory() {
    playUntil([this] { return m_rRobot.sees(kOutcome); });
    m_rRobot.wait(kCounted);
    m_oCompany.look("victory");
    tap(say("Report"));
    await(say("Replay"));
    look("battle-report");
    watchBattle();
}

void Newcomer::leaveReport() {
    // From the replay, and from the report.
    for (int pages = 0; pages < 2; ++pages) {
        tap(kBack);
        m_rRobot.idle(kSettled);
    }
}

void Newcomer::hearStory() {
    await(say("Tap to go on"));
    m_rRobot.wait(kUntilRead);
    look("story");
    tap(say("Tap to go on"));
    look("world");
    for (const char* order : {"Hold the gate!", "Free the tower!"}) {
        await(say(order));
        m_rRobot.idle(kSettled);
        look(order);
        tap(picture("guide/ring.png"));
    }
    await(say("Shields up!"));
    m_rRobot.idle(kSettled);
    look("order");
    tap(say("Shields up!"));
    // They do, and fresh enemies come.
    for (const float seconds : {0.9f, 4.6f, 3.4f}) {
        m_rRobot.wait(seconds);
        look("siege");
    }
    await(say("Spears out!"));
    m_rRobot.idle(kSettled);
    look("second-order");
    tap(say("Spears out!"));
    // The tower falls with its sun.
    for (const float seconds : {1.5f, 4.0f, 1.5f}) {
        m_rRobot.wait(seconds);
        look("siege");
    }
    m_rRobot.await(say("Go on"), m_oCompany.patience + 2 * kUntilRead);
    look("defeat");
    tap(say("Go on"));
    m_rRobot.wait(kCounted);
    look("retreat");
    await(called("ProlusionTalk"));
    m_rRobot.wait(2 * kUntilRead);
    look("hope");
    tapMiddle();
}

void Newcomer::becomeLord() {
    await(say("Choose your house"));
    look("house");
    tap(say("Join this house"));
    await(say("Take the crown!"));
    look("name");
    tap(say("Take the crown!"));
    await(say("Your people greet you!"));
    look("crowned");
    tapMiddle();
    m_rRobot.until([&] { return !m_rRobot.sees(say("Your people greet you!")); }, m_oCompany.patience);
}

void Newcomer::playUntil(const std::function<bool()>& isSo) {
    for (int deeds = 0; !isSo(); ++deeds) {
        if (deeds == kMostDeeds) throw NotSeen("He turns in circles.\nOn the screen:\n" + m_rRobot.describeScreen());
        m_oCompany.disturb();
        bool hasObeyed = false;
        // Somebody may be on a march for him.
        const auto isShown = [&] { return hasObeyed = hasObeyed || isSo() || obey(); };
        // He hesitates until the hand comes back.
        for (float left = kUntilShown; left > 0 && !isShown(); left -= kBetweenLooks) m_rRobot.idle(kBetweenLooks);
        // Soldiers march before his eyes, and fight.
        if (m_rRobot.sees(kLesson)) m_rRobot.until(isShown, kLongestFight);
        if (!isShown() && !turnBack() && !m_rRobot.until(isShown, m_oCompany.patience) && !m_oCompany.wait(isShown))
            throw NotSeen("Nobody shows him anything.\nOn the screen:\n" + m_rRobot.describeScreen());
        m_rRobot.idle(kSettled);
    }
}

bool Newcomer::obey() {
    // In the order in which they lie over one another.
    return watchFirstBattle() || watchMoment() || hearSpeech() || followHand() || takeOffer();
}

bool Newcomer::watchFirstBattle() {
    if (!m_rRobot.sees(say("Skip"))) return false;
    constexpr float kUntilSeen = 0.85f;
    constexpr float kUntilHit = 0.45f;
    constexpr float kUntilClash = 0.75f;
    constexpr float kUntilBeaten = 1.45f;
    const auto look = [this](const char* what, float wait) {
        m_rRobot.wait(wait);
        m_oCompany.look(what);
    };
    const auto isSeen = [this](const Sight& what) { return [this, &what] { return m_rRobot.sees(what); }; };
    if (m_rRobot.sees(kOrders)) {
        look("order-in-battle", kUntilSeen);
        m_rRobot.tap(say(kAnswer));
    }
    m_rRobot.until([this] { return m_rRobot.sees(kDeed) || m_rRobot.sees(kDuel) || m_rRobot.sees(kOrders); }, kRound);
    if (m_rRobot.sees(kDeed)) {
        look("great-deed", kUntilSeen);
        m_rRobot.until(std::not_fn(isSeen(kDeed)));
        look("first-battle", kUntilHit);
    } else if (m_rRobot.sees(kDuel)) {
        look("duel", kUntilClash);
        look("duel", kUntilBeaten);
        m_rRobot.until(std::not_fn(isSeen(kReplay)));
    } else if (m_rRobot.sees(say("Skip"))) {
        m_oCompany.look("first-battle");
    }
    return true;
}

bool Newcomer::watchMoment() {
    if (m_rRobot.sees(kHomecoming)) {
        m_rRobot.wait(kSettled);
        m_oCompany.look("homecoming");
        m_rRobot.until([this] { return !m_rRobot.sees(kHomecoming); });
    } else if (m_rRobot.sees(kOutcome)) {
        lookAndGoOn("victory", kCounted);
    } else if (m_rRobot.find(kGrowth) != nullptr) {
        watchGrowth();
    } else if (m_rRobot.sees(kNewLevel)) {
        m_rRobot.wait(kSettled);
        if (m_rRobot.sees(kNewLevel)) m_oCompany.look("new-level");
        if (m_rRobot.sees(say("Tap to go on"))) tapMiddle();
        m_rRobot.until([this] { return !m_rRobot.sees(kNewLevel); });
    } else if (m_rRobot.find(kReward) != nullptr) {
        countReward();
    } else if (m_rRobot.sees(kMoment)) {
        m_rRobot.wait(kSettled);
        if (m_rRobot.sees(kMoment)) m_oCompany.look("moment");
        if (m_rRobot.sees(say("Tap to go on"))) tapMiddle();
        m_rRobot.until([this] { return !m_rRobot.sees(kMoment); });
    } else if (m_rRobot.sees(kLetter) || m_rRobot.sees(say("Varn is coming!"))) {
        lookAndGoOn("letter", kCounted);
    } else if (m_rRobot.sees(kNews)) {
        m_oCompany.look("news");
        tap(say("Confirm"));
    } else if (m_rRobot.sees(say("Storage full"))) {
        // He would rather lose some of it than wait.
        tap(say("Take anyway"));
    } else {
        return false;
    }
    return true;
}

void Newcomer::lookAndGoOn(const char* what, float untilThere) {
    m_rRobot.wait(untilThere);
    m_oCompany.look(what);
    tapMiddle();
}

bool Newcomer::hearSpeech() {
    if (!m_rRobot.sees(kGoOn)) return false;
    // Until the answer is there, nothing hears a tap.
    m_rRobot.until([this] { return m_rRobot.find(kWaiting) == nullptr; });
    if (!hasReadPage()) m_oCompany.look("speech");
    m_rRobot.tap(m_rRobot.see(kGoOn));
    return true;
}

bool Newcomer::followHand() {
    const std::vector<Node*> hands = m_rRobot.all(kHand);
    if (hands.empty()) return false;
    if (!hasReadPage()) m_oCompany.look("hand");
    // It moves away from what it points at, and back.
    m_rRobot.tap(hands.front()->getParent()->toWorld({}));
    return true;
}

bool Newcomer::takeOffer() {
    if (!m_rRobot.sees(kLight)) return false;
    m_rRobot.idle(kSettled);
    const std::vector<Node*> offers = m_rRobot.all(kLight);
    if (offers.empty()) return false;
    if (!hasReadPage()) m_oCompany.look(offers.size() > 1 ? "choice" : "glow");
    m_rRobot.tap(chooseFrom(offers));
    // What he has chosen may earn something.
    m_rRobot.until([this] { return m_rRobot.find(kReward) != nullptr || m_rRobot.find(kGrowth) != nullptr; }, kThere);
    if (m_rRobot.find(kReward) != nullptr) countReward();
    return true;
}

void Newcomer::tapMiddle() {
    m_rRobot.tap(Point{stage().size().width, stage().size().height} * 0.5f);
}

void Newcomer::watchGrowth() {
    const Sight words = Sight("its name", [](const Node& node) { return !textOf(node).empty(); }).in(kGrowth);
    m_rRobot.wait(kWorks);
    if (m_rRobot.find(kGrowth) != nullptr && m_rRobot.all(words).empty()) m_oCompany.look("growth");
    std::set<std::string> seen;
    Point last;
    while (m_rRobot.find(kGrowth) != nullptr) {
        m_rRobot.wait(kBetweenLooks);
        const std::vector<Node*> shown = m_rRobot.all(words);
        if (shown.empty()) continue;
        // The map glides there first.
        const Point place = middleOf(*shown.front());
        const bool rests = (place - std::exchange(last, place)).length() < 1;
        if (rests && seen.size() < kShownGrowths && seen.insert(textOf(*shown.front())).second)
            m_oCompany.look("growth");
    }
}

void Newcomer::countReward() {
    m_rRobot.wait(kUntilOpen);
    if (++m_iRewards == kShownReward) m_oCompany.look("reward");
    m_rRobot.until([this] { return m_rRobot.find(kReward) == nullptr; });
}

bool Newcomer::hasReadPage() {
    const Sight text("words", [](const Node& node) { return !textOf(node).empty(); });
    if (!m_rRobot.sees(kBack)) return false;
    std::set<std::string> words;
    for (const Node* node : m_rRobot.all(text)) words.insert(textOf(*node));
    const auto isKnown = [&words](const std::set<std::string>& page) {
        return std::ranges::count_if(words, [&page](const auto& one) { return !page.contains(one); }) <= kFewWords;
    };
    if (std::ranges::any_of(m_vecRead, isKnown)) return true;
    m_vecRead.push_back(std::move(words));
    return false;
}

const Node& Newcomer::chooseFrom(const std::vector<Node*>& offers) const {
    const std::vector<Node*> riches = m_rRobot.all(kDiamonds);
    if (riches.empty()) {
        const std::vector<Node*> tabs = m_rRobot.all(kTab);
        const auto isHere = [&tabs](const Node* offer) {
            return std::ranges::none_of(
                tabs, [offer](const Node* tab) { return (middleOf(*tab) - middleOf(*offer)).length() < kNear; });
        };
        const auto found = std::ranges::find_if(offers, isHere);
        return found != offers.end() ? **found : *offers.front();
    }
    const Point place = middleOf(*riches.front());
    return **std::ranges::min_element(offers, {},
                                      [place](const Node* offer) { return (middleOf(*offer) - place).length(); });
}

bool Newcomer::turnBack() {
    for (const char* way : {"SecondUIBtn/guanbin.png", "SecondUIBtn/btn_back_n.png"}) {
        const std::vector<Node*> ways = m_rRobot.all(picture(way));
        if (ways.empty()) continue;
        m_rRobot.tap(*ways.back());
        return true;
    }
    return false;
}

void Newcomer::watchBattle() {
    // Whoever speaks just then takes a tap.
    for (int taps = 0; taps < kMostTaps && !m_rRobot.sees(kReplay); ++taps) tap(say("Replay"));
    m_rRobot.wait(2);
    look("battle");
}

void Newcomer::recruit() {
    tap(say("Recruit"));
    // He comes before all else.
    tap(say("Tap to go on"));
    await(picture("SpecialUI/yinzhangyizhaomu.png"));
}

void Newcomer::chooseTroop(const std::string& hero, const std::string& soldiers, int count) {
    if (!hero.empty()) tap(Sight(hero).in(called("HeroListLayer")));
    tap(Sight(soldiers).in(called("UngroupTeamListLayer")));
    rewrite(m_rRobot.see(a<EditBox>().in(called("TeamEditLayer"))), std::to_string(count));
    tap(say("Confirm"));
}

void Newcomer::await(const Sight& sight) {
    m_rRobot.await(sight, m_oCompany.patience);
}

void Newcomer::tap(const Sight& sight) {
    await(sight);
    m_rRobot.tap(sight);
    m_rRobot.idle(kSettled);
}

void Newcomer::rewrite(const Node& box, const std::string& text) {
    m_rRobot.tap(box);
    while (!EditBox::getEdited()->getText().empty()) m_rRobot.press(Key::Backspace);
    m_rRobot.type(text);
    m_rRobot.press(Key::Return);
    m_rRobot.idle(kSettled);
}

void Newcomer::look(const std::string& what) {
    const auto isClear = [this] {
        return !m_rRobot.sees(called("Toast")) && !m_rRobot.sees(kWaiting) && !m_rRobot.sees(kMoment);
    };
    if (!m_rRobot.until(isClear, m_oCompany.patience)) throw NotSeen("Something lies over the " + what);
    m_oCompany.look(what);
}
