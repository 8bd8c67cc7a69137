/*
 * Shows who rules three lands, what the lords gain and how long the current phase of the contest
 * lasts. init sets the fixed texts and the way to the map; the rest waits for refreshLandLords,
 * which answers with a mere status, while the data is read from the shared model. After a failed
 * refresh the lords are still shown as the model has them, but the countdown isn't started.
 */
#include "activities/ActivityZhuHouZhengXiong.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NodeType.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/world/LandLords.h"
#include "model/world/LandZhuHouInfo.h"
#include "model/world/Wonders.h"
#include "uikit/GameTerms.h"
#include "uikit/Roots.h"

namespace {

constexpr const char* kNoLord = "--";

std::string label(int number) {
    return "label" + std::to_string(number);
}

/// Of the land that the player's city lies in.
int findGreatWonder() {
    const int land = getLandIdOfMyCity();
    for (const Ref<BaseWonderLoc>& wonder : getBaseWonderLocArray()) {
        const bool isGreat = wonder->getNodeType() == static_cast<int>(NodeType::MiddleWonder);
        if (isGreat && wonder->getLand() == land) return getNodeId(*wonder);
    }
    // Without such a wonder in that land, the way to the map leads to the player's own city.
    return getMyCity()->getNodeId();
}

std::string toPercent(int rate) {
    return std::to_string(rate) + "%";
}

}  // namespace

bool ActivityZhuHouZhengXiong::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_zhzx.json", Text::ContestOfLords)) return false;
    setMarkup(getRootLayout(), "desc_lb", TranslateUI(Text::AboutContestOfLords), {.centered = true});
    // The labels go by number: 4 to 6 hold these fixed texts, 7 to 9 the alliances and 10 to 12
    // their leaders, each in the order of the lands in initUIData.
    for (int i = 0; i < 3; ++i) setText(getRootLayout(), label(4 + i), TranslateUI(Text::FirstLordOfContest + i));
    addWayToMap([wonder = findGreatWonder()] { showNode(wonder); });
    return true;
}

void ActivityZhuHouZhengXiong::reqGetInfo() {
    refreshLandLords({this, &ActivityZhuHouZhengXiong::respGetInfo});
}

void ActivityZhuHouZhengXiong::respGetInfo(int status) {
    if (status == kUnanswered) return;
    initUIData();
    // What the model tells of the contest's end is as old as the model.
    if (status == iSUCCESS) return showContest();
    alertRespInfo(status);
}

void ActivityZhuHouZhengXiong::initUIData() {
    const LandZhuHouInfo& info = *DataModel::sharedInstance()->getZhuHouInfo();
    const Ref<LandZhuHouItem> lords[] = {info.getXueJingZhuHou(), info.getPingYuanZhuHou(), info.getHuangYuanZhuHou()};
    for (int i = 0; i < 3; ++i) {
        const Ref<LandZhuHouItem>& lord = lords[i];
        // A lord whose alliance has the id 0 counts as none, just like a null one.
        const bool isThere = lord != nullptr && lord->getAllianceId() != 0;
        setText(getRootLayout(), label(7 + i), isThere ? lord->getAllianceName() : kNoLord);
        setText(getRootLayout(), label(10 + i), isThere ? lord->getLeaderName() : kNoLord);
    }
    setMarkup(getRootLayout(), "desc1_lb",
              formatStr(TranslateUI(Text::LordsEnjoy), toPercent(info.getGrainRate()), toPercent(info.getIronRate()),
                        toPercent(info.getTexRate())),
              {.centered = true});
}

void ActivityZhuHouZhengXiong::showContest() {
    constexpr int kPhases = 2;
    const LandZhuHouInfo& info = *DataModel::sharedInstance()->getZhuHouInfo();
    const int phase = info.getTimeType();
    // The model gives a span that is left, in milliseconds, and not a moment, so it is added to
    // the server's clock below. A span of 900 becomes 0 here and hides the line.
    const int64_t seconds = info.getEndTime() / 1000;
    const bool isTimed = phase >= 0 && phase < kPhases && seconds > 0;
    setShown(getRootLayout(), "time_lb", isTimed);
    if (!isTimed) return;
    // Phase 0 takes ContestBeginsIn and phase 1 the text right after it, so these two have to stay
    // neighbours.
    const auto tell = [this, text = TranslateUI(Text::ContestBeginsIn + phase)](int64_t left) {
        setText(getRootLayout(), "time_lb", formatStr(text, formatTimeLeft(left)));
    };
    countDownTo(getMillisServer() + seconds * 1000, {this, tell});
}
