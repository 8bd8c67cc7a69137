#pragma once

#include <atomic>
#include <chrono>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "robot/LayoutCheck.h"
#include "robot/Sight.h"

class EditBox;
class Node;
enum class Key : uint8_t;

/// What was looked for can't be seen; the message tells why, and what can be seen instead.
class NotSeen : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// On the screen.
Point middleOf(const Node& node);

/// Plays the client as a player would: looks, taps, drags, types and waits. Time passes only while it acts or waits.
class Robot {
public:
    /// What was missing before doesn't count.
    Robot();

    // Looking.

    /// What can be seen, from the top of the screen to its bottom.
    std::vector<Node*> all(const Sight& sight) const;
    bool sees(const Sight& sight) const { return !all(sight).empty(); }
    /// The first one that can be seen; fails with NotSeen when there is none.
    Node& see(const Sight& sight) const;
    template <class T>
    T& see() const {
        return dynamic_cast<T&>(see(a<T>()));
    }
    /// The first one there is, seen or not; null when there is none.
    Node* find(const Sight& sight) const;
    template <class T>
    T* find() const {
        return dynamic_cast<T*>(find(a<T>()));
    }
    /// All texts and pictures that can be seen, a line each.
    std::string describeScreen() const;
    /// What is wrong with the layout of the screen in front, a line each, and which pictures, texts and rows were
    /// missing since the last call: EXPECT_EQ(robot.findFaults({.except = {picture("medal.png")}}), "").
    std::string findFaults(const LayoutOptions& options = {}) const;
    /// Writes a picture of the frame to a PNG file.
    void save(const std::string& path) const;

    // Touching. Places are design units from the lower left corner of the window.

    /// Down, one frame, up, one frame. Fails with NotSeen where a player could not tap either.
    void tap(const Sight& sight);
    void tap(const Node& node);
    void tap(Point place);
    void drag(Point from, Point to, float seconds = 0.2f);
    /// Two fingers, side by side around a place, whose distance changes from one to the other.
    void pinch(Point middle, float from, float to, float seconds = 0.2f);
    void down(Point place, int finger = 0);
    void move(Point place, int finger = 0);
    void up(int finger = 0);
    void cancel(int finger = 0);

    // Typing. Fails with NotSeen while no box is edited.

    /// Letter by letter, a frame each.
    void type(std::string_view text);
    void press(Key key);
    /// Tells the layers that an on-screen keyboard comes or goes, and waits until it has.
    void showKeyboard(float height, float seconds = 0.25f);
    void hideKeyboard(float seconds = 0.25f);

    // Waiting.

    void wait(float seconds);
    /// The same with a tenth of the frames, where nothing is looked at meanwhile.
    void idle(float seconds);
    /// Frames until it is so, while other threads and servers get on with their work. False when the time ran out.
    bool until(const std::function<bool()>& isSo, float seconds = 10);
    /// Waits until something can be seen; fails with NotSeen when the time ran out.
    Node& await(const Sight& sight, float seconds = 10);
    /// Until no request is out. False when the time ran out.
    bool awaitReply(float seconds = 40);

    // The machine.

    /// Milliseconds since 1970-01-01 UTC that pass as the robot waits; for the game's own clocks.
    int64_t getMillis() const { return m_lMicroseconds / 1000; }
    void setMillis(int64_t millis) { m_lMicroseconds = millis * 1000; }
    /// What gets on beside the client, frame by frame: a server that has no thread of its own. It also awaits the
    /// client's threads; the robot leaves them some time only where nothing accompanies it.
    void accompany(std::function<void()> work) { m_oCompany = std::move(work); }
    /// For threads that nobody awaits, beside a company: such as an account server's.
    void leaveThreadsTime() { m_bHasThreads = true; }
    /// What tells whether the client waits for a reply.
    void setHasRequests(std::function<bool()> hasRequests) { m_oHasRequests = std::move(hasRequests); }

private:
    /// As long as nothing hears a touch.
    void lookOn();
    static EditBox& edited();
    void frame(int64_t microseconds);
    void awaitThreads(std::chrono::milliseconds time) const;
    /// Moves fingers frame by frame; the function gets the part of the way, up to 1.
    void glide(float seconds, const std::function<void(float)>& move);

    std::map<int, Point> m_mapFingers;
    std::function<void()> m_oCompany;
    bool m_bHasThreads = false;
    std::function<bool()> m_oHasRequests;
    /// Other threads date their log lines with it.
    std::atomic<int64_t> m_lMicroseconds = 1'700'000'000'000'000;
};
