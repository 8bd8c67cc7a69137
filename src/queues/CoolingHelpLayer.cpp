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
#include "uikit/KeepLoaded.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

constexpr float kQueueButtonHeight = 0.06f;
constexpr float kQueueListBottom = 0.12f;
constexpr float kTimeCaptionY = 0.49f;
constexpr float kTimeY = 0.25f;
/// What members build: a queue keeps its site.
constexpr int kSites = 7;

bool isMine(const CoolingHelpRequest& request) {
    return request.requesterId == getMyRoleId();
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
               .nothing = {TranslateUI(Text::NobodyNeedsHelp), TranslateUI(Text::HowToAskAllianceForTime)}});
    m_pList->describe(TranslateUI(Text::EveryHandCounts), TranslateUI(Text::WhatHelpingDoes));
    m_pHelpAll = uiAddButton(this, TranslateUI(Text::HelpAll), 0.3f, kQueueButtonHeight,
                             {this, &CoolingHelpLayer::callCoolingHelpAll}, ButtonSize::LL);
    m_pAsk = uiAddButton(this, TranslateUI(Text::AskForTime), 0.7f, kQueueButtonHeight,
                         {this, &CoolingHelpLayer::reqPostCoolingHelp}, ButtonSize::LL);
    schedule({this, &CoolingHelpLayer::refreshCoolingHelp}, {.every = 1});
    keepLoaded(this, &CoolingHelpLayer::reqGetAllCoolingHelpInfo);
    return true;
}

void CoolingHelpLayer::reqGetAllCoolingHelpInfo() {
    request(this, "getCoolingClearInfo", {getMyRoleId()}, &CoolingHelpLayer::respGetAllCoolingHelpInfo);
}

void CoolingHelpLayer::respGetAllCoolingHelpInfo(const getCoolingClearInfo& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    m_vecRequests.clear();
    for (const auto& info : result.clearinfo()) {
        m_vecRequests.push_back({info.queueid(), info.requesterid(), info.requestername(), info.coolingtimeover()});
    }
    const auto mine = std::stable_partition(m_vecRequests.begin(), m_vecRequests.end(), std::not_fn(isMine));
    setHelpCount(static_cast<int>(mine - m_vecRequests.begin()));
    initScrollView();
}

void CoolingHelpLayer::initScrollView() {
    m_pList->reload(static_cast<int>(m_vecRequests.size()));
    // Who taps one that is pale hears why.
    const bool needsNobody = std::ranges::all_of(m_vecRequests, isMine);
    setRank(m_pHelpAll, needsNobody ? ButtonRank::Act : ButtonRank::Main, ButtonSize::LL);
    setRank(m_pAsk, needsNobody ? ButtonRank::Main : ButtonRank::Act, ButtonSize::LL);
    setPale(*m_pHelpAll, needsNobody);
    setPale(*m_pAsk, !isHelpable(1) && !isHelpable(2) && !isHelpable(CoolingQueues::kCount));
}

void CoolingHelpLayer::fillRow(TableCell* row, int index) {
    const CoolingHelpRequest& request = m_vecRequests[static_cast<size_t>(index)];
    uiAddPlea(row, request.requesterName,
              formatStr("vista/plea_time_%d.png", static_cast<int>(request.queueId % kSites)));
    row->add(Label::create(TranslateUI(Text::TimeLeftColumn), {.size = 24, .color = kOnPanel.caption}),
             {.at = row->at(kPleaText, kTimeCaptionY), .anchor = {0, 0.5f}});
    row->add(
        ReverseTimeLayer::createUntil(request.coolingOverTime, {.font = "Title", .size = 36, .color = kOnPanel.value}),
        {.at = row->at(kPleaText, kTimeY), .anchor = {0, 0.5f}});
    if (isMine(request)) return;
    uiAddButton(row, TranslateUI(Text::HelpMember), kPleaAnswer, kPleaLine,
                {this, [this, request] { callCoolingHelp(request); }}, ButtonSize::L);
}

void CoolingHelpLayer::refreshCoolingHelp() {
    const int64_t now = getMillisServer();
    if (std::erase_if(m_vecRequests, [now](const auto& request) { return request.coolingOverTime <= now; }) > 0) {
        initScrollView();
    }
}

void CoolingHelpLayer::reqPostCoolingHelp() {
    for (int queue = 1; queue <= CoolingQueues::kCount; ++queue) {
        if (!isHelpable(queue)) continue;
        return askForHelp(queue, {this, [this, queue](int status) { respPostCoolingHelp(queue, status); }});
    }
    showWarning(TranslateUI(Text::NoBuildingQueueNeedsHelp));
}

void CoolingHelpLayer::respPostCoolingHelp(int queue, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    m_vecRequests.push_back({.requesterId = getMyRoleId(),
                             .requesterName = getMyRole()->getName(),
                             .coolingOverTime = CoolingManager::sharedInstance()->getBuildCoolingTimeByIndex(queue)});
    initScrollView();
}

void CoolingHelpLayer::callCoolingHelp(const CoolingHelpRequest& request) {
    if (request.coolingOverTime <= getMillisServer()) return showWarning(TranslateUI(Text::HelpComesTooLate));
    helpMember(request, {this, [this, id = request.queueId](int status) {
                             if (status != iSUCCESS) return alertRespInfo(status);
                             std::erase_if(m_vecRequests, [id](const auto& one) { return one.queueId == id; });
                             initScrollView();
                             showToast(TranslateUI(Text::MemberHelped));
                         }});
}

void CoolingHelpLayer::callCoolingHelpAll() {
    if (std::all_of(m_vecRequests.begin(), m_vecRequests.end(), isMine))
        return showWarning(TranslateUI(Text::NobodyToHelp));
    helpAllMembers({this, [this](int status) {
                        if (status != iSUCCESS) return alertRespInfo(status);
                        std::erase_if(m_vecRequests, std::not_fn(isMine));
                        initScrollView();
                        showToast(TranslateUI(Text::AllMembersHelped));
                    }});
}
