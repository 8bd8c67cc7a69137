/*
 * Lists who asks for help with a queue, others first and the player's own requests last. The
 * server's answer replaces m_vecRequests; after that the list is changed locally, by a new
 * request, by help given or by time running out. Rows are looked up by their index in that vector,
 * so whatever changes it calls initScrollView afterwards. A request that was helped stays for a
 * moment with its thanks, and endThanks then takes it out.
 */
#include "queues/CoolingHelpLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CoolingManager.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "queues/Plea.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

constexpr float kQueueButtonHeight = 0.06f;
/// Of two buttons.
constexpr float kAside = 0.3f;
constexpr float kQueueListBottom = 0.12f;
constexpr float kTimeCaptionY = 0.49f;
constexpr float kTimeY = 0.25f;
/// What the help brings, above its button.
constexpr float kGainY = 0.68f;
/// What members build: a queue keeps its site.
constexpr int kSites = 7;
/// More of them leave no room for words below.
constexpr size_t kFew = 2;
constexpr float kThanks = 1.4f;
constexpr float kThanksWidth = 0.23f;
// Passed to thank in place of a queue's id, so no request of another member may carry the id 0.
constexpr int kEverybody = 0;

bool isMine(const CoolingHelpRequest& request) {
    return request.requesterId == getMyRoleId();
}

bool needsNobody(const CoolingHelpRequest& request) {
    // Such a request gets no help button, and thank passes it over.
    return isMine(request) || request.isThanking;
}

/// Whether a queue of the player's own can be hurried.
bool canAsk() {
    // This decides whether the button for asking is shown, and so also where the other button
    // stands.
    return isHelpable(1) || isHelpable(2) || isHelpable(CoolingQueues::kCount);
}

}  // namespace

bool CoolingHelpLayer::init(Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    m_pList = RowList::addTo(
        this, {.hasBar = false,
               .fill = {this, &CoolingHelpLayer::fillRow},
               .height = [](int) { return BMLayout::toUnits(kPleaHeight); },
               .below = kQueueListBottom,
               .nothing = {TranslateUI(Text::NobodyNeedsHelp),
                           TranslateUI(canAsk() ? Text::HowToAskAllianceForTime : Text::NoBuildingQueueNeedsHelp)}});
    m_pHelpAll = uiAddButton(this, TranslateUI(Text::HelpAll), kAside, kQueueButtonHeight,
                             {this, &CoolingHelpLayer::callCoolingHelpAll}, ButtonSize::LL);
    m_pAsk = uiAddButton(this, TranslateUI(Text::AskForTime), 1 - kAside, kQueueButtonHeight,
                         {this, &CoolingHelpLayer::reqPostCoolingHelp}, ButtonSize::LL);
    schedule({this, &CoolingHelpLayer::refreshCoolingHelp}, {.every = 1});
    keepLoaded(this, &CoolingHelpLayer::reqGetAllCoolingHelpInfo);
    return true;
}

void CoolingHelpLayer::reqGetAllCoolingHelpInfo() {
    request(this, "getCoolingClearInfo", {getMyRoleId()}, &CoolingHelpLayer::respGetAllCoolingHelpInfo);
}

void CoolingHelpLayer::respGetAllCoolingHelpInfo(const getCoolingClearInfo& result) {
    // After a failure the rows from before stay as they are.
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    m_vecRequests.clear();
    for (const auto& info : result.clearinfo()) {
        m_vecRequests.push_back({info.queueid(), info.requesterid(), info.requestername(), info.coolingtimeover()});
    }
    // Moves the others' requests to the front and keeps the server's order within both groups. The
    // result points at the first of the player's own, so its distance from the start is the number
    // of members to help: own, A, B becomes A, B, own, and the count is 2.
    const auto mine = std::stable_partition(m_vecRequests.begin(), m_vecRequests.end(), std::not_fn(isMine));
    setHelpCount(static_cast<int>(mine - m_vecRequests.begin()));
    initScrollView();
}

void CoolingHelpLayer::initScrollView() {
    // With 0 to 2 requests the words stand below the rows; from 3 on both texts are empty.
    const bool isFew = m_vecRequests.size() <= kFew;
    m_pList->describe(isFew ? TranslateUI(Text::EveryHandCounts) : "", isFew ? TranslateUI(Text::WhatHelpingDoes) : "");
    m_pList->reload(static_cast<int>(m_vecRequests.size()));
    // Who taps one that is pale hears why.
    const bool isDone = std::ranges::all_of(m_vecRequests, needsNobody);
    // The button that is of use now gets the main rank and the other one steps back. An empty list
    // counts as done too, since all_of holds for no elements.
    setRank(m_pHelpAll, isDone ? ButtonRank::Act : ButtonRank::Main, ButtonSize::LL);
    setRank(m_pAsk, isDone ? ButtonRank::Main : ButtonRank::Act, ButtonSize::LL);
    setPale(*m_pHelpAll, isDone);
    // The button is there when a builder of his own can be helped.
    m_pAsk->setVisible(canAsk());
    // Alone, the button stands in the middle, at 0.5 of the width instead of 0.3.
    m_pHelpAll->setPositionX((canAsk() ? kAside : 0.5f) * getWidth());
}

void CoolingHelpLayer::fillRow(TableCell* row, int index) {
    const CoolingHelpRequest& request = m_vecRequests[static_cast<size_t>(index)];
    // The remainder is 0 to 6, so each id has a picture and keeps it when its row moves: 16 % 7
    // gives plea_time_2.png.
    uiAddPlea(row, request.requesterName,
              formatStr("vista/plea_time_%d.png", static_cast<int>(request.queueId % kSites)));
    row->add(Label::create(TranslateUI(Text::TimeLeftColumn), {.size = 24, .color = kOnPanel.caption}),
             {.at = row->at(kPleaText, kTimeCaptionY), .anchor = {0, 0.5f}});
    // The time turns green together with the thanks, when thank has just shortened it.
    const Color color = request.isThanking ? kOnPanel.good : kOnPanel.value;
    row->add(ReverseTimeLayer::createUntil(request.coolingOverTime, {.font = "Title", .size = 36, .color = color}),
             {.at = row->at(kPleaText, kTimeY), .anchor = {0, 0.5f}});
    // An own request shows its time only, as nobody helps himself.
    if (isMine(request)) return;
    row->add(Label::create(
                 formatStr(TranslateUI(Text::HelpTakesOff), getDuration(kHelpedMillis / 1000)),
                 {.font = "Title", .size = 26, .color = kOnPanel.good, .maxWidth = kThanksWidth * row->getWidth()}),
             {.at = row->at(kPleaAnswer, kGainY)});
    if (request.isThanking) {
        const auto thanks = NamePlate::create(TranslateUI(Text::ThankYou), {.size = 26});
        thanks->fit(kThanksWidth * row->getWidth());
        row->add(thanks, {.at = row->at(kPleaAnswer, kPleaLine)});
        return;
    }
    // The button holds a copy of the request. A reference into m_vecRequests would dangle as soon
    // as the vector grows or is replaced.
    uiAddButton(row, TranslateUI(Text::HelpMember), kPleaAnswer, kPleaLine,
                {this, [this, request] { callCoolingHelp(request); }}, ButtonSize::L);
}

void CoolingHelpLayer::refreshCoolingHelp() {
    const int64_t now = getMillisServer();
    // Runs once a second, but the rows are built anew only if something was taken out.
    if (std::erase_if(m_vecRequests, [now](const auto& request) { return request.coolingOverTime <= now; }) > 0) {
        initScrollView();
    }
}

void CoolingHelpLayer::reqPostCoolingHelp() {
    for (int queue = 1; queue <= CoolingQueues::kCount; ++queue) {
        // One tap asks for one queue, the first that can be helped: if 1 can't and 2 can, the
        // request is for 2. The warning below is reached only when none can.
        if (!isHelpable(queue)) continue;
        return askForHelp(queue, {this, [this, queue](int status) { respPostCoolingHelp(queue, status); }});
    }
    showWarning(TranslateUI(Text::NoBuildingQueueNeedsHelp));
}

void CoolingHelpLayer::respPostCoolingHelp(int queue, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // Shows the request without loading the list again. Added at the end, it keeps the others in
    // front.
    m_vecRequests.push_back({.requesterId = getMyRoleId(),
                             .requesterName = getMyRole()->getName(),
                             .coolingOverTime = CoolingManager::sharedInstance()->getBuildCoolingTimeByIndex(queue)});
    initScrollView();
}

void CoolingHelpLayer::callCoolingHelp(const CoolingHelpRequest& request) {
    // Ended requests are cleared away once a second, so a row can outlast its queue for a moment.
    if (request.coolingOverTime <= getMillisServer()) return showWarning(TranslateUI(Text::HelpComesTooLate));
    // Only the id is kept for the answer: by then the row and its copy may be gone, and thank
    // finds the request by its id, or finds none.
    helpMember(request, {this, [this, id = request.queueId](int status) {
                             if (status != iSUCCESS) return alertRespInfo(status);
                             thank(id);
                             showToast(TranslateUI(Text::MemberHelped));
                         }});
}

void CoolingHelpLayer::callCoolingHelpAll() {
    if (std::ranges::all_of(m_vecRequests, needsNobody)) return showWarning(TranslateUI(Text::NobodyToHelp));
    helpAllMembers({this, [this](int status) {
                        if (status != iSUCCESS) return alertRespInfo(status);
                        thank(kEverybody);
                        showToast(TranslateUI(Text::AllMembersHelped));
                    }});
}

void CoolingHelpLayer::thank(int64_t queueId) {
    for (CoolingHelpRequest& request : m_vecRequests) {
        // Skipping those that already say thanks keeps a second call from shortening their time
        // twice.
        if (needsNobody(request) || (queueId != kEverybody && request.queueId != queueId)) continue;
        request.isThanking = true;
        // The new end is reckoned here and not loaded. If less time was left than the help takes
        // off, the end now lies in the past, and refreshCoolingHelp may remove the row before its
        // thanks are over.
        request.coolingOverTime -= kHelpedMillis;
    }
    initScrollView();
    scheduleOnce({this, &CoolingHelpLayer::endThanks}, kThanks);
}

void CoolingHelpLayer::endThanks() {
    std::erase_if(m_vecRequests, [](const auto& request) { return request.isThanking; });
    initScrollView();
}
