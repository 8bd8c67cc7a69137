#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "robot/Robot.h"

/// Plays as somebody does who is new to the game. He does nothing but what he is shown: he taps where a hand points,
/// and goes on when somebody has spoken. Of several offers he takes the boldest. Where nobody shows him anything he
/// leaves the screen; he fails with NotSeen when there is none to leave.
class Newcomer {
public:
    struct Company {
        /// Looks at the screen, whenever there is something to see.
        std::function<void(const std::string& what)> look = [](const std::string&) {};
        /// Lets time pass until it is so: marches take a while. False when it doesn't come to that.
        std::function<bool(const std::function<bool()>& isSo)> wait = [](const auto& isSo) { return isSo(); };
        /// Whatever happens to him before he does what he is shown.
        std::function<void()> disturb = [] {};
        /// What the game writes for a text that he knows in English.
        std::function<std::string(const std::string& english)> translate = [](const auto& english) { return english; };
        /// Seconds until the servers must have answered.
        float patience = 10;
    };
    explicit Newcomer(Robot& robot) : m_rRobot(robot) {}
    Newcomer(Robot& robot, Company company) : m_rRobot(robot), m_oCompany(std::move(company)) {}

    /// The first scene.
    void hearStory();
    void becomeLord();
    /// Follows the hand until it is so.
    void playUntil(const std::function<bool()>& isSo);
    /// Until he sees what his next battle has come to, of which he wants to know all.
    void studyVictory();
    /// He has read it, and seen the battle again: what follows reaches him on his land.
    void leaveReport();

    // The screen is open.

    /// The first who offers himself.
    void recruit();
    /// A hero, if any, and so many of the soldiers. Both are texts on their cards.
    void chooseTroop(const std::string& hero, const std::string& soldiers, int count);

private:
    /// Does the one thing that he is shown; false when there is nothing.
    bool obey();
    // Its parts; each is false when there is nothing of the kind.

    /// It opens by itself, and closes again.
    bool watchFirstBattle();
    /// A victory, a new level and their like.
    bool watchMoment();
    bool hearSpeech();
    bool followHand();
    /// One of those that glow, where he has the choice.
    bool takeOffer();

    void lookAndGoOn(const char* what, float untilThere);
    void tapMiddle();
    /// Whether the open page looks like one that he has seen.
    bool hasReadPage();
    /// Each building once it stands.
    void watchGrowth();
    /// What he has earned flies before his eyes.
    void countReward();
    /// Where rebels guard diamonds, he wants those. Otherwise the first one that he sees as a whole.
    const Node& chooseFrom(const std::vector<Node*>& offers) const;
    /// Closes what is in front; false when nothing can be closed.
    bool turnBack();
    void watchBattle();

    Sight say(const std::string& english) const { return m_oCompany.translate(english); }
    void await(const Sight& sight);
    void tap(const Sight& sight);
    void rewrite(const Node& box, const std::string& text);
    void look(const std::string& what);

    Robot& m_rRobot;
    Company m_oCompany;
    /// What he has read on the pages that he has seen.
    std::vector<std::set<std::string>> m_vecRead;
    int m_iRewards = 0;
};
