#include "login/AdviseLayer.h"

#include <algorithm>
#include <array>
#include <string>

#include "base/GameConfigs.h"
#include "base/Host.h"
#include "localdb/TextConfig.h"
#include "login/SystemSettingLayer.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Advice.h"
#include "model/shop/Awards.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/RewardToast.h"

namespace {

constexpr int kBinding = 1;
constexpr int kFanClub = 3;
constexpr int kClaimText = 163398;

struct Advice {
    int title;
    /// Up to three lines; 0 for none.
    std::array<int, 3> lines;
    const char* picture;
    /// On the button, before there is something to claim.
    int action;
    const std::string* page;
};
const Advice kAdvice[] = {
    {163377, {163378, 163379, 163380}, "SpecialUI/shengji.png", 163387, nullptr},
    {163381, {163382, 163383}, "SpecialUI/wuxinghaoping.png", 163399, &GameConfigs::sm_ScoreUrl},
    {163384, {163385, 163386}, "SpecialUI/fensituan.png", 163400, &GameConfigs::sm_FansUrl},
};
const Advice& adviceOf(int kind) {
    return kAdvice[kind - 1];
}

}  // namespace

bool AdviseLayer::init(int kind) {
    if (!Layer::init() || kind < kBinding || kind > kFanClub) return false;
    m_iKind = kind;
    m_bHasVisited = hasVisitedAdvisedPage();
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(adviceOf(kind).title)}).panel;
    return true;
}

void AdviseLayer::onEnter() {
    Layer::onEnter();
    request(this, "getSystemAwardInfo", {getMyRoleId(), m_iKind}, &AdviseLayer::respGetSystemAwardInfo);
}

void AdviseLayer::respGetSystemAwardInfo(const getSystemAwardInfo& reply) {
    const int status = reply.operatestatus();
    if (status != iSUCCESS) return alertRespInfo(status);
    addTexts();
    addRewards(reply);
    addAction();
}

void AdviseLayer::addTexts() {
    const Advice& advice = adviceOf(m_iKind);
    const bool isEnglish = GameConfigs::shareConfigs().isEnglish();
    std::string text;
    for (const int line : advice.lines) {
        // English says it in one sentence.
        if (line == 0 || (line == 163379 && isEnglish)) continue;
        // Chinese begins with the title once more.
        const bool isTitle = line == 163385 && GameConfigs::shareConfigs().getToArea() == 0;
        text += (text.empty() ? "" : "\n") + TranslateUI(isTitle ? advice.title : line);
    }
    const Sprite* picture = m_pPanel->add(Sprite::create(advice.picture), {.at = m_pPanel->at(0.24f, 0.62f)});
    const float left = picture != nullptr ? picture->getBoundingBox().right() / m_pPanel->getWidth() + 0.03f : 0.15f;
    const Size box{(0.9f - left) * m_pPanel->getWidth(), 0};
    m_pPanel->add(Label::create(text, {.size = 27, .color = kOnPanel.value, .box = box, .align = Align::Left}),
                  {.at = m_pPanel->at(left, 0.62f), .anchor = {0, 0.5f}});
}

void AdviseLayer::addRewards(const getSystemAwardInfo& reply) {
    Node* band = m_pPanel->add(Sprite::create("SpecialUI/huabian.png"), {.at = m_pPanel->at(0.5f, 0.4f)});
    uiAddRewards(band, readAwards(reply), 0.5f, 0.5f);
}

void AdviseLayer::addAction() {
    const bool canClaim = m_iKind == kBinding ? DataModel::sm_bIsRegistered : m_bHasVisited;
    const int caption = canClaim ? kClaimText : adviceOf(m_iKind).action;
    uiAddButton(m_pPanel, TranslateUI(caption), 0.5f, 0.1f, {this, &AdviseLayer::touchUpInside}, ButtonSize::LL);
}

void AdviseLayer::touchUpInside() {
    if (!DataModel::sm_bIsRegistered) return manageAccount();
    if (m_iKind == kBinding || m_bHasVisited) return reqGetBindaAccountAward();
    visitPage();
}

void AdviseLayer::manageAccount() {
    closeScreen(this);
    const auto settings = SystemSettingLayer::create();
    if (openScreen(settings) != nullptr) settings->callManageAccount();
}

void AdviseLayer::visitPage() {
    jntOpenURL(*adviceOf(m_iKind).page);
    setVisitedAdvisedPage(true);
    closeScreen(this);
}

void AdviseLayer::reqGetBindaAccountAward() {
    claimAdviceReward(m_iKind, {this, &AdviseLayer::respGetBindaAccountAward});
}

void AdviseLayer::respGetBindaAccountAward(int status, const Rewards& rewards) {
    if (status != iSUCCESS) return alertRespInfo(status);
    tellOfRewards(rewards);
    closeScreen(this);
    showToast(TranslateUI(163375));
}
