#pragma once

#include <functional>
#include <string>

#include "robot/Robot.h"

/// Plays as somebody does who is new to the game, from the story before it to the replay of his first battle. He knows
/// only what he sees, in English. Each step fails with NotSeen when it doesn't come about.
class Newcomer {
public:
    struct Company {
        /// Looks at the screen, whenever there is something to see.
        std::function<void(const std::string& what)> look = [](const std::string&) {};
        /// Lets time pass until it is so: marches take a while. False when it doesn't come to that.
        std::function<bool(const std::function<bool()>& isSo)> wait = [](const auto& isSo) { return isSo(); };
        /// Seconds until the servers must have answered.
        float patience = 10;
    };
    explicit Newcomer(Robot& robot) : m_rRobot(robot) {}
    Newcomer(Robot& robot, Company company) : m_rRobot(robot), m_oCompany(std::move(company)) {}

    /// The whole road. He begins with the first scene.
    void play();

    // Steps that others take, too. The screen is open.

    /// The first who offers himself.
    void recruit();
    /// A hero, if any, and so many of the soldiers. Both are texts on their cards.
    void chooseTroop(const std::string& hero, const std::string& soldiers, int count);

private:
    void hearStory();
    void becomeLord();
    void raiseHall();
    void trainSoldiers();
    void recruitHero();
    void formTroops();
    void findNeighbour();
    void scout();
    void attack();
    void watchBattle();

    void order(const char* kind, int count);
    void train(int count);
    void enterNeighbour();
    /// Until the troop is well on its way.
    void send(const char* order, const char* troop);
    void readReport();

    void enterBuilding(int type);
    void show(const Sight& place);
    void await(const Sight& sight);
    void tap(const Sight& sight);
    void rewrite(const Node& box, const std::string& text);
    void look(const std::string& what);

    Robot& m_rRobot;
    Company m_oCompany;
};
