#pragma once

#include "base/Format.h"
#include "engine/io/UserDefaults.h"
#include "guide/GuideScreens.h"
#include "guide/NoviceMissionMainLayer.h"
#include "guide/VarnsLetter.h"
#include "model/DataModel.h"
#include "robot/Robot.h"
#include "uikit/Screens.h"
#include "uikit/widgets/RookieGuide.h"

/// The player has read who threatens him when he played before. Otherwise that comes first on a grown lord's map.
inline void readVarnsThreat() {
    userDefaults().setInteger(formatStr(kVarnsThreatRead, getMyRoleId()), 1);
}

/// The guide joins the player, as he does in every city and on every map. He keeps his explanations to himself.
inline void callGuide() {
    registerGuideScreens();
    NoviceMissionMainLayer::sm_iNoviceGuideMissionID = INT_MAX;
    stage().getRootLayer()->add(makeScreen("NoviceMissionMainLayer"), {.z = iZ_GUIDE_LAYER, .tag = iTAG_GUIDE_LAYER});
}

/// Whether he points at a node, or into it.
inline bool isPointedAt(Robot& robot, const Node& node) {
    robot.wait(0.5f);
    const auto* guide = robot.find<RookieGuide>();
    return guide != nullptr && guide->isVisibleWithAncestors() && node.containsWorldPoint(guide->toWorld({}));
}
