/*
 * Follows six buttons of the city by their pictures: sums up the marks on a button, taps it, sums
 * up the marks that have come with the opened screen, and uncovers the root again. Three buttons
 * lie open, while the other three need a menu that is opened before each of them and folded again
 * if it still stands open. Nothing is judged for a button that is out of sight or bears no mark,
 * which is why expectToLead gives back how many were really followed.
 */
#pragma once

#include <gtest/gtest.h>

#include <set>
#include <string>

#include "city/FeatureMenu.h"
#include "model/guide/Mission.h"
#include "robot/NodeText.h"
#include "robot/Robot.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"

/// Each number of the city's bars, red or quiet, counts what is marked on the screen that its button opens. Behind a
/// dot something is marked, however much.
class BarNumbers {
public:
    explicit BarNumbers(Robot& robot) : m_rRobot(robot) {}

    /// Gives back how many numbers there are.
    int expectToLead() {
        int numbers = 0;
        for (const char* button : {"zjmyoujiann", "zjmlianmengn", "zjmhaoyoun"}) numbers += follow(button);
        for (const char* button : {"zjmrenwu", "zjmlibaon", "zjmhuodongn"}) {
            m_rRobot.tap(picture("uiEffects/menuUp.png"));
            m_rRobot.wait(0.5f);
            numbers += follow(button);
            const Sight fold = picture("uiEffects/menuDown.png").in(a<FeatureMenu>());
            if (!m_rRobot.sees(fold)) continue;
            m_rRobot.tap(fold);
            m_rRobot.wait(0.5f);
        }
        return numbers;
    }

private:
    int follow(const std::string& name) {
        SCOPED_TRACE(name);
        const Sight look = picture("thornvale/" + name + ".png");
        if (!m_rRobot.sees(look)) return 0;
        // The picture is a child of the button, and the marks hang beside it, so the parent is
        // what gets searched and tapped.
        const Node& button = *m_rRobot.see(look).getParent();
        const auto isOnButton = [&button](const Node& node) { return node.isInside(&button); };
        int counted = count([&](const Node& mark) { return isOnButton(mark); });
        if (counted == 0) return 0;
        const auto dots = m_rRobot.all(kDot);
        const bool hasDot = std::ranges::any_of(dots, [&](const Node* dot) { return isOnButton(*dot); });
        // The banner tells of that one.
        if (name == "zjmrenwu" && Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished) ++counted;
        // The city's marks may stay on the stage beneath the new screen. They are remembered by
        // address, so that only marks that weren't there before the tap are counted.
        std::set<const Node*> before;
        for (const Sight& mark : kMarks) {
            for (const Node* node : m_rRobot.all(mark)) before.insert(node);
        }
        m_rRobot.tap(button);
        m_rRobot.awaitReply();
        m_rRobot.wait(1);
        const int found = count([&](const Node& mark) { return !before.contains(&mark); });
        EXPECT_TRUE(hasDot ? found > 0 : found == counted) << found << ", not " << counted << ":\n"
                                                           << m_rRobot.describeScreen();
        uncoverRoot();
        m_rRobot.wait(0.5f);
        return 1;
    }

    int count(const std::function<bool(const Node&)>& isMeant) const {
        int sum = 0;
        for (const Sight& mark : kMarks) {
            for (const Node* node : m_rRobot.all(mark)) {
                if (!isMeant(*node)) continue;
                const std::string text = node->getChildren().empty() ? "" : textOf(*node->getChildren().front());
                // A mark whose first child reads "12" adds 12, while "9+" or a mark without
                // children adds 1. The check for empty text keeps std::stoi from throwing, as an
                // empty text also has no character that isn't a digit.
                sum += text.find_first_not_of("0123456789") == text.npos && !text.empty() ? std::stoi(text) : 1;
            }
        }
        return sum;
    }

    inline static const Sight kDot = picture("vista/dot.png");
    inline static const Sight kMarks[] = {picture("vista/count.png"), picture("SecondUIBG/xianshishuzidi.png"), kDot,
                                          Sight("Claim!")};
    Robot& m_rRobot;
};
