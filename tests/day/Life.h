#pragma once

#include <string>

#include "engine/core/Callback.h"

class Robot;
class World;

/// What a busy lord does all day, through the managers that his screens use. Whatever the model says can be done, the
/// server must do.
class Life {
public:
    Life(Robot& robot, World& world) : m_rRobot(robot), m_rWorld(world) {}

    // Each begins one thing, if the model says that one can be begun.

    void build();
    void research();
    void train();
    void heal();
    void levy();
    /// Forms a troop of whoever is at home, when there are few troops.
    void form();
    /// Sends each troop that rests somewhere on its next errand, or home.
    void march();
    /// What lies around the city changes every few hours.
    void lookAround();

    int getOrderCount() const { return m_iOrders; }
    /// What was refused, a line each.
    std::string takeRefusals() { return std::exchange(m_oStrRefusals, ""); }

private:
    Callback<int> hear(const std::string& order);
    void note(const std::string& order, int status);
    void await();

    Robot& m_rRobot;
    World& m_rWorld;
    Object m_oOwner;
    size_t m_iErrand = 0;
    int m_iOrders = 0;
    std::string m_oStrRefusals;
};
