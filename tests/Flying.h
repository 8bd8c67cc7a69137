#pragma once

#include <utility>

#include "engine/scene/Stage.h"
#include "robot/Robot.h"

/// Where a gain with this amount below it is now, and where it lands.
inline std::pair<Point, Point> followFlying(Robot& robot, const Sight& amount) {
    const Ref<const Node> flying(robot.see(amount).getParent()->getParent());
    const Point start = flying->toWorld({});
    Point end = start;
    for (; flying->isRunning(); stage().pass(0.02f)) end = flying->toWorld({});
    return {start, end};
}
