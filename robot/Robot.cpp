/*
 * Plays the client by feeding touches to the dispatcher and keys to the edited box, and by
 * stepping the stage itself. Looking walks the tree of the current scene, keeps what a Sight fits,
 * and lets glanceAt decide whether a player could see it. Everything that takes time ends up in
 * frame, which moves the clock, the stage and the company together. Durations are counted down in
 * whole microseconds, so that rounding doesn't add up.
 */
#include "robot/Robot.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <thread>

#include "engine/controls/EditBox.h"
#include "engine/core/Missing.h"
#include "engine/core/Utf8.h"
#include "engine/render/Snapshot.h"
#include "engine/scene/Stage.h"
#include "engine/touch/Keyboard.h"
#include "engine/touch/TouchDispatcher.h"
#include "robot/Glance.h"
#include "robot/NodeText.h"

namespace {

// In microseconds, about 60 frames a second.
constexpr int64_t kFrame = 16'700;
/// Whoever only waits does so on a slow phone, which takes half the time to test.
constexpr int64_t kSlowFrame = 2 * kFrame;

// A node comes before its contents, and what is behind before what is in front. A fitting node
// inside another fitting one is collected as well.
void collect(Node& node, const Sight& sight, std::vector<Node*>& into) {
    if (sight.fits(node)) into.push_back(&node);
    for (Node* inner : contentsOf(node)) collect(*inner, sight, into);
}

std::vector<Node*> everyOne(const Sight& sight) {
    std::vector<Node*> nodes;
    if (Scene* scene = stage().getScene()) collect(*scene, sight, nodes);
    return nodes;
}

/// From the top to the bottom, and in a line from left to right.
bool isReadBefore(const Node* one, const Node* other) {
    const Point here = middleOf(*one);
    const Point there = middleOf(*other);
    // Heights grow upwards and are compared exactly: a middle at 500 comes before one at 499.5,
    // however far to the right it is. A tolerance would break the strict order that sorting needs.
    return here.y != there.y ? here.y > there.y : here.x < there.x;
}

}  // namespace

Point middleOf(const Node& node) {
    return node.toWorld(node.at(0.5f, 0.5f));
}

Robot::Robot() {
    takeMissing();
}

std::vector<Node*> Robot::all(const Sight& sight) const {
    std::vector<Node*> nodes = everyOne(sight);
    std::erase_if(nodes, [](const Node* node) { return !glanceAt(*node).place; });
    // Stable, so that nodes with the same middle keep their order in the tree.
    std::stable_sort(nodes.begin(), nodes.end(), isReadBefore);
    return nodes;
}

// First in the order of the tree, not in reading order, so it may differ from what see returns.
Node* Robot::find(const Sight& sight) const {
    const std::vector<Node*> nodes = everyOne(sight);
    return nodes.empty() ? nullptr : nodes.front();
}

Node& Robot::see(const Sight& sight) const {
    const std::vector<Node*> seen = all(sight);
    if (!seen.empty()) return *seen.front();
    std::string message = "Can't see " + sight.getDescription() + ".";
    // Nodes that fit but can't be seen are listed with the reason, which tells them from nodes
    // that don't exist.
    for (const Node* node : everyOne(sight)) message += "\n  " + describe(*node) + " " + glanceAt(*node).reason + ".";
    throw NotSeen(message + "\nOn the screen:\n" + describeScreen());
}

std::string Robot::describeScreen() const {
    std::string lines;
    const Sight shown("anything", [](const Node& node) { return !textOf(node).empty() || !pictureOf(node).empty(); });
    for (const Node* node : all(shown)) {
        const Point place = middleOf(*node);
        lines += fmt::format("  {:4.0f},{:4.0f}  {}\n", place.x, place.y, describe(*node));
    }
    return lines.empty() ? "  nothing\n" : lines;
}

std::string Robot::findFaults(const LayoutOptions& options) const {
    std::string faults = LayoutCheck(options).getFaults();
    for (const std::string& what : takeMissing()) faults += "There is no " + what + ".\n";
    return faults;
}

void Robot::save(const std::string& path) const {
    if (const auto folder = std::filesystem::path(path).parent_path(); !folder.empty()) {
        std::filesystem::create_directories(folder);
    }
    if (!savePicture(path)) throw std::runtime_error("Can't write the picture " + path);
}

void Robot::tap(const Sight& sight) {
    tap(see(sight));
}

void Robot::tap(const Node& node) {
    // Frames may pass here, so the glance comes afterwards, when the node has its final place. The
    // node has to outlive them.
    lookOn();
    const Glance glance = glanceAt(node);
    if (!glance.place) throw NotSeen("Can't tap " + describe(node) + ": it " + glance.reason + ".");
    tap(*glance.place);
    lookOn();
}

void Robot::lookOn() {
    while (touches().isResting()) frame(kFrame);
}

// Goes straight to the place, without waiting for touches to be heard or checking what is there.
void Robot::tap(Point place) {
    down(place);
    frame(kFrame);
    up();
    frame(kFrame);
}

void Robot::drag(Point from, Point to, float seconds) {
    down(from);
    glide(seconds, [&](float part) { move(from + (to - from) * part); });
    up();
    frame(kFrame);
}

// The right finger mirrors the left one. Around x = 500, from 100 to 300, they start at 450 and
// 550 and end at 350 and 650.
void Robot::pinch(Point middle, float from, float to, float seconds) {
    const auto left = [&](float part) { return middle - Point{(from + (to - from) * part) / 2, 0}; };
    const auto right = [&](float part) { return middle + (middle - left(part)); };
    down(left(0), 0);
    down(right(0), 1);
    glide(seconds, [&](float part) {
        move(left(part), 0);
        move(right(part), 1);
    });
    up(0);
    up(1);
    frame(kFrame);
}

void Robot::glide(float seconds, const std::function<void(float)>& move) {
    // At least one step, so that even zero seconds reach the end of the way. 0.2 seconds make 12
    // steps, and the last part is exactly 1.
    const int frames = std::max(1, static_cast<int>(std::lround(seconds * 1e6f / kFrame)));
    for (int i = 1; i <= frames; ++i) {
        frame(kFrame);
        move(static_cast<float>(i) / static_cast<float>(frames));
    }
    frame(kFrame);
}

void Robot::down(Point place, int finger) {
    // Remembered because up has to tell the dispatcher where the finger was last; it must be down
    // before it is lifted.
    m_mapFingers[finger] = place;
    touches().began(finger, place);
}

void Robot::move(Point place, int finger) {
    m_mapFingers[finger] = place;
    touches().moved(finger, place);
}

void Robot::up(int finger) {
    touches().ended(finger, m_mapFingers[finger]);
    m_mapFingers.erase(finger);
}

void Robot::cancel(int finger) {
    touches().cancelled(finger);
    m_mapFingers.erase(finger);
}

EditBox& Robot::edited() {
    EditBox* box = EditBox::getEdited();
    if (box == nullptr) throw NotSeen("Nothing listens to the keyboard: tap an edit box first.");
    return *box;
}

void Robot::type(std::string_view text) {
    for (size_t at = 0; at < text.size(); at += utf8::lengthAt(text, at)) {
        // A letter of several bytes goes in as a whole. The box is asked for each time, as the
        // frame in between may change which one is edited.
        edited().type(text.substr(at, utf8::lengthAt(text, at)));
        frame(kFrame);
    }
}

void Robot::press(Key key) {
    edited().press(key);
    frame(kFrame);
}

void Robot::showKeyboard(float height, float seconds) {
    notifyKeyboard(KeyboardPhase::WillShow, {height, seconds});
    wait(seconds);
}

void Robot::hideKeyboard(float seconds) {
    notifyKeyboard(KeyboardPhase::WillHide, {0, seconds});
    wait(seconds);
    notifyKeyboard(KeyboardPhase::HasHidden);
}

void Robot::frame(int64_t microseconds) {
    // The clock goes first, so that stage and company already find the new time.
    m_lMicroseconds += microseconds;
    stage().step(static_cast<float>(static_cast<double>(microseconds) / 1e6));
    if (m_oCompany) m_oCompany();
}

void Robot::awaitThreads(std::chrono::milliseconds time) const {
    // This is real time, which the game's clock doesn't notice.
    if (!m_oCompany || m_bHasThreads) std::this_thread::sleep_for(time);
}

void Robot::wait(float seconds) {
    // The last frame is cut to fit: 0.05 seconds pass as 33400 and 16600 microseconds. Zero or
    // less passes no frame.
    for (int64_t left = std::llround(static_cast<double>(seconds) * 1e6); left > 0; left -= kSlowFrame) {
        frame(std::min(left, kSlowFrame));
    }
}

void Robot::idle(float seconds) {
    for (int64_t left = std::llround(static_cast<double>(seconds) * 1e6); left > 0; left -= 10 * kFrame) {
        awaitThreads(std::chrono::milliseconds(2));
        frame(std::min(left, 10 * kFrame));
    }
}

bool Robot::until(const std::function<bool()>& isSo, float seconds) {
    for (int64_t left = std::llround(static_cast<double>(seconds) * 1e6); left > 0; left -= kSlowFrame) {
        if (isSo()) return true;
        awaitThreads(std::chrono::milliseconds(1));
        frame(std::min(left, kSlowFrame));
    }
    // The last frame may have brought it about. With zero seconds this is the only look.
    return isSo();
}

Node& Robot::await(const Sight& sight, float seconds) {
    // The result can be ignored: if time ran out, see throws and explains what is there instead.
    until([&] { return sees(sight); }, seconds);
    return see(sight);
}

bool Robot::awaitReply(float seconds) {
    // Without a function to ask, nothing counts as being out, and this returns true at once.
    return until([this] { return !m_oHasRequests || !m_oHasRequests(); }, seconds);
}
