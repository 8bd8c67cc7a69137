/*
 * Plays the game at random through a Robot and makes trouble at the WorldServer. One call of act
 * draws a habit by its share, carries it out and waits a moment. Taps on things start from a walk
 * through the scene from front to back, which ends at whatever shields the rest from touches.
 * Between such actions a test can settle the server, look for buttons that stay switched off after
 * a refusal, and go home. Choices are drawn from one seeded generator, and a short diary keeps the
 * last actions.
 */
#include "tests/monkey/Monkey.h"

#include <algorithm>
#include <functional>

#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/controls/Control.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Stage.h"
#include "engine/views/ButtonWidget.h"
#include "engine/views/ScrollWidget.h"
#include "engine/views/TableCell.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "net/Routes.h"
#include "robot/Glance.h"
#include "robot/NodeText.h"
#include "robot/Robot.h"
#include "sandbox/world/Ask.h"
#include "sandbox/world/WorldServer.h"
#include "uikit/maps/MapView.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

constexpr size_t kRemembered = 30;
constexpr int kTapsHome = 20;
constexpr int kTapsToAsk = 10;
/// What leads back, the best first.
constexpr const char* kWaysBack[] = {"guanbi", "btn_back_n", "tongyonganniu", "main_", "quiet_", "map/tab"};
// Among them are a number too long for 64 bits, an empty text, quotes and percent signs, letters
// written from right to left, and a character outside the basic plane of Unicode.
constexpr const char* kWords[] = {"7", "99999999999999999999", "-1", "", "Marigold", "' OR 1=1; --", "%s%n", "شمس",
                                  "🐉"};

/// From the front to the back, as far as touches reach.
void collect(Node& node, bool& shielded, std::vector<Node*>& into) {
    const std::vector<Node*> contents = contentsOf(node);
    // Runs from the last to the first, for three contents 2, 1, 0. The index is compared before it
    // is lowered, so an empty list ends at once.
    for (size_t i = contents.size(); i-- > 0 && !shielded;) collect(*contents[i], shielded, into);
    if (shielded) return;
    // Added after its contents, because they lie in front of it. A node that shields is still
    // listed itself; only what lies behind it is left out.
    into.push_back(&node);
    shielded =
        node.isModal() && node.isTouchEnabled() && (node.hearsTouchesWhileHidden() || node.isVisibleWithAncestors());
}

std::vector<Node*> collectInFront() {
    std::vector<Node*> nodes;
    bool shielded = false;
    if (Scene* scene = stage().getScene()) collect(*scene, shielded, nodes);
    return nodes;
}

bool isButton(const Node& node) {
    return dynamic_cast<const MenuItem*>(&node) != nullptr || dynamic_cast<const Control*>(&node) != nullptr;
}

bool isOn(const Node& node) {
    if (const auto* item = dynamic_cast<const MenuItem*>(&node)) return item->isEnabled();
    if (const auto* control = dynamic_cast<const Control*>(&node)) return control->isEnabled();
    // Whatever has no switch of its own counts as on.
    return true;
}

/// Buttons of layout files, and rows of their lists.
bool isWidgetThatListens(const Node& node) {
    // A ScrollWidget is left out although it is a Widget that may listen, so that its rows are
    // tapped and not the list as a whole.
    return dynamic_cast<const Widget*>(&node) != nullptr && dynamic_cast<const ScrollWidget*>(&node) == nullptr &&
           node.isTouchEnabled();
}

bool canBeTapped(const Node& node) {
    // Whether there is a place to touch it is not checked here: callers also ask glanceAt.
    const bool listens = isButton(node) || isWidgetThatListens(node) ||
                         dynamic_cast<const TableCell*>(&node) != nullptr ||
                         dynamic_cast<const TouchSprite*>(&node) != nullptr;
    return listens && isOn(node) && node.isVisibleWithAncestors();
}

/// What a player calls a button: its caption, or else its picture.
std::string nameOf(const Node& node) {
    std::string picture;
    // A std::function, since the lambda calls itself by this name. It goes depth first and stops
    // at the first text, while the first picture on the way is kept in case no text turns up.
    const std::function<std::string(const Node&)> read = [&](const Node& part) {
        std::string text = textOf(part);
        if (picture.empty()) picture = pictureOf(part);
        for (const Node* inner : contentsOf(part)) {
            if (!text.empty()) break;
            text = read(*inner);
        }
        return text;
    };
    const std::string text = read(node);
    return classOf(node) + " " + (text.empty() ? picture : "\"" + text + "\"");
}

void collectLive(Node& node, std::vector<Weak<Node>>& into) {
    // Unlike collect, this goes on behind modal nodes, so buttons that are covered count too.
    if (isButton(node) && isOn(node) && node.isVisibleWithAncestors()) into.emplace_back(&node);
    for (Node* inner : contentsOf(node)) collectLive(*inner, into);
}

std::vector<Weak<Node>> collectLive() {
    // Weak, because the taps that follow may remove buttons before the list is read again.
    std::vector<Weak<Node>> buttons;
    if (Scene* scene = stage().getScene()) collectLive(*scene, buttons);
    return buttons;
}

/// The picture of a button as it is when nobody presses it; empty for other things.
std::string findButtonPicture(const Node& node) {
    const auto* item = dynamic_cast<const MenuItem*>(&node);
    if (item != nullptr && item->getNormal() != nullptr) return pictureOf(*item->getNormal());
    if (dynamic_cast<const ButtonWidget*>(&node) == nullptr) return "";
    for (const Node* part : contentsOf(node)) {
        if (const std::string picture = pictureOf(*part); !picture.empty()) return picture;
    }
    return "";
}

const Node* findWayBack() {
    const std::vector<Node*> nodes = collectInFront();
    // The pictures form the outer loop, so a better way back wins even when a lesser one lies
    // further in front. Among equals the one in front wins.
    for (const char* picture : kWaysBack) {
        for (const Node* node : nodes) {
            if (!canBeTapped(*node) || findButtonPicture(*node).find(picture) == std::string::npos) continue;
            if (glanceAt(*node).place) return node;
        }
    }
    return nullptr;
}

}  // namespace

Monkey::Monkey(Robot& robot, WorldServer& server, unsigned seed)
    : m_rRobot(robot), m_rServer(server), m_oRandom(seed) {}

void Monkey::act() {
    struct Habit {
        int share;
        void (Monkey::*act)();
    };
    // The shares must add up to 100, or some draws would do nothing. A draw of 67 becomes 7 after
    // the first share, 1 after the second and -4 after the third, so it drags.
    static constexpr Habit kHabits[] = {
        {60, &Monkey::tapSomething}, {6, &Monkey::tapAnywhere}, {5, &Monkey::drag},     {3, &Monkey::fling},
        {2, &Monkey::pinch},         {8, &Monkey::type},        {8, &Monkey::turnBack}, {2, &Monkey::loseConnection},
        {5, &Monkey::troubleServer}, {1, &Monkey::goAway}};
    int choice = random(100);
    for (const Habit& habit : kHabits) {
        choice -= habit.share;
        if (choice >= 0) continue;
        (this->*habit.act)();
        break;
    }
    // From 0.05 to 0.6, in steps of 0.05.
    m_rRobot.wait(0.05f * static_cast<float>(1 + random(12)));
}

const char* Monkey::getPlace() {
    struct Place {
        int tag;
        const char* root;
    };
    static constexpr Place kPlaces[] = {{iTAG_LAYER_INNER_CITY, "InnerCityLayer"},
                                        {iTAG_LAYER_OUTER_CITY, "OuterCityLayer"},
                                        {iTAG_LAYER_BATTLE_MAP, "BattleMapLayer"},
                                        {iTAG_LAYER_WORLD_MAP, "WorldMapLayer"}};
    const Node* root = stage().getRootLayer();
    // Without a root 0 is looked for, so none of the places may have that tag.
    const auto* place = std::ranges::find(kPlaces, root != nullptr ? root->getTag() : 0, &Place::tag);
    return place != std::end(kPlaces) ? place->root : nullptr;
}

bool Monkey::isHome() {
    if (getPlace() == nullptr) return false;
    const std::vector<Node*> nodes = collectInFront();
    // A modal node in front ends the walk before it reaches the map, so a map under an open dialog
    // is not home.
    return std::any_of(nodes.begin(), nodes.end(), [](const Node* node) {
        return dynamic_cast<const MapView*>(node) != nullptr && node->isTouchEnabled();
    });
}

bool Monkey::isOut() {
    return DataModel::sharedInstance() == nullptr;
}

bool Monkey::goHome() {
    note("goes home");
    // The limit ends the search where no way leads home. Having left the game counts as arriving,
    // too.
    for (int taps = 0; taps < kTapsHome && !isHome() && !isOut(); ++taps) {
        // Kept from before the tap: if the screen reads the same afterwards, the way back led
        // nowhere.
        const std::string before = m_rRobot.describeScreen();
        turnBack();
        m_rRobot.wait(0.7f);
        // Some steps of a lesson have no way back: the player goes on where he is shown something.
        if (m_rRobot.describeScreen() == before || m_rRobot.sees(TranslateUI(Text::FollowTheHand))) followHand();
        m_rRobot.wait(0.7f);
    }
    return isHome() || isOut();
}

void Monkey::settle() {
    note("has a good connection");
    // Goes through all routes, also those that forAllMessages leaves out. It comes before the
    // wait, which could otherwise be for a message that the server still holds up.
    for (const Route& route : routes::kAll) m_rServer.mend(std::string(route.message));
    m_rRobot.awaitReply();
    m_rRobot.wait(1);
}

std::string Monkey::askInVain() {
    note("is refused everything");
    forAllMessages([this](const std::string& message) { m_rServer.refuse(message, kTooPoor); });
    std::vector<Weak<Node>> live;
    bool hasAsked = false;
    for (int taps = 0; taps < kTapsToAsk && !hasAsked; ++taps) {
        m_rRobot.wait(0.3f);
        // Listed anew before each tap, so that in the end it holds what was live just before the
        // tap that asked.
        live = collectLive();
        const size_t heard = m_rServer.getHeardCount();
        tapSomething();
        hasAsked = m_rServer.getHeardCount() > heard;
    }
    // Needed even when nothing was asked, since the refusals would otherwise stay in force.
    settle();
    // What else the player chose may well switch a button off.
    if (!hasAsked) return {};
    std::string dead;
    for (const Weak<Node>& button : live) {
        const Node* node = button.get();
        // Buttons that are gone or hidden by now don't count, only those that still show but are
        // switched off.
        if (node != nullptr && !isOn(*node) && node->isVisibleWithAncestors()) dead += nameOf(*node) + "\n";
    }
    return dead;
}

std::string Monkey::listDead() {
    std::vector<std::string> lines;
    for (const Node* node : collectInFront()) {
        if (isButton(*node) && !isOn(*node) && node->isVisibleWithAncestors()) lines.push_back(nameOf(*node) + "\n");
    }
    // Sorted so that two lists of the same buttons are equal as text, whatever the order of the
    // nodes.
    std::sort(lines.begin(), lines.end());
    std::string dead;
    for (const std::string& line : lines) dead += line;
    return dead;
}

std::string Monkey::getDiary() const {
    std::string lines;
    for (const std::string& line : m_vecDiary) lines += "  " + line + "\n";
    return lines;
}

void Monkey::tapSomething() {
    std::vector<Node*> nodes = collectInFront();
    std::erase_if(nodes, [](const Node* node) { return !canBeTapped(*node); });
    // A thing without a place to touch is struck off and another is drawn. Each pass returns or
    // shortens the list, so the loop ends.
    while (!nodes.empty()) {
        const auto chosen = nodes.begin() + random(static_cast<int>(nodes.size()));
        if (glanceAt(**chosen).place) return tap(**chosen);
        nodes.erase(chosen);
    }
    tapAnywhere();
}

void Monkey::tapAnywhere() {
    const Point place = anyPlace();
    note(formatStr("taps at %.0f,%.0f", place.x, place.y));
    m_rRobot.tap(place);
}

void Monkey::drag() {
    const Point from = anyPlace();
    const Point to = anyPlace();
    note(formatStr("drags from %.0f,%.0f to %.0f,%.0f", from.x, from.y, to.x, to.y));
    m_rRobot.drag(from, to, 0.4f);
}

void Monkey::fling() {
    const Point from = anyPlace();
    const Point to = anyPlace();
    note(formatStr("flings from %.0f,%.0f to %.0f,%.0f", from.x, from.y, to.x, to.y));
    // Differs from drag only in its time, 0.07 instead of 0.4.
    m_rRobot.drag(from, to, 0.07f);
}

void Monkey::pinch() {
    const Point middle = anyPlace();
    // Both distances lie between 20 and 419 and are drawn apart, so the fingers may close or
    // spread.
    const auto from = static_cast<float>(20 + random(400));
    const auto to = static_cast<float>(20 + random(400));
    note(formatStr("pinches at %.0f,%.0f from %.0f to %.0f", middle.x, middle.y, from, to));
    m_rRobot.pinch(middle, from, to);
}

void Monkey::type() {
    const std::vector<Node*> nodes = collectInFront();
    const auto box = std::find_if(nodes.begin(), nodes.end(), [](const Node* node) {
        return dynamic_cast<const EditBox*>(node) != nullptr && canBeTapped(*node) && glanceAt(*node).place;
    });
    // A box that is already being edited is kept. The tap may fail to open one, so this is asked
    // again below, and without a box the monkey taps something else.
    if (EditBox::getEdited() == nullptr && box != nodes.end()) tap(**box);
    if (EditBox::getEdited() == nullptr) return tapSomething();
    const char* word = kWords[random(static_cast<int>(std::size(kWords)))];
    const int erased = random(4);
    note(formatStr("erases %d letters and types \"%s\"", erased, word));
    for (int i = 0; i < erased; ++i) m_rRobot.press(Key::Backspace);
    m_rRobot.type(word);
    if (random(2) == 0) m_rRobot.press(Key::Return);
}

void Monkey::turnBack() {
    if (const Node* way = findWayBack()) return tap(*way);
    const Point middle{stage().size().width / 2, stage().size().height / 2};
    note("taps in the middle to go on");
    m_rRobot.tap(middle);
}

void Monkey::followHand() {
    const std::vector<Node*> shown = m_rRobot.all(picture("AdrMain/yindaokuang.png"));
    // With no hand on the screen nothing is done or noted.
    if (shown.empty()) return;
    const Point place = middleOf(*shown.front());
    note(formatStr("follows the pointing hand to %.0f,%.0f", place.x, place.y));
    m_rRobot.tap(place);
}

void Monkey::loseConnection() {
    note("loses the connection");
    m_rServer.drop();
}

void Monkey::troubleServer() {
    struct Trouble {
        const char* name;
        std::function<void(WorldServer&, const std::string&)> cause;
    };
    static const Trouble kTroubles[] = {
        {"is refused everything", [](WorldServer& server, const std::string& m) { server.refuse(m, kTooPoor); }},
        {"gets late answers", [](WorldServer& server, const std::string& m) { server.delay(m, 3000); }},
        {"gets answers too late", [](WorldServer& server, const std::string& m) { server.delay(m, 33'000); }},
        {"is not heard", [](WorldServer& server, const std::string& m) { server.lose(m); }},
        {"loses the connection with every answer",
         [](WorldServer& server, const std::string& m) { server.hangUpAfter(m); }},
        {"has a good connection again", [](WorldServer& server, const std::string& m) { server.mend(m); }}};
    // One of the six mends everything, so the connection can recover between troubles.
    const Trouble& trouble = kTroubles[random(static_cast<int>(std::size(kTroubles)))];
    note(trouble.name);
    forAllMessages([&](const std::string& message) { trouble.cause(m_rServer, message); });
}

void Monkey::forAllMessages(const std::function<void(const std::string& message)>& act) {
    for (const Route& route : routes::kAll) {
        // Routes without a message have nothing to act on, and those marked kEarly are spared.
        if (!route.message.empty() && !route.is(Route::kEarly)) act(std::string(route.message));
    }
}

void Monkey::goAway() {
    const int minutes = 1 + random(240);
    note(formatStr("goes away for %d minutes", minutes));
    stage().enterBackground();
    // The clock moves while the game is in the background, so it finds the hours gone when it
    // comes back. In half the cases the connection is gone as well.
    m_rRobot.setMillis(m_rRobot.getMillis() + minutes * 60'000LL);
    if (random(2) == 0) m_rServer.drop();
    stage().enterForeground();
    m_rRobot.wait(1);
}

void Monkey::tap(const Node& node) {
    // The place is read without a check, so callers must have made sure that there is one.
    const Point place = *glanceAt(node).place;
    note(formatStr("taps %s at %.0f,%.0f", nameOf(node), place.x, place.y));
    m_rRobot.tap(place);
}

Point Monkey::anyPlace() {
    const Size size = stage().size();
    // Whole numbers from 0 to one below the size, so the place lies within the stage.
    const int x = random(static_cast<int>(size.width));
    const int y = random(static_cast<int>(size.height));
    return {static_cast<float>(x), static_cast<float>(y)};
}

void Monkey::note(const std::string& action) {
    // The action is an argument and not the format, since a typed "%s%n" may stand in it. Numbers
    // go on when old lines are dropped: after 35 actions, 6 to 35 are left. Callers note first and
    // act afterwards, so an action that breaks something is already in the diary.
    m_vecDiary.push_back(formatStr("%d: %s", ++m_iActions, action));
    if (m_vecDiary.size() > kRemembered) m_vecDiary.pop_front();
}
