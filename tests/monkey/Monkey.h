#pragma once

#include <deque>
#include <functional>
#include <random>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"

class Node;
class Robot;
class WorldServer;

/// Plays without sense: taps what can be tapped, drags, types, turns back, goes away for hours, and has a bad
/// connection. The same seed does the same again.
class Monkey {
public:
    Monkey(Robot& robot, WorldServer& server, unsigned seed);

    void act();
    /// Back to a city or the map, with the buttons that are there for it. False when they don't lead there.
    bool goHome();
    /// The server behaves again, and whatever it was asked is answered.
    void settle();
    /// Taps until the server is asked, which refuses. That changes nothing, so what could be tapped before can be
    /// tapped afterwards: gives the buttons that can't, a line each.
    std::string askInVain();
    /// The root that shows: a city or the map. Null for others.
    static const char* getPlace();
    /// It hears touches: nothing lies in front of it.
    static bool isHome();
    /// The player has left the game.
    static bool isOut();
    /// The buttons in front that are switched off, a line each.
    static std::string listDead();
    /// The last things that it did, a line each.
    std::string getDiary() const;

private:
    void tapSomething();
    void tapAnywhere();
    void drag();
    void fling();
    void pinch();
    void type();
    void turnBack();
    void followHand();
    void loseConnection();
    void troubleServer();
    void goAway();
    void forAllMessages(const std::function<void(const std::string& message)>& act);

    void tap(const Node& node);
    /// 0 up to the number before the end.
    int random(int end) { return static_cast<int>(m_oRandom() % static_cast<unsigned>(end)); }
    Point anyPlace();
    void note(const std::string& action);

    Robot& m_rRobot;
    WorldServer& m_rServer;
    std::mt19937 m_oRandom;
    std::deque<std::string> m_vecDiary;
    int m_iActions = 0;
};
