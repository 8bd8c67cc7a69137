#include "robot/Newcomer.h"

#include <algorithm>

#include "engine/controls/EditBox.h"
#include "engine/scene/Stage.h"
#include "robot/NodeText.h"

namespace {

/// Until what slides in has arrived.
constexpr float kSettled = 0.5f;
/// For a few lines.
constexpr float kUntilRead = 4;

// Buildings stand in the city under the numbers of their types.
constexpr int kTownHall = 10000;
constexpr int kTavern = 10007;
constexpr int kCamp = 10009;

// What he orders, and what his troops are called then.
constexpr int kSoldiers = 60;
constexpr int kSpies = 5;
constexpr const char* kArmy = "Defenders1";
constexpr const char* kScouts = "Scouts2";
/// Until a march can be seen well.
constexpr float kPartOfWay = 60;
constexpr const char* kNeighbour = "Hob's Croft";

Sight called(const char* type) {
    return {type, [type](const Node& node) { return classOf(node) == type; }};
}

const Sight kBack = "Back";
const Sight kClose = picture("SecondUIBtn/guanbin.png");
const Sight kMails = picture("thornvale/zjmyoujiann.png");
const Sight kTroops = picture("thornvale/zjmbuduin.png");
const Sight kMarch = called("TroopSprite");
/// They lead out of the city, and on to the region.
const Sight kGates[] = {picture("zjmditu01.png"), picture("zjmditu02.png")};

}  // namespace

void Newcomer::play() {
    hearStory();
    becomeLord();
    raiseHall();
    trainSoldiers();
    recruitHero();
    formTroops();
    findNeighbour();
    scout();
    attack();
    watchBattle();
}

void Newcomer::hearStory() {
    await("Tap to go on");
    m_rRobot.wait(kUntilRead);
    look("story");
    tap("Tap to go on");
    look("world");
    for (const char* order : {"Garrison", "Attack"}) {
        await(order);
        m_rRobot.wait(kSettled);
        look(order);
        tap(picture("AdrMain/yindaokuang.png"));
    }
    await("Go on");
    look("defeat");
    tap("Go on");
    look("retreat");
    await(called("ProlusionTalk"));
    m_rRobot.wait(2 * kUntilRead);
    look("hope");
    m_rRobot.tap(Point{stage().size().width, stage().size().height} * 0.5f);
}

void Newcomer::becomeLord() {
    await("Choose your house");
    look("house");
    tap("OK");
    const Sight news = called("SysNoticeBoardLayer");
    m_rRobot.until([&] { return m_rRobot.sees(kTroops) || m_rRobot.sees(news); }, m_oCompany.patience);
    if (m_rRobot.sees(news)) tap("Confirm");
    await(kTroops);
    look("city");
}

void Newcomer::raiseHall() {
    enterBuilding(kTownHall);
    tap("Upgrade");
    look("town-hall");
    tap(Sight("Upgrade").in(called("BuildUpgradeLayer")));
    await("Upgrade successful.");
    tap(kClose);
    tap(kBack);
    look("new-buildings");
}

void Newcomer::trainSoldiers() {
    enterBuilding(kCamp);
    order("Infantry", kSoldiers);
    look("training");
    train(kSoldiers);
    look("soldiers");
    order("Spies", kSpies);
    train(kSpies);
    tap(kBack);
}

void Newcomer::order(const char* kind, int count) {
    tap(kind);
    tap("Train");
    rewrite(m_rRobot.see(a<EditBox>().in(called("TrainLayer"))), std::to_string(count));
}

/// A drum makes them hurry.
void Newcomer::train(int count) {
    tap("Confirm");
    tap("Speed up");
    tap("Use");
    await(std::to_string(count));
}

void Newcomer::recruitHero() {
    enterBuilding(kTavern);
    look("tavern");
    recruit();
    look("hero");
    tap(kBack);
}

void Newcomer::recruit() {
    tap("Recruit");
    await(picture("SpecialUI/yinzhangyizhaomu.png"));
}

void Newcomer::formTroops() {
    tap(kTroops);
    tap("Build troop");
    chooseTroop("1", std::to_string(kSoldiers), kSoldiers);
    look("troop");
    tap("Build");
    tap("Build troop");
    chooseTroop("", std::to_string(kSpies), kSpies);
    tap("Build");
    tap("OK");
    await(kScouts);
    look("troops");
    tap(kBack);
}

void Newcomer::chooseTroop(const std::string& hero, const std::string& soldiers, int count) {
    if (!hero.empty()) tap(Sight(hero).in(called("HeroListLayer")));
    tap(Sight(soldiers).in(called("UngroupTeamListLayer")));
    rewrite(m_rRobot.see(a<EditBox>().in(called("TeamEditLayer"))), std::to_string(count));
    tap("Confirm");
}

void Newcomer::findNeighbour() {
    for (const Sight& gate : kGates) tap(gate);
    // At first something may lie over it.
    m_rRobot.until([this] { return m_rRobot.find(kNeighbour) != nullptr; }, m_oCompany.patience);
    show(kNeighbour);
    // The map lights up when it is known.
    await(kNeighbour);
    m_rRobot.wait(kSettled);
    look("region");
}

void Newcomer::scout() {
    enterNeighbour();
    look("neighbour");
    tap("Military");
    send("Scout", kScouts);
    look("scouts");
    readReport();
    look("scout-report");
    tap(kBack);
    tap(kBack);
    if (!m_oCompany.wait([this] { return !m_rRobot.sees(kMarch); })) throw NotSeen("The scouts don't come home");
}

void Newcomer::attack() {
    enterNeighbour();
    tap("Military");
    send("Attack", kArmy);
    look("march");
    readReport();
    look("battle-report");
}

void Newcomer::watchBattle() {
    tap("Replay");
    m_rRobot.wait(2);
    look("battle");
}

void Newcomer::enterNeighbour() {
    const Point name = middleOf(m_rRobot.see(kNeighbour));
    const std::vector<Node*> places = m_rRobot.all(called("BuildSprite"));
    const auto getWay = [name](const Node* place) { return (middleOf(*place) - name).length(); };
    m_rRobot.tap(middleOf(**std::ranges::min_element(places, {}, getWay)));
    await("Military");
}

void Newcomer::send(const char* order, const char* troop) {
    tap(order);
    tap("Confirm");
    tap(troop);
    tap("Next");
    // With his first attack his protection ends.
    if (m_rRobot.sees("OK")) tap("OK");
    tap("Confirm");
    await(kMarch);
    const Point start = middleOf(m_rRobot.see(kMarch));
    const auto isOnItsWay = [&] { return (middleOf(m_rRobot.see(kMarch)) - start).length() > kPartOfWay; };
    if (!m_oCompany.wait(isOnItsWay)) throw NotSeen("The troop doesn't move");
}

/// A mail tells how it went.
void Newcomer::readReport() {
    const Sight unread = Sight("1").in(called("BottomMenuItemLayer"));
    if (!m_oCompany.wait([&] { return m_rRobot.sees(unread); })) throw NotSeen("No report comes");
    tap(kMails);
    tap("Reports");
    tap(containing(kNeighbour));
}

void Newcomer::enterBuilding(int type) {
    const Sight building = tagged({type});
    show(building);
    m_rRobot.tap(middleOf(*m_rRobot.find(building)));
    m_rRobot.wait(kSettled);
}

/// Drags the map until he has it well before him.
void Newcomer::show(const Sight& place) {
    const Point window{stage().size().width, stage().size().height};
    const Point middle = window * 0.5f;
    const auto getWay = [](float way, float reach) { return std::clamp(way, -reach, reach) - way; };
    for (int i = 0; i < 4; ++i) {
        const Node* node = m_rRobot.find(place);
        if (node == nullptr) throw NotSeen("There is no " + place.getDescription());
        const Point off = middleOf(*node) - middle;
        if (std::abs(off.x) < 0.3f * window.x && std::abs(off.y) < 0.25f * window.y) return;
        const Point way{getWay(off.x, 0.2f * window.x), getWay(off.y, 0.2f * window.y)};
        m_rRobot.drag(middle, middle + way, 1);
        m_rRobot.wait(kSettled);
    }
}

void Newcomer::await(const Sight& sight) {
    m_rRobot.await(sight, m_oCompany.patience);
}

void Newcomer::tap(const Sight& sight) {
    await(sight);
    m_rRobot.tap(sight);
    m_rRobot.wait(kSettled);
}

void Newcomer::rewrite(const Node& box, const std::string& text) {
    m_rRobot.tap(box);
    while (!EditBox::getEdited()->getText().empty()) m_rRobot.press(Key::Backspace);
    m_rRobot.type(text);
    m_rRobot.press(Key::Return);
    m_rRobot.wait(kSettled);
}

void Newcomer::look(const std::string& what) {
    const auto isClear = [this] { return !m_rRobot.sees(called("Toast")) && !m_rRobot.sees(called("BMModalLayer")); };
    if (!m_rRobot.until(isClear, m_oCompany.patience)) throw NotSeen("Something lies over the " + what);
    m_oCompany.look(what);
}
